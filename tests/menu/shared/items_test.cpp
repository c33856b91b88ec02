/*
 * Tests the building blocks that the garage screens share: ability pages, accessory cells, car
 * slots, stat and payload bars, bubbles and car rows. Most tests put one block on an otherwise
 * empty screen, fill it by its setup method and read the texts, bars and visible parts by name.
 * Wear gives the player a car with accessories where a block looks them up, and events raised by
 * hand stand for changes elsewhere in the game. The expected numbers follow from the helper data
 * below and the game's config.
 */
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "engine/content/terms.h"
#include "engine/effects/video_player.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/items/abilities/popup_skill_info.h"
#include "menu/shared/items/abilities/upgrade_combat_item_spawner.h"
#include "menu/shared/items/accessories/accessory_data_item.h"
#include "menu/shared/items/accessories/accessory_detail_passive.h"
#include "menu/shared/items/accessories/accessory_info.h"
#include "menu/shared/items/accessories/inventory_cells.h"
#include "menu/shared/items/cars/car_data_object.h"
#include "menu/shared/items/cars/car_info_switch_power_anim.h"
#include "menu/shared/items/cars/car_payload.h"
#include "menu/shared/items/cars/car_row_views.h"
#include "menu/shared/items/cars/car_slot_element.h"
#include "menu/shared/items/cars/car_stat_rows.h"
#include "menu/shared/items/cars/car_status_info.h"
#include "menu/shared/items/change_colors.h"
#include "net/store/garage/accessories.h"
#include "net/store/player.h"
#include "tests/ui/layers/menu_test.h"

