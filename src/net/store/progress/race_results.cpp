#include "net/store/progress/race_results.h"

#include "data/config/game_flags.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/player/profile.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "data/rules/race/campaign_results.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/tasks/wait.h"
#include "net/api/race_calls.h"
#include "net/store/garage/cars.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/campaign.h"
#include "net/store/progress/quests.h"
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

constexpr int FramesBeforeCampaignProgress = 5;

Task<> HandleUpdateCampaignProgress(Shared<UpdateRaceResultRequest> request) {
    co_await WaitFrames(FramesBeforeCampaignProgress);

    UpdateCampaignProgress(request->RaceInfo, request->CampaignModePlay, Rules::StarsOf(*request), request->Qualified);
    UpdateUnlockTabs();
}

ApiCall<> ReportRace(Shared<UpdateRaceResultRequest> request) {
    const auto reply = co_await ApiManager::UpdateRaceResult(request);
    if (!reply) {
        Log::Error("Update race result response is null");
    } else if (IsResponseFail(reply)) {
        Log::Error("Lỗi reponse, code: {}", EnumName(reply->returnCode));
    } else {
        HandleUpdateCampaignProgress(request);
        if (!ConfigData::Flags().CheckTutorialByLevel) HandleSetCompleteAllSectionMenuTutorial(request);
        Guarded("UpdateRaceResult", [&] {
            UpdateQuestBattle(request->RaceInfo, static_cast<CampaignModeType>(request->CampaignModePlay));
        });
    }
    co_return reply;
}

}  // namespace

ApiCall<> UpdateRaceResult(Shared<UpdateRaceResultRequest> request) {
    return ThisRun().RaceReport = ReportRace(std::move(request));
}

BytesCall UpdateRaceResultPvP(Shared<UpdateRaceResultRequestPvP> request) {
    return ThisRun().RankedRaceReport = Perform(
               ApiManager::UpdateRaceResultPvP(request),
               [=] { UpdateQuestBattle(request->RaceInfo, CampaignModeType::Normal); }, Save::Never);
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

void HandleUpdateRaceResultSuccessLocal(bool isPvE) {
    const auto player = PlayerData();
    if (!player) return;
    ++(isPvE ? player->TotalRaceFinished : player->TotalPvPRaceFinished);

    const auto profile = Account().profileResponseData;
    if (!profile) return;
    if (QuorUtils::PlayerRank() == 1) ++(isPvE ? profile->FirstPlaceCount : profile->PvPFirstPlaceCount);
    if (const auto car = CarDataEquip()) ++profile->FavoriteCars.GetOrAdd(car->InstanceID);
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
