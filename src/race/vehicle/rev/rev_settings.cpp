/*
 * Decides whether the rev minigame runs and builds the gauge that it is played on. The remote
 * configuration can answer both questions; a local switch overrides it for the first, and the
 * design values of the car serve when it has no set for the second. The lookup of profiles by tier
 * stands apart and does not feed the gauge.
 */
#include "race/vehicle/rev/rev_settings.h"

#include "data/config/race_tuning_queries.h"
#include "data/records/cars/car_data.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "race/blackboard/game_world.h"
#include "services/remote/remote_config.h"

namespace race {

DESCRIBE_ENUM(StartRevRemoveConfig::StartMiniGameType, MinigameActive, MinigameNonActive);
DESCRIBE(StartRevRemoveConfig, FIELD(IgnoreABTest), FIELD(type));
DESCRIBE(RevMinigameValueRangeProfile, FIELD(yellowRangeValue), FIELD(redRangeValue), FIELD(greenRangeValue),
         FIELD(yellowSpeeds), FIELD(redSpeeds), FIELD(greenSpeeds), FIELD(greenAreaRevNitroBonus));
DESCRIBE(CarRevProfile, FIELD(CarTier), FIELD(RevProfile).Optional());
DESCRIBE(RevMinigameProfileManager, FIELD(CarRevProfiles));

namespace {

Vector2 RevRange(Vector2D range) {
    return {range.x, range.y};
}

Shared<FirebaseManager::RevMinigameValuesSet> RemoteRevValues(int carId) {
    auto& remote = FirebaseManager::Remote();
    // The values are requested only while the list is null, so later calls search what is already
    // there.
    if (remote.RevMinigameRemoteValues.RevValueSets.IsNull())
        remote.UserRemoteConfig.SetRevMinigameSet(FirebaseManager::GetRevMinigameValues());
    return remote.RevMinigameRemoteValues.RevValueSets.Find(
        [carId](const auto& set) { return set && set->CarId == carId; });
}

}  // namespace

bool StartRevRemoveConfig::IsMinigameActive() const {
    return IgnoreABTest ? type == StartMiniGameType::MinigameActive
                        : FirebaseManager::Remote().RevMinigameRemoteValues.MinigameActive;
}

RevGauge RevGauge::OfPlayerCar() {
    constexpr int StandInCarId = 101;
    const int carId = GameWorldBlackboard::GetCarData()->Id;
    const auto configs = ConfigData::GetRevConfig()->CarRevConfigs;
    // A car without a config borrows that of car 101, but its remote values are still looked up
    // under its own id. Both results below carry this config, which also holds the needle's
    // speeds.
    const auto config = configs[configs.ContainsKey(carId) ? carId : StandInCarId];
    if (const auto remote = RemoteRevValues(carId))
        return {config, static_cast<float>(remote->MaxRev), RevRange(remote->Green), RevRange(remote->Red),
                RevRange(remote->Yellow)};

    // Only red may be left out of the design: its zone is then empty, from 8 to 8 for a greatest
    // rev of 8, so no value counts as red.
    return {config, config->MaxRev, RevRange(config->RevRanges[CarRevType::Green]),
            RevRange(config->RevRanges.GetOrDefault(CarRevType::Red, {config->MaxRev, config->MaxRev})),
            RevRange(config->RevRanges[CarRevType::Yellow])};
}

Weak<RevMinigameValueRangeProfile> RevMinigameProfileManager::GetRevProfile(int tier) const {
    // A tier listed without a profile is treated like a tier that is not listed.
    const auto own =
        CarRevProfiles.Find([tier](const CarRevProfile& profile) { return profile.CarTier == tier; }).RevProfile;
    return own ? own : CarRevProfiles[Random::Range(0, CarRevProfiles.Count())].RevProfile;
}

}  // namespace race
