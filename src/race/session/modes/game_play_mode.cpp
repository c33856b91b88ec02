#include "race/session/modes/game_play_mode.h"

#include "common/collections/random_picks.h"
#include "data/config/race_tuning_queries.h"
#include "data/records/cars/car_base_index.h"
#include "data/records/race/car_enemy.h"
#include "data/records/race/race_level.h"
#include "data/rules/cars/net_vehicle_info_support.h"
#include "data/rules/race/enemy_clone.h"
#include "race/session/preparation/bot_rules.h"
#include "race/session/preparation/game_data_processor.h"
#include "race/session/race_level_utilities.h"
#include "race/vehicle/base_car_machine.h"

namespace race {
namespace {

constexpr CarBaseIndex DefaultBaseStats{.Speed = 47.2222f, .Acceleration = 19.4444f, .Nitro = 4, .Durable = 300};

template <class T>
void OverrideIfPositive(T& value, T override) {
    if (override > 0) value = override;
}

/// The entry's speed and acceleration are divided by `divisor`.
CarBaseIndex OverriddenStats(const CarEnemyInfo& enemy, const CarEnemy& entry, float divisor) {
    auto stats = enemy.BaseIndex ? *enemy.BaseIndex : CarBaseIndex{};
    if (const auto own = entry.BotExtends ? entry.BotExtends->BaseIndex : nullptr) {
        OverrideIfPositive(stats.Speed, own->Speed / divisor);
        OverrideIfPositive(stats.Acceleration, own->Acceleration / divisor);
        OverrideIfPositive(stats.Durable, own->Durable);
        OverrideIfPositive(stats.Nitro, own->Nitro);
    }
    return stats;
}

CarBehavior OverriddenBehaviour(const CarEnemyInfo& enemy, const CarEnemy& entry) {
    auto behaviour = enemy.BehaviorIndex ? *enemy.BehaviorIndex : CarBehavior{};
    if (const auto own = entry.BotExtends ? entry.BotExtends->BehaviorIndex : nullptr) {
        OverrideIfPositive(behaviour.Id, own->Id);
        OverrideIfPositive(behaviour.Frequency, own->Frequency);
        OverrideIfPositive(behaviour.Length, own->Length);
        OverrideIfPositive(behaviour.Radius, own->Radius);
        OverrideIfPositive(behaviour.Angle, own->Angle);
    }
    return behaviour;
}

}  // namespace

List<Shared<CarEnemy>> GamePlayMode::Enemies() const {
    return RaceLevelUtilities::CurrentRaceLevel()->Enemies;
}

void GamePlayMode::SetEnemyBaseStats(std::span<VehicleBuilder> builders) const {
    for (int index = 0; auto& builder : builders) {
        const auto entry = Enemies()[index++];
        const auto enemy = BotRules::FindEnemy(entry->Id);
        const auto stats =
            enemy && BotRules::HasBaseStats(*enemy) ? OverriddenStats(*enemy, *entry, 1) : DefaultBaseStats;
        builder.WithMaxSpeed(stats.Speed)
            .WithMaxAcceleration(stats.Acceleration)
            .WithDurability(stats.Durable)
            .WithNitroDuration(stats.Nitro)
            .WithBaseSpeed(stats.Speed)
            .WithDamageScale(1);
    }
}

void GamePlayMode::SetEnemyVisualParameter(std::span<VehicleBuilder> builders) const {
    std::set<int> takenColours;
    for (int index = 0; auto& builder : builders) {
        const auto enemy = BotRules::FindEnemy(Enemies()[index++]->Id);
        if (!enemy) continue;

        builder.WithName(enemy->Name)
            .WithBaseModel(enemy->Model)
            .WithSurfaceId(BotRules::DrawBodySurface(enemy->BodySurfaceIds, takenColours))
            .WithAccessories(BotRules::GetRandomAccessory(enemy->Accessories))
            .WithRimSurfaceId(Helper::Random(enemy->RimSurfaceIds))
            .WithGlassSurfaceId(Helper::Random(enemy->GlassSurfaceIds))
            .WithDecalId(Helper::Random(enemy->DecalIds));
    }
}

void GamePlayMode::SetEnemyAbility(std::span<VehicleBuilder> builders) const {
    for (int index = 0; auto& builder : builders) {
        if (!BotRules::FindEnemy(Enemies()[index++]->Id)) continue;
        builder.WithAbilities(BotRules::GetBotAbilities())
            .WithSkillType()
            .WithSkillLevel(GameDataProcessor::GetBotSkillLevel());
    }
}

void GamePlayMode::SetAbility_RocketMode(std::span<VehicleBuilder> builders) {
    const auto draw = [](Ability::Identity item) { return New<Ability>(item, Random::Range(0, MaxAbilityLevel + 1)); };
    for (auto& builder : builders)
        builder.WithAbilities({draw(Ability::Identity::Bazooka), draw(Ability::Identity::Rocket)});
}

List<Shared<CarEnemyInfo>> GamePlayMode::GetEnemyInfos(const List<Shared<CarEnemy>>& carEnemies) {
    auto infos = List<Shared<CarEnemyInfo>>::New();
    for (const auto& entry : carEnemies) {
        const auto design = ConfigData::GetCarEnemyInfoById(entry->Id);
        for (int copy = 0; design && copy < entry->Amount; ++copy) {
            const auto info = ConfigHelper::Clone(design);
            info->BaseIndex = New<CarBaseIndex>(OverriddenStats(*design, *entry, KmhPerMetrePerSecond));
            info->BehaviorIndex = New<CarBehavior>(OverriddenBehaviour(*design, *entry));
            infos.Add(info);
        }
    }
    return infos;
}

}  // namespace race
