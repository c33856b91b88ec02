#include "net/store/progress/race_results.h"

#include "data/config/game_flags.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/player/profile.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "data/rules/player/feature_unlocks.h"
#include "data/rules/race/campaign_results.h"
#include "data/rules/race/finished_race.h"
#include "engine/core/global.h"
#include "net/api/race_calls.h"
#include "net/offline/cached_records.h"
#include "net/offline/local_account.h"
#include "net/store/account/player_analytics.h"
#include "net/store/economy/rewards.h"
#include "net/store/economy/won_chests.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/campaign.h"
#include "net/store/progress/quests.h"
#include "net/store/progress/rank.h"
#include "net/store/progress/tutorials.h"
#include "net/store/state.h"
#include "services/race/game_static.h"

namespace data::QuorUtils {

int& PlayerRank() {
    struct LastRace {
        int Place = -1;
    };
    return Global<LastRace>().Place;
}

}  // namespace data::QuorUtils

namespace net::DataManagerStatic {
namespace {

/// Pays the race and writes all that it has changed at once: the game may end in the next frame.
void Keep(const Rules::FinishedRace& finished, int place, const String& action, const String& stageId) {
    QuorUtils::PlayerRank() = place;
    ThisRun().RaceRewards = finished.Rewards;
    AddItemProcess(finished.Rewards, false, action, stageId);
    Rules::RefreshUnlockStatus(PlayerData());
    UpdateLocalUserData();
    if (const auto profile = Account().profileResponseData) LocalDatabaseManager::SaveProfileData(profile);
    LocalDatabaseManager::WriteWaitingSaves();
}

/// The results open the chest later, and the game may end before.
void ExpectChestOf(const Rules::FinishedRace& finished) {
    if (finished.Chests.IsEmpty()) return;
    ExpectChests({RewardItem::Granted(RewardType::Chest, std::stoi(finished.Chests.First().Str()), 1)});
}

/// The missions count the race at once, and the server when it hears of it, which may be on the next day.
template <class T>
ApiCall<T> CountForQuests(ApiCall<T> report, std::vector<Rules::QuestAction> actions) {
    const int day = Account().QuestDay;
    for (const auto& action : actions) UpdateQuestResponseData(action);
    const auto reply = co_await report;
    RenewQuestsAfter(day);
    co_return reply;
}

}  // namespace

ApiCall<> UpdateRaceResult(Shared<UpdateRaceResultRequest> request, String stageId) {
    const auto report = ApiManager::UpdateRaceResult(request);
    if (!PlayerData()) return report;

    const bool isNonLinear = request->CampaignModePlay != static_cast<int>(CampaignModeType::Normal);
    const auto finished = Rules::FinishRace(*PlayerData(), Account().profileResponseData, *request);
    ExpectChestOf(finished);
    Keep(finished, request->RaceInfo->RaceResultValue,
         isNonLinear ? "api/account/UpdateRaceResult/Nonlinear" : "api/account/UpdateRaceResult", stageId);
    if (finished.IsFirstPass) AnnounceStage(*request->RaceInfo);
    UpdateHighestStageProperties();
    if (!ConfigData::Flags().CheckTutorialByLevel) HandleSetCompleteAllSectionMenuTutorial(request);
    return CountForQuests(report, finished.QuestActions);
}

void KeepRaceResultPvP(const Shared<UpdateRaceResultRequestPvP>& request) {
    ApiManager::KeepRaceResultPvP(request);
    if (PlayerData()) ExpectChestOf(Rules::FinishRace(*DeepCopy(PlayerData()), nullptr, *request, GetPVPSeasonId()));
}

BytesCall UpdateRaceResultPvP(Shared<UpdateRaceResultRequestPvP> request, String stageId) {
    const auto report = ApiManager::UpdateRaceResultPvP(request);
    if (!PlayerData()) return report;

    const auto finished = Rules::FinishRace(*PlayerData(), Account().profileResponseData, *request, GetPVPSeasonId());
    Keep(finished, request->RaceInfo->RaceResultValue, "api/account/UpdateRaceResultPvP", stageId);
    return CountForQuests(report, finished.QuestActions);
}

List<Shared<RewardItem>> LastRaceRewards() {
    return ThisRun().RaceRewards;
}

ApiCall<> FinishedWatchAdsEndGame(Shared<UpdateRaceResultRequest> request) {
    const auto reply = co_await ApiManager::FinishedWatchAdsEndGame(request);
    if (IsResponseSuccess(reply)) UpdateQuestResponseData({QuestKeyType::WatchAdsReward});
    co_return reply;
}

int RankScoreReceived(const Shared<UpdateRaceResultRequest>& request) {
    if (!request || !request->RaceInfo) return 0;
    return Rules::AchievementPoints(*request->RaceInfo);
}

void UpdateRaceHistoryLocal(const String& raceLevelName, const String& result, const String& updatedLastRaceResult) {
    if ((raceLevelName.IsNull() && result.IsNull()) || !PlayerData()) return;
    auto history = PlayerData()->RaceHistory;
    if (history.IsNull()) return;

    if (updatedLastRaceResult != "false" && !history.IsEmpty()) history.RemoveAt(history.Count() - 1);
    history.Add({raceLevelName, result});
}

ApiCall<List<StringPair>> UpdateRaceHistory(String raceLevelName, String result, String updatedLastRaceResult) {
    if (GameStatic::Network() == GameMode::PvP) return {};
    return Perform(ApiManager::UpdateRaceHistory(raceLevelName, result, updatedLastRaceResult),
                   [](const auto& reply) { SetPlayerRaceHistory(reply->data); });
}

void SetPlayerRaceHistory(List<StringPair> history) {
    if (PlayerData()) PlayerData()->RaceHistory = std::move(history);
}

}  // namespace net::DataManagerStatic
