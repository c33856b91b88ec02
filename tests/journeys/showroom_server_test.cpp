/*
 * Checks that a showroom survives a server that is silent or refuses: nothing is charged, and the
 * same step works afterwards. The proxy set up for the game looks at Failure on each call, so a
 * test switches the server off and on by that one field. Try is the core: it runs its commands
 * under both failures, compares the stored account before and after, and then runs them once more
 * in earnest. The steps of a test build on each other, since each Try leaves its effect to the
 * next.
 */
#include <optional>
#include <sstream>

#include <gtest/gtest.h>

#include "data/device/config.h"
#include "data/records/api/http_response.h"
#include "data/records/player/player_data.h"
#include "data/records/showroom/showroom_data.h"
#include "data/rules/showroom/income.h"
#include "standin/game_server.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/script.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

// Silence stands for a server that cannot be reached, while Refusal is a proper answer whose code
// says no. The game treats them differently, as Try shows.
const standin::HttpAnswer Silence{.Status = 502};
const standin::HttpAnswer Refusal{.JsonText = HttpResponse<>(ReturnCode::NotAllowed, nullptr, {}).ToJsonText()};

/// In a showroom of the player's own, with a server that can fail.
class ShowRoomWithoutServer : public testing::Test {
protected:
    ShowRoomWithoutServer() { Log::SetLevel(LogLevel::Silent); }
    void SetUp() override {
        BeginWithAccount(Game, {.Level = 30, .Gold = 500, .ShowRoomMoney = 9000, .Cars = {201}, .IsWelcome = true});
        Game.Server().Proxy = [this](const standin::HttpCall& call) {
            return Failure ? *Failure : Game.Server().Answer(call);
        };
        LaunchIntoMenu(Game);
        Do("tap MoreButton\n seconds 1\n tap Showroom\n wait OkButton 60\n wait-gone LoadingScreen\n seconds 1");
    }
    void TearDown() override { Game.Finish(); }

    void Do(const std::string& commands) {
        std::istringstream script(commands);
        RunScript(Game, script, "journey");
    }
    // The whole account as text, so that one comparison covers money, cars, slots and the rest.
    std::string Account() {
        auto& store = Game.Server().Store();
        const auto account = store.Load(store.AccountsOf(Config::Current().DeviceId).front());
        // The server notes only at the next call that a time is over.
        if (account->ShowRoom) Rules::EndShowRoomPeriods(*account->ShowRoom, DateTime::UtcNow());
        return ToJson(account);
    }

    /// Until the game has noticed it too. Before that, each touch would bring a notice.
    void Recover() {
        Failure.reset();
        Game.RunSeconds(15);
    }

    /// In vain while the server is silent or refuses, and then to some effect. Each time, the player can go on.
    void Try(const std::string& commands) {
        SCOPED_TRACE(commands);
        // One snapshot serves both failures, so the second is also measured against the state
        // before the first.
        const auto before = Account();
        // Pointers, so that the loop can tell by address which failure it is trying.
        for (const auto* failure : {&Silence, &Refusal}) {
            Failure = *failure;
            Do(commands);
            if (failure == &Silence) {  // The game asks again for a while, and then gives up.
                Do("wait PopupNoInternetLayer\n seconds 1\n tap PopupNoInternetLayer/CloseButton");
            }
            Game.RunSeconds(5);
            Recover();
            EXPECT_EQ(Account(), before);
            ExpectAgreement(Game);
        }

        Do(commands + "\n seconds 3");
        // If the commands did nothing at all, the two checks above would hold as well. This one
        // proves that they have an effect.
        EXPECT_NE(Account(), before);
        ExpectAgreement(Game);
    }

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}}};
    std::optional<standin::HttpAnswer> Failure;
};

// Commands given to Try are played three times and must find their button each time, so whatever
// opens or closes a panel around them goes through Do.
TEST_F(ShowRoomWithoutServer, NothingIsChargedOrMovedAndTheNextAttemptWorks) {
    Try("tap OkButton");
    Try("tap-slot 0\n seconds 1\n tap Bison\n tap EquipButton\n wait-gone EquipButton");
    Do("tap IncomeButton\n seconds 1");
    Try("tap ActiveAll");
    Try("tap GoldBlock/ActiveButton");
    // Gives the periods started above time to earn, so that there is something to claim.
    Game.SkipHours(2);
    Try("tap ClaimAll");
    Do("tap OkBtn\n seconds 3");
    Try("tap GoldBlock/ClaimButton");
    Do("tap OkBtn\n seconds 3\n tap IncomePanel/CloseButton\n tap ShopButton\n seconds 1");
    Try("tap LevelButton");
    Try("tap LevelButton");
    Try("tap FloorButton");
    Do("tap SlotTab\n seconds 1");
    Try("tap UnlockButton");
    Do("tap Car\n seconds 1");
    Try("tap UnequipButton");
    Do("tap SelectCarPanel/CloseButton\n seconds 1\n tap PackTab\n seconds 1");
    Try("tap Silver/BuyBtn");
}

TEST_F(ShowRoomWithoutServer, AVisitThatFailsLeavesThePlayerWhereTheyAre) {
    Try("tap OkButton");
    Failure = Silence;
    Do("tap RankingButton\n wait-text \"needs a connection\"");
    Recover();
    Do("tap RankPanel/CloseButton\n seconds 1\n tap RankingButton\n seconds 1\n tap Bruno\n seconds 1");
    // The failure begins with the ranking already open. The visit itself must fail, and RacerNo1
    // must still be on the screen after it.
    Failure = Silence;
    Do("tap EnterShowRoom\n wait-text \"cannot be reached\"\n expect RacerNo1");
    Recover();
    Do("tap Bruno\n tap EnterShowRoom\n wait CollectingButton 60\n wait-gone LoadingScreen\n tap CollectingButton\n "
       "seconds 1");
    Try("tap CollectButton");
    Do("tap OkBtn\n seconds 3\n tap CollectPanel/CloseButton");
    Do("tap VisitorsShopButton\n seconds 1");
    Try("tap Silver/BuyBtn");
    Do("tap \"FLIP ALL\"\n seconds 3\n tap CONTINUE\n seconds 1\n tap ShopPanel/CloseButton\n seconds 1");
    Failure = Silence;  // The way back needs no server.
    Do("tap BackButton\n wait RankingButton 60\n wait-gone LoadingScreen\n seconds 3\n expect RacerNo1");
}

}  // namespace
}  // namespace driver
