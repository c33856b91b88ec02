#include "data/rules/player/decorations.h"

#include <fmt/core.h>

#include "data/config/profile_queries.h"
#include "data/config/rank_queries.h"
#include "data/records/rank/player_rank.h"

namespace data::Rules {
namespace {

constexpr int RegionChangeGold = 100;
constexpr int FreeRegionChanges = 2;

Shared<IdentifiData> EntryOf(const BuyDecorateItemRequest& request) {
    const auto entryIn = [&](const List<Shared<IdentifiData>>& catalogue) {
        return catalogue.Find([&](const auto& entry) { return entry->Id == request.itemId; });
    };
    switch (request.decorateType) {
        case ProfileDecorateType::Avatar: return entryIn(ConfigData::GetAvatars());
        case ProfileDecorateType::Border: return entryIn(ConfigData::GetBorders());
        case ProfileDecorateType::Region: return entryIn(ConfigData::GetRegions());
    }
    return nullptr;
}

bool OwnsCar(const PlayerData& player, int carId) {
    return player.CarDatas.Any([&](const auto& car) { return car->Id == carId; });
}

}  // namespace

bool IsYetToEarn(const PlayerData& player, const IdentifiData& entry) {
    const int rank = ConfigData::GetRankIdByScore(player.PvPRankData ? player.PvPRankData->RankScore : 0);
    return player.Level < entry.LevelUnlock || rank < entry.RankId ||
           (entry.CarId > 0 && !OwnsCar(player, entry.CarId));
}

int RegionChangeCost(const PlayerData& player) {
    return player.ChangeRegionTimes < FreeRegionChanges ? 0 : RegionChangeGold;
}

Change BuyNewDecorateItem(const Shared<PlayerData>& player, const BuyDecorateItemRequest& request, DateTime now) {
    const int id = request.itemId;
    const auto entry = Found(EntryOf(request));
    const auto label = fmt::format("{}_{}", EnumName(request.decorateType), id);
    Change change(player);
    if (request.decorateType == ProfileDecorateType::Region) {
        change.Pay({.Gold = RegionChangeCost(*player)}, label);
        player->RegionID = id;
        ++player->ChangeRegionTimes;
        return change;
    }

    const bool isAvatar = request.decorateType == ProfileDecorateType::Avatar;
    auto& owned = isAvatar ? player->OwnedAvatar : player->OwnedBorder;
    if (!owned.Contains(id)) {
        Require(!IsYetToEarn(*player, *entry), ReturnCode::LockedItem);
        const Offer offer{isAvatar ? AdUnlockType::Avatar : AdUnlockType::Frame, id,
                          entry->Price ? *entry->Price : Price(), label};
        if (!change.PayFor(offer, request.priceType, now)) return change;
        owned.Add(id);
    }
    (isAvatar ? player->AvatarId : player->BorderId) = id;
    return change;
}

void UnlockAvatarsOfCars(PlayerData& player) {
    for (const auto& avatar : ConfigData::GetAvatars()) {
        if (OwnsCar(player, avatar->CarId) && !player.OwnedAvatar.Contains(avatar->Id))
            player.OwnedAvatar.Add(avatar->Id);
    }
}

}  // namespace data::Rules
