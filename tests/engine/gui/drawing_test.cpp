#include "engine/gui/graphics/image.h"
#include "engine/gui/graphics/mesh_graphic.h"
#include "engine/gui/text/text.h"
#include "engine/platform/screen.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/content/gui_test.h"

namespace engine {
namespace {

using test::IsColor;

class Reddener : public Component, public IMeshEffect {
    void ModifyMesh(GuiMesh& mesh) override {
        for (DrawVertex& vertex : mesh.Vertices()) vertex.Tint = Colors::Red;
    }
};

class GuiDrawing : public test::GuiTest {
protected:
    /// Half a pixel to a unit, so the bottom left 400 units are pixels 0 to 199.
    GuiDrawing() { Screen::Resize(540, 960); }

    /// 12 pixels square: green, in a red frame that is 4 wide.
    static Weak<Sprite> MakeFramedSprite() {
        Picture pixels(12, 12);
        for (int index = 0; index < 144; ++index) {
            pixels.Set(index % 12, index / 12, index % 12 / 4 == 1 && index / 48 == 1 ? Colors::Green : Colors::Red);
        }
        return Sprite::Create(Texture::Create(pixels));
    }
};

TEST_F(GuiDrawing, BoxesHaveTheirShapesAndColours) {
    constexpr Color black = Colors::Black;
    constexpr Color white = Colors::White;
    const struct {
        const char* Keys;
        std::vector<std::pair<Vector2, Color>> Pixels;
    } cases[]{
        {"box: white", {{{0, 0}, white}, {{199, 199}, white}, {{200, 100}, black}}},
        {"box: {radius: 100}", {{{10, 10}, black}, {{20, 20}, white}, {{199, 100}, white}, {{200, 100}, black}}},
        {"box: {radius: 40, border: 20, borderColor: red}", {{{195, 100}, Colors::Red}, {{188, 100}, white}}},
        {"box: {border: 20, hollow: true}", {{{100, 195}, white}, {{100, 100}, black}}},
        {"box: {gradient: [red, blue], radius: 8}", {{{100, 149}, {0.75f, 0, 0.25f}}}},
        {"box: {fillAmount: 0.5, radius: 100}", {{{95, 100}, white}, {{95, 5}, black}, {{102, 100}, black}}},
        {"box: {fillAmount: 0.25, fillDirection: Up, radius: 200}",
         {{{100, 48}, white}, {{100, 52}, black}, {{45, 20}, white}, {{30, 20}, black}}},
        {"box: {fillAmount: 0.25, fillDirection: Left}", {{{148, 100}, black}, {{151, 100}, white}}},
        {"box: {fillAmount: 0.75, fillDirection: Clockwise}",
         {{{150, 150}, white}, {{50, 50}, white}, {{50, 150}, black}}},
        {"box: {fillAmount: 0.25, fillDirection: CounterClockwise, fillOrigin: 90}",
         {{{150, 150}, white}, {{150, 50}, black}}},
        {"CanvasGroup: {alpha: 0.5}, children: {box: white, canvas: 3, CanvasGroup: {alpha: 0.5}}",
         {{{9, 9}, {0.25f, 0.25f, 0.25f}}}},
        {"RectClip: {}, children: {size: 2000, box: white}", {{{199, 199}, white}, {{201, 100}, black}}},
        {"children: [{box: red, canvas: 2}, {box: blue, canvas: 1}, {box: white}]", {{{9, 9}, Colors::Red}}},
        {"box: white, button: {interactable: false}", {{{9, 9}, {0.45f, 0.45f, 0.45f}}}},
    };
    for (const auto& [keys, pixels] : cases) {
        const auto screen = ShowScreen(fmt::format("{{anchor: bottom-left, size: 400, {}}}", keys));
        Draw();
        for (const auto& [point, color] : pixels) EXPECT_THAT(PixelAt(point), IsColor(color)) << keys << point.x;
        DestroyNow(screen);
    }
}

TEST_F(GuiDrawing, SlicedSpriteKeepsItsFrame) {
    const auto image = ShowScreen("{anchor: bottom-left, size: 400, Image: {}}")->FindInChildren<Image>();
    const auto sprite = MakeFramedSprite();
    image->SetSprite(sprite);
    Draw();
    EXPECT_THAT(PixelAt({30, 100}), IsColor(Colors::Red));

    sprite->Border = Vector4(5);
    image->MarkMeshDirty();
    Draw();
    EXPECT_THAT(PixelAt({0, 100}), IsColor(Colors::Red));
    EXPECT_THAT(PixelAt({30, 100}), IsColor(Colors::Green));
}

TEST_F(GuiDrawing, MeshIsDrawnThroughItsEffects) {
    const auto graphic = ShowScreen("{anchor: bottom-left, size: 0, MeshGraphic: {}}")->FindInChildren<MeshGraphic>();
    graphic->GetObject()->Add<Reddener>();
    graphic->SetMesh(
        Mesh::Create({{{.Position{0, 0, 0}}, {.Position{0, 400, 0}}, {.Position{400, 0, 0}}}, {{0, 1, 2}}}));
    Draw();
    EXPECT_THAT(PixelAt({90, 90}), IsColor(Colors::Red));
    EXPECT_THAT(PixelAt({110, 110}), IsColor(Colors::Black));
}

TEST_F(GuiDrawing, LargeGlyphHasASharpEdgeAndAnOutline) {
    ShowScreen("{text: {text: I, size: 400, align: center, outline: 20, outlineColor: red}}");
    Draw();
    int white = 0;
    int red = 0;
    int between = 0;
    for (int x = 270; x < 330; ++x) {
        const PackedColor pixel = PixelAt({x, 480});
        if (pixel.r > 2) ++(pixel.g > 252 ? white : pixel.r > 252 && pixel.g < 3 ? red : between);
    }
    EXPECT_GT(white, 8);
    EXPECT_NEAR(red, 9, 1);
    EXPECT_LE(between, 2);
}

TEST_F(GuiDrawing, CrowdedScreenIsOneDrawCallAndCostsNothingWhileStill) {
    ShowScene("gallery/gui_crowd");
    const auto sprite = MakeFramedSprite();
    Named<Image>("Icon")->SetSprite(sprite);
    Draw();
    EXPECT_EQ(Graphics::Statistics().DrawCalls, 1);

    std::vector<PlacedDrawList> lists;
    lists.reserve(8);
    RunFrames(2);
    const int rebuilds = Layout::RebuildCount();
    const test::AllocationCounter counter;
    RunFrames(3);
    Graphics::OnCollectDrawLists().Raise(lists);
    EXPECT_EQ(counter.Allocations(), 0);
    EXPECT_EQ(Layout::RebuildCount(), rebuilds);
}

TEST_F(GuiDrawing, GalleriesDrawAtEveryWidth) {
    for (const std::string gallery : {"gui_layouts", "gui_text", "gui_parts", "gui_world"}) {
        ShowScene("gallery/" + gallery);
        for (const auto& [width, height] : {std::pair(540, 960), {886, 1920}, {1080, 1920}}) {
            Screen::Resize(width, height);
            Draw(fmt::format("{}_{}", gallery, width));
            EXPECT_THAT(Graphics::Statistics().DrawCalls, testing::AllOf(testing::Gt(0), testing::Lt(8)));
        }
        Scenes::Unload("gallery/" + gallery);
    }
}

}  // namespace
}  // namespace engine
