/*
 * Drives cars through the simulation and checks how they move: whole laps on real tracks, then
 * single abilities on a plain floor. The floor tests share a fixture that adds the player's car. A
 * test usually starts the race, lets time run, disturbs the car through its attachments, controls
 * or body, and compares speed, offset and height after a set time. The offset is the sideways
 * distance from the centre line, positive to the right.
 */
#include <cstdlib>

#include "engine/core/frame_time.h"
#include "race/track/park_points.h"
#include "race/track/race_track.h"
#include "race/vehicle/driving/bot_remote_control.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/driving/virtual_auto_drive.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "race/vehicle/rev/rev.h"
#include "spare/race/vehicle/contact/car_collision_area.h"
#include "tests/race/support/car_test.h"
#include "tests/support/allocation_counter.h"

namespace race {

namespace {

// The parameter is the name of the track to load.
class LapTest : public test::CarTest, public testing::WithParamInterface<const char*> {};

TEST_P(LapTest, TakesTheSameTimeAtAnyFrameRate) {
    // The variable only has to exist; its value is not read.
    const int laps = std::getenv("TESSALOON_LONG_TESTS") ? 3 : 1;
    LoadTrack(GetParam());
    std::vector<double> times;
    for (const int fps : {20, 60, 120}) {
        // Sets the length of a simulated frame, so the rates are compared without depending on the
        // speed of the machine that runs the test.
        FrameSeconds = 1.0 / fps;
        const auto car = AddCar(-10, 4);
        StartRace();
        const double start = Time::PreciseNow();
        float worstOffset = 0;
        float worstHeight = 0;
        // The condition also gathers the worst values on the way, so that a short swerve in the
        // middle of a lap is not missed.
        ASSERT_TRUE(RunUntil(
            [&] {
                worstOffset = std::max(worstOffset, std::abs(car->Offset() - 4));
                worstHeight = std::max(worstHeight, std::abs(car->Height()));
                return car->TraveledDistance() > laps * car->Path()->Length();
            },
            60 * laps));
        times.push_back(Time::PreciseNow() - start);
        Log::Info("{} fps: {:.2f} s, off lane {:.2f}, off road {:.3f}", fps, times.back(), worstOffset, worstHeight);
        EXPECT_LT(worstOffset, 2);
        EXPECT_LT(worstHeight, 0.2f);
        // The car must go before the next rate is tried, as the next one starts in the same slot.
        DestroyNow(car->GetObject());
    }
    EXPECT_EQ(Respawns, 0);
    // The slowest run may take at most 3 % longer than the fastest: 61.8 seconds against 60, for
    // example.
    EXPECT_LT(std::ranges::max(times) / std::ranges::min(times), 1.03);
}

INSTANTIATE_TEST_SUITE_P(Laps, LapTest,
                         testing::Values("Env_Race01_Sec02.1", "Env_Race02_Sec01.1", "Env_Race03_Sec01.1"));

class DrivingTest : public test::CarTest {
protected:
    void SetUp() override {
        CarTest::SetUp();
        LoadFloor();
        Car = AddPlayerCar();
    }
    // Fourteen seconds are enough to settle at the top speed of about 50, on which the checks of
    // later speeds rest.
    void GetUpToSpeed() {
        StartRace();
        RunSeconds(14);
    }

