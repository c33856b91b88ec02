// What a developer can have for nothing.

#include <algorithm>

#include "data/config/accessory_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/customisation_queries.h"
#include "data/config/progression_queries.h"
#include "data/config/shop_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/account/upload.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_messages.h"
#include "data/records/customisation/body_kit.h"
#include "data/records/shop/car_pack.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/economy/rewards.h"
#include "engine/math/random.h"
#include "engine/text/parse.h"
#include "standin/relations.h"
#include "standin/residents.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

constexpr int GrantedCash = 1'000'000;
constexpr int GrantedGold = 10'000;

void GrantCurrencies(Account& account) {
    account.Earn(New<Price>({.Cash = GrantedCash, .Gold = GrantedGold}));
}

void SetLevel(Account& account, const int& level) {
    Require(level > 0, ReturnCode::OutOfRange);
    account.Player->Level = level;
    account.Player->Exp = 0;
    account.Player->IsUpLevel = false;
}

void SetDaysPlayed(Account& account, const int& days) {
    account.Player->TotalDayPlay = days;
}

/// Passes every match before the requested one.
void UnlockCampaignUpTo(Account& account, const UnlockSelectedMapRequest& last) {
    auto& maps = account.Player->CampaignProcess;
    for (int map = 0; map <= last.MapIndex && map < ConfigData::GetTotalMap(); ++map) {
        if (!maps.HasIndex(map)) maps.Add(New<MapProcessData>());
        auto& matches = maps[map]->MatchProcessData;
        for (int match = 0; match < ConfigData::GetMaxMatchOnMap(map); ++match) {
            if (map == last.MapIndex && match >= last.MatchIndex) break;
            if (!matches.HasIndex(match)) matches.Add(New<MatchProcessData>());
            matches[match]->RaceResultValue = 1;
            matches[match]->NumberTimesPlayed = std::max(matches[match]->NumberTimesPlayed, 1);
        }
    }
}

void UnlockCampaign(Account& account) {
    UnlockCampaignUpTo(account, {.MapIndex = ConfigData::GetTotalMap()});
}

void GrantEveryCar(Account& account) {
    for (const auto& design : ConfigData::GetCarList()) {
        if (account.Player->CarDatas.Any([&](const auto& car) { return car->Id == design->Id; })) continue;
        account.AddCar(*CarHelper::GenerateCarDataByCarID(design->Id));
    }
}

void UpgradeEveryCar(Account& account) {
    for (const auto& car : account.Player->CarDatas) car->Level = ConfigData::GetCarById(car->Id)->LevelMaxUpgrade();
}

void GrantFragmentsOfAnyCar(Account& account) {
    constexpr int Amount = 10;
    const auto cars = ConfigData::GetCarList();
    Rules::AddBlueprint(*account.Player, {cars[Random::Range(0, cars.Count())]->Id, Amount});
}

/// Raises the player to the level from which they may sell and buy.
void OpenMarket(Account& account) {
    auto& level = account.Player->Level;
    level = std::max({level, ConfigData::GetRequestUnlockSell()->Level, ConfigData::GetRequestUnlockPurchase()->Level});
}

void GrantFragments(Account& account, const GetBlueprintRequestData& request) {
    for (const auto& [carId, amount] : request.BlueprintUnlock) Rules::AddBlueprint(*account.Player, {carId, amount});
}

template <List<int> PlayerData::* owned, List<int> (*allIds)()>
void GrantEveryId(Account& account) {
    auto& ids = (*account.Player).*owned;
    ids.AddRange(allIds().Where([&](int id) { return !ids.Contains(id); }));
}

List<int> BodyKitIds() {
    return ConfigData::GetBodyKitAll().Select(&BodyKit::Id);
}

void RemoveBodyKits(Account& account) {
    account.Player->BodyKitOwned.Clear();
}

List<Shared<AccessoryData>> GrantAccessories(Account& account, const List<Shared<Accessory>>& designs) {
    return designs.Select([&](const auto& design) {
        return account.AddAccessory(
            {.itemId = design->Id, .speed = 1, .carDefaultId = design->CarId, .Type = design->Type});
    });
}

List<Shared<AccessoryData>> GrantAccessoriesOfCar(Account& account, const int& carId) {
    return GrantAccessories(account, ConfigData::GetAccessoryByCarId(carId));
}

List<Shared<AccessoryData>> GrantEveryAccessory(Account& account) {
    return GrantAccessories(account, ConfigData::GetAccessoryAll());
}

