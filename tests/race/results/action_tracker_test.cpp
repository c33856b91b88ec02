#include "race/results/scoring.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/driving/drift.h"
#include "tests/race/support/car_test.h"

namespace race {
namespace {

class ActionTracking : public test::CarTest {
protected:
    void SetUp() override {
        CarTest::SetUp();
        LoadTrack();
        Car = AddCar(-10, -4);
        Rival = AddCar(-10, 4);
        Car->OnOilInteractCar.Raise(Rival);  // Before the start nothing counts.
        StartRace();
    }

    float Units(std::string_view id) const {
        return EndGameManagerSharedProperties::GetAchievementResultByID(id,
                                                                        Car->ActionTracker->AchivementResultsClone());
    }
    void Hit(int times) {
        while (times-- > 0) Car->OnOilInteractCar.Raise(Rival);
    }

    Weak<CarController> Car;
    Weak<CarController> Rival;
};

TEST_F(ActionTracking, HitsWithinFiveSecondsAreOneStreak) {
    Hit(2);
    RunSeconds(4.8f);
    Hit(1);
    Car->OnOilInteractCar.Raise(Car);
    RunSeconds(4.8f);
    EXPECT_EQ(Units("DOMINATING"), 0);
    RunSeconds(0.4f);
    EXPECT_EQ(Units("DOMINATING"), 1);

    // The sixth and the seventh count at once, and the finish ends the streak.
    Hit(7);
    Car->StopRacing();
    Hit(1);
    EXPECT_EQ(Units("UNSTOPABLE"), 3);
    EXPECT_EQ(Units("ITEM_USED"), 10);
    EXPECT_EQ(Car->ActionTracker->UseItemSuccessCount[Ability::Identity::Oil], 10);
}

TEST_F(ActionTracking, NitroIsTimedUpToTheFinishAndIsNoItem) {
    Car->OnPlayerUseNitro.Raise();
    RunSeconds(1);
    Car->OnInterruptNitro.Raise();
    RunSeconds(1);
    Car->OnPlayerUseNitro.Raise();
    RunSeconds(0.5f);
    Car->OnCarBlink.Raise();
    Car->OnCarHitInSide.Raise(true);
    Car->StopRacing();
    const float finish = Car->ActionTracker->FinishRaceTime;
    RunSeconds(1);

    EXPECT_NEAR(Units("NITRO"), 1.5, 0.06);
    EXPECT_EQ(Units("ITEM_USED"), 1);
    EXPECT_EQ(Units("COLLISION"), 1);
    EXPECT_NEAR(finish, 2.5, 0.1);
    EXPECT_EQ(Car->ActionTracker->CurentRaceTime(), finish);
}

TEST_F(ActionTracking, ADriftCountsItsMetresWhenItEnds) {
    const auto drift = Car->Find<Drift>();
    drift->SetEnabled(false);
    RunSeconds(3);
    const float from = Car->CurrentDistance();
    drift->IsDrifting = true;
    RunSeconds(1);
    EXPECT_EQ(Units("DRIFTED"), 0);
    const float to = Car->CurrentDistance();
    drift->IsDrifting = false;
    RunFrames(2);
    EXPECT_NEAR(Units("DRIFTED"), to - from, 1.5);
    EXPECT_GT(to - from, 10);
}

TEST_F(ActionTracking, ALaterPlaceReplacesAnEarlier) {
    Car->ActionTracker->AddPlaceAchievement(1);
    Car->ActionTracker->AddPlaceAchievement(2);
    EXPECT_EQ(Units("FIRST_PLACE"), 0);
    EXPECT_EQ(Units("SECOND_PLACE"), 1);
    Car->ActionTracker->AddPlaceAchievement(4);
    EXPECT_EQ(Units("SECOND_PLACE"), 0);
}

}  // namespace
}  // namespace race
