/*
 * Feeds remote configuration to the game through a JSON file in the persistent folder and checks
 * what its readers get. A value passes from the file through a restart and a fetch into the
 * Remote() records, and from there to the rules for energy, banners, cars and stages. The tests
 * cover when a change takes effect, what outlives an offline start, and what malformed values turn
 * into.
 */
#include "services/remote/remote_config.h"

#include "data/rules/cars/rule_sources.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "services/user/user_data.h"
#include "tests/support/game/root_test.h"

namespace services::FirebaseManager {
namespace {

class RemoteConfig : public test::RootTest {
protected:
    static Files::Path File() { return Platform::PersistentFolder() / "remote_config.json"; }

    // The file has to exist before the restart, and the values are read only after the fetch.
    void StartWith(std::string_view json) {
        Files::Write(File(), json);
        RestartGame();
        FetchRemoteConfigValues();
    }
    // A missing file stands for a start without a connection.
    void StartOffline() {
        Files::Delete(File());
        RestartGame();
        FetchRemoteConfigValues();
    }
};

TEST_F(RemoteConfig, AChangeAppliesAtTheNextStartExceptForAStickyKey) {
    EXPECT_EQ(GetRemoteConfigIntValue("smoke_effect"), 1);
    StartWith(R"({"auto_break": 1, "smoke_effect": "2"})");
    // Passing true makes the key sticky: the 1 read here outlasts the 0 written below, even across
    // a restart.
    EXPECT_EQ(GetRemoteConfigIntValue("auto_break", true), 1);

    Files::Write(File(), R"({"auto_break": 0, "smoke_effect": 3, "Dimoff": 1})");
    RunFrames(3);
    // The file already says 3, but this session keeps the value it fetched, which was given as the
    // text "2".
    EXPECT_EQ(GetRemoteConfigIntValue("smoke_effect"), 2);

    RestartGame();
    FetchRemoteConfigValues();
    EXPECT_EQ(GetRemoteConfigIntValue("smoke_effect"), 3);
    EXPECT_EQ(GetRemoteConfigIntValue("auto_break", true), 1);
    EXPECT_EQ(Remote().UserRemoteConfig.Lv2DimOff, 1);
    // The file has no entry for this one, so the built-in 2 applies.
    EXPECT_EQ(Remote().UserRemoteConfig.RamQuality, 2);
}

TEST_F(RemoteConfig, AnOfflineStartKeepsTheEnergyTimeAndTheBannerOfTheLastOnlineOne) {
    EXPECT_EQ(GetBannerChestRemoteData().First()->ChestId, "4004");
    StartWith(R"({"EnergyRecoverTime": 90, "Dimoff": 1,
        "BannerChestData": [{"ChestId": "7", "Start": "2026-01-01T00:00:00Z", "End": "2026-01-03T00:00:00Z"}]})");
    EXPECT_EQ(GetBannerChestRemoteData().First()->ChestId, "7");

    StartOffline();
    // Not everything survives: the dimming flag falls back to 0, while the energy time and the
    // banner are remembered.
    EXPECT_EQ(Remote().UserRemoteConfig.Lv2DimOff, 0);
    EXPECT_EQ(PlayerEnergyRecoverTime(), 90);
    // The dates are kept with the banner; January 1 to January 3 makes two days.
    EXPECT_EQ(GetBannerChestRemoteData().First()->GetDuration(), TimeSpan::FromDays(2));
}

TEST_F(RemoteConfig, RecordsReachTheirReaders) {
    StartWith(R"({"MainmenuFpsPreset": {"LowRam_fps": 30, "MedRam_fps": 45, "HighRam_fps": 90},
        "RevMinigameValueSets": {"RevValueSets": [{"CarId": 101, "Green": {"x": 5, "y": 7}}]},
        "start_ad_inter_level_android": {"iaa": 1, "iap": 2, "hybird": 3, "organic": 4},
        "car_map_power": {"MapCombatPowers": {"Maps": {"0": {"Levels": {"1": 250}}}},
            "CarIndexRemotes": {"101": {"PercentSpeedOnNitro": 1.5, "BaseCarMaxIndices": {"Rare": {}}}}}})");
    EXPECT_EQ(Remote().DeviceMainmenuFpsPreset.MedRam_fps, 45);
    EXPECT_EQ(Remote().RevMinigameRemoteValues.RevValueSets.First()->Green.y, 7);
    EXPECT_EQ(CarRuleSources::RemoteOverrideOf(101)->PercentSpeedOnNitro, 1.5f);
    // No stage is selected yet, so there is no power to report. Map 0 with level 1 then finds the
    // 250 above.
    EXPECT_EQ(UserData::GetRemotePower(), 0);
    UserData::SelectStage({0, 1});
    EXPECT_EQ(UserData::GetRemotePower(), 250);

    const auto levels = Remote().StartAdInterLevelRemoteConfig;
    // Before a campaign is named, the level is the organic one.
    EXPECT_EQ(levels->gameConfig, 4);
    // The four campaigns pick iaa, iap, hybird and organic in turn. Note that "organic_vo" gets
    // the iap level, 2, and an unknown name gets the organic 4.
    for (const auto& [campaign, level] : {std::pair{"Hybrid_Ads", 1}, {"organic_vo", 2}, {"BLD", 3}, {"other", 4}}) {
        levels->SetGameConfig(campaign);
        EXPECT_EQ(levels->gameConfig, level) << campaign;
    }
}

TEST_F(RemoteConfig, MalformedValuesFallBack) {
    StartWith(R"({"MainmenuFpsPreset": "{", "start_ad_inter_level_android": "[", "car_map_power": 3,
        "BannerChestData": "x", "ram_quality": "many"})");
    EXPECT_EQ(Remote().DeviceMainmenuFpsPreset.LowRam_fps, 60);
    EXPECT_TRUE(Remote().RevMinigameRemoteValues.RevValueSets.IsNull());
    EXPECT_FALSE(Remote().StartAdInterLevelRemoteConfig);
    EXPECT_FALSE(Remote().MapPowerDatas);
    // Text that is not a number reads as 0, unlike a missing key, which gives 2.
    EXPECT_EQ(Remote().UserRemoteConfig.RamQuality, 0);
    // A malformed banner list gives an empty list, not the built-in banner.
    EXPECT_TRUE(GetBannerChestRemoteData().IsEmpty());
    Errors.Expect("Failed to load BannerChestData");

    // Here the whole file is unreadable, so the fetch itself counts as failed.
    StartWith("[1");
    Errors.Expect("remote_config.json");
    EXPECT_FALSE(Remote().UserRemoteConfig.FetchedSuccess);
}

}  // namespace
}  // namespace services::FirebaseManager
