/*
 * Loads the CommonGallery scene, lets frames or seconds pass, and reads the outcome from objects
 * looked up by name. The fixture loads the scene before a test body starts, so what a test sets up
 * before its first frame is in place when the components first run. Many outcomes show as lamps,
 * objects whose active flag stands for a condition met or a response fired. How many frames pass
 * between an action and its check is part of what is tested: where none is run, the effect has to
 * be immediate.
 */
#include "common/components/composite_behaviours.h"
#include "common/loading/game_setting_loader.h"
#include "common/rendering/render_cameras.h"
#include "common/variables/variable_object.h"
#include "engine/audio/audio_listener.h"
#include "engine/physics/rigidbody.h"
#include "engine/platform/desktop.h"
#include "engine/platform/input.h"
#include "engine/render/primitives.h"
#include "spare/common/components/poly_behaviour.h"
#include "spare/common/events/animator_event_observer.h"
#include "spare/common/feedback/group_condition.h"
#include "spare/common/gui/bake_emote_pose.h"
#include "spare/common/gui/ui_pointer_checker.h"
#include "spare/common/rendering/mesh_merger.h"
#include "spare/common/rendering/shader_globals.h"
#include "tests/support/content/content_test.h"

namespace common {
namespace {

struct CommonGalleryTest : test::ContentTest {
    CommonGalleryTest() { Scenes::Load("CommonGallery"); }

