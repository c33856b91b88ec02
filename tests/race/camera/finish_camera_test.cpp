/*
 * Checks the cameras that watch a car after the finish. The fixture loads them, hands over the car
 * and answers the UI's transition event itself, so a change that waits for a covered screen goes
 * on without any UI. The tests then judge by the eye's position, the car's place in the viewport
 * and the current state.
 */
#include "race/camera/finish/finish_camera.h"

#include "common/events/static_event_broker.h"
#include "engine/animation/tweens.h"
#include "tests/race/camera/camera_test.h"

namespace race {
namespace {

class FinishCameras : public CameraTest {
protected:
    FinishCameras() {
        LoadObjects("[{use: race/Cameras}, {use: race/FinishCameras}]");
        HandOverCar();
        Cameras = Named<FinishCamera>("FinishCameras");
        // Half the transition's time stands for the moment when the screen is covered. A newer
        // transition kills a pending one, whose callback then does not come.
        Broker().OnTransitionUI += [this](float seconds, Action<> whenCovered) {
            Fade.Kill();
            Fade = Tweens::Delay(seconds / 2, whenCovered);
        };
    }

    EndCameraState State() const { return Cameras->StateController->CurrentState(); }

    Weak<FinishCamera> Cameras;
    Tween Fade;
};

TEST_F(FinishCameras, ChaseTheDriftThenFlyAroundTheParkedCarInALoop) {
    Car->GetTransform()->SetPosition({500, 0, 0});
    Cameras->StartFinishCam(Car, {Car});
    RunSeconds(3);
    EXPECT_LT(Distance(Eye(), {500, 3, Cameras->RotateCamera->distance}), 0.01f);

    Car->OnStartDrift.Raise({}, 2);
    // The two waits pin the change down to between 3.35 and 3.55 s after the drift began.
    RunSeconds(3.35);
    EXPECT_EQ(State(), EndCameraState::Rotate);
    RunSeconds(0.2);
    EXPECT_EQ(State(), EndCameraState::Dynamic);

    // Section 0 comes last to show that the flight wraps round after section 2.
    for (const int section : {1, 2, 0}) {
        const Vector3 start = Cameras->DynamicCamera->Sections[section].StartPoint->Position();
        EXPECT_TRUE(RunUntil([&] { return Distance(Eye(), start) < 0.2f; }, 10)) << section;
        EXPECT_NEAR(Camera::Main()->WorldToViewportPoint({500, 0, 0}).x, 0.5f, 0.01f);
    }
}

TEST_F(FinishCameras, SwingRoundACarThatFinishesTowardsThemAndKeepItInThePicture) {
    Transform& car = *Car->GetTransform();
    car.SetRotation(Euler(0, 175, 0));
    RunSeconds(1);
    Cameras->StartFinishCam(Car, {Car});
    // From 175 degrees, 90 steps of 0.2 lead to 193, so the heading passes 180 after 25 steps. A
    // camera that changed sides there would break the limit of 2 m a frame.
    for (int frame = 0; frame < 90; ++frame) {
        const Vector3 before = Eye();
        car.Rotate({0, 0.2f, 0});  // Through half a turn from the camera that comes.
        RunFrames();
        const Vector3 place = Camera::Main()->WorldToViewportPoint(car.Position());
        EXPECT_TRUE(place.x > 0 && place.x < 1 && place.y > 0 && place.y < 1 && place.z > 0) << frame;
        EXPECT_LT(Distance(Eye(), before), 2) << frame;
    }
    EXPECT_LT(Eye().z, -8);
}

TEST_F(FinishCameras, FollowTheLeadingOpponentAndWatchItFromTheFirstPointInRange) {
    std::vector<Weak<BaseCarController>> cars{Car};
    // The rival at 30 is furthest but has finished, so the one at 20, which is cars[3], leads
    // those still racing.
    for (const auto& [distance, state] :
         {std::pair{10.0f, RacerState::Race}, {30, RacerState::Finish}, {20, RacerState::Race}}) {
        const auto rival = MakeCar("Rival");
        rival->Place.CurrentDistance = distance;
        rival->CurrentState = state;
        cars.emplace_back(rival);
    }
    Cameras->StartFinishCam(Car, cars);
    Cameras->FollowNextCar();
    EXPECT_EQ(Cameras->FollowingCamera->CurrentCar(), cars[3]);

    LoadObjects("[{name: A, position: [90, 0, 0]}, {name: B, position: [8, 0, 0]}, {name: C, position: [2, 0, 0]}]");
    // A lies beyond the range of 20. B comes before C in the list and wins, although C is nearer.
    // With the car at z 30, all three are out of range.
    for (const char* name : {"A", "B", "C"}) Cameras->FixedCamera->FixedPoints.push_back({Named<Transform>(name), 20});
    Cameras->FixedCamera->CheckOnState(cars[3]);
    RunSeconds(1);
    EXPECT_EQ(Eye(), Vector3(8, 0, 0));
    cars[3]->GetTransform()->SetPosition({0, 0, 30});
    RunFrames();
    EXPECT_EQ(State(), EndCameraState::Follow);
}

TEST_F(FinishCameras, ARandomOffsetIsAnotherOneIfThereIsAnother) {
    FinishCamera_Follow& follow = *Cameras->FollowingCamera;
    for (int draw = 0; draw < 20; ++draw) EXPECT_NE(follow.GetRandomOffset(), follow.GetRandomOffset());
    // With a single offset there is no other to find, so the draw has to settle for a repeat.
    follow.Settings.FollowOffsets = {Vectors::One};
    EXPECT_EQ(follow.GetRandomOffset(), Vectors::One);
}

}  // namespace
}  // namespace race
