#pragma once

#include "services/events/slots.h"

namespace engine {
class SceneObject;
}

namespace data {
struct AccessoryData;
}

namespace menu {
class MileStoneRewardItem;
class PopupRewardLayer;
class QuestItem;
class TargetUiTutorial;
class TargetUiTutorialTap;
}  // namespace menu

/// Tutorials.
namespace services::EventManager {

inline constexpr Provider<void(bool)> OnShowToggleToGarageTut;
inline constexpr Provider<void(Weak<SceneObject>)> OnShowPopupSkipTutorial;
inline constexpr Multicast<Shared<AccessoryData>, bool> OnShowUpgradeItemTutorial;
inline constexpr Multicast<bool> OnShowUpgradeSelectItemTutorial;
inline constexpr Multicast<bool> OnShowCarSkillAllTutorial;
inline constexpr Multicast<bool> OnShowAccessorySkillTutorial;
inline constexpr Multicast<bool> OnShowCarMainSkillTutorial;
inline constexpr Multicast<> OnShowCarIntroSkillTutorial;
inline constexpr Multicast<bool> OnShowCarPayloadIntroTutorial;
inline constexpr Multicast<int> OnCompleteGarageTutorialSectionDone;
inline constexpr Multicast<> OnSkipGarageTutorialDone;
inline constexpr Multicast<> OnCompleteGarageTutorialDone;
inline constexpr Multicast<bool> OnShowTabUpgradeTutorial;
inline constexpr Multicast<bool> OnShowButtonUpgradeTutorial;
inline constexpr Multicast<> OnChangeUpgradeCarTutorial;
inline constexpr Provider<> OnPlayGarageTutorial;
inline constexpr Provider<> OnIgnoreSelectAccessoryTut;
inline constexpr Provider<> OnSetupGarageSelectAccessoryTut;
inline constexpr Provider<> OnPlayWorkShopFuseTutorial;
inline constexpr Provider<> OnPromptSelectInfoAccessoryTut;
inline constexpr Provider<> OnShowWSAccessoryInfoTutorial;
inline constexpr Multicast<bool> OnShowWSUpgradeSelectItemTutorial;
inline constexpr Provider<> OnShowPopupAccessoryWSTut;
inline constexpr Provider<> OnShowGotoWorkShopTut;
inline constexpr Provider<void(bool)> OnShowWSButtonWSTut;
inline constexpr Provider<> OnShowPromptFuseMainAccessoryWSTut;
inline constexpr Multicast<bool> OnShowFuseMainAccessoryTut;
inline constexpr Multicast<bool> OnShowFuseSlotAccessoryTut;
inline constexpr Multicast<bool> OnShowFuseAccessoryInfoTut;
inline constexpr Multicast<bool> OnShowIngredientInfoTut;
inline constexpr Multicast<bool> OnSelectIngredientFirstTut;
inline constexpr Multicast<bool> OnShowFuseRateTut;
inline constexpr Multicast<bool> OnShowAllIngredientTut;
inline constexpr Multicast<bool> OnShowFuseAccessoryTut;
inline constexpr Multicast<bool> OnShowWorkshopLevelTut;
inline constexpr Provider<bool()> IsPrewarmDone;
inline constexpr Multicast<> OnPrewarmShader;
inline constexpr Multicast<> CallGarageTutorial;
inline constexpr Multicast<> CallUnlockFeature;
inline constexpr Multicast<> CallMainMenuTutorial;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetButtonRaceTutorialPvE;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetButtonRaceTutorialPvP;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetButtonPlayTutorial;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetButtonPlayRankTutorial;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetButtonFindMatchTutorial;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetMacthItemTutorialLevel1;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetMacthItemTutorialLevel2;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetMacthItemTutorialLevel3;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetMacthItemTutorialNoneLinearEasy;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetToggleWorkShopTutorial;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetToggleCampaingTutorial;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetButtonQuestTutorial;
inline constexpr Provider<Weak<menu::QuestItem>()> GetQuestItemTutorial;
inline constexpr Provider<Weak<menu::TargetUiTutorial>()> GetRewardProgressTutorial;
inline constexpr Provider<Weak<menu::MileStoneRewardItem>()> GetMileStoneRewardItemTutorial;
inline constexpr Provider<Weak<menu::PopupRewardLayer>()> GetPopupreward;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetToggleGotoShopTutorial;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetToggleGotoChestTutorial;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetUiChestTutorial;
inline constexpr Provider<> CheckShowDownloadManager;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetButtonGotoFindMatchRankTutorial;
inline constexpr Provider<Weak<menu::TargetUiTutorialTap>()> GetButtonStartFindMatchTutorial;
inline constexpr Multicast<> OnCompletePvPTutorial;

}  // namespace services::EventManager
