/*
 * Tries out single camera components on a puppet car: shakes, zoom attachments, target weights,
 * the fixed and orbiting cameras and a cut scene pack. The components are found by name in one
 * gallery scene, triggered directly, and checked after a stretch of time. The last test uses a GUI
 * fixture instead and checks that the camera toggles, the shared variable and the user's setting
 * agree.
 */
#include "engine/gui/controls/toggle.h"
#include "race/camera/camera_fov_manager.h"
#include "race/camera/motion/camera_shake.h"
#include "services/user/user_data.h"
#include "spare/race/camera/cutscene/cut_scene_pack_control.h"
#include "spare/race/camera/cutscene/target_groups.h"
#include "spare/race/camera/finish/camera_start_racing.h"
#include "spare/race/camera/finish/fixed_camera_tool.h"
#include "spare/race/camera/motion/camera_shake_reactor.h"
#include "spare/race/camera/motion/shakers.h"
#include "tests/race/camera/camera_test.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/sample_design.h"

namespace race {
namespace {

class CameraTools : public CameraTest {
protected:
    CameraTools() {
        // The scene has to come first, as HandOverCar needs the RacerCamera in it.
        Scenes::Load("CameraToolGallery");
        HandOverCar();
    }
};

TEST_F(CameraTools, ShakesEndAndLeaveNothingBehind) {
    Named<CameraShake>("Shaken")->Shake();
    EXPECT_EQ(Named<CameraNoise>("Shaken")->AmplitudeGain, 1.2f);
    Named<Shaker>("Hurt")->AddTrauma(5);
    Named<CameraShakeReactor>("Bump")->Interact(Car);
    // The reactor shakes whichever camera is live, so its noise is looked up there and not on the
    // reactor.
    const auto bumped = CameraBrain::Active()->LiveCamera()->Find<CameraNoise>();
    EXPECT_EQ(bumped->AmplitudeGain, 2);
    RunSeconds(0.25);
    EXPECT_GT(Angle(Named<Transform>("Hurt")->Rotation(), NoRotation), 0.2f);

    RunSeconds(1);
    Named<CameraShakeReactor>("Bump")->Interact(Car);
    // The second Interact leaves the gain at 0, where the first raised it to 2 at once: the
    // reactor works a single time.
    EXPECT_EQ(bumped->AmplitudeGain, 0);
    EXPECT_EQ(Named<CameraNoise>("Shaken")->AmplitudeGain, 0);
    EXPECT_LT(Length(Named<Transform>("Hurt")->Position()), 0.001f);
    EXPECT_LT(Angle(Named<Transform>("Hurt")->Rotation(), NoRotation), 0.1f);
}

TEST_F(CameraTools, SmallComponentsDoTheirWork) {
    Named<CameraFovAttachment>("Zoom")->AttachInstance(Car);
    RunFrames(58);
    EXPECT_NEAR(Named<Transform>("Spinner")->EulerAngles().y, 30, 0.1f);
    // Angles are read from 0 to 360, so 330 is a turn of -30.
    EXPECT_NEAR(Named<Transform>("Sails")->EulerAngles().z, 330, 0.1f);
    // The sign faces the camera to within one degree, measured from the point (9, 0, 0).
    EXPECT_LT(Angle(Named<Transform>("Sign")->Forward(), Eye() - Vector3(9, 0, 0)), 1);
    EXPECT_EQ(Camera::Main()->Far, 400);
    EXPECT_EQ(CameraFovManager::Instance()->CalculateCamData().state, CamModeState::Out);
    RunSeconds(1.2);
    // Nothing removes the zoom by hand; it runs out by itself.
    EXPECT_EQ(CameraFovManager::Instance()->CalculateCamData().state, CamModeState::In);
}

TEST_F(CameraTools, ATargetWeighsMoreAsItNearsTheMainOne) {
    const auto rival = MakeCar("Rival")->GetTransform();
    Named<CameraTargetGroupWeight>("Group")->SetTarget(Car->GetTransform(), {rival});
    // The rows share one group, so their order matters. Coming closer, from 20 to 5, doubles the
    // weight from 19.5 to 39, while at 90 the target still has the 19.5 it got at 20. Index 1 is
    // the rival, after the main target.
    for (const auto& [distance, weight] : {std::pair{30.0f, 0.0f}, {5, 39}, {20, 19.5f}, {90, 19.5f}}) {
        rival->SetPosition({distance, 0, 0});
        RunFrames();
        EXPECT_FLOAT_EQ(Named<TargetGroup>("Group")->Targets[1].Weight, weight) << distance;
    }
}

TEST_F(CameraTools, TheFixedToolZoomsFromTheLastPointInRange) {
    FixedCameraTool::Instance()->SetCarTargets(Car);
    Car->GetTransform()->SetPosition({0, 0, 100});
    RunSeconds(1);
    EXPECT_EQ(Eye(), Vector3(20, 0, 100));
    EXPECT_EQ(Lens(), 40);
    Car->GetTransform()->SetPosition({0, 0, 200});
    RunSeconds(1.2);
    EXPECT_EQ(Named<VirtualCamera>("Watcher")->Priority(), 10);
    EXPECT_EQ(Named<VirtualCamera>("Watcher")->FieldOfView, 60);
}

TEST_F(CameraTools, TheOrbitSwingsFromOneSideToTheOther) {
    Named<CameraStartRacing>("Rig")->StartFinishCam(Car);
    Named<CameraStartRacing>("Rig")->CurrentCarFinish(Car, 30);
    RunSeconds(1);
    // The eye circles at a radius of 10 and a height of 2: 10 sin 40° is 6.43 and 10 cos 40° is
    // 7.66. It therefore stands 40 degrees to one side, and two seconds later 40 degrees to the
    // other.
    EXPECT_LT(Distance(Eye(), {6.43f, 2, -7.66f}), 0.01f);
    RunSeconds(2);
    EXPECT_LT(Distance(Eye(), {-6.43f, 2, -7.66f}), 0.01f);
}

TEST_F(CameraTools, TheTutorialPackAttachesAsManyTracksAsItHas) {
    const auto pack = Named<CutScenePackControl>("Pack");
    pack->Init(Car->GetTransform(), {MakeCar("First")->GetTransform(), MakeCar("Second")->GetTransform()});
    pack->StartCutscene();
    // Two rivals are passed in, and the track goes to the first of them.
    EXPECT_EQ(Named("RivalTrack")->Parent()->Name(), "First");
    RunSeconds(2.5);
    // By now the cut scene is over and a driving camera is live again.
    EXPECT_THAT(Live(), testing::HasSubstr("High"));
}

using CameraSwitches = test::GuiTest;

TEST_F(CameraSwitches, KeepTheVariableTheSettingAndEachOtherEqual) {
    test::InstallSampleDesign();
    ShowScene("CameraSwitchGallery");
    // Hidden beforehand, so that finding it active after the tap shows that the change was
    // announced.
    Named("Changed")->SetActive(false);
    const auto mode = Content::Load<IntegerVariable>("CameraMode");

    Tap("Low");
    EXPECT_TRUE(Named<Toggle>("Quick")->IsOn());
    EXPECT_TRUE(Named("Changed")->IsActiveSelf());
    Tap("Third");
    // Low and Quick stand for the same mode, 1, so choosing Third must switch Quick off and free
    // Low to be tapped again.
    EXPECT_FALSE(Named<Toggle>("Quick")->IsOn());
    EXPECT_TRUE(Named<Toggle>("Low")->IsInteractable());
    EXPECT_EQ(mode->Value(), 2);
    Tap("Quick");
    EXPECT_EQ(mode->Value(), 1);
    EXPECT_EQ(UserData::SettingData()->CameraMode, 1);
}

}  // namespace
}  // namespace race
