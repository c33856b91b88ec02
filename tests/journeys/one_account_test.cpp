// Whatever has kept device and server apart, a minute online later they agree, and nothing has been paid twice.

#include <cstdlib>
#include <set>
#include <sstream>
#include <thread>

#include "data/device/config.h"
#include "data/records/api/api_list.h"
#include "data/records/api/http_response.h"
#include "data/records/cars/car_data.h"
#include "data/records/cars/car_messages.h"
#include "data/records/chests/chest_messages.h"
#include "data/records/values/price.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/player/feature_unlocks.h"
#include "data/rules/player/tutorials.h"
#include "engine/core/application.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "menu/campaign/map/match_item.h"
#include "menu/profile/open.h"
#include "menu/shared/events/screen_events.h"
#include "net/api/tapped_calls.h"
#include "net/offline/pending_calls.h"
#include "net/store/account/lost_changes.h"
#include "net/store/account/player_lookups.h"
#include "net/store/economy/chests.h"
#include "net/store/garage/garage.h"
#include "net/store/player.h"
#include "net/store/progress/tutorials.h"
#include "net/store/social/profile.h"
#include "standin/game_server.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/script.h"
#include "tests/journeys/menu_journey.h"
#include "tests/support/game/campaign_progress.h"

namespace driver {
namespace {

using standin::HttpAnswer;
using standin::HttpCall;

/// What happens to a call on its way.
struct Mishap {
    const char* Name;
    HttpAnswer (*Spoil)(standin::GameServer& server, const HttpCall& call);
    bool IsSlow = false;  ///< It costs real time.
};

template <int milliseconds>
HttpAnswer BeLate(standin::GameServer& server, const HttpCall& call) {
    const auto answer = server.Answer(call);
    std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
    return answer;
}

template <int status>
HttpAnswer Refuse(standin::GameServer& /*server*/, const HttpCall& /*call*/) {
    return {.Status = status};
}

constexpr Mishap Mishaps[]{
    {"Lost",
     [](auto& server, const auto& call) {
         server.Answer(call);
         return HttpAnswer{.Status = 502};
     }},
    {"CutInHalf",
     [](auto& server, const auto& call) {
         auto answer = server.Answer(call);
         answer.JsonText.resize(answer.JsonText.size() / 2);
         return answer;
     }},
    {"Unauthorized", Refuse<401>},
    {"ServerError", Refuse<500>},
    {"Unavailable", Refuse<503>},
    {"SignInPage", [](auto&, const auto&) { return HttpAnswer{.JsonText = "<html>Welcome to our hotel</html>"}; }},
    {"ThreeSecondsLate", BeLate<3000>, true},
    {"EightSecondsLate", BeLate<8500>, true},
    {"TwentyFiveSecondsLate", BeLate<25000>, true},
};

void PrintTo(const Mishap& mishap, std::ostream* out) {
    *out << mishap.Name;
}

class OneAccount : public MenuJourney {
protected:
    void Play(const std::string& commands) {
        std::istringstream script(commands);
        RunScript(Game, script, "journey");
    }

    /// Passes a minute in long frames, or less when they agree before.
    void ExpectAgreementWithinAMinute() {
        constexpr double OneSecond = 1.0 / 3600;
        AccountWitness witness;
        for (int second = 0; second < 60; ++second) {
            Game.SkipHours(OneSecond);
            witness.Look(Game.Server(), HeldPlayer(), 0);
            if (!witness.IsInDoubt()) break;
        }
        ExpectAgreement(Game);
    }

    /// Spoils all calls of these routes, until the next time.
    void Spoil(std::set<std::string_view> routes, const Mishap& mishap) {
        Game.Server().Proxy = [this, routes = std::move(routes), mishap](const HttpCall& call) {
            return routes.contains(call.Route) ? mishap.Spoil(Game.Server(), call) : Game.Server().Answer(call);
        };
    }

    static void BuyChest() {
        const auto request = New<OpenChestRequestData>({.ChestAmount = 1, .ChestId = "2001"});
        DataManagerStatic::OpenChest(request, New<Price>({.Gold = ChestPrice}));
    }

    Shared<PlayerData> OnServer() { return Game.Server().Store().Load(DataManagerStatic::AccountID())->Player; }

