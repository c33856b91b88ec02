/*
 * Checks parts of a car that mostly need no drive: how its finish is reported, its acceleration at
 * a given speed, timed effects, and the separation of overlapping cars. The fixture puts one car
 * on a plain floor, and it is not the player's. Most tests set a state directly and read the
 * result, and only the last one starts a race.
 */
#include "common/components/game_layers.h"
#include "common/events/static_event_broker.h"
#include "engine/physics/collider.h"
#include "race/vehicle/attachments/status_effects.h"
#include "race/vehicle/car_operations.h"
#include "race/vehicle/contact/virtual_physics.h"
#include "race/vehicle/player.h"
#include "tests/race/support/car_test.h"

namespace race {

namespace {

class StandingCarTest : public test::CarTest {
protected:
    void SetUp() override {
        CarTest::SetUp();
        LoadFloor();
        Car = AddCar();
    }

    Weak<CarController> Car;
};

TEST_F(StandingCarTest, OnlyThePlayersFinishIsAnnouncedAndAnEliminatedCarFinishesOnce) {
    const auto player = AddPlayerCar(-20);
    int announced = 0;
    int finishes = 0;
    Broker().OnPlayerFinish += [&] { ++announced; };
    player->OnFinish.AddListener([&] { ++finishes; });

    Car->StopRacing();
    EXPECT_EQ(announced, 0);
    // Elimination already finishes the car, so the two stops that follow must change nothing.
    player->Eliminated();
    player->StopRacing();
    player->StopRacing();
    EXPECT_EQ(finishes, 1);
    EXPECT_EQ(announced, 1);
}

TEST_F(StandingCarTest, WithoutPresetsTheAccelerationFollowsThePowerCurve) {
    const auto machine = Car->Machine;
    machine->SetStats(50, 20, 0, 4, {}, 45, 0);
    for (const auto& [speed, acceleration] : {std::pair{0.0f, 20.0f}, {50, 0}, {60, -9.248f}}) {
        // The velocity is set and one step is run by hand, so each result depends on that speed
        // alone. Above the top speed of 50 the acceleration turns negative and slows the car.
        Car->Rb()->SetVelocity({0, 0, speed});
        machine.As<ICore>()->TickUpdate(0.02f);
        EXPECT_NEAR(machine->CurrentAcceleration.FinalStat(), acceleration, 0.01) << speed;
    }
}

TEST_F(StandingCarTest, TimedEffectsUndoThemselvesAndAreUsedAgain) {
    // Taken before the effects are attached, to show later that both have left.
    const int builtIn = Car->Attachments().Count();
    Attach("StartProtection", Car);
    Attach("StunAttachment", Car);
    const auto stun = Car->FindAttachment<StunAttachment>();
    RunFrames(2);
    EXPECT_EQ(Car->SteerWeight().FinalStat(), 0);
    EXPECT_EQ(Car->PhysicCollider->GetObject()->Layer(), GameLayers::Ghost);

    RunSeconds(2.1);
    EXPECT_EQ(Car->SteerWeight().FinalStat(), 1);
    EXPECT_EQ(Car->PhysicCollider->GetObject()->Layer(), GameLayers::Car);
    EXPECT_EQ(Car->Attachments().Count(), builtIn);
    Attach("StunAttachment", Car);
    // The expired effect is kept and attached again, so the same object comes back.
    EXPECT_EQ(Car->FindAttachment<StunAttachment>(), stun);
}

TEST_F(StandingCarTest, OverlappingBoxesAreSeparatedTheShortestWay) {
    const auto box = [](Weak<CarController> car) { return car->FindInChildren<VehicleCollider>(); };
    const auto separation = VirtualPhysics::CheckOverlap(*box(Car), *box(AddCar(-10, -1.5f)));
    ASSERT_TRUE(separation);
    // The boxes are 1.82 * 0.9 = 1.638 wide and their centres 1.5 apart, so they overlap by 0.138.
    // The result is negative, so it points left, to the side where the other car stands. At 1.7
    // apart, as below, they no longer touch.
    EXPECT_NEAR(Dot(*separation, Car->GetTransform()->Right()), 1.5 - 1.82 * 0.9, 0.01);
    EXPECT_FALSE(VirtualPhysics::CheckOverlap(*box(Car), *box(AddCar(-10, 1.7f))));
}

TEST_F(StandingCarTest, AnObstacleShovesTheCarTowardsTheCentreLine) {
    // Starts 6 to the right, so a shove towards the centre goes left and counts as an impact on
    // the right side.
    const auto car = AddCar(-30, 6);
    bool pushedLeft = false;
    car->OnImpactRight += [&] { pushedLeft = true; };
    StartRace();
    RunSeconds(1);
    BaseCarControllerExtensions::HandleHitObstacle(car, 20);
    RunSeconds(0.3);
    EXPECT_TRUE(pushedLeft);
    EXPECT_LT(car->Offset(), 5);
}

}  // namespace

}  // namespace race
