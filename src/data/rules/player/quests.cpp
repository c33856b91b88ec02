/*
 * Turns a finished race into quest actions, adds these to the player's daily and weekly quests,
 * and works out which claims and milestones follow. Progress lives in the player's quest states,
 * while targets, scores and groups come from the configuration; the two are matched by quest id.
 * The score for the milestones is not stored but summed anew, so a quest counts towards it only
 * once it is claimed.
 */
#include "data/rules/player/quests.h"

#include "data/config/progression_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/combat/combat_info.h"
#include "engine/core/log.h"
#include "engine/core/type_of.h"

namespace data::Rules {
namespace {

constexpr int NitroItemType = -1;
constexpr int CombatItemTarget = 1;

void AdvanceQuestsOfType(List<Shared<QuestData>>& states, QuestType type, const QuestAction& action) {
    const auto quests = ConfigData::GetQuestConfigItemsByKeyID(static_cast<int>(action.Key), type);
    if (quests.IsNull())
        return Log::Error("Quest config null: missionType - {}, questType - {}", EnumName(action.Key), EnumName(type));
    if (states.IsNull()) states = List<Shared<QuestData>>::New();
    for (const auto& quest : quests) {
        // An action without a target counts for all quests of its key, even those that name one.
        // Otherwise type and id must both match.
        if (action.TargetType != 0 && (quest->TargetType != action.TargetType || quest->TargetID != action.TargetId))
            continue;
        if (const auto state = states.Find([&](const auto& each) { return each->ID == quest->QuestId; })) {
            // Progress is not capped and can pass the target, which is why IsDoneByAd compares
            // with >=.
            state->CurrentProgress += action.Amount;
        } else if (quest->RandomGroupID == 0) {
            // Begins at the action's amount rather than at 0, or the first action would be lost.
            states.Add(New<QuestData>(
                {.ID = quest->QuestId, .CurrentProgress = action.Amount, .QuestType = static_cast<int>(type)}));
        }
    }
}

}  // namespace

// A podium race with 2 nitros and 3 uses of item 7 gives FinishRace, the win, UseNitro 2,
// UseItemRandom 3 with target 7, and UseItem 3. The place in `race` should already be the one that
// counts, as FinishRace sees to.
std::vector<QuestAction> QuestActionsOf(const RaceInfo& race, CampaignModeType mode) {
    std::vector<QuestAction> actions{{QuestKeyType::FinishRace}};
    if (race.RaceResultValue <= PodiumPlaces)
        actions.push_back(
            {mode == CampaignModeType::Normal ? QuestKeyType::WinNormalMode : QuestKeyType::WinNonLinearMode});
    if (race.HasWatchedNitroAd) actions.push_back({QuestKeyType::WatchAdsReward});
    for (const auto& used : race.ItemsUsedInGame) {
        const auto count = static_cast<float>(used->ItemCount);
        if (used->ItemType == NitroItemType) {
            actions.push_back({QuestKeyType::UseNitro, count});
        } else {
            // The same uses go out twice, since UseItemRandom names the item and UseItem does not.
            actions.push_back({QuestKeyType::UseItemRandom, count, CombatItemTarget, used->ItemType});
            actions.push_back({QuestKeyType::UseItem, count});
        }
    }
    return actions;
}

void AdvanceQuests(GetQuestsResponseData& quests, const QuestAction& action) {
    AdvanceQuestsOfType(quests.DailyQuestDatas, QuestType::DailyQuest, action);
    AdvanceQuestsOfType(quests.WeeklyQuestDatas, QuestType::WeeklyQuest, action);
}

int QuestScore(const List<Shared<QuestData>>& quests, QuestType type) {
    const auto configured = ConfigData::GetQuestConfigItems(type);
    // Goes through the configured quests, so a claimed one that is not configured adds nothing.
    return configured.Sum([&](const auto& quest) {
        const auto state = quests.Find([&](const auto& each) { return each->ID == quest->QuestId; });
        return state && state->IsClaimed ? quest->Score : 0;
    });
}

List<Shared<MileStoneQuestConfigItem>> DueMilestones(const GetQuestsResponseData& quests, QuestType type) {
    const bool isDaily = type == QuestType::DailyQuest;
    const auto& claimed = isDaily ? quests.DailyRewardMilestones : quests.WeeklyRewardMilestones;
    const int score = QuestScore(isDaily ? quests.DailyQuestDatas : quests.WeeklyQuestDatas, type);
    // With a score of 50, milestones at 20 and at 50 are both due unless claimed.
    return ConfigData::GetMilestoneConfig(type).Where(
        [&](const auto& milestone) { return score >= milestone->Score && !claimed.Contains(milestone->ID); });
}

bool IsDoneByAd(const FinishQuestRequest& request, const Shared<QuestData>& held) {
    const auto done = ClaimedQuest(request);
    // With 3 of 5 held, the ad does the rest. With 5 of 5 the player has done it all themselves,
    // and the answer is false even if a skip was asked for.
    return request.IsFinishBySkip && done && !(held && held->CurrentProgress >= done->CurrentProgress);
}

Shared<QuestData> ClaimedQuest(const FinishQuestRequest& request) {
    const auto quest =
        ConfigData::GetQuestConfigItems(static_cast<QuestType>(request.QuestType)).Find([&](const auto& each) {
            return each->QuestId == request.QuestID;
        });
    if (!quest) return nullptr;
    // The progress is the configured target and not what the player holds, which lets IsDoneByAd
    // read the target from here.
    return New<QuestData>({.ID = request.QuestID,
                           .CurrentProgress = static_cast<float>(quest->TargetAmount),
                           .QuestType = request.QuestType,
                           .IsClaimed = true});
}

}  // namespace data::Rules
