/*
 * Compiles small atlas descriptions from text and checks the sprites and textures that come out.
 * Where the look matters, a sprite is drawn over the whole screen and single pixels are read back
 * at fractions of the screen's size, so the checks do not depend on the resolution. The last test
 * feeds in broken descriptions and checks the messages.
 */
#include "engine/platform/screen.h"
#include "engine/render/sprite.h"
#include "tests/support/content/render_test.h"

namespace pipeline {
namespace {

using namespace engine;
using AtlasTest = test::RenderTest;

TEST_F(AtlasTest, SpritesOfEverySourceAreUprightAndFoundByTheirKeys) {
    // The red shape fills the top half of its picture and leaves the rest clear. SVG counts y
    // downwards and the screen points below count it upwards, so an upright sprite is red at 0.75
    // and clear at 0.25.
    AddContent({{"pictures/half.svg",
                 "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 2 2'><path d='M0 0H2V1H0z' fill='red'/></svg>"},
                {"pictures/test.atlas.yaml", R"(
set:
  sprites:
    file: half.svg
    inline: {draw: '<path d="M0 0H50V50H0z"/>', size: [64, 32], color: blue, key: Loose/*, Border: 4}
    glyph: plus
)"}});
    // The star in the key stands for the sprite's own name, which makes "Loose/inline". The
    // sprites without a key are found as "set[file]" and "set[glyph]".
    EXPECT_EQ(Content::Load<Sprite>("Loose/inline")->Area.Size(), Vector2(64, 32));
    EXPECT_TRUE(Content::Load<Sprite>("Loose/inline")->HasBorder());

    const Vector2 size(Screen::Size());
    const std::tuple<std::string, Vector2, Vector2, Color> cases[] = {
        {"set[file]", {0.5f, 0.75f}, {0.5f, 0.25f}, {1, 0, 0}},
        {"Loose/inline", {0.25f, 0.5f}, {0.75f, 0.5f}, {0, 0, 1}},
        {"set[glyph]", {0.5f, 0.5f}, {0.3f, 0.3f}, Colors::White},
    };
    for (const auto& [key, inside, outside, color] : cases) {
        // The black box lies behind the sprite, so a clear pixel reads as black.
        LoadObjects("{canvas: true, box: '#000000', children: {image: {sprite: '" + key + "'}}}");
        Draw();
        EXPECT_THAT(PixelAt(size * inside), test::IsColor(color)) << key;
        EXPECT_THAT(PixelAt(size * outside), test::IsColor(Colors::Black)) << key;
    }
}

TEST_F(AtlasTest, ATileFillsATextureThatRepeats) {
    AddContent({{"test.atlas.yaml", R"(ground: {size: [32, 16], tile: '<path d="M0 0H100V50H0z" fill="red"/>'})"}});
    const auto texture = Content::Load<Texture>("ground");
    // The description does not ask for repeating. It comes with being a tile.
    EXPECT_EQ(texture->Wrap, TextureWrap::Repeat);
    EXPECT_EQ(std::pair(texture->Width(), texture->Height()), std::pair(32, 16));
}

TEST_F(AtlasTest, OnesOfAKindShareAPattern) {
    // The @ takes the name of the one that uses the pattern, so "lamps/hall" gets the alias
    // "Lamp_hall". The drawing refers to "half", which only the hall's own defs supply.
    AddContent({{"lamps.atlas.yaml", R"(
lamps/@:
  size: 16
  defs: <path id="all" d="M0 0H100V100H0z"/>
  sprites: {lit: {aliases: [Lamp_@], draw: '<use href="#all"/><use href="#half"/>'}}
  key: "?"
)"},
                {"hall.atlas.yaml", R"(
lamps/hall: {like: lamps.atlas.yaml, color: red, defs: '<path id="half" d="M0 0H50V100H0z" fill="blue"/>'}
)"}});
    LoadObjects("{canvas: true, children: {image: {sprite: Lamp_hall}}}");
    Draw();
    const Vector2 size(Screen::Size());
    // The whole square is painted in the hall's red, and its blue half lies over the left side.
    EXPECT_THAT(PixelAt(size * Vector2(0.25f, 0.5f)), test::IsColor({0, 0, 1}));
    EXPECT_THAT(PixelAt(size * Vector2(0.75f, 0.5f)), test::IsColor({1, 0, 0}));
}

TEST_F(AtlasTest, FaultsNameTheirFileAndLine) {
    const std::pair<std::string, std::string> cases[] = {
        {"<path d=", "bad SVG"},
        {"cut.svg", "bad SVG"},
        {"absent.svg", "absent.svg"},
        {"wrenchh", "unknown glyph"},
        {"{draw: plus, size: 0}", "a side must be"},
        {"{draw: plus, sise: 4}", "unknown key"},
    };
    for (const auto& [sprite, message] : cases) {
        const auto compile = [&] {
            // Each sprite lands on the third line of the atlas. The message must name that line
            // even when the broken drawing is in cut.svg.
            AddContent({{"cut.svg", "<svg><pa"}, {"bad.atlas.yaml", "set:\n  sprites:\n    one: " + sprite}});
        };
        EXPECT_THAT(compile, testing::ThrowsMessage<ContentError>(
                                 testing::AllOf(testing::HasSubstr("bad.atlas.yaml:3"), testing::HasSubstr(message))));
    }
}

}  // namespace
}  // namespace pipeline
