/*
 * Runs countdowns and checks expiry. `CountDownTask` and `CountDownTimeRoutine` read the server's
 * clock afresh at each step, so late frames do not add up and a corrected clock shows at the next
 * look. `CountDownPackIE` instead counts its own one-second steps over a fixed span.
 */
#include "services/time/countdowns.h"

#include "common/text/ui_text_content.h"
#include "engine/tasks/wait.h"
#include "services/time/server_clock.h"

namespace data::TUtilitis {

namespace ServerClock = services::RequestResponeHandler;

Task<> CountDownTask(DateTime nextTime, Action<std::string> countDown, Action<> action, CancellationToken token,
                     TimeDisplayFormat displayFormat) {
    while (!token.IsCancelled()) {
        const TimeSpan left = nextTime - ServerClock::UtcNow();
        countDown(left > TimeSpan() ? FormatTime(left, displayFormat) : "00:00");
        co_await NextFrame();
        if (left > TimeSpan()) continue;
        // The token is checked again because it may have been cancelled during the frame just
        // awaited.
        if (!token.IsCancelled()) action();
        break;
    }
}

Routine CountDownTimeRoutine(DateTime nextTime, Weak<Text> label, Action<> actionDone, float totalTime,
                             Handler<std::string(TimeSpan)> timeFormat) {
    constexpr float SecondsBetweenLooks = 0.25f;
    // The earlier end wins: a `nextTime` an hour away with a `totalTime` of 60 ends after a
    // minute.
    const auto end = std::min(nextTime, ServerClock::UtcNow().AddSeconds(totalTime));
    for (;;) {
        const TimeSpan left = end - ServerClock::UtcNow();
        // Held at zero, or the last steps would seem to count up again.
        label->SetText(timeFormat(std::max(left, TimeSpan())));
        if (left.TotalSeconds() <= -2) break;
        co_await WaitSeconds(SecondsBetweenLooks);
    }
    actionDone();
}

Routine CountDownTimeRoutine(DateTime nextTime, Weak<Text> label, Action<> actionDone, float totalTime, bool isDayType,
                             std::string textFront) {
    // Captured by value, since the routine goes on using the formatter after this call has
    // returned.
    return CountDownTimeRoutine(nextTime, label, std::move(actionDone), totalTime, [=](TimeSpan left) {
        const auto days =
            isDayType ? "" : Format("{0:D2} {1} ", left.Days(), UITextContent::GetI2("ui_main_sidebar_mission_day"));
        return textFront + days + ToText(left, R"(hh\:mm\:ss)");
    });
}

Routine CountDownPackIE(DateTime startTime, DateTime endTime, Action<std::string> action, Action<> actionOnDone) {
    for (double left = (endTime - startTime).TotalSeconds(); left > 0;) {
        // Subtracts before reporting, so a span of 3 seconds shows 2, 1 and 0, each for a second.
        // A span of zero or less goes straight to `actionOnDone`.
        action(ConvertDoubleToTime(--left));
        co_await WaitSeconds(1);
    }
    actionOnDone();
}

bool IsExpired(DateTime startTime, float lifeTime) {
    // A `lifeTime` of 1.5 from 10:00 expires at exactly 11:30.
    return lifeTime == 0 || ServerClock::UtcNow() >= startTime.AddHours(lifeTime);
}

}  // namespace data::TUtilitis