void RemoveAccessories(Account& account) {
    account.Player->AccessoryDatas.Clear();
}

void ResetFreeChests(Account& account) {
    account.Player->ChestClaimInfos.Clear();
}

void FinishEveryQuest(Account& account, const int& questType) {
    const auto type = static_cast<QuestType>(questType);
    auto& quests = type == QuestType::DailyQuest ? account.Quests->DailyQuestDatas : account.Quests->WeeklyQuestDatas;
    for (const auto& design : ConfigData::GetQuestConfigItems(type)) {
        const auto isIt = [&](const auto& quest) { return quest->ID == design->QuestId; };
        if (!quests.Any(isIt) && design->RandomGroupID == 0)
            quests.Add(New<QuestData>({.ID = design->QuestId, .QuestType = questType}));
        if (const auto quest = quests.Find(isIt)) quest->CurrentProgress = static_cast<float>(design->TargetAmount);
    }
}

/// Brings the player into that relation with so many residents who have none with them yet.
void RelateToResidents(Call& call) {
    const auto status = ParseEnum<FriendStatus>(call.Query("friendStatus"));
    const auto count = ParseNumber<int>(call.Query("value"));
    Require(status && count, ReturnCode::InvalidArguments);

    const auto own = call.Caller->Id();
    int left = std::min(*count, MostFriends);
    for (int number = 0; number < Residents::Count && left > 0; ++number) {
        const auto resident = Residents::IdOf(number).Str();
        const bool isFree = Relations::Between(call.Store, own, resident) == FriendStatus::None;
        if (!isFree || !call.Store.Load(resident)) continue;
        --left;
        if (*status == FriendStatus::Block) Relations::Block(call.Store, own, resident);
        if (*status == FriendStatus::Request || *status == FriendStatus::Accept)
            Relations::Ask(call.Store, resident, own);
        if (*status == FriendStatus::Pending) Relations::Ask(call.Store, own, resident);
        if (*status == FriendStatus::Accept) Relations::Accept(call.Store, own, resident);
    }
}

/// This server keeps no log of the balancing, so the file is empty.
Shared<Bytes> GetLogBMData(Call& call, const GetFileRequestData& request) {
    Require(request.Pass == call.Options.VersionPassword, ReturnCode::NotAllowed);
    return New<Bytes>();
}

}  // namespace

Routes DeveloperRoutes() {
    Routes routes{
        On(ApiList::GetCashAndGold, GrantCurrencies),
        On(ApiList::SetAccountLevel, SetLevel),
        On(ApiList::SetDayPlay, SetDaysPlayed),
        On(ApiList::UnlockSelectedMap, UnlockCampaignUpTo),
        On(ApiList::UnlockAllMap, UnlockCampaign),
        On(ApiList::UnlockAllCar, GrantEveryCar),
        On(ApiList::GetAllCar, GrantEveryCar),
        On(ApiList::GetAllCarLocalConfig, GrantEveryCar),
        On(ApiList::SetFriend, RelateToResidents),
        On(ApiList::UpMaxLevelAllCar, UpgradeEveryCar),
        On(ApiList::GetBlueprint, GrantFragments),
        On(ApiList::GetRandomBlueprint, GrantFragmentsOfAnyCar),
        On(ApiList::UnlockAccessToMarket, OpenMarket),
        On(ApiList::GetCarBodySurfaceAll, GrantEveryId<&PlayerData::BodySurfaceOwned, ConfigData::GetBodySurfaceIds>),
        On(ApiList::GetDecalAll, GrantEveryId<&PlayerData::DecalOwned, ConfigData::GetDecalIds>),
        On(ApiList::BuyBodyKitAll, GrantEveryId<&PlayerData::BodyKitOwned, BodyKitIds>),
        On(ApiList::RemoveAllBodyKit, RemoveBodyKits),
        On(ApiList::AddCarAccessoryAll, GrantAccessoriesOfCar),
        On(ApiList::AddAccessoryAll, GrantEveryAccessory),
        On(ApiList::RemoveAllAccessory, RemoveAccessories),
        On(ApiList::ResetChestSilve, ResetFreeChests),
        On(ApiList::FinishAllQuest, FinishEveryQuest),
        On(ApiList::GetLogBMData, GetLogBMData),
    };
    for (auto& route : routes) route.Needs = Access::Developer;
    return routes;
}

}  // namespace standin
