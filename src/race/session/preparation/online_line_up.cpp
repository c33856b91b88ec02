/*
 * The online half of `RacePreprocessing`: it turns the lobby's members into car records, one each
 * and in lobby order. Each record starts from the data the member sent. It may then be switched to
 * a stand-by model if its own is not on this device, and a bot also gets abilities drawn for its
 * rank. The local player's special stats are filled in last.
 */
#include "data/config/car_queries.h"
#include "data/records/cars/car.h"
#include "data/records/matchmaking/net_vehicle_info.h"
#include "data/records/matchmaking/participant.h"
#include "engine/text/strings.h"
#include "race/items/item_rates.h"
#include "race/session/preparation/bot_rules.h"
#include "race/session/preparation/game_data_processor.h"
#include "race/session/preparation/race_preprocessing.h"
#include "race/session/session_slots.h"
#include "services/race/game_static.h"

namespace race {
namespace {

/// The model that stands by for a car which has not been downloaded; empty when it has none.
std::string_view PresetModelOf(int carId) {
    // Each id appears in one row only, so the order of the rows does not matter. The returned view
    // points into a literal and stays valid.
    static const std::pair<std::string_view, std::vector<int>> modelPresets[]{
        {"Sport_Skyway_Preset_01", {106, 107}},         {"Sport_XRW_Preset_01", {103, 108}},
        {"Sport_Cameo_Preset_01", {105, 109}},          {"Pickup_BigTruck_Preset_01", {202, 203, 210}},
        {"Pickup_Guardian_Preset_01", {205, 207}},      {"Pickup_Deadlock_Preset_01", {208, 209}},
        {"HyperCar_Suijin_Preset_01", {110, 302, 306}}, {"HyperCar_Z8_Preset_01", {303, 307}},
        {"HyperCar_Ptero_Preset_01", {305, 308}},
    };
    for (const auto& [model, carIds] : modelPresets) {
        if (std::ranges::find(carIds, carId) != carIds.end()) return model;
    }
    return {};
}

std::string WithoutPresetSuffix(const std::string& model) {
    constexpr std::size_t SuffixLength = std::string_view("_Preset_01").size();
    // "Sport_XRW_Preset_01" becomes "Sport_XRW". The cut goes by length, so the suffix must be the
    // last ten characters. The `min` keeps a shorter name from wrapping the unsigned subtraction.
    return Strings::Contains(model, "Preset") ? model.substr(0, model.size() - std::min(model.size(), SuffixLength))
                                              : model;
}

void StandInForMissingModel(VehicleInformation& info) {
    const auto model = WithoutPresetSuffix(info.BaseModel);
    const auto& hasBundle = SessionSlots::Current().HasBundleByModel;
    // Without a way to ask about bundles, the model is kept, as it is for a car that has no
    // preset.
    if (!hasBundle || hasBundle(model)) return;

    const auto car = ConfigData::GetCarByModel(model);
    if (!car || PresetModelOf(car->Id).empty()) return;

    info.BaseModel = PresetModelOf(car->Id);
    info.Accessories = nullptr;
    for (int* const id : {&info.BodySurfaceId, &info.RimSurfaceId, &info.GlassSurfaceId, &info.DecalId})
        *id = RacePreprocessing::AddSecondLastDigit(car->Id, *id);
}

}  // namespace

int RacePreprocessing::AddSecondLastDigit(int baseValue, int addend) {
    if (addend == -1) return -1;
    // For car 106, surface 10623 gives 1062 and 10600 gives 1060, while a single digit such as 7
    // gives plain 106. `abs` keeps the digit positive for a negative `addend`.
    return addend / 10 == 0 ? baseValue : baseValue * 10 + std::abs(addend / 10 % 10);
}

void RacePreprocessing::SetupVehicleInformationPvP() {
    const auto& race = GameStatic::Race();
    auto& infos = _information->VehicleInfos;
    for (const auto& member : race.LobbyMembers) infos.Add(DescribeMember(member));

    // They don't travel. Each device judges what a hit does to its own car.
    if (infos.HasIndex(race.PlayerVehicleId))
        infos[race.PlayerVehicleId]->SpecialStats = GameDataProcessor::CalculateOwnSpecialStats();
}

Shared<VehicleInformation> RacePreprocessing::DescribeMember(const Shared<ILobbyMember>& member) const {
    const auto profile = member->Data->ProfileData;
    const auto info = New<VehicleInformation>(*member->Data->VehicleData);
    info->Name = profile->Name;
    StandInForMissingModel(*info);

    if (member.As<Bot>()) {
        const auto& ranges = _levelItemByRankBot->LevelItemRangeByRank;
        // Ranks count from 1. With five ranges, rank 3 takes index 2, while ranks 0 and 9 are held
        // to the first and the last. At least one range is needed.
        const auto range = ranges[Math::Clamp(profile->RankId - 1, 0, ranges.Count() - 1)];
        info->Abilities = BotRules::GetAbilitiesBotPvP(range.LevelMin, range.LevelMax);
    }
    return info;
}

}  // namespace race
