#include "data/config/campaign_queries.h"
#include "data/config/race_tuning_queries.h"
#include "data/records/combat/effect_datas.h"
#include "data/records/race/mode_configs.h"
#include "data/records/race/race_level.h"
#include "data/rules/race/race_rewards.h"
#include "engine/core/global.h"
#include "engine/json/json_convert.h"
#include "engine/platform/preferences.h"
#include "engine/platform/uuid.h"
#include "services/cache/menu_entry.h"
#include "services/race/game_static.h"
#include "services/remote/remote_config.h"
#include "services/user/user_data.h"

namespace services::UserData {
namespace {

constexpr std::string_view DifficultiesKey = "dictionaryDifficultSelectedOnMap";

struct Selection {
    CampaignStage Stage;
    Shared<RaceLevel> Race;
    Shared<EffectDatas> Effects;
    Dictionary<int, int> Difficulties = Dictionary<int, int>::New();
};

Selection& Selected() {
    return Global<Selection>();
}

Shared<RaceLevel> FindSelectedRace() {
    const auto& stage = SelectedStage();
    return stage.IsNonLinear() ? ConfigData::GetNonLinearRaceLevel(stage.Map, stage.Level)
                               : GetRaceLevel(stage.Map, stage.Level);
}

}  // namespace

const CampaignStage& SelectedStage() {
    return Selected().Stage;
}

void SelectStage(const CampaignStage& stage) {
    Selected().Stage = stage;
    OnChangeRaceData();
    Log::Info("ChangeMapSelectedOnSection: {} {} {}", stage.Map, stage.Level,
              RaceData() ? RaceData()->Scene.Str() : "");
}

void ManualReload() {
    Selected().Stage = {};
}

int MatchDisplayIndexSelectedOnSection() {
    const auto& stage = SelectedStage();
    return stage.Map < 0 ? -1 : ConfigData::GetStartMatchIndex(stage.Map) + stage.Level + 1;
}

void OnChangeRaceData() {
    const auto race = FindSelectedRace();
    Selected().Race = race;
    if (!race) return;

    if (race->ModePlay == ModePlay::CheckPoint && race->CheckPointLapConfig && race->CheckPointLapConfig->SoloRace) {
        race->Enemies = List<Shared<CarEnemy>>::New();
    }
    if (race->EffectItemData) Selected().Effects = race->EffectItemData;
    Current().OnChangRaceLevel.Raise();
}

void HandOverRace() {
    const auto race = RaceData();
    GameStatic::SetRace({.Mode = race->ModePlay,
                         .MapName = race->Scene,
                         .Layout = race->Layout,
                         .LapCount = race->Laps,
                         .BrainSet = race->BrainSetOverride,
                         .BotBehaviourProfile = race->BotBehaviourProfileOverride,
                         .Stage = SelectedStage(),
                         .RaceLevel = race});
}

Shared<RaceLevel> RaceData() {
    return Selected().Race;
}

Shared<RaceLevel> GetRaceLevel(int map, int level) {
    return map < 0 || level < 0 ? nullptr : ConfigData::GetRaceLevel(map, level);
}

Shared<EffectDatas> EffectData() {
    auto& effects = Selected().Effects;
    if (!effects && RaceData()) effects = RaceData()->EffectItemData;
    if (!effects) effects = ConfigData::GetMainEffectData();
    return effects;
}

Shared<EffectItem> GetItem(int number) {
    return EffectData()->GetCurrentEffect(number);
}

Shared<EffectItem> GetItem(EffectType itemType) {
    return EffectData()->EffectItems.Find([&](const auto& item) { return item->EffectType == itemType; });
}

Dictionary<int, int> DictionaryDifficultSelectedOnMap() {
    if (Preferences::HasKey(DifficultiesKey)) {
        Guarded("Reading the maps' difficulties", [] {
            Selected().Difficulties = FromJson<Dictionary<int, int>>(Preferences::GetString(DifficultiesKey));
        });
    }
    return Selected().Difficulties;
}

void SetDictionaryDifficultSelectedOnMap(Dictionary<int, int> difficulties) {
    Preferences::SetString(DifficultiesKey, ToJson(difficulties));
    Preferences::Save();
    Selected().Difficulties = std::move(difficulties);
}

std::string GetGameId(const CampaignStage& stage, const Shared<RaceLevel>& race) {
    if (!stage.IsNonLinear()) return std::to_string(ConfigData::GetMatchNumber(stage.Map, stage.Level));
    if (IsEnumMember(static_cast<DifficultType>(stage.Level))) return GetNonlinearGameID(stage, race);
    return fmt::format("{}-{}-{}_undefine", stage.Map, race->Scene.Str(), race->Layout.Str());
}

std::string GetNonlinearGameID(const CampaignStage& stage, const Shared<RaceLevel>& race) {
    const auto difficulty = static_cast<DifficultType>(stage.Level);
    if (!IsEnumMember(difficulty)) return "NonDefined";
    return fmt::format("{}-{}-{}", EnumName(difficulty), race->Layout.Str(), race->Scene.Str());
}

std::string GetGameId() {
    return GetGameId(SelectedStage(), RaceData());
}

std::string GenerateNewTriggerStartRaceSessionID() {
    auto id = Uuid::New();
    Current().CurrentTriggerStartRaceSessionID = id;
    Current().CurrentRacePlayID = id;
    return id;
}

bool HasWonCurrentLevel() {
    const auto& raced = MenuEntry::Current().Raced;
    return raced && Rules::IsWinningPlace(raced->PlaceBefore);
}

int GetRemotePower() {
    return GetRemotePower(SelectedStage().Map, SelectedStage().Level);
}

int GetRemotePower(int map, int level) {
    const auto powers = FirebaseManager::Remote().MapPowerDatas;
    if (!powers || !powers->MapCombatPowers) return 0;

    const auto levels = powers->MapCombatPowers->Maps.GetOrDefault(map);
    return levels ? levels->Levels.GetOrDefault(level) : 0;
}

Shared<CarIndexRemote> GetCarIndexRemote(int carId) {
    const auto powers = FirebaseManager::Remote().MapPowerDatas;
    return powers && !SelectedStage().IsNonLinear() ? powers->CarIndexRemotes.GetOrDefault(carId) : nullptr;
}

}  // namespace services::UserData
