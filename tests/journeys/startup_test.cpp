// From the launch to the first race, against the stand-in server.

#include <gmock/gmock.h>

#include "app/campaign_race.h"
#include "data/config/campaign_queries.h"
#include "data/config/config_store.h"
#include "data/device/config.h"
#include "data/records/api/api_list.h"
#include "data/records/api/http_response.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/player/player_data.h"
#include "data/records/race/battle_config.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/platform/device.h"
#include "net/store/player.h"
#include "race/session/game_play_manager.h"
#include "race/session/race_scenes.h"
#include "services/analytics/event_names.h"
#include "services/user/load_scene_data.h"
#include "services/user/user_data.h"
#include "tests/driver/driver.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_run.h"
#include "tests/driver/store_play.h"
#include "tests/support/built_bundles.h"
#include "tests/support/game/analytics_lines.h"
#include "tests/support/game/local_server.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

// Starts the whole game repeatedly against a local server and checks what reaches the screen, the
// device's files and the server. Each launch restarts the game on the same data folder, so what
// one launch stored is what the next one finds. Tests arrange the server first, by its options or
// by a proxy that answers in its place, then launch and read the popups, the stored files or
// `Server.Routes`. A change of the server's options is followed by a restart of it.
class StartupJourney : public testing::Test {
protected:
    static constexpr const char* SnowBundle = "env_race03_sec01.bundle";

    StartupJourney() {
        Log::SetLevel(LogLevel::Silent);
        Server.Options.BundleFolder = test::BuiltBundleFolder();
        RestartServer();
        Game.Restart();  // Now with the server's address.
    }
    void TearDown() override { Game.Finish(); }

    void RestartServer() {
        Server.Stop();
        Server.Start();
    }
    void WaitForRace() { WaitForStage(Game); }
    void Launch() {
        Game.Restart();
        // Cleared before the start, so that `Routes` holds the requests of this launch and none of
        // earlier ones.
        Server.Routes.clear();
        StartGame();
    }
    void LaunchIntoRace() {
        Launch();
        WaitForRace();
    }
    /// By way of the map, where the player's next stage is on a track that the device lacks.
    /// Past the day's gift.
    void LaunchIntoOffer() {
        Launch();
        Game.PlaceOf("CloseButton");
        Game.RunSeconds(1);
        for (const auto* const button : {"CloseButton", "Campaign", "StartMapButton", "PlayButton", "AnywayButton"}) {
            Game.Tap(button);
            Game.RunSeconds(1);
        }
        WaitForText("Download them now?");
    }
    void WaitForText(std::string_view text) {
        Game.WaitUntil(text, [&] { return Driver::Shows(text); });
        Game.RunSeconds(0.5);  // Until the popup has stopped moving.
    }

    // Other routes still reach the server's own `Answer`. A later call replaces the proxy as a
    // whole. The proxy copies `json` but keeps `route` as a view, so pass a constant such as those
    // of `ApiList`.
    void Answer(std::string_view route, std::string json) {
        Server->Proxy = [this, route, json](const standin::HttpCall& call) {
            return call.Route == route ? standin::HttpAnswer{.JsonText = json} : Server->Answer(call);
        };
    }
    // Keeps the order and repeats of the requests, so a file that was fetched twice shows up
    // twice.
    std::vector<std::string> FetchedDesignFiles() const {
        std::vector<std::string> routes;
        std::ranges::copy_if(Server.Routes, std::back_inserter(routes), [](const std::string& route) {
            return route == ApiList::GetMetaFileCollection || route == ApiList::GetSharedData ||
                   route == ApiList::GetBattleData;
        });
        return routes;
    }
    void PublishBattleVersion(const char* version) {
        // A reference into the options: the file is decoded, given its new version and written
        // back in place before the server restarts.
        auto& bytes = Server.Options.DesignFiles[UploadFileType::BattleData];
        const auto battle = ProtobufSerializer::Deserialize<Shared<BattleConfig>>(bytes);
        battle->Version = version;
        bytes = ProtobufSerializer::Serialize(battle);
        RestartServer();
    }

    void WinMapsOnServer(int count) {
        Server.Change(DataManagerStatic::AccountID(), [count](standin::Account& account) {
            // Earlier progress is dropped. A count of 2 fills maps 0 and 1 with a result for each
            // of their stages, which leaves map 2 as the next one.
            account.Player->CampaignProcess = {};
            for (int map = 0; map < count; ++map) {
                const auto progress = New<MapProcessData>();
                for (int level = 0; level < ConfigData::GetMaxMatchOnMap(map); ++level)
                    progress->MatchProcessData.Add(New<MatchProcessData>({.RaceResultValue = 1}));
                account.Player->CampaignProcess.Add(progress);
            }
        });
    }

