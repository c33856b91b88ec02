/*
 * Tests how market offers and inventory items are filtered and ordered. Small builders make offers
 * whose seller id serves as a label, and Names turns a result back into those labels, so an
 * expectation reads as a list of words. Filtering must respect the difference between cars and
 * parts, and sorting must neither lose nor double an offer, even one whose car design is unknown.
 */
#include <gmock/gmock.h>

#include "data/display/stat_labels.h"
#include "data/records/accessories/accessory_data.h"
#include "menu/market/filters/market_filter.h"
#include "menu/market/sorting/listing_order.h"
#include "tests/support/game/sample_design.h"

namespace menu {
namespace {

using testing::ElementsAre;
using Listing = Shared<MarketSellData>;

constexpr int Kestrel = 101, Vesper = 102, Bison = 201;  // A sports car of class C, one of class B, and a pickup of C.

/// The seller's id names each offer.
Listing OfferOfCar(const char* name, int design, Quality quality, int gold = 1, int level = 1) {
    const auto car = New<CarData>({.Id = design});
    car->Quality = quality;
    car->Level = level;
    return New<MarketSellData>({.SellerId = name, .Price = New<Price>({.Gold = gold}), .CarData = car});
}
Listing OfferOfPart(const char* name, int design, float speed, float nitro, int item) {
    // A stat of -1 means that the part does not have it, whereas 0 counts as present: the hood
    // with nitro 0 passes a nitro filter and the spoiler with -1 does not.
    const auto part = New<AccessoryData>({.itemId = design, .speed = speed, .acceleration = -1, .durable = -1});
    part->nitro = nitro;
    part->combatItemId = item;
    return New<MarketSellData>({.SellerId = name, .Price = New<Price>({.Gold = 1}), .AccessoryData = part});
}
std::vector<std::string> Names(const List<Listing>& listings) {
    std::vector<std::string> names;
    for (const auto& listing : listings) names.push_back(listing->SellerId.Str());
    return names;
}

using ListingsTest = test::GameTest;

TEST_F(ListingsTest, AFilterTakesWhatFitsOneChoiceOfEachKind) {
    using enum MarketFilterKind;
    const List<Listing> offers{
        OfferOfCar("Kestrel", Kestrel, Quality::Rare, 1, 3), OfferOfCar("Vesper", Vesper, Quality::Epic),
        OfferOfCar("Bison", Bison, Quality::Rare, 1, 9),     OfferOfCar("unknown", 999, Quality::Rare),
        OfferOfPart("Spoiler", 10141, 0.5f, -1, 2),          OfferOfPart("Hood", 10171, -1, 0, 3)};
    const auto number = [](auto value) { return static_cast<int>(value); };
    const int classC = number(CarCategory::ClassC), sport = number(data::CarType::Sport);
    // Choices of one kind are alternatives, and different kinds must fit together. Levels 9 or 3
    // with class C keep Kestrel and Bison but drop Vesper. Class, type and level judge cars only
    // and let parts through, whereas a model alone shuts parts out and a combat item alone shuts
    // cars out. With a model and a part's kind together, cars answer to the first and parts to the
    // second. The offer with design 999 fails even the empty filter.
    const struct {
        MarketFilter Filter;
        std::vector<std::string> Passing;
    } cases[] = {
        {{}, {"Kestrel", "Vesper", "Bison", "Spoiler", "Hood"}},
        {{{{Class, {classC}}, {CarType, {sport}}}}, {"Kestrel", "Spoiler", "Hood"}},
        {{{{CarModel, {Vesper, Bison}}}}, {"Vesper", "Bison"}},
        {{{{Level, {9, 3}}, {Class, {classC}}}}, {"Kestrel", "Bison", "Spoiler", "Hood"}},
        {{{{AccessoryType, {number(data::AccessoryType::Hood)}}, {CarModel, {Kestrel}}}}, {"Kestrel", "Hood"}},
        {{{{Stat, {number(CarIndexType::Nitro)}}, {CarModel, {Kestrel}}}}, {"Kestrel", "Hood"}},
        {{{{CombatItem, {2}}}}, {"Spoiler"}},
    };
    for (const auto& [filter, passing] : cases) EXPECT_EQ(Names(filter.Apply(offers)), passing);

    const MarketFilter pickupsOfClassB{
        {{Class, {number(CarCategory::ClassB)}}, {CarType, {number(data::CarType::Pickup)}}}};
    // The models on offer depend on the other choices: Bison is a pickup of class C, so it must be
    // missing when class B is chosen.
    const auto models = FilterValuesOf(CarModel, pickupsOfClassB);
    EXPECT_THAT(models, testing::Not(testing::IsSupersetOf({Bison})));
    EXPECT_LT(models.size(), FilterValuesOf(CarModel, {}).size());
}

TEST_F(ListingsTest, EachOrderKeepsEveryOfferAndTheDefaultOneEndsWithOddCars) {
    using enum MarketLayerSortingType;
    const List<Listing> offers{OfferOfCar("dear", Kestrel, Quality::Rare, 90),
                               OfferOfCar("cheap", Kestrel, Quality::Epic, 5),
                               OfferOfCar("fair", Kestrel, Quality::Rare, 40)};
    const auto sorted = [&](MarketLayerSortingType type) {
        return Names(ListingOrder::SortingHandle(offers, type, CarCategory::ClassC));
    };
    EXPECT_THAT(sorted(PriceAscending), ElementsAre("cheap", "fair", "dear"));
    EXPECT_THAT(sorted(PriceDecrease), ElementsAre("dear", "fair", "cheap"));
    EXPECT_THAT(sorted(RarityAscending).back(), "cheap") << "equal ones keep their order";
    EXPECT_THAT(sorted(Default), ElementsAre("dear", "cheap", "fair")) << "a few stay as they came";

    // Works on a copy so that the three offers stay as they are. Inserting at the front twice puts
    // "plain" before "unknown", ahead of the rest, so both have to travel the whole way to the
    // end.
    auto many = offers.Copy();
    many.Insert(0, OfferOfCar("unknown", 999, Quality::Rare));
    many.Insert(0, OfferOfCar("plain", Kestrel, static_cast<Quality>(0)));
    for (int number = 0; number < 20; ++number)
        many.Add(OfferOfCar("more", number % 2 ? Vesper : Bison, Quality::Common));
    // The second round passes a class value of zero, to show that the odd cars still go last and
    // no offer is lost.
    for (const auto carClass : {CarCategory::ClassC, static_cast<CarCategory>(0)}) {
        const auto names = Names(ListingOrder::CarSortingDefault(many, carClass));
        // Compares the labels regardless of order but with their number, so a dropped or doubled
        // offer among the 25 is noticed.
        EXPECT_THAT(names, testing::UnorderedElementsAreArray(Names(many)));
        EXPECT_THAT(std::vector(names.end() - 2, names.end()), ElementsAre("plain", "unknown"));
    }
}

TEST_F(ListingsTest, TheInventoryEndsWithWhatIsLocked) {
    const auto car = New<CarData>();
    // The slot index serves as the label. The locked item is Legendary, so only its lock can
    // explain a last place when sorting by rarity. Slots 2 and 3 are both Epic, and the one with a
    // car leads despite its lower power of 1 against 5. Sorting by power gives 9, 5, 1 and then
    // the locked item.
    const List<MarketInventoryData> items{{.IsLocked = true, .Quality = Quality::Legendary, .SlotIndex = 0},
                                          {.Quality = Quality::Common, .Power = 9, .SlotIndex = 1},
                                          {.Quality = Quality::Epic, .Power = 5, .SlotIndex = 2},
                                          {.CarData = car, .Quality = Quality::Epic, .Power = 1, .SlotIndex = 3}};
    const auto order = [&](MarketLayerSortingType type) {
        std::vector<int> places;
        for (const auto& item : ListingOrder::SortListInventoryData(items, type)) places.push_back(item.SlotIndex);
        return places;
    };
    EXPECT_THAT(order(MarketLayerSortingType::RarityDecrease), ElementsAre(3, 2, 1, 0));
    EXPECT_THAT(order(MarketLayerSortingType::PowerDecrease), ElementsAre(1, 2, 3, 0));
}

}  // namespace
}  // namespace menu
