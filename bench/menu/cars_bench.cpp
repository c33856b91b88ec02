// The garage, the car screen and the workshop of a player who owns a lot.

#include <algorithm>
#include <array>

#include <benchmark/benchmark.h>

#include "bench/menu/menu_of_a_player.h"
#include "data/config/accessory_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "engine/gui/controls/recycling_list.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"
#include "menu/garage/open.h"
#include "menu/stand/cameras/car_gara_camera.h"
#include "menu/stand/events.h"
#include "menu/tuning/open.h"
#include "menu/workshop/accessory_item.h"
#include "menu/workshop/accessory_list.h"
#include "menu/workshop/open.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "ui/layers/open_layer.h"

namespace driver {
namespace {

/// Beside those that the account has. Without a slot they are of all kinds.
void OwnParts(int count, AccessoryType slot = AccessoryType::None) {
    // The designs are those that fit car 101, which is also the default car written into the parts
    // below.
    const auto designs = ConfigData::GetAccessoryByCarId(101).Where(
        [=](const auto& design) { return slot == AccessoryType::None || design->Type == slot; });
    for (int part = 0; part < count; ++part) {
        // Designs repeat when there are fewer than `count`. At least one must match the slot, as
        // the remainder is taken by their number.
        const auto& design = designs[part % designs.Count()];
        DataManagerStatic::PlayerData()->AccessoryDatas.Add(
            New<AccessoryData>({.instanceId = fmt::format("part {}", part),
                                .itemId = design->Id,
                                .level = 1,
                                .speed = 0.5f,
                                .carDefaultId = 101,
                                .combatItemId = 3,
                                .Type = design->Type}));
    }
    // The loop adds to the player's record directly, so the accessory list is updated once, after
    // the last part is in.
    DataManagerStatic::UpdateListAccessoryData();
}

/// Drawn, with `move` ahead of each. The goal is 60 a second.
template <class Move>
void DrawFrames(benchmark::State& state, Driver& game, Move move) {
    Graphics::SetDrawsWithoutWindow(true);
    // Frames with drawing switched on before the timing starts, so that first-time work stays out
    // of it.
    game.RunFrames(30);
    int mostDrawCalls = 0;
    int frame = 0;
    for (auto _ : state) {
        constexpr int framesThere = 120;
        // A way there and back in 240 frames: step 60 gives 0.5, step 120 gives 1, and step 180
        // gives 0.5 again.
        const int step = frame++ % (2 * framesThere);
        move(static_cast<float>(std::min(step, 2 * framesThere - step)) / framesThere);
        game.RunFrames();
        // The peak is kept instead of the last value, because the number of draw calls can change
        // along the way.
        mostDrawCalls = std::max(mostDrawCalls, Graphics::Statistics().DrawCalls);
    }
    state.counters["most draw calls"] = mostDrawCalls;
    Graphics::SetDrawsWithoutWindow(false);
}

/// With 200 cars or 1,000 accessories of one kind, from one end to the other and back.
void DrawnFrameOfTheScrollingGarage(benchmark::State& state) {
    const bool showsCars = state.range(0) == 1;
    // The parentheses make a vector of 200 times the car 303, or of a single one when accessories
    // are shown.
    MenuOfAPlayer menu({.Level = 30, .Cars = std::vector<int>(showsCars ? 200 : 1, 303)});
    if (!showsCars) OwnParts(1000, AccessoryType::FrontBumper);
    menu::ShowGarageSelectLayer(New<menu::GarageSelectCarLayerData>(
        {.GaragePanelType = showsCars ? menu::GaragePanelType::CarOwner : menu::GaragePanelType::Accessory}));
    menu.Game.RunSeconds(2);
    const auto list = Driver::Visible(showsCars ? "Lists" : "Grid")->Find<ScrollView>();
    // The position goes from 1 down to 0 and back as `way` rises and falls.
    DrawFrames(state, menu.Game, [&](float way) { list->SetVerticalPosition(1 - way); });
}
// With 600 iterations the list makes two and a half trips of 240 frames, so both ends are reached
// and the peak of draw calls covers the whole list.
BENCHMARK(DrawnFrameOfTheScrollingGarage)
    ->ArgName("cars")
    ->Arg(1)
    ->Arg(0)
    ->Iterations(600)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

void OpenCar(Driver& game, int index) {
    // The index counts through the cars of the player's record, including those the account has
    // beside the ones asked for. It must lie within that list.
    const auto car = DataManagerStatic::PlayerData()->CarDatas[index];
    menu::ShowUpgradeCarLayer({.CarInstanceId = car->InstanceID}, {});
    game.RunSeconds(2);
}

/// The car turns in the middle of its figures. The goal is 150 draw calls.
void DrawnFrameOfTheCarScreen(benchmark::State& state) {
    MenuOfAPlayer menu({.Level = 30, .Cars = {303}, .Parts = 40});
    OpenCar(menu.Game, 1);
    // The position in the array is the benchmark's argument. Tab 0 is not tapped: it is measured
    // as the screen opens, and its name keeps the other two in place.
    constexpr std::array tabs{"UpgradeToggle", "TuningToggle", "CustomizeToggle"};
    if (state.range(0) > 0) menu.Game.Tap(tabs.at(state.range(0)));
    menu.Game.RunSeconds(2);
    const auto pivot = Scenes::Find<menu::CarGaraCamera>()->GetTransform();
    // The fraction from DrawFrames is ignored. The camera's transform goes round the origin by the
    // same step in each frame, so the view changes all the time.
    DrawFrames(state, menu.Game, [&](float) { pivot->RotateAround(Vectors::Zero, Vectors::Up, 2); });
}
BENCHMARK(DrawnFrameOfTheCarScreen)
    ->ArgName("tab")
    ->DenseRange(0, 2)
    ->Iterations(600)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

/// What is left of fifty changes of car and tab, after ten that fill the pools.
void FiftyChangesOfCarAndTab(benchmark::State& state) {
    MenuOfAPlayer menu({.Level = 30, .Cars = {303, 202}, .Parts = 40});
    const auto change = [&](int count) {
        for (int round = 0; round < count; ++round) {
            // Goes through the first three cars of the record in turn, so each round opens another
            // car than the one before.
            OpenCar(menu.Game, round % 3);
            for (const auto* const tab : {"TuningToggle", "CustomizeToggle"}) {
                menu.Game.Tap(tab);
                menu.Game.RunSeconds(1);
            }
        }
    };
    change(10);
    const auto before = Census::Take();
    // The benchmark is registered with one iteration, so this runs exactly once and the leftovers
    // are those of fifty rounds. More iterations would add theirs to the same difference.
    for (auto _ : state) change(50);
    CountLeftovers(state, before, Census::Take());
}
BENCHMARK(FiftyChangesOfCarAndTab)->Iterations(1)->Unit(benchmark::kSecond);

/// The same of a hundred cars that take the stand of the home one after the other.
void AHundredCarsOnTheStand(benchmark::State& state) {
    MenuOfAPlayer menu({.Level = 30, .Cars = {303, 202}});
    const auto change = [&](int count) {
        for (int round = 0; round < count; ++round) {
            // Raises the event itself instead of tapping through a screen, then gives the stand a
            // second to react before the next car comes.
            EventManager::OnChangeCar.Raise(DataManagerStatic::PlayerData()->CarDatas[round % 3]);
            menu.Game.RunSeconds(1);
        }
    };
    change(10);
    const auto before = Census::Take();
    for (auto _ : state) change(100);
    CountLeftovers(state, before, Census::Take());
}
BENCHMARK(AHundredCarsOnTheStand)->Iterations(1)->Unit(benchmark::kSecond);

/// Each up to the frame that shows it, with 2,000 accessories. The goal is 100 ms.
void WorkshopOfTwoThousandAccessories(benchmark::State& state) {
    MenuOfAPlayer menu({.Level = 30});
    OwnParts(2000);
    const auto open = [&] {
        // Opening takes several frames, so they are run until it is done. The frame after that is
        // the one that shows the result.
        const auto opening = menu::ShowWorkShopLayer();
        while (!opening.IsDone()) menu.Game.RunFrames();
        menu.Game.RunFrames();
    };
    // The list has to exist before it can be looked up below, and this also keeps the first
    // opening out of the timing.
    open();
    const auto list = Scenes::Find<menu::WSAccessoryScrollData>();
    // Switches between two settings, so that no iteration asks for what the list already shows.
    for (bool isNarrowed = false; auto _ : state) {
        isNarrowed = !isNarrowed;
        // 0 opens the layer again, 1 reverses the order by rarity, and the rest switches between
        // one filter and the plain order.
        switch (state.range(0)) {
            case 0: open(); break;
            case 1:
                list->OnFilterAccessory(isNarrowed ? menu::FuseFilterType::RarityZA : menu::FuseFilterType::RarityAZ);
                break;
            default:
                list->OnFilterAccessory(isNarrowed ? menu::FuseFilterType::EpicOny : menu::FuseFilterType::RarityAZ);
        }
        menu.Game.RunFrames();
    }
    // Inactive cells count too, so the figure covers all that exist and not just those in view.
    // Compared with the 2,000 accessories it tells how far cells are reused.
    state.counters["cells"] = static_cast<double>(Scenes::FindAll<menu::WSAccessoryItem>(Inactive::Include).size());
}
BENCHMARK(WorkshopOfTwoThousandAccessories)
    ->ArgName("open, sort, filter")
    ->DenseRange(0, 2)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace driver
