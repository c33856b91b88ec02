/*
 * Plays short stretches of simulated racing to check how a car comes by an item, how its holder
 * counts uses and cooldowns, and what an unusable item or level turns into. A test builds the
 * track and cars, hands over an item through an event, a pickup or the holder itself, lets time
 * run, then reads back the holder, attachments or events. The waits carry meaning: a boxed item
 * rolls for about a second before it can be used, while a quick receipt is usable at once, so
 * shortening a wait changes what is tested.
 */
#include "engine/render/sprite.h"
#include "race/items/ability_center.h"
#include "race/items/ability_core.h"
#include "race/items/gadgets/shield.h"
#include "race/items/pickups/game_item.h"
#include "race/items/visuals/ability_visual.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "services/race/game_static.h"
#include "spare/race/items/ability_preview.h"
#include "tests/race/items/item_test.h"

namespace test {
namespace {

using namespace race;

// Writes the items to the car's blackboard at level 2 before splitting them, since SplitByKind is
// given nothing but the car.
void Own(Weak<BaseCarController> car, const List<Ability::Identity>& items) {
    car->Data().SetValue(BlackboardKeys::Abilities, items.Select([](auto id) { return New<Ability>(id, 2); }));
    AbilityCore::SplitByKind(car);
}

TEST_F(ItemTest, TheSharesOfMissingItemsAndKindsGoToThoseOwned) {
    using enum Ability::Identity;
    LoadTrack();
    const auto car = AddCar();
    Own(car, {Blink, Shield, Rocket, Bazooka});
    // The weights add up to 100, and the expected odds fit groups of three in table order. The
    // last group has no owned item, so its 20 goes to the other three groups, 6.667 each. Within a
    // group the owned items share what the missing ones leave: Blink gets 10 + 5 + 5 + 6.667 =
    // 26.667, and Rocket gets 20, half of Shockwave's 10 and half of 6.667, which makes 28.333.
    const auto odds = AbilityCore::CalculateFinalRatioAbilitiesPvP(car, {{Blink, 10},
                                                                         {StealNitro, 5},
                                                                         {Magnet, 5},
                                                                         {Shield, 10},
                                                                         {Radar, 5},
                                                                         {Vacuum, 5},
                                                                         {Rocket, 20},
                                                                         {Bazooka, 10},
                                                                         {Shockwave, 10},
                                                                         {Oil, 10},
                                                                         {Storm, 5},
                                                                         {Spike, 5}});

    ASSERT_EQ(odds.Keys(), List({Blink, Shield, Rocket, Bazooka}));
    EXPECT_NEAR(odds[Blink], 26.667, 0.01);
    EXPECT_NEAR(odds[Shield], 26.667, 0.01);
    EXPECT_NEAR(odds[Rocket], 28.333, 0.01);
    EXPECT_NEAR(odds[Bazooka], 18.333, 0.01);
}

TEST_F(ItemTest, OddsFollowRank) {
    Race(20);
    Own(User, {Item::Blink, Item::Shield, Item::Rocket, Item::Oil});
    for (const auto& [rank, table] : AbilityCenter::Instance()->ItemRatioNormalMode)
        EXPECT_FLOAT_EQ(table.Values().Sum(), 100) << rank;

    // Rank goes through the blackboard because the roll takes only the car.
    const auto blinksAt = [&](int rank) {
        User->Data().SetValue(BlackboardKeys::Rank, rank);
        int blinks = 0;
        for (int roll = 0; roll < 1000; ++roll) blinks += AbilityCore::GetAbilityTypeNew(User)->Id == Item::Blink;
        return blinks;
    };
    // Of 1000 independent rolls at 2% and 64%, the count has a standard deviation of about 4 and
    // 15, so both tolerances leave more than four of them for chance.
    EXPECT_NEAR(blinksAt(0), 20, 20);
    EXPECT_NEAR(blinksAt(5), 640, 70);
}

TEST_F(ItemTest, ABoxRollsForASecondGivesAnOwnItemAndComesBack) {
    LoadTrack();
    User = AddPlayerCar(80);
    Own(User, {Item::Bazooka});
    User->Data().SetValue(BlackboardKeys::Rank, 0);
    GameWorldBlackboard::SetVehicleList({User});
    StartRace();
    RunSeconds(2);

    int faces = 0;
    User->OnRollingAbility += [&](Weak<Sprite>, bool, Item) { ++faces; };
    const auto box = Place("ItemBox", Ahead(User, 15))->Find<GameItem>();
    ASSERT_TRUE(RunUntil([&] { return !box->Active(); }, 3));
    const auto holder = User->CarAbilityControl;
    // The roll ends between 0.9 s and 1.15 s after the box has gone, having shown six faces.
    RunSeconds(0.9);
    EXPECT_FALSE(holder->CurrentAbility);
    RunSeconds(0.25);
    EXPECT_EQ(faces, 6);
    ASSERT_TRUE(holder->CurrentAbility);
    EXPECT_EQ(holder->CurrentAbility->Id, Item::Bazooka);

    // Three uses count down 2, 1, 0. The second raise of a round must not count, and 0.7 s is
    // enough for the cooldown to pass.
    for (const int left : {2, 1, 0}) {
        User->OnUseAbility.Raise();
        User->OnUseAbility.Raise();  // During the cooldown.
        EXPECT_EQ(holder->CurrentUsage(), left);
        RunSeconds(0.7);
    }
    EXPECT_FALSE(holder->CurrentAbility);
    EXPECT_TRUE(box->Active());
}

TEST_F(ItemTest, AnItemThatComesRightAfterTheLastUseStaysInSight) {
    Race(-30, 0, true);
    const auto holder = Rival->CarAbilityControl;
    holder->QuickReceiveBoxItem(New<Ability>(Item::Shield, 0));
    bool isSpent = false;
    // Keeps the latest report, so a late one for the spent shield would show even after the new
    // item has arrived.
    Rival->OnPlayerUsedAllItems += [&](bool spent) { isSpent = spent; };
    holder->UseAbility();
    holder->RecieveBoxItem(New<Ability>(Item::Oil, 0));
    RunSeconds(1.2);
    EXPECT_EQ(holder->CurrentAbility->Id, Item::Oil);
    EXPECT_FALSE(isSpent);
}

TEST_F(ItemTest, TheOtherDevicesHearOnlyOfUsesThatHaveHappened) {
    Race(-30);
    GameStatic::SetNetwork(GameMode::PvP);
    int relayed = 0;
    User->OnHeraldUseAbility += [&] { ++relayed; };
    const auto holder = User->CarAbilityControl;
    holder->RecieveBoxItem(New<Ability>(Item::Bazooka, 0));
    RunSeconds(0.5);
    holder->UseOnAllDevices();
    EXPECT_EQ(relayed, 0) << "The item is known, but still rolls";
    RunSeconds(0.7);
    holder->UseOnAllDevices();
    holder->UseOnAllDevices();  // During the cooldown.
    EXPECT_EQ(relayed, 1);
}

TEST_F(ItemTest, NitroAndPadsActOnTheCarThatTouchesThem) {
    Race(-30);
    // Starts from an empty tank, so the 75 read at the end is what the two pickups gave.
    User->NitroTank->SetNitroStartGame(0);
    Place("NitroPickup", Ahead(User, 10));
    Place("BigNitroPickup", Ahead(User, 20));
    Place("BoosterPad", Ahead(User, 30, 0));
    EXPECT_TRUE(RunUntil([&] { return User->IsBoostering(); }, 2));
    EXPECT_FLOAT_EQ(User->NitroTankAmount(), 75);
}

TEST_F(ItemTest, WhatIsNoItemOrPastTheTablesFallsBack) {
    Race(-30);
    const auto holder = User->CarAbilityControl;
    // Levels run from 0 to 9, so 10 becomes 9 and -1 becomes 0. What can't be held as an item
    // turns into a level 1 shield.
    const std::tuple<Shared<Ability>, Item, int> cases[] = {{nullptr, Item::Shield, 1},
                                                            {Ability::GetAbilityById(200), Item::Shield, 1},
                                                            {New<Ability>(Item::Nitro, 3), Item::Shield, 1},
                                                            {New<Ability>(Item::Oil, 10), Item::Oil, 9},
                                                            {New<Ability>(Item::Oil, -1), Item::Oil, 0}};
    for (const auto& [given, id, level] : cases) {
        User->OnReceiveSpecificallyBox.Raise(given);
        RunSeconds(1.2);
        EXPECT_EQ(holder->CurrentAbility->Id, id);
        EXPECT_EQ(holder->CurrentAbility->Level, level);
    }
    EXPECT_FLOAT_EQ(MeteorCarSkill::GetMeteorAttributesByLevel(0).TimeActive, 3);
    EXPECT_FLOAT_EQ(MeteorCarSkill::GetMeteorAttributesByLevel(10).TimeActive, 5);
}

TEST_F(ItemTest, AScriptedUseTellsAtOnceThatTheItemIsSpent) {
    Race(-30, 0, true);
    const auto holder = Rival->CarAbilityControl;
    holder->QuickReceiveBoxItem(New<Ability>(Item::Shield, 0));
    bool isSpent = false;
    // Starts below zero, so a 0 later proves that the event was raised within the call.
    float shownCooldown = -1;
    Rival->OnPlayerUsedAllItems += [&](bool spent) { isSpent = spent; };
    Rival->OnChangUsageAbility += [&](int, float cooldown) { shownCooldown = cooldown; };
    holder->UseAbilityWithoutCoolDown();
    EXPECT_TRUE(Rival->FindAttachment<ShieldAttachment>());
    EXPECT_TRUE(isSpent);
    EXPECT_EQ(shownCooldown, 0);
}

TEST_F(ItemTest, ThePreviewHandsThePlayerAnItemAndAFlyingCarNeverSkids) {
    Race(-30, 0, true);
    const auto preview = Instantiate(Content::Load<AbilityPreview>("gallery/AbilityPreview"), Rival);
    // Level 12 is past the last one and is held as 9.
    preview->Test(Item::Shield, 12);
    RunSeconds(1.2);
    EXPECT_EQ(Rival->CarAbilityControl->CurrentAbility->Level, 9);

    Attach("item/OilSkid", Rival);
    EXPECT_FALSE(Rival->CantSteer().FinalStat());
    preview->UseAbility();
    EXPECT_TRUE(Rival->FindAttachment<ShieldAttachment>());
}

TEST_F(ItemTest, ANewBoxLeavesAloneTheModelThatAnotherCarHasTakenFromThePool) {
    Race(-30);
    // The user's spent shield must have given up its model before the rival takes one; the user's
    // next box must then not reclaim it.
    Use(User, Item::Shield);
    RunSeconds(1.2);
    Rival->CarAbilityControl->QuickReceiveBoxItem(New<Ability>(Item::Shield, 0));
    User->OnReceiveMisteryBox.Raise();
    RunSeconds(1.2);
    EXPECT_TRUE(Rival->FindInChildren<AbilityVisual>());
}

}  // namespace
}  // namespace test
