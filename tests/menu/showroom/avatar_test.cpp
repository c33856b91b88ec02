#include "common/events/channels.h"
#include "engine/audio/sound_output.h"
#include "engine/math/rotation.h"
#include "engine/platform/files.h"
#include "engine/platform/input.h"
#include "engine/platform/screen.h"
#include "engine/platform/screen_orientation.h"
#include "engine/scene/instantiate.h"
#include "menu/showroom/avatar/character_move.h"
#include "menu/showroom/avatar/mesh_mergers.h"
#include "menu/showroom/avatar/showroom_input.h"
#include "spare/menu/showroom/avatar/skinned_mesh_merger_with_material.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/built_bundles.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

/// The avatar stands at the origin and faces a wall, whose near side is at z = 11.5. The camera is behind it.
class Avatar : public test::WithRoot<test::GuiTest> {
protected:
    void SetUp() override {
        WithRoot::SetUp();
        test::MountBuiltBundles();
        ShowScene("AvatarGallery");
        Figure = Instantiate(Content::Load<ShowRoom_CharacterModel>("HarleyGirl"));
        Named<ShowRoom_CharacterController>("Avatar")->SetCharacter(Figure);
        ShowScene("AvatarControlsGallery");
    }

    /// Holds the stick that far from its middle, as a share of its radius.
    void Steer(Vector2 direction) {
        const Vector2 middle = AreaOf("Ring").Center();
        Press(middle);
        MoveTo(middle + Normalized(direction) * 20.0f);
        MoveTo(middle + direction * 132.0f);
    }
    Vector3 Place() const { return Figure->GetTransform()->Position(); }
    static Vector3 Eye() { return Named<Transform>("Viewer/Camera")->Position(); }
    static CharacterMovementState State() { return Named<ICharacterMoveable>("Avatar")->CurrentMoveState; }

    Weak<ShowRoom_CharacterModel> Figure;
};

TEST_F(Avatar, WalksRunsAndIsStoppedByAWallThatTheCameraDoesNotPass) {
    Draw("avatar_idle");
    Steer({0, 0.4f});
    RunSeconds(1);
    EXPECT_EQ(State(), CharacterMovementState::Walking);
    const float start = Place().z;
    RunSeconds(1);
    EXPECT_NEAR(Place().z - start, 2.5f, 0.1f);
    Draw("avatar_walk");
    const test::AllocationCounter allocations;
    RunFrames(10);
    EXPECT_EQ(allocations.Allocations(), 0U);

    MoveTo(AreaOf("Ring").Center() + Vector2(0, 160));
    RunSeconds(0.7);
    EXPECT_EQ(State(), CharacterMovementState::Sprinting);
    EXPECT_NEAR(Figure->CharacterController->Velocity().z, 5, 0.1f);
    Draw("avatar_run");
    RunSeconds(3);
    EXPECT_GT(Place().z, 10.4f);
    EXPECT_LT(Place().z, 11.3f);

    // Turned round, the avatar has the wall behind it, and so has the camera.
    Release({0, 0});
    RunSeconds(0.5);
    Steer({0, -0.4f});
    RunSeconds(2.5);
    Release({0, 0});
    for (int frame = 0; frame < 60; ++frame) {
        RunFrames();
        EXPECT_LT(Eye().z, 11.5f);
    }
    Draw("avatar_wall");
    EXPECT_EQ(State(), CharacterMovementState::Idling);
}

TEST_F(Avatar, ASignTurnsToItsTarget) {
    RunSeconds(3);
    const auto sign = Named<Transform>("Sign");
    EXPECT_GT(Dot(sign->Forward(), Normalized(Eye() - sign->Position())), 0.999f);
}

