#pragma once

#include <string>
#include <string_view>

#include "data/records/enums/app_enums.h"
#include "data/records/enums/combat_enums.h"
#include "data/records/enums/lobby_enums.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/player/setting_config.h"
#include "engine/core/event.h"
#include "services/race/campaign_stage.h"

namespace data {
struct CarIndexRemote;
struct EffectDatas;
struct EffectItem;
struct RaceLevel;
}  // namespace data

namespace services {
struct LoadSceneData;
}  // namespace services

/// The player's settings and what they have selected in this run. Only the settings and the difficulty of each map
/// survive a restart.
namespace services::UserData {

// Keys of preferences.
inline constexpr std::string_view RamQualityValueKey = "RamQualityValue";  ///< The quality that was chosen last.
inline constexpr std::string_view CountryPlayerPrefs = "Country";          ///< The region look-up's last answer.

struct State {
    Shared<services::LoadSceneData> LoadSceneData;
    String CurrentRacePlayID;
    String CurrentTriggerStartRaceSessionID;

    List<MultiPlayMode> MultiPlayModeSelected = List<MultiPlayMode>::New();  ///< For ranked play.

    String CountryCode;
    SettingQuality UserDeviceRamQuality{};  ///< What the device's memory allows.
    bool IsCameraABTestSubject = false;

    Event<> OnChangRaceLevel;
    Event<SettingQuality> OnReceiveUserDeviceRaminfo;

    // Higher layers fill these.
    Handler<String()> GetAccountId;                     ///< The store. Null before the player's data has come.
    Handler<bool(String bundleName)> IsBundleComplete;  ///< The downloader.
};
State& Current();

inline void SetUserDeviceRamQuality(SettingQuality quality) {
    Current().UserDeviceRamQuality = quality;
}
inline void SetAbTestCameraState(bool isTargeted) {
    Current().IsCameraABTestSubject = isTargeted;
}

/// Whether the file is in the data folder and its download is complete.
bool HasBundleFile(const String& bundleName);

// Settings.

/// The stored ones, or else a copy of the design's defaults.
Shared<SettingConfig> SettingData();
/// False while nothing is stored and the design configuration has not been loaded; `SettingData` then throws.
bool HasSettingData();
/// The settings' key in the preferences. It is worked out once a run, whoever logs in later.
const std::string& SettingPath();
void SaveSettingToBytes();

// Each saves when the value changes. A float has to change by 0.001.

void SetQuality(SettingQuality quality);
void SetButtonLayout(SettingButtonLayout buttonLayout);
/// Also switches the language of the terms.
void SetLanguageIndex(int languageIndex);
void SetCameraMode(int index);
void SetSensitivity(float sensitivity);
void SetSoundFx(float volume);
void SetSound(float volume);
void SetVoiceChatVolume(float volume);

/// The device's choice, whoever plays.
bool SkipCutScene();
void SetSkipCutScene(bool skips);

/// Looks only at the button layout, the volumes and the sensitivity.
bool IsDefaultSetting();
/// The number of anti-aliasing samples for the chosen quality.
int GetSettingQuality();
/// Whether the language's fonts come from a downloaded bundle.
bool IsLanguageLoadInBundle();

/// The stage that the player has chosen. The campaign's map, its list of maps, the start buttons and the race's results
/// all go by this record.
const CampaignStage& SelectedStage();
/// Also hands its race on, if there is one.
void SelectStage(const CampaignStage& stage);
/// Unselects it. `RaceData` stays.
void ManualReload();

inline int MapSelectedOnSectionIndex() {
    return SelectedStage().Map;
}
inline int LevelSelectedOnSection() {
    return SelectedStage().Level;
}
inline CampaignModeType CurrentCampaignModeType() {
    return SelectedStage().Mode;
}
/// The stage's number as the player sees it, over all maps; -1 without one.
int MatchDisplayIndexSelectedOnSection();

/// Finds the race for the selection.
void OnChangeRaceData();
/// Makes the selected race the one that is driven next. Whatever starts a campaign race calls it.
void HandOverRace();
/// Absent when the selection names no race.
Shared<RaceLevel> RaceData();
/// Absent for a negative index.
Shared<RaceLevel> GetRaceLevel(int map, int level);

/// Those of the last selected race that had its own, or else the design's main ones.
Shared<EffectDatas> EffectData();
/// Draws an item by column `number` of the odds.
Shared<EffectItem> GetItem(int number);
Shared<EffectItem> GetItem(EffectType itemType);

/// By map index. A change counts only once it is set again, which saves at once.
Dictionary<int, int> DictionaryDifficultSelectedOnMap();
void SetDictionaryDifficultSelectedOnMap(Dictionary<int, int> difficulties);

// A stage's name in reports.

std::string GetGameId(const CampaignStage& stage, const Shared<RaceLevel>& race);
std::string GetNonlinearGameID(const CampaignStage& stage, const Shared<RaceLevel>& race);
/// The selected one's.
std::string GetGameId();

/// Also becomes `CurrentRacePlayID`.
std::string GenerateNewTriggerStartRaceSessionID();
/// Whether the player had won the selected race before the latest one began.
bool HasWonCurrentLevel();

/// The power that the remote configuration asks for the selected race, or 0.
int GetRemotePower();
int GetRemotePower(int map, int level);
/// Absent when there is no override, and in the non-linear campaign.
Shared<CarIndexRemote> GetCarIndexRemote(int carId);

}  // namespace services::UserData
