/*
 * Tests scenery, rendering tools and collision reactions, which have little in common but their
 * use of the car test's world. Some load the effect gallery and look its objects up by name;
 * others build a small scene or asset from text, act on it and let frames run. The last two tests
 * need no world and call plain functions and a container. Several check that what was changed for
 * a while, such as a draw interval, a render scale or a parent, is given back.
 */
#include "engine/content/content.h"
#include "engine/core/errors.h"
#include "engine/math/rotation.h"
#include "engine/physics/rigidbody.h"
#include "engine/platform/files.h"
#include "engine/render/camera.h"
#include "engine/render/device_probe.h"
#include "engine/render/graphics.h"
#include "engine/text/base64.h"
#include "race/effects/rendering/quality.h"
#include "race/effects/rendering/texture_utility.h"
#include "race/effects/scenery/collision_reactions.h"
#include "race/effects/scenery/fireworks.h"
#include "services/user/user_data.h"
#include "spare/race/effects/combat/blink_trail.h"
#include "spare/race/effects/rendering/device_checks.h"
#include "spare/race/effects/rendering/stack_custom.h"
#include "spare/race/effects/scenery/animation_baker.h"
#include "spare/race/effects/scenery/curve_geometry.h"
#include "spare/race/effects/scenery/mesh_particles.h"
#include "spare/race/effects/scenery/position_sync_manager.h"
#include "spare/race/effects/scenery/skinned_mesh_baker.h"
#include "tests/race/support/car_test.h"
#include "tests/support/temporary_folder.h"

