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
#include "services/race/game_static.h"
#include "services/remote/remote_config.h"
#include "services/user/match_item_data.h"
#include "services/user/user_data.h"

namespace services::UserData {
namespace {

constexpr std::string_view DifficultiesKey = "dictionaryDifficultSelectedOnMap";

struct Selection {
    int Chapter = 0;
    int Map = -1;
    int Level = -1;
    Shared<RaceLevel> Race;
    Shared<EffectDatas> Effects;
    Dictionary<int, int> Difficulties = Dictionary<int, int>::New();
};

Selection& Selected() {
    return Global<Selection>();
}

bool IsNonLinear() {
    return Current().CurrentCampaignModeType == CampaignModeType::NonLinear;
}

DifficultType Difficulty() {
    return static_cast<DifficultType>(Current().DifficultSelectedOnSection);
}

Shared<RaceLevel> FindSelectedRace() {
    const auto& selected = Selected();
    if (GameStatic::Network() != GameMode::PvE) return ConfigData::GetRaceLevel(selected.Map, selected.Level);
    if (IsNonLinear()) return ConfigData::GetNonLinearRaceLevel(selected.Map, Current().DifficultSelectedOnSection);
    return GetRaceLevel(selected.Map, selected.Level);
}

}  // namespace

int ChapterSelectedOnSection() {
    return Selected().Chapter;
}

void SetChapterSelectedOnSection(int chapter) {
    Selected().Chapter = chapter;
    if (chapter < 0) return;

    OnChangeRaceData();
    if (RaceData()) Log::Info("ChangeChapterSelectedOnSection: {}", RaceData()->Layout.Str());
}

int MapSelectedOnSectionIndex() {
    return Selected().Map;
}

void SetMapSelectedOnSectionIndex(int map) {
    Selected().Map = map;
    if (map < 0) return;

    Log::Info("ChangeMapSelectedOnSection_Id: {}", map);
    OnChangeRaceData();
    Log::Info("ChangeMapSelectedOnSection: {}", RaceData() ? RaceData()->Scene.Str() : "");
}

int LevelSelectedOnSection() {
    return Selected().Level;
}

void SetLevelSelectedOnSection(int level) {
    Selected().Level = level;
    if (level >= 0) OnChangeRaceData();
}

void ManualReload() {
    Selected().Map = -1;
    Selected().Level = -1;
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

std::string GetGameId() {
    if (!IsNonLinear()) return std::to_string(ConfigData::GetMatchNumber(Selected().Map, Selected().Level));
    if (IsEnumMember(Difficulty())) return GetNonlinearGameID();
    return fmt::format("{}-{}-{}_undefine", Selected().Map, RaceData()->Scene.Str(), RaceData()->Layout.Str());
}

std::string GetNonlinearGameID() {
    if (!IsEnumMember(Difficulty())) return "NonDefined";
    return fmt::format("{}-{}-{}", EnumName(Difficulty()), RaceData()->Layout.Str(), RaceData()->Scene.Str());
}

std::string GenerateNewTriggerStartRaceSessionID() {
    auto id = Uuid::New();
    Current().CurrentTriggerStartRaceSessionID = id;
    Current().CurrentRacePlayID = id;
    return id;
}

bool HasWonCurrentLevel() {
    const auto match = Current().DataOfMatchPreviousPlayed;
    if (!match) {
        Log::Warning("DataOfMatchPreviousPlayed is null!");
        return false;
    }
    return Rules::IsWinningPlace(RaceData(), match->RaceResultValue);
}

int GetRemotePower() {
    return GetRemotePower(Selected().Map, Selected().Level);
}

int GetRemotePower(int map, int level) {
    const auto powers = FirebaseManager::Remote().MapPowerDatas;
    if (!powers || !powers->MapCombatPowers) return 0;

    const auto levels = powers->MapCombatPowers->Maps.GetOrDefault(map);
    return levels ? levels->Levels.GetOrDefault(level) : 0;
}

Shared<CarIndexRemote> GetCarIndexRemote(int carId) {
    const auto powers = FirebaseManager::Remote().MapPowerDatas;
    return powers && !IsNonLinear() ? powers->CarIndexRemotes.GetOrDefault(carId) : nullptr;
}

}  // namespace services::UserData
