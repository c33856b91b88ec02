#include "menu/shared/live_values/energy_recovery.h"

#include "data/config/shop_queries.h"
#include "data/rules/economy/energy.h"
#include "net/store/economy/energy.h"
#include "services/remote/remote_config.h"
#include "services/time/server_clock.h"

namespace menu {
namespace {

int SecondsPerPoint() {
    return ConfigData::GetEnergyRecoveryTime(FirebaseManager::PlayerEnergyRecoverTime());
}

bool IsRecovering(const Shared<EnergyData>& energy) {
    return energy && energy->Amount < energy->MaxEnergy && SecondsPerPoint() > 0;
}

}  // namespace

void EnergyRecovery::Update() {
    const auto energy = DataManagerStatic::EnergyData();
    if (IsRecovering(energy) && UntilNextPoint() <= TimeSpan())
        Rules::RecoverEnergy(*energy, SecondsPerPoint(), RequestResponeHandler::UtcNow());
}

TimeSpan EnergyRecovery::UntilNextPoint() {
    const auto energy = DataManagerStatic::EnergyData();
    if (!IsRecovering(energy)) return {};
    return energy->LastTimeGetEnergy.AddSeconds(SecondsPerPoint()) - RequestResponeHandler::UtcNow();
}

}  // namespace menu
