/*
 * Loads small camera rigs from text and checks where the real camera ends up as the brain chooses,
 * blends and shakes virtual ones. Tests change priorities or objects, run frames so that the brain
 * can react, then read the main camera's position. The last test plays a whole timeline and
 * listens to its signals.
 */
#include "engine/cameras/camera_brain.h"
#include "engine/cameras/impulse_source.h"
#include "engine/cameras/timeline.h"
#include "engine/render/camera.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/content/render_test.h"

namespace engine {
namespace {

class VirtualCameras : public test::RenderTest {
protected:
    // The real camera and its brain come first, and the objects are pasted into the same list, so
    // pass them separated by commas and without brackets. The linear ease makes half the blend
    // time half the way.
    static void LoadRig(const std::string& objects) {
        LoadObjects("[{name: Real, tag: MainCamera, Camera: {}, CameraBrain: {BlendEase: Linear}}, " + objects + "]");
    }
    static Vector3 Eye() { return Camera::Main()->GetTransform()->Position(); }
    static std::string Live() { return CameraBrain::Active()->LiveCamera()->Name(); }
};

TEST_F(VirtualCameras, TheHighestPriorityIsShownAndTheLatestWinsATie) {
    LoadRig("{name: A, VirtualCamera: {}}, {name: B, VirtualCamera: {}}, {name: C, VirtualCamera: {priority: 5}}");
    RunFrames();
    EXPECT_EQ(Live(), "B");
    // At 5 it lost to the default priority; at 10 it is shown.
    Named<VirtualCamera>("C")->SetPriority(10);
    RunFrames();
    EXPECT_EQ(Live(), "C");
    DestroyNow(Named("C"));
    Named("B")->SetActive(false);
    RunFrames();
    EXPECT_EQ(Live(), "A");
}

TEST_F(VirtualCameras, ABlendThatIsInterruptedDoesNotJump) {
    LoadRig(
        "{name: A, VirtualCamera: {}}, {name: B, position: [10, 0, 0], VirtualCamera: {priority: 0, FieldOfView: 80}}");
    RunFrames();
    Named<VirtualCamera>("B")->SetPriority(20);
    RunSeconds(0.5);
    EXPECT_NEAR(Eye().x, 5, 0.01f);
    EXPECT_NEAR(Camera::Main()->FieldOfView, 70, 0.01f);
    // Interrupts half way. The new blend must start from the view at 5, not from B at 10, so one
    // frame later the camera has hardly moved.
    Named<VirtualCamera>("B")->SetPriority(0);
    RunFrames();
    EXPECT_NEAR(Eye().x, 5, 0.2f);
    RunSeconds(1.1);
    EXPECT_EQ(Eye().x, 0);
    EXPECT_FALSE(CameraBrain::Active()->IsBlending());
}

TEST_F(VirtualCameras, AFollowerStartsInPlaceAndThenLags) {
    LoadRig(
        "{name: Car, rotation: [30, 90, 0]}, {name: A, VirtualCamera: {Follow: Car, LookAt: Car}, CameraFollow: {Lag: "
        "1}}");
    RunFrames();
    // Ten units behind the car's heading of 90 degrees and level with it: its pitch of 30 is
    // ignored.
    EXPECT_LT(Distance(Eye(), {-10, 0, 0}), 0.001f);
    Named<Transform>("Car")->Translate({0, 10, 0});
    RunSeconds(1);
    // With a lag of 1 s, one second closes all but 1/e of the gap: 10 * (1 - 0.368) = 6.32.
    EXPECT_NEAR(Eye().y, 6.32f, 0.01f);
    EXPECT_NEAR(Camera::Main()->WorldToViewportPoint({0, 10, 0}).y, 0.5f, 0.001f);
}

TEST_F(VirtualCameras, AnImpulseFadesWithDistanceAndTime) {
    LoadRig("{name: A, VirtualCamera: {}, ImpulseSource: {Amplitude: 1, Frequency: 0.5, Duration: 1}}");
    Named<ImpulseSource>("A")->GenerateAt({0, 0, 50}, {8, 0, 0});
    RunSeconds(0.5);
    // Half a second at 0.5 Hz is a quarter of a wave. Distance and elapsed time have cut the push
    // of 8 down to 1, and once the duration is over the offset is exactly zero.
    EXPECT_NEAR(Eye().x, 1, 0.001f);
    RunSeconds(0.6);
    EXPECT_EQ(Eye(), Vector3());
}

TEST_F(VirtualCameras, ATimelinePlaysItsShotsAndSignalsThenGivesTheCameraBack) {
    Scenes::Load("VirtualCameraGallery");
    const auto show = Named<Timeline>("Show");
    std::string heard;
    show->Signals[0].Raise += [&] { heard += Live(); };
    show->OnFinished += [&] { heard += " end"; };

    RunFrames();
    EXPECT_LT(Distance(Eye(), {-6, 1, 7}), 0.2f);
    RunSeconds(1.9);
    Draw("dolly_shot");
    EXPECT_LT(Distance(Eye(), {6, 3, 4}), 0.7f);
    RunSeconds(3.5);
    Draw("group_shot");
    for (const Vector3& edge : {Vector3(-2, 0, 0), Vector3(7, 0, 9)}) {
        // Within 0.5 of the middle means anywhere from 0 to 1, so both edges of the group are in
        // view.
        EXPECT_THAT(Camera::Main()->WorldToViewportPoint(edge).x, testing::FloatNear(0.5f, 0.5f));
    }
    RunSeconds(2);
    EXPECT_EQ(heard, "Chasing end");
    EXPECT_EQ(Live(), "Chasing");

    const Vector3 before = Eye();
    const test::AllocationCounter counter;
    RunFrames(5);
    EXPECT_EQ(counter.Allocations(), 0);
    EXPECT_NE(Eye(), before) << "its noise shakes it";

    // A show stopped at once must raise neither its signal nor its finish, even after the time it
    // would have taken.
    show->Play();
    show->Stop();
    RunSeconds(7);
    EXPECT_EQ(heard, "Chasing end");
}

}  // namespace
}  // namespace engine
