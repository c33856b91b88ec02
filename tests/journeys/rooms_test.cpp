// Custom rooms by taps: several games against the stand-in server, its matchmaker and its match servers.

#include <sstream>

#include <gtest/gtest.h>

#include "data/config/config_store.h"
#include "data/config/progression_queries.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "engine/json/json.h"
#include "engine/text/strings.h"
#include "standin/database.h"
#include "standin/game_server.h"
#include "tests/driver/account.h"
#include "tests/driver/conductor.h"

namespace driver {
namespace {

/// Three games, of which Ann's is in a room of her own and the others are at home.
class Rooms : public testing::Test {
protected:
    // The server starts first, then the players get equal accounts and go to the menu one by one.
    // Ann opens her room last, when Ben and Cy are already at home, and the tests count on it
    // being there.
    void SetUp() override {
        Games.StartServer();
        for (const char* const player : {"Ann", "Ben", "Cy"}) {
            Games.AddPlayer(player);
            constexpr int Level = 12;
            // One point short of the level's threshold: if that were 500, the player would have
            // 499, and the next point of experience would make a level due.
            const int justBelowTheNext = ConfigData::GetLevelUpRewardByLevel(Level)->Exp - 1;
            Games.GiveAccount(player, {.Level = Level, .Cars = {102}, .OnlineRaces = 5, .Exp = justBelowTheNext});
            Games.Do(player, "launch-menu");
            Games.Do(player, "watch");
        }
        Play(R"(
            as Ann tap PvpButton
            as Ann tap LobbyTab
            as Ann tap CreateRoomButton
            as Ann wait LobbyRoomLayer
            as Ann seconds 1
        )");
    }

    // Commands run in the order of the script across all players, so a step of one game can rely
    // on what another has just done.
    void Play(const char* script) {
        std::istringstream lines(script);
        RunConductorScript(Games, lines, "rooms");
    }
    // Needs Ben at home and Ann's room open to him, and returns with Ben inside the room.
    void JoinFromTheList() {
        Play(R"(
            as Ben tap PvpButton
            as Ben tap LobbyTab
            as Ben tap JoinButton
            as Ben wait LobbyRoomLayer
            as Ben seconds 1
        )");
    }
    /// What all in the room have of it, which has to be the same.
    std::string Room(const std::vector<std::string>& players) {
        // The second lets the last change reach all the games. The first player's printout is then
        // the measure for the others, so the list must not be empty; with a single player it only
        // fetches the text.
        Games.RunSeconds(1);
        const auto room = Games.Do(players.front(), "print-room");
        for (const auto& player : players) EXPECT_EQ(Games.Do(player, "print-room"), room) << player;
        return room;
    }

