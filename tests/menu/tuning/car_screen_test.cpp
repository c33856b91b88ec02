#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/rules/cars/car_names.h"
#include "engine/gui/controls/dropdown.h"
#include "menu/tuning/open.h"
#include "net/store/garage/accessories.h"
#include "net/store/player.h"
#include "tests/ui/layers/menu_test.h"

namespace menu {
namespace {

/// The player has a Kestrel at level 1, "mine", and another one.
class CarScreen : public MenuTest {
protected:
    void SetUp() override {
        MenuTest::SetUp();
        AddTemplates("Prefabs/Layers/PlayMatchLayer: {use: ui/Layer, LayerBase: {}}\n");
        const auto player = New<PlayerData>();
        for (const auto* const id : {"mine", "other"})
            player->CarDatas.Add(New<CarData>({.Id = 101, .InstanceID = id, .Level = 1, .Quality = Quality::Common}));
        DataManagerStatic::SetPlayerData(player);
    }

    static void Own(const String& instanceId, const String& carInstanceId) {
        constexpr int spoiler = 10141;
        DataManagerStatic::PlayerData()->AccessoryDatas.Add(New<AccessoryData>(
            {.instanceId = instanceId, .itemId = spoiler, .carDataEquipId = carInstanceId, .carDefaultId = 101}));
        DataManagerStatic::UpdateListAccessoryData();
    }
    void Open(GarageTurningTab tab = GarageTurningTab::Upgrade, const String& accessory = {}) {
        Settle(ShowUpgradeCarLayer({.CarInstanceId = "mine", .Tab = tab, .ItemInstanceId = accessory}, {}));
        RunSeconds(1);
    }
    static bool Shows(std::string_view text) { return !!ScreenReader::FindText(text); }
};

TEST_F(CarScreen, ASlotThatIsStillClosedOffersAllLevelsUpToItsOwn) {
    Open(GarageTurningTab::Fender);
    EXPECT_TRUE(Shows("Opens at car level 5"));
    EXPECT_TRUE(Shows("1,200"));  // 30 times 2 + 6 + 12 + 20
}

TEST_F(CarScreen, ASlotOpensOnWhatTheCarHasOnAndLeavesOutWhatAnotherCarHas) {
    Own("free", "");
    Own("worn", "mine");
    Own("taken", "other");
    Open(GarageTurningTab::Spoiler);
    EXPECT_TRUE(CanPress("UnEquipButton"));
    int cells = 0;
    for (const auto& cell : Named("TurningCarPanel/Shelf/List/Content")->Children())
        cells += cell->Name() == "OwnedPart";
    EXPECT_EQ(cells, 2);
}

TEST_F(CarScreen, APartShowsItsLoadBeforeItIsOnAndNoLongerThanItIsSelected) {
    Own("free", "");
    Open(GarageTurningTab::Spoiler);
    EXPECT_TRUE(Shows("0/95"));
    Open(GarageTurningTab::Spoiler, "free");
    EXPECT_TRUE(CanPress("EquipButton"));
    EXPECT_TRUE(Shows("10/95"));

    Named<Dropdown>("FilterButton")->SetValue(3);
    RunSeconds(1);
    EXPECT_TRUE(Shows("0/95")) << "another order selects nothing";
}

TEST_F(CarScreen, TheBackKeyClosesTheNameBoxBeforeTheScreen) {
    Open();
    Tap("EditBtn");
    RunSeconds(1);
    ASSERT_TRUE(CanPress("ConfirmBtn"));
    PressBack();
    EXPECT_TRUE(CanPress("EditBtn"));
}

TEST_F(CarScreen, WithoutTheCashTheCarStaysAsItIsAndTheButtonWorksAgain) {
    Open();
    Tap("UpgradeCarButton");
    RunSeconds(1);
    EXPECT_EQ(DataManagerStatic::PlayerData()->CarDatas[0]->Level, 1);
    EXPECT_TRUE(CanPress("UpgradeCarButton"));
}

TEST_F(CarScreen, AnUpgradeEndsWithTheFiguresThatTheScreenOpensWith) {
    DataManagerStatic::PlayerData()->Cash = 1000;
    Open();
    Tap("UpgradeCarButton");
    RunSeconds(3);
    EXPECT_EQ(DataManagerStatic::PlayerData()->CarDatas[0]->Level, 2);
    EXPECT_TRUE(Shows("173.67"));
}

TEST(CarNames, KeepLettersDigitsAndInnerMarks) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"-", ""}, {"My car!", "Mycar"}, {"a-b_c.1", "a-b_c.1"}, {"\u00e9clair", "clair"}, {"", ""}};
    for (const auto& [typed, kept] : cases) EXPECT_EQ(Rules::AllowedCarName(typed), kept);
}

}  // namespace
}  // namespace menu
