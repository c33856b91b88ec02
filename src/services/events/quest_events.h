#pragma once

#include "data/records/enums/progression_enums.h"
#include "services/events/slots.h"

namespace menu {
struct MilestoneDatasByType;
struct QuestItemDatasByType;
}  // namespace menu

/// Daily quests and milestones.
namespace services::EventManager {

inline constexpr Provider<Shared<menu::QuestItemDatasByType>(QuestType)> GetQuestItemDatasByType;
inline constexpr Provider<Shared<menu::MilestoneDatasByType>(QuestType)> GetMilestoneDatasByType;
inline constexpr Provider<void(QuestType)> ChangeQuestType;
inline constexpr Provider<> OnClaimQuestReward;
inline constexpr Multicast<> OnClaimQuestRewardAnimationDone;
inline constexpr Provider<void(bool)> OnRefreshMilestoneProgress;
inline constexpr Provider<void(Action<bool>)> ClaimRewardMileStoneReward;
inline constexpr Multicast<> OnChangeTypeMission;
inline constexpr Multicast<> OnQuestUpdated;

}  // namespace services::EventManager