    // A new one for each test, so room numbers begin again at 1001.
    Conductor Games;
};

TEST_F(Rooms, ALineThatIsLostDuringAChangeOfTheCarLeadsHome) {
    // The latency rises just before the confirming tap, so it is the change of car that gets
    // stuck, and the 12 seconds give the line time to be lost. With the latency back at 0, Ann
    // taps on outside the room and must still find the Vesper.
    Play(R"(
        as Ann tap ChangeCarButton
        as Ann wait UpgradeCarLayer
        as Ann tap ChangeCarButton
        as Ann tap Vesper
        as Ann tap DetailButton
        as Ann wait EquipConfirmButton
        as Ann latency 5
        as Ann tap EquipConfirmButton
        as Ann seconds 12
        as Ann latency 0
        as Ann tap MoreButton
        as Ann expect VESPER
    )");
}

TEST_F(Rooms, FriendsMeetAndRaceTogetherMoreThanOnce) {
    JoinFromTheList();
    // Ben has come by the list and Cy comes by invitation, so both ways in are covered. The bot is
    // added and removed again, which leaves three seats taken. The last two waits make sure that
    // Ben's car and Cy's words have reached Ann before the printouts are compared.
    Play(R"(
        as Ann tap AddClientButton
        as Ann seconds 1
        as Ann tap WorldTabToggle
        as Ann tap InviteRow/InviteButton
        as Cy wait OkButton
        as Cy seconds 1
        as Cy tap OkButton
        as Cy wait LobbyRoomLayer
        as Ann tap CloseButton
        as Ann seconds 1
        as Ann tap SettingRoomButton
        as Ann seconds 1
        as Ann tap MapSelector
        as Ann tap "Sunset Coast"
        as Ann tap "Map 1-1"
        as Ann tap Choice/NumberOfLaps
        as Ann tap "1"
        as Ann tap SaveButton
        as Ben tap ChangeCarButton
        as Ben wait UpgradeCarLayer
        as Ben tap ChangeCarButton
        as Ben tap Vesper
        as Ben tap EquipButton
        as Ben wait UpgradeCarLayer
        as Ben seconds 1
        as Ben back
        as Ann tap AddBotButton
        as Ann wait BotInRoom
        as Ann tap BotInRoom
        as Ann seconds 1
        as Ann tap KickClientButton
        as Ann seconds 1
        as Cy room say "Ready when you are"
        as Ann wait-text Vesper
        as Ann wait-text "Ready when you are"
    )");
    // Seats follow the order of arrival: Ann 0, Ben 1, Cy 2. All three have the same name, so only
    // the seat and the owner mark tell them apart.
    EXPECT_EQ(Room({"Ann", "Ben", "Cy"}),
              "1001 'RacerNo1' Waiting false\n"
              "0 player RacerNo1 NotReady owner\n"
              "1 player RacerNo1 NotReady\n"
              "2 player RacerNo1 NotReady\n"
              "RacerNo1: Ready when you are\n");

    // Kept apart because it is played twice. The guests get ready first, and the second after that
    // lets Ann's game hear of it before she starts.
    const char* const start = R"(
        as Ben tap ReadyButton
        as Cy tap ReadyButton
        as Ann seconds 1
        as Ann tap StartGameButton
        as Ann seconds 1
        as Ann tap OkButton
        as Ann wait-scene GamePlay 60
    )";
    Play(start);
    // The three games race at once, so the waits for the end are long. Afterwards everyone has to
    // be back in the room without joining it again.
    Play(R"(
        as Ann play
        as Ben play
        as Cy play
        as Ann wait-text "TAP TO CONTINUE" 200
        as Ben wait-text "TAP TO CONTINUE" 200
        as Cy wait-text "TAP TO CONTINUE" 200
        as Ann read-results
        as Ben read-results
        as Cy read-results
        as Ann wait LobbyRoomLayer
        as Ben wait LobbyRoomLayer
        as Cy wait LobbyRoomLayer
        agree Ann
        agree Ben
    )");
    // Being ready does not outlast a race, so the second start needs the guests' taps again.
    EXPECT_NE(Room({"Ann", "Ben", "Cy"}).find("2 player RacerNo1 NotReady"), std::string::npos);
    Play(start);
}

TEST_F(Rooms, GoOnWithoutThoseWhoHaveGone) {
    JoinFromTheList();
    // Cy comes in by number this time. Once removed, Cy opens a room at once, which shows that the
    // old seat no longer holds him, and takes the number 1002. When Ann goes back, StartGameButton
    // turning up for Ben is the sign that the room is now his.
    Play(R"(
        as Cy tap PvpButton
        as Cy tap LobbyTab
        as Cy tap JoinRoomArea
        as Cy type 1001
        as Cy tap JoinRoomButton
        as Cy wait LobbyRoomLayer
        as Ann seconds 1
        as Ann tap Slots/Slot/ClientInRoom
        as Ann seconds 1
        as Ann tap KickClientButton
        as Cy wait-text "The owner has removed you from the room."
        as Cy seconds 1
        as Cy tap OkButton
        as Cy tap CreateRoomButton
        as Cy wait LobbyRoomLayer
        as Ann back
        as Ben wait StartGameButton
        as Ann wait LobbyTab
        as Ann seconds 1
        as Ann back
        as Ann wait PvpButton
    )");
    // The room keeps its number when its owner leaves, and Ben moves up from seat 1 to seat 0.
    EXPECT_EQ(Room({"Ben"}),
              "1001 'RacerNo1' Waiting false\n"
              "0 player RacerNo1 NotReady owner\n");

    // The matchmaking server is out of Ben's reach for a while, which ends his room.
    Play(R"(
        as Ben tap SettingRoomButton
        as Ben blackout 8
        as Ben wait PvpButton
        as Ben seconds 4
        as Ben tap PvpButton
        as Ben tap LobbyTab
        as Ben tap CreateRoomButton
        as Ben wait LobbyRoomLayer
    )");
    // Numbers are not given out twice: 1001 was Ann's room and 1002 Cy's, so Ben's new one is
    // 1003.
    EXPECT_EQ(Room({"Ben"}),
              "1003 'RacerNo1' Waiting false\n"
              "0 player RacerNo1 NotReady owner\n");
}

// Ben loses the race for good, Cy leaves it, and Ann loses the line on the way back. All are free to play on.
TEST_F(Rooms, KeepNoSeatForARacerWhoDoesNotComeBack) {
    JoinFromTheList();
    // Nobody taps ReadyButton, yet the race takes Ben and Cy along, as the two wait-start lines
    // check. Ben's errors are announced before the blackout that causes them. Ann's blackout has
    // no length and lasts until her network line, after the notice has been seen.
    Play(R"(
        as Cy tap PvpButton
        as Cy tap LobbyTab
        as Cy tap JoinButton
        as Cy wait LobbyRoomLayer
        as Ann seconds 1
        as Ann tap StartGameButton
        as Ann seconds 1
        as Ann tap OkButton
        as Ann wait-scene GamePlay 60
        as Ben wait-start
        as Cy wait-start
        as Ben expect-error "DISCONNECTED BY TIMEOUT"
        as Ben expect-error "Ping failed"
        as Ben expect-error "Reconnect failed"
        as Ben expect-error "Return Menu"
        as Ben blackout 30
        as Ben tap PvpButton
        as Ben tap LobbyTab
        as Ben tap CreateRoomButton
        as Ben wait LobbyRoomLayer
        as Cy tap PauseButton
        as Cy seconds 1
        as Cy tap LeaveButton
        as Cy tap CreateRoomButton
        as Cy wait LobbyRoomLayer
        as Ann play
        as Ann wait-text "TAP TO CONTINUE" 200
        as Ann tap CutSceneLayer
        as Ann tap ContinueBtn
        as Ann wait-scene scene_Feature
        as Ann blackout
        as Ann wait-text "The connection to the races has been lost"
        as Ann network 0 0 0
        as Ann seconds 4
        as Ann tap PvpButton
        as Ann tap LobbyTab
        as Ann tap CreateRoomButton
        as Ann wait LobbyRoomLayer
    )");
    // The number is left out of the comparison. The owner's line has to follow the heading
    // directly, so the player sits in seat 0 of a new room.
    for (const auto* const player : {"Ann", "Ben", "Cy"})
        EXPECT_NE(Room({player}).find("Waiting false\n0 player RacerNo1 NotReady owner\n"), std::string::npos);
}

// A room's race gives no experience, but a level may be due since before it.
TEST_F(Rooms, AreLeftByWhoeverHasALevelToCelebrate) {
    Play("as Ben play-store 4");
    // Stops the test here if no level is due, since Ben would otherwise wait for a ButtonNoThanks
    // that does not come.
    ASSERT_NE(Games.Do("Ben", "print-state").find("\"IsUpLevel\":true"), std::string::npos);
    JoinFromTheList();
    // The same race ends in two ways: Ann returns to the room, while Ben gets the celebration
    // instead. That he can then open a room of his own shows that his old seat is free.
    Play(R"(
        as Ann tap StartGameButton
        as Ann seconds 1
        as Ann tap OkButton
        as Ann wait-scene GamePlay 60
        as Ann play
        as Ben play
        as Ann wait-text "TAP TO CONTINUE" 200
        as Ben wait-text "TAP TO CONTINUE" 200
        as Ann read-results
        as Ben read-results
        as Ann wait LobbyRoomLayer
        as Ben wait ButtonNoThanks
        as Ben seconds 1
        as Ben tap ButtonNoThanks
        as Ben tap PvpButton
        as Ben tap LobbyTab
        as Ben tap CreateRoomButton
        as Ben wait LobbyRoomLayer
    )");
}

TEST_F(Rooms, LetAnInvitedPlayerGoHomeWhenTheMatchmakerIsLost) {
    JoinFromTheList();
    // Cy's network is changed before he accepts and goes dark 1.5 seconds later, so the line
    // breaks between accepting and arriving; the script never sees him in the room. Reaching
    // RankSection at the end shows that the broken attempt does not block the next.
    Play(R"(
        as Ann tap AddClientButton
        as Ann seconds 1
        as Ann tap WorldTabToggle
        as Ann tap InviteRow/InviteButton
        as Cy wait OkButton
        as Cy seconds 1
        as Cy network 300 0 0
        as Cy tap OkButton
        as Cy seconds 1.5
        as Cy blackout
        as Cy wait-text "The connection to the races has been lost"
        as Cy network 0 0 0
        as Cy wait PvpButton
        as Cy seconds 4
        as Cy tap PvpButton
        as Cy wait RankSection
    )");
}

TEST_F(Rooms, RefuseWithANoticeAndLeaveTheNextAttemptFree) {
    // The three seconds after a notice let it pass, so the next wait finds a new one. Ann and four
    // bots make 5/5, which refuses Ben as full. One bot then has to go, or the room would still be
    // full rather than private. Ben refreshes before Ann makes the room private, so his list still
    // offers the JoinButton he taps. The last join succeeds, which shows that no refusal lingers.
    Play(R"(
        as Ben tap PvpButton
        as Ben tap LobbyTab
        as Ben wait-text "New race"  # Else this news may take the answer's place.
        as Ben seconds 3
        as Ben tap JoinRoomArea
        as Ben type 1999
        as Ben tap JoinRoomButton
        as Ben wait-text "You can't join this room"
        as Ben seconds 3

        as Ann tap AddBotButton
        as Ann seconds 1
        as Ann tap AddBotButton
        as Ann seconds 1
        as Ann tap AddBotButton
        as Ann seconds 1
        as Ann tap AddBotButton
        as Ann seconds 1
        as Ben tap JoinButton
        as Ben wait-text "The room is full"
        as Ben wait-text 5/5
        as Ben seconds 3

        as Ann tap BotInRoom
        as Ann seconds 1
        as Ann tap KickClientButton
        as Ann seconds 1
        as Ben tap RefreshButton
        as Ann tap SettingRoomButton
        as Ann seconds 1
        as Ann tap PRIVATE
        as Ann tap SaveButton
        as Ann seconds 1
        as Ben tap JoinButton
        as Ben wait-text "The room is private"
        as Ben seconds 3

        as Ann tap SettingRoomButton
        as Ann seconds 1
        as Ann tap PUBLIC
        as Ann tap SaveButton
        as Ann seconds 1
        as Ben tap RefreshButton
        as Ben tap JoinButton
        as Ben wait LobbyRoomLayer
    )");
}

TEST_F(Rooms, AreOutOfReachOfAnOldGameAndOfASecondDevice) {
    // A reference, so that the exchange changes the configuration itself and not a copy.
    auto& version = ConfigData::GetConfigData()->BattleConfig->PvPConfig->MultiPlayVersion;
    const auto current = std::exchange(version, "newer");
    Play(R"(
        as Ben tap PvpButton
        as Ben wait-text "There is a newer version of the game. Start the game again"
        as Ben seconds 1
        as Ben tap CloseButton
        as Ben seconds 1
    )");
    // Put back before Ben joins, as he would be turned away again at PvpButton.
    version = current;
    JoinFromTheList();

    // Dan has signed in with Ann's account.
    Games.AddPlayer("Dan");
    auto& accounts = Games.Server().Store();
    const auto ann = Json::Parse(Games.Do("Ann", "print-state"))["Player"]["AccountId"].AsText();
    // Has to come before Dan's first launch, so that his device signs in to Ann's account. The
    // printed device id is trimmed because it has to match exactly.
    accounts.Link(Strings::Trim(Games.Do("Dan", "print-device")), accounts.Load(ann)->Id());
    // Dan is refused while Ann's game is running. Once it is killed and ten seconds have passed,
    // the same tap lets him in.
    Play(R"(
        as Dan launch-menu
        as Dan tap PvpButton
        as Dan wait-text "YOU ARE RACING ON ANOTHER DEVICE"
        kill Ann
        as Dan seconds 10
        as Dan tap PvpButton
        as Dan wait LobbyTab
    )");
}

}  // namespace
}  // namespace driver
