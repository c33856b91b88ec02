// The market with 2,000 offers, in the client's list and on the stand-in server.

#include <benchmark/benchmark.h>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/api/api_list.h"
#include "data/records/market/market_messages.h"
#include "data/rules/cars/new_car.h"
#include "engine/platform/platform.h"
#include "engine/scene/engine.h"
#include "menu/market/filters/market_filter.h"
#include "menu/market/sorting/listing_order.h"
#include "standin/market/books.h"
#include "tests/support/game/linked_player.h"
#include "tests/support/game/local_server.h"

namespace menu {
namespace {

constexpr int Offers = 2000;

/// One seller has them all, each in a slot of its own.
List<Shared<MarketSellData>> ManyOffers(MarketItemType type) {
    // Offers take the car designs in turn. An accessory offer uses its design too, to choose among
    // the parts that fit that car.
    const auto designs = ConfigData::GetCarList();
    auto offers = List<Shared<MarketSellData>>::New();
    for (int number = 0; number < Offers; ++number) {
        const auto id = fmt::format("item {}", number);
        const auto& design = designs[number % designs.Count()];
        // The product is reduced before 1 is added, so prices lie between 1 and 900 in a scattered
        // but repeatable order: offer 0 costs 1, offer 1 costs 720, offer 2 costs 539. A sort by
        // price therefore has real work to do. 7919 shares no factor with 900, so a price comes
        // back only after 900 offers.
        const auto offer = New<MarketSellData>({.SellerId = "seller",
                                                .Price = New<Price>({.Gold = 1 + number * 7919 % 900}),
                                                .SellTime = DateTime::UtcNow()});
        offer->SlotIndex = number;
        offer->ListingDuration = 120;
        offer->ReceiveAmount = offer->Price;
        // An offer carries either a car or an accessory, and the other field is left unset.
        if (type == MarketItemType::Car) {
            offer->CarData = CarHelper::CreateCarData(*design, static_cast<Quality>(1 + number % 4), id);
        } else {
            const auto parts = ConfigData::GetAccessoryByCarId(design->Id);
            // The index moves on after 16 offers: 0 to 15 use part 0 of their car's list, 16 to 31
            // use part 1, and so on round the list.
            const auto& part = parts[number / 16 % parts.Count()];
            offer->AccessoryData =
                New<AccessoryData>({.instanceId = id, .itemId = part->Id, .level = 1, .speed = 0.5f});
        }
        offers.Add(offer);
    }
    return offers;
}

void FilterAndSort(benchmark::State& state) {
    Engine engine({.VirtualStart = DateTime::UtcNow()});
    test::InstallSampleDesign();
    const auto offers = ManyOffers(static_cast<MarketItemType>(state.range(0)));
    const auto order = static_cast<MarketLayerSortingType>(state.range(1));
    // Two conditions with four accepted values each, so the filter has to look at several
    // properties of an offer.
    const MarketFilter filter{{{MarketFilterKind::Rarity, {1, 2, 3, 4}}, {MarketFilterKind::Class, {1, 2, 3, 4}}}};
    // Filtering and sorting are timed together, and the sort gets just what the filter let
    // through.
    for (auto _ : state)
        benchmark::DoNotOptimize(ListingOrder::SortingHandle(filter.Apply(offers), order, CarCategory::ClassC));
}
// Two types by three orders make six runs.
BENCHMARK(FilterAndSort)
    ->ArgNames({"type", "order"})
    ->ArgsProduct({{static_cast<int>(MarketItemType::Car), static_cast<int>(MarketItemType::Accessory)},
                   {static_cast<int>(MarketLayerSortingType::Default),
                    static_cast<int>(MarketLayerSortingType::PriceAscending),
                    static_cast<int>(MarketLayerSortingType::PowerDecrease)}})
    ->Unit(benchmark::kMillisecond);

void StandInAnswersTheFetch(benchmark::State& state) {
    Log::SetLevel(LogLevel::Warning);
    Engine engine({.VirtualStart = DateTime::UtcNow()});
    Content::Mount(Platform::ReadOnlyFolder() / "content");
    test::InstallSampleDesign();
    test::LocalServer server;
    // The account comes first, under the same id that ManyOffers writes into the offers as their
    // seller.
    server->Store().Save(standin::Account::Create("seller", {}));
    standin::MarketBooks books(server->Store());
    const auto type = static_cast<MarketItemType>(state.range(0));
    // One transaction holds all 2,000 offers, instead of one for each.
    server->Store().InTransaction([&] {
        for (const auto& offer : ManyOffers(type)) books.PutUp(*offer);
    });
    // The request is built once, outside the timing. It comes from another player than the seller,
    // so the answer is what a buyer would fetch.
    const standin::HttpCall call{.Route = std::string(ApiList::GetMarketSellData),
                                 .Token = test::LinkedPlayer::Token(server, "me"),
                                 .Body = ToJson(GetMarketSellDataRequestData{type})};
    std::size_t size = 0;
    // Times the whole answer, up to the finished JSON. Its length is kept for the counter below.
    for (auto _ : state) size = server->Answer(call).JsonText.size();
    state.counters["kB"] = static_cast<double>(size) / 1024;
}
BENCHMARK(StandInAnswersTheFetch)
    ->ArgName("type")
    ->Arg(static_cast<int>(MarketItemType::Car))
    ->Arg(static_cast<int>(MarketItemType::Accessory))
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace menu
