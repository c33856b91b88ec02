#include "menu/campaign/enemy_choice.h"

#include <map>
#include <unordered_map>

#include "common/collections/random_picks.h"
#include "data/config/car_queries.h"
#include "data/config/race_tuning_queries.h"
#include "data/records/cars/car.h"
#include "data/records/race/car_enemy.h"
#include "data/records/race/race_level.h"
#include "engine/core/global.h"
#include "net/download/download_bundle_helper.h"
#include "net/store/garage/cars.h"
#include "services/user/user_data.h"

namespace menu {
namespace {

constexpr std::string_view PresetMark = "_Preset_";
constexpr std::size_t PresetSuffixLength = 10;
/// The order in which a line-up is filled.
constexpr CarType LineUpTypes[] = {CarType::Pickup, CarType::Sport, CarType::HyperCar};

/// The bots of one tier, by the type of their car.
struct Candidates {
    std::map<CarType, List<int>> ByType;
    List<int> Presets;  ///< These need no download. They are also under their type.
};

Candidates FindCandidates(int tier, bool needsBundles) {
    Candidates found{.Presets = List<int>::New()};
    for (const CarType type : LineUpTypes) found.ByType[type] = List<int>::New();

    for (const auto& enemy : ConfigData::GetAllCarEnemyInfos()) {
        const std::string& model = enemy->Model.Str();
        const bool isPreset = model.find(PresetMark) != model.npos;
        const String carModel = isPreset ? model.substr(0, model.size() - PresetSuffixLength) : model;
        const auto car = ConfigData::GetCarByModel(carModel);
        const bool isReady = !needsBundles || isPreset || DownloadBundleHelper::HasBundleByModel(carModel);
        if (car->TierId != tier || !isReady) continue;

        found.ByType.at(ConfigData::GetCarTypeById(car->Id)).Add(enemy->Id);
        if (isPreset) found.Presets.Add(enemy->Id);
    }
    for (auto& [type, ids] : found.ByType) Helper::Shuffle(ids);
    return found;
}

/// How many bots the design gave each race, whose record keeps only what was drawn last.
struct LineUpSizes {
    std::unordered_map<Shared<RaceLevel>, int> ByRace;
};

int ConfiguredCount(const Shared<RaceLevel>& race) {
    return Global<LineUpSizes>().ByRace.try_emplace(race, race->Enemies.Count()).first->second;
}

/// Two of each type, as far as there are any; presets stand in for what is missing.
List<int> DrawLineUp(const Candidates& candidates, int count) {
    auto ids = List<int>::New();
    const auto draw = [&](const List<int>& from, int times) {
        for (int time = 0; time < times && !from.IsEmpty(); ++time) ids.Add(MethodExtensions::GetRandom(from));
    };
    for (const CarType type : LineUpTypes) {
        const auto& ofType = candidates.ByType.at(type);
        draw(ofType.IsEmpty() ? candidates.Presets : ofType, 2);
    }
    draw(candidates.Presets, count - ids.Count());
    return ids.Slice(0, std::min(count, ids.Count()));
}

/// The first two of each type.
List<int> FixedLineUp(const Candidates& candidates) {
    auto ids = List<int>::New();
    for (const CarType type : LineUpTypes) {
        for (const int place : {0, 1}) ids.Add(candidates.ByType.at(type)[place]);
    }
    return ids;
}

}  // namespace

void ChooseEnemies() {
    const auto race = UserData::RaceData();
    const bool isPastFirstMap = UserData::MapSelectedOnSectionIndex() >= 1;
    const bool isDrawn = (isPastFirstMap && !race->EnemyStatsFromConfig) || UserData::SelectedStage().IsNonLinear();
    if (!isDrawn && !race->Enemies.IsNull()) return;

    const auto candidates = FindCandidates(DataManagerStatic::GetCarEquipInfo()->TierId, isDrawn);
    const auto ids = isDrawn ? DrawLineUp(candidates, ConfiguredCount(race)) : FixedLineUp(candidates);
    race->Enemies = ids.Select([](int id) { return New<CarEnemy>({.Id = id, .Amount = 1}); });
}

}  // namespace menu
