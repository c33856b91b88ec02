/*
 * Races bots on the coast track and checks what their brains decide and how the cars respond. A
 * test enters its cars, starts the race with a behaviour method, and then lets time run or drives
 * a car to a distance while collecting the names of the chosen actions. The order of entry
 * matters, because race order and per-car settings follow it, and events are subscribed to before
 * the moment they should catch. Some tests skip the driving and ask a single action or
 * sub-behaviour directly, with the world standing still.
 */
#include "engine/physics/collider.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/bots/behaviours/combat_behaviours.h"
#include "race/bots/behaviours/pacing.h"
#include "race/bots/brain/avoid_obstacle_action.h"
#include "race/bots/brain/ramming_action.h"
#include "race/items/pickups/game_item.h"
#include "race/items/vehicle_ability.h"
#include "race/vehicle/driving/virtual_auto_drive.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "tests/race/bots/bot_test.h"
#include "tests/support/allocation_counter.h"

namespace race {

namespace {

using BrainTest = BotTest;

TEST(UtilityActionTest, MultipliesItsConsiderationsAndMakesUpForTheirNumber) {
    const auto score = [](std::vector<float> values) {
        std::vector<UtilityAction::Consideration> considerations;
        for (const float value : values) considerations.emplace_back([value] { return value; });
        // Two halves multiply to 0.25. The make-up adds (1 - 0.25) * (1 - 1/2) = 0.375 of that
        // product, which gives 0.34375. A single value is left as it is.
        return UtilityAction::Builder("").WithConsiderations(considerations).Build()->CalculateScore();
    };
    EXPECT_EQ(score({100}), 100);
    EXPECT_EQ(score({0.5f, 0.5f}), 0.34375f);
    // Zero times infinity would be NaN, so a zero has to settle the score by itself.
    EXPECT_EQ(score({0, Math::Infinity}), 0);
    EXPECT_TRUE(std::isnan(score({})));
}

TEST_F(BrainTest, DrivesALapByItselfAndHandsBackToTheAutoDrive) {
    Enter(AddPlayerCar(-300));
    const auto bot = AddBot(-10, 4);
    Start(BotBehaviourMethods::Natural);

    EXPECT_TRUE(DriveTo(bot, 100).contains("FORWARD"));
    EXPECT_FALSE(bot->IsAutoDrive);
    // Short stages let the offset be checked all along the way, and keep each one within the frame
    // limit of DriveTo.
    for (int distance = 200; distance < 1900; distance += 100) {
        DriveTo(bot, static_cast<float>(distance));
        EXPECT_NEAR(bot->Offset(), 4, 0.6f) << distance;
    }
    EXPECT_EQ(Respawns, 0);

    bot->OnImpact.Raise(VehicleImpactZone::FrontRight);
    // A blow to the front right sends the bot 5 to the left of where it is now, not of its earlier
    // target.
    EXPECT_FLOAT_EQ(BrainOf(bot)->TargetOffset, bot->Offset() - 5);
    BrainOf(bot)->Detach();
    // The auto drive takes over again within a few frames of the brain's detaching.
    RunFrames(4);
    EXPECT_TRUE(bot->IsAutoDrive);
}

TEST_F(BrainTest, BlocksTheLanesOfObstaclesAndOfCarsThatAreNoFaster) {
    Enter(AddPlayerCar(30, 8));
    const auto bot = AddBot(10);
    Place(40, 0, "BoxCollider: {size: 2}, ObstacleBoxBounds: {}");
    Place(90, -6, "BoxCollider: {size: 2}, ObstacleBoxBounds: {}");  // Too far.
    Place(5, -6, "BoxCollider: {size: 2}, ObstacleBoxBounds: {}");   // Passed.
    Start(BotBehaviourMethods::Natural);
    // A separate action on the same brain. CalculateScore marks the lanes in the brain's
    // ValidOffset, so it has to run before they are read, and no frame needs to pass.
    const auto avoid = New<AvoidObstacleAction>(BrainOf(bot));
    const auto blockedLanes = [&](float playerSpeed) {
        bot->Machine->ForwardSpeed = 10;
        // The player entered first and is therefore Cars[0].
        Cars[0]->Machine->ForwardSpeed = playerSpeed;
        EXPECT_EQ(avoid->CalculateScore(), 20);
        std::vector<int> lanes;
        for (int lane = 0; lane < UtilityCarAI::LaneCount; ++lane) {
            if (!BrainOf(bot)->ValidOffset[lane]) lanes.push_back(lane);
        }
        return lanes;
    };

    // The player at 10.1 is faster than the bot at 10 and blocks nothing. At equal speed it does,
    // which adds lanes 28 to 35 around its offset of 8.
    EXPECT_EQ(blockedLanes(10.1f), (std::vector{16, 17, 18, 19, 20, 21, 22}));
    EXPECT_EQ(blockedLanes(10), (std::vector{16, 17, 18, 19, 20, 21, 22, 28, 29, 30, 31, 32, 33, 34, 35}));
    // Lanes 16 to 22 lie around the middle lane, 19. The nearest free ones are 15 and 23, both
    // four lanes away, and the tie goes to 15.
    EXPECT_NEAR(avoid->NearestValidOffset(), -2.63f, 0.01f);  // Of two that are as near, the left.
}

TEST_F(BrainTest, AvoidsABlockAndASlickAndOvertakesASlowCar) {
    const auto slow = Enter(AddPlayerCar(330));
    slow->SetBaseMaxSpeed(25);
    const auto bot = AddBot(-10);
    Start(BotBehaviourMethods::Natural);
    // Puts the obstacle exactly in the bot's line once the bot is 100 away, and returns how far to
    // the side the bot is when it reaches it.
    const auto clearanceOf = [&](float distance, const std::string& keys) {
        DriveTo(bot, distance - 100);
        const float offset = bot->Offset();
        GameWorld::Data().SetValue(BlackboardKeys::OilDistanceOnPath, distance);
        Place(distance, offset, keys);
        EXPECT_TRUE(DriveTo(bot, distance).contains("AVOID OBSTACLE"));
        return std::abs(bot->Offset() - offset);
    };

    // Half of the obstacle and half of the car.
    EXPECT_GT(clearanceOf(200, "BoxCollider: {size: 3, trigger: true}, ObstacleBoxBounds: {}"), 1.5f + 0.91f);
    EXPECT_GT(clearanceOf(400, "SphereCollider: {radius: 2, trigger: true}, ItemBounds: {AbilityIdentity: Oil}"),
              2.91f);

    int impacts = 0;
    bot->OnImpactOtherCar += [&](Weak<BaseCarController>) { ++impacts; };
    // Aims the bot at the slow car's own line, so that it has to steer out to get past.
    BrainOf(bot)->TargetOffset = slow->Offset();
    EXPECT_TRUE(DriveTo(bot, 1200).contains("AVOID OBSTACLE"));
    EXPECT_GT(bot->DistanceOnPath(), slow->DistanceOnPath() + 20);
    EXPECT_EQ(impacts, 0);
}

TEST_F(BrainTest, DrivesAroundEveryPropThatWouldSlowIt) {
    Enter(AddPlayerCar(-300));
    const auto bot = AddBot(-10);
    Start(BotBehaviourMethods::Natural);

    // The distance is declared in the loop's initialiser and so carries over between props. They
    // stand 220 apart, the first at 320 and the seventh at 1640.
    for (float distance = 100;
         const std::string prop : {"Cone", "Crates", "Barrel", "RoadBlock", "Divider", "MudPatch", "RumbleStrip"}) {
        SCOPED_TRACE(prop);
        distance += 220;
        // Brings the bot back to the middle after it has dodged the previous prop.
        BrainOf(bot)->TargetOffset = 0;
        DriveTo(bot, distance - 100);
        // The prop stands at the bot's present offset, and its own collider sets the clearance
        // needed, half its width plus half the car's.
        const auto box = Place(distance, bot->Offset(), "use: " + prop)->Find<BoxCollider>();
        const float offset = bot->Offset();

        EXPECT_TRUE(DriveTo(bot, distance).contains("AVOID OBSTACLE"));
        EXPECT_GT(std::abs(bot->Offset() - offset), box->Size().x / 2 + 0.91f);
    }
}

TEST_F(BrainTest, DrivesAroundWhatACarAheadDrops) {
    const auto player = Enter(AddPlayerCar(200));
    const auto bot = AddBot(-10);
    Start(BotBehaviourMethods::Natural);
    RunSeconds(8);
    int hits = 0;
    // The events belong to the player, which drops the items, and one counter serves all three.
    for (auto* const hit :
         {&player->OnOilInteractCar, &player->OnSpikeInteractCar, &player->OnElectricStormInteractCar}) {
        *hit += [&](Weak<BaseCarController>) { ++hits; };
    }

    for (const auto item : {Ability::Identity::Oil, Ability::Identity::Spike, Ability::Identity::Storm}) {
        SCOPED_TRACE(EnumName(item));
        // Sets both targets to 0, so that the player drops the item in the bot's path.
        player->playerAutoDrive->SetTargetOffset(BrainOf(bot)->TargetOffset = 0);
        RunSeconds(2);
        // Noted before the item is used, because the player drives on.
        const float droppedAt = player->DistanceOnPath();
        player->CarAbilityControl->QuickReceiveBoxItem(New<Ability>(item, 0));
        player->OnUseAbility.Raise();

        EXPECT_TRUE(DriveTo(bot, droppedAt + 30).contains("AVOID OBSTACLE"));
        // Reads the count and clears it, so that a hit is charged to the item that caused it.
        EXPECT_EQ(std::exchange(hits, 0), 0);
    }
}

TEST_F(BrainTest, EachBotSteersForThePickupThatIsNearestToItself) {
    Enter(AddPlayerCar(-300));
    const auto left = AddBot(-10, -7);
    const auto right = AddBot(-10, 7);
    const std::string pickup = "SphereCollider: {trigger: true}, GameItem: {}";
    Place(150, -4, pickup);
    Place(150, 4, pickup);
    // This pickup lies straight ahead of the right bot but is already taken. The bot has to ignore
    // it and move over to the one at 4.
    Place(150, 7, pickup)->Find<GameItem>()->Die();
    Start(BotBehaviourMethods::Natural);

    EXPECT_TRUE(DriveTo(left, 148).contains("PICK ITEM"));
    EXPECT_NEAR(left->Offset(), -4, 1.8f);
    // Needs no drive of its own, since both bots started level and have been racing at the same
    // time.
    EXPECT_NEAR(right->Offset(), 4, 1.8f);
}

TEST_F(BrainTest, RamsACarAlongsideUnlessItIsToIgnoreIt) {
    Profile->IgnorePlayerStateCHAOS = true;
    // Chaos gives way to order at 5. The bot is to leave the player alone in the first state and
    // may ram it in the second.
    Profile->ChaosState = {0, 5};
    Profile->OrderState = {5, 100};
    const auto player = Enter(AddPlayerCar(-10, 4));
    const auto bot = AddBot(-6, -4, "brains/Bruiser");
    Enter(AddCar(-200));  // A target without a brain.
    Start(BotBehaviourMethods::ChaosOrderBreakthrough);
    BrainOf(bot)->LaneOffsetChangeRange = {0, 0};
    int hits = 0;
    // Adds 1 for the player and 0 for another car, so contact with the third car does not count.
    bot->OnImpactOtherCar += [&](Weak<BaseCarController> other) { hits += other == player; };

    // This drive ends while the player is still to be ignored. The next one carries on from there
    // to 700, so the same pair of cars shows both outcomes.
    EXPECT_FALSE(DriveTo(bot, 300).contains("ATTACKING"));
    EXPECT_EQ(hits, 0);
    EXPECT_TRUE(DriveTo(bot, 700).contains("ATTACKING"));
    EXPECT_GT(hits, 0);
}

TEST_F(BrainTest, RamsTheNearestCarButInOrderOnlyTheLeader) {
    const auto player = Enter(AddPlayerCar(30, 8));
    const auto bot = AddBot(30);
    const auto beside = AddBot(31, -3);
    const auto leader = AddBot(34, -9);
    Start(BotBehaviourMethods::ChaosOrderBreakthrough);
    RunFrames();
    const auto brain = BrainOf(bot);
    const auto opponentsOf = [&](RaceBehaviourState state, bool focusOnPlayer) {
        brain->BehaviourConfig->UpdateState(state);
        brain->FocusOnPlayer = focusOnPlayer;
        // A new action for each query, so that no opponent is carried over from the previous one.
        const auto ramming = New<RammingAction>(brain);
        CarList opponents;
        // Repeats the scoring because the action may change its opponent from one pass to the
        // next. It stops at two different ones, enough to tell the expected lists apart.
        for (int pass = 0; pass < 140 && opponents.Count() < 2; ++pass) {
            ramming->CalculateScore();
            const auto opponent = ramming->CurrentOpponentCar;
            if (opponent && !opponents.Contains(opponent)) opponents.Add(opponent);
        }
        return opponents;
    };

    // `beside` is 1 ahead and 3 to the side, nearer than the player at 8 to the side or the leader
    // at 4 ahead and 9 across. With the focus on the player, that car comes first and `beside`
    // second.
    EXPECT_EQ(opponentsOf(RaceBehaviourState::CHAOS, false), (CarList{beside}));
    EXPECT_EQ(opponentsOf(RaceBehaviourState::CHAOS, true), (CarList{player, beside}));
    EXPECT_EQ(opponentsOf(RaceBehaviourState::ORDER, false), (CarList{leader}));
}

TEST_F(BrainTest, OnlineTheRelayHearsOfItsStartItsNitroItsItemAndItsSkill) {
    Enter(AddPlayerCar(-100));
    const auto bot = AddBot(-10);
    bot->IsPvPBot = true;
    std::set<std::string> heard;
    // Subscribed before Start, because the rev is sent during the start itself.
    bot->OnHeraldApplyRev += [&](float) { heard.insert("rev"); };
    bot->OnHeraldUseNitro += [&] { heard.insert("nitro"); };
    bot->OnHeraldUseAbility += [&] { heard.insert("item"); };
    bot->OnHeraldUseSkill += [&] { heard.insert("skill"); };
    GameStatic::SetNetwork(GameMode::PvP);
    Start(BotBehaviourMethods::ChaosOrderBreakthrough);
    EXPECT_FALSE(bot->IsNitroring());  // The match server applies the start.

    bot->NitroTank->AddFullNitro(false);
    bot->CarAbilityControl->QuickReceiveBoxItem(New<Ability>(Ability::Identity::Shield, 0));
    const auto item = BrainOf(bot)->TryGetSubBehaviour<UseItemAction>();
    const auto skill = BrainOf(bot)->TryGetSubBehaviour<CastSkillAction>();
    item->RandomDelayUsageWhen = UseItemAction::RandomLogic::OnStart;
    // Equal bounds fix the delay at 0.1 s, well within the half second that is run below. Both
    // behaviours are woken after these settings are made.
    item->DelayUsageRange = skill->DelayUsageRange = {0.1f, 0.1f};
    item->WakeUp();
    skill->WakeUp();
    RunSeconds(0.5);
    EXPECT_EQ(heard, (std::set<std::string>{"rev", "nitro", "item", "skill"}));
}

TEST_F(BrainTest, UsesWhateverItemItIsGiven) {
    Enter(AddPlayerCar(-100));
    const auto bot = AddBot(-10);
    Start(BotBehaviourMethods::ChaosOrderBreakthrough);
    int uses = 0;
    bot->OnUseAbility += [&] { ++uses; };
    RunSeconds(6);
    // Without an item nothing may be used. The same span after receiving one then has to bring
    // exactly one use.
    EXPECT_EQ(uses, 0);
    bot->OnReceiveSpecificallyBox.Raise(New<Ability>(Ability::Identity::Shield, 0));
    RunSeconds(6);
    EXPECT_EQ(uses, 1);
}

TEST_F(BrainTest, HoldsARocketWhileThePlayerRightBehindHasHadEnough) {
    Profile->ChaosLimitRocketInteract = 2;
    Profile->ChaosLimitMagnetInteract = 1;
    const auto player = Enter(AddPlayerCar(-100));
    const auto bot = AddBot(-10);
    Start(BotBehaviourMethods::ChaosOrderBreakthrough);
    RunSeconds(1);
    const auto mayUse = [&](Ability::Identity item) {
        // Puts the item straight into the bot's hands and asks for permission without using it, so
        // the counts change through the raised events alone.
        bot->CarAbilityControl->CurrentAbility = New<Ability>(item, 0);
        return BrainOf(bot)->TryGetSubBehaviour<UseItemAction>()->AllowToUseItem();
    };

    player->OnHitByARocket.Raise(bot);
    // One rocket hit is below the limit of 2, and the second reaches it. Magnets are counted
    // separately, so theirs is still allowed until its own limit of 1 is reached.
    EXPECT_TRUE(mayUse(Ability::Identity::Rocket));
    player->OnHitByARocket.Raise(bot);
    EXPECT_FALSE(mayUse(Ability::Identity::Rocket));
    EXPECT_TRUE(mayUse(Ability::Identity::Magnet));
    player->OnMagnetInteractCar.Raise(bot);
    EXPECT_FALSE(mayUse(Ability::Identity::Magnet));
    // Rank 3 means that the player is no longer the car right behind, and the limit on rockets
    // does not apply.
    BrainOf(bot)->MyRank = 3;
    EXPECT_TRUE(mayUse(Ability::Identity::Rocket));
}

TEST_F(BrainTest, SavesItsNitroWhileItShouldTrailUntilThePlayerIsIdle) {
    Enter(AddPlayerCar(-100));
    const auto bot = AddBot(-10);
    // One curve for each car in order of entry: an empty one for the player, and for the bot a
    // wish to be 20 behind.
    TheDirector->Data()->DesiredDistanceSet->SetValue({Curve(), Curve::Constant(-20)});
    Start(BotBehaviourMethods::Natural);
    RunSeconds(1);
    bot->NitroTank->AddFullNitro(false);
    RunSeconds(1);
    EXPECT_FALSE(bot->IsNitroring());
    // The lead less the desired -20, so the 20 is added. The bot starts 90 ahead and is far beyond
    // its wish, which is why the full tank stays unused.
    EXPECT_NEAR(BrainOf(bot)->TryGetSubBehaviour<SpeedAdjustor>()->Diff(),
                bot->CurrentDistance() - Cars[0]->CurrentDistance() + 20, 1);

    RunSeconds(9);
    // By now the player counts as idle and the adjustor has been removed, so the desired distance
    // is set by hand.
    EXPECT_FALSE(BrainOf(bot)->TryGetSubBehaviour<SpeedAdjustor>());
    bot->Data().SetValue(BlackboardKeys::DesiredDistance, 0);
    RunFrames(2);
    EXPECT_TRUE(bot->IsNitroring());
}

TEST_F(BrainTest, ARookieTakesUpItsSkillHalfwayAndRacingAllocatesNothing) {
    // Set before the start, so that halfway means half of a single lap.
    GameStatic::Setting()->LapCount = 1;
    const auto player = Enter(AddPlayerCar(-100));
    const auto bot = AddBot(-10, 0, "brains/Rookie");
    Start(BotBehaviourMethods::ChaosOrderBreakthrough);

    DriveTo(player, 750);
    // Counts from here on, after the drive has let caches and buffers fill. The measured stretch
    // uses RunSeconds, since DriveTo allocates for its own set of names.
    const test::AllocationCounter counter;
    RunSeconds(3);
    EXPECT_EQ(counter.Allocations(), 0u);
    EXPECT_FALSE(BrainOf(bot)->TryGetSubBehaviour<CastSkillAction>());
    DriveTo(player, 1150);
    EXPECT_TRUE(BrainOf(bot)->TryGetSubBehaviour<CastSkillAction>());
}

TEST_F(BrainTest, StatsManipulationTiesACarToThePlayer) {
    const auto player = Enter(AddPlayerCar(-50));
    const auto car = AddCar(-50, 5);
    // The scene is loaded for the sake of its Pacer, which is then attached to the test's car.
    Scenes::Load("BotLaneGallery", LoadMode::Additive);
    const auto pacer = Named<StatsManipulation>("Pacer");
    pacer->Attach(car);

    // The cars stand level, so the desired lead decides alone. Wanting to be 15 ahead raises speed
    // and acceleration by a fifth, 15 behind lowers the speed but not the acceleration, and 5 is
    // too little to change either.
    for (const auto [desired, speed, acceleration] : {std::array{15.0f, 1.2f, 1.2f}, {-15, 0.8f, 1}, {5, 1, 1}}) {
        pacer->SetDesiredDistanceProgress(Curve::Constant(desired));
        RunFrames();
        EXPECT_FLOAT_EQ(car->BaseMaxSpeed(), player->BaseMaxSpeed() * speed);
        EXPECT_FLOAT_EQ(car->BaseMaxAccel(), player->BaseMaxAccel() * acceleration);
    }
    pacer->SetDesiredDistanceProgress(Curve::Constant(21));
    // Called directly, because no race is started here. A desired lead of 21 earns a boost at the
    // start.
    pacer->OnStartRace();
    EXPECT_TRUE(car->IsBoostering());
}

}  // namespace

}  // namespace race
