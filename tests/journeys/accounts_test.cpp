// A device with several accounts: choosing one, changing between them, and what must not happen on the way.

#include <gtest/gtest.h>

#include "data/config/profile_queries.h"
#include "data/device/config.h"
#include "data/records/api/api_list.h"
#include "data/records/api/http_response.h"
#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "engine/content/terms.h"
#include "engine/core/application.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/screen_reader.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/platform/preferences.h"
#include "engine/scene/scene.h"
#include "engine/text/strings.h"
#include "menu/settings/accounts/account_element.h"
#include "menu/settings/open.h"
#include "net/offline/pending_calls.h"
#include "net/store/garage/garage.h"
#include "net/store/player.h"
#include "services/notifications/local_notification_service.h"
#include "services/user/user_data.h"
#include "standin/game_server.h"
#include "tests/driver/account.h"
#include "tests/driver/conductor.h"
#include "tests/driver/menu_scene.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

class AccountsJourney : public testing::Test {
protected:
    AccountsJourney() {
        Log::SetLevel(LogLevel::Silent);
        BeginWithAccount(Game, {.Level = 12, .Gold = 777, .Cars = {202}});
        const auto device = Config::Current().DeviceId;
        Veteran = Game.Server().Store().AccountsOf(device).at(0);
        Game.Server().InstallDesign();
        AddAccount(Game.Server(), device, {.Level = 3, .Gold = 111});
        for (const auto& id : Game.Server().Store().AccountsOf(device)) {
            if (id != Veteran) Beginner = id;
        }
        Game.Restart();  // Without the configuration that the server has installed.
    }

    void TapAccount(const std::string& id) {
        for (const auto& element : Scenes::FindAll<AccountElement>()) {
            const auto button = element->FindInChildren<Button>();
            const auto place =
                element->AccountId() == id && button ? ScreenReader::PressPoint(button->GetObject()) : std::nullopt;
            if (place) return Game.Hold(*place, 0);
        }
        throw Failure("The account is not on offer");
    }
    void WaitForPlayer(const std::string& id) {
        Game.WaitUntil("the account in the menu", [&] { return DataManagerStatic::AccountID() == id && IsInMenu(); });
        Game.RunSeconds(1);
    }
    void OpenAccounts() {
        ShowSettingLayer();
        Game.RunSeconds(1);
        Game.Tap("OtherToggle");
        Game.RunSeconds(1);
    }

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};
    std::string Veteran;
    std::string Beginner;
};

TEST_F(AccountsJourney, ADeviceThatHasForgottenItsAccountAsksAndThenChangesAtWill) {
    StartGame();
    Game.WaitUntil("the chooser", [] { return Driver::Shows("WHO IS PLAYING") || Driver::Shows("Who is playing"); });
    Game.RunSeconds(1);
    TapAccount(Beginner);
    WaitForPlayer(Beginner);
    EXPECT_TRUE(Driver::Shows("111"));
    ExpectAgreement(Game);

    // The settings are the phone's, whoever plays.
    UserData::SetLanguageIndex(1);
    UserData::SetSound(0.25f);
    UserData::SetSkipCutScene(true);
    Config::SetCellularDownload(false);
    const auto expectSettings = [] {
        EXPECT_EQ(Terms::Language(), ConfigData::GetLanguageDescription(1));
        EXPECT_EQ(UserData::SettingData()->LanguageIndex, 1);
        EXPECT_EQ(UserData::SettingData()->Sound, 0.25f);
        EXPECT_TRUE(UserData::SkipCutScene());
        EXPECT_FALSE(Config::GetCellularDownload());
    };

    // What the beginner does offline is theirs, whoever plays meanwhile.
    const auto car = DataManagerStatic::PlayerData()->CarDatas.First()->InstanceID;
    Device::SetNetworkReachability(Reachability::None);
    DataManagerStatic::OnLockCar(car, true);
    Game.RunSeconds(1);
    EXPECT_TRUE(LocalDatabaseManager::IsNeedUpdate());
    OpenAccounts();
    Device::SetNetworkReachability(Reachability::Lan);

    TapAccount(Veteran);
    WaitForPlayer(Veteran);
    EXPECT_TRUE(Driver::Shows("777"));
    EXPECT_EQ(DataManagerStatic::PlayerData()->CarDatas.Count(), 2);
    expectSettings();
    ExpectAgreement(Game);

    OpenAccounts();
    TapAccount(Beginner);
    WaitForPlayer(Beginner);
    EXPECT_TRUE(DataManagerStatic::PlayerData()->CarDatas.First()->IsLock);
    ExpectAgreement(Game);

    Game.Restart();
    LaunchIntoMenu(Game);
    EXPECT_EQ(DataManagerStatic::AccountID(), Beginner);
    expectSettings();
    Game.Finish();
}

