/*
 * Covers what the game keeps about its player locally. Settings and difficulties go through
 * Preferences and a restart, a chosen stage goes from SelectStage by way of RaceData and
 * HandOverRace into GameStatic, and the place stored in MenuEntry decides whether the level was
 * won.
 */
#include "services/user/user_data.h"

#include "data/config/campaign_queries.h"
#include "data/config/profile_queries.h"
#include "data/records/race/mode_configs.h"
#include "data/records/race/race_level.h"
#include "data/rules/race/race_rewards.h"
#include "engine/content/terms.h"
#include "engine/platform/preferences.h"
#include "services/cache/menu_entry.h"
#include "services/race/game_static.h"
#include "tests/support/game/root_test.h"

namespace services::UserData {
namespace {

using LocalUserData = test::RootTest;

TEST_F(LocalUserData, SettingsAndDifficultiesSurviveARestartAndSpareTheDefaults) {
    const float usual = SettingData()->Sound;
    // A change of 0.0005 is too small to count, so the setting stays a default one and no key is
    // written.
    SetSound(usual - 0.0005f);
    EXPECT_TRUE(IsDefaultSetting());
    EXPECT_FALSE(Preferences::HasKey("account_idDeffault_setting"));

    SetSound(0.123f);
    SetQuality(SettingQuality::Low);
    SetDictionaryDifficultSelectedOnMap({{3, 2}});
    // Fails if the player's settings share an object with the default config, since SetSound would
    // then change both.
    EXPECT_EQ(ConfigData::GetDefaultSettingConfig()->Sound, usual);

    RestartGame();
    EXPECT_EQ(SettingData()->Sound, 0.123f);
    EXPECT_FALSE(IsDefaultSetting());
    EXPECT_EQ(GetSettingQuality(), 1);
    EXPECT_EQ(Preferences::GetInt("RamQualityValue"), 1);
    EXPECT_EQ(Preferences::GetString("dictionaryDifficultSelectedOnMap"), R"({"3":2})");
    EXPECT_EQ(DictionaryDifficultSelectedOnMap()[3], 2);
}

TEST_F(LocalUserData, DamagedSettingsGiveWayToTheDefaults) {
    // The JSON breaks off after its first key, so reading it has to report an error and fall back
    // to the defaults.
    Preferences::SetString(SettingPath(), "{\"Sound\":");
    RestartGame();
    Errors.Expect("Reading the settings");
    EXPECT_TRUE(IsDefaultSetting());
}

TEST_F(LocalUserData, TheLanguageManagerFindsTheIndexOfTheLanguageInUse) {
    // No language has index -1, so the 0 below can only come from the manager's own search.
    SettingData()->LanguageIndex = -1;
    Terms::SetLanguage(ConfigData::GetLanguageName(0));
    LoadObjects("{name: Language, CarLanguageManager: {}}");
    EXPECT_EQ(SettingData()->LanguageIndex, 0);
}

TEST_F(LocalUserData, AChosenStageHandsItsRaceOn) {
    int changes = 0;
    Current().OnChangRaceLevel += [&] { ++changes; };
    SelectStage({-1, 1});
    EXPECT_FALSE(RaceData());

    const auto race = ConfigData::GetRaceLevel(0, 1);
    race->Laps = 9;
    race->ModePlay = ModePlay::CheckPoint;
    race->CheckPointLapConfig = New<CheckPointLapConfig>({.SoloRace = true});
    SelectStage({0, 1});
    // One event for two selections: the one with -1 has no race and raises nothing.
    EXPECT_EQ(changes, 1);
    // Leaves an earlier race behind, so that any field the handover fails to replace shows up
    // below.
    GameStatic::SetRace({.Network = GameMode::PvP, .PlayerVehicleId = 3, .BrainSet = "OnlineHardBrains"});
    HandOverRace();
    EXPECT_EQ(GameStatic::Race().RaceLevel, race);
    EXPECT_EQ(GameStatic::Mode(), ModePlay::CheckPoint);
    EXPECT_EQ(GameStatic::LapCount(), 9);
    EXPECT_EQ(GameStatic::MapName(), race->Scene);
    EXPECT_TRUE(race->Enemies.IsEmpty());
    EXPECT_EQ(GameStatic::Network(), GameMode::PvE) << "Nothing is left of the race before";
    EXPECT_EQ(GameStatic::PlayerVehicleId(), 0);
    EXPECT_EQ(GameStatic::BrainSet(), race->BrainSetOverride);

    // Stage index 1 is shown counting from one, hence 2.
    EXPECT_EQ(GetGameId(), "2");
    EXPECT_EQ(MatchDisplayIndexSelectedOnSection(), 2);

    SelectStage({0, 2, CampaignModeType::NonLinear});
    EXPECT_EQ(RaceData(), ConfigData::GetMapConfig(0, CampaignModeType::NonLinear)->RaceConfig->RaceLevels[2]);
    RaceData()->Scene = "S";
    RaceData()->Layout = "L";
    EXPECT_EQ(GetGameId(), "Hard-L-S");
}

TEST_F(LocalUserData, TheModeSaysWhichPlacesWin) {
    SelectStage({0, 0});
    EXPECT_FALSE(HasWonCurrentLevel());
    // Place 0 means no place, so it must not pass for better than first.
    MenuEntry::Current().Raced = MenuEntry::RacedStage{SelectedStage(), 0};
    EXPECT_FALSE(HasWonCurrentLevel()) << "It was raced for the first time";

    RaceData()->EliminationRoundConfig = New<EliminationRoundConfig>({.WinningPositions = 2});
    for (const auto& [mode, winners] :
         {std::pair{ModePlay::Solo, 1}, {ModePlay::Elimination, 2}, {ModePlay::Standard, 3}}) {
        RaceData()->ModePlay = mode;
        // Tries the last place that wins and the one after it, such as 3 and 4 in Standard.
        for (const int place : {winners, winners + 1}) {
            const bool isWon = place <= Rules::WinningPlaces(mode, RaceData());
            MenuEntry::Current().Raced = MenuEntry::RacedStage{SelectedStage(), Rules::PlaceThatCounts(place, isWon)};
            EXPECT_EQ(HasWonCurrentLevel(), place == winners) << EnumName(mode) << " " << place;
        }
    }

    RaceData()->ModePlay = ModePlay::Solo;
    // A stored 2 is a win even in Solo, where the loop above had second place lose. The verdict
    // therefore lies in what PlaceThatCounts stored, and not in the mode of today.
    MenuEntry::Current().Raced = MenuEntry::RacedStage{SelectedStage(), 2};
    EXPECT_TRUE(HasWonCurrentLevel()) << "It was won when the stage had another mode, and pays no first win again.";
}

}  // namespace
}  // namespace services::UserData
