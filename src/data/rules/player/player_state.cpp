#include "data/rules/player/player_state.h"

#include "data/config/shop_queries.h"
#include "data/records/chests/chest_config.h"
#include "data/records/shop/ad_rewards.h"
#include "data/records/shop/energy.h"
#include "data/records/values/unlock_object.h"
#include "data/rules/economy/energy.h"
#include "data/wire/protobuf_serializer.h"

namespace data::Rules {

void LevelOut(PlayerData& player, DateTime now) {
    // The server is not told later of what is noted here without a network.
    player.RaceHistory = nullptr;
    // A level's finish and the car of its chest can arrive in either order.
    for (auto owned : {player.BodySurfaceOwned, player.RimSurfaceOwned, player.GlassSurfaceOwned, player.DecalOwned})
        owned.Sort();
    for (const auto& [tab, unlock] : player.UnlockStatus) unlock->IsAnimPlayed = false;
    for (const auto& unlock : player.AdUnlocks) unlock->LastUpdate = unlock->LastUpdate.Date();
    for (const auto& claims : player.ChestClaimInfos) claims->LastTimeClaim = claims->LastTimeClaim.Date();
    player.LastTimeGetFreeGold = player.LastTimeGetFreeGold.Date();
    if (const auto energy = player.EnergyData) {
        // The game fills the tank as time passes, the server only when it is asked.
        RecoverEnergy(*energy, ConfigData::GetEnergyRecoveryTime(0), now);
        energy->LastTimeGetEnergy = energy->LastTimeGetEnergy.Date();
    }
    if (player.FreeGoldHaveAds) player.FreeGoldHaveAds->LastTimeClaim = player.FreeGoldHaveAds->LastTimeClaim.Date();
}

bool IsSameState(const Shared<PlayerData>& one, const Shared<PlayerData>& other, DateTime now) {
    const auto levelled = [&](const Shared<PlayerData>& player) {
        // By way of the wire, where an empty list and a null one are the same.
        const auto copy = ProtobufSerializer::Deserialize<Shared<PlayerData>>(ProtobufSerializer::Serialize(player));
        LevelOut(*copy, now);
        return ProtobufSerializer::Serialize(copy);
    };
    return levelled(one) == levelled(other);
}

}  // namespace data::Rules
