/*
 * Tests the collection of cars and accessories, from the account's stored data up to what the
 * gallery shows of it. The fixture gives the account an empty collection, Win adds a car to it,
 * and Cars reads the list back from the cells on screen. Some tests walk through the whole gallery
 * layer by tapping, while others load the gallery/collection scene and drive a single component.
 */
#include "net/store/progress/collection.h"

#include "data/config/car_queries.h"
#include "data/config/progression_queries.h"
#include "data/records/accessories/accessory_data.h"
#include "engine/gui/screen_reader.h"
#include "engine/scene/scene.h"
#include "menu/progression/collection/gallery_items.h"
#include "menu/progression/collection/gallery_layer.h"
#include "menu/progression/collection/gallery_preview.h"
#include "menu/progression/open.h"
#include "net/store/state.h"
#include "spare/menu/progression/collection/gallery_marks.h"
#include "spare/menu/progression/collection/gallery_rewards.h"
#include "spare/menu/progression/collection/gallery_swipe.h"
#include "tests/menu/shell/shell_test.h"

namespace menu {
namespace {

// Searches direct children only and returns the first with that name, or null. Callers use the
// result without a check, so the name has to be one that the cell really has.
Weak<SceneObject> PartOf(Weak<SceneMember> cell, std::string_view name) {
    const auto object = cell->GetObject();
    for (int index = 0; index < object->ChildCount(); ++index) {
        if (object->Child(index)->Name() == name) return object->Child(index);
    }
    return nullptr;
}

class CollectionTest : public ShellTest {
protected:
    void SetUp() override {
        ShellTest::SetUp();
        // Comes after the shell's own set-up and replaces the collection, so that what a test
        // finds collected is what it won itself.
        DataManagerStatic::Account()._collectionData =
            New<CollectionData>({.CarsCollected = List<Shared<CarCollectedData>>::New(),
                                 .AccessoriesCollected = List<Shared<AccessoryCollectedData>>::New()});
    }
    static void Win(int car, Quality quality) {
        DataManagerStatic::UpdateCarCollection({New<CarData>({.Id = car, .Quality = quality})});
    }
    /// The cars in view, as "Vesper, Boulder locked".
    static std::string Cars() {
        std::string cars;
        for (const auto& cell : Scenes::FindAll<GalleryCarItem>()) {
            const auto name = PartOf(cell, "NameTxt");
            // Cells that are scrolled out of view or covered by their HideGO are left out, so the
            // text holds only what a player could read.
            if (!ScreenReader::VisibleArea(name) || PartOf(cell, "HideGO")->IsActiveSelf()) continue;
            cars += (cars.empty() ? "" : ", ") + name->Find<Text>()->GetText() +
                    (PartOf(cell, "LockGO")->IsActiveSelf() ? " locked" : "");
        }
        return cars;
    }
};

TEST_F(CollectionTest, ANewCarLightsItsCellAndItsQualityWhileTheScreenIsOpen) {
    Win(102, Quality::Rare);
    Settle(ShowGalleryLayer());
    TapAndWait("ClassB");
    // The comma directly after the name is the proof that Vesper is open: a locked cell would read
    // "Vesper locked,". This needs another car to follow it in the list.
    EXPECT_THAT(Cars(), testing::AllOf(testing::HasSubstr("Vesper,"), testing::HasSubstr("Boulder locked")));
    // The second win arrives with the gallery already open and nothing is reopened afterwards, so
    // the cell has to change by itself.
    Win(202, Quality::Rare);
    Settle();
    EXPECT_THAT(Cars(), testing::AllOf(testing::HasSubstr("Boulder,"), testing::HasSubstr("Pulsar locked")));

    // With the filter on owned cars only the two wins remain, which is why the whole text can be
    // compared and not just parts of it.
    Scenes::Find<Dropdown>()->SetValue(static_cast<int>(FilterOwn::Owner));
    Settle();
    EXPECT_EQ(Cars(), "Vesper, Boulder");
    Tap(*ScreenReader::PressPoint(ScreenReader::FindText("Vesper")));
    Settle();
    EXPECT_EQ(Screen(), LayerType::PopupGalleryCarDetailPreview);
    // Vesper was won as Rare only, so that row must be lit and the rows of other qualities dark.
    for (const auto& row : Scenes::FindAll<GalleryQualityType>())
        EXPECT_EQ(PartOf(row, "LitGO")->IsActiveSelf(), row->Quality() == Quality::Rare);
    TapAndWait("ExitButton");

    // The filter on owned cars still holds and both wins are listed under ClassB, so nothing is
    // left to show here.
    TapAndWait("ClassA");
    EXPECT_TRUE(ScreenReader::Find("NoResult"));
    TapAndWait("AccessoryTab");  // It begins with everything.
    EXPECT_FALSE(ScreenReader::Find("NoResult"));
}

TEST_F(CollectionTest, TheLongestListHasCellsForOneScreen) {
    Settle(ShowGalleryLayer());
    TapAndWait("AccessoryTab");
    int families = 0;
    for (const auto& group : AccessoriesByCar()) families += static_cast<int>(group.Items.size());
    // Each car has eight families of accessories. Ten cars would make 80 of them, yet the list may
    // keep no more than 40 cells, since cells are made for the screen and not for the data.
    EXPECT_EQ(families, ConfigData::GetCarList().Count() * 8);
    EXPECT_LE(Scenes::FindAll<GalleryAccessoryDataItem>().size(), 40);
}

TEST_F(CollectionTest, AFamilyIsCompleteWithAllFourQualities) {
    auto parts = AccessoriesByCar().front().Items.front();
    // Builds a new collection for each call but sets the status on the same family, so a later
    // result must fully replace the earlier one.
    const auto status = [&](std::initializer_list<int> ids) {
        CollectionData collection;
        for (const int id : ids) collection.AccessoriesCollected.Add(New<AccessoryCollectedData>({.Id = id}));
        parts->SetStatus(collection);
        return parts->StatusItem;
    };
    // Neither id belongs to this family, whose four are 10111 to 10114, so owning other
    // accessories leaves it locked.
    EXPECT_EQ(status({10121, 20111}), StatusItemData::islock);
    // Three of the four, with 10112 missing: the family is open but not complete.
    EXPECT_EQ(status({10111, 10113, 10114}), StatusItemData::isUnlock);
    EXPECT_EQ(status({10111, 10112, 10113, 10114}), StatusItemData::isFull);
}

TEST_F(CollectionTest, WhatIsNewIsRememberedForOneAccount) {
    Win(102, Quality::Rare);
    Win(202, Quality::Epic);
    // The marks live in a scene component, which has to be loaded before Instance can be asked for
    // it.
    LoadObjects("{NotifyGalleryControl: {}}");
    const auto marks = NotifyGalleryControl::Instance();
    marks->ClaimNotifyCar({102});
    marks->SaveData();
    EXPECT_FALSE(marks->CheckNotifyCarByIdAndQuality(102, Quality::Rare));
    EXPECT_TRUE(marks->CheckNotifyCarByIdAndQuality(202, Quality::Epic));
    // Car 202 was won as Epic, so there is nothing new to tell about its Rare version, although
    // the car itself has not been looked at.
    EXPECT_FALSE(marks->CheckNotifyCarByIdAndQuality(202, Quality::Rare));

    // The marks belong to the account id, so under another one the claim that was saved above does
    // not count and car 102 is new again.
    DataManagerStatic::PlayerData()->AccountId = "another";
    EXPECT_TRUE(marks->CheckNotifyCarByIdAndQuality(102, Quality::Rare));
    marks->ClaimNotifyCar({102});
    // This claim was not followed by SaveData. Refreshing goes back to what was stored, so the
    // claim is lost and the car counts as new once more.
    marks->RefreshData();
    EXPECT_TRUE(marks->CheckNotifyCarByIdAndQuality(102, Quality::Rare));
}

TEST_F(CollectionTest, TheBadgesFollowTheTabInView) {
    ShowScene("gallery/collection");
    // Takes the place of the real check: the first value is for the top badge and the second for
    // the bottom one.
    EventManager::CheckNotifyGalleryAccessory.Set([] { return List<bool>{false, true}; });
    const auto shown = [this](GalleryType tab) {
        const auto badges = Scenes::Find<GalleryAccessoryNotify>();
        Await(badges->CheckNotifyOnChangeTab(tab));
        return std::pair(PartOf(badges, "Top")->IsActiveSelf(), PartOf(badges, "Bottom")->IsActiveSelf());
    };
    EXPECT_EQ(shown(GalleryType::Accessory), std::pair(false, true));
    // The check would still report something new for the bottom, but that concerns accessories, so
    // both badges have to go out on the car tab.
    EXPECT_EQ(shown(GalleryType::Car), std::pair(false, false));
}

TEST_F(CollectionTest, ASwipeBringsTheNextPageToTheMiddle) {
    ShowScene("gallery/collection");
    const auto pages = Scenes::Find<GalleryScrollView>();
    pages->UpdateData({{"One", {}}, {"Two", {}}, {"Three", {}}});
    RunFrames(2);
    const auto place = PointOf("Pages");
    // Drag works in screen points while the distances below are in canvas units, so they are
    // scaled to stay the same at any window size.
    const float unit = Canvas::RootOf(pages)->ScaleFactor();
    const auto swipe = [&](float by) {
        Drag(place, place + Vector2(by * unit, 0));
        RunSeconds(0.5);
        return pages->SelectedIndex();
    };
    // A pull of 190 falls short and the page springs back, while 230 is enough, so the turning
    // point lies between the two.
    EXPECT_EQ(swipe(-190), 0);
    EXPECT_EQ(swipe(-230), 1);
    EXPECT_EQ(swipe(-230), 2);
    // The third page is the last, so the same pull leaves the index at 2 and does not run past the
    // end.
    EXPECT_EQ(swipe(-230), 2);
    EXPECT_EQ(swipe(230), 1);
}

TEST_F(CollectionTest, AQualitysRewardIsToBeWonClaimedOrGone) {
    ShowScene("gallery/collection");
    const auto reward = Scenes::Find<GalleryQualityTypeInfo>();
    // Gives the name of the first of the three that is on screen, or an empty text if none is.
    const auto button = [] {
        for (const auto* const name : {"ShopButton", "ClaimButton", "ClaimedMark"})
            if (ScreenReader::Find(name)) return name;
        return "";
    };
    const auto part = New<Accessory>({.Id = 10113});
    // Without an accessory there is nothing owned in this quality, so the player is sent to the
    // shop.
    reward->SetQualityInfoData(nullptr, "Bumper");
    EXPECT_STREQ(button(), "ShopButton");
    // The accessory is owned but the collection has no entry with a reward waiting, which is shown
    // as already claimed.
    reward->SetQualityInfoData(part, "Bumper");
    EXPECT_STREQ(button(), "ClaimedMark");
    // The update puts the accessory into the collection, and the same call now offers its reward.
    DataManagerStatic::UpdateAccessoryCollection({New<AccessoryData>({.itemId = 10113})});
    reward->SetQualityInfoData(part, "Bumper");
    EXPECT_STREQ(button(), "ClaimButton");
    RunFrames();
    EXPECT_TRUE(ScreenReader::FindText("+30"));
}

}  // namespace
}  // namespace menu
