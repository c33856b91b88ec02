#include <gtest/gtest.h>

#include "common/events/static_event_broker.h"
#include "data/config/chest_queries.h"
#include "engine/platform/screen.h"
#include "menu/shop/reveal/open_chest_layer.h"
#include "race/results/open_chest_layer_in_game.h"
#include "services/cache/back_key.h"
#include "services/cache/menu_entry.h"
#include "services/events/screen_events.h"
#include "services/race/game_static.h"
#include "services/user/user_data.h"
#include "spare/menu/shop/reveal/chest_accessory_card.h"
#include "spare/menu/shop/reveal/chest_visual_changers.h"
#include "tests/ui/layers/menu_test.h"

namespace menu {
namespace {

using CardStep = CardFlipAnimation::CardFlipStep;
using ChestRewards = List<Shared<ChestReward>>;

Shared<ChestReward> WonParts(int count) {
    const auto reward = New<ChestReward>();
    for (int index = 0; index < count; ++index)
        reward->AccessoryDatas.Add(New<AccessoryData>({.itemId = 10111 + index % 8 * 10 + index % 3}));
    return reward;
}

Shared<ChestReward> WonCar(Quality quality = Quality::Rare) {
    return New<ChestReward>(
        {.CarData = New<CarData>({.Id = 202, .Quality = quality, .IndexMaxValue = New<CarBaseIndex>()})});
}

Shared<ChestReward> WonBlueprints() {
    return New<ChestReward>({.CarBlueprint = New<CarBlueprint>({.CarId = 301, .FragmentAmount = 4})});
}

class ChestScreenTest : public MenuTest {
protected:
    ChestScreenTest() { Screen::Resize(886, 1920); }  // The narrowest.

    static Shared<ChestItem> Chest(const String& id) { return ConfigData::GetChestItemById(id); }

    void OpenInMenu(const String& id, ChestRewards rewards, Weak<IChestPack> pack = {}) {
        Settle(ShowOpenChestLayer({.ChestRewardData = rewards, .ChestPack = pack, .ChestItem = Chest(id)}));
    }

    void OpenInRace(Shared<ChestItem> chest, ChestRewards rewards) {
        if (!EventManager::OpenChestInGame) ShowScene("gallery/race_chest");
        EventManager::OpenChestInGame(chest, New<ChestRewardData>(GetChestRewarData(rewards)), [this] { ++Closings; });
    }

    void WaitFor(std::string_view name) {
        for (int tries = 0; tries < 400 && !CanPress(name); ++tries) RunSeconds(0.1);
        ASSERT_TRUE(CanPress(name)) << name;
    }

    void FlipAll() {
        WaitFor("FlipCardsButton");
        Tap("FlipCardsButton");
        WaitFor("TabToContinuteButton");
    }

    /// Those in view.
    static int Cards(CardStep step) {
        return static_cast<int>(std::ranges::count_if(
            ScreenReader::Find("ChestArea")->FindAllInChildren<CardFlipAnimation>(),
            [&](auto card) { return card->CurrentStep == step && ScreenReader::VisibleArea(card->GetObject()); }));
    }

    void DoubleTap() {
        Tap(Vector2(20, 1800));
        Tap(Vector2(20, 1800));
    }