    static constexpr int ChestPrice = 30;
};

/// Those without which a start goes on with what the device has.
constexpr std::string_view StartRoutes[]{ApiList::GetToken, ApiList::GetPlayerData, ApiList::GetOtherPlayerData};

bool TakesTooLong(const Mishap& mishap) {
    return mishap.IsSlow && !std::getenv("TESSALOON_LONG_TESTS");
}

class SpoiltStart : public OneAccount, public testing::WithParamInterface<Mishap> {};

TEST_P(SpoiltStart, LeavesNothingPaidTwice) {
    if (TakesTooLong(GetParam())) GTEST_SKIP() << "It takes minutes";
    Begin({.Level = 30, .Gold = 10'000, .Maps = 1});
    int gold = 10'000;
    for (const auto route : StartRoutes) {
        SCOPED_TRACE(route);
        Spoil({ApiList::OpenChest}, Mishaps[0]);
        BuyChest();
        Game.RunSeconds(1);
        Game.Restart();

        Spoil({route}, GetParam());
        LaunchIntoMenu(Game);
        Game.Server().Proxy = {};
        ExpectAgreementWithinAMinute();
        gold -= ChestPrice;
        EXPECT_EQ(Player().Gold, gold);
    }
}

class SpoiltFirstStart : public testing::TestWithParam<Mishap> {};

TEST_P(SpoiltFirstStart, StillGivesTheDeviceItsAccount) {
    if (TakesTooLong(GetParam())) GTEST_SKIP() << "It takes minutes";
    Log::SetLevel(LogLevel::Silent);
    for (const auto route : StartRoutes) {
        SCOPED_TRACE(route);
        test::TemporaryFolder data;
        Driver game({.Game = {.DataFolder = data.Path()}});
        game.StartServer();
        game.Server().Proxy = [&](const HttpCall& call) {
            return call.Route == route ? GetParam().Spoil(game.Server(), call) : game.Server().Answer(call);
        };
        LaunchIntoMenu(game);
        game.Finish();
    }
}

constexpr auto NameOf = [](const auto& info) { return std::string(info.param.Name); };
INSTANTIATE_TEST_SUITE_P(, SpoiltStart, testing::ValuesIn(Mishaps), NameOf);
INSTANTIATE_TEST_SUITE_P(, SpoiltFirstStart, testing::ValuesIn(Mishaps), NameOf);

TEST_F(OneAccount, ThatTheServerDoesNotKnowIsNoBadConnectionAndTheDeviceKeepsIt) {
    Begin({.Level = 30, .Gold = 10'000});
    const auto account = DataManagerStatic::AccountID();
    Game.Server().Store().Delete(account);
    Game.Restart();
    LaunchIntoMenu(Game);
    Game.WaitUntil("the notice", [] { return Driver::Shows("does not know your account"); });
    Game.RunSeconds(1);
    EXPECT_EQ(Player().Gold, 10'000);

    Tracked listener;
    EventManager::LoadTutorial.Set(Bind(&listener, [] { return Task<>(); }));
    Game.Tap("NEW ACCOUNT");
    Game.WaitUntil("another account", [&] {
        const auto player = DataManagerStatic::PlayerData();
        return player && player->AccountId != account;
    });
    ExpectAgreementWithinAMinute();
    EXPECT_TRUE(Files::Exists(Data.Path() / "Data7.dat"));
    EXPECT_TRUE(Files::Exists(Data.Path() / "Account1" / "Data7.dat"));
}

TEST_F(OneAccount, IsUnknownOnlyWhenTheServerItselfSaysSo) {
    constexpr auto notice = "does not know your account";
    Begin({.Level = 30});
    Spoil({ApiList::GetToken},
          {"Gateway", [](auto&, const auto&) { return HttpAnswer{404, "<html>No such page</html>"}; }});
    Game.Restart();
    LaunchIntoMenu(Game);
    Game.RunSeconds(10);
    EXPECT_FALSE(Driver::Shows(notice));

    Spoil({ApiList::GetToken}, {"EarlierServer", Refuse<404>});  // It has no words for that yet.
    Game.WaitUntil("the notice", [] { return Driver::Shows(notice); });
    Game.Server().Proxy = {};
    Game.WaitUntil("the account", [] { return !Driver::Shows(notice); }, 90);
    ExpectAgreementWithinAMinute();
}

// The server pays a mission, and nothing after the player's own state comes.
TEST_F(OneAccount, IsTakenOverWhole) {
    Begin({.Level = 12, .Missions = 1});
    Spoil({ApiList::GetOtherPlayerData}, {"Unavailable", Refuse<503>});
    ChangeOnServer([](auto& account) {
        account.Player->Gold += 10;
        account.Profile->FirstPlaceCount = 7;
    });
    Game.WaitUntil("the server's player", [gold = Player().Gold] { return Player().Gold == gold + 10; }, 60);
    Game.RunSeconds(1);
    Game.Server().Proxy = {};
    Game.WaitUntil("the rest", [] { return DataManagerStatic::ProfileFistPlaceCount() == 7; }, 60);
    ExpectAgreementWithinAMinute();
}

TEST_F(OneAccount, ShowsWhatAChestHeldWhoseAnswerWasLost) {
    Begin({.Level = 12, .Stages = 2, .IsMaxed = true});
    Spoil({ApiList::OpenChest}, Mishaps[0]);
    Play("allow-error chest\n stage 0 2\n play\n wait-finish\n wait NEXT\n tap NEXT\n wait CONTINUE\n tap CONTINUE");
    Game.RunSeconds(25);
    Game.Server().Proxy = {};
    ExpectAgreementWithinAMinute();
    Play("seconds 15\n load scene_Feature\n wait FlipCardsButton");
    ExpectAgreementWithinAMinute();
}

TEST_F(OneAccount, AsksLessAndLessOftenForWhatNeverComesWhileAMailStaysOpen) {
    Begin({.Level = 12, .IsWelcome = true});
    int fetches = 0;
    Game.Server().Proxy = [&](const HttpCall& call) {
        fetches += call.Route == ApiList::GetPlayerData;
        return call.Route == ApiList::GetRoutineTriggerAll ? HttpAnswer{.Status = 500} : Game.Server().Answer(call);
    };
    ApiManager::TappedCalls::NoteLostChange();
    Go({"Mail", "What is on this week"});
    Game.RunSeconds(300);
    EXPECT_TRUE(Driver::Shows("New rivals"));
    EXPECT_LT(fetches, 8);

    // What another device does is seen all the same.
    ChangeOnServer([](auto& account) { account.Player->Gold = 777; });
    Game.WaitUntil("the gold", [] { return Player().Gold == 777; }, 30);
    Game.Server().Proxy = {};
}

TEST_F(OneAccount, ShowsInOpenScreensWhatItHasBecome) {
    Begin({.Level = 30, .Gold = 10'000});
    menu::ShowProfileChangeName();
    Game.RunSeconds(1);
    EXPECT_TRUE(CanPress("FreeButton"));
    ChangeOnServer([](auto& account) { account.Player->ChangeNameTimes = 1; });
    ExpectAgreementWithinAMinute();
    Game.RunSeconds(1);
    EXPECT_FALSE(Driver::Visible("FreeButton"));
    EXPECT_TRUE(Driver::Visible("GoldButton"));
}

// The onlooker sees to the locks.
TEST_F(OneAccount, OpensWhatAnotherDeviceHasEarned) {
    Begin({.Level = 3});
    menu::ShowProfileLayer(QuorUtils::GetPlayerProfileData(), {});
    Game.RunSeconds(1);
    ChangeOnServer([](auto& account) {
        account.Player->Level = 30;
        account.Player->NickName = "Nadia";
        Rules::RefreshUnlockStatus(account.Player);
    });
    ExpectAgreementWithinAMinute();
    Game.RunSeconds(5);
    EXPECT_TRUE(Driver::Shows("Nadia"));
}

TEST_F(OneAccount, OpensOnTheMapWhatAnotherDeviceHasReached) {
    Begin({.Level = 30});
    const auto reachOnServer = [this](int stage) {
        ChangeOnServer([stage](auto& account) { test::PassStagesBefore(*account.Player, 0, stage); });
        ExpectAgreementWithinAMinute();
    };
    const auto openStages = [] {
        return std::ranges::count_if(Scenes::FindAll<menu::MatchItem>(), [](const auto& stage) {
            return stage->Data()->MatchState != services::MatchState::Locked;
        });
    };
    Play("tap Campaign\n seconds 1\n open ProfileLayer\n seconds 1\n back\n seconds 1");
    reachOnServer(1);
    EXPECT_EQ(openStages(), 2) << "after a way back to the map";
    Play("tap Home\n seconds 1");
    reachOnServer(2);
    Play("tap Campaign\n seconds 1");
    EXPECT_EQ(openStages(), 3) << "after a time elsewhere";
}

TEST_F(OneAccount, OffersNoLevelThatAnotherDeviceHasClaimed) {
    Begin({.Level = 3, .Exp = 5'000});
    Game.WaitUntil("the new level", [] { return !!Driver::Visible("LevelUpLayer"); });
    ChangeOnServer([](auto& account) {
        account.Player->Level = 30;
        account.Player->Exp = 0;
        Rules::RefreshUnlockStatus(account.Player);
    });
    ExpectAgreementWithinAMinute();
    Game.RunSeconds(2);
    EXPECT_FALSE(Driver::Visible("LevelUpLayer"));
}

TEST_F(OneAccount, LeavesWhatIsOpenAloneWhenNothingHasChanged) {
    Begin({.Level = 12, .Cash = 50'000});
    Go({"Garage", "DetailButton", "TuningToggle", "PartForSale"});
    EXPECT_TRUE(Driver::Visible("CashButton"));
    bool hasSettled = false;
    DataManagerStatic::LostChanges::OnSettled += [&] { hasSettled = true; };
    ApiManager::TappedCalls::NoteLostChange();
    Game.WaitUntil("the server's player", [&] { return hasSettled; });
    Game.RunSeconds(1);
    EXPECT_TRUE(Driver::Visible("CashButton"));
}

TEST_F(OneAccount, IsPaidOnceForATutorialWhoseRewardWaitsForATap) {
    Begin({.Level = 12});
    DataManagerStatic::OnCompleteGarageTutorialSection(1);
    Game.RunSeconds(1);
    ApiManager::TappedCalls::NoteLostChange();
    ExpectAgreementWithinAMinute();
    DataManagerStatic::RewardGarageTut(1);
    ExpectAgreement(Game);
}

TEST_F(OneAccount, IsPaidForATutorialsStepThatWasOnItsWayWhenThePlayerSkippedTheRest) {
    Begin({.Level = 12, .IsNovice = true});
    for (const double secondsToSkip : {0, 3}) {
        ChangeOnServer([](auto& account) {
            account.Player->TutorialGarageCompletes = nullptr;
            account.Player->AccessoryDatas = nullptr;
        });
        ExpectAgreementWithinAMinute();
        Game.Calls().Hold("CompleteGarageTutSection", 2);
        Game.Calls().Hold("SkipGarageTutorial", secondsToSkip);
        DataManagerStatic::OnCompleteGarageTutorialSection(1);
        Game.RunSeconds(0.5);
        DataManagerStatic::OnSkipGarageTutorial();
        Game.RunSeconds(5);
        ExpectAgreementWithinAMinute();
        EXPECT_EQ(Player().AccessoryDatas.Count(), 1) << secondsToSkip;
    }
}

TEST_F(OneAccount, HasItsShowroomThoughItsNameCameLate) {
    Game.StartServer();
    Play("offline\n rated\n start\n wait-scene Tutorial 60\n skip-tutorial\n follow-hands 5\n wait-scene GamePlay 60");
    Play("wait-scene GamePlayUI 60\n wait-gone LoadingScreen\n load scene_Feature\n wait StartMapButton 60");
    Play("seconds 3\n online");
    ExpectAgreementWithinAMinute();
    ChangeOnServer([](auto& account) {
        account.Player->Level = 30;
        account.AddCar(*CarHelper::GenerateCarDataByCarID(202));
        Rules::CompleteMenuTutorialsUpTo(*account.Player, EnumValues<MenuTutorialType>().back());
        Rules::RefreshUnlockStatus(account.Player);
    });
    ExpectAgreementWithinAMinute();
    Play("seconds 3\n back\n seconds 1\n home\n seconds 2\n tap Showroom\n seconds 1\n tap DownloadBtn");
    Play("wait DownloadSuccessBtn 60\n seconds 1\n tap DownloadSuccessBtn\n wait-text \"SELECT SEX\" 60");
    Play("tap OkButton\n wait-gone OkButton\n seconds 1\n tap-slot 2\n wait Boulder\n seconds 1\n tap Boulder");
    Play("tap EquipButton\n wait-gone EquipButton\n seconds 2\n agree");
    EXPECT_EQ(Player().AccountId, Config::Current().AccountID);
}

TEST_F(OneAccount, FindsItselfAgainAfterAStartWithoutANetwork) {
    Begin({.Level = 30, .Gold = 10'000});
    ChangeOnServer([](auto& account) { account.Player->Gold -= 1'000; });
    Game.Restart();
    Device::SetNetworkReachability(Reachability::None);
    LaunchIntoMenu(Game);
    EXPECT_EQ(Player().Gold, 10'000);
    Device::SetNetworkReachability(Reachability::Lan);
    ExpectAgreementWithinAMinute();
}

TEST_F(OneAccount, HearsOfAnotherDeviceWhileItIsIdleAndRightAfterAPause) {
    Begin({.Level = 30, .Gold = 10'000});
    Game.RunSeconds(2);
    ChangeOnServer([](auto& account) { account.Player->Gold -= 1'000; });
    ExpectAgreementWithinAMinute();

    Application::SetPaused(true);
    ChangeOnServer([](auto& account) { account.Player->Gold -= 1'000; });
    Application::SetPaused(false);
    Game.RunSeconds(5);
    EXPECT_EQ(Player().Gold, 8'000);
}

TEST_F(OneAccount, GoesBackWithAServerThatWasRestoredFromABackup) {
    Begin({.Level = 30, .Gold = 10'000});
    const auto yesterday = Game.Server().Store().Load(DataManagerStatic::AccountID());
    Game.SkipHours(24);
    Game.Restart();
    LaunchIntoMenu(Game);
    BuyChest();
    Game.RunSeconds(2);

    const auto restore = [&] {
        Game.Server().Store().Save(yesterday);
        Game.Server().Store().Run("UPDATE account_changes SET count = 1");
    };
    restore();
    ExpectAgreementWithinAMinute();
    BuyChest();
    Game.RunSeconds(2);
    Game.Restart();
    restore();
    LaunchIntoMenu(Game);
    ExpectAgreementWithinAMinute();
    EXPECT_EQ(Player().Gold, 10'000);
}

// A start takes over the server's player by itself, and leaves nothing to settle.
TEST_F(OneAccount, TellsAfterAStartWhatTheServerHasRefused) {
    Begin({.Level = 30, .Cash = 90'000});
    Device::SetNetworkReachability(Reachability::None);
    const auto car = Player().CarDatas.First();
    DataManagerStatic::UpgradeCar(New<UpgradeCarRequest>({car->InstanceID, car->Level + 1, PriceType::Cash}));
    Game.RunSeconds(1);
    ChangeOnServer([](auto& account) { account.Player->Cash = 0; });

    Game.Restart();
    LaunchIntoMenu(Game);
    EXPECT_TRUE(Driver::Shows("could not do everything"));
    ExpectAgreement(Game);
}

// The route may be gone, or the server may fail at the call each time.
TEST_F(OneAccount, IsNotHeldUpByACallThatCannotSucceed) {
    constexpr Mishap Faults[]{
        {"Gone",
         [](auto&, const auto&) {
             return HttpAnswer{.JsonText = HttpResponse<>(static_cast<ReturnCode>(501), nullptr, {}).ToJsonText()};
         }},
        {"Failing", Refuse<500>},
        {"ForbiddenOnTheWay", Refuse<403>},
        {"TooLargeOnTheWay", Refuse<413>},
        {"Lost", Mishaps[0].Spoil},
    };
    Begin({.Level = 30, .Cash = 90'000, .Gold = 10'000});
    for (const auto& fault : Faults) {
        SCOPED_TRACE(fault.Name);
        Spoil({ApiList::UpgradeCar}, fault);
        Device::SetNetworkReachability(Reachability::None);
        const auto car = Player().CarDatas.First();
        DataManagerStatic::UpgradeCar(New<UpgradeCarRequest>({car->InstanceID, car->Level + 1, PriceType::Cash}));
        BuyChest();
        Game.RunSeconds(1);
        Device::SetNetworkReachability(Reachability::Lan);
        bool isTold = false;
        for (int second = 0; second < 60; ++second) {
            Game.RunSeconds(1);
            isTold |= Driver::Shows("could not do everything");
        }
        EXPECT_TRUE(isTold);
        EXPECT_FALSE(LocalDatabaseManager::IsNeedUpdate());
        ExpectAgreement(Game);
    }
    Game.Server().Proxy = {};
}

}  // namespace
}  // namespace driver