TEST_F(Avatar, TheCameraTurnsByDragsAndZoomsByWheelPinchAndSlider) {
    const Vector3 before = Eye();
    Drag(Vector2(800, 900), Vector2(500, 900));
    EXPECT_GT(Distance(Eye(), before), 0.5f);

    const auto distance = [&] { return Distance(Eye(), Place()); };
    RunSeconds(3);
    const float far = distance();
    Input::PostScroll({500, 900}, {0, 5});
    RunFrames(3);
    EXPECT_LT(distance(), far - 1);
    Input::PostScroll({500, 900}, {0, -20});
    RunFrames(3);
    EXPECT_NEAR(distance(), far, 0.1f);

    Press({600, 1000}, 1);
    Press({700, 1000}, 2);
    MoveTo({900, 1000}, 2);
    RunFrames(20);
    EXPECT_LT(distance(), far - 1);
}

TEST_F(Avatar, ALyingScreenHasAViewOfItsOwnAndACameraThatOnlyTheSecondThumbTurns) {
    const auto turn = [&](ScreenOrientation orientation) {
        Screen::RequestOrientation(orientation);
        ChannelCenter::Invoke(Channels::OnChangeShowRoomScreenOrientation);
        RunFrames(3);
    };
    const auto yawAfterWalkingRight = [&] {
        Steer({0.8f, 0.2f});
        RunSeconds(1.5);
        Release({0, 0});
        return Named<Transform>("Viewer/Camera")->EulerAngles().y;
    };
    EXPECT_GT(yawAfterWalkingRight(), 20);

    Named<Slider>("Zoom")->SetValue(0.8f);
    turn(ScreenOrientation::LandscapeLeft);
    EXPECT_EQ(Named<Slider>("Zoom")->Value(), 0);
    EXPECT_EQ(Screen::Size(), Vector2(1920, 1080));
    EXPECT_EQ(Named<Camera>("Viewer/Camera")->FieldOfView, 46);
    const float yaw = Named<Transform>("Viewer/Camera")->EulerAngles().y;
    Draw("avatar_landscape");
    EXPECT_NEAR(yawAfterWalkingRight(), yaw, 1);

    turn(ScreenOrientation::Portrait);
    EXPECT_EQ(Named<Camera>("Viewer/Camera")->FieldOfView, 58);
}

TEST_F(Avatar, ItsStepsAreHeard) {
    SoundOutput::OpenLoopback();
    const auto loudest = [&](double seconds) {
        float peak = 0;
        for (double time = 0; time < seconds; time += FrameSeconds) {
            RunFrames();
            for (const float sample : SoundOutput::Record(FrameSeconds)) peak = std::max(peak, std::abs(sample));
        }
        return peak;
    };
    EXPECT_LT(loudest(1), 0.001f);
    Steer({0, 0.4f});
    EXPECT_GT(loudest(1), 0.03f);
}

TEST_F(Avatar, ShowsTheChosenFigureAndIsDrawnAsOneMesh) {
    EXPECT_TRUE(Named("Man")->IsActiveInHierarchy());
    EXPECT_FALSE(Named("Woman")->IsActiveInHierarchy());
    EXPECT_FALSE(Named<SkinnedMeshRenderer>("Man/Jacket")->IsEnabled());
    EXPECT_GT(Named<SkinnedMeshRenderer>("Man")->SharedMesh()->VertexCount(), 1000);
}

/// A man whose parts are drawn one by one, for a merger to join.
class MergedFigure : public test::ContentTest {
protected:
    MergedFigure() {
        AddContent(
            {{"figures.models.yaml", Files::ReadText("content/menu/showroom/showroom.bundle/figures.models.yaml")}});
    }

