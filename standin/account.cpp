#include "standin/account.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/config_store.h"
#include "data/config/progression_queries.h"
#include "data/config/pvp_queries.h"
#include "data/config/shop_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/chests/chest_config.h"
#include "data/records/player/other_config.h"
#include "data/records/roots/car_config.h"
#include "data/records/shop/ad_rewards.h"
#include "data/records/shop/energy.h"
#include "data/records/workshop/workshop.h"
#include "data/rules/economy/energy.h"
#include "data/rules/economy/purchases.h"
#include "data/rules/economy/rewards.h"
#include "data/rules/player/feature_unlocks.h"
#include "data/rules/player/live_events.h"
#include "data/rules/player/new_account.h"
#include "data/rules/player/quests.h"
#include "data/rules/race/race_limits.h"
#include "data/rules/race/ranked_results.h"
#include "data/rules/showroom/income.h"
#include "data/rules/showroom/slots.h"
#include "data/wire/describe_record.h"
#include "engine/core/copy.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"

namespace standin {

DESCRIBE(Account, WIRE(1, Player), WIRE(2, Profile), WIRE(3, Quests), WIRE(4, QuestDay), WIRE(5, Collection),
         WIRE(6, AdOffers), WIRE(7, RaceAdBonus), WIRE(8, WonChests), WIRE(9, ChestsAhead), WIRE(10, RankSeason),
         WIRE(11, ShowRoom), WIRE(12, Events), WIRE(13, IsRaceAdAhead), WIRE(14, RaceAdTime));

namespace {

constexpr int BattleChestSlots = 4;
constexpr int DaysBeforeFirstContact = 7;
/// A game that is killed before its report runs the race, and opens the chest, again.
constexpr int MostChestsAhead = 2;

int DayNumber(DateTime time) {
    return static_cast<int>(time.Ticks() / TimeSpan::TicksPerDay);
}

/// A week begins on Sunday. Day 0 was a Monday.
int WeekNumber(DateTime time) {
    constexpr int DaysAWeek = 7;
    return (DayNumber(time) + 1) / DaysAWeek;
}

/// The quests of each random group take turns. The others appear with their first progress.
List<Shared<QuestData>> DealQuests(QuestType type, int turn) {
    Dictionary<int, List<int>> groups;
    for (const auto& quest : ConfigData::GetQuestConfigItems(type)) {
        if (quest->RandomGroupID != 0) groups.GetOrAdd(quest->RandomGroupID).Add(quest->QuestId);
    }
    return groups.Values().Select([&](const List<int>& ids) {
        return New<QuestData>({.ID = ids[turn % ids.Count()], .QuestType = static_cast<int>(type)});
    });
}

/// The player's races on each map. A race's name begins with the map's number.
Dictionary<int, int> CountByMap(const List<StringPair>& races) {
    auto counts = Dictionary<int, int>::New();
    for (const auto& race : races) {
        if (const auto map = ParseNumber<int>(Strings::Split(race.Key, "-").front())) ++counts.GetOrAdd(*map);
    }
    return counts;
}

bool IsEventFor(const PlayerData& player, const EventData& event) {
    const auto plays = CountByMap(player.RaceHistory);
    const auto defeats = CountByMap(player.RaceHistory.Where([](const auto& race) { return race.Value == "Lost"; }));
    return (!event.HasDayOfWeeks() || event.PassDayOfWeek()) && event.PassRankMapPlay(plays) &&
           event.PassBossMapPlay(plays) && event.PassMapDefeat(defeats);
}

template <class Entry, class Item>
void Collect(List<Shared<Entry>>& collected, const Item& item) {
    if (!collected.Any([&](const auto& entry) { return *entry == item; })) collected.Add(Entry::From(item));
}

}  // namespace

Shared<Account> Account::Create(const String& id, const List<String>& carInstanceIds) {
    const auto now = DateTime::UtcNow();
    const auto account = New<Account>({.Player = Rules::MakeNewAccount(id, now),
                                       .Profile = New<GetProfileResponseData>(),
                                       .Quests = New<GetQuestsResponseData>(),
                                       .Collection = New<CollectionData>(),
                                       .AdOffers = New<GetRoutineTriggerAllResponse>()});
    account->Profile->RegisteredDate = now;

    auto& player = *account->Player;
    player.AccountId = id;
    // Races from before the first contact are yet to be replayed, and paid for by the energy of that time.
    player.EnergyData->LastTimeGetEnergy = account->FirstPlayed();
    player.WorkShop = New<WorkShop>();
    player.BattleChestInfo = New<BattleChestInfo>();
    for (int slot = 0; slot < BattleChestSlots; ++slot) player.BattleChestInfo->ChestItems.Add(New<BattleChestItem>());
    int index = 0;
    for (const auto& car : std::exchange(player.CarDatas, {})) {
        if (carInstanceIds.HasIndex(index)) car->InstanceID = carInstanceIds[index++];
        account->AddCar(*car);
    }
    Rules::RefreshUnlockStatus(account->Player);
    return account;
}

const Rules::Change& Account::Keep(const Rules::Change& change) {
    for (const auto& action : change.Counted) Rules::AdvanceQuests(*Quests, action);
    for (const auto& car : change.NewCars) Collect(Collection->CarsCollected, *car);
    for (const auto& accessory : change.NewAccessories) Collect(Collection->AccessoriesCollected, *accessory);
    for (const auto& car : change.GoneCars) {
        if (!ShowRoom) continue;
        IncomeToMail += Rules::UnclaimedShowRoomCoin(*ShowRoom, *car, DateTime::UtcNow());
        Rules::RemoveFromShowRoom(*ShowRoom, car->InstanceID);
    }
    Grant(change.Rewards);
    return change;
}

void Account::ForgetFuture() {
    const auto now = DateTime::UtcNow();
    const auto end = [now](DateTime& time) { time = std::min(time, now); };
    end(QuestDay);
    end(Player->LastTimeGetFreeGold);
    if (Player->FreeGoldHaveAds) end(Player->FreeGoldHaveAds->LastTimeClaim);
    for (const auto& claims : Player->ChestClaimInfos) end(claims->LastTimeClaim);
    for (const auto& offer : {AdOffers->MoreCurrencyGoldTrigger, AdOffers->MoreCurrencyCashTrigger}) {
        if (offer) end(offer->LastTrigger);
    }
    for (const auto& chest : Player->BattleChestInfo->ChestItems) end(chest->UnlockTime);
    for (const auto& kind : Rules::EventKinds) {
        for (const auto& event : Events ? (*Events).*kind.Granted : nullptr) end(event->TimeStart);
    }
    for (const auto& slot : ShowRoom ? ShowRoom->ShowRoomCarSlots : nullptr)
        slot->StartActiveTime = std::min(slot->StartActiveTime, Rules::ToUnixMilliseconds(now));
    auto& giftDays = Player->DailyGiftRewardDay;
    giftDays = giftDays.Select([](int day) { return std::min(day, ConfigData::GetTotalDay()); });
}

void Account::RenewQuests() {
    const auto now = DateTime::UtcNow();
    const int today = DayNumber(now);
    if (today <= DayNumber(QuestDay)) return;

    const auto dealt = std::exchange(QuestDay, now);
    Quests->DailyQuestDatas = DealQuests(QuestType::DailyQuest, today);
    Quests->DailyRewardMilestones.Clear();
    if (const int week = WeekNumber(now); week != WeekNumber(dealt)) {
        Quests->WeeklyQuestDatas = DealQuests(QuestType::WeeklyQuest, week);
        Quests->WeeklyRewardMilestones.Clear();
    }
    CountForQuests(QuestKeyType::Login);
}

Shared<GetEventsResponseData> Account::TellEvents() {
    const auto now = DateTime::UtcNow();
    const auto events = Events ? Events : New<GetEventsResponseData>();
    const auto design = ConfigData::GetConfigData()->EventConfig;
    for (const auto& kind : Rules::EventKinds) {
        auto& granted = (*events).*kind.Granted;
        for (const auto& group : design ? (*design).*kind.Groups : nullptr) {
            const auto held = granted.Find([&](const auto& event) { return event->ID == group->Id; });
            const auto last = held ? Rules::JoinEvent(kind, *group, *held) : nullptr;
            if (last && (now < last->TimeEnd() || WeekNumber(last->TimeStart) == WeekNumber(now))) continue;

            const auto due = group->Events.Find([&](const auto& event) { return IsEventFor(*Player, *event); });
            if (!group->Active || !due) continue;
            granted.Remove(held);
            granted.Add(New<EventDetail>({.ID = group->Id, .SubID = due->Id, .TimeStart = now, .IsNew = true}));
            Events = events;
        }
    }

    const auto told = DeepCopy(events);
    for (const auto& kind : Rules::EventKinds) {
        for (const auto& event : (*events).*kind.Granted) event->IsNew = false;
    }
    return told;
}

DateTime Account::FirstPlayed() const {
    return Profile->RegisteredDate.AddDays(-DaysBeforeFirstContact);
}

void Account::CountForQuests(QuestKeyType key, int amount) const {
    Rules::AdvanceQuests(*Quests, {key, static_cast<float>(amount)});
}

Shared<CarData> Account::OwnedCar(const String& instanceId) const {
    return Found(Rules::FindCar(*Player, instanceId));
}

Shared<AccessoryData> Account::OwnedAccessory(const String& instanceId) const {
    return Found(Rules::FindAccessory(*Player, instanceId));
}

String Account::InstanceIdOr(const String& proposed) const {
    RequireShort(proposed, MostNameBytes);
    return proposed.IsNullOrEmpty() ? Rules::NewInstanceId(Id()) : proposed;
}

Shared<CarData> Account::AddCar(const CarData& car) {
    const auto added = car.Clone();
    added->InstanceID = InstanceIdOr(car.InstanceID);
    Rules::Change change(Player);
    change.AddCar(added);
    Keep(change);
    return added;
}

Shared<AccessoryData> Account::AddAccessory(const AccessoryData& accessory) {
    const auto added = accessory.Clone();
    added->instanceId = InstanceIdOr(accessory.instanceId);
    Rules::Change change(Player);
    change.AddAccessory(added);
    Keep(change);
    return added;
}

void Account::RemoveCar(const Shared<CarData>& car) const {
    Player->CarDatas.Remove(car);
    if (ShowRoom) Rules::RemoveFromShowRoom(*ShowRoom, car->InstanceID);
}

void Account::Grant(const List<Shared<RewardItem>>& rewards) {
    for (const auto& reward : rewards) {
        if (reward->RewardType == RewardType::Car && reward->CarData) {
            const auto& ownId = reward->CarData->InstanceID;
            AddCar(*Rules::AddCarDataAsync(reward->CarData, ownId.IsNullOrEmpty() ? reward->ObjectID : ownId));
        } else if (reward->RewardType == RewardType::Accessory && reward->AccessoryData) {
            AddAccessory(*reward->AccessoryData);
        } else if (reward->RewardType == RewardType::Chest) {
            WonChests.GetOrAdd(std::to_string(reward->ItemId)) += reward->Quantity;
        } else {
            Rules::GrantReward(*Player, *reward);
        }
    }
}

void Account::SettleEnergy(DateTime claimed) const {
    auto& energy = *Player->EnergyData;
    if (claimed > energy.LastTimeGetEnergy) Rules::RecoverEnergy(energy, ConfigData::GetEnergyRecoveryTime(0), claimed);
}

void Account::GrantContents(const List<Shared<ChestReward>>& chests) {
    for (const auto& chest : chests) {
        for (const auto& accessory : chest->AccessoryDatas) AddAccessory(*accessory);
        if (chest->CarBlueprint) Rules::AddBlueprint(*Player, *chest->CarBlueprint);
        if (chest->CarData) AddCar(*chest->CarData);
        if (chest->RewardItem) Grant({chest->RewardItem});
    }
}

bool Account::TakeChestAhead(const String& chestId) {
    const auto ranked = ConfigData::GetPvPEndGameChestReward();
    const bool isOfRankedRaces = ranked && chestId == std::to_string(ranked->ItemId);
    const bool canWinRanked = (Rules::RankedWins(*Player, RankSeason) + 1) % Rules::RankedWinsForAChest == 0;
    int& ahead = ChestsAhead.GetOrAdd(chestId);
    return (isOfRankedRaces ? canWinRanked : Rules::CanWinChestNext(*Player, chestId)) && ahead++ < MostChestsAhead;
}

void Account::SettleRaceChests(const List<String>& chestIds) {
    if (chestIds.IsEmpty()) return;
    const int opened = chestIds.FindIndex([&](const String& id) { return ChestsAhead.GetOrDefault(id) > 0; });
    if (opened < 0) {
        ++WonChests.GetOrAdd(chestIds.First());
    } else {
        --ChestsAhead[chestIds[opened]];
    }
}

void Account::Earn(const Shared<Price>& price) const {
    if (!price) return;
    Player->Cash += price->Cash;
    Player->Gold += price->Gold;
}

void Account::Pay(const Price& price) const {
    Rules::Change(Player).Pay(price, "");
}

}  // namespace standin
