/*
 * Gathers the figures by which a race is judged: the track's measures from the loaded content, the
 * pace of the combat items from their upgrade levels, and a top speed for each member of the room.
 * RulesOf puts them together, and gives null before it builds anything when the layout has no
 * course.
 */
#include "standin/matchmaking/race_rules.h"

#include <algorithm>
#include <limits>

#include "data/config/combat_queries.h"
#include "data/config/pvp_queries.h"
#include "data/records/race/course.h"
#include "engine/content/content.h"

namespace standin {
namespace {

float TopSpeedOf(const NetVehicleInfo& car) {
    constexpr float KmhPerMetrePerSecond = 3.6f;
    float speed = std::max(car.MaxSpeed, car.BaseSpeed);
    // The bands are in km/h and the car's own speeds in metres per second, so a band at 180 counts
    // as 50.
    for (const auto& band : car.AdaptiveAccelerationPresets) speed = std::max(speed, band.X / KmhPerMetrePerSecond);
    return speed;
}

List<Shared<StartUp::ItemPace>> ItemPaces() {
    auto paces = List<Shared<StartUp::ItemPace>>::New();
    // The walk ends at the first number that is no identity, so the identities must run from 0
    // without a gap.
    for (int id = 0; IsEnumMember(static_cast<AbilityIdentity>(id)); ++id) {
        const auto design = ConfigData::GetCombatItemInfoById(ConfigData::GetCombatSkillIDByIdentityId(id));
        if (!design) continue;
        const auto pace = New<StartUp::ItemPace>(
            {.Item = static_cast<AbilityIdentity>(id), .Cooldown = std::numeric_limits<float>::max()});
        for (const auto& level : design->UpgradeInfos) {
            using enum SkillEffectType;
            // Keeps the most generous figure of any level, not those of the player's own:
            // cooldowns of 12, 10 and 8 give 8. The cooldown starts at the largest float so that
            // the first level replaces it.
            pace->Uses = std::max(pace->Uses, static_cast<int>(level->UpgradeIndex.GetOrDefault(Usage)));
            pace->Cooldown = std::min(pace->Cooldown, level->UpgradeIndex.GetOrDefault(Cooldown));
        }
        paces.Add(pace);
    }
    return paces;
}

}  // namespace

Shared<StartUp::RaceRules> RulesOf(const LobbySettingData& race, const Lobby& room) {
    const auto layout = ConfigData::GetLayoutPvP(race.MapId, race.RaceId, race.LayoutId);
    const auto course = Content::Find<Course>(Course::KeyOf(layout.Str()));
    if (!course) return nullptr;

    const auto rules = New<StartUp::RaceRules>({.LapLength = course->LapLength,
                                                .LapCount = race.NumberOfLaps,
                                                .BoxRows = List<float>::From(course->BoxRows),
                                                .Items = ItemPaces()});
    // A member's place in the list is the car's seat.
    rules->TopSpeeds = room.Members().Select([](const auto& member) { return TopSpeedOf(*member->Data->VehicleData); });
    return rules;
}

}  // namespace standin
