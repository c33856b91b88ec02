/*
 * Plays two games, Ann's and Ben's, against one server by scripts in which each step names the
 * player who takes it. What one of them writes is awaited on the other's screen, so a test passes
 * only if the message has gone the whole way. The steps build on each other: messages, blocks and
 * open tabs from earlier lines are still there for the later ones.
 */
#include <fmt/core.h>
#include <gtest/gtest.h>

#include "tests/driver/conductor.h"

namespace driver {
namespace {

// Both have the chat open when this ends, so a test can add its own lines and write at once. Ann's
// account and game have to exist before any line that speaks for her.
const std::string BothInTheChat = R"(
        server
        player Ann
        player Ben
        account Ann 10
        account Ben 10
        as Ann launch-menu
        as Ben launch-menu
        as Ann tap Chat
        as Ben tap Chat
        as Ann seconds 1
    )";

TEST(ChatJourney, WhatOnePlayerWritesReachesTheOtherUntilTheyBlockThem) {
    // The first greeting serves three times: it arrives, goes when Ben blocks Ann and comes back
    // when he unblocks her, together with what she wrote meanwhile. Before Ben is checked for the
    // absence of her question, Ann waits to see it herself, as otherwise the check could come
    // before the message was sent. Typing 77 adds to the name in the field, which makes
    // RacerNo177.
    Conduct(BothInTheChat + R"(
        as Ann tap InputField
        as Ann type "Hello from Ann"
        as Ann tap SendButton
        as Ben wait-text "Hello from Ann"

        # An emote plays at the other end too.
        as Ann tap EmotesButton
        as Ann tap BasisPack
        as Ann tap Emote_1
        as Ben wait Stage/Emote_1

        # A new name shows in the messages that Ben is looking at.
        as Ann tap CloseButton
        as Ann tap ProfileBlock
        as Ann seconds 1
        as Ann tap Edit
        as Ann tap ChangeName
        as Ann seconds 1
        as Ann tap NameField
        as Ann type 77
        as Ann tap FreeButton
        as Ben wait-text RacerNo177
        as Ann seconds 3
        as Ann back
        as Ann seconds 1
        as Ann tap Chat
        as Ann seconds 1

        as Ben tap Face/Avatar
        as Ben seconds 1
        as Ben tap BlockButton
        as Ben seconds 1
        as Ben tap OkButton
        as Ben wait-gone "Hello from Ann"
        as Ann tap InputField
        as Ann type "Can you hear me?"
        as Ann tap SendButton
        as Ann wait-text "Can you hear me?"
        as Ben seconds 1
        as Ben expect-no "Can you hear me?"

        as Ben tap CloseButton
        as Ben tap MoreButton
        as Ben tap Friends
        as Ben seconds 1
        as Ben tap Blocked
        as Ben seconds 1
        as Ben tap UnBlock
        as Ben seconds 1
        as Ben tap OkButton
        as Ben seconds 1
        as Ben back
        as Ben seconds 1
        as Ben back
        as Ben seconds 1
        as Ben tap Chat
        as Ben wait-text "Hello from Ann"
        as Ben wait-text "Can you hear me?"

        # The link comes back by itself, for the one who has lost it and for both.
        as Ann blackout 8
        as Ann seconds 6
        as Ann tap InputField
        as Ann type "Lost you there"
        as Ann tap SendButton
        as Ben wait-text "Lost you there"

        # Nor is anything missed when the device is offline for so short a time that the link lives on.
        as Ann offline
        as Ben tap InputField
        as Ben type "Still there?"
        as Ben tap SendButton
        as Ben wait-text "Still there?"
        as Ann online
        as Ann wait-text "Still there?"
    )");
}

TEST(ChatJourney, ARoomHasAChatOfItsOwnThatMarksWhatIsUnread) {
    // Ben joins by number, so Ann has to create her room first, and it has to be the first on a
    // new server to be 1001. The mark appears while she looks at the world chat and goes when she
    // opens the room. At the end the wait of 0 seconds allows no mark even for a moment, after
    // Ben's message has had a second to arrive.
    Conduct(R"(
        server
        player Ann
        player Ben
        account Ann 30 races 60
        account Ben 30 races 60
        as Ann launch-menu
        as Ben launch-menu
        as Ann connect
        as Ben connect
        as Ann room create
        as Ann seconds 2
        as Ben room join 1001
        as Ben seconds 2
        as Ann tap ChatPreview
        as Ann seconds 1
        as Ann tap InputField
        as Ann type "Ready when you are"
        as Ann tap SendButton
        as Ben wait-text "Ready when you are"

        as Ann tap World
        as Ann wait-gone "Ready when you are"
        as Ben tap ChatPreview
        as Ben seconds 1
        as Ben tap InputField
        as Ben type "Coming"
        as Ben tap SendButton
        as Ann wait ChatNotificationNode
        as Ann tap Room
        as Ann wait-text "Coming"
        as Ann wait-gone ChatNotificationNode

        as Ann tap CloseButton
        as Ann seconds 1
        as Ben tap InputField
        as Ben type "Where are you?"
        as Ben tap SendButton
        as Ann wait-text "Where are you?"
        as Ann tap ChatPreview
        as Ann seconds 1
        as Ann expect "Coming"
        as Ann wait-gone ChatNotificationNode

        # Whom she blocks marks nothing.
        as Ann tap Face/Avatar
        as Ann seconds 1
        as Ann tap BlockButton
        as Ann seconds 1
        as Ann tap OkButton
        as Ann wait-gone "Coming"
        as Ann tap World
        as Ben tap InputField
        as Ben type "Answer me"
        as Ben tap SendButton
        as Ben wait-text "Answer me"
        as Ben seconds 1
        as Ann wait-gone ChatNotificationNode 0
    )");
}

TEST(ChatJourney, WhatIsWrittenTooFastWaitsInTheLine) {
    std::string script = BothInTheChat;
    // Each number is a single word and so needs no quotation marks in the script. The lines follow
    // without pauses, which is what makes the sending too fast.
    for (const char* number : {"One", "Two", "Three", "Four", "Five", "Six"})
        script += fmt::format("as Ann tap InputField\nas Ann type {}\nas Ann tap SendButton\n", number);
    // Five messages go through and the sixth is held back, but its text stays in the input field.
    // After six seconds one more tap sends it, with nothing typed again.
    Conduct(script + R"(
        as Ann wait-text "Not so fast!"
        as Ben wait-text Five
        as Ann seconds 6
        as Ann tap SendButton
        as Ben wait-text Six
    )");
}

}  // namespace
}  // namespace driver