    /// Leaves the player before the snow map, and its bundle with a server that does not have it yet.
    void ReachSnowMap() {
        // An empty folder at first: the launch below gets the player an account, which
        // `WinMapsOnServer` then changes by its id, while the server has no bundle to give. Only
        // then is the bundle put there and the server restarted with it.
        Server.Options.BundleFolder = Bundles.Path();
        RestartServer();
        LaunchIntoRace();
        WinMapsOnServer(2);
        Files::Write(Bundles.Path() / "android" / SnowBundle, BuiltSnow());
        RestartServer();
    }
    static std::string BuiltSnow() { return Files::ReadText(test::BuiltBundleFolder() / "android" / SnowBundle); }

    test::TemporaryFolder Data;
    test::TemporaryFolder Bundles;
    Driver Game{{.Game = {.DataFolder = Data.Path()}, .FramesPerSecond = 30}};
    test::LocalServer Server;
};

TEST_F(StartupJourney, WhatWasPlayedOfflineSurvivesAFirstSignInThatIsCutOff) {
    const auto launch = [&](bool isOnline) {
        Game.Restart();
        Device::SetNetworkReachability(isOnline ? Reachability::Lan : Reachability::None);
        LaunchIntoMenu(Game);
        return DataManagerStatic::PlayerData();
    };
    launch(false);
    PlayInStore(Game, 4);
    // Read after a new start, so these figures come from what the device stored.
    const auto earned = Earnings(*launch(false));

    // Only the player's state fails to arrive. Sign-in gets as far as an id that the server knows,
    // and breaks off there.
    Answer(ApiList::GetPlayerData, "");
    launch(true);
    EXPECT_TRUE(Server.Account(Config::Current().AccountID)) << "No server gave this id";
    const auto kept = launch(false);
    // `earned` was taken before any sign-in, so the id is set aside before the two are compared.
    kept->AccountId = nullptr;
    EXPECT_EQ(Earnings(*kept), earned);
}

TEST_F(StartupJourney, ANewPlayerGetsAnAccountAndARaceAndEachStepIsReportedInOrder) {
    LaunchIntoRace();
    const auto account = DataManagerStatic::AccountID();
    EXPECT_TRUE(Server.Account(account));
    EXPECT_EQ(Scenes::Named("scene_Feature"), nullptr);
    EXPECT_GE(std::ranges::count(Server.Routes, ApiList::LogLoadingStep), 12);

    std::vector<std::string> steps;
    for (const auto& line : test::AnalyticsLines("login_loading_step")) steps.push_back(line["step_name"].ToString());
    EXPECT_EQ(
        Strings::Replace(Strings::Join(" ", steps), "\"", ""),
        "Step1_start_after_logo Step2_get_server_version Step3_check_file_config Step4_init_api "
        "Step5_get_account Step6_get_other_player_data Step7_init_download_manager Step8_start_chat_server Final");
    const auto analytics = Files::ReadText(Data.Path() / AnalyticsFileName);
    // The search for the event begins at the last step, so an event logged only before it does not
    // count. If that step is missing, the inner search gives `npos` and the check fails too.
    EXPECT_NE(analytics.find(FirebaseManager::EventName::GAME_START, analytics.find("\"Final\"")), analytics.npos);

    LaunchIntoRace();
    EXPECT_EQ(DataManagerStatic::AccountID(), account);
}

TEST_F(StartupJourney, AFirstStartNeedsNoServer) {
    Server.Stop();
    LaunchIntoRace();
    DataManagerStatic::PlayerData()->RaceDistance = 1234;
    DataManagerStatic::UpdateLocalUserData();

    // No server runs, so 1234 can only come from the device's own files.
    LaunchIntoRace();
    EXPECT_EQ(DataManagerStatic::PlayerData()->RaceDistance, 1234);

    Server.Start();
    LaunchIntoRace();
    EXPECT_TRUE(Server.Account(DataManagerStatic::AccountID()));
}