    /// Where each of the two draws its vertices, the parts in their order.
    static void ExpectAlike(Weak<SceneObject> parts, Weak<SkinnedMeshRenderer> merged) {
        std::vector<Vector3> expected;
        for (const char* name : {"Face", "Jacket", "Trousers"}) {
            Append(expected, parts->FindChild(name)->Find<SkinnedMeshRenderer>());
        }
        std::vector<Vector3> actual;
        Append(actual, merged);
        ASSERT_EQ(actual.size(), expected.size());
        for (std::size_t vertex = 0; vertex < actual.size(); ++vertex) {
            ASSERT_LT(Distance(actual[vertex], expected[vertex]), 1e-3f) << vertex;
        }
    }

private:
    static void Append(std::vector<Vector3>& points, Weak<SkinnedMeshRenderer> renderer) {
        MeshData posed;
        renderer->Bake(posed);
        for (const Vertex& vertex : posed.Vertices) {
            points.push_back(renderer->GetTransform()->TransformPoint(vertex.Position));
        }
    }
};

TEST_F(MergedFigure, MovesLikeItsParts) {
    const auto figure = LoadObjects(R"(
name: Man
position: [3, 0, 1]
rotation: [0, 40, 0]
model: figures/man
SkinneMeshMerger: {combineOnStart: true, rootBone: Hips, skinnedMeshRenderers: [Face, Jacket, Trousers]}
SkinnedMeshMergerWithMaterial: {meshesToMerge: [Face, Jacket, Trousers], keepOriginals: true}
)");
    RunFrames(2);
    for (const char* bone : {"Thigh_L", "Shin_L", "Elbow_R", "Head"}) {
        Named<Transform>(bone)->SetLocalRotation(Euler(-40, 10, 0));
    }
    figure->GetTransform()->Translate({0, 1, 0});
    ExpectAlike(figure, figure->Find<SkinnedMeshRenderer>());
    ExpectAlike(figure, Named<SkinnedMeshRenderer>("MergedCharacter"));
}

TEST_F(MergedFigure, AMissingPartIsLeftOutAndMergingAgainKeepsTheMesh) {
    const auto merger = LoadObjects(R"(
name: Man
model: figures/man
SkinneMeshMerger: {combineOnStart: true, rootBone: Hips, skinnedMeshRenderers: [Face, Jacket, Trousers]}
)")
                            ->Find<SkinneMeshMerger>();
    RunFrames();
    const auto whole = merger->Find<SkinnedMeshRenderer>()->SharedMesh();
    const int vertices = whole->VertexCount();
    DestroyNow(Named("Jacket"));
    merger->CombineMeshes();
    EXPECT_EQ(merger->Find<SkinnedMeshRenderer>()->SharedMesh(), whole);
    EXPECT_LT(whole->VertexCount(), vertices);
    EXPECT_GT(whole->VertexCount(), 100);
}

using FigurePictures = test::RenderTest;

TEST_F(FigurePictures, FlagsKeepTheirTextures) {
    Scenes::Load("MergerGallery");
    Draw("mergers");
    EXPECT_FALSE(Scenes::FindByName("Upper/Cloth", Inactive::Include));
    // The upper right quarter of the upper one is green.
    const PackedColor pixel = PixelOver({-0.45f, 2.6f, 0});
    EXPECT_GT(pixel.g, 150);
    EXPECT_LT(pixel.r + pixel.b, 60);
}

TEST_F(FigurePictures, TheTwoFiguresStandSideBySide) {
    test::MountBuiltBundles();
    Scenes::Load("FigureGallery");
    Instantiate(Content::Load<SceneObject>("HarleyGirl"));
    for (const auto& [name, x] : {std::pair("Man", 0.34f), {"Woman", -0.34f}}) {
        Named(name)->SetActive(true);
        Named<Transform>(name)->SetPosition({x, 0, 0});
    }
    RunFrames(3);
    Draw("figures");
    // The stripe of his jacket and the side of hers are both white.
    for (const Vector3& chest : {Vector3(0.39f, 1.23f, 0.14f), Vector3(-0.39f, 1.2f, 0.12f)}) {
        const PackedColor pixel = PixelOver(chest);
        EXPECT_GT(std::min({pixel.r, pixel.g, pixel.b}), 150);
    }
}

}  // namespace
}  // namespace menu