namespace race {
namespace {

using SceneryEffects = test::CarTest;

TEST_F(SceneryEffects, TheGalleryRunsAndDrawsAndLeavesEveryFrameDrawn) {
    Scenes::Load("RaceEffectGallery");
    Named<Transform>("Leader")->SetPosition({10, 0, 0});
    Named<Rigidbody>("Sliding")->SetVelocity({9, 0, 0});
    Named<RoadBreaker>("Block")->Interact(nullptr);
    RunSeconds(1.5);
    Graphics::Screenshot();

    // The follower keeps its distance of 1 m from the leader, who was moved to x 10.
    EXPECT_EQ(Named<Transform>("Follower")->Position(), Vector3(11, 0, 0));
    EXPECT_NEAR(Named<Transform>("Point3")->Position().y, 0.05f, 0.001f);
    EXPECT_NEAR(Named<Transform>("Bead2")->Position().y, 3, 0.001f);
    EXPECT_EQ(Named<MeshRenderer>("Hoop")->SharedMesh()->VertexCount(), 50);
    EXPECT_NEAR(Named<Renderer>("Flat")->Overrides().GetColor("_BaseColor").a, 0.7f, 0.01f);
    EXPECT_EQ(Graphics::DrawInterval(), 2);
    // The interval belongs to this object as long as it lives, so destroying it must bring back
    // drawing in every frame.
    DestroyNow(Named("Rates"));
    EXPECT_EQ(Graphics::DrawInterval(), 1);
}

TEST_F(SceneryEffects, TheGallerysToolsDoWhatTheyAreTold) {
    Scenes::Load("RaceEffectGallery");
    const auto wake = Named<LineRenderer>("Wake");
    Named<BlinkTrail>("Wake")->Activate(Named<Transform>("Leader"), Vectors::Up);
    Named<FireWorkLine>("Salute")->PlayAll();
    const auto glow = Content::Load<Material>("fx/glow");
    // The 7 given here comes back below as the particle limit of the arcs.
    Named<ElectricMagnet_Ctrl>("Charged")->Setup(7, glow, glow);
    const auto echo = Named("Echo")->FindInChildren<ParticleSystem>();

    RunSeconds(0.4);
    EXPECT_NEAR(wake->Points.at(1).z, -3, 0.2f);
    // The echo starts late: silent at 0.4 s, playing at 1.1 s.
    EXPECT_FALSE(echo->IsPlaying());
    EXPECT_EQ(Named<ParticleSystem>("Arcs")->MaxParticles, 7);
    // The component has removed itself from one object and stayed on the other, so which of the
    // two keeps it is decided while the scene runs.
    EXPECT_FALSE(Named("OtherChips")->Find<FixGLClear>());
    EXPECT_TRUE(Named("AnyChip")->Find<FixGLClear>());

    RunSeconds(0.7);
    EXPECT_FALSE(wake->IsEnabled());
    EXPECT_TRUE(echo->IsPlaying());
}

TEST_F(SceneryEffects, AFrozenFigureKeepsItsPose) {
    Scenes::Load("RaceEffectGallery");
    const auto baker = Named<SkinnedMeshBaker>("Frozen");
    // Asks for the baked mesh anew on each call, so a later bake is seen. Vertex 12 lies at the
    // end of the figure.
    const auto end = [&] { return baker->GetBakedMesh()->Data().Vertices.at(12).Position; };
    EXPECT_NEAR(end().x, -1.2f, 1e-3f);
    EXPECT_FALSE(Named<SkinnedMeshRenderer>("Frozen")->IsEnabled());

    // Turning the bone by 90 degrees about z carries the end from x -1.2 to y -1.2. The baked mesh
    // must keep the old pose until BakeMesh is called again.
    Named<Transform>("Frozen/Near")->SetLocalRotation(Euler(0, 0, 90));
    EXPECT_NEAR(end().x, -1.2f, 1e-3f);
    baker->BakeMesh();
    EXPECT_NEAR(end().y, -1.2f, 1e-3f);
}

TEST_F(SceneryEffects, ARoadBlockPlaysItsRecordedMotionOnce) {
    Scenes::Load("RaceEffectGallery");
    const auto baker = Named<AnimationBaker>("Block");
    const auto piece = Named<Transform>("Piece");
    baker->StartRecord();
    // One height for each recorded frame, so a height read during playback tells which frame is
    // being shown.
    for (int height = 1; height <= 30; ++height) {
        piece->SetPosition({0, height, 0});
        RunFrames(1);
    }
    baker->StopRecord();

    Named<RoadBreaker>("Block")->Interact(nullptr);
    RunSeconds(0.5);
    EXPECT_NEAR(piece->Position().y, 15, 1);
    RunSeconds(0.6);
    // The first playback is over after 1.1 s. A second one would have the piece at a height of
    // about 6 after 0.2 s, but it has to stay at 30.
    Named<RoadBreaker>("Block")->Interact(nullptr);
    RunSeconds(0.2);
    EXPECT_EQ(piece->Position().y, 30);
}

TEST_F(SceneryEffects, ASplitChildStillFollowsItsParentAndCanBePutBack) {
    LoadObjects("{name: Cart, PositionSync: {}, children: {name: Load, position: [1, 0, 0], PositionSync: {}}}");
    const auto manager = Spawn<PositionSyncManager>();
    manager->Setup();
    manager->Split();
    // The calls build on each other: the pairs are set up, then split, then their data is
    // prepared, and after that the parent may move.
    manager->PrepareDataForJob();
    Named<Transform>("Cart")->SetPosition({10, 0, 0});
    RunFrames(1);
    // Without a parent the load can be moved by the manager alone, which adds its offset of 1 to
    // the cart's 10.
    EXPECT_FALSE(Named("Load")->Parent());
    EXPECT_EQ(Named<Transform>("Load")->Position(), Vector3(11, 0, 0));

    manager->Merge();
    EXPECT_EQ(Named("Load")->Parent(), Named("Cart"));
}

TEST_F(SceneryEffects, TheDeviceIsTheBottleneckAboveAFifthOfTheTime) {
    const auto checker = LoadObjects("{GpuBoundChecker: {}, Camera: {}}")->Find<GpuBoundChecker>();
    for (const auto& [gpuTime, fps, isBound] : {std::tuple{5.0f, 50.0f, true}, {1.0f, 62.5f, false}}) {
        // The first value is in milliseconds and the second in seconds. 5 ms and 15 ms make 20 ms,
        // so 50 frames a second, with the device taking a quarter of the time; 1 ms of 16 is about
        // 6 percent. The 34 frames must also push out those of the row before.
        for (int frame = 0; frame < 34; ++frame) checker->AddFrame(gpuTime, 0.015f);
        EXPECT_NEAR(checker->FPS(), fps, 0.01f);
        EXPECT_EQ(checker->IsGpuBound, isBound);
    }

    // Without a window nothing would need to be drawn, and there would be no time to measure.
    Graphics::SetDrawsWithoutWindow(true);
    RunFrames(3);
    EXPECT_GT(DeviceProbe::GpuFrameTime(), 0u);
}

TEST_F(SceneryEffects, ABakedClipSurvivesPackingAndFalseCountsAreRefused) {
    AddAssets("Clip: {AnimationCacheData: {}}");
    const auto clip = Content::Load<AnimationCacheData>("Clip");
    for (int frame = 0; frame < 10; ++frame)
        clip->AddFrameData({{Vector3(frame * 0.3f, 5, 0)}, {Euler(0, 200 + frame * 9, 0)}});
    clip->CompressData();
    // 8 bytes at the head, 24 for the first frame and 12 for each of the nine after it make 140.
    EXPECT_EQ(clip->CompressedData.size(), 8u + 24 + 12 * 9);
    clip->DecompressData();
    // Frame 9 is at 9 * 0.3 = 2.7. The allowance of 1/1024 for each of the nine steps leaves room
    // for rounding that adds up from frame to frame.
    EXPECT_NEAR(clip->GetFrameData(9).position[0].x, 2.7f, 9 / 1024.0f);
    EXPECT_LT(Angle(clip->GetFrameData(9).rotation[0], Euler(0, 281, 0)), 1);

    const auto sound = clip->CompressedData;
    for (const auto& [offset, value] : {std::pair{0, 11}, {3, 0x7F}, {3, 0x80}, {7, 0x7F}, {4, 0}}) {
        // Each row starts from a good copy and spoils one of the eight leading bytes, so every
        // refusal has a single cause.
        clip->CompressedData = sound;
        clip->CompressedData[offset] = value;
        EXPECT_THROW(clip->DecompressData(), FormatError) << offset;
        // A refused clip must hold no frames at all, not even those of the successful unpacking
        // above.
        EXPECT_EQ(clip->FrameCount(), 0);
    }
}

TEST_F(SceneryEffects, ReactionsScaleWithSpeedAndACombinationKeepsTheLongestDuration) {
    AddAssets(
        "{Return: {PushBackByDistance: {}}, Spin: {RotateByDegree: {}}, Both: {CombineReaction: {reactions: [Return, "
        "Spin]}}}");
    const auto body = LoadObjects("{Rigidbody: {}, BoxCollider: {}}")->Find<Rigidbody>();
    const auto both = Content::Load<CombineReaction>("Both");
    const ContactPoint contact{{1, 0, 0}, Vectors::Left};
    const auto hitAt = [&](float speed) {
        body->SetVelocity({0, 0, speed});
        both->CollisionReact(*body, {.Contacts = {&contact, 1}}, {.Position = {-7, 4, 0}});
    };
    hitAt(150);
    // The push follows the contact's normal to the left, hence the minus. An angular speed of 2 pi
    // is one full turn a second.
    EXPECT_NEAR(body->Velocity().x, -10 / 3.0f, 0.001f);
    EXPECT_NEAR(body->AngularVelocity().y, 2 * Math::Pi, 0.001f);
    hitAt(0);
    EXPECT_EQ(both->Duration(), 3);
}

TEST_F(SceneryEffects, ForceReactionsActAtThePointOfContact) {
    AddAssets("{Push: {PushBack: {}}, Lift: {LiftUpTail: {}}, Turn: {RotateYAxisWithPersistenceVelocity: {}}}");
    const auto hitBy = [&](std::string_view key) {
        const ContactPoint contact{{-1, 0, 2}, Vectors::Back};
        // Every reaction gets a new body, so their effects do not add up. Gravity is off and the
        // collider is a trigger, which leaves the reaction as the one thing that moves it.
        const auto body =
            LoadObjects("{Rigidbody: {mass: 2, gravity: false}, BoxCollider: {trigger: true}}")->Find<Rigidbody>();
        Content::Load<CollisionReaction>(key)->CollisionReact(*body, {.Contacts = {&contact, 1}}, {});
        return body;
    };

    EXPECT_GT(hitBy("Lift")->AngularVelocity().x, 0);  // The nose goes down.
    EXPECT_EQ(hitBy("Turn")->AngularVelocity().y, -10);
    const auto pushed = hitBy("Push");
    RunSeconds(0.1);
    EXPECT_NEAR(pushed->Velocity().z, -5, 0.1f);
}

TEST_F(SceneryEffects, TheDefaultCollisionTuningIsWrittenAsJson) {
    const test::TemporaryFolder folder;
    CollisionDataSetter::SetCollisionData((folder.Path() / "car.json").string());
    const std::string json = Files::ReadText(folder.Path() / "car.json");
    EXPECT_THAT(json, testing::HasSubstr("CarPushAwayMultiplier"));
    EXPECT_THAT(json, testing::Not(testing::HasSubstr("CarRubSlowRatio")));
}

TEST_F(SceneryEffects, PostProcessingComesBackWithTheLastLock) {
    const auto object = LoadObjects("{Camera: {}, PostProcessing: {Profile: ~}, PostProcessingManager: {}}");
    const auto effects = object->Find<PostProcessing>();
    const auto manager = PostProcessingManager::Instance();
    manager->AddLock(object);
    manager->AddLock(effects);
    manager->RemoveLock(object);
    // The object's lock is already gone, so removing it once more must not count against the lock
    // that is still held. A plain counter would reach 0 here and switch the effects on too early.
    manager->RemoveLock(object);
    EXPECT_FALSE(effects->IsEnabled());
    manager->RemoveLock(effects);
    EXPECT_TRUE(effects->IsEnabled());
}

TEST_F(SceneryEffects, ARaceIsDrawnAtTheScaleOfTheSettingAndTheMenuAtItsOwn) {
    for (const auto& [quality, scale] :
         {std::pair{SettingQuality::Low, 0.5f}, {SettingQuality::Medium, 0.85f}, {SettingQuality::High, 1.0f}}) {
        // The setting is made before the manager is loaded, and destroying the manager brings the
        // scale back to 1 before the next row.
        UserData::SetQuality(quality);
        const auto camera = LoadObjects("{RenderScaleManager: {Enable: true}}");
        RunFrames();
        EXPECT_FLOAT_EQ(Graphics::RenderScale(), scale);
        DestroyNow(camera);
        EXPECT_FLOAT_EQ(Graphics::RenderScale(), 1);
    }
}

TEST_F(SceneryEffects, ACamerasPictureComesBackFromBase64AsASprite) {
    const auto camera = LoadObjects("{Camera: {}}")->Find<Camera>();
    const auto shot = TextureUtility::GetScreenShotTexture(*camera, 64, 32, Backdrop::Color, Colors::Red, 1);
    // The picture is taken into a target of its own, which must not stay on the camera afterwards.
    EXPECT_FALSE(camera->Target);
    const auto sprite = TextureUtility::StringToSprite(ToBase64(shot->Pixels().EncodePng()));
    EXPECT_EQ(sprite->Source->Size(), Vector2(64, 32));
    EXPECT_EQ(sprite->Source->Pixels().At(5, 5), PackedColor(255, 0, 0));
}

TEST(SplineJobs, AnOpenSplineJoinsItsInnerPointsAndALoopCloses) {
    const Vector3 points[] = {{0, 0, 0}, {0, 0, 4}, {4, 0, 4}, {4, 0, 0}};
    const auto open = SplineJobs::CalculateSpline(points, 0, false, 3);
    // An open spline runs from the second point to the third, and the outer two only bend it.
    // Halfway, x is (9 * 4 - 4) / 16 = 2 and z is (9 * 4 + 9 * 4) / 16 = 4.5.
    EXPECT_TRUE(Approximately(open.points[0], points[1]));
    EXPECT_TRUE(Approximately(open.points[1], {2, 0, 4.5f}));
    EXPECT_TRUE(Approximately(open.points[2], points[2]));
    EXPECT_TRUE(Approximately(open.normals[1], Vectors::Up));

    const auto loop = SplineJobs::CalculateSpline(points, 0, true, 9);
    EXPECT_TRUE(Approximately(loop.points.front(), points[0]));
    EXPECT_TRUE(Approximately(loop.points.back(), points[0]));
}

TEST(StackCustom, DropsTheOldestWhenFull) {
    StackCustom<char> stack(3);
    for (const char item : {'a', 'b', 'c', 'd'}) stack.Push(item);
    EXPECT_EQ(stack.PeekFirst(), 'b');
    // Shrinking drops from the old end as well, so of b, c and d the newest is left. After it has
    // been popped, the stack is empty and has to throw.
    stack.ChangeSize(1);
    EXPECT_EQ(stack.Pop(), 'd');
    EXPECT_THROW(stack.Pop(), InvalidOperationError);
}

}  // namespace
}  // namespace race
