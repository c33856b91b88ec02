// A car is upgraded, fitted out and painted by taps, and then raced.

#include <cstdlib>
#include <functional>
#include <numeric>

#include <gmock/gmock.h>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/api/http_response.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/rules/cars/finishes.h"
#include "engine/gui/screen_reader.h"
#include "engine/json/json_convert.h"
#include "engine/platform/files.h"
#include "engine/render/picture.h"
#include "engine/scene/scene.h"
#include "engine/text/parse.h"
#include "menu/shared/items/accessories/upgrade_accessory_item.h"
#include "menu/stand/pictures/screen_shot_camera.h"
#include "menu/tuning/customize_car_panel.h"
#include "standin/game_server.h"
#include "tests/driver/menu_scene.h"
#include "tests/journeys/menu_journey.h"

namespace driver {
namespace {

constexpr int Kestrel = 101;

// The tests reach the same car screen from the garage or from the campaign. They choose cells in
// its lists with TapCell, buy or equip by button, and compare texts, the car's record and the
// server's account.
class CarScreenJourney : public MenuJourney {
protected:
    // Looked up anew at each call, so that a test sees the present state of the car after a
    // purchase or a restart.
    static const CarData& Car() { return *Player().CarDatas.First(); }

    void OpenFromGarage() { Go({"Garage", "DetailButton"}); }
    void OpenBeforeRace() { Go({"Campaign", "StartMapButton"}); }

    /// Once a drag has brought it within reach. The choice would cover cells.
    template <class Cell, class Condition>
    void TapCell(std::string_view list, std::string_view closeChoice, Condition isMeant) {
        if (Driver::Visible(closeChoice)) Go({closeChoice});
        // The list has to be on the screen already, since its area is used without a check. The
        // middle is taken once and serves for each drag.
        const auto middle = ScreenReader::VisibleArea(Driver::Visible(list))->Center();
        const auto find = [&]() -> std::optional<Vector2> {
            for (const auto& cell : Scenes::FindAll<Cell>()) {
                if (!isMeant(*cell)) continue;
                // A cell that fits but cannot be pressed where it is does not count, and the
                // search goes on to the next one.
                if (const auto place = ScreenReader::PressPoint(cell->GetObject())) return place;
            }
            return std::nullopt;
        };
        // Up to ten drags go left and up to ten more go right, with a new search before each. If
        // the twentieth does not help either, the failure names the list.
        for (int drags = 0; !find(); ++drags) {
            if (drags == 20) throw Failure(fmt::format("'{}' does not have it", list));
            Game.Drag(middle, middle + Vector2(drags < 10 ? -150 : 150, 0), 0.2);
            Game.RunSeconds(1);
        }
        // The place is asked for again, because the drags have moved the cells.
        Game.Hold(*find(), 0);
        Game.RunSeconds(1.5);
    }
    void TapPart(Quality quality) {
        TapCell<menu::UpgradeAccessoryItem>("Shelf/List", "Head/ExitButton", [=](const auto& cell) {
            // The item itself knows only its id, so the quality comes from the configuration.
            return ConfigData::GetAccessoryById(cell.Data().accessoryData->itemId)->Quality == quality;
        });
    }

