#include "tests/driver/frame_costs.h"

#include <algorithm>

#include <fmt/core.h>

#include "common/events/static_event_broker.h"
#include "engine/render/graphics.h"
#include "race/session/race_manager.h"
#include "tests/driver/script.h"
#include "tests/driver/scripted_player.h"
#include "tests/support/allocation_counter.h"
// clang-format off: TEMP
extern "C" __attribute__((weak)) void trace_frame(int); //TEMP
// clang-format on: TEMP

namespace driver {
namespace {

const CommandSet costCommands{
    {"frame-costs", "", "play the race to its finish, and print its draw calls and allocations",
     [](Driver& driver, Words&) {
         const FrameCosts costs = MeasureRaceFrames(driver);
         fmt::print("{} draw calls at most, {:.0f} on average; {} of {} frames allocate\n", costs.MostDrawCalls,
                    costs.MeanDrawCalls, costs.AllocatingFrames, costs.Frames);
     }},
};

}  // namespace

FrameCosts MeasureRaceFrames(Driver& driver) {
    constexpr double longestRaceSeconds = 600;
    Graphics::SetDrawsWithoutWindow(true);
    // clang-format off: TEMP
    Graphics::SetDryRun(!getenv("WET")); //TEMP true
    // clang-format on: TEMP
    ScriptedPlayer::Join();

    bool isFinished = false;
    Tracked listener;
    Broker().OnFinishRace += Bind(&listener, [&] { isFinished = true; });

    FrameCosts costs;
    int frame = 0;
    while (!isFinished) {
        if (++frame > longestRaceSeconds * driver.Options().FramesPerSecond) throw Failure("The race did not finish");

        const bool isRacing = RaceManager::Instance()->CurrentState == RaceManager::State::Race;
        const test::AllocationCounter counter;
        // clang-format off: TEMP
        if (trace_frame && isRacing) trace_frame(frame); //TEMP
        // clang-format on: TEMP
        driver.RunFrames();
        // clang-format off: TEMP
        if (trace_frame) trace_frame(-1); //TEMP
        // clang-format on: TEMP
        costs.Frames += isRacing;
        costs.AllocatingFrames += isRacing && counter.Allocations() > 0;

        const int drawCalls = Graphics::Statistics().DrawCalls;
        costs.MostDrawCalls = std::max(costs.MostDrawCalls, drawCalls);
        costs.MeanDrawCalls += (drawCalls - costs.MeanDrawCalls) / frame;
    }
    Graphics::SetDryRun(false);
    Graphics::SetDrawsWithoutWindow(false);
    return costs;
}

}  // namespace driver