TEST_F(StartupJourney, ABannedAccountGetsItsPopupAndNoRace) {
    Answer(ApiList::GetPlayerData, HttpResponse<>(ReturnCode::AccountRestricted, nullptr, {}).ToJsonText());
    Launch();
    WaitForText("has been banned");
    Game.Tap("OkButton");
    Game.RunSeconds(3);
    EXPECT_TRUE(Driver::Shows("62%"));
    EXPECT_FALSE(GamePlayManager::Instance());
}

TEST_F(StartupJourney, WithoutAPlayerStartUpSaysSoAndCanBeTriedAgain) {
    PublishBattleVersion("2");
    Server->Proxy = [this, isRefused = false](const standin::HttpCall& call) mutable {
        // `std::exchange` gives false at the first request for the player and true from then on,
        // so just that one is refused. Other routes return before it is reached and do not use up
        // the refusal.
        if (call.Route != ApiList::GetPlayerData || std::exchange(isRefused, true)) return Server->Answer(call);
        return standin::HttpAnswer{.JsonText = HttpResponse<>(ReturnCode::NotFound, nullptr, {}).ToJsonText()};
    };
    Game.ExpectError("The player's state could not be loaded");
    Launch();
    WaitForText("could not finish loading");

    Game.Tap("RetryButton");
    WaitForRace();
    // Version 2 was published before the failed start, so the retry has to end with the new
    // configuration too.
    EXPECT_EQ(ConfigData::GetConfigData()->BattleConfig->Version, "2");
}

TEST_F(StartupJourney, ANewConfigurationVersionFetchesThatOneFileOnce) {
    LaunchIntoRace();
    PublishBattleVersion("2");
    LaunchIntoRace();
    EXPECT_THAT(FetchedDesignFiles(), testing::ElementsAre(ApiList::GetBattleData));

    LaunchIntoRace();
    EXPECT_THAT(FetchedDesignFiles(), testing::IsEmpty());
    const auto stored = Files::ReadBytes(Data.Path() / Config::NameFileBattleData);
    EXPECT_EQ(stored, Server.Options.DesignFiles[UploadFileType::BattleData]);

    // One that does not decode replaces nothing, and the game still starts.
    PublishBattleVersion("3");
    Answer(ApiList::GetBattleData, R"("////")");
    Game.ExpectError("DeserializeFile failed");
    LaunchIntoRace();
    EXPECT_EQ(Files::ReadBytes(Data.Path() / Config::NameFileBattleData), stored);
}

TEST_F(StartupJourney, AHalfFetchedTrackIsCompletedOnRequestAndRaced) {
    Config::SetWifiDownload(false);
    ReachSnowMap();
    LaunchIntoOffer();
    EXPECT_FALSE(Content::Has("Env_Race03_Sec01.1"));

    // Half of the bundle, under its name with `_0`, stands for a download that was broken off. It
    // has to be there before the tap that starts the download.
    Files::Write(Data.Path() / (SnowBundle + std::string("_0")), BuiltSnow().substr(0, BuiltSnow().size() / 2));
    Game.Tap("DownloadBtn");
    Game.Tap("DownloadSuccessBtn");
    driver::WaitForRace(Game);

    // Compared inside `EXPECT_TRUE`, so a failure does not print both bundles.
    EXPECT_TRUE(Files::ReadText(Data.Path() / SnowBundle) == BuiltSnow());
    EXPECT_TRUE(Scenes::Named("Env_Race03_Sec01.1"));
    EXPECT_TRUE(FinishRace(Game).Finished);

    Server.Stop();
    LaunchIntoRace();
    EXPECT_TRUE(Content::Has("Env_Race03_Sec01.1"));
}

TEST_F(StartupJourney, WhenATrackCannotBeFetchedThePlayerIsTold) {
    ReachSnowMap();
    // Replaced after the last restart in `ReachSnowMap`, so the download brings a page in place of
    // the bundle.
    Files::Write(Bundles.Path() / "android" / SnowBundle, "<html>Gone</html>");
    LaunchIntoOffer();
    Game.Tap("DownloadBtn");
    WaitForText("NO CONNECTION");
    Game.Tap("RetryBtn");
    Game.RunSeconds(2);

    EXPECT_FALSE(GamePlayManager::Instance());
    // Looks for any name that contains the bundle's, so a partial file such as one ending in `_0`
    // counts as well.
    for (const auto& file : Files::InFolder(Data.Path()))
        EXPECT_THAT(file.string(), Not(testing::HasSubstr(SnowBundle)));
}

}  // namespace
}  // namespace driver
