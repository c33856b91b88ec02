/*
 * Measures what frames cost to draw and how many of them allocate, over a whole race or a second
 * of the present view, and offers this as script commands. Both measurements switch the graphics
 * to dry runs without a window, run the driver frame by frame, read the statistics after each and
 * switch back. An allocation counter is made just before each measured frame, so that it covers
 * little else.
 */
#include "tests/driver/frame_costs.h"

#include <algorithm>

#include <fmt/core.h>

#include "common/events/static_event_broker.h"
#include "engine/render/graphics.h"
#include "race/session/race_manager.h"
#include "tests/driver/script.h"
#include "tests/driver/scripted_player.h"
#include "tests/support/allocation_counter.h"

namespace driver {
namespace {

const CommandSet costCommands{
    {"frame-costs", "", "play the race to its finish, and print its draw calls, triangles and allocations",
     [](Driver& driver, Words&) {
         const FrameCosts costs = MeasureRaceFrames(driver);
         fmt::print(
             "{} draw calls at most, {:.0f} on average; {} triangles in 95 % of frames; {} of {} frames allocate\n",
             costs.MostDrawCalls, costs.MeanDrawCalls, costs.Triangles, costs.AllocatingFrames, costs.Frames);
     }},
    {"view-costs", "", "the same for a second of what is in view",
     [](Driver& driver, Words&) {
         const FrameCosts costs = MeasureViewFrames(driver);
         fmt::print("{} draw calls at most; {} of {} frames allocate\n", costs.MostDrawCalls, costs.AllocatingFrames,
                    costs.Frames);
     }},
    {"as-phone", "", "from now on, draw the smooth edges and effects that a graphics chip draws",
     [](Driver&, Words&) { Graphics::SetPassesForHardware(true); }},
    {"picture-memory", "", "print what the textures and targets take on the graphics device",
     [](Driver& driver, Words&) {
         // Run for its frames alone, so that what is in view has been through drawing before the
         // bytes are read. The costs are dropped.
         MeasureViewFrames(driver);
         fmt::print("{:.1f} MB\n", PictureMegabytes());
     }},
};

}  // namespace

double PictureMegabytes() {
    // A megabyte is a million bytes here: 5,000,000 bytes print as 5.0.
    return static_cast<double>(Graphics::PictureBytes()) / 1e6;
}

FrameCosts MeasureRaceFrames(Driver& driver) {
    constexpr double longestRaceSeconds = 600;
    Graphics::SetDrawsWithoutWindow(true);
    Graphics::SetDryRun(true);
    ScriptedPlayer::Join();

    bool isFinished = false;
    Tracked listener;
    Broker().OnFinishRace += Bind(&listener, [&] { isFinished = true; });

    FrameCosts costs;
    std::vector<int> triangles;
    int frame = 0;
    while (!isFinished) {
        // At 60 frames a second this allows 36000 frames, so a race that hangs ends in a failure.
        if (++frame > longestRaceSeconds * driver.Options().FramesPerSecond) throw Failure("The race did not finish");

        // Read before the frame runs, so the frame in which the race ends still counts as racing.
        // `Frames`, allocations and compiled programs cover racing frames alone, while draw calls
        // and triangles cover all frames up to the finish.
        const bool isRacing = RaceManager::Instance()->CurrentState == RaceManager::State::Race;
        const test::AllocationCounter counter;
        driver.RunFrames();
        costs.Frames += isRacing;
        costs.AllocatingFrames += isRacing && counter.Allocations() > 0;

        costs.CompiledPrograms += isRacing ? Graphics::Statistics().CompiledPrograms : 0;
        triangles.push_back(Graphics::Statistics().Triangles);
        const int drawCalls = Graphics::Statistics().DrawCalls;
        costs.MostDrawCalls = std::max(costs.MostDrawCalls, drawCalls);
        // A running mean that needs no sum: after 100 and 200 draw calls it goes from 100 to 100 +
        // (200 - 100) / 2 = 150. It divides by `frame`, since `Frames` leaves out those before the
        // race.
        costs.MeanDrawCalls += (drawCalls - costs.MeanDrawCalls) / frame;
    }
    // Of 200 frames this is index 190. `nth_element` puts there what a full sort would, without
    // sorting the rest. The loop has run at least once, so the list is not empty.
    const auto most = triangles.begin() + std::ssize(triangles) * 95 / 100;
    std::ranges::nth_element(triangles, most);
    costs.Triangles = *most;
    Graphics::SetDryRun(false);
    Graphics::SetDrawsWithoutWindow(false);
    return costs;
}

FrameCosts MeasureViewFrames(Driver& driver) {
    Graphics::SetDrawsWithoutWindow(true);
    Graphics::SetDryRun(true);
    // Two frames go by unmeasured, so that work done once at the switch does not count.
    driver.RunFrames(2);
    FrameCosts costs;
    while (costs.Frames < driver.Options().FramesPerSecond) {
        const test::AllocationCounter counter;
        driver.RunFrames();
        costs.AllocatingFrames += counter.Allocations() > 0;
        const int drawCalls = Graphics::Statistics().DrawCalls;
        costs.MostDrawCalls = std::max(costs.MostDrawCalls, drawCalls);
        // `Frames` is raised before it divides, so the first frame divides by 1. The same step
        // ends the loop after one second of frames.
        costs.MeanDrawCalls += (drawCalls - costs.MeanDrawCalls) / ++costs.Frames;
    }
    Graphics::SetDryRun(false);
    Graphics::SetDrawsWithoutWindow(false);
    return costs;
}

}  // namespace driver