    Weak<CarController> Car;
};

TEST_F(DrivingTest, StaysInItsSlotUntilTheStartAndThenAllocatesNothing) {
    const auto other = AddCar(-10, 5);
    RunSeconds(2);
    EXPECT_NEAR(other->Offset(), 5, 0.05);
    EXPECT_NEAR(other->CurrentDistance(), -10, 0.1);
    EXPECT_NEAR(other->Height(), 0, 0.02);

    GetUpToSpeed();
    // Counting starts only now, so that what is allocated while the race starts and the car speeds
    // up does not matter.
    const test::AllocationCounter counter;
    RunFrames(30);
    EXPECT_EQ(counter.Allocations(), 0U);
}

TEST_F(DrivingTest, LaneControlReachesEitherLaneAndTheAutoDriveKeepsIt) {
    GetUpToSpeed();
    const auto control = Car->playerLaneControl;
    control->Active();
    for (const float input : {1.0f, -1.0f}) {
        control->ReceiveInput(input);
        RunSeconds(1.5);
        EXPECT_NEAR(Car->Offset(), 6.5f * input, 1.2);
    }
    // Without input the automatic drive takes over. It must hold the lane of the last input, -1,
    // and not return to the centre.
    control->Inactive();
    RunSeconds(2);
    EXPECT_NEAR(Car->Offset(), -6.5f, 2);
}

TEST_F(DrivingTest, DirectControlSteersAndItsBrakeStopsTheCar) {
    // Taken off first, so that the search for a control below cannot return it.
    Car->playerLaneControl->Detach();
    Attach("DirectControl", Car);
    const auto control = Car->FindAttachment<ControlAttachment>();
    StartRace();
    control->Active();
    RunSeconds(2);
    control->ReceiveInput(0.5f);
    RunSeconds(0.9);
    EXPECT_GT(Car->Offset(), 1);

    control->Brake(1);
    RunSeconds(5);
    EXPECT_LT(Car->Rb()->Speed(), 0.5f);
}

TEST_F(DrivingTest, AnEmptyTankLightsNothing) {
    int sounds = 0;
    // Counts every call, whatever its argument, so even a report that the sound stops would fail
    // the test.
    Car->OnPlayNitroSFX += [&](bool) { ++sounds; };
    Car->NitroTank->SetNitroStartGame(0);
    Attach("NitroAttachment", Car);
    EXPECT_FALSE(Car->IsNitroring());
    EXPECT_EQ(sounds, 0);
}

TEST_F(DrivingTest, NitroAndBoostersRaiseTheSpeedAndLetItFallBack) {
    GetUpToSpeed();
    EXPECT_NEAR(Car->ForwardSpeed(), 50, 0.2);

    for (int pickup = 0; pickup < 5; ++pickup) Attach("NitroRefill", Car);
    EXPECT_EQ(Car->NitroTankAmount(), 100);
    Car->playerLaneControl->UseNitro();
    RunSeconds(3.5);
    // Nitro adds a quarter of the base speed of 48 to the 50 that the car drives without it, so
    // 62.
    EXPECT_NEAR(Car->ForwardSpeed(), 50 + 0.25 * 48, 1);
    RunSeconds(0.6);
    EXPECT_FALSE(Car->IsNitroring());
    RunSeconds(6);
    EXPECT_NEAR(Car->ForwardSpeed(), 50, 0.2);

    Attach("BoosterAttachment", Car);
    RunSeconds(1.5);
    // The second boost comes before the check at 3 seconds, where the car must still be fast. At
    // 3.6 seconds both must be over.
    Attach("BoosterAttachment", Car);
    RunSeconds(1.5);
    EXPECT_GT(Car->ForwardSpeed(), 62);
    RunSeconds(0.6);
    EXPECT_FALSE(Car->IsBoostering());
    // A boost that did not give back its count would leave this above zero.
    EXPECT_EQ(Car->Machine->SpeedUpCount, 0);

    // Whoever paces a car holds it back after its nitro, too, and not only to its base speed of 48.
    for (int pickup = 0; pickup < 5; ++pickup) Attach("NitroRefill", Car);
    Car->SetBaseMaxSpeed(40);
    Car->playerLaneControl->UseNitro();
    RunSeconds(8);
    EXPECT_NEAR(Car->ForwardSpeed(), 40, 0.5);
}

TEST_F(DrivingTest, RevvingInTheGreenGivesAStartBoost) {
    const auto rev = Car->Find<Rev>();
    rev->StartRev = true;
    // Plays a driver who revs until just under the upper edge of the green range and lets go above
    // that, so the value hovers there. The condition never holds, so this goes on for the full 3
    // seconds.
    RunUntil(
        [&] {
            rev->IsRevving = rev->Value < rev->GetCurrentRevGreenrangeValue().y - 0.3f;
            return false;
        },
        3);
    EXPECT_GT(Car->NitroTankAmount(), 3);

    StartRace();
    RunFrames(5);
    // What was gathered while revving is burnt at once, without any input from the player.
    EXPECT_TRUE(Car->IsNitroring());
    EXPECT_FALSE(rev->IsEnabled());
}

TEST_F(DrivingTest, CarsThatTouchArePushedApartAndKnowWhoItWas) {
    const auto other = AddCar(-10, 4);
    Weak<BaseCarController> struck;
    // Empty until the first impact, which lets the wait below tell no impact from any zone.
    std::optional<VehicleImpactZone> zone;
    Car->OnImpactOtherCar += [&](Weak<BaseCarController> car) { struck = car; };
    Car->OnImpact += [&](VehicleImpactZone where) { zone = where; };
    StartRace();
    RunSeconds(3);

    // The other car drives 4 to the right. Sent to the centre line, it runs into the player's
    // right side.
    other->Find<VirtualAutoDrive>()->SetTargetOffset(0);
    ASSERT_TRUE(RunUntil([&] { return zone.has_value(); }, 3));
    EXPECT_EQ(zone, VehicleImpactZone::Right);
    EXPECT_EQ(struck, other);
    RunSeconds(0.15);
    // Measured shortly after the impact, to see the push itself before either car steers back.
    EXPECT_GT(other->Offset() - Car->Offset(), 3);
    RunSeconds(5);
    EXPECT_EQ(Respawns, 0);
}

TEST_F(DrivingTest, TheWallHoldsACarThatIsFlungAtIt) {
    GetUpToSpeed();
    // Moves the car sideways by what is lacking to an offset of 12.5: from 0.5 it would move by
    // 12. The turn of 25 degrees then points it at the wall on the right.
    Car->Rb()->Translate(Car->Projector().Right() * (12.5f - Car->Offset()));
    Car->Rb()->Rotate({0, 25, 0});
    bool hitBorder = false;
    // Returns false so that the full 4 seconds are watched. The contact is remembered, because the
    // car may have left the wall by the end.
    RunUntil(
        [&] {
            hitBorder |= Car->HittingBorder;
            EXPECT_LT(Car->Offset(), 14);
            return false;
        },
        4);
    EXPECT_TRUE(hitBorder);
    EXPECT_GT(Car->ForwardSpeed(), 30);
    EXPECT_EQ(Respawns, 0);
}

TEST_F(DrivingTest, ACarThatFallsOffIsPutBackAndDrivesOn) {
    GetUpToSpeed();
    Car->Rb()->Translate({0, -5, 0});
    ASSERT_TRUE(RunUntil([&] { return Respawns > 0; }, 4));
    RunSeconds(4);
    // Still one after 4 more seconds, so the car was not put back again and again.
    EXPECT_EQ(Respawns, 1);
    EXPECT_NEAR(Car->Height(), 0, 0.1);
    EXPECT_GT(Car->ForwardSpeed(), 20);
}

TEST_F(DrivingTest, ACarWhoseRaceIsOverKeepsToTheRoadUntilItMayPark) {
    GetUpToSpeed();
    // Takes away the automatic drive and leaves a constant input on the machine. The finished
    // state alone must then keep the car moving and on the road.
    Car->IsAutoDrive = false;
    Car->ManuallyChangeState(RacerState::Finish);
    Car->Machine->SetControl(1, 1);
    RunSeconds(2);
    EXPECT_GT(Car->ForwardSpeed(), 20);
    EXPECT_LT(std::abs(Car->Offset()), 8);
}

TEST_F(DrivingTest, FinishesOnceAndParksAtAFreePointWhereABumpLeavesIt) {
    const auto car = AddCar(-400);
    int finishes = 0;
    bool parked = false;
    car->OnFinish.AddListener([&] { ++finishes; });
    car->Find<VirtualAutoDrive>()->OnEndPark += [&] { parked = true; };
    StartRace();
    ASSERT_TRUE(RunUntil([&] { return car->TraveledDistance() > 0; }));
    // Counts the laps directly, to spare the test from driving them.
    for (int lap = 0; lap < 4; ++lap) car->ChangeLap();
    car->StopRacing();
    // The car is reported out after it has already stopped racing. The finish event must still
    // come only once.
    car->Eliminated();

    ASSERT_TRUE(RunUntil([&] { return parked; }, 15));
    RunSeconds(2);
    // No other car has parked, so the first point is the free one.
    const auto point = Scenes::Find<ParkPoints>()->ParkPointList.front();
    EXPECT_LT(Distance(car->Rb()->Position(), point->GetTransform()->Position()), 5);
    EXPECT_LT(car->Rb()->Speed(), 0.5f);
    EXPECT_EQ(finishes, 1);

    // As when another car wedges itself under its tail.
    const Vector3 parkedAt = car->Rb()->Position();
    // Lifts and tilts the parked car. It may settle again, but must not set off or slide away.
    car->Rb()->Translate({0, 1, 0});
    car->Rb()->Rotate({30, 0, 0});
    RunSeconds(3);
    EXPECT_LT(Distance(car->Rb()->Position(), parkedAt), 2);
}

TEST_F(DrivingTest, LandsOnItsWheelsAfterAJump) {
    Attach("FlySupporter", Car);
    StartRace();
    RunSeconds(3);
    Car->Rb()->Rotate({-15, 0, 20});
    // A velocity change does not depend on the car's mass. The car leaves the road at 14 upwards,
    // already pitched and rolled, so it has to right itself in the air.
    Car->Rb()->AddForce({0, 14, 0}, ForceMode::VelocityChange);
    RunSeconds(0.6);
    EXPECT_GT(Car->Height(), 3);
    RunSeconds(3);
    EXPECT_NEAR(Car->Height(), 0, 0.15);
    // Allows a tilt of about 11 degrees at most, as the cosine of that angle is 0.98.
    EXPECT_GT(Car->GetTransform()->Up().y, 0.98f);
    EXPECT_EQ(Respawns, 0);
}

TEST_F(DrivingTest, AQuickBurnUsesItsFixedAmount) {
    StartRace();
    RunSeconds(1);
    Car->NitroTank->SetNitroStartGame(50);
    Attach("QuickNitroAttachment", Car);
    RunSeconds(2);
    // The burn takes 20 of the 50 and then stops by itself, with the rest left in the tank.
    EXPECT_NEAR(Car->NitroTankAmount(), 30, 0.5);
}

TEST_F(DrivingTest, AnAutomaticSwerveEndsInAutoDrive) {
    GetUpToSpeed();
    Car->playerLaneControl->AutoSteer(-1, 0.8f);
    RunSeconds(1);
    // The swerve is over by now, so the car is still on the left but must no longer be locked.
    EXPECT_LT(Car->Offset(), -4);
    EXPECT_TRUE(Car->IsAutoDrive);
    EXPECT_FALSE(Car->playerLaneControl->Lock);
}

TEST_F(DrivingTest, ThePavementLowersTheTopSpeedUntilTheCarLeavesIt) {
    Attach("PavementFriction", Car);
    StartRace();
    RunSeconds(2);
    // The second pass returns to the road and shows that the limit is lifted again, not merely
    // that it applies.
    for (const auto& [lane, topSpeed] : {std::pair{12.0f, 40.0f}, {0, 50}}) {
        Car->Find<VirtualAutoDrive>()->SetTargetOffset(lane);
        RunSeconds(3);
        EXPECT_NEAR(Car->Machine->MaxSpeed.FinalStat(), topSpeed, 0.01) << lane;
    }
}

TEST_F(DrivingTest, TheRemoteControlSpeedsUpABotThatLagsAndSlowsOneThatLeads) {
    using Remote = BotCarPositonRemoteControlAttachment;
    const auto bot = AddCar(-3, 5);
    const auto remote = Content::Load<Remote>("BotRemoteControl")
                            ->AttachInstance(bot, Car, 0, 0, 0, Remote::ControlMethod::KeepDistance);
    // The race has not started, so the real lead stays the same and only the wanted one changes.
    // At 7 the speed stays at 50, so the lead fits; wanting 10 makes the bot faster, and wanting 3
    // makes it slower.
    for (const auto& [wantedLead, topSpeed] : {std::pair{10.0f, 60.0f}, {7, 50}, {3, 40}}) {
        remote->ReAssignValue(wantedLead, 0);
        RunFrames(3);
        EXPECT_NEAR(bot->BaseMaxSpeed(), topSpeed, 0.01) << wantedLead;
    }
}

TEST_F(DrivingTest, TheGallerysBodiesRestOnTheRoad) {
    Scenes::Load("VehicleGallery", LoadMode::Additive);
    RunFrames(2);
    const auto marker = Named<Transform>("Marker");
    marker->Translate({1, 0, 0});
    RunSeconds(2);
    EXPECT_NEAR(marker->Position().x, 14, 0.1);
    // The settled marker serves as the measure of the road's height for the bodies below.
    const float road = marker->Position().y;
    for (const auto* name : {"Integrated", "Drifting"})
        EXPECT_NEAR(Named<Transform>(name)->Position().y, road, 0.5) << name;
}

TEST_F(DrivingTest, TheGallerysCarRidesWithoutRaysAndSlidesAnotherAside) {
    Scenes::Load("VehicleGallery", LoadMode::Additive);
    const auto rayless = Named<CarController>("Rayless");
    rayless->GetObject()->SetActive(true);
    RunSeconds(2);
    EXPECT_TRUE(rayless->Machine->OnGround);
    EXPECT_NEAR(rayless->Height(), 0, 0.15);

    // Puts the player's car 1.9 to the right of the other, in that car's own frame, so that the
    // heading does not matter. Contact must widen this to more than 2.1.
    Car->Rb()->SetPosition(rayless->Rb()->TransformPoint({1.9f, 0, 0}));
    RunSeconds(0.5);
    EXPECT_GT(rayless->Rb()->InverseTransformPoint(Car->Rb()->Position()).x, 2.1f);
}

TEST_F(DrivingTest, TheGallerysGaugeAndZonesAnswer) {
    Scenes::Load("VehicleGallery", LoadMode::Additive);
    RunFrames(2);
    // The cast drops a fraction: a maximum of 8.5 counts as 8 and asks for 10 transforms.
    EXPECT_EQ(std::ssize(Named("Numerals")->FindAllInChildren<Transform>()),
              2 + static_cast<int>(Car->Find<Rev>()->MaxRev()));

    const auto zones = Named<CarCollisionArea>("Zones");
    // In these points x runs to the right and z to the front.
    EXPECT_EQ(zones->GetAreaIndex({1, 0, 2}), static_cast<int>(VehicleImpactZone::FrontRight));
    EXPECT_EQ(zones->GetAreaIndex({0, 0, -2}), static_cast<int>(VehicleImpactZone::Back));
    EXPECT_EQ(zones->GetAreaIndex({1, 0, 1}), 0);
}

TEST_F(DrivingTest, ABrokenCarStopsAndTakesNoMoreEffects) {
    GetUpToSpeed();
    Attach("BrokenAttachment", Car);
    // The order is the point here: the booster arrives after the car has broken down, and must be
    // refused.
    Attach("BoosterAttachment", Car);
    EXPECT_FALSE(Car->IsBoostering());
    RunSeconds(3);
    EXPECT_LT(Car->Rb()->Speed(), 0.5f);
}

}  // namespace

}  // namespace race
