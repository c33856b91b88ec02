#pragma once

#include "services/events/slots.h"

namespace menu {
class MileStoneRewardItem;
class PopupRewardLayer;
class QuestItem;
class TargetUiTutorial;
class TargetUiTutorialTap;
}  // namespace menu

/// The controls that the tutorials point at, each offered by its screen.
namespace services::EventManager {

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

}  // namespace services::EventManager
