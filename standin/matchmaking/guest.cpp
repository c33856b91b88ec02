/*
 * Builds what others see of a player out of the stored account. ParticipantOf joins the profile
 * from NetProfileOf with a car from OwnedVehicleOf, and each way to a car ends in VehicleOf, which
 * adds the accessories. Nothing here keeps state or changes the account.
 */
#include "standin/matchmaking/guest.h"

#include "data/config/car_queries.h"
#include "data/config/rank_queries.h"
#include "data/records/rank/player_rank.h"
#include "data/rules/cars/net_vehicle_info_support.h"
#include "data/rules/player/belongings.h"
#include "standin/link_front.h"

namespace standin {

std::string AddressOf(const Guest& guest) {
    return guest.Peer ? AddressOf(*guest.Peer) : "";
}

Shared<NetProfileData> NetProfileOf(const Account& account) {
    const auto& player = *account.Player;
    // An account without rank data counts as score 0, so the rank table needs an entry for 0 too.
    const int score = player.PvPRankData ? player.PvPRankData->RankScore : 0;
    const auto rank = ConfigData::GetRankTypeConverterByScore(score);
    return New<NetProfileData>({.Name = player.NickName,
                                .AvatarId = static_cast<std::uint8_t>(player.AvatarId),
                                .BorderId = static_cast<std::uint8_t>(player.BorderId),
                                .RegionId = static_cast<std::uint8_t>(player.RegionID),
                                .RankPoint = score,
                                .RankId = static_cast<std::uint8_t>(rank->RankId),
                                .RankType = static_cast<std::uint8_t>(rank->RankType),
                                .WinRankStreak = static_cast<std::uint8_t>(player.RankWinStreak)});
}

Shared<NetVehicleInfo> VehicleOf(const Account& account, const Shared<CarData>& car) {
    // Accessories refer to the car's instance and not its model, so two cars of one model can wear
    // different parts.
    const auto worn =
        account.Player->AccessoryDatas.Where([&](const auto& part) { return part->carDataEquipId == car->InstanceID; });
    return NetVehicleInfoSupport::GetNetVehicleInfo(account.Player->NickName, car, worn);
}

Shared<NetVehicleInfo> OwnedVehicleOf(const Account& account, const NetVehicleInfo& claimed) {
    // A car whose id has no design is passed over. Of two owned cars of the claimed model, the
    // second is taken if it is the equipped one, and the first if neither is.
    const auto owned = account.Player->CarDatas.Where([&](const auto& car) {
        const auto design = ConfigData::GetCarById(car->Id);
        return design && design->Name == claimed.VehicleName;
    });
    Require(!owned.IsEmpty(), ReturnCode::NotFound);
    const auto equipped = owned.Find([](const auto& car) { return car->State == CarState::Equipped; });
    return VehicleOf(account, equipped ? equipped : owned.First());
}

Shared<MatchParticipantData> ParticipantOf(const Account& account, const Shared<MatchParticipantData>& claimed) {
    const auto data = New<MatchParticipantData>(
        {.ProfileData = NetProfileOf(account), .TotalRaceFinished = account.Player->TotalPvPRaceFinished});
    // The refusal of a model that is not owned ends here, so a wrong claim costs the player the
    // choice of car but not the whole record.
    try {
        data->VehicleData = OwnedVehicleOf(account, *claimed->VehicleData);
    } catch (const Error&) {
        data->VehicleData = VehicleOf(account, Rules::FindEquippedCar(*account.Player));
    }
    return data;
}

}  // namespace standin
