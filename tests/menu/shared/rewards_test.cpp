#include <gmock/gmock.h>

#include "common/pools/pool.h"
#include "data/config/game_flags.h"
#include "data/rules/cars/new_car.h"
#include "engine/gui/text/text.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/rewards/details/popup_locator.h"
#include "menu/shared/rewards/fly/landing.h"
#include "menu/shared/rewards/fly/reward_effect.h"
#include "menu/shared/rewards/open.h"
#include "menu/shared/tabs/ui_tabs.h"
#include "tests/menu/shell/shell_test.h"
#include "ui/layers/open_layer.h"
#include "ui/rewards/reward_items.h"

namespace menu {
namespace {

class Rewards : public ShellTest {
protected:
    void SetUp() override {
        ShellTest::SetUp();
        Settle(QuickShowStack({LayerType::MainPvPLayer, LayerType::TopBarLayer, LayerType::BottomBarLayer},
                              ShowLayerType::Root));
    }

    void Win(List<Shared<RewardItem>> rewards, const std::string& name = "") {
        PopupReward::Show({.rewardItems = rewards, .okAction = [this, name] { Closed.push_back(name); }});
        Settle();
    }
    static Shared<RewardItem> Gold(int amount) { return RewardItem::Granted(RewardType::Currency, 1, amount); }
    static Shared<RewardItem> Energy(int amount) { return RewardItem::Granted(RewardType::Energy, 1, amount); }
    static std::string Counter() { return Named<Text>("GoldChip/Amount")->GetText(); }
    static bool Shows(std::string_view text) { return !!ScreenReader::FindText(text); }