    /// The upgrade tab's figures of this level, or the next one.
    static std::vector<float> Figures(const std::string& level) {
        // The names are put together, as in NextCarSpeedTxt. A text that is no number becomes -1
        // instead of being left out, so that both lists keep the same order and length.
        std::vector<float> figures;
        for (const auto* const stat : {"Speed", "Acceleration", "Durable", "Nitro", "Power"})
            figures.push_back(ParseNumber<float>(TextOf(level + "Car" + stat + "Txt")).value_or(-1));
        return figures;
    }
};

/// Of the best quality, for the slots that a new car has open. All of them together are too heavy for it.
void AddHeavyParts(standin::Account& account) {
    for (const int slot : {1, 4, 5, 6}) {
        // The id is made of the car, the slot and the quality. For slot 1 that is 101 * 100 + 10 +
        // 4 = 10114, and its type is 1000.
        const int design = Kestrel * 100 + slot * 10 + 4;
        account.AddAccessory({.itemId = design,
                              .speed = 0.5f,
                              .carDefaultId = Kestrel,
                              .Type = static_cast<AccessoryType>(1000 * slot)});
    }
}

TEST_F(CarScreenJourney, TheNextRaceHasTheLevelAndThePartsThatWereBought) {
    Begin({.Level = 12, .Cash = 50'000, .Gold = 1'000}, AddHeavyParts);
    OpenFromGarage();
    while (Car().Level < 10) {
        const int level = Car().Level;
        // The promise has to be read before the tap, because afterwards the same texts speak of
        // the level after that.
        const auto promised = Figures("Next");
        TapTwice("UpgradeCarButton");
        Game.RunSeconds(3);
        // One level for two taps. The assertion also ends the test when an upgrade fails, where
        // the loop would otherwise go on without end.
        ASSERT_EQ(Car().Level, level + 1);
        EXPECT_THAT(Figures("Current"), testing::Pointwise(testing::FloatNear(0.5f), promised)) << level;
    }
    EXPECT_FALSE(CanPress("UpgradeCarButton"));
    // The upgrades cost 9,900 together, which leaves 40,100. The double tap below may take only
    // 900 of it once.
    EXPECT_EQ(Player().Cash, 50'000 - 9'900);

    Go({"TuningToggle", "PartForSale"});
    TapTwice("CashButton");
    Game.RunSeconds(1);
    EXPECT_EQ(Player().Cash, 50'000 - 9'900 - 900);
    Go({"SlotTabs/Rim", "PartForSale"});
    TapTwice("GoldButton");
    Game.RunSeconds(1);
    EXPECT_EQ(Player().Gold, 1'000 - 40);
    Go({"SlotTabs/Fender", "PartForSale"});
    WatchAd("AdsButton");
    EXPECT_EQ(TextOf("AdsButton/Price"), "01/02");
    WatchAd("AdsButton");
    EXPECT_TRUE(CanPress("UnEquipButton"));
    // The four heavy parts came with the account, and three more were bought with cash, gold and
    // ads.
    EXPECT_EQ(Player().AccessoryDatas.Count(), 4 + 3);
    ExpectAgreement(Game);

    // The heavy ones take the place of what is there.
    for (const auto* const slot : {"SlotTabs/FrontBumper", "SlotTabs/Spoiler", "SlotTabs/Rim", "SlotTabs/Engine"}) {
        Go({slot});
        TapPart(Quality::Legendary);
        // While the part is only chosen, the text already shows the speed with it. Equipping must
        // not change that number.
        const auto promised = TextOf("SpeedRow/IndexAddTxt");
        Go({"EquipButton"});
        EXPECT_EQ(TextOf("SpeedRow/IndexAddTxt"), promised) << slot;
    }
    // The load is 114 where the car carries 95. Too much weight does not keep the parts from being
    // fitted.
    EXPECT_TRUE(Driver::Shows("114/95"));
    RestartAndAgree();

    OpenBeforeRace();
    Go({"TuningToggle"});
    const auto speed = ParseNumber<float>(TextOf("SpeedRow/IndexAddTxt")).value_or(0);
    const auto car = RaceWithShownCar();
    // The race counts in metres per second and the screen in kilometres per hour, so 50 in the
    // race is 180 on the screen.
    EXPECT_NEAR(car->MaxSpeed * 3.6f, speed, 0.1f);
    // The heavy parts end in 4. The fender earned with ads is still there, as no heavy part was
    // made for its slot, and the hood was never changed.
    for (const auto* const part : {"FrontBumper_4", "Fender_2", "Spoiler_4", "Rim_4", "Engine_4", "Hood_0"})
        EXPECT_TRUE(car->Accessories.Contains(std::string("Sport_Kestrel_") + part)) << part;
}

TEST_F(CarScreenJourney, AClosedSlotOpensWithTheLevelsUpToItsOwn) {
    Begin({.Level = 12, .Cash = 5'000});
    OpenFromGarage();
    Go({"TuningToggle", "SlotTabs/Fender"});
    EXPECT_FALSE(Driver::Visible("PartForSale"));
    TapTwice("UnlockButton");
    Game.RunSeconds(2);
    // One purchase pays for the levels up to the fifth, 1,200 in all, and leaves 3,800.
    EXPECT_EQ(Car().Level, 5);
    EXPECT_EQ(Player().Cash, 5'000 - 1'200);
    EXPECT_TRUE(Driver::Visible("PartForSale"));
    ExpectAgreement(Game);
}

TEST_F(CarScreenJourney, WhatThePlayerCannotPayIsNotAskedOfTheServer) {
    Begin({.Level = 12, .Cash = 10, .Gold = 0});
    OpenFromGarage();
    std::vector<std::string> asked;
    // The proxy notes each route before it refuses the call, so the list tells at the end what the
    // game tried to ask.
    Game.Server().Proxy = [&](const auto& call) {
        asked.push_back(call.Route);
        return standin::HttpAnswer{.Status = 503};
    };
    const auto expectShortfall = [&](std::string_view button) {
        Go({button});
        EXPECT_TRUE(Driver::Visible("MissingText")) << button;
        // The popup has to be closed again, or it would cover the buttons of the next step.
        Game.PressBack();
        Game.RunSeconds(1);
    };
    expectShortfall("UpgradeCarButton");
    Go({"TuningToggle", "PartForSale"});
    expectShortfall("CashButton");
    Go({"SlotTabs/Rim", "PartForSale"});
    expectShortfall("GoldButton");
    Go({"CustomizeToggle", "CustomizeCarPanel/GlassSurface", "FinishCell"});
    WatchAd("AdsButton", false);
    // The count goes down with each ad that counts, as from two to 01/02 for the fender above.
    // Here it has not moved.
    EXPECT_EQ(TextOf("AdsButton/Price"), "02/02");
    // The game may ask for other things meanwhile. Only routes that have to do with cars are
    // forbidden.
    EXPECT_THAT(asked, testing::Not(testing::Contains(testing::HasSubstr("car")))) << testing::PrintToString(asked);
}

class FinishJourney : public CarScreenJourney {
protected:
    void TapItem(int id) {
        TapCell<menu::FinishCell>("FinishList", "CloseBtn", [=](const auto& cell) { return cell.Item().Id == id; });
    }
    /// The garage's picture of the car.
    Picture Thumbnail() {
        // The game gets a second to write the picture before the file is read.
        Game.RunSeconds(1);
        return Picture::Decode(Files::ReadBytes(*menu::ScreenShotCamera::GetScreenShotPath(Car().InstanceID.Str())));
    }
    /// The average of how far the bytes lie apart. The car may still be moving on its springs.
    static float Difference(const Picture& a, const Picture& b) {
        const auto apart = [](int left, int right) { return std::abs(left - right); };
        const auto bytes = a.Data();
        // Sums the distances byte by byte and divides by their number: 10 and 20 against 13 and 19
        // give (3 + 1) / 2 = 2. The second picture is read as far as the first is long, so both
        // need the same size.
        return std::inner_product(bytes.begin(), bytes.end(), b.Data().begin(), 0.0f, std::plus(), apart) /
               static_cast<float>(bytes.size());
    }
};

TEST_F(FinishJourney, EachKindIsBoughtInEveryWayAndShownWhereverTheCarIs) {
    Begin({.Level = 12, .Cash = 20'000, .Gold = 1'000, .Cars = {Kestrel}});
    // The second car is of the same model. Its record is kept as text to show at the end that
    // painting one car leaves the other alone.
    const auto other = ToJsonValue(Player().CarDatas.Last()).ToString();
    OpenFromGarage();
    Go({"CustomizeToggle"});
    const struct {
        std::string Tab;
        const Rules::Finish& Rule;
        int ForCash, ForGold, ForAds, Ads;
    } kinds[] = {
        {"BodySurface", Rules::BodyFinish, 10101, 10109, 10114, 2},
        {"RimSurface", Rules::RimFinish, 10101, 10104, 10107, 3},
        {"Decal", Rules::DecalFinish, 10101, 10103, 10105, 3},
        {"GlassSurface", Rules::GlassFinish, 10101, 10103, 10104, 2},
    };
    for (const auto& kind : kinds) {
        SCOPED_TRACE(kind.Tab);
        // The rule points to the field of the car that holds this kind of finish, so the same
        // steps serve all four kinds.
        const auto worn = [&] { return Car().*kind.Rule.Worn; };
        const auto slot = "Slot" + kind.Tab;
        Go({"CustomizeCarPanel/" + kind.Tab});
        const int stock = worn();
        const auto plain = Thumbnail();
        for (const auto& [id, button] : {std::pair(kind.ForCash, "CashButton"), {kind.ForGold, "GoldButton"}}) {
            const auto before = Thumbnail();
            TapItem(id);
            // The difference is exactly zero, without allowance for the springs, because trying on
            // must not take a new picture at all.
            EXPECT_EQ(Difference(Thumbnail(), before), 0) << "It is only tried on.";
            TapTwice(button);
            Game.RunSeconds(2);
            EXPECT_EQ(worn(), id);
        }
        TapItem(kind.ForAds);
        for (int ad = 0; ad < kind.Ads; ++ad) WatchAd("AdsButton");
        EXPECT_EQ(worn(), kind.ForAds);
        const auto painted = Thumbnail();
        EXPECT_TRUE(Driver::Visible(slot + "/Picture"));
        ExpectAgreement(Game);

        Go({"UnEquipButton"});
        EXPECT_EQ(worn(), stock);
        // A new picture is never quite the old one, so it only has to be nearer to the plain car
        // than the painted one was.
        EXPECT_LT(Difference(Thumbnail(), plain), Difference(painted, plain));
        EXPECT_TRUE(Driver::Visible(slot + "/EmptyStateGO"));
        // Bought before, it is put back on without paying. This also leaves the gold finishes on
        // the car, which the race below expects.
        TapItem(kind.ForGold);
        Go({"EquipButton"});
        EXPECT_EQ(worn(), kind.ForGold);
    }
    EXPECT_EQ(ToJsonValue(Player().CarDatas.Last()).ToString(), other);
    RestartAndAgree();

    OpenBeforeRace();
    const auto car = RaceWithShownCar();
    EXPECT_EQ(car->BodySurfaceId, 10109);
    EXPECT_EQ(car->RimSurfaceId, 10104);
    EXPECT_EQ(car->DecalId, 10103);
    EXPECT_EQ(car->GlassSurfaceId, 10103);
}

TEST_F(FinishJourney, ThePictureIsOfTheCarAsOwnedHoweverSoonThePlayerGoesOn) {
    // Up to this average difference, two pictures are taken to show the same paint.
    constexpr float Springs = 1;
    Begin({.Level = 12, .Cash = 20'000});
    OpenFromGarage();
    const auto plain = Thumbnail();
    Go({"ExitButton"});
    Game.Tap("DetailButton");
    Game.PlaceOf("CustomizeToggle");
    // The player leaves while the screen is still opening, too soon for a careful picture of the
    // car.
    Game.RunSeconds(0.3);
    Game.PressBack();
    EXPECT_LT(Difference(Thumbnail(), plain), Springs);

    Go({"DetailButton", "CustomizeToggle"});
    TapItem(10101);
    // Tap and back follow without a pause, so the player is already leaving while the purchase is
    // under way. The paint still has to reach the picture.
    Game.Tap("FinishChoice/CashButton");
    Game.PressBack();
    Game.RunSeconds(0.1);
    Game.PressBack();
    const auto painted = Thumbnail();
    EXPECT_GT(Difference(painted, plain), Springs);
    // This finish is only tried on, so the picture has to keep the one that was bought.
    TapItem(10109);
    Go({"ExitButton"});
    EXPECT_LT(Difference(Thumbnail(), painted), Springs);
}

TEST_F(CarScreenJourney, ARefusalOrADeadServerCostsNothingAndEveryButtonWorksAgain) {
    Begin({.Level = 12, .Cash = 50'000, .Gold = 1'000}, AddHeavyParts);
    OpenFromGarage();
    // The entries are done in this order without going back to the garage, so each way begins
    // where the last one ended.
    const struct {
        std::vector<std::string_view> Way;
        std::string_view Button;
    } actions[] = {
        {{}, "UpgradeCarButton"},
        {{"TuningToggle", "SlotTabs/Spoiler", "PartForSale"}, "CashButton"},
        {{"SlotTabs/Engine", "OwnedPart"}, "EquipButton"},
        {{"CustomizeToggle", "FinishCell"}, "CashButton"},
    };
    for (const auto& action : actions) {
        SCOPED_TRACE(action.Button);
        for (const auto target : action.Way) Go({target});
        const auto before = Player().Cash;
        // Set only after the way has been walked, so that it meets the action itself. The refusal
        // is in the return code of the answer, unlike the dead server further down.
        Game.Server().Proxy = [](const auto&) {
            return standin::HttpAnswer{.JsonText = HttpResponse<>(ReturnCode::NotAllowed, nullptr, {}).ToJsonText()};
        };
        Go({action.Button});
        Game.RunSeconds(2);
        // Whatever the refusal has opened is closed step by step until the button can be pressed
        // again.
        while (!ScreenReader::PressPoint(Driver::Visible(action.Button))) {
            Game.PressBack();
            Game.RunSeconds(1);
        }
        EXPECT_EQ(Player().Cash, before);
        EXPECT_TRUE(CanPress(action.Button));
        // The comparison needs a server that answers.
        Game.Server().Proxy = {};
        ExpectAgreement(Game);
    }

    // What can be done without a server reaches it later.
    Go({"UpgradeToggle"});
    Game.Server().Proxy = [](const auto&) { return standin::HttpAnswer{.Status = 503}; };
    const int level = Car().Level;
    Go({"UpgradeCarButton"});
    // Long enough for the game to give up waiting, so the loading layer must not hold the player
    // any more.
    Game.RunSeconds(40);
    EXPECT_FALSE(Driver::Visible("ResponseLoadingLayer"));
    Game.Server().Proxy = {};
    Game.Restart();
    LaunchIntoMenu(Game);
    // The upgrade was kept through the restart, and the comparison below shows that the server has
    // caught up.
    EXPECT_EQ(Car().Level, level + 1);
    ExpectAgreement(Game);
}

}  // namespace
}  // namespace driver
