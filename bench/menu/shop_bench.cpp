// The shop as a phone of 540 by 960 pixels shows it, with a stand-in server in the same process.

#include <algorithm>
#include <cmath>

#include <benchmark/benchmark.h>

#include "engine/core/log.h"
#include "engine/platform/input.h"
#include "engine/render/graphics.h"
#include "menu/shop/open.h"
#include "services/user/user_data.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_series.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

struct OpenShop {
    explicit OpenShop(int maps) {
        Log::SetLevel(LogLevel::Error);
        BeginWithAccount(Game, {.Level = 30, .Gold = 1'000'000, .Maps = maps});
        LaunchIntoMenu(Game);
        ShowShopCashLayer();
        Game.RunSeconds(2);
    }

    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}, .FramesPerSecond = 60}};
};

/// A finger takes the list down and up again.
void ScrollTheShop(benchmark::State& state) {
    OpenShop shop(2);  // With a banner.
    Graphics::SetDrawsWithoutWindow(true);
    int mostDrawCalls = 0;
    int frame = 0;
    for (auto _ : state) {
        constexpr int framesOfADrag = 60;
        const float way = static_cast<float>(frame % framesOfADrag) / framesOfADrag;
        const bool isDown = frame / framesOfADrag % 2 == 0;
        const Vector2 finger(270, 250 + 500 * (isDown ? way : 1 - way));
        if (frame % framesOfADrag == 0) {
            Input::PostPointerDown(finger);
        } else {
            Input::PostPointerMove(finger);
        }
        if (++frame % framesOfADrag == 0) Input::PostPointerUp(finger);
        shop.Game.RunFrames();
        mostDrawCalls = std::max(mostDrawCalls, Graphics::Statistics().DrawCalls);
    }
    state.counters["most draw calls"] = mostDrawCalls;
    Graphics::SetDrawsWithoutWindow(false);
}
BENCHMARK(ScrollTheShop)->Iterations(600)->UseRealTime()->Unit(benchmark::kMillisecond);

/// What is left of them, once the first ten have been seen: about 2 KB for each part that the player has won.
void AHundredChests(benchmark::State& state) {
    OpenShop shop(1);
    UserData::SetSkipCutScene(true);
    const auto openTen = [&] {
        for (int chest = 0; chest < 10; ++chest) {
            shop.Game.Tap("80");
            shop.Game.Tap("FlipCardsButton");
            shop.Game.Tap("TabToContinuteButton");
            shop.Game.RunSeconds(2);
        }
    };
    openTen();
    const auto before = Census::Take();
    for (auto _ : state) openTen();
    const auto after = Census::Take();
    state.counters["more objects"] = after.Objects - before.Objects;
    state.counters["more KB"] = std::round((after.HeapMegabytes - before.HeapMegabytes) * 1024);
}
BENCHMARK(AHundredChests)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace driver
