/*
 * Builds the views of an account that other players are given. Each view is a new record with
 * chosen fields copied into it, so a new field of the account stays out until it is named here.
 * Cars and accessories go through CarsOf and WornPartsOf, which replace their instance ids by
 * public ones in the same way, so that an accessory still points to its car. The lookups of a
 * single car or its parts search those same lists. Only RelationsOf reads the database, and the
 * others work on an account that the caller has loaded.
 */
#include "standin/other_players.h"

#include <map>
#include <ranges>

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/rank/player_rank.h"
#include "standin/relations.h"

namespace standin {
namespace {

Shared<CarData> Disguised(const Shared<CarData>& car) {
    const auto copy = car->Clone();
    // Changed on the clone, since the car itself belongs to the account and must keep its real id.
    copy->InstanceID = PublicInstanceId(car->InstanceID);
    return copy;
}

Shared<AccessoryData> Disguised(const Shared<AccessoryData>& part) {
    const auto copy = part->Clone();
    copy->instanceId = PublicInstanceId(part->instanceId);
    // The link to the car needs the same change as the car's own id, or PublicPartsOf would find
    // nothing.
    copy->carDataEquipId = PublicInstanceId(part->carDataEquipId);
    return copy;
}

List<Shared<CarData>> CarsOf(const Account& account) {
    return account.Player->CarDatas.Select([](const auto& car) { return Disguised(car); });
}

/// The accessories that the cars wear.
List<Shared<AccessoryData>> WornPartsOf(const Account& account) {
    // Filters before it copies, so accessories that no car wears are neither cloned nor shown.
    return account.Player->AccessoryDatas.Where([](const auto& part) { return !part->carDataEquipId.IsNullOrEmpty(); })
        .Select([](const auto& part) { return Disguised(part); });
}

}  // namespace

// The state is taken from the caller as it is. Whoever lists relations has to work it out first,
// as RelationsOf does.
Shared<PlayerInfoLeaderboard> InfoOf(const Account& account, FriendStatus state) {
    const auto& player = *account.Player;
    // An account may have no rank yet, and then shows a score and a type of 0.
    const auto rank = player.PlayerRank;
    return New<PlayerInfoLeaderboard>({.AccountID = player.AccountId,
                                       .NickName = player.NickName,
                                       .AvatarID = player.AvatarId,
                                       .BorderID = player.BorderId,
                                       .Score = rank ? rank->CurrentRankScore : 0,
                                       .RankType = rank ? rank->CurrentRankType : 0,
                                       .RegionID = player.RegionID,
                                       .Level = player.Level,
                                       .State = state});
}

List<Shared<PlayerInfoLeaderboard>> RelationsOf(Database& database, const std::string& accountId) {
    std::map<FriendStatus, int> counts;
    auto players = List<Shared<PlayerInfoLeaderboard>>::New();
    // Relations::Of gives the oldest first, so the walk goes backwards to keep the latest.
    for (const auto& [id, state] : std::views::reverse(Relations::Of(database, accountId))) {
        // The limit holds for each state by itself: of 250 requests and 3 friends, the latest 200
        // requests and all 3 friends stay. An account is loaded only once it is known to be kept,
        // so the many left out cost no loading.
        if (counts[state]++ < MostOfARelation) players.Add(InfoOf(*database.Load(id), state));
    }
    // Back to the order of Relations::Of, oldest first.
    players.Reverse();
    return players;
}

Shared<GetOtherProfileResponseData> ProfileOf(const Account& account) {
    const auto& player = *account.Player;
    const auto& own = *account.Profile;
    const auto profile = New<GetOtherProfileResponseData>();
    profile->Description = own.Description;
    profile->RegisteredDate = own.RegisteredDate;
    profile->FirstPlaceCount = own.FirstPlaceCount;
    profile->PvPFirstPlaceCount = own.PvPFirstPlaceCount;
    // The keys are ids of cars, so they change in the same way as those in carDatas, and the two
    // can still be matched.
    for (const auto& [car, races] : own.FavoriteCars) profile->FavoriteCars.GetOrAdd(PublicInstanceId(car)) = races;

    profile->displayName = player.NickName;
    profile->level = player.Level;
    profile->exp = player.Exp;
    profile->regionId = player.RegionID;
    profile->avatarId = player.AvatarId;
    profile->borderId = player.BorderId;
    profile->carDatas = CarsOf(account);
    profile->accessoryDatas = WornPartsOf(account);
    profile->RaceDistance = player.RaceDistance;
    profile->CampaignProcess = player.CampaignProcess;
    profile->PlayerRank = player.PlayerRank;
    profile->TotalSecondPlayed = player.TotalSecondPlayed;
    profile->TotalInGameSeconds = player.TotalInGameSeconds;
    profile->TotalRacesFinished = player.TotalRaceFinished;
    profile->TotalPvPRacesFinished = player.TotalPvPRaceFinished;
    // This score comes from PvPRankData, unlike the one in InfoOf, which comes from PlayerRank. It
    // is 0 without such data.
    profile->RankScore = player.PvPRankData ? player.PvPRankData->RankScore : 0;
    return profile;
}

// The record type has room for far more than this. What is not named here keeps its default, so
// think of the readers before adding a field.
Shared<PlayerData> PublicDataOf(const Account& account) {
    const auto& player = *account.Player;
    return New<PlayerData>({.NickName = player.NickName,
                            .Level = player.Level,
                            .Exp = player.Exp,
                            .AvatarId = player.AvatarId,
                            .BorderId = player.BorderId,
                            .RegionID = player.RegionID,
                            .CampaignProcess = player.CampaignProcess,
                            .AccountId = player.AccountId,
                            .CarDatas = CarsOf(account),
                            .AccessoryDatas = WornPartsOf(account),
                            .PlayerRank = player.PlayerRank});
}

Shared<CarData> PublicCarOf(const Account& account, const String& instanceId) {
    // The list holds public ids, so the wanted one is made public too. For an id that is public
    // already, this relies on PublicInstanceId giving it back unchanged.
    const auto id = PublicInstanceId(instanceId);
    return CarsOf(account).Find([&](const auto& car) { return car->InstanceID == id; });
}

List<Shared<AccessoryData>> PublicPartsOf(const Account& account, const String& carInstanceId) {
    const auto id = PublicInstanceId(carInstanceId);
    // A car that the account does not have gives an empty list, not an error.
    return WornPartsOf(account).Where([&](const auto& part) { return part->carDataEquipId == id; });
}

}  // namespace standin
