/*
 * Checks how draw lists and textures reach the screen, and how pictures are decoded. Tests on the
 * main fixture fill two lists, say in Placed where they go, draw and read pixels. The listener
 * that the fixture adds copies Placed into each frame's collection, so a test may change it
 * between draws. The remaining tests stay with files and sprites, and cut encoded files short to
 * see them refused.
 */
#include "engine/render/draw_list.h"

#include <array>

#include "engine/content/pack.h"
#include "engine/math/random.h"
#include "engine/math/rotation.h"
#include "engine/platform/screen.h"
#include "engine/render/camera.h"
#include "engine/render/encoded_texture.h"
#include "engine/render/quick_picture.h"
#include "engine/render/sprite.h"
#include "tests/support/content/render_test.h"

namespace engine {
namespace {

using test::IsColor;

class DrawLists : public test::RenderTest {
protected:
    // The small screen makes one unit of an overlay one pixel and keeps the expected numbers
    // simple.
    DrawLists() {
        Screen::Resize(100, 100);
        Graphics::OnCollectDrawLists() +=
            [this](std::vector<PlacedDrawList>& lists) { lists.insert(lists.end(), Placed.begin(), Placed.end()); };
    }

    static void AddRect(DrawList& list, Rect rect, Color color, const DrawState& state = {}) {
        // The corners go around the rectangle, and their texture coordinates run from 0 to 1, so a
        // texture fills it once.
        const auto corner = [&](float u, float v) { return DrawVertex{{rect.PointAt({u, v}), 0}, {u, v}, color}; };
        list.AddQuad(state, std::array{corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)});
    }

