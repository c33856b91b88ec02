#include "menu/progression/quests/quest_board.h"

#include <algorithm>
#include <array>
#include <tuple>

#include "common/text/ui_text_content.h"
#include "data/config/combat_queries.h"
#include "data/config/progression_queries.h"
#include "data/records/combat/combat_info.h"
#include "data/rules/player/quests.h"

namespace menu {

namespace {

constexpr int CombatItemTarget = 1;

/// In the order of the combat items' numbers.
constexpr std::array CombatItemNames{
    "ui_inforcar_item_blink_name",      "ui_inforcar_item_shield_name",        "ui_inforcar_item_rocket_name",
    "ui_inforcar_item_shockwave_name",  "ui_inforcar_item_bazooka_name",       "ui_inforcar_item_spike_name",
    "ui_inforcar_item_oiltrap_name",    "ui_inforcar_item_electricstorm_name", "ui_inforcar_item_vacuum_name",
    "ui_inforcar_item_nitrosteal_name", "ui_inforcar_item_magnet_name",        "ui_inforcar_item_radar_name"};

std::string GetItemName(int targetType, int targetId) {
    if (targetType != CombatItemTarget) return "";
    if (targetId >= 1 && targetId <= std::ssize(CombatItemNames))
        return UITextContent::GetI2(CombatItemNames[targetId - 1]);
    const auto item = ConfigData::GetCombatItemInfoById(targetId);
    return item ? UITextContent::GetI2(item->Name) : std::to_string(targetId);
}

std::string GetQuestName(const QuestConfigItem& quest) {
    const auto format = UITextContent::GetMissionContent(quest.KeyID);
    if (quest.TargetType == 0) return UITextContent::StringFormat(format, quest.TargetAmount);
    return UITextContent::StringFormat(format, GetItemName(quest.TargetType, quest.TargetID), quest.TargetAmount);
}

QuestItemData Entry(QuestType type, const QuestConfigItem& quest, const Shared<QuestData>& state) {
    const int progress =
        state ? static_cast<int>(std::clamp(state->CurrentProgress, 0.0f, static_cast<float>(quest.TargetAmount))) : 0;
    const bool isClaimed = state && state->IsClaimed;
    return {.ID = quest.QuestId,
            .KeyType = static_cast<QuestKeyType>(quest.KeyID),
            .Progress = progress,
            .Target = quest.TargetAmount,
            .QuestName = GetQuestName(quest),
            .RewardValue = quest.Score,
            .QuestType = type,
            .QuestState = isClaimed                        ? QuestState::Claimed
                          : progress >= quest.TargetAmount ? QuestState::CanClaim
                                                           : QuestState::None,
            .IsCanSkip = quest.CanSkip,
            .QuestUnlockCondition = quest.QuestUnlockCondition};
}

/// What can be claimed comes first, and what is locked, far away or done last.
auto PlaceInList(const QuestItemData& quest) {
    const auto& condition = quest.QuestUnlockCondition;
    return std::tuple(quest.QuestState, !!condition, condition ? condition->RaceID : 0, !quest.IsCanSkip,
                      -quest.Progress, -quest.Target);
}

MileStoneState StateOf(const MileStoneQuestConfigItem& milestone, int score, const List<int>& claimed) {
    if (claimed.Contains(milestone.ID)) return MileStoneState::Claimed;
    return score >= milestone.Score ? MileStoneState::CanClaim : MileStoneState::Locked;
}

}  // namespace

QuestBoard QuestBoard::Of(QuestType type, const Shared<GetQuestsResponseData>& quests) {
    const bool isDaily = type == QuestType::DailyQuest;
    const auto states = !quests   ? List<Shared<QuestData>>()
                        : isDaily ? quests->DailyQuestDatas
                                  : quests->WeeklyQuestDatas;
    const auto claimed = !quests   ? List<int>()
                         : isDaily ? quests->DailyRewardMilestones
                                   : quests->WeeklyRewardMilestones;

    QuestBoard board;
    for (const auto& quest : ConfigData::GetQuestConfigItemsByQuestType(type)) {
        const auto state = states.Find([&](const auto& each) { return each->ID == quest->QuestId; });
        // A quest of a random group is only listed once the server has dealt it.
        if (state || quest->RandomGroupID == 0) board.Quests.push_back(Entry(type, *quest, state));
    }
    std::ranges::stable_sort(board.Quests, {}, PlaceInList);
    board.Score = Rules::QuestScore(states, type);
    for (const auto& milestone : ConfigData::GetMilestoneConfig(type)) {
        board.Milestones.push_back(
            {.Index = milestone->ID,
             .QuestType = type,
             .Score = milestone->Score,
             .MileStoneState = quests ? StateOf(*milestone, board.Score, claimed) : MileStoneState::Locked,
             .Rewards = milestone->Rewards});
    }
    return board;
}

bool QuestBoard::HasAnythingToClaim() const {
    return std::ranges::count(Milestones, MileStoneState::CanClaim, &RewardProgressItemData::MileStoneState) > 0 ||
           std::ranges::count(Quests, QuestState::CanClaim, &QuestItemData::QuestState) > 0;
}

}  // namespace menu
