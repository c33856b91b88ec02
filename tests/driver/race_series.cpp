/*
 * Launches the game, plays one stage again and again, and counts after each race what the process
 * still holds. Each race of a series begins and ends in the menu scene, so the counts come from
 * the same point and can be compared. Two more commands time the launch, up to the home or up to
 * the first countdown, and draw now and then on the way.
 */
#include "tests/driver/race_series.h"

#include <ctime>
#include <fstream>
#include <sstream>

#include <fmt/core.h>
#include <malloc.h>
#include <unistd.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

#include "data/records/player/player_data.h"
#include "engine/audio/audio_source.h"
#include "engine/core/asset_count.h"
#include "engine/core/frame_system.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/effects/particle_system.h"
#include "engine/platform/device.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"
#include "engine/scene/transform.h"
#include "net/store/player.h"
#include "race/session/race_manager.h"
#include "services/cache/game_cache.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/script.h"
#include "tests/support/built_bundles.h"

namespace driver {
namespace {

constexpr double BytesInMegabyte = 1 << 20;
/// Long enough for the results to come up.
constexpr double SecondsAfterFinish = 10;

std::size_t HeapBytes() {
#if __has_feature(address_sanitizer)
    return __sanitizer_get_current_allocated_bytes();
#else
    // `uordblks` covers the blocks in use within the arenas, and `hblkhd` the large ones that were
    // mapped on their own.
    const auto heap = mallinfo2();
    return heap.uordblks + heap.hblkhd;
#endif
}

// The second number in `statm` is the resident pages. With pages of 4096 bytes, 25600 of them make
// 100 MB. The result is 0 if the file can't be read.
std::size_t ResidentBytes() {
    std::size_t mappedPages = 0;
    std::size_t residentPages = 0;
    std::ifstream("/proc/self/statm") >> mappedPages >> residentPages;
    return residentPages * sysconf(_SC_PAGESIZE);
}

template <class T>
int CountInScenes() {
    return static_cast<int>(Scenes::FindAll<T>(Inactive::Include).size());
}

/// Draws twice a second, so that every screen's shaders and pictures are part of the work.
class OccasionalDrawing : public FrameSystem {
public:
    OccasionalDrawing() : FrameSystem({FramePhase::Layout}) {}

private:
    void Run(FramePhase) override {
        constexpr double interval = 0.5;
        const bool isDue = Time::PreciseUnscaledNow() >= _next;
        Graphics::SetDrawsWithoutWindow(isDue);
        // Moves on by one interval and not to the present, so a long frame is made up for: at 1.2
        // seconds with `_next` at 0, the next three frames draw, for 0, 0.5 and 1.
        if (isDue) _next += interval;
    }

    double _next = 0;
};

void LaunchToCountdown(Driver& driver, Words&) {
    Global<OccasionalDrawing>();
    LaunchIntoRace(driver);
    driver.WaitUntil("the countdown", [] { return RaceManager::Instance()->CurrentState == RaceManager::State::Rev; });
    fmt::print("{:.2f} seconds\n", Time::PreciseUnscaledNow());
    std::fflush(stdout);
}

void LaunchToHome(Driver& driver, Words&) {
    Global<OccasionalDrawing>();
    LaunchIntoMenu(driver);
    driver.RunSeconds(1);
    fmt::print("{:.3f} seconds\n", static_cast<double>(std::clock()) / CLOCKS_PER_SEC);
    std::fflush(stdout);
}

const CommandSet seriesCommands{
    {"launch-home", "", "start the game, go on to the home, and print the processor time that this has taken",
     LaunchToHome},
    {"launch", "", "start the game, go on to the first stage's countdown, and print the game's clock",
     LaunchToCountdown},
    {"race-series", "MAP LEVEL COUNT", "play a stage again and again, and print what is left after each race",
     [](Driver& driver, Words& words) {
         // Braces evaluate from left to right, so MAP is read before LEVEL. COUNT follows in the
         // loop's head, which runs once.
         const RaceOptions stage{
             .Map = static_cast<int>(words.Number()), .Level = static_cast<int>(words.Number()), .Play = true};
         for (const auto& census : PlayRaceSeries(driver, stage, static_cast<int>(words.Number())))
             fmt::print("{}\n", census.ToString());
     }},
};

}  // namespace

Census Census::Take() {
    return {.Objects = CountInScenes<Transform>(),
            .Assets = LiveAssetCount(),
            .SoundSources = CountInScenes<AudioSource>(),
            .ParticleSystems = CountInScenes<ParticleSystem>(),
            .HeapMegabytes = HeapBytes() / BytesInMegabyte,
            .ResidentMegabytes = ResidentBytes() / BytesInMegabyte};
}

std::string Census::ToString() const {
    return fmt::format(
        "{} objects, {} assets, {} sound sources, {} particle systems, {:.2f} MB heap, {:.1f} MB resident", Objects,
        Assets, SoundSources, ParticleSystems, HeapMegabytes, ResidentMegabytes);
}

// Depends on the order in `ToString`. Each step reads a number and skips past the next comma, so
// "12 objects, 34 assets" gives 12 and then 34. The megabytes come back as rounded there. From the
// first number that can't be read, the rest stay 0.
Census Census::Read(const std::string& text) {
    std::istringstream line(text);
    const auto next = [&](auto& count) {
        line >> count;
        line.ignore(static_cast<std::streamsize>(text.size()), ',');
    };
    Census census;
    next(census.Objects);
    next(census.Assets);
    next(census.SoundSources);
    next(census.ParticleSystems);
    next(census.HeapMegabytes);
    next(census.ResidentMegabytes);
    return census;
}

void LaunchIntoRace(Driver& driver) {
    // Comes before the launch, so that start-up already finds no network.
    if (driver.Options().Game.Server.empty()) Device::SetNetworkReachability(Reachability::None);

    test::MountBuiltBundles();
    LaunchIntoMenu(driver);
    DataManagerStatic::PlayerData()->HasCompletedTutorialOne = true;
    Destroy(GameCache::Current().RootDowloadDataLayerObj);  // As the tutorial would, which a new player skips here.
    EnterRaceFromMenu(driver, 0, 0);
}

// The launch enters a first race, which is left unplayed and gets no census. A race that doesn't
// finish throws, and the censuses taken so far are lost with it.
std::vector<Census> PlayRaceSeries(Driver& driver, const RaceOptions& stage, int count) {
    LaunchIntoRace(driver);
    ReturnToMenu(driver);

    std::vector<Census> censuses;
    for (int race = 0; race < count; ++race) {
        EnterRaceFromMenu(driver, stage.Map, stage.Level);
        if (!FinishRace(driver, stage).Finished) throw Failure("The race did not finish");
        // The census waits until the results have had their time and the menu is back, or it would
        // count the race's own objects.
        driver.RunSeconds(SecondsAfterFinish);
        ReturnToMenu(driver);
        driver.CheckLog();
        censuses.push_back(Census::Take());
    }
    return censuses;
}

}  // namespace driver
