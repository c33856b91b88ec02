#include "data/rules/player/decorations.h"

#include "data/config/profile_queries.h"
#include "data/config/rank_queries.h"
#include "data/records/cars/car_data.h"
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

bool IsOnOwnedList(const PlayerData& player, const BuyDecorateItemRequest& request) {
    const bool isAvatar = request.decorateType == ProfileDecorateType::Avatar;
    return (isAvatar ? player.OwnedAvatar : player.OwnedBorder).Contains(request.itemId);
}

bool HasCondition(const IdentifiData& entry) {
    return entry.LevelUnlock > 0 || entry.CarId > 0 || entry.RankId > 0;
}

bool MeetsCondition(const PlayerData& player, const IdentifiData& entry) {
    const int rank = ConfigData::GetRankIdByScore(player.PvPRankData ? player.PvPRankData->RankScore : 0);
    const bool hasCar = player.CarDatas.Any([&](const auto& car) { return car->Id == entry.CarId; });
    return player.Level >= entry.LevelUnlock && rank >= entry.RankId && (entry.CarId < 1 || hasCar);
}

}  // namespace

int DecorationCost(const PlayerData& player, const BuyDecorateItemRequest& request) {
    if (request.decorateType == ProfileDecorateType::Region)
        return player.ChangeRegionTimes < FreeRegionChanges ? 0 : RegionChangeGold;
    const auto price = ConfigData::GetPriceIdentifiData(request.itemId, request.decorateType);
    return price && !IsOnOwnedList(player, request) ? price->GetIntPrice() : 0;
}

bool OwnsDecoration(const PlayerData& player, const BuyDecorateItemRequest& request) {
    if (request.decorateType == ProfileDecorateType::Region || IsOnOwnedList(player, request)) return true;
    const auto entry = EntryOf(request);
    const auto price = entry ? entry->Price : nullptr;
    return entry && !HasCondition(*entry) && (!price || (price->GetIntPrice() == 0 && price->Ads == 0));
}

ReturnCode CheckDecoration(const PlayerData& player, const BuyDecorateItemRequest& request) {
    const auto entry = EntryOf(request);
    if (!entry) return ReturnCode::NotFound;
    if (!OwnsDecoration(player, request) && !MeetsCondition(player, *entry)) return ReturnCode::LockedItem;
    const bool isByAd = request.priceType == PriceType::Ads;
    return isByAd || player.Gold >= DecorationCost(player, request) ? ReturnCode::OK : ReturnCode::NotEnoughGold;
}

void WearDecoration(PlayerData& player, const BuyDecorateItemRequest& request) {
    if (request.decorateType == ProfileDecorateType::Region) {
        player.RegionID = request.itemId;
        ++player.ChangeRegionTimes;
        return;
    }
    const bool isAvatar = request.decorateType == ProfileDecorateType::Avatar;
    (isAvatar ? player.AvatarId : player.BorderId) = request.itemId;
    auto& owned = isAvatar ? player.OwnedAvatar : player.OwnedBorder;
    if (!owned.Contains(request.itemId)) owned.Add(request.itemId);
}

}  // namespace data::Rules