    std::vector<std::string> Closed;
};

TEST_F(Rewards, OneItemHasOneCellAndItsCounterRollsWhenTheCoinsArrive) {
    Win({Gold(1'000), Energy(3), Gold(250)});
    EXPECT_TRUE(Shows("1,250"));
    EXPECT_EQ(DataManagerStatic::PlayerData()->Gold, 2'250);
    EXPECT_EQ(Counter(), "1,000");

    Tap("OkBtn");
    Tap("OkBtn");
    EXPECT_TRUE(Closed.empty());
    RunSeconds(5);
    EXPECT_EQ(Closed, std::vector<std::string>{""});
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
    EXPECT_EQ(Counter(), "2,250");
}

TEST_F(Rewards, AScreenOverTheCountersWaitsForTheCoinsAndLowersThem) {
    const auto counter = RewardEffect::GetDestination(RewardType::Currency, static_cast<int>(CurrencyId::Gold));
    Win({Gold(1'000)});
    Tap("OkBtn");
    RunSeconds(0.4);
    const auto landed = RewardsLanded();
    EXPECT_TRUE(counter->Find<Canvas>()->OverridesSorting());
    for (int frame = 0; frame < 180 && !landed.IsDone(); ++frame) RunFrames(1);
    EXPECT_TRUE(landed.IsDone());
    EXPECT_EQ(Counter(), "2,000");
    EXPECT_FALSE(counter->Find<Canvas>()->OverridesSorting());
}

TEST_F(Rewards, ThoseThatComeWhileOthersShowHaveTheirTurn) {
    Win({Gold(11)}, "first");
    Win({Gold(22)}, "second");
    EXPECT_TRUE(Shows("11"));
    EXPECT_FALSE(Shows("22"));
    TapAndWait("OkBtn");
    EXPECT_TRUE(Shows("22"));
    PressKey(Key::Escape);
    Settle();
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
    EXPECT_THAT(Closed, testing::ElementsAre("first", "second"));
}

TEST_F(Rewards, AnotherScreenEndsThemWithoutKeepingTheCounterWaiting) {
    Win({Gold(700)}, "swept off");
    Settle(QuickShowStack({LayerType::GarageLayer, LayerType::TopBarLayer}, ShowLayerType::Root));
    RunSeconds(3);
    EXPECT_THAT(Closed, testing::ElementsAre("swept off"));
    EXPECT_EQ(Counter(), "1,700");
    Win({Gold(1)});
    EXPECT_EQ(Screen(), LayerType::PopupRewardLayer);
}

TEST_F(Rewards, ATapMeantForTheScreenBeneathDoesNotCloseThem) {
    PopupReward::Show({.rewardItems = {Gold(5)}});
    RunSeconds(0.3);
    Tap(Vector2(60, 400));
    Settle();
    EXPECT_EQ(Screen(), LayerType::PopupRewardLayer);
    Tap(Vector2(60, 400));
    Settle();
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
}

TEST_F(Rewards, WhereNothingCanFlyTheCounterStillRollsAndTheEffectIsUsedAgain) {
    const auto original = Content::Load<SceneObject>("rewards/Effect")->Find<RewardEffect>();
    const auto from = Named<Transform>("MainPvPLayerMark");
    int rolls = 0;
    int ends = 0;
    EventManager::OnChangeTextMSR += [&] { ++rolls; };
    const auto effect = Pool::GetFromPool(original);
    Await(effect->Play(RewardType::Currency, static_cast<int>(CurrencyId::ShowroomMoney), 5, from, [&] { ++ends; }));
    EXPECT_EQ(rolls, 1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Pool::GetFromPool(original), effect);
}

TEST_F(Rewards, EachKindFliesToItsOwnPlace) {
    LoadObjects(
        "- {canvas: true, TopBarShowRoomRef: {destinationGold: A, destinationSRMoney: B}, BottomBarShowRoomRef: "
        "{destinationGarage: C}, children: {repeat: [A, B, C], name: $item, canvas: true, DestinationItemFly: {canvas: "
        "., destinationTrans: ., effector: .}, TakeItemEffector: {imageEffect: .}, box: $gold}}");
    struct Case {
        RewardType Type;
        int Id;
        std::string InMenu;
        std::string InShowroom;
    };
    const std::vector<Case> cases{
        {RewardType::Currency, 1, "GoldChip", "A"},
        {RewardType::Currency, 2, "CashChip", ""},
        {RewardType::Currency, 4, "", "B"},
        {RewardType::Chest, 7, "Shop", ""},
        {RewardType::Car, 101, "Garage", "C"},
        {RewardType::Accessory, 10111, "Garage", "C"},
        {RewardType::Energy, 1, "", ""},
    };
    for (const auto& [type, id, inMenu, inShowroom] : cases) {
        for (const bool isInShowroom : {false, true}) {
            ConfigData::Flags().IsInShowRoom = isInShowroom;
            const auto place = RewardEffect::GetDestination(type, id);
            EXPECT_EQ(place ? place->Name() : "", isInShowroom ? inShowroom : inMenu) << EnumName(type) << id;
        }
    }
}

TEST_F(Rewards, ManyShowingsNeedNoMoreObjectsThanAFew) {
    std::vector<std::size_t> counts;
    for (int showing = 0; showing < 12; ++showing) {
        Win({Gold(10), Energy(1), Gold(5)});
        Tap("OkBtn");
        RunSeconds(5);
        counts.push_back(Scenes::FindAll<Transform>(Inactive::Include).size());
    }
    EXPECT_EQ(counts.back(), counts[1]);
}

TEST_F(Rewards, ACarsPresentationWaitsForTheGarageAndEndsWithItsPopup) {
    const TaskCompletion<> isOnStand;
    EventManager::OnChangeCarAsync.Set([&](int) { return isOnStand.GetTask(); });
    std::vector<int> shots;
    PlayAnimRewardCar.Set([&](int car) { shots.push_back(car); });
    int closings = 0;
    const auto show = [&] {
        Settle(ShowPopupCarRewardLayerInShop(CarHelper::GenerateCarDataByCarID(303), [&] { ++closings; }));
    };
    show();
    EXPECT_TRUE(shots.empty());
    Settle(CloseTopLayer());
    isOnStand.Complete();
    RunSeconds(2);
    EXPECT_TRUE(shots.empty());
    EXPECT_EQ(closings, 1);

    show();
    RunSeconds(2);
    EXPECT_EQ(shots, std::vector{303});
    TapAndWait("PopupCarRewardLayer/OkButton");
    EXPECT_EQ(closings, 2);
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
}

TEST_F(Rewards, TheFirstTutorialsPopupClosesOnlyItself) {
    int announced = 0;
    EventManager::OnHideRewardTutorial += [&] { ++announced; };
    Settle(ShowPopupRewardTutorial({.ExtraCash = 500}));
    Tap("OkBtn");
    Settle(ShowPopupLocator({LayerType::GarageLayer}));
    RunSeconds(5);
    EXPECT_EQ(announced, 1);
    EXPECT_EQ(Screen(), LayerType::PopupLocatorLayer);
    PressKey(Key::Escape);
    Settle();
    EXPECT_EQ(Screen(), LayerType::MainPvPLayer);
}

TEST_F(Rewards, OnlyTheQuestsOwnPlacesAreOfferedAndATapLeadsThere) {
    Settle(ShowPopupLocator({LayerType::MarketLayer, LayerType::GarageLayer}));
    for (const auto& item : Scenes::FindAll<LocatorItem>(Inactive::Include))
        EXPECT_EQ(item->GetObject()->IsActiveSelf(), item->Name() == "Market" || item->Name() == "Garage");
    TapAndWait("PopupLocatorLayer/Body/Garage");
    EXPECT_EQ(Screen(), LayerType::GarageLayer);
}

using RaceCards = test::WithRoot<test::GuiTest, RootLayer::Menu>;

TEST_F(RaceCards, ATapOnAFaceShowsItsDetailsAlsoWhereThereIsNoStack) {
    ShowScreen(
        "[{use: chest/CarCard, name: CarCard, anchor: [0.5, 0.8]}, {use: chest/AccessoryCard, name: PartCard, anchor: "
        "[0.5, 0.3]}, {use: chest/OtherCard, name: RimCard, anchor: [0.5, 0.55]}]");
    Named<RewardItemCar>("CarCard")->Setup(CarHelper::GenerateCarDataByCarID(202));
    Named<RewardItemAccessory>("PartCard")->Setup(New<AccessoryData>({.itemId = 10111, .combatItemId = 1}));
    Named<IRewardItemOther>("RimCard")->Setup(RewardItem::Granted(RewardType::RimSurface, 10104, 1));
    for (const auto& [card, popup] :
         {std::pair("CarCard", "PopupPackDetailCar"), std::pair("PartCard", "PopupPackDetailAccessory"),
          std::pair("RimCard", "PopupPackDetailReward")}) {
        Named<RewardItemView>(card)->Activate();
        RunSeconds(0.5);
        Tap(card);
        RunSeconds(1);
        Tap(card);
        RunSeconds(0.6);
        const auto shown = ScreenReader::Find(std::string(popup) + "/Panel");
        ASSERT_TRUE(shown) << popup;
        EXPECT_FALSE(AreaOf(std::string(popup) + "/Panel").Overlaps(AreaOf(card)));
        Tap(Vector2(20, 20));
        RunSeconds(0.6);
        EXPECT_FALSE(shown->IsActiveInHierarchy());
    }
}

class CountingTab : public UITabBase {
public:
    DESCRIBED(CountingTab);
    void OnInitPanel() override { ++Fills; }
    int Fills = 0;
};
DESCRIBE(CountingTab);

TEST_F(Rewards, OneTabOfAGroupIsOpenAtATime) {
    ShowScreen(
        "{UITabGroup: {}, children: {repeat: [One, Two], name: $item, CountingTab: {panel: Panel}, children: {name: "
        "Panel, box: $gold}}}");
    const auto one = Named<CountingTab>("One");
    const auto two = Named<CountingTab>("Two");
    one->SetActive(true);
    two->SetActive(true);
    EXPECT_FALSE(one->IsActive());
    EXPECT_TRUE(two->IsActive());
    EXPECT_EQ(two->Fills, 2);  // Its own switch, and the group's.
    two->SetActive(false);
    EXPECT_FALSE(Named<SceneObject>("Two/Panel")->IsActiveSelf());
}

}  // namespace
}  // namespace menu
