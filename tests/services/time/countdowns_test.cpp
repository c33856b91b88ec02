/*
 * Checks how remaining time is written and how the two kinds of countdown run. CountDownTask
 * reports texts and its end through callbacks and can be cancelled by a token.
 * CountDownTimeRoutine runs on a label, writes to it in steps and can be capped. Both take their
 * end as a time on the server clock.
 */
#include "services/time/countdowns.h"

#include "services/time/server_clock.h"
#include "tests/support/content/gui_test.h"

namespace services {
namespace {

using CountdownsTest = test::GuiTest;

TEST_F(CountdownsTest, EachTimeFormatDropsItsOwnParts) {
    const std::pair<int, std::array<std::string, 4>> cases[] = {
        {93'784, {"1d:02h:03m:04s", "1:02:03:04", "1d:02h:03:04", "1d:02h:03m"}},
        {7205, {"02h:00m:05s", "02:00:05", "0d:02h:00:05", "0d:02h:00m"}},
        {184, {"03m:04s", "03:04", "0d:00h:03:04", "0d:00h:03m"}},
        {45, {"45s", "00:45", "00:45", "0d:00h:00m"}},
        {0, {"", "00", "0d:00h", "0d:00h:00m"}},
    };
    for (const auto& [seconds, texts] : cases) {
        // The four texts of a case stand in the order of the format's numeric values, 0 to 3.
        for (int format = 0; format < 4; ++format)
            EXPECT_EQ(TUtilitis::FormatTime(TimeSpan::FromSeconds(seconds), TUtilitis::TimeDisplayFormat{format}),
                      texts[format]);
    }
}

TEST_F(CountdownsTest, ACountdownEndsOnceAndACancelledOneNever) {
    const auto end = RequestResponeHandler::UtcNow().AddSeconds(2.5);
    std::string shown;
    int ended = 0;
    CancellationSource source;
    TUtilitis::CountDownTask(end, [&](std::string text) { shown = text; }, [&] { ++ended; }, {});
    TUtilitis::CountDownTask(end, {}, [&] { ended += 10; }, source.Token());
    // The first text appears during the call itself, before any frame has run, and 2.5 seconds are
    // cut down to 2.
    EXPECT_EQ(shown, "02s");

    source.Cancel();
    RunSeconds(4);
    EXPECT_EQ(shown, "00:00");
    // The cancelled countdown would have added 10.
    EXPECT_EQ(ended, 1);
}

TEST_F(CountdownsTest, ACountdownThatHasEndedActsAfterTheCallThatStartsIt) {
    int ended = 0;
    const Action<> endAgain = [&] {
        // The callback starts another countdown that is already over. The limit of 3 keeps this
        // from going on without end.
        if (++ended < 3) TUtilitis::CountDownTask(RequestResponeHandler::UtcNow(), {}, [&] { ++ended; }, {});
    };
    TUtilitis::CountDownTask(RequestResponeHandler::UtcNow(), {}, endAgain, {});
    EXPECT_EQ(ended, 0);
    RunFrames(1);
    // If the inner countdown called back at once, this would be 2; it too has to wait for a later
    // frame.
    EXPECT_EQ(ended, 1);
}

TEST_F(CountdownsTest, ASteppedCountdownGoesByTheClockAfterASleep) {
    const auto label = ShowScreen("{name: Label, text: ''}")->FindInChildren<Text>();
    label->StartRoutine(
        TUtilitis::CountDownTimeRoutine(RequestResponeHandler::UtcNow().AddHours(2), label, {}, 7200, true));
    Engine::Sleep(TimeSpan::FromHours(1));
    RunSeconds(1);
    // Counting steps alone would still show 01:59. The hour slept is missing, so the label follows
    // the clock.
    EXPECT_EQ(label->GetText().substr(0, 5), "00:59");
}

TEST_F(CountdownsTest, ASteppedCountdownIsCappedAndStaysAtZero) {
    const auto label = ShowScreen("{name: Label, text: ''}")->FindInChildren<Text>();
    bool isDone = false;
    label->StartRoutine(TUtilitis::CountDownTimeRoutine(
        RequestResponeHandler::UtcNow().AddHours(1), label, [&] { isDone = true; }, 2, true, "In "));
    // The end is an hour away, but the cap of 2 seconds decides where the count starts.
    EXPECT_EQ(label->GetText(), "In 00:00:02");
    RunSeconds(3.5);
    // Zero is reached after about two seconds, yet the callback comes only between 3.5 and 4.5, so
    // zero stays visible for a while.
    EXPECT_FALSE(isDone);
    RunSeconds(1);
    EXPECT_TRUE(isDone);
    EXPECT_EQ(label->GetText(), "In 00:00:00");
}

}  // namespace
}  // namespace services
