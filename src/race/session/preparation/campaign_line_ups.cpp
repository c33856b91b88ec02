#include "common/collections/random_picks.h"
#include "data/config/car_queries.h"
#include "data/records/cars/car_base_index.h"
#include "data/records/race/car_enemy.h"
#include "data/records/race/race_level.h"
#include "data/rules/cars/net_vehicle_info_support.h"
#include "net/store/garage/cars.h"
#include "race/blackboard/game_world.h"
#include "race/bots/settings/bot_name_data.h"
#include "race/bots/settings/bot_stats_balance.h"
#include "race/items/item_rates.h"
#include "race/session/preparation/bot_rules.h"
#include "race/session/preparation/director_preprocessing.h"
#include "race/session/preparation/game_data_processor.h"
#include "race/session/preparation/race_preprocessing.h"
#include "race/session/race_level_utilities.h"
#include "race/vehicle/base_car_machine.h"

namespace race {
namespace {

void DressAsEnemy(VehicleInformation& bot, const CarEnemyInfo& enemy, std::set<int>& takenColours) {
    bot.BaseModel = enemy.Model;
    bot.BodySurfaceId = BotRules::DrawBodySurface(enemy.BodySurfaceIds, takenColours);
    bot.Accessories = BotRules::GetRandomAccessory(enemy.Accessories);
    bot.RimSurfaceId = Helper::Random(enemy.RimSurfaceIds);
    bot.GlassSurfaceId = Helper::Random(enemy.GlassSurfaceIds);
    bot.DecalId = Helper::Random(enemy.DecalIds);
    bot.TransformerId = 0;
    bot.SpecialStats = Dictionary<Ability::Identity, float>::New();
    bot.Skill = BotRules::BaseModel2Category(enemy.Model);
    bot.CombatSkillLevel = BotRules::GetVehicleLevel();
}

void TakeDesignStats(VehicleInformation& bot, const CarEnemyInfo& enemy) {
    bot.MaxSpeed = bot.BaseSpeed = enemy.BaseIndex->Speed / KmhPerMetrePerSecond;
    bot.MaxAcceleration = enemy.BaseIndex->Acceleration;
    bot.Durability = enemy.BaseIndex->Durable;
    bot.NitroDuration = enemy.BaseIndex->Nitro;
    bot.NitroMaxSpeedScale = enemy.PercentSpeedOnNitro;
    bot.AccelerationOnNitro = enemy.AccelerationOnNitro;
    bot.DamageScale = 1;
}

void TakeAccelerationPoints(VehicleInformation& bot, const CarEnemyInfo& enemy, std::optional<float> acceleration) {
    try {
        bot.AdaptiveAccelerationPresets = NetVehicleInfoSupport::GetAccelerationPoints(
            enemy.AdaptiveAcceleration, GameDataProcessor::GetCarLevel(), bot.BaseSpeed, bot.MaxSpeed, acceleration);
    } catch (const KeyError&) {
        if (bot.MaxAcceleration > 0) return;

        bot.MaxAcceleration = Random::Range(9.0f, 12.0f);
        Log::Error(
            "Error orcured when trying to get adaptive acceleration config & acceleration = 0, so i set it random from "
            "9 -> 12 m/s2. Check it out!");
    }
}

/// The odds by rank of that name; null when there are none.
auto GetBotItemRate(const String& profile, const BotRatioItem& profiles) {
    const auto isWanted = [&](const auto& each) { return !profile.IsNullOrEmpty() && profile == each.StateName; };
    return profiles.BotRatioItemStates.Find(isWanted).RatioItemRanks;
}

}  // namespace

void RacePreprocessing::AddCampaignBots(bool isBalanced) {
    const auto entries = RaceLevelUtilities::CurrentRaceLevel()->Enemies;
    const auto names = _listBotNames->GetRandomName(entries.Count());
    const bool usesPreset = isBalanced && BotStatsBalancePresetV2;
    std::set<int> takenColours;

    for (int index = 0; index < entries.Count(); ++index) {
        const auto enemy = BotRules::FindEnemy(entries[index]->Id);
        if (!enemy) continue;
        if (!BotRules::HasBaseStats(*enemy)) return;

        const auto bot = New<VehicleInformation>();
        bot->Name = names[index];
        DressAsEnemy(*bot, *enemy, takenColours);
        bot->Abilities = BotRules::GetBotAbilities();
        TakeDesignStats(*bot, *enemy);
        if (isBalanced) bot->Category = ConfigData::GetCarTypeByModel(enemy->Model);
        if (usesPreset) BalanceStats(*bot);
        TakeAccelerationPoints(*bot, *enemy, usesPreset ? std::optional(bot->MaxAcceleration) : std::nullopt);
        if (isBalanced) LogBalancedStats(*bot);
        _information->VehicleInfos.Add(bot);
    }
    const auto rates = GetBotItemRate(RaceLevelUtilities::CurrentRaceLevel()->BotItemRateProfile, *_botRatioItem);
    if (!rates.IsEmpty()) GameWorldBlackboard::SetBotItemRates(rates);
}

void RacePreprocessing::SetupBotsVehicleInformation_RocketMode() {
    const auto entry = RaceLevelUtilities::CurrentRaceLevel()->Enemies.First();
    const auto enemy = BotRules::FindEnemy(entry->Id);
    if (!enemy || !BotRules::HasBaseStats(*enemy)) return;

    auto& infos = _information->VehicleInfos;
    const auto bot = infos.First()->Clone("");
    std::set<int> takenColours;
    DressAsEnemy(*bot, *enemy, takenColours);
    bot->Abilities = BotRules::GetSpawnAbilities();
    for (const auto& name : _listBotNames->GetRandomName(entry->Amount)) infos.Add(bot->Clone(name));
}

void RacePreprocessing::BalanceStats(VehicleInformation& bot) const {
    const auto stat = [&](StatType type) {
        return BotStatsBalancePresetV2->GetCalculatedStat(bot.Category, type, DifficultyFactor(),
                                                          GameDataProcessor::GetCarLevel());
    };
    bot.MaxSpeed = bot.BaseSpeed = stat(StatType::Speed) / KmhPerMetrePerSecond;
    bot.MaxAcceleration = stat(StatType::Acceleration);
    bot.Durability = stat(StatType::Durability);
    bot.NitroDuration = stat(StatType::Nitro);
}

void RacePreprocessing::LogBalancedStats(const VehicleInformation& bot) const {
    Log::Info(
        "{0}\nBOT STATS - {1}\nDIFICULTY FACTOR - {2}\nCOMBAT POWER: Not Matter (player: {3})\nMAX SPEED - {4}\n"
        "BASE ACCELERATION - {5}\nDURABILITY - {6}\nNITRO DURATION - {7}\n{0}",
        std::string(40, '='), bot.Name, DifficultyFactor(), DataManagerStatic::GetCarEquippedPower(),
        bot.MaxSpeed * KmhPerMetrePerSecond, bot.MaxAcceleration, bot.Durability, bot.NitroDuration);
}

float RacePreprocessing::DifficultyFactor() const {
    return _director ? _director->CurrentDifficultyFactor : 1;
}

}  // namespace race
