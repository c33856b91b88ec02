#pragma once

#include <span>

#include "data/records/enums/progression_enums.h"
#include "race/session/preparation/vehicle_builder.h"

namespace data {
struct CarEnemy;
struct CarEnemyInfo;
}  // namespace data

namespace race {

/// Turns a list of enemies into bots' descriptions. Builder i describes entry i.
class GamePlayMode {
public:
    virtual ~GamePlayMode() = default;

    /// Those that the race's design names.
    virtual List<Shared<CarEnemy>> Enemies() const;
    /// It is -1 when there is no list.
    int EnemyCount() const { return Enemies().IsNull() ? -1 : Enemies().Count(); }

    /// An enemy that the design lacks, or that has no stats, gets the default ones.
    void SetEnemyBaseStats(std::span<VehicleBuilder> builders) const;
    void SetEnemyVisualParameter(std::span<VehicleBuilder> builders) const;
    void SetEnemyAbility(std::span<VehicleBuilder> builders) const;
    static void SetAbility_RocketMode(std::span<VehicleBuilder> builders);

    /// A copy of each entry's design for each of its cars, with the entry's overrides. The race has one car more.
    static List<Shared<CarEnemyInfo>> GetEnemyInfos(const List<Shared<CarEnemy>>& carEnemies);
    List<Shared<CarEnemyInfo>> GetEnemyInfos() const { return GetEnemyInfos(Enemies()); }

    data::GameMode GameMode = data::GameMode::PvE;
    data::ModePlay ModePlay = data::ModePlay::Standard;
};

}  // namespace race
