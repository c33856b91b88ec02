/*
 * Sets up small fields of cars and checks what the bot director makes of them: ranks, groups,
 * targets, speeds, buffs, boxes and start boosts. The director tests add their cars and adjust the
 * shared Profile before Start, because the phases and rules under test come from it. They then
 * move cars with DriveTo or let time run, and read the outcome through BrainOf, TheDirector or the
 * cars themselves. The first test needs no race and checks only how a percentage picks a phase.
 */
#include "race/bots/director/competitors_buff.h"
#include "race/vehicle/attachments/status_effects.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "tests/race/bots/bot_test.h"

namespace race {

namespace {

using DirectorTest = BotTest;
using enum RaceBehaviourState;

// One states object runs through all the rows, so their order matters: the returned flag says
// whether the state differs from the one the row before left. 30 still belongs to CHAOS and 70 to
// ORDER, and 101, past the end of the race, keeps BREAKTHROUGH without reporting a change.
TEST(BotBehaviourStatesTest, ASharedEndBelongsToTheEarlierBand) {
    BotBehaviourStates states;
    for (const auto& [percent, state, changes] : {std::tuple{30, CHAOS, false},
                                                  {31, ORDER, true},
                                                  {70, ORDER, false},
                                                  {71, BREAKTHROUGH, true},
                                                  {101, BREAKTHROUGH, false}}) {
        EXPECT_EQ(states.CheckUpdateState(percent), changes) << percent;
        EXPECT_EQ(states.CurrentBehaviourState, state) << percent;
    }
}

TEST_F(DirectorTest, ALeaderOnItsSecondLapStaysAheadOfCarsOnTheirFirst) {
    Enter(AddPlayerCar(-300));
    const auto leader = AddBot(-10);
    Start(BotBehaviourMethods::ChaosOrderBreakthrough);
    DriveTo(leader, 1000);
    leader->ChangeLap();
    leader->ChangeLap();
    // Only the distance goes back, from 1000 to 50; the two lap changes stay counted. Rank 1 is
    // the front.
    DriveTo(leader, 50);

    EXPECT_EQ(BrainOf(leader)->MyRank, 1);
    EXPECT_EQ(BrainOf(leader)->PlayerRank, 2);
}

TEST_F(DirectorTest, GroupsCarsThatAreCloseAndReleasesThoseThatDrift) {
    // A band below zero can't be reached, so with ORDER over 0 to 100 the phase stays the same
    // throughout and can't disturb the groups.
    Profile->ChaosState = {-2, -1};
    Profile->OrderState = {0, 100};
    const auto player = Enter(AddPlayerCar(110));
    const auto a = AddBot(100, -5), b = AddBot(120, 5), leftOut = AddBot(125, -5);
    const auto far = AddBot(500), farFriend = AddBot(530);
    Start(BotBehaviourMethods::ChaosOrderBreakthrough);

    const auto groups = TheDirector->Groups();
    ASSERT_EQ(groups.Count(), 2);
    // Members run from the rear forwards: 100, 110, 120. The car at 125 is only 5 beyond b, yet
    // stays out of the group of three.
    EXPECT_EQ(groups[0]->Members, (CarList{a, player, b}));
    EXPECT_EQ(groups[1]->Members, (CarList{far, farFriend}));
    EXPECT_TRUE(BrainOf(b)->TargetOpponents.IsSameAs(groups[0]->Members));
    EXPECT_EQ(BrainOf(leftOut)->GroupStatus, BotGroupStatus::Solo);
    // A solo bot is given the whole field, its own car included, where a grouped one is given its
    // group's members.
    EXPECT_EQ(BrainOf(leftOut)->TargetOpponents, Cars);

    Attach("BrokenAttachment", far);
    RunSeconds(3);
    EXPECT_EQ(BrainOf(far)->GroupStatus, BotGroupStatus::Solo);
    // Six is the number of cars in the race, so farFriend is back to the whole field too: losing
    // one of a pair frees both.
    EXPECT_EQ(BrainOf(farFriend)->TargetOpponents.Count(), 6);
    EXPECT_FALSE(groups.Any([&](const auto& group) { return group->Members.IsEmpty() || group->Leader == far; }));
}

TEST_F(DirectorTest, PacesTheBotsWhileThePlayerDrives) {
    Profile->Pacer = Content::Load<Attachment>("Pacer");
    const auto player = Enter(AddPlayerCar(-50));
    const auto bot = AddBot(-10);
    const float ownSpeed = bot->BaseMaxSpeed();
    player->SetBaseMaxSpeed(ownSpeed + 10);
    Start(BotBehaviourMethods::ChaosOrderBreakthrough);
    RunFrames(2);
    EXPECT_LT(bot->BaseMaxSpeed(), player->BaseMaxSpeed()) << "it is too far ahead";
    // The player was made 10 faster than the bot, so the comparison above would hold for an
    // unpaced bot as well. This one shows that the speed was really changed.
    EXPECT_NE(bot->BaseMaxSpeed(), ownSpeed);

    TheDirector->SetAfk(true);
    // No frame runs in between: going AFK gives the bot its own speed back at once, while pacing
    // needs frames to take hold again.
    EXPECT_EQ(bot->BaseMaxSpeed(), ownSpeed);
    TheDirector->SetAfk(false);
    RunFrames(2);
    EXPECT_NE(bot->BaseMaxSpeed(), ownSpeed);
}

TEST_F(DirectorTest, TheLastPhaseBuffsTheLastCarsAndGivesBoxesOnce) {
    // The bands are reordered so that BREAKTHROUGH comes second and ends early, which lets the
    // test drive into it and out again on one lap.
    Profile->ChaosState = {0, 1};
    Profile->BreakthroughState = {2, 15};
    Profile->OrderState = {16, 100};
    Profile->AccelerationPercentageBuff = 25;
    const auto player = Enter(AddPlayerCar(-200));
    const auto first = AddBot(-10), third = AddBot(-400), last = AddBot(-600);
    Start(BotBehaviourMethods::ChaosOrderBreakthrough);
    int boxes = 0;
    for (const auto& car : Cars) {
        // Dropping the existing handlers leaves the counter as the only listener, so a box is
        // counted and has no other effect through this event.
        car->OnReceiveMisteryBox.RemoveAll();
        car->OnReceiveMisteryBox += [&] { ++boxes; };
    }
    const auto buffOf = [](Weak<BaseCarController> car) {
        const auto buff = car->FindAttachment<AccelerationBreakthroughBuff>();
        return buff ? buff->CarAccelerationScaler : 1;
    };

    DriveTo(player, 200);
    EXPECT_EQ(TheDirector->CurrentBehaviourState(), BREAKTHROUGH);
    // The order is now first at -10 behind the player at 200, then -400 and -600. The rear two of
    // the four get 25 percent, a scaler of 1.25, and the front two become the last car's targets.
    EXPECT_EQ((std::array{buffOf(first), buffOf(player), buffOf(third), buffOf(last)}),
              (std::array{1.0f, 1.0f, 1.25f, 1.25f}));
    EXPECT_EQ(BrainOf(last)->TargetOpponents, (CarList{player, first}));
    EXPECT_EQ(boxes, 0);
    DriveTo(player, 800);
    EXPECT_EQ(boxes, 3);

    DriveTo(player, 1100);
    EXPECT_EQ(BrainOf(last)->BehaviourConfig->CurrentBehaviourState, ORDER);
    EXPECT_EQ(buffOf(last), 1);
}

TEST_F(DirectorTest, TurnsTheBotsOnThePlayerInTheChosenPhaseOnly) {
    Profile->OrderState = {0, 1};
    Profile->ChaosState = {2, 3};
    Profile->BreakthroughState = {4, 100};
    Profile->AggressiveAgainstPlayer = true;
    // SecondState goes by the order of the bands, which is CHAOS here. At 190 the bot has the
    // player alone as target; at 50 and 350 it has both cars.
    Profile->StateTriggerAggressivePlayer = OrderdBehaviourState::SecondState;
    const auto player = Enter(AddPlayerCar(-10));
    const auto bot = AddBot(-200);
    Start(BotBehaviourMethods::ChaosOrderBreakthrough);

    for (const auto& [distance, targets] : {std::pair{50.0f, 2}, {190, 1}, {350, 2}}) {
        DriveTo(player, distance);
        EXPECT_EQ(BrainOf(bot)->TargetOpponents.Count(), targets) << distance;
    }
}

TEST_F(DirectorTest, TurnsTheBotsOnTheTwoLeadersButForThePlayer) {
    Profile->AggressiveAgainstTop2 = Profile->IgnorePlayerStateCHAOS = true;
    Profile->StateTriggerAggressiveTop2 = OrderdBehaviourState::FirstState;
    Enter(AddPlayerCar(-50));
    const auto last = AddBot(-150);
    AddBot(-100);
    const auto leader = AddBot(-10);
    Start(BotBehaviourMethods::ChaosOrderBreakthrough);
    RunSeconds(1);

    // The top two are the bot at -10 and the player at -50. Ignoring the player in CHAOS leaves
    // one target.
    EXPECT_EQ(BrainOf(last)->TargetOpponents, (CarList{leader}));
}

TEST_F(DirectorTest, SharesOutTheStartByThePlayersRev) {
    Enter(AddPlayerCar(-10))->NitroTank->SetNitroStartGame(50);
    for (const float distance : {-20, -30, -40, -50, -60}) AddBot(distance);
    Start(BotBehaviourMethods::Natural);

    // The player was added first, so the slice holds the five bots. Sorting frees the check from
    // which bot got which amount. The amounts fall by 18 from 62 to 8; another step would be -10,
    // and the lowest is 0.
    auto tanks = Cars.Slice(1, 5).Select([](auto car) { return car->NitroTankAmount(); });
    tanks.Sort();
    EXPECT_EQ(tanks, (List<float>{0, 8, 26, 44, 62}));

    TheDirector->HandleRev(RevState::Perfect);  // The weights are 2, 2 and 1.
    // The weights add up to 5, the number of bots, so each share is a whole number of cars.
    EXPECT_EQ(Cars.Count([](auto car) { return car->IsBoostering(); }), 2);
    EXPECT_EQ(
        Cars.Count([](Weak<BaseCarController> car) { return bool(car->FindAttachment<SpeedModifyAttachment>()); }), 1);
}

}  // namespace

}  // namespace race