namespace menu {
namespace {

using Effects = List<Shared<ItemPassiveEffectData>>;

Shared<ItemPassiveEffectData> Effect(int combatItemId, float roll) {
    // The roll is a place between the lowest and the highest value of the design, not a percentage
    // itself.
    return New<ItemPassiveEffectData>({.id = combatItemId, .value = roll});
}

/// A legendary front bumper of the car 202. It weighs 25, and its advantages run from 8% to 16%.
Shared<AccessoryData> Bumper(Effects advantages = Effects::New()) {
    // A new object on every call, so tests compare by id and may change their copy. The equip id
    // "boulder" matches the car from Wear.
    return New<AccessoryData>({.instanceId = "bumper",
                               .itemId = 20214,
                               .carDataEquipId = "boulder",
                               .carDefaultId = 202,
                               .advantageEffectForItem = advantages,
                               .disadvantageEffectForItem = Effects::New(),
                               .combatItemId = 3});
}

/// A common rim of the same car, with advantages from 2% to 4%.
Shared<AccessoryData> CommonRim(Effects advantages = Effects::New()) {
    // Only the instance and the design change. The rim keeps the car, the equip id and the combat
    // item of the bumper.
    const auto rim = Bumper(advantages);
    rim->instanceId = "rim";
    rim->itemId = 20251;
    return rim;
}

class Items : public MenuTest {
protected:
    void SetUp() override {
        MenuTest::SetUp();
        // Begins with an empty player, so a test owns just what it adds.
        DataManagerStatic::SetPlayerData(New<PlayerData>());
    }
    /// Fitted to the player's only car, a Boulder.
    static Shared<CarData> Wear(const List<Shared<AccessoryData>>& accessories) {
        const auto car = New<CarData>({.Id = 202, .InstanceID = "boulder", .Level = 4, .Quality = Quality::Epic});
        // The base levels matter to the tests below: item 3 stands at 5 before an accessory adds
        // to it.
        car->CombatItemLevels = {New<CombatItemLevel>({.CombatItemId = 3, .Level = 5}),
                                 New<CombatItemLevel>({.CombatItemId = 2, .Level = 1})};
        DataManagerStatic::PlayerData()->CarDatas = {car};
        DataManagerStatic::PlayerData()->AccessoryDatas = accessories;
        // Comes last, when both the cars and the accessories are in place. The returned car is the
        // player's own object, so a later change to it is seen by the game.
        DataManagerStatic::GetAllAccessoryOwnedByCar(true);
        return car;
    }
    void Show(const std::string& yaml) {
        // Takes one or more entries separated by commas and stacks them in a column.
        ShowScreen("{canvas: 18000, box: $night, children: {anchor: center, width: 900, column: 16, children: [" +
                   yaml + "]}}");
    }
    static std::string TextOf(std::string_view name) { return Named<Text>(name)->GetText(); }
    static bool IsShown(std::string_view name) { return Named(name)->IsActiveInHierarchy(); }
};

TEST_F(Items, TheDesignsAbilitiesHaveATextForEachEffectAndAFilmForEachLevel) {
    const auto check = [](const AbilityPage& page) {
        EXPECT_FALSE(page.Name.empty());
        EXPECT_TRUE(Content::Find<VideoClip>(page.PreviewVideo)) << page.Name;
        // A text that still contains "ui_" counts as missing, and the text itself is printed to
        // show which one it is.
        for (const auto& effect : page.Effects) EXPECT_EQ(effect.Text.find("ui_"), std::string::npos) << effect.Text;
    };
    // Walks through the config itself, so a newly added item or level is checked without touching
    // this test.
    for (const auto& item : ConfigData::GetCombatItemInfos())
        for (const auto& upgrade : item->UpgradeInfos) check(PageOfCombatItem(item->Id, upgrade->Level));
    for (const auto& skill : ConfigData::GetCombatSkillAll())
        for (const auto& upgrade : skill->UpgradeInfos) check(PageOfCombatSkill(skill->Id, upgrade->Level));
}

TEST_F(Items, AnEffectIsListedOnceAndDimmedUntilItsLevel) {
    constexpr int magnet = 11;
    const auto level = [](int number, Dictionary<SkillEffectType, float> values) {
        return New<CombatItemUpgradeInfo>({.Level = number, .UpgradeIndex = values});
    };
    using enum SkillEffectType;
    // Replaces the config's levels by known ones. IncreaseSpeed appears only at level 3, and
    // TimeActive at all three, each time with another value.
    ConfigData::GetCombatItemInfoById(magnet)->UpgradeInfos = {
        level(1, {{TimeActive, 2}, {Usage, 1}, {Cooldown, 1}}),
        level(2, {{TimeActive, 3}, {Usage, 1}}),
        level(3, {{TimeActive, 4}, {IncreaseSpeed, 10}}),
    };
    const auto lines = [] {
        std::vector<std::string> seen;
        for (const auto& line : Named("SkillEffectContainer")->Children()) {
            const auto text = line->Find<Text>();
            // Skips lines that are switched off, and marks a half-transparent one with "?" so that
            // one comparison covers text and colour.
            if (line->IsActiveSelf()) seen.push_back(text->GetText() + (text->GetColor().a < 1 ? "?" : ""));
        }
        return seen;
    };

    Settle(OnShowCombatItemInfo(New<CombatItemLevel>({.CombatItemId = magnet, .Level = 2}), true));
    // At level 2 the duration shows its own value, 3, and is not repeated for level 3. The speed
    // is listed in advance but dimmed. Usage and Cooldown get no line here.
    EXPECT_THAT(lines(), testing::ElementsAre("Lasts 3 s", "Drives 10% faster?"));
    Tap("NextPreviewButton");
    EXPECT_THAT(lines(), testing::ElementsAre("Lasts 4 s", "Drives 10% faster"));
    // One press more than there are levels below: 3 goes to 2, then 1, and stays there.
    for (int press = 0; press < 3; ++press) Tap("PrePreviewButton");
    EXPECT_EQ(TextOf("PreviewLevelTxt"), "1");

    PressBack();
    // With false the page is only for reading, without the buttons that leaf through the levels.
    Settle(OnShowCombatItemInfo(New<CombatItemLevel>({.CombatItemId = magnet, .Level = 2}), false));
    EXPECT_FALSE(IsShown("NextPreviewButton"));
}

TEST_F(Items, APassiveEffectGoesByItsOwnRoll) {
    // With a range from 8% to 16%, the roll 0 gives 8%. The roll 1.4 lies beyond the end and is
    // held at 16% instead of giving 19.2%.
    const auto bumper = Bumper({Effect(3, 0), Effect(5, 1.4f)});
    bumper->disadvantageEffectForItem = {Effect(4, 0.5f)};
    const auto effects = AccessoryDetail_Passive::LoadItemPassive(*bumper, *ConfigData::GetAccessoryById(20214));
    ASSERT_EQ(effects.Count(), 3);
    // The advantages come first in their own order, then the disadvantages, so the indices are
    // fixed.
    EXPECT_EQ(effects[0].Description, " ROCKET hits 8% weaker");
    EXPECT_EQ(effects[1].Description, " BAZOOKA hits 16% weaker");
    EXPECT_EQ(effects[2].Description, " SHOCKWAVE hits 3.5% harder");

    Show("{use: items/AccessoryEffects}");
    // A roll of 0.5 gives 8 + 0.5 * 8 = 12%. Without a disadvantage its whole block is hidden, not
    // left empty.
    Named<AccessoryPassiveElement>("AccessoryEffects")->SetupData(Bumper({Effect(3, 0.5f)}));
    EXPECT_TRUE(IsShown("AdvantageEffectGO"));
    EXPECT_FALSE(IsShown("DisAdvantageEffectGO"));
    EXPECT_TRUE(ScreenReader::FindText("ROCKET hits 12% weaker"));
}

TEST_F(Items, ACarsEffectsAreSummedAndAnAccessoryWithoutOneAddsNoLine) {
    // The bumper gives 12%. The rim's range runs from 2% to 4%, so a roll of 0.25 adds 2.5%, which
    // makes 14.5% in one line.
    Wear({Bumper({Effect(3, 0.5f)}), CommonRim({Effect(3, 0.25f)})});
    Show("{use: items/CarStatusInfo, active: true}");
    const auto popup = Named<PopupCarStatusInfo>("CarStatusInfo");
    const auto linesShown = [] {
        int count = 0;
        // IsActiveSelf counts as 0 or 1, so unused lines that are kept but switched off do not
        // count.
        for (const auto& line : Named("CarStatusInfo/Window/Content")->Children()) count += line->IsActiveSelf();
        return count;
    };
    popup->SetupData("boulder");
    EXPECT_TRUE(ScreenReader::FindText(" ROCKET hits 14.5% weaker"));
    EXPECT_EQ(linesShown(), 1);

    // Here the accessories are handed over instead of being looked up, so the rim no longer counts
    // and 12% remains.
    popup->SetupDataExtend("", {Bumper({Effect(3, 0.5f)})});
    EXPECT_TRUE(ScreenReader::FindText("-12% effect from rockets"));

    // A car that the player does not have closes the popup instead of leaving the last numbers on
    // it.
    popup->SetupData("another car");
    EXPECT_FALSE(IsShown("CarStatusInfo"));
}

TEST_F(Items, TheLastAccessoryOfACellDecidesItsIcon) {
    Show("{use: items/AccessoryCell}");
    const auto cell = Named<AccessoryDataItem>("AccessoryCell");
    // Takes the icon away from the rim's design, so an icon that shows up later can only be the
    // bumper's.
    ConfigData::GetAccessoryById(20251)->Model = "Model_without_icon";
    cell->SetupData(Bumper(), AccessoryViewState::CombatPower);
    // Follows at once, before half a second has passed for the first icon to arrive. An icon of
    // the earlier accessory must not end up in a cell that now shows another.
    cell->SetupData(CommonRim(), AccessoryViewState::CombatPower);
    RunSeconds(0.5);
    EXPECT_FALSE(Named<Image>("AccessoryIconImg")->IsEnabled());

    // The same cell must recover, so the image that was switched off comes on again.
    cell->SetupData(Bumper(), AccessoryViewState::CombatSkill);
    RunSeconds(0.5);
    EXPECT_TRUE(Named<Image>("AccessoryIconImg")->IsEnabled());
    EXPECT_EQ(TextOf("LevelCombatItemTxt"), "+4");
    EXPECT_EQ(TextOf("PayloadCapacityTxt"), "25");
    EXPECT_TRUE(IsShown("EquipSignGO") && IsShown("LockSignGO") && IsShown("AccessorySetIcon"));
    EXPECT_FALSE(IsShown("CombatPowerStateGO"));
}

TEST_F(Items, ACarSlotFollowsWhatItsOwnCarWears) {
    const auto car = Wear({Bumper()});
    Show("{use: items/CarSlotElement}");
    const auto cell = Named<CarSlotElement>("CarSlotElement");
    const int unlockLevel = ConfigData::GetCarById(202)->GetLevelUnlockSlot(AccessoryType::FrontBumper);
    const auto show = [&] {
        // Builds the slot's data anew for each call, while the level is read from the shared car.
        cell->SetupData({.Type = AccessoryType::FrontBumper, .AccessoryData = Bumper(), .CarInstanceId = "boulder"},
                        AccessoryViewState::CombatSkill, {}, true, LayerType::UpgradeCarLayer);
    };
    // One level below the limit the slot is locked and names the level it needs. At exactly that
    // level it opens.
    car->Level = unlockLevel - 1;
    show();
    EXPECT_TRUE(IsShown("LockInfoGO") && !IsShown("ItemInfoGO"));
    EXPECT_EQ(TextOf("LevelCarLock"), "Car Lv." + std::to_string(unlockLevel));
    car->Level = unlockLevel;
    show();
    EXPECT_TRUE(IsShown("ItemInfoGO") && !IsShown("LockInfoGO"));

    // Cells hear the events of all cars, so the car's id decides: the first event changes nothing
    // and the second empties the slot.
    EventManager::OnUnEquipAccessoryDone.Raise(AccessoryType::FrontBumper, "another car");
    EXPECT_TRUE(IsShown("ItemInfoGO"));
    EventManager::OnUnEquipAccessoryDone.Raise(AccessoryType::FrontBumper, "boulder");
    EXPECT_TRUE(IsShown("EmptyState"));
    // Neither event may fill the slot: the first is for another car, the second brings a rim to a
    // slot for front bumpers. Only the right car with the right type does.
    EventManager::OnEquipAccessorySuccessDone.Raise(Bumper(), "another car");
    EventManager::OnEquipAccessorySuccessDone.Raise(CommonRim(), "boulder");
    EXPECT_TRUE(IsShown("EmptyState"));
    EventManager::OnEquipAccessorySuccessDone.Raise(Bumper(), "boulder");
    EXPECT_TRUE(IsShown("ItemInfoGO"));

    Tap("CarSlotElement");
    EXPECT_TRUE(IsShown("SelectorRect"));
    // Raised without naming a slot, so a selected one lets go of its mark.
    EventManager::OnSelectCarSlotElement.Raise(GarageTurningTab::Upgrade);
    EXPECT_FALSE(IsShown("SelectorRect"));
}

TEST_F(Items, AnInventoryCellFollowsLocksAndSalesOfItsAccessoryOnly) {
    Show("{use: items/InventoryCell}");
    const auto cell = Named<Inventory_AccessoryItem>("InventoryCell");
    const auto context = New<GarageAccessoryContext>();
    String tapped;
    context->OnAccessoryItemCliked = [&](Shared<AccessoryData> accessory) { tapped = accessory->instanceId; };
    // The context comes before the content, so that the tap below finds its receiver.
    cell->SetContext(context);
    cell->UpdateContent(Bumper());
    RunFrames(2);

    Tap("InventoryCell/Button");
    EXPECT_EQ(tapped, "bumper");
    // The rim belongs to another cell, so its lock leaves this one as it is. The same holds for
    // its sale below.
    EventManager::OnLockAccessorySuccess.Raise("rim", true);
    EXPECT_FALSE(IsShown("Locked"));
    EventManager::OnLockAccessorySuccess.Raise("bumper", true);
    EXPECT_TRUE(IsShown("Locked"));
    EventManager::OnSellAccessorySuccessDone.Raise({{1, "rim"}});
    EXPECT_TRUE(IsShown("InventoryCell"));
    EventManager::OnSellAccessorySuccessDone.Raise({{1, "bumper"}});
    EXPECT_FALSE(IsShown("InventoryCell"));

    // The sale has switched the cell off, so it is switched on before its next use. A null
    // accessory turns it into the button for more accessories.
    cell->GetObject()->SetActive(true);
    cell->UpdateContent(nullptr);
    EXPECT_TRUE(IsShown("MoreAccessoryButton") && !IsShown("InventoryCell/Button"));
}

TEST_F(Items, ABubbleOpensAndClosesByTaps) {
    Show(
        "{name: Lock, size: 120, button: true, box: $slate, DescriptionItem: {popupDescription: Bubble}},"
        "{row: 0, children: {name: Other, size: 120, button: true, box: $slate, DescriptionItem: {popupDescription: "
        "Bubble}}},"
        "{name: Far, size: 120, button: true, box: $slate}, {height: 400, children: {use: items/Bubble}}");
    for (const char* name : {"Lock", "Other"}) {
        // The handler captures the pointer by value, as it runs long after this loop has ended. It
        // points to a literal, which stays valid.
        Named<Button>(name)->OnClick +=
            [name] { Named<DescriptionItem>(name)->ShowDescription(std::string("About ") + name); };
    }
    RunFrames(2);

    struct Step {
        const char* Tapped;
        bool IsOpen;
    };
    // A second tap on the same button closes the bubble, a tap on another moves it there with the
    // new text, and a tap elsewhere closes it.
    for (const auto& [tapped, isOpen] :
         {Step{"Lock", true}, {"Lock", false}, {"Lock", true}, {"Other", true}, {"Far", false}, {"Other", true}}) {
        Tap(tapped);
        EXPECT_EQ(IsShown("Bubble/Panel"), isOpen) << tapped;
        // A closed bubble has no text or place worth checking.
        if (!isOpen) continue;
        EXPECT_EQ(TextOf("ContentText"), std::string("About ") + tapped);
        EXPECT_GE(AreaOf("Cloud").Min().x, AreaOf("Bubble").Min().x) << "cut off beside a button at the edge";
    }
    for (const bool isHidden : {true, false}) {  // As when the back key closes the screen.
        // Hides the bubble for a frame and shows it again. It must come back closed, since the tap
        // that opened it is long past.
        SetHidden(Named<PopupDescription>("Bubble"), isHidden);
        RunFrames(1);
    }
    EXPECT_FALSE(IsShown("Bubble/Panel")) << "is still open when the player comes back";
    Tap("Other");
    EXPECT_TRUE(IsShown("Bubble/Panel"));
    // Nobody taps here: the bubble goes away by itself within these 3.1 seconds.
    RunSeconds(3.1);
    EXPECT_FALSE(IsShown("Bubble/Panel"));
}

TEST_F(Items, AStatRowShowsAGainOrALossAndAComparison) {
    Show("{use: items/CarStatRow, full: 200, bubble: StatBubble}, {height: 300, children: {use: items/StatBubble}}");
    // A reference, because the row must be changed in place for the bars on the screen to follow.
    auto& row = Named<UpgradeCarIndexElement>("CarStatRow")->Row;
    const auto bars = [] {
        return std::vector{Named<Slider>("IndexSlider")->Value(), Named<Slider>("IndexAddSlider")->Value(),
                           Named<Slider>("MaxIndexSlider")->Value()};
    };
    // The bar is full at 200. A loss of 20 leaves 80, so the front bar shows 80 / 200 = 0.4, the
    // one behind it the old 100 / 200 = 0.5, and the maximum 150 / 200 = 0.75.
    row.SetupData(100, -20, 150, false);
    EXPECT_THAT(bars(), testing::ElementsAre(0.4f, 0.5f, 0.75f));
    EXPECT_EQ(TextOf("IndexAddTxt"), "80");
    EXPECT_EQ(Named<Text>("IndexAddTxt")->GetColor(), LossColor);

    row.SetupDataToComparing(100, 0, 150, false);
    // Against 60 the row's 100 is the better value, hence green. The front bar goes to the lower
    // one, 60 / 200 = 0.3, and the bar behind shows the lead up to 0.5.
    row.SetComparedResult(60, Colors::Green, Colors::Red, Colors::White);
    EXPECT_THAT(bars(), testing::ElementsAre(0.3f, 0.5f, 0.75f));
    EXPECT_EQ(Named<Text>("IndexTxt")->GetColor(), Colors::Green);
    // With equal values there is no difference to show, so the second bar goes.
    row.SetComparedResult(100, Colors::Green, Colors::Red, Colors::White);
    EXPECT_FALSE(IsShown("IndexAddSlider"));

    Tap("InfoButton");
    EXPECT_EQ(TextOf("ContentText"), "The highest speed that the car can reach.");
    EXPECT_TRUE(IsShown("StatBubble/Panel"));
}

TEST_F(Items, ThePayloadBarPreviewsAnAccessoryInItsSlot) {
    const auto car = Wear({Bumper()});
    // Read from the config, so the test holds when the car's capacity is changed there.
    const auto capacity = std::to_string(ConfigData::GetCarPayloadCapacity(car));
    Show("{use: items/Payload}");
    const auto payload = Named<UpgradeCarPayload>("Payload");

    payload->UpdatePayloadCapacity(car, true);
    EXPECT_EQ(TextOf("PayloadCapacityTxt"), "25/" + capacity);
    // The rim goes to a free slot, so its 10 are added to the 25 that the car already carries.
    payload->UpdatePayloadCapacityByAccessory(CommonRim());
    EXPECT_EQ(TextOf("PayloadCapacityTxt"), "35/" + capacity);
    // This slot is taken, so the new bumper replaces the worn one: 25, not 50. The rim of the
    // preview before is forgotten as well.
    payload->UpdatePayloadCapacityByAccessory(Bumper());
    EXPECT_EQ(TextOf("PayloadCapacityTxt"), "25/" + capacity);

    Tap("Payload/Bar");
    EXPECT_TRUE(IsShown("PayloadDescriptionGO/Panel"));
    RunFrames(2);
    // Upwards is the larger y, so the cloud's lower edge must lie above the middle of the bar.
    EXPECT_GT(AreaOf("Cloud").Min().y, AreaOf("Payload/Bar").Center().y) << "covers what it explains";
    payload->UpdatePayloadCapacity(nullptr, true);
    EXPECT_FALSE(IsShown("Payload/Bar"));
}

TEST_F(Items, ACombatItemShowsTheLevelThatAnotherAccessoryWouldGive) {
    const auto car = Wear({Bumper()});
    Show("{use: items/CarCombatBlock}");
    const auto block = Named<UpgradeCombatItemSpawner>("CarCombatBlock");

    block->SetupCarSkill(car);
    // The item's own level 5 and the 4 of the legendary bumper make 9.
    EXPECT_TRUE(ScreenReader::FindText("9/10"));
    const auto common = Bumper();
    // The common design of the same part, with the same combat item. It adds 1 instead of 4, so
    // the preview shows 5 + 1 = 6 in the colour of a loss.
    common->itemId = 20211;
    block->SetupCarSkill(car, AccessoryType::FrontBumper, common);
    const auto label = ScreenReader::FindText("6/10");
    // Stops the test here if the label is missing, as the lines below go through it.
    ASSERT_TRUE(label);
    EXPECT_EQ(label->Find<Text>()->GetColor(), LossColor);

    Tap(RectTransform::Of(label)->ScreenRect().Center());
    Settle();
    EXPECT_EQ(Stack().back(), LayerType::PopupDetailSkillAndItem);
}

TEST_F(Items, ACarsPanelTurnsFromItsPowerToItsSkillAndBack) {
    Show("{use: items/CarSwitchPanel}");
    const auto panel = Named<CarInfoSwitchPowerAnim>("CarSwitchPanel");
    const auto placeOf = [](const char* name) { return Named<RectTransform>(name)->AnchoredPosition(); };
    // Both places are taken down before anything moves, so the test needs no coordinates of its
    // own: turning means that the two change places.
    const auto power = placeOf("PowerRect");
    const auto skill = placeOf("CombatSkillRect");
    const auto expectSkill = [&](bool isSkill) {
        EXPECT_EQ(placeOf("PowerRect"), isSkill ? skill : power);
        EXPECT_EQ(placeOf("CombatSkillRect"), isSkill ? power : skill);
        EXPECT_EQ(Named<CanvasGroup>("CombatItemCanvasGroup")->Alpha(), isSkill ? 1 : 0);
        EXPECT_EQ(Named<CanvasGroup>("PowerIndexCanvasGroup")->Alpha(), isSkill ? 0 : 1);
    };
    // With true the panel is at its goal once the call is done. The calls with false take time, so
    // half a second follows them.
    Await(panel->OnSwitchPowerAnim(AccessoryViewState::CombatPower, true));
    expectSkill(false);
    panel->OnSwitchPowerAnim(AccessoryViewState::CombatSkill, false);
    RunSeconds(0.5);
    expectSkill(true);
    // The second turn begins before the first has moved. The last call must win, and both parts
    // must end exactly in their places instead of halfway.
    panel->OnSwitchPowerAnim(AccessoryViewState::CombatSkill, false);
    panel->OnSwitchPowerAnim(AccessoryViewState::CombatPower, false);
    RunSeconds(0.5);
    expectSkill(false);
}

TEST_F(Items, ARowGrowsToShowTheSkillOfItsCar) {
    ShowScene("gallery/car_rows");
    const auto row = Named<CarPackItemView>("CarPackItemView");
    const auto heights = [] {
        return std::pair(Named<RectTransform>("CarPackItemView/BgRect")->Height(),
                         Named<RectTransform>("CarPackItemView/PowerRect")->AnchoredPosition().y);
    };
    // With true the row jumps to its small form, which gives the start for the movement below.
    row->ChangeStateView(CarGarageViewState::LessInfo, true);
    EXPECT_EQ(heights(), std::pair(617.0f, -356.0f));
    row->ChangeStateView(CarGarageViewState::FullInfo, false);
    RunSeconds(0.2);
    // After 0.2 seconds the row is on its way: more than 617 already, which shows that it grows
    // without waiting. After 0.5 it must stand at exactly 747.
    EXPECT_GT(heights().first, 617);
    RunSeconds(0.3);
    EXPECT_EQ(heights(), std::pair(747.0f, -289.0f));
    EXPECT_EQ(Named<CanvasGroup>("CarPackItemView/CombatSkillGroup")->Alpha(), 1);
}

TEST_F(Items, ABlueprintReadsThePlayersFragmentsAnew) {
    // The player is kept outside the blueprint, so the test can change the fragments behind its
    // back.
    const auto player = New<PlayerData>({.CarBlueprints = {New<CarBlueprint>({.CarId = 202, .FragmentAmount = 3})}});
    BlueprintDataObject blueprint(ConfigData::GetCarById(202), player);
    EXPECT_EQ(blueprint.FragmentProgress.first, 3);
    player->CarBlueprints.First()->FragmentAmount = 9;
    // The progress is worked out when the data is loaded, so a change of the player's fragments is
    // taken over by this call.
    blueprint.ReloadData();
    EXPECT_EQ(blueprint.FragmentProgress.first, 9);
    EXPECT_LT(blueprint.PowerRange.first, blueprint.PowerRange.second);
    // The slots are there although this player owns no accessory.
    EXPECT_EQ(blueprint.AccessoryDataSlots.Count(), 8);
}

}  // namespace
}  // namespace menu