    // Appends "Lamp" to the name, so IsLit("Flag") reads the object FlagLamp. Only the lamp's own
    // active flag counts, not that of its parents.
    static bool IsLit(const std::string& lamp) { return Named(lamp + "Lamp")->IsActiveSelf(); }
};

TEST_F(CommonGalleryTest, TheSequencePlaysThroughAndTheSceneReloadsCleanly) {
    // The second pass expects the same timings as the first, so state kept across the reload would
    // show up here.
    for (int load = 0; load < 2; ++load) {
        RunFrames(2);
        EXPECT_FALSE(IsLit("Switched"));
        RunFrames();
        EXPECT_TRUE(IsLit("Switched") && IsLit("Enabled"));
        EXPECT_FALSE(IsLit("Asset"));

        RunSeconds(1);
        EXPECT_EQ(Scenes::Active()->Name(), "CommonAnnex");
        EXPECT_TRUE(IsLit("Asset") && IsLit("Either") && IsLit("Channel"));
        EXPECT_NEAR(Named<Transform>("Runner")->Position().x, 2, 0.05);
        EXPECT_NEAR(Named<Rigidbody>("Ball")->Velocity().z, 3, 0.01);
        // The reading is a little over 1 because the timer also counted frames that ran before the
        // one-second stretch.
        EXPECT_NEAR(Named<PolyBehaviour>("Loops")->Behaviours[0].As<Counter>()->Timer, 1.05, 0.01);
        EXPECT_TRUE(Desktop::IsScreenKeptAwake() && ShaderPrewarmer::Instance()->preWarmDone);

        Scenes::Load("CommonGallery");
        // Checked without running a frame, so the screen has to be released by the scene change
        // itself.
        EXPECT_FALSE(Desktop::IsScreenKeptAwake());
    }
    // The gallery has been loaded three times, once by the fixture and once at the end of each
    // pass, and each load leaves one more "Kept" object behind.
    EXPECT_EQ(Scenes::FindAllByName("Kept").size(), 3U);
}

TEST_F(CommonGalleryTest, TheSettingLoaderHandsItsAssetToTheSlot) {
    Weak<Asset> setting;
    GameSettingLoader::Install().Set([&](Weak<Asset> loaded) { setting = loaded; });
    Content::InstantiateAsync("common/SettingLoader");
    RunFrames(5);
    EXPECT_EQ(setting.As<FloatVariable>()->Value(), 1.5f);
    // The callback writes to the local variable by reference, so it has to be removed before this
    // body ends.
    GameSettingLoader::Install().Clear();
}

TEST_F(CommonGalleryTest, AFailedSceneLoadHoldsUpTheRest) {
    // The scene name is changed before any frame has run, so the sequence picks up the bad name
    // when it gets to its scene load. The Asset lamp, lit after one second in the normal run, then
    // stays dark.
    Content::Load<StringVariable>("common/Annex")->SetValue("Nowhere");
    RunSeconds(1);
    Errors.Expect("Recheck map bundle Nowhere");
    EXPECT_FALSE(IsLit("Asset"));
}

TEST_F(CommonGalleryTest, WatchersFollowWhatTheyWatch) {
    const auto flag = Content::Load<BooleanVariable>("common/Flag");
    Named<GroupCondition>("Listeners")->Conditions += [flag] { return flag->Value(); };
    // Going true, false, true covers both directions of change and shows that a watcher still
    // reacts after its first switch.
    for (const bool value : {true, false, true}) {
        flag->SetValue(value);
        RunFrames();
        EXPECT_EQ(IsLit("Flag"), value);
        EXPECT_EQ(IsLit("Group"), value);
    }

    Named<AnimatorEventObserver>("Listeners")->Raise("Left");
    EXPECT_TRUE(IsLit("HitLeft") && !IsLit("HitRight"));
}

TEST_F(CommonGalleryTest, TheOldestListenerOfTheHighestPriorityHears) {
    const auto hears = [](const char* ear) { return Named<AudioListener>(ear)->IsEnabled(); };
    EXPECT_TRUE(!hears("Ear1") && hears("Ear2") && !hears("Ear3"));
    // The role passes to Ear3 and not to Ear1, again without a frame in between.
    DestroyNow(Named("Ear2"));
    EXPECT_TRUE(!hears("Ear1") && hears("Ear3"));
}

TEST_F(CommonGalleryTest, CamerasReachTheirImagesAndTheirTexturesGoWithThem) {
    RunFrames();
    const auto tagged = Named<Image>("Tagged")->GetTexture(), square = Named<Image>("Square")->GetTexture();
    EXPECT_EQ(tagged, Named<Camera>("TaggedCamera")->Target);
    EXPECT_EQ(tagged->Width(), 1024);
    EXPECT_EQ(square->Width(), 960);
    EXPECT_EQ(Shader::Globals().GetVector("_LightDirection"), Vector4(0, 0.6f, 0.8f, 0));

    // A second camera with the same tag comes and goes at once. The manager must still hand out
    // the first camera's texture, neither replaced by the newcomer nor dropped when it is
    // destroyed.
    DestroyNow(LoadObjects("{Camera: {}, RenderTextureCamera: {Tag: SubCamera3D}}"));
    EXPECT_EQ(RenderCameraManager::Instance()->GetRenderTexture(RenderCameraName::SubCamera3D), tagged);

    Scenes::Load("CommonAnnex");
    RunFrames();
    // The handles do not keep the textures alive: they turn false once the gallery and its cameras
    // are unloaded.
    EXPECT_FALSE(tagged || square);
}

TEST_F(CommonGalleryTest, ThePadIsShadedAndReportsAClick) {
    RunFrames();
    // The shading is a hard split at height zero: vertices above it get full red, the others none.
    for (const auto& vertex : Named<Image>("Pad")->CurrentMesh().Vertices()) {
        EXPECT_EQ(vertex.Tint.r, vertex.Position.y > 0 ? 255 : 0);
    }

    const auto pad = Named<UIPointerChecker>("Pad");
    Input::PostPointerDown({270, 480});
    RunFrames();
    EXPECT_TRUE(pad->IsMouseHeld);
    // Releasing at the point of the press is what makes this a click. Press and release each get a
    // frame of their own, because the held state is checked in between.
    Input::PostPointerUp({270, 480});
    RunFrames();
    EXPECT_TRUE(pad->IsClicked && !pad->IsMouseHeld);
}

TEST_F(CommonGalleryTest, TheDialsPoseIsRecordedAndPutBack) {
    RunFrames();
    const auto pose = Named<BakeEmotePose>("Dial");
    // The parts are gathered before their values are read. Moving and fading the mark afterwards
    // gives SetSkeletonPose something to undo, in both position and alpha.
    pose->GetSkeletonPartsBasedOnRoot();
    pose->GetSkeletonPoseValues();

    const auto mark = Named<RectTransform>("Mark2");
    mark->SetAnchoredPosition({});
    mark->Find<Image>()->SetAlpha(0);
    pose->SetSkeletonPose();
    EXPECT_EQ(mark->AnchoredPosition(), Vector2(100, 0));
    EXPECT_EQ(mark->Find<Image>()->Alpha(), 1);
}

TEST_F(CommonGalleryTest, MergedPartsStayInPlaceAndKeepTheirMaterials) {
    const auto model = Named<MeshMerger>("Model");
    const auto material = [](const char* name) {
        const auto made = Material::Create(Shader::Find("lit"));
        made->SetName(name);
        return made;
    };
    // Only "RedBODY" ends up in the body mesh. "BodyKit" also contains the word, but lands in the
    // other mesh with the glass.
    const auto paint = material("RedBODY"), kit = material("BodyKit"), glass = material("Glass");
    for (const auto& look : {paint, kit, kit, glass}) {
        const auto part = Spawn<MeshRenderer>("Part", model);
        part->SetSharedMesh(PrimitiveMesh(Primitive::Cube));
        part->SetSharedMaterial(look);
    }
    model->GetAllCarMeshFilters();
    model->MergeMeshes();

    const auto body = model->Find<MeshRenderer>(), other = Named<MeshRenderer>("OtherMergedMesh");
    EXPECT_EQ(body->WorldBounds().Center, Vector3(5, 0, 0));
    EXPECT_THAT(other->SharedMaterials(), testing::ElementsAre(kit, glass));
    // A cube has 12 triangles, so 36 indices. The two kit cubes share one submesh of 72 and the
    // glass cube keeps its own 36, in the same order as the materials.
    EXPECT_THAT(other->SharedMesh()->Data().SubMeshes, testing::ElementsAre(testing::SizeIs(72), testing::SizeIs(36)));
    // The source renderers are switched off, not destroyed, so the part can still be found by
    // name.
    EXPECT_FALSE(Named<MeshRenderer>("Part")->IsEnabled());
}

}  // namespace
}  // namespace common