TEST_F(AccountsJourney, ARefusedOrLostChangeChangesNothing) {
    Config::SetAccountID(Veteran);
    Game.Restart();
    LaunchIntoMenu(Game);
    Preferences::SetInt("kept", 1);
    OpenAccounts();

    const auto answerWith = [&](standin::HttpAnswer answer) {
        Game.Server().Proxy = [this, answer](const standin::HttpCall& call) {
            return call.Route == ApiList::SelectAccount ? answer : Game.Server().Answer(call);
        };
    };
    const auto refusal = HttpResponse<>(ReturnCode::NotAllowed, nullptr, {}).ToJsonText();
    const std::pair<standin::HttpAnswer, const char*> answers[]{{{.JsonText = refusal}, "Something went wrong"},
                                                                {{.Status = 502}, "THE SERVER HAS NOT ANSWERED"}};
    for (const auto& [answer, word] : answers) {
        answerWith(answer);
        TapAccount(Beginner);
        Game.WaitUntil("word of the failure", [&] { return Driver::Shows(word); });
        Game.RunSeconds(4);
        EXPECT_EQ(DataManagerStatic::AccountID(), Veteran);
        EXPECT_EQ(Config::Current().AccountID, Veteran);
        EXPECT_TRUE(Preferences::HasKey("kept"));
    }
    ExpectAgreement(Game);
    Game.Finish();
}

/// The panel switches itself off on this platform.
TEST_F(AccountsJourney, TheOtherPlatformsPanelLinksAndDeletesTheAccount) {
    Config::SetAccountID(Veteran);
    Game.Restart();
    LaunchIntoMenu(Game);
    OpenAccounts();
    EXPECT_FALSE(Driver::Visible("LinkOtherButton"));
    Scenes::FindAllByName("OtherPlatform", Inactive::Include).at(0)->SetActive(true);
    Game.RunSeconds(1);

    Game.Tap("LinkOtherButton");
    Game.Tap("Refuse");
    Game.Tap("LinkOtherButton");
    Game.Tap("PlayerName");
    Game.Type("Vera");
    Game.Tap("Accept");
    Game.WaitUntil("the link", [] { return Driver::Shows("linked to GameCenter"); });
    Game.RunSeconds(1);
    Game.Tap("OkButton");
    Game.RunSeconds(1);
    EXPECT_EQ(Game.Server().Store().Load(Veteran)->Player->GameCenterId, "games-vera");

    INotificationService::Current()->Send({.Title = "Come back", .Text = "", .FireTime = Device::LocalNow().AddDays(3)},
                                          "");
    Game.Tap("DeleteAccountButton");
    Game.RunSeconds(1);
    Game.Tap("OkButton");
    Game.WaitUntil("the end", &Application::IsQuitting);
    EXPECT_FALSE(Game.Server().Store().Load(Veteran));
    Game.Finish();
    const auto reminders = Files::ReadText(Data.Path() / LocalNotificationService::FileName);
    EXPECT_FALSE(Strings::Contains(reminders, "Come back")) << "The player has gone.";
}

TEST(SignIn, FollowsThePlayerToAnotherDevice) {
    Conduct(R"(
        server
        player Ann
        player Bob
        account Ann 12 gold 777 cars 202
        account Bob 3 gold 111
        as Ann launch-menu
        as Ann open SettingLayer
        as Ann tap OtherToggle
        as Ann tap LinkButton
        as Ann tap PlayerName
        as Ann type "Vera Q"
        as Ann tap Accept
        as Ann wait-text "linked to Google"

        as Bob launch-menu
        as Bob open SettingLayer
        as Bob tap OtherToggle
        as Bob tap LinkButton
        seconds 1
        as Bob back
        as Bob wait-text 111
        as Bob tap LinkButton
        as Bob tap PlayerName
        as Bob type "vera q"
        as Bob tap Accept
        as Bob wait-text "already has a saved game"
        seconds 1
        as Bob tap OkButton
        as Bob wait-text 777
        agree Bob

        # And back to the first one, which has been left on.
        as Bob play-store 3
        seconds 40
        agree Ann
        as Ann play-store 3
        seconds 40
        agree Bob
    )");
}

}  // namespace
}  // namespace driver
