/*
 * Checks the driving cameras as a race uses them: framing, zoom, switching, the drop during the
 * fiction skill and the handover from the start cut scene. Zoom requests are first tested alone in
 * ListCamFormat, then through CameraFovManager. The camera tests change the puppet car, raise an
 * event or post input, and then run frames, because the view eases towards its goal.
 */
#include "common/events/channels.h"
#include "engine/platform/input.h"
#include "race/camera/camera_fov_manager.h"
#include "race/camera/cutscene/cut_scene_start_race_controller.h"
#include "race/vehicle/vehicle_slots.h"
#include "tests/race/camera/camera_test.h"
#include "tests/support/allocation_counter.h"

namespace race {
namespace {

using testing::HasSubstr;

TEST(ZoomFormats, PicksTheRequestThatTheCameraFollows) {
    using enum CamModeType;
    constexpr auto In = CamModeState::In;
    constexpr auto Out = CamModeState::Out;
    using L = ListCamFormat;
    // Usually the latest zoom-out wins, but Meteor holds against a later Fiction. Booster requests
    // are counted, so two adds and one removal stay Out, while a single removal ends Nitro however
    // often it was added. Removing a request that was never added does no harm to a later one.
    const struct {
        std::vector<void (L::*)()> Calls;
        CamModeType Type;
        CamModeState State;
    } cases[] = {
        {{&L::AddBoosterZoomOut, &L::AddNitroZoomOut}, Nitro, Out},
        {{&L::AddNitroZoomOut, &L::AddBlinkZoomOut}, Blink, Out},
        {{&L::AddMeteorZoomOut, &L::AddFictionZoomOut}, Meteor, Out},
        {{&L::AddNitroZoomOut, &L::AddNitroZoomOut, &L::RemoveNitroZoomOut}, Nitro, In},
        {{&L::AddBoosterZoomOut, &L::AddBoosterZoomOut, &L::RemoveBoosterZoomOut}, Booster, Out},
        {{&L::RemoveNitroZoomOut, &L::AddBoosterZoomOut}, Booster, Out},
        {{&L::RemoveBoosterZoomOut, &L::RemoveNitroZoomOut}, Booster, In},
        {{&L::RemoveNitroZoomOut, &L::RemoveMeteorZoomOut}, Meteor, In},
    };
    // Taken by reference, because the failure message works out the row number from the element's
    // address.
    for (const auto& each : cases) {
        ListCamFormat formats;
        for (const auto call : each.Calls) (formats.*call)();
        // Asked three times because reading the value must not use the request up.
        for (int query = 0; query < 3; ++query)
            EXPECT_TRUE(formats.GetValue().Is(each.Type, each.State)) << &each - cases;
    }
}

class DrivingCamera : public CameraTest {
protected:
    DrivingCamera() {
        LoadObjects("{use: race/Cameras}");
        HandOverCar();
    }
};

TEST_F(DrivingCamera, KeepsTheCarLowInTheMiddleWhereverItHeads) {
    Car->GetTransform()->SetPositionAndRotation({300, 20, -50}, Euler(0, 120, 0));
    RunSeconds(2);
    const Vector3 seen = Camera::Main()->WorldToViewportPoint({300, 20, -50});
    EXPECT_NEAR(seen.x, 0.5f, 0.01f);
    // The viewport runs from 0 to 1, so the car sits between 0.24 and 0.40 of the height, and in
    // the middle across.
    EXPECT_NEAR(seen.y, 0.32f, 0.08f);

    // Counting starts after the camera has had two seconds to settle, so only the steady work of a
    // frame is held to zero allocations.
    const test::AllocationCounter counter;
    RunFrames(5);
    EXPECT_EQ(counter.Allocations(), 0);
}

TEST_F(DrivingCamera, WidensWithSpeedAndNitroAndEasesBack) {
    const auto vs = Named<RacerCameraVS>("High");
    // 50 metres per second is 180 kilometres per hour (50 × 3.6), the unit in which EvaluateFov
    // takes the speed.
    Car->Machine->MovementSpeed = 50;
    RunSeconds(3);
    EXPECT_NEAR(Lens(), vs->EvaluateFov(180), 0.01f);

    RacerCamera::Ins()->CamChangeSetting = {{CamModeType::Nitro, CamModeState::Out, 2, 1}};
    Global<VehicleSlots>().OnSpeedZoom.Raise(SpeedZoom::Nitro, true);
    RunSeconds(3);
    // Nitro opens the lens to its maximum although the speed is unchanged; once it ends, the value
    // for 180 applies again.
    EXPECT_NEAR(Lens(), vs->maxFov, 0.01f);
    Global<VehicleSlots>().OnSpeedZoom.Raise(SpeedZoom::Nitro, false);
    RunSeconds(3);
    EXPECT_NEAR(Lens(), vs->EvaluateFov(180), 0.01f);

    Car->OnStartBlink.Raise();
    EXPECT_TRUE(CameraFovManager::Instance()->CalculateCamData().Is(CamModeType::Blink, CamModeState::Out));
    RunSeconds(0.2);
    // A blink has no closing event here: its zoom turns to In by itself within 0.2 seconds.
    EXPECT_TRUE(CameraFovManager::Instance()->CalculateCamData().Is(CamModeType::Blink, CamModeState::In));
}

TEST_F(DrivingCamera, FollowsTheSettingAndTheKey) {
    // 7 is no mode of its own and leads to the High camera. Setting the variable is followed by
    // SwitchCam, which tells the cameras to read it.
    for (const auto& [mode, name] : {std::pair{1, "Low"}, {7, "High"}}) {
        Content::Load<IntegerVariable>("CameraMode")->SetValue(mode);
        ChannelCenter::Invoke(Channels::SwitchCam);
        RunFrames();
        EXPECT_THAT(Live(), HasSubstr(name));
    }
    // The loop ended on High, so the key moves on to Low.
    Input::PostKeyDown(Key::V);
    RunFrames();
    EXPECT_THAT(Live(), HasSubstr("Low"));
    RacerCamera::Ins()->ChangeRotateCamera();
    RunFrames();
    EXPECT_THAT(Live(), HasSubstr("Car/Circling"));
}

TEST_F(DrivingCamera, SinksForTheFictionSkillAndRisesAfterIt) {
    const float height = Eye().y;
    Car->UsingFictionSkill = true;
    RunSeconds(2.5);
    EXPECT_NEAR(Eye().y, height - RacerCamera::Ins()->OffsetFictionMax, 0.01f);
    Car->UsingFictionSkill = false;
    Car->StartDisableFictionSkill = true;
    RunSeconds(2.5);
    EXPECT_NEAR(Eye().y, height, 0.01f);
    // The test only sets this flag; it is cleared once the camera has risen again.
    EXPECT_FALSE(Car->StartDisableFictionSkill);
}

TEST_F(DrivingCamera, TakesOverOnceWhenTheCutSceneEndsOrIsSkipped) {
    int finishes = 0;
    ChannelCenter::AddListener("FinishCutScene", [&] { ++finishes; });
    const auto cutScene = Named<CutSceneStartRaceController>("StartCutScene");
    // The first pass lets the cut scene end by itself and then taps, which must not finish it
    // again. The second taps after half a second, while no finish has been reported yet.
    for (const bool skips : {false, true}) {
        finishes = 0;
        cutScene->Init(Car->GetTransform(), Car);
        cutScene->StartCutscene();
        RunSeconds(skips ? 0.5 : 5);
        EXPECT_EQ(finishes, skips ? 0 : 1);
        for (int tap = 0; tap < 2; ++tap) {
            Input::PostPointerDown({9, 9});
            Input::PostPointerUp({9, 9});
            RunFrames(2);
        }
        EXPECT_THAT(Live(), HasSubstr("High"));
        // Long enough for the skipped cut scene to have reached its natural end, which must not
        // count as a second finish.
        RunSeconds(5);
        EXPECT_EQ(finishes, 1);
    }
}

}  // namespace
}  // namespace race
