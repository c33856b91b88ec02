/*
 * Draws quads onto a 64 by 64 screen and compares single pixels with colours worked out by hand,
 * to pin down how materials, shaders, sorting, culling and lighting combine. The fixture sets up
 * the camera; a test then adds quads through content strings, changes a material, an override
 * block or the shader globals, draws, and reads pixels back. A change shows only after another
 * draw, so the order of setting, drawing and checking matters.
 */
#include "engine/render/material.h"

#include "engine/platform/screen.h"
#include "engine/render/lighting.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/primitives.h"
#include "engine/render/render_texture.h"
#include "engine/scene/instantiate.h"
#include "tests/support/content/render_test.h"

namespace engine {
namespace {

using test::IsColor;

class Materials : public test::RenderTest {
protected:
    // An orthographic size of 1 shows x and y from -1 to 1, so one unit is 32 pixels: quads at x
    // -0.5 and 0.5 have their middles at columns 16 and 48.
    Materials() {
        Screen::Resize(64, 64);
        LoadObjects("{tag: MainCamera, Camera: {Behind: Color, OrthographicSize: 1}, position: [0, 0, -10]}");
    }

    static Weak<MeshRenderer> AddQuad(const std::string& material, const std::string& position = "0") {
        return LoadObjects(fmt::format("{{mesh: quad, materials: {}, position: {}}}", material, position))
            ->Find<MeshRenderer>();
    }
};

TEST_F(Materials, ABlockBeatsAnOwnCopyWhichLeavesTheSharedOneAlone) {
    const auto left = AddQuad("unlit", "[-0.5, 0, 0]");
    const auto right = AddQuad("unlit", "[0.5, 0, 0]");
    const auto shared = left->SharedMaterial();
    EXPECT_EQ(shared->GetColor("_Color"), Colors::White) << "the shader's default";
    shared->SetColor("_Color", Colors::Red);
    shared->SetFloat("_Unknown", 3);

    const auto own = right->OwnMaterial();
    EXPECT_EQ(own, right->OwnMaterial());
    EXPECT_EQ(own->Name(), "unlit (Instance)");
    EXPECT_EQ(own->GetColor("_Color"), Colors::Red);
    own->SetColor("_Color", Colors::Green);
    Draw();
    EXPECT_THAT(PixelAt({16, 32}), IsColor(Colors::Red));
    EXPECT_THAT(PixelAt({48, 32}), IsColor(Colors::Green));

    right->Overrides().SetColor("_Color", Colors::Blue);
    Draw();
    EXPECT_THAT(PixelAt({48, 32}), IsColor(Colors::Blue));

    // The own copy dies with the renderer that held it. The clone comes out green and not blue, so
    // it takes over the copy's colour but not the override block.
    Instantiate(right);
    Destroy(right->GetObject());
    RunFrames(2);
    EXPECT_FALSE(own);
    Draw();
    EXPECT_THAT(PixelAt({48, 32}), IsColor(Colors::Green)) << "the clone has a copy of its own";
}

TEST_F(Materials, ASwappedShaderKeepsTheValuesAndReadsGlobals) {
    AddContent({{"washed.shader", R"(
#include "scene.glsl"
#pragma property Color _Color #000000
#pragma property Float _Share 0.5
uniform vec4 _Wash;
#ifdef VERTEX
void main() { PlaceVertex(aPosition); }
#else
void main() { oColor = mix(_Color, _Wash, _Share); }
#endif
)"}});
    const auto material = AddQuad("{shader: unlit, _Color: red}")->SharedMaterial();
    EXPECT_FALSE(material->HasProperty("_Share"));
    material->SetShader(Shader::Find("washed"));
    EXPECT_EQ(material->GetShader()->Name(), "washed");
    // _Wash has no property line in the shader and gets its value from the globals. Half of it
    // mixed with the red kept from before the swap gives (0.5, 0, 0.5); the new shader's default,
    // black, would leave no red.
    Shader::Globals().SetColor("_Wash", Colors::Blue);
    Draw();
    EXPECT_THAT(MiddlePixel(), IsColor({0.5f, 0, 0.5f}));
}

TEST_F(Materials, FaultyShadersAreErrors) {
    AddContent({{"blend.shader", "#pragma blend Wrong"},
                {"include.shader", "#include \"nothing.glsl\""},
                {"code.shader", "void main() { nonsense }"}});
    EXPECT_THROW(Shader::Find("blend"), ContentError);
    EXPECT_THROW(Shader::Find("include"), ContentError);

    // Broken code gets past loading and turns up as a logged error instead of an exception. Two
    // draws must log it once.
    AddQuad("{shader: code}");
    Draw();
    Draw();
    EXPECT_EQ(Errors.Expect("\"code\" does not compile"), 1);
}

TEST_F(Materials, TransparentThingsBlendFromBackToFrontUnlessOrdered) {
    const auto near = AddQuad("{shader: blended, _Color: red, _Alpha: 0.5}", "[0, 0, 1]");
    AddQuad("{shader: blended, _Color: blue, _Alpha: 0.5}", "[0, 0, 2]");
    AddQuad("{shader: additive, _Color: '#00FF0080'}", "[0, 0, 0]");
    AddQuad("{shader: unlit, _Color: black}", "[0, 0, 3]");
    AddQuad("{shader: additive}", "[0, 0, 4]");
    Draw();
    // From the back: black, half blue (0, 0, 0.5), half red over it (0.5, 0, 0.25), then about
    // half a green added. The additive quad at z 4 lies behind the opaque black one and must not
    // show.
    EXPECT_THAT(MiddlePixel(), IsColor({0.5f, 0.5f, 0.25f}));

    near->SortingOrder = -1;
    Draw();
    // Red is now blended first, although it is nearer: (0.5, 0, 0), then blue over it gives (0.25,
    // 0, 0.5), then the green is added.
    EXPECT_THAT(MiddlePixel(), IsColor({0.25f, 0.5f, 0.5f}));
}

TEST_F(Materials, BacksAreCulledAndAMirroredObjectKeepsItsFront) {
    const auto quad = AddQuad("unlit");
    // A negative scale turns the winding of the triangles round, so culling has to allow for it or
    // the quad would vanish.
    quad->GetTransform()->SetLocalScale({-1, 1, 1});
    Draw();
    EXPECT_THAT(MiddlePixel(), IsColor(Colors::White));

    quad->GetTransform()->SetEulerAngles({0, 180, 0});
    Draw();
    EXPECT_THAT(MiddlePixel(), IsColor(Colors::Black));

    quad->Overrides().SetFloat("_Cull", 0);
    Draw();
    EXPECT_THAT(MiddlePixel(), IsColor(Colors::White));
}

TEST_F(Materials, TheLatestLightingGivesSunAmbientAndFog) {
    AddQuad("lit");
    const auto first = LoadObjects("{Lighting: {Sun: [0.5, 0, 0], AmbientAbove: [0, 0.8, 0], AmbientBelow: black}}");
    Draw();
    // The sun meets the quad head on and gives 0.5 red. The quad's normal is level, halfway
    // between above and below, so half of the 0.8 green arrives.
    EXPECT_THAT(MiddlePixel(), IsColor({0.5f, 0.4f, 0}));

    // From behind, and half way into the fog, which leaves a quarter.
    LoadObjects("{rotation: [0, 180, 0], Lighting: {AmbientAbove: red, AmbientBelow: red, Horizon: blue, FogEnd: 20}}");
    Draw();
    EXPECT_THAT(MiddlePixel(), IsColor({0.25f, 0, 0.75f}));

    first->Find<Lighting>()->MakeCurrent();
    Draw();
    EXPECT_THAT(MiddlePixel(), IsColor({0.5f, 0.4f, 0}));
}

TEST_F(Materials, AMeshIsBakedIntoATexture) {
    const auto target = RenderTexture::Create(8, 8);
    target->Clear(Colors::Black);
    target->Draw(*PrimitiveMesh(Primitive::Quad), *Content::Load<Material>("unlit"));
    // The quad's edge falls between columns 3 and 4. That fits a target which spans 0 to 1 in mesh
    // space: the quad ends at 0.5, and 0.5 * 8 = 4.
    EXPECT_THAT(target->ReadPixels().At(3, 3), IsColor(Colors::White));
    EXPECT_THAT(target->ReadPixels().At(4, 3), IsColor(Colors::Black));
}

}  // namespace
}  // namespace engine
