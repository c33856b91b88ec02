// Quests and the collection.

#include "data/config/progression_queries.h"
#include "data/records/api/single_values.h"
#include "data/rules/player/quests.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

bool IsDaily(int questType) {
    return questType == static_cast<int>(QuestType::DailyQuest);
}

List<Shared<QuestData>>& QuestsOfType(const Account& account, int questType) {
    return IsDaily(questType) ? account.Quests->DailyQuestDatas : account.Quests->WeeklyQuestDatas;
}

Shared<GetQuestsResponseData> GetQuests(Account& account) {
    return account.Quests;
}

Shared<Bytes> ClaimQuest(Account& account, const FinishQuestRequest& request) {
    const auto claimed = Found(Rules::ClaimedQuest(request));
    auto& quests = QuestsOfType(account, request.QuestType);
    const auto held = quests.Find([&](const auto& quest) { return quest->ID == claimed->ID; });
    Require(!held || !held->IsClaimed, ReturnCode::AlreadyClaimRewards);

    const auto design = IsDaily(request.QuestType) ? ConfigData::GetDailyQuestConfigItemById(claimed->ID)
                                                   : ConfigData::GetWeeklyQuestConfigItemById(claimed->ID);
    const bool isDone = held && held->CurrentProgress >= claimed->CurrentProgress;
    const bool isDoneByAd = Rules::IsDoneByAd(request, held) && design->CanSkip;
    Require(isDone || isDoneByAd, ReturnCode::UnfinishedQuest);
    quests.Remove(held);
    quests.Add(claimed);
    if (isDoneByAd) account.CountForQuests(QuestKeyType::WatchAdsReward);
    return Wire(New<FinishQuestResponse>({claimed}));
}

/// The milestone 0 stands for all that the player's score has reached.
Shared<Bytes> ClaimQuestMilestone(Account& account, const ClaimQuestMilestoneRequest& request) {
    const auto type = static_cast<QuestType>(request.QuestType);
    const auto asked = ConfigData::GetMilestoneConfig(type).Where(
        [&](const auto& milestone) { return request.MileStoneID == 0 || milestone->ID == request.MileStoneID; });
    Require(!asked.IsEmpty(), ReturnCode::NotFound);
    auto& claimed =
        IsDaily(request.QuestType) ? account.Quests->DailyRewardMilestones : account.Quests->WeeklyRewardMilestones;
    const auto open = asked.Where([&](const auto& milestone) { return !claimed.Contains(milestone->ID); });
    Require(!open.IsEmpty(), ReturnCode::AlreadyClaimRewards);

    const auto reached = Rules::DueMilestones(*account.Quests, type).Where([&](const auto& milestone) {
        return open.Contains(milestone);
    });
    Require(!reached.IsEmpty(), ReturnCode::UnfinishedQuest);
    for (const auto& milestone : reached) {
        claimed.Add(milestone->ID);
        account.Grant(milestone->Rewards);
    }
    return Wire(New<ClaimQuestMilestoneResponse>({claimed}));
}

void CountMessage(Account& account) {
    account.CountForQuests(QuestKeyType::SendMessageChat);
}

Shared<Bytes> GetCollection(Account& account) {
    return Wire(account.Collection);
}

template <class Entry>
using Collected = List<Shared<Entry>>;

template <class Entry>
Collected<Entry> NewEntries(const Account& account) {
    if constexpr (std::is_same_v<Entry, CarCollectedData>) {
        return account.Collection->CarsCollected.Where(&Entry::IsNewlyCollected);
    } else {
        return account.Collection->AccessoriesCollected.Where(&Entry::IsNewlyCollected);
    }
}

template <class Entry>
Collected<Entry> NewEntriesAmong(const Account& account, const List<int>& ids) {
    return NewEntries<Entry>(account).Where([&](const auto& entry) { return ids.Contains(entry->Id); });
}

template <class Entry>
void ClaimEntries(Account& account, const Collected<Entry>& entries) {
    Require(!entries.IsEmpty(), ReturnCode::AlreadyClaimRewards);
    for (const auto& entry : entries) {
        entry->IsNewlyCollected = false;
        if constexpr (std::is_same_v<Entry, CarCollectedData>) {
            account.Grant(ConfigData::GetCarCollectionRewards(entry, false));
        } else {
            account.Grant(ConfigData::GetAccessoryCollectionRewards(entry, false));
        }
    }
}

template <class Entry>
void ClaimEntry(Account& account, const Entry& request) {
    ClaimEntries(account, NewEntries<Entry>(account).Where([&](const auto& entry) { return *entry == request; }));
}

template <class Entry>
void ClaimAllEntries(Account& account) {
    ClaimEntries(account, NewEntries<Entry>(account));
}

void ClaimEntriesOfCar(Account& account, const IntegerRequestData& request) {
    ClaimEntries(account, NewEntriesAmong<CarCollectedData>(account, {request.Value}));
}

void ClaimEntriesOfAccessories(Account& account, const ListIntRequestData& request) {
    ClaimEntries(account, NewEntriesAmong<AccessoryCollectedData>(account, request.Value));
}

template <class Entry>
void DismissEntries(Account& account, const ListIntRequestData& request) {
    for (const auto& entry : NewEntriesAmong<Entry>(account, request.Value)) entry->IsNewlyCollected = false;
}

}  // namespace

Routes QuestRoutes() {
    return {
        On(ApiList::GetQuestsData, GetQuests),
        On(ApiList::FinishQuest, ClaimQuest),
        On(ApiList::ClaimQuestMilestone, ClaimQuestMilestone),
        On(ApiList::SendMessageChat, CountMessage),
        On(ApiList::GetCollectionData, GetCollection),
        On(ApiList::ClaimCollectionCarRewardByRarity, ClaimEntry<CarCollectedData>),
        On(ApiList::ClaimCollectionCarRewardAllRarities, ClaimEntriesOfCar),
        On(ApiList::ClaimAllCollectionCarRewards, ClaimAllEntries<CarCollectedData>),
        On(ApiList::ClaimNotifyCarCollection, DismissEntries<CarCollectedData>),
        On(ApiList::ClaimCollectionAccessoryRewardByRarity, ClaimEntry<AccessoryCollectedData>),
        On(ApiList::ClaimCollectionAccessoryRewardAllRarities, ClaimEntriesOfAccessories),
        On(ApiList::ClaimAllRewardCollectionAccessory, ClaimAllEntries<AccessoryCollectedData>),
        On(ApiList::ClaimNotifyAccessoryCollection, DismissEntries<AccessoryCollectedData>),
    };
}

}  // namespace standin
