// What the player owns and wins, in numbers that only a few reach.

#include <benchmark/benchmark.h>

#include "bench/menu/menu_of_a_player.h"
#include "menu/garage/open.h"
#include "menu/shared/events/filter_events.h"
#include "menu/shared/filters/filter_value.h"
#include "menu/shared/rewards/open.h"
#include "tests/driver/race_series.h"

namespace driver {
namespace {

/// Up to the frame that shows the rest of 2,000 accessories. The goal is 50 ms.
void FilterOfTwoThousandAccessories(benchmark::State& state) {
    MenuOfAPlayer menu({.Level = 30, .Gold = 500, .Cars = {102, 201, 303}, .Parts = 2000});
    menu::ShowGarageSelectLayer(
        New<menu::GarageSelectCarLayerData>({.GaragePanelType = menu::GaragePanelType::Accessory}));
    menu.Game.RunSeconds(2);
    const auto rare = New<menu::FilterValue>();
    rare->OnToggleValueChangeOnListFilter(FilterType::Quality, static_cast<int>(Quality::Rare), true);
    const auto all = New<menu::FilterValue>();
    for (bool isNarrowed = false; auto _ : state) {
        isNarrowed = !isNarrowed;
        EventManager::OnApplyFilterAccessory.Raise(isNarrowed ? rare : all);
        menu.Game.RunFrames();
    }
}
BENCHMARK(FilterOfTwoThousandAccessories)->Unit(benchmark::kMillisecond);

/// What a hundred leave behind, after three that fill the pools.
void HundredRewardPopups(benchmark::State& state) {
    MenuOfAPlayer menu({.Level = 30, .Gold = 500, .Cars = {102, 201, 303}});
    const auto show = [&](int count) {
        for (int popup = 0; popup < count; ++popup) {
            menu::PopupReward::Show({.rewardItems = {RewardItem::Granted(RewardType::Currency, 1, 1),
                                                     RewardItem::Granted(RewardType::Currency, 2, 1),
                                                     RewardItem::Granted(RewardType::Energy, 1, 1)}});
            menu.Game.Tap("OkBtn");
            menu.Game.RunSeconds(4);
        }
        return Census::Take();
    };
    const auto before = show(3);
    Census after;
    for (auto _ : state) after = show(100);
    CountLeftovers(state, before, after);
}
BENCHMARK(HundredRewardPopups)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace driver