    // The placed entries point to these lists, which therefore must stay where they are until the
    // drawing is done.
    DrawList First;
    DrawList Second;
    std::vector<PlacedDrawList> Placed;
};

TEST_F(DrawLists, OverlaysBatchClipAndFollowTheirSortingOrder) {
    AddRect(First, {0, 0, 50, 50}, Colors::Red);
    AddRect(First, {0, 0, 10, 10}, Colors::Blue);
    AddRect(First, {0, 0, 50, 50}, Colors::Green, {.Clip = Rect{30, 30, 10, 10}});
    AddRect(Second, {0, 0, 100, 100}, Colors::White);
    // The list is doubled and moved by 10, so the blue square covers 10 to 30 across and the clip
    // of 30 to 40 becomes 70 to 90 across and 60 to 80 up. Its higher order puts it over the white
    // list, though that one comes later.
    Placed = {{.List = &First, .Transform = Trs({10, 0, 0}, NoRotation, Vector3(2)), .SortingOrder = 1},
              {.List = &Second}};
    Draw();
    // Red and blue share one state and so one call. The clip needs a second and the other list a
    // third.
    EXPECT_EQ(Graphics::Statistics().DrawCalls, 3);
    EXPECT_THAT(PixelAt({5, 5}), IsColor(Colors::White));
    EXPECT_THAT(PixelAt({15, 5}), IsColor(Colors::Blue));
    EXPECT_THAT(PixelAt({70, 60}), IsColor(Colors::Green));
    // One pixel left of the clip and one row above it the green is gone, so the clip follows the
    // transform exactly.
    EXPECT_THAT(PixelAt({69, 60}), IsColor(Colors::Red));
    EXPECT_THAT(PixelAt({70, 80}), IsColor(Colors::Red));
}

TEST_F(DrawLists, CameraAndWorldListsAreHiddenByNearerThings) {
    LoadObjects(R"(
- {tag: MainCamera, Camera: {Behind: Color, FieldOfView: 90, CullingMask: 0}, position: [0, 0, -10]}
- {mesh: quad, materials: unlit, scale: 4}
)");
    AddRect(First, {0, 50, 100, 10}, Colors::Red);
    AddRect(Second, {-20, -4, 40, 4}, Colors::Blue);
    // The view is as high as twice the distance. The white quad, 10 away, gets 5 pixels per unit
    // and covers 40 to 60. The blue list, 20 away, gets 2.5, so its 4 units below the middle cover
    // rows 40 to 50.
    const Matrix4 behind = Trs({0, 0, 10}, NoRotation, Vectors::One);
    Placed = {{.List = &First, .Space = DrawSpace::Camera, .Viewer = Camera::Main(), .PlaneDistance = 20},
              {.List = &Second, .Space = DrawSpace::World, .Transform = behind},
              {.List = &Second, .Space = DrawSpace::World, .Layer = Layers::UI}};
    Draw();
    EXPECT_THAT(PixelAt({10, 55}), IsColor(Colors::Red));
    EXPECT_THAT(PixelAt({10, 45}), IsColor(Colors::Blue));
    // The red strip crosses here too, but its plane is 20 away and the quad 10.
    EXPECT_THAT(PixelAt({50, 55}), IsColor(Colors::White));
    // Without the transform the blue would reach down to row 30, so a list wrongly drawn would
    // show at 35.
    EXPECT_THAT(PixelAt({10, 35}), IsColor(Colors::Black)) << "the third is on a layer that the camera leaves out";
}

TEST_F(DrawLists, ATextureThatChangesInPartOrInSizeIsSentAgain) {
    const auto texture = Texture::Create(Picture(3, 4, PixelFormat::Alpha));
    texture->Filter = TextureFilter::Nearest;
    AddRect(First, {0, 0, 30, 40}, Colors::Red, {.Main = texture});
    Placed = {{.List = &First}};
    // Sends the blank texture first, so that the changes below have to reach a copy that already
    // exists.
    Draw();
    // One texel is 10 by 10 pixels on the screen. Two changes come before the next draw, and
    // neither may be lost, nor may the untouched texel (1, 1) between them change.
    texture->UpdatePixels(1, 2, 1, 1, std::array<std::uint8_t, 1>{255});
    texture->UpdatePixels(2, 1, 1, 1, std::array<std::uint8_t, 1>{128});
    Draw();
    EXPECT_THAT(PixelAt({15, 25}), IsColor(Colors::Red));
    EXPECT_THAT(PixelAt({25, 15}), IsColor({0.5f, 0, 0}));
    EXPECT_THAT(PixelAt({15, 15}), IsColor(Colors::Black));
    // Starting at column 2, a width of 2 runs past the 3 columns.
    EXPECT_THROW(texture->UpdatePixels(2, 0, 2, 1, std::array<std::uint8_t, 2>{}), RangeError);

    // The new picture has another size, so replacing part of the old copy will not do.
    texture->SetPixels(Picture::Decode(Content::ReadEntries("gallery/checks", EntryKind::Texture).at(0).Payload));
    Draw();
    EXPECT_THAT(PixelAt({5, 35}), IsColor(Colors::Red));
    EXPECT_THAT(PixelAt({5, 5}), IsColor(Colors::Black)) << "blue, tinted red";
}

TEST_F(DrawLists, AScreenThatIsTooSmallForAPictureGetsHalfOfIt) {
    Picture stripes(400, 400);
    // Even columns are white and the odd ones stay clear, so halving mixes each pair and the
    // result tells which size was used.
    for (int y = 0; y < stripes.Height(); ++y) {
        for (int x = 0; x < stripes.Width(); x += 2) stripes.Set(x, y, Colors::White);
    }
    const auto texture = EncodedTexture::Create({400, 400}, [file = QuickPicture::Encode(stripes)] { return file; });
    texture->Filter = TextureFilter::Nearest;
    AddRect(First, {0, 0, 400, 400}, Colors::White, {.Main = texture});
    Placed = {{.List = &First}};
    // The screen is now exactly half as high as the picture is meant for, the largest at which
    // half the picture is enough. One more row, below, calls for the whole.
    texture->ScreenHeight = 2 * Screen::Height();
    Draw();
    EXPECT_THAT(PixelAt({10, 10}), IsColor({0.25f, 0.25f, 0.25f})) << "half of white, half as opaque";

    Screen::Resize(Screen::Width(), Screen::Height() + 1);
    Draw();
    EXPECT_THAT(PixelAt({10, 10}), IsColor(Colors::White));
    EXPECT_THAT(PixelAt({11, 10}), IsColor(Colors::Black));

    texture->Replace(Picture(400, 400), [] { return EncodedTexture::File(); });
    Draw();
    EXPECT_THAT(PixelAt({10, 10}), IsColor(Colors::Black));
}

using Pictures = test::ContentTest;

TEST_F(Pictures, AnAtlasGivesNamedSprites) {
    AddAssets("'gallery/checks[top]': {Sprite: {Source: gallery/checks, Area: [0, 1, 2, 1], Border: [1, 0, 1, 0]}}");
    const auto sprite = Content::Load<Sprite>("gallery/checks[top]");
    EXPECT_EQ(sprite->Name(), "top");
    // The area is in pixels of a picture of 2 by 2, so row 1 becomes 0.5 in texture coordinates.
    EXPECT_EQ(sprite->Uv(), (Rect{0, 0.5f, 1, 0.5f}));
    // Both sprites must share one texture, or an atlas would save nothing.
    EXPECT_EQ(sprite->Source, Content::Load<Sprite>("gallery/checks")->Source);
    EXPECT_FALSE(Content::Find<Sprite>("gallery/checks[other]"));
}

TEST_F(Pictures, ADamagedFileIsAnError) {
    const Bytes file = Content::ReadEntries("gallery/checks", EntryKind::Texture).at(0).Payload;
    constexpr std::size_t trailer = 12;
    // Cuts within the last twelve bytes are not tried, as the pixels are complete by then.
    for (std::size_t size = 0; size < file.size() - trailer; ++size) {
        EXPECT_THROW(Picture::Decode(std::span(file).first(size)), FormatError) << size;
    }
    // The same kind of damage met while loading an asset is reported as an error of the content,
    // not of the format.
    AddContent({{"broken.png", std::string(file.begin(), file.begin() + 45)}});
    EXPECT_THROW(Content::Load<Sprite>("broken"), ContentError);
}

TEST(QuickPicture, KeepsEveryPixelAndRefusesADamagedFile) {
    // The odd sizes leave a last column and row without a partner, which halving has to cope with.
    Picture picture(91, 131);
    RandomGenerator random(7);
    for (int y = 0; y < picture.Height(); ++y) {
        // From one colour over a gradient and a few colours to noise.
        const std::uint64_t noise = std::uint64_t{0x0101010101010101} * ((1 << y % 40 / 5) - 1);
        for (int x = 0; x < picture.Width(); ++x) {
            // Rows come in bands of five, and each band lets one more random bit into every
            // channel. In row 12 the band is 2 and the mask 3, so a channel is x plus 0 to 3,
            // wrapped to a byte.
            const auto bits = random.NextBits() & noise;
            const auto base = static_cast<std::uint8_t>(y % 40 < 10 ? 0 : x);
            const auto channel = [&](int index) { return static_cast<std::uint8_t>(base + (bits >> 8 * index)); };
            // The alpha stays between 252 and 255, so the picture is nearly opaque but not evenly
            // so.
            picture.Set(x, y, {channel(0), channel(1), channel(2), static_cast<std::uint8_t>(255 - (bits >> 24 & 3))});
        }
    }
    const Bytes file = QuickPicture::Encode(picture);
    const Picture again = Picture::Decode(file);
    EXPECT_EQ(again.Width(), picture.Width());
    EXPECT_TRUE(std::ranges::equal(again.Data(), picture.Data()));
    // Decoding at half size is a short cut and must give the same bytes as decoding and then
    // halving.
    EXPECT_TRUE(std::ranges::equal(Picture::DecodeHalf(file).Data(), picture.Halved().Data()));

    // The sum stands on the left because subtracting from an unsigned size could wrap around.
    for (std::size_t size = 0; size + 10 < file.size(); size += 7) {
        EXPECT_THROW(Picture::Decode(std::span(file).first(size)), FormatError) << size;
    }
    Bytes claimsTooMuch = QuickPicture::Encode(Picture(1, 1));
    // The file is whole apart from these two bytes, so here it is not a cut that must be noticed.
    claimsTooMuch[5] = claimsTooMuch[7] = 31;
    EXPECT_THROW(Picture::Decode(claimsTooMuch), FormatError);
}

}  // namespace
}  // namespace engine
