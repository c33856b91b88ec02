/*
 * Builds the records behind the profile screens from player, car and campaign data. The decoration
 * part reads the catalogue of a tab through `GetIdentifiData` and sorts its ids by how they are
 * come by. The other functions stand alone: a name plate from showroom data, a car's details with
 * its combat power, and the furthest race won. Each call works from its arguments and the
 * configuration and keeps no state.
 */
#include "data/display/profile_views.h"

#include "data/config/profile_queries.h"
#include "data/config/unlock_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/values/price.h"
#include "data/rules/cars/combat_power.h"
#include "data/rules/player/decorations.h"
#include "engine/core/log.h"

namespace data {

Shared<PlayerData> TUtilitis::GetPlayerDataByShowRoomInfo(const Shared<ShowRoomInfoData>& info) {
    return New<PlayerData>({.NickName = info->NickName.Str(),
                            .Level = info->Level,
                            .AvatarId = info->AvatarID,
                            .BorderId = info->BorderID,
                            .RegionID = info->RegionID,
                            .AccountId = info->AccountID.Str()});
}

namespace QuorUtils {

List<Shared<IdentifiData>> GetIdentifiData(ProfileTabType type) {
    switch (type) {
        case ProfileTabType::Avatar: return ConfigData::GetAllAvatarIdentifiData();
        case ProfileTabType::Frame: return ConfigData::GetAllBorderIdentifiData();
        case ProfileTabType::Region: return ConfigData::GetAllRegionIdentifiData();
    }
    // Only a number outside the enum gets here, and it yields a null list.
    return nullptr;
}

// Regions have no lock lists, and `Description` keeps its empty default. The lists are worked out
// afresh in each call, so a result does not follow later changes to the player's belongings.
PlayerDecorateData DecorateDataOf(const PlayerData& player) {
    using enum ProfileTabType;
    const auto idsOf = [](ProfileTabType type, auto matches) {
        return GetIdentifiData(type).Where(matches).Select(&IdentifiData::Id);
    };
    // An item without a price counts as costing neither gold nor ads, while one with both prices
    // lands in both lists.
    const auto costsGold = [](const auto& item) { return item->Price && item->Price->Gold > 0; };
    const auto costsAds = [](const auto& item) { return item->Price && item->Price->Ads > 0; };
    const auto isYetToEarn = [&](const auto& item) { return Rules::IsYetToEarn(player, *item); };
    return {.AvatarId = player.AvatarId,
            .OwnedAvatar = player.OwnedAvatar,
            .BorderId = player.BorderId,
            .OwnedBorder = player.OwnedBorder,
            .RegionID = player.RegionID,
            .LockGoldIdAvatars = idsOf(Avatar, costsGold),
            .LockGoldIdFrames = idsOf(Frame, costsGold),
            .LockObtainIdAvatars = idsOf(Avatar, isYetToEarn),
            .LockObtainIdFrames = idsOf(Frame, isYetToEarn),
            .LockAdsIdAvatars = idsOf(Avatar, costsAds),
            .LockAdsIdFrames = idsOf(Frame, costsAds)};
}

Shared<CarDetailData> ProduceProfileCarDetailInput(const Shared<CarData>& carData,
                                                   const List<Shared<AccessoryData>>& accs, bool isLocalPlayer,
                                                   const String& otherPlayerNickName) {
    // This value survives when the calculation fails before it assigns, so the record is still
    // built and the screen has a number to show.
    int power = 100;
    const bool isKnown = Guarded("ProduceProfileCarDetailInput", [&] {
        // The accessories passed in count towards the power of another player only. For the local
        // player they just go into the record.
        power = isLocalPlayer ? CombatPowerHelper::CalculateCombatPower(carData, nullptr, true)
                              : CombatPowerHelper::CalculateCombatPowerForOtherPlayer(carData, accs);
    });
    if (!isKnown) Log::Warning("Khong Tinh Duoc Combat Power, xem lai cong thuc");
    return New<CarDetailData>({.IsPlayerProfile = isLocalPlayer,
                               .carData = carData,
                               .Power = power,
                               .Accessories = accs,
                               .OtherPlayerNickName = otherPlayerNickName});
}

// Null maps are skipped in the search, but a null first entry gives (1, 0) whatever follows it.
// Earlier races need not be won, since only the last win counts.
std::pair<int, int> GetLatestMapProcess(const List<Shared<MapProcessData>>& maps) {
    const int map = maps.FindLastIndex(
        [&](const auto& progress) { return progress && progress->MatchProcessData.Any(&ConfigData::IsStageWon); });
    if (map < 0 || !maps.First()) return {1, 0};

    // The map was chosen for having a win, so the inner search finds one and the second number is
    // at least 1. If the second map has won, won and not won, the result is (2, 2).
    return {map + 1, maps[map]->MatchProcessData.FindLastIndex(&ConfigData::IsStageWon) + 1};
}

}  // namespace QuorUtils
}  // namespace data