    int Closings = 0;
};

struct CountingChestPack : Component, IChestPack {
    void UpdateChestContext() override { ++Updates; }
    void OpenTenFromChestScreen() override { ++Purchases; }
    int Updates = 0;
    int Purchases = 0;
};

TEST_F(ChestScreenTest, ABoughtChestDealsKindByKindAndOffersTenMore) {
    const auto pack = ShowScreen("{name: Pack}")->Add<CountingChestPack>();
    std::vector<RewardType> flown;
    PlayRewardEffect.Set([&](auto, RewardType type, int) { flown.push_back(type); });
    OpenInMenu("1002", {WonParts(1), WonCar(), WonCar(Quality::Epic), WonBlueprints()}, pack);
    EXPECT_TRUE(BackKey::IsHeld());
    Draw("chest_clip");

    for (const int cards : {1, 2, 1}) {
        EXPECT_FALSE(CanPress("OpenX10Button"));
        if (CanPress("TabToContinuteButton")) Tap("TabToContinuteButton");
        FlipAll();
        EXPECT_EQ(Cards(CardStep::ShowPopup), cards);
    }
    EXPECT_TRUE(ScreenReader::FindText("6000"));
    Draw("chest_menu_done");

    Tap("OpenX10Button");
    EXPECT_EQ(pack->Purchases, 0) << "nobody can have meant it yet";
    RunSeconds(1);
    Tap("OpenX10Button");
    Settle();
    EXPECT_EQ(flown, (std::vector{RewardType::Car, RewardType::Car, RewardType::Accessory, RewardType::Blueprint}));
    EXPECT_EQ(pack->Updates, 1);
    EXPECT_EQ(pack->Purchases, 1);
    EXPECT_EQ(Stack(), std::vector{LayerType::CampaignHorizontalLayer});
    EXPECT_FALSE(BackKey::IsHeld());
}

TEST_F(ChestScreenTest, ASkipClaimsOnceAndTheNextChestReusesTheCells) {
    OpenInMenu("6", {WonParts(35)});
    WaitFor("SkipToggle");
    Tap("SkipToggle");
    FlipAll();
    EXPECT_EQ(Cards(CardStep::ShowPopup), 30);
    EXPECT_FALSE(CanPress("OpenX10Button"));
    Draw("chest_menu_many");
    Tap("TabToContinuteButton");
    Settle();

    UserData::SetSkipCutScene(true);
    OpenInMenu("2001", {WonParts(1)});
    EXPECT_TRUE(CanPress("FlipCardsButton"));
    EXPECT_EQ(Cards(CardStep::FlipCard), 1);
    EXPECT_EQ(ScreenReader::Find("ChestArea")->FindAllInChildren<CardFlipAnimation>(Inactive::Include).size(), 30);
}

TEST_F(ChestScreenTest, ALegendaryCarWaitsForItsPopupAndDetailsOpenOnceInHalfASecond) {
    Action<> closePopup;
    int details = 0;
    CardPopups::ShowPopupCarRewardLayerInShop.Set([&](auto, Action<> onClosed) { closePopup = onClosed; });
    CardPopups::ShowPopupPackDetailCar.Set([&](auto, auto, float) { ++details; });
    OpenInMenu("1001", {WonCar(Quality::Legendary)});
    WaitFor("FlipCardsButton");
    Tap("CarCard");
    RunSeconds(2);
    EXPECT_EQ(Cards(CardStep::None), 1);

    closePopup();
    WaitFor("TabToContinuteButton");
    Tap("CarCard");
    Tap("CarCard");
    EXPECT_EQ(details, 1);
    EXPECT_TRUE(Named<Canvas>("CarCard")->OverridesSorting());
    EventManager::OnHidePopupPackInfo.Raise();
    EXPECT_FALSE(Named<Canvas>("CarCard")->OverridesSorting());
}

TEST_F(ChestScreenTest, ACardWhoseDetailsAreOpenMakesWayForALegendaryCar) {
    CardPopups::ShowPopupCarRewardLayerInShop.Set([](auto, auto) {});
    CardPopups::ShowPopupPackDetailCar.Set([](auto, auto, float) {});
    OpenInMenu("1001", {WonCar(Quality::Common), WonCar(Quality::Legendary)});
    WaitFor("FlipCardsButton");
    const auto cards = ScreenReader::Find("ChestArea")->FindAllInChildren<CardFlipAnimation_Car>();
    cards[0]->StartCardFlip();
    RunSeconds(2);
    cards[0]->OnPointerClick({});
    EXPECT_TRUE(cards[0]->Find<Canvas>()->OverridesSorting());
    cards[1]->StartCardFlip();
    EXPECT_FALSE(cards[0]->Find<Canvas>()->OverridesSorting());
}

TEST_F(ChestScreenTest, TheRacesChestTurnsByDoubleTapsAndClosesOnlyUnderOneFinger) {
    std::vector<float> volumes;
    Broker().OnChangeSound += [&](float volume) { volumes.push_back(volume); };
    OpenInRace(Chest("8"), {WonParts(1), WonBlueprints()});
    WaitFor("FlipCardsButton");
    DoubleTap();
    RunSeconds(1);
    EXPECT_EQ(Cards(CardStep::ShowPopup), 1);
    Draw("chest_race_cards");
    DoubleTap();
    WaitFor("TabToContinuteButton");

    Press({20, 1800}, 1);
    Tap("TabToContinuteButton");
    Release({20, 1800}, 1);
    RunFrames();
    EXPECT_EQ(Closings, 0);
    Tap("TabToContinuteButton");
    EXPECT_EQ(Closings, 1);
    EXPECT_FALSE(ScreenReader::Find("ChestArea"));
    EXPECT_EQ(volumes, (std::vector{0.0f, UserData::SettingData()->Sound}));
}

TEST_F(ChestScreenTest, ManyCardsOfTheRacesChestStayInsideItsArea) {
    for (const int cards : {4, 5, 9, 10, 25}) {
        SCOPED_TRACE(cards);
        OpenInRace(Chest("8"), {WonParts(cards)});
        FlipAll();
        const auto area = Named<RectTransform>("ChestArea")->WorldCorners();
        for (const auto& card : ScreenReader::Find("ChestArea")->FindAllInChildren<CardFlipAnimation>()) {
            const auto corners = RectTransform::Of(card)->WorldCorners();
            EXPECT_TRUE(corners[0].x >= area[0].x && corners[0].y >= area[0].y);
            EXPECT_TRUE(corners[2].x <= area[2].x && corners[2].y <= area[2].y);
        }
        Tap("TabToContinuteButton");
    }
}

TEST_F(ChestScreenTest, TheRacesChestLeadsToTheGarageWithoutItsCallback) {
    int returns = 0;
    Broker().OnReturnMainMenu += [&](bool) { ++returns; };
    UserData::SelectStage({1, 1});
    OpenInRace(Chest("9"), {WonCar(Quality::Legendary)});
    FlipAll();
    Draw("chest_race_done");
    Tap("TurningButton");
    EXPECT_EQ(returns, 1);
    EXPECT_EQ(Closings, 0);
    EXPECT_EQ(MenuEntry::Current().LayerToShowOnExit, OutGameLayer::GarageLayer);
}

TEST_F(ChestScreenTest, AnEmptyChestOfAnOnlineRaceStillEnds) {
    GameStatic::SetNetwork(GameMode::PvP);
    OpenInRace(Chest("3001"), {});
    WaitFor("TabToContinuteButton");
    EXPECT_FALSE(CanPress("TurningButton"));
    Tap("TabToContinuteButton");
    EXPECT_EQ(Closings, 1);
}

TEST_F(ChestScreenTest, WithoutAnyClipTheCardsAreDealtAtOnce) {
    ShowScreen("{use: race/OpenChest, canvas: 5000, ChestVideo: {chestVideoConfig: []}}");
    OpenInRace(Chest("5"), {WonParts(1)});
    RunSeconds(0.5);
    EXPECT_TRUE(CanPress("FlipCardsButton"));
    EXPECT_FALSE(CanPress("SkipToggle"));
    Errors.Expect("VideoClip is null.");
}

TEST(ChestCellsTest, EveryCarGetsAColumnAndTheMiddleFillsFirst) {
    const std::vector<std::vector<int>> layouts{{0, 1, 0}, {1, 1, 0}, {1, 2, 1}, {2, 2, 1}, {2, 3, 2}, {2, 1}};
    for (const auto& columns : layouts) {
        int cars = 0;
        for (const int inColumn : columns) cars += inColumn;
        for (int index = 0; index < std::ssize(columns); ++index)
            EXPECT_EQ(ChestCells::CalculateColumnAmount(index, static_cast<int>(columns.size()), cars), columns[index]);
    }
}

TEST_F(ChestScreenTest, ArtworkTakesTheFirstLookOfAQualityAndTheInfoButtonNamesItsCard) {
    ShowScene("gallery/chest_parts");
    const auto halo = Named<Image>("Halo");
    const auto chest = Named<Image>("Chest");
    const auto plain = chest->GetSprite();
    Named<FreeChestVisualChanger>("Halo")->ApplyQualitySettings(Quality::Rare);
    EXPECT_EQ(halo->GetColor(), Color(0, 0, 1));
    EXPECT_EQ(chest->GetSprite(), plain);
    Named<FreeChestVisualChanger>("Halo")->ApplyQualitySettings(Quality::Epic);
    EXPECT_NE(chest->GetSprite(), plain);
    Named<CarChestVisualChanger>("Chest")->ApplyQualitySettings(Quality::Rare);
    EXPECT_EQ(halo->GetColor(), Color(1, 0, 0));
    EXPECT_EQ(chest->GetColor(), Color(0, 1, 0));

    const auto card = Named<RewardItemAccessory>("Part");
    card->Setup(WonParts(1)->AccessoryDatas.First());
    Named<Button>("Part")->OnClick.Raise();
    const auto input = Content::Load<ListStackLayer>("gallery/AccessoryInfoStack")->StackLayer.at(0).InputData;
    EXPECT_EQ(std::any_cast<Weak<RewardItemAccessory>>(input.First()), card);
}

}  // namespace
}  // namespace menu
