#pragma once

#include <string>
#include <string_view>

#include "data/records/enums/app_enums.h"
#include "services/layer.h"

namespace services {

/// The remote values of the A/B tests, as they stood when the account was loaded.
struct ABTestRemoteConfig {
    static constexpr std::string_view DefaultFpsPreset = R"({"LowRam_fps":60,"MedRam_fps":60,"HighRam_fps":60})";
    /// Escaped once too often to parse, so the design's ranges apply until another value is fetched.
    static constexpr std::string_view DefaultRevMinigameSet =
        R"({\r\n\"MinigameActive\":true,\r\n\"RevValueSets\":[{\"CarId\":101,\"MaxRev\":7,)"
        R"(\"Green\":{\"x\":5.0,\"y\":7.0},\"Yellow\":{\"x\":0.0,\"y\":7.0}}]\r\n})";

    /// Also makes `RamTier` high, and `FetchedSuccess` false.
    void SetDefaultValue();

    // Each stores the text and parses it into its record in `FirebaseManager::Remote()`.

    /// 60 for every tier when it does not parse.
    void SetMainmenuFpsPreset(std::string fpsPresetJson);
    /// The record stays as it was when it does not parse.
    void SetRevMinigameSet(std::string revValuesJson);

    // The copy in the preferences, which lacks `ChangeMatcap` and `RamTier`.

    void SaveValuesToPlayerPref() const;
    void LoadValuesFromPlayerPref();
    static void SaveEnergyRecoverTimeToPlayerPref(int time);
    static int LoadEnergyRecoverTimeFromPlayerPref();
    static std::string LoadRevMinigameValuesFromPlayerPref();

    void LogConfigRemoteData() const;

    bool FetchedSuccess = false;
    int PlayerCameraMode = 0;
    int RenderScaleOnOff = 1;
    int RamQuality = 2;        ///< Which memory thresholds rank the device.
    SettingQuality RamTier{};  ///< The loading screen sets it from the device's memory.
    int NonLinearCampaignOff = 0;
    int Lv2DimOff = 0;  ///< The variant of the mask in the main menu's tutorial.
    std::string MainMenuFpsPreset{DefaultFpsPreset};
    int AutoBreak = 0;
    int EndGameChestProgress = 0;
    int EnergyRecoverTime = 0;  ///< Seconds a point. Below 1, the design's applies.
    int GameStartType = 1;
    int ChangeMatcap = 0;
    std::string RevMinigameValueSets{DefaultRevMinigameSet};
};

}  // namespace services
