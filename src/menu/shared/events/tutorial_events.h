/*
 * Names the channels by which tutorials and menu screens signal each other, so that neither side
 * has to include the other's headers. Being inline, each constant is one object for the whole
 * program, and whoever raises an event reaches those who subscribed in another source file.
 */
#pragma once

#include "services/events/slots.h"

namespace data {
// A declaration is enough here, because the event below passes the accessory only inside a Shared
// handle. A listener that reads its fields has to include the full record itself.
struct AccessoryData;
}

/// Between the tutorials and the screens that they lead through.
namespace services::EventManager {

inline constexpr Multicast<> OnHideRewardTutorial;
inline constexpr Multicast<> EndMainMenuTutorial;
inline constexpr Multicast<> EndGarageTutorial;
inline constexpr Multicast<> EndUnlockFeature;
inline constexpr Multicast<Shared<AccessoryData>, bool> OnShowUpgradeItemTutorial;
inline constexpr Multicast<bool> OnShowUpgradeSelectItemTutorial;
inline constexpr Multicast<bool> OnShowCarSkillAllTutorial;
inline constexpr Multicast<bool> OnShowAccessorySkillTutorial;
inline constexpr Multicast<> OnShowCarIntroSkillTutorial;
inline constexpr Multicast<bool> OnShowCarPayloadIntroTutorial;
inline constexpr Multicast<int> OnCompleteGarageTutorialSectionDone;
inline constexpr Multicast<bool> OnShowButtonUpgradeTutorial;
inline constexpr Provider<> OnPlayGarageTutorial;
inline constexpr Provider<> OnIgnoreSelectAccessoryTut;
inline constexpr Provider<> OnSetupGarageSelectAccessoryTut;
inline constexpr Provider<> OnPromptSelectInfoAccessoryTut;
inline constexpr Multicast<bool> OnShowWSUpgradeSelectItemTutorial;
inline constexpr Provider<> OnShowPopupAccessoryWSTut;
inline constexpr Provider<> OnShowPromptFuseMainAccessoryWSTut;
inline constexpr Multicast<> CallGarageTutorial;
inline constexpr Multicast<> CallUnlockFeature;
inline constexpr Multicast<> CallMainMenuTutorial;
inline constexpr Multicast<> OnCompletePvPTutorial;

}  // namespace services::EventManager
