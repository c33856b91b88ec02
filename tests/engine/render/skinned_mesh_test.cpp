/*
 * Poses skinned meshes through their bones and checks where corners and bounds end up, for a skin
 * read from a file and for one made by a recipe. Bones are turned through their transforms, and
 * the renderer is baked or asked for its bounds afterwards, without a frame in between. Two
 * further tests check that a waving flag runs without allocating and that textures are packed into
 * one picture.
 */
#include "engine/animation/animation_clip.h"
#include "engine/math/rotation.h"
#include "engine/render/skinned_mesh_renderer.h"
#include "spare/engine/render/texture_packing.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/content/render_test.h"

namespace engine {
namespace {

class SkinnedMeshes : public test::RenderTest {
protected:
    // Bake gives positions in the renderer's own space, so the transform is applied to compare
    // them with points in the world.
    static Vector3 Corner(Weak<SkinnedMeshRenderer> renderer, int vertex) {
        MeshData posed;
        renderer->Bake(posed);
        return renderer->GetTransform()->TransformPoint(posed.Vertices.at(vertex).Position);
    }
};

MATCHER_P(IsNear, expected, "") {
    *result_listener << fmt::format("which is ({}, {}, {})", arg.x, arg.y, arg.z);
    return Distance(arg, expected) < 1e-3f;
}

// The gallery's flag flies 1.2 m along the file's x, which is our -x, on three bones of 0.4 m.
TEST_F(SkinnedMeshes, AFileBringsItsSkinAndItsClip) {
    Scenes::Load("SkinGallery");
    const auto cloth = Named<SkinnedMeshRenderer>("Flag");
    const Vector3 pole = Named<Transform>("Flag")->Position();
    EXPECT_THAT(Corner(cloth, 12), IsNear(pole + Vector3(-1.2f, 0, 0)));

    Named<Transform>("Far")->SetLocalRotation(Euler(0, 0, 90));
    // The last bone starts 0.8 along the flag. A quarter turn about z swings its 0.4 from -x to
    // -y, which puts the corner at (-0.8, -0.4).
    EXPECT_THAT(Corner(cloth, 12), IsNear(pole + Vector3(-0.8f, -0.4f, 0)));
    EXPECT_THAT(Corner(cloth, 0), IsNear(pole));
    // The bounds have to follow the bones. The point is a hair inside the corner, so rounding at
    // the edge can't decide the result.
    EXPECT_TRUE(cloth->WorldBounds().Contains(pole + Vector3(-0.8f, -0.39f, 0)));

    const auto wave = Content::Load<AnimationClip>("drawing/flag[Wave]");
    EXPECT_TRUE(wave->IsLooping());
    EXPECT_FLOAT_EQ(wave->Length(), 1.2f);
    AddAssets("flag_on_the_move: {use: 'drawing/flag[Wave]', AnimationClip: {travel: [0, 0, 2]}}");
    const auto moving = Content::Load<AnimationClip>("flag_on_the_move");
    EXPECT_EQ(moving->Travel(), Vector3(0, 0, 2));
    EXPECT_EQ(moving->Tracks().size(), 3U);
    // A quarter of the 1.2 second loop.
    RunSeconds(0.3);  // The first bone is now at its furthest, 14 degrees to the file's left.
    EXPECT_LT(Angle(Named<Transform>("Near")->LocalRotation(), Euler(0, -14, 0)), 1);
}

TEST_F(SkinnedMeshes, ARecipeBendsALimbRoundItsJoint) {
    AddContent({{"test.models.yaml", R"(
limb:
  parts:
    - {name: Upper, position: [0, 2, 0], parts: [{name: Lower, position: [0, -1, 0]}]}
    - {name: Flesh, parts: [{box: [0.2, 2, 0.2], position: [0, 1, 0], bones: [Upper, Lower], bend: 0.1}]}
)"}});
    LoadObjects("{name: Limb, model: limb, position: [5, 0, 0]}");
    const auto flesh = Named<SkinnedMeshRenderer>("Flesh");
    const auto lowest = [&] { return flesh->WorldBounds().Min().y; };
    EXPECT_NEAR(lowest(), 0, 1e-3f);

    Named<Transform>("Lower")->SetLocalRotation(Euler(90, 0, 0));
    // The joint is at y 2 - 1 = 1. With the lower half turned to point along -z, the lowest part
    // is its underside, half the thickness of 0.2 below the joint: 0.9. Its end, one unit long,
    // reaches z -1.
    EXPECT_NEAR(lowest(), 0.9f, 1e-3f);
    EXPECT_NEAR(flesh->WorldBounds().Min().z, -1, 1e-3f);
}

TEST_F(SkinnedMeshes, AWavingFlagIsSeenAndCostsNoMemory) {
    Scenes::Load("SkinGallery");
    Draw("skin_gallery");
    // What the first frames set up for later ones isn't counted.
    RunFrames(3);
    const test::AllocationCounter allocations;
    RunFrames(5);
    EXPECT_EQ(allocations.Allocations(), 0U);
}

TEST_F(SkinnedMeshes, TexturesArePackedSideBySideAndShrinkUntilTheyFit) {
    const auto plain = [](int side, PackedColor color) {
        Picture picture(side, side);
        for (int pixel = 0; pixel < side * side; ++pixel) picture.Set(pixel % side, pixel / side, color);
        return Texture::Create(std::move(picture));
    };
    const std::vector<Weak<Texture>> textures{plain(64, {255, 0, 0}), plain(64, {0, 255, 0}), plain(16, {0, 0, 255})};
    // One 64 by 64 texture would already fill the 64 wide whole, so the three can only fit side by
    // side after shrinking.
    const PackedTextures packed = PackTextures(textures, 64, 2);
    ASSERT_EQ(packed.Whole->Width(), 64);
    const PackedColor colors[] = {{255, 0, 0}, {0, 255, 0}, {0, 0, 255}};
    for (int index = 0; index < 3; ++index) {
        // Areas are fractions of the whole; times 64 they become pixels.
        const Vector2 middle = packed.Areas[index].Center() * 64.0f;
        EXPECT_EQ(packed.Whole->Pixels().At(middle.x, middle.y), colors[index]);
        for (int other = 0; other < index; ++other) EXPECT_FALSE(packed.Areas[index].Overlaps(packed.Areas[other]));
    }
}

}  // namespace
}  // namespace engine
