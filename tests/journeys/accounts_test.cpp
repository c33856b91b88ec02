// A device with several accounts: choosing one, changing between them, and what must not happen on the way.

#include <gtest/gtest.h>

#include "data/config/profile_queries.h"
#include "data/device/config.h"
#include "data/records/api/api_list.h"
#include "data/records/api/http_response.h"
#include "data/records/cars/car_data.h"
#include "data/records/combat/combat_info.h"
#include "data/records/player/player_data.h"
#include "data/records/race/race_result.h"
#include "data/records/shop/energy.h"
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
#include "menu/settings/accounts/account_switch.h"
#include "menu/settings/open.h"
#include "menu/shared/friend_notices/friend_notification_helper.h"
#include "net/offline/pending_calls.h"
#include "net/store/economy/energy.h"
#include "net/store/garage/garage.h"
#include "net/store/player.h"
#include "net/store/progress/race_results.h"
#include "net/store/social/profile.h"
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

    const List<Shared<ChatItemData>> chat{New<ChatItemData>({.TimeSend = DateTime::UtcNow(), .AccountId = "friend"})};
    EXPECT_TRUE(FriendNotificationHelper::HasNews("friend", chat));
    FriendNotificationHelper::MarkAsRead("friend", chat);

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
    EXPECT_FALSE(FriendNotificationHelper::HasNews("friend", chat));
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

    // Another device has deleted the account.
    Game.Server().Proxy = {};
    Game.Server().Store().Delete(Beginner);
    TapAccount(Beginner);
    Game.WaitUntil("word of the refusal", [] { return Driver::Shows("Something went wrong"); });
    EXPECT_EQ(Config::Current().AccountID, Veteran);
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

void Race() {
    const auto race = New<RaceInfo>(
        {.RaceResultValue = 1, .RaceTime = 71.3f, .RaceDistance = 3.1f, .HasWonLevel = true, .NumberOfLaps = 2});
    DataManagerStatic::UpdateRaceResult(New<UpdateRaceResultRequest>({.RaceInfo = race, .Qualified = true}), "");
}

struct PoorLine {
    const char* Name;
    CallNetwork::Conditions Conditions;
};
constexpr PoorLine PoorLines[]{{"Slow", {.UsualSeconds = 1}},
                               {"Late", {.UsualSeconds = 0.3, .RareSeconds = 7}},
                               {"Lossy", {.UsualSeconds = 0.3, .LostShare = 0.2}}};
constexpr auto NameOfLine = [](const auto& info) { return std::string(info.param.Name); };

/// Calls, queued races and purchases are under way whenever the account changes.
class ChangesOfAccount : public AccountsJourney, public testing::WithParamInterface<PoorLine> {
protected:
    /// Until it comes about, as the line may lose it. The veteran goes shopping meanwhile.
    void ChangeTo(const std::string& id) {
        const auto isDone = [&] { return DataManagerStatic::AccountID() == id && IsInMenu(); };
        for (int attempt = 0; attempt < 9 && !isDone(); ++attempt) {
            const auto change = SwitchToAccount(id);
            if (DataManagerStatic::AccountID() == Veteran) BuyFlag();
            Game.WaitUntil("the end of the change", [&] { return change.IsDone(); }, 120);
            if (Config::Current().AccountID == id) WaitForPlayer(id);
        }
        ASSERT_TRUE(isDone());
    }

    void BuyFlag() {
        DataManagerStatic::BuyNewDecorateItem(
            New<BuyDecorateItemRequest>({ProfileDecorateType::Region, PriceType::Gold, ++_flag}));
    }

private:
    int _flag = 1;
};

TEST_P(ChangesOfAccount, LeaveToEachWhatItHasDone) {
    constexpr int Changes = 6;
    constexpr int RacesBetween = 4;
    Config::SetAccountID(Veteran);
    Game.Restart();
    LaunchIntoMenu(Game);
    Game.AllowError("What is paid or given is what was tapped.");  // Nobody taps here.
    for (int change = 0; change < Changes; ++change) {
        SCOPED_TRACE(change);
        const bool isVeteran = change % 2 == 0;
        Game.Calls().Set({});
        Device::SetNetworkReachability(Reachability::None);
        for (int race = 1; race < RacesBetween; ++race) Race();
        Game.RunSeconds(1);

        Game.Calls().Set(GetParam().Conditions);
        Device::SetNetworkReachability(Reachability::Lan);
        Race();
        OpenAccounts();
        ChangeTo(isVeteran ? Beginner : Veteran);
        const int energy = DataManagerStatic::PlayerData()->EnergyData->Amount;
        DataManagerStatic::ConsumeEnergy(New<ConsumeEnergyRequest>());
        Game.RunSeconds(20);
        EXPECT_LT(DataManagerStatic::PlayerData()->EnergyData->Amount, energy) << "It takes what the server answers";
    }
    Game.Calls().Set({});
    for (const auto& id : {Beginner, Veteran}) {
        ChangeTo(id);
        Game.RunSeconds(30);
        ExpectAgreement(Game);
        EXPECT_EQ(Game.Server().Store().Load(id)->Player->TotalRaceFinished, Changes / 2 * RacesBetween);
    }
    EXPECT_EQ(Game.Server().Store().Load(Beginner)->Player->Gold, 111);
    Game.Finish();
}

INSTANTIATE_TEST_SUITE_P(, ChangesOfAccount, testing::ValuesIn(PoorLines), NameOfLine);

/// Begins to play an account that the device has never had, over a slow line that drops on the way, and starts anew.
class CutOffChange : public testing::TestWithParam<double> {};

TEST_P(CutOffChange, MakesNoNewPlayerAndPaysNobodyElsesRaces) {
    Log::SetLevel(LogLevel::Silent);
    for (const bool hasBegunOffline : {false, true}) {
        SCOPED_TRACE(hasBegunOffline);
        test::TemporaryFolder data;
        Driver game({.Game = {.DataFolder = data.Path()}});
        if (hasBegunOffline) {
            game.StartServer();
            Device::SetNetworkReachability(Reachability::None);
        } else {
            BeginWithAccount(game, {.Level = 3});
        }
        LaunchIntoMenu(game);
        Race();
        game.RunSeconds(1);

        AddAccount(game.Server(), "another device", {.Level = 14, .Gold = 999});
        const auto other = game.Server().Store().AccountsOf("another device").at(0);
        game.Server().Store().Link(Config::Current().DeviceId, other);
        game.Calls().Set({.UsualSeconds = 2});
        Device::SetNetworkReachability(Reachability::Lan);
        SwitchToAccount(other);
        game.RunSeconds(GetParam());
        Device::SetNetworkReachability(Reachability::None);
        game.RunSeconds(10);
        game.Restart();
        Device::SetNetworkReachability(Reachability::None);
        LaunchIntoMenu(game);
        const auto& player = *DataManagerStatic::PlayerData();
        const bool hasChanged = player.AccountId == other;
        EXPECT_EQ(player.Level == 14, hasChanged);
        EXPECT_EQ(player.TotalRaceFinished, hasChanged ? 0 : 1);
        Device::SetNetworkReachability(Reachability::Lan);
        game.RunSeconds(60);
        ExpectAgreement(game);
        EXPECT_EQ(game.Server().Store().Load(other)->Player->TotalRaceFinished, 0);
        game.Finish();
    }
}

INSTANTIATE_TEST_SUITE_P(, CutOffChange, testing::Values(1, 3, 5, 7, 9));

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
