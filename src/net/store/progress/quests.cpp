#include "net/store/progress/quests.h"

#include "data/config/progression_queries.h"
#include "data/extensions/extensions.h"
#include "data/records/combat/combat_info.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/player/other_user_data.h"
#include "data/records/quest/collection.h"
#include "data/rules/player/quests.h"
#include "engine/core/log.h"
#include "net/api/developer_calls.h"
#include "net/api/quest_calls.h"
#include "net/store/economy/won_chests.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/state.h"
#include "services/events/store_events.h"
#include "services/time/server_clock.h"
#include "services/user/user_data.h"

namespace net::DataManagerStatic {
namespace {

List<Shared<QuestData>> QuestsOfType(QuestType type) {
    const auto quests = Ensure(Account()._getQuestsResponseData);
    return Ensure(type == QuestType::DailyQuest ? quests->DailyQuestDatas : quests->WeeklyQuestDatas);
}

Task<bool> FetchNewQuests() {
    constexpr int MostTries = 3;
    for (int tries = 1;; ++tries) {
        const int today = Today(), counted = Account().QuestActions;
        const auto reply = co_await ApiManager::GetQuestDatas();
        if (!IsOk(reply) || !reply->data) co_return false;
        // The server may have answered before it counted what the player has done meanwhile.
        if (Account().QuestActions != counted && tries < MostTries) continue;

        Account().QuestDay = today;
        Account()._getQuestsResponse = reply;
        Account()._getQuestsResponseData = reply->data;
        co_return true;
    }
}

}  // namespace

int Today() {
    return static_cast<int>(RequestResponeHandler::UtcNow().Ticks() / TimeSpan::TicksPerDay);
}

bool HaveQuestsEnded() {
    return Account()._getQuestsResponse && Account().QuestDay != Today();
}

Task<bool> RenewQuests() {
    if (!HaveQuestsEnded()) co_return false;
    auto renewal = Account().QuestRenewal;
    if (renewal.IsDone()) Account().QuestRenewal = renewal = FetchNewQuests();
    co_return co_await renewal;
}

void UpdateQuestResponseData(const Rules::QuestAction& action) {
    Extensions::Forget(UpdateQuestData(action));
}

Task<> UpdateQuestData(Rules::QuestAction action) {
    ++Account().QuestActions;
    if (!Account()._getQuestsResponse) {
        Log::Warning("get quest res is null!");
        co_return;
    }
    if (co_await RenewQuests()) {
        Tell(EventManager::OnQuestUpdated);
        co_return;
    }
    if (!IsOk(Account()._getQuestsResponse)) {
        const auto reply = co_await ApiManager::GetQuestDatas();
        if (reply) Account()._getQuestsResponse = reply;
        if (IsOk(reply) && reply->data) {  // The server has counted this action, too.
            Account()._getQuestsResponseData = reply->data;
            Tell(EventManager::OnQuestUpdated);
            co_return;
        }
    }

    Rules::AdvanceQuests(*Ensure(Account()._getQuestsResponseData), action);
    Tell(EventManager::OnQuestUpdated);
}

void UpdateQuestBattle(const Shared<RaceInfo>& raceInfo, CampaignModeType mode) {
    for (const auto& action : Rules::QuestActionsOf(*raceInfo, mode)) {
        UpdateQuestResponseData(action);
    }
}

Task<> RenewQuestsAfter(int day) {
    if (day == Today()) co_return;
    Account().QuestDay = day;
    ++Account().QuestActions;
    if (co_await RenewQuests()) Tell(EventManager::OnQuestUpdated);
}

Task<Shared<GetQuestsResponseData>> GetQuestData() {
    co_await RenewQuests();
    // At the start, the connection may have been lost before the quests came.
    if (!IsOk(Account()._getQuestsResponse)) {
        if (const auto latest = co_await ApiManager::GetQuestDatas()) Account()._getQuestsResponse = latest;
    }

    const auto reply = Account()._getQuestsResponse;
    const auto startUp = Account().GetOtherUserDataResponseData;
    if (reply && reply->returnCode == ReturnCode::OfflineMode && startUp && startUp->GetQuestsResponseData) {
        reply->data = startUp->GetQuestsResponseData;
    }
    // A reply without data must not wipe what has been counted since.
    if (IsResponseSuccess(reply, true)) Account()._getQuestsResponseData = reply->data;
    co_return Account()._getQuestsResponseData;
}

void SetGetQuestsResponseOverride(Shared<GetQuestsResponseData> quests, ReturnCode returnCode) {
    Account().QuestDay = Today();
    Account()._getQuestsResponse = MakeReply(returnCode, quests);
    Account()._getQuestsResponseData = std::move(quests);
    UpdateQuestResponseData({QuestKeyType::Login});
}

Shared<QuestData> GetQuestDataByType(const List<Shared<QuestData>>& listQuestData, int questId) {
    return listQuestData.Find(Having(&QuestData::ID, questId));
}

Task<bool> OnFinishQuest(Shared<FinishQuestRequest> request) {
    const int day = Account().QuestDay;
    const auto result = co_await ApiManager::OnFinishQuest(request);
    if (!result) co_return false;

    auto quests = QuestsOfType(static_cast<QuestType>(request->QuestType));
    const bool isDoneByAd = Rules::IsDoneByAd(*request, quests.Find(Having(&QuestData::ID, request->QuestID)));
    quests.RemoveAll(Having(&QuestData::ID, request->QuestID));
    if (result->QuestData) quests.Add(result->QuestData);
    if (isDoneByAd) UpdateQuestResponseData({QuestKeyType::WatchAdsReward});
    RenewQuestsAfter(day);
    co_return true;
}

Task<bool> OnClaimQuestMilestoneReward(Shared<ClaimQuestMilestoneRequest> request) {
    const int day = Account().QuestDay;
    const auto held = Ensure(Account()._getQuestsResponseData);
    ExpectChestsOf(Rules::DueMilestones(*held, static_cast<QuestType>(request->QuestType)),
                   &MileStoneQuestConfigItem::Rewards);
    const auto result = co_await ApiManager::OnClaimDailyQuestProgressReward(request);
    if (!result) co_return false;

    // Others may have taken their place meanwhile, but whoever has claimed looks at these.
    const bool isDaily = static_cast<QuestType>(request->QuestType) == QuestType::DailyQuest;
    for (const auto& quests : {held, Ensure(Account()._getQuestsResponseData)})
        (isDaily ? quests->DailyRewardMilestones : quests->WeeklyRewardMilestones) = result->RewardMileStoneClaimeds;
    RenewQuestsAfter(day);
    co_return true;
}

ApiCall<> FinishAllQuest(int type) {
    return ApiManager::FinishAllQuest(type);
}

}  // namespace net::DataManagerStatic
