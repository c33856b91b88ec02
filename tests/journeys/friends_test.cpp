/*
 * Plays friendship between two games on one server, from search and request through chat and
 * emotes to blocking and deletion. The longer journeys are single scripts. Where a test has to
 * reach into the server's store between steps, it keeps one Conductor and feeds it scripts piece
 * by piece, so that players, screens and accounts carry over from one piece to the next. Red dots
 * are the recurring check: they have to appear with news, survive a restart and go once the news
 * is read or the friend is lost.
 */
#include <sstream>

#include <gtest/gtest.h>

#include "standin/game_server.h"
#include "standin/relations.h"
#include "tests/driver/conductor.h"

namespace driver {
namespace {

TEST(FriendsJourney, TwoPlayersMeetChatAndPart) {
    // Both games stay open throughout, so each change has to reach the other player's screen
    // without a restart. The order matters: Bob searches for No177, which exists only after Ann
    // has changed her name, and chat opens only after she accepts him.
    Conduct(R"(
        server
        player Ann
        account Ann 12 gold 500
        as Ann watch
        as Ann launch-menu
        player Bob
        account Bob 12
        as Bob watch
        as Bob launch-menu
        as Ann tap ProfileBlock
        seconds 1
        as Ann tap Edit
        as Ann tap ChangeName
        seconds 1
        as Ann tap NameField
        as Ann type 77
        as Ann tap FreeButton
        as Ann wait-text RacerNo177
        seconds 3
        as Ann back
        seconds 1

        # Bob finds Ann by her new name, and she is asked wherever she is.
        as Bob tap MoreButton
        seconds 1
        as Bob tap Friends
        seconds 1
        as Bob tap SearchTab
        seconds 1
        as Bob tap Search
        as Bob type No177
        as Bob tap SearchButton
        seconds 1
        as Bob tap AddFriend
        as Bob wait-text "Friend request sent"
        as Ann wait-text "wants to be your friend"
        seconds 1
        as Ann tap ACCEPT
        seconds 3
        as Bob tap FriendsTab
        as Bob wait-text RacerNo177
        as Bob tap Chat
        seconds 1
        as Bob tap InputField
        as Bob type "Racing <i>now</i>?"
        as Bob tap SendButton
        seconds 2

        # A red dot leads her to what he has written, and goes with it.
        as Ann wait MoreDot
        as Ann tap MoreButton
        seconds 1
        as Ann tap Friends
        seconds 1
        as Ann wait ChatDot
        as Ann tap Chat
        seconds 1
        as Ann expect "Racing <i>now</i>?"
        as Ann tap EmotesButton
        seconds 1
        as Ann tap BasisPack
        seconds 1
        as Ann tap Emote_2
        as Bob wait Stage/Emote_2
        seconds 2
        as Ann back
        seconds 1
        as Ann wait-gone ChatDot
        as Ann wait-gone FriendsDot
        as Bob tap InputField
        as Bob type "Second"
        as Bob tap SendButton
        as Ann wait ChatDot
        as Ann tap Chat
        seconds 1
        as Ann expect Second

        # His new name reaches the open chat.
        as Bob back
        seconds 1
        as Bob back
        seconds 1
        as Bob tap ProfileBlock
        seconds 1
        as Bob tap Edit
        as Bob tap ChangeName
        seconds 1
        as Bob tap NameField
        as Bob type 88
        as Bob tap FreeButton
        as Bob wait-text RacerNo188
        as Ann wait-text RacerNo188
        seconds 3
        as Bob back
        seconds 1

        # When she blocks him, the chat closes for both.
        as Ann tap ChatButton
        seconds 1
        as Ann expect Online
        as Ann tap Chat
        seconds 1
        as Ann tap Avatar
        seconds 1
        as Bob tap MoreButton
        seconds 1
        as Bob tap Friends
        seconds 1
        as Bob tap Chat
        seconds 1
        as Bob wait SendButton
        as Ann tap Block
        seconds 1
        as Ann tap OkButton
        seconds 2
        as Bob wait-gone SendButton
        seconds 1
        as Bob wait-text "Friends: 0 of 50"
        as Ann wait-text "Friends: 0 of 50"
        as Ann tap Blocked
        seconds 1
        as Ann tap UnBlock
        seconds 1
        as Ann tap OkButton
        as Ann wait-text "Nobody is blocked"
    )");
}

TEST(FriendsJourney, TheQuickChatOfTheNextRaceHasTheChosenEmotes) {
    // Slot1 first receives Emote_5 and then, through the exchange, Emote_3. The drag of the knob
    // in the race has to bring up Emote_3; Emote_5 would mean that the exchange never reached the
    // race.
    Conduct(R"(
        server
        player Ann
        account Ann 12 races 4 gold 500
        as Ann launch-menu
        as Ann tap ProfileBlock
        seconds 1
        as Ann tap Change
        seconds 1

        # One is bought for the first slot, and changes places with that of the third.
        as Ann tap Emotes/Cells/Emote_5
        as Ann tap GoldButton
        seconds 3
        as Ann tap Slots/Slot1
        as Ann wait Slot1/Container/Emote_5
        seconds 2
        as Ann tap Slots/Slot1
        seconds 1
        as Ann tap Emotes/Cells/Emote_3
        seconds 2
        as Ann back
        seconds 1
        as Ann back
        seconds 1
        as Ann tap PvpButton
        as Ann tap PlayRankButton
        as Ann wait FindMatchButton
        as Ann seconds 1
        as Ann tap FindMatchButton
        as Ann wait-scene GamePlay 60
        as Ann wait-start
        as Ann drag Knob 0.9,0.55 0.3
        as Ann wait Emote_3
    )");
}

TEST(FriendsJourney, RequestsThatCrossMakeFriendsUntilOneOfThemIsDeleted) {
    Conductor conductor;
    // Every call goes on with the same conductor, so a piece of script finds the games just as the
    // previous one left them.
    const auto play = [&](const std::string& script) {
        std::istringstream lines(script);
        RunConductorScript(conductor, lines, "crossed requests");
    };
    play(R"(
        server
        player Ann
        player Bob
        account Ann 12
        account Bob 12
        as Ann launch-menu
        as Bob launch-menu
    )");
    // Each player is brought to the point where one tap sends the request. Only then can the two
    // requests be sent so close together that they cross. The names end in a space because the
    // command follows directly.
    for (const std::string who : {"as Ann ", "as Bob "}) {
        play(who + "go MoreButton Friends SearchTab Search");
        play(who + "type Racer");
        play(who + "tap SearchButton");
        play(who + "wait AddFriend");
    }
    // Word of Ann's request reaches Bob after he has asked her.
    play(R"(
        as Bob network 1500 0 0
        as Ann tap AddFriend
        as Bob tap AddFriend
        seconds 4
        as Bob network 0 0 0
        as Ann tap FriendsTab
        as Bob tap FriendsTab
        as Ann wait-text "Friends: 1 of 50"
        as Bob wait-text "Friends: 1 of 50"
        as Ann wait-gone RequestsDot 0
        as Bob wait-gone RequestsDot 0
    )");
    // The id is fetched first, as the account it belongs to is deleted two lines below.
    const auto ann = conductor.AccountOf("Ann")->Id();
    // The friendship is ended before the account goes, so that it is not left pointing to nobody.
    // Bob's open list then has to fall to 0 of 50 by itself, and his dot must not remain.
    standin::Relations::EndAll(conductor.Server().Store(), ann);
    conductor.Server().Store().Delete(ann);
    play(R"(
        as Bob wait-text "Friends: 0 of 50"
        as Bob back
        seconds 1
        as Bob wait-gone MoreDot 0
    )");
}

// Ann's game starts anew before each look at her dot, as it does after a race.
TEST(FriendsJourney, ADotOutlastsTheGameUntilTheMessageIsReadOrTheFriendIsGone) {
    Conductor conductor;
    // The steps below are strings chosen in a loop, so each is run on its own against the same two
    // players.
    const auto play = [&](const std::string& script) {
        std::istringstream lines(script);
        RunConductorScript(conductor, lines, "unread messages");
    };
    play(R"(
        server
        player Ann
        player Bob
        account Ann 12
        account Bob 12
    )");
    const auto ann = conductor.AccountOf("Ann")->Id().Str(), bob = conductor.AccountOf("Bob")->Id().Str();
    // Ann asks and Bob accepts, hence the swapped arguments. Doing this in the store before either
    // game is launched spares the test the whole way through search and request.
    standin::Relations::Ask(conductor.Server().Store(), ann, bob);
    standin::Relations::Accept(conductor.Server().Store(), bob, ann);
    play(R"(
        as Bob launch-menu
        as Bob tap MoreButton
        seconds 1
        as Bob tap Friends
        seconds 1
        as Bob tap Chat
    )");

    // This relies on Bob still being in the chat with Ann, where the script above leaves him. He
    // stays there through all the steps, while only Ann's game restarts.
    const char* const write = R"(
        as Bob tap InputField
        as Bob type Hello
        as Bob tap SendButton
        seconds 1
    )";
    // This starts from the menu's main screen, to which each restart returns Ann. Waiting for the
    // text ensures that the message has really been shown before her game is killed.
    const char* const read = R"(
        as Ann tap MoreButton
        seconds 1
        as Ann tap Friends
        seconds 1
        as Ann tap Chat
        as Ann wait-text Hello
    )";
    struct Step {
        const char* Happens;
        // Whether the dot has to be there after the step and the restart that follows it.
        bool IsUnread;
    };
    // An empty step is a restart alone. After a message it shows that the dot outlasts the game,
    // and after reading, that it does not come back. The last step leaves a message unread on
    // purpose, since the closing script needs a dot to take away.
    for (const auto& [happens, isUnread] : {Step{"", false},
                                            {write, true},
                                            {"", true},
                                            {read, false},
                                            {write, true},
                                            {read, false},
                                            {"", false},
                                            {write, true}}) {
        SCOPED_TRACE(happens);
        play(happens);
        // The game is killed right after the step, so the dot can only come from what the device
        // or the server has kept.
        conductor.Kill("Ann");
        play("player Ann\nas Ann launch-menu\nseconds 2");
        // The 0 allows no waiting. After the two seconds above the dot has to be right already,
        // and one that appears or vanishes late counts as a failure.
        play(isUnread ? "as Ann wait MoreDot 0" : "as Ann wait-gone MoreDot 0");
    }

    // Whoever is no friend any more takes the dots along, also while she looks at them.
    play(R"(
        as Ann tap MoreButton
        seconds 1
        as Ann tap Friends
        as Ann wait FriendsDot
        as Bob back
        as Bob seconds 1
        as Bob tap Rows/Avatar
        as Bob seconds 1
        as Bob tap BlockButton
        as Bob seconds 1
        as Bob tap OkButton
        as Ann wait-text "Friends: 0 of 50"
        as Ann wait-gone FriendsDot
        as Ann back
        as Ann wait-gone MoreDot
    )");
}

}  // namespace
}  // namespace driver
