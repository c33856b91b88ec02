/*
 * Draw keeps a screenshot in _picture, and the pixel methods read only that copy. Call Draw first,
 * and again after a change, since they draw nothing themselves.
 */
#include "tests/support/content/render_test.h"

#include <algorithm>
#include <cstdlib>

#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/render/camera.h"

// GoogleTest finds this through the namespace of its argument, so a failed match prints the color
// as hex.
void engine::PrintTo(const PackedColor& color, std::ostream* stream) {
    *stream << '#' << color.ToColor().ToHexRgba();
}

namespace test {
namespace {

MATCHER_P2(IsPackedColorNear, expected, tolerance, "is near " + testing::PrintToString(expected)) {
    // The worst channel decides: at tolerance 3, one that is 4 off fails even if the others are
    // equal.
    return std::max({std::abs(arg.r - expected.r), std::abs(arg.g - expected.g), std::abs(arg.b - expected.b),
                     std::abs(arg.a - expected.a)}) <= tolerance;
}

}  // namespace

testing::Matcher<engine::PackedColor> IsColor(engine::Color expected, int tolerance) {
    return IsPackedColorNear(engine::PackedColor(expected), tolerance);
}

std::filesystem::path SavePicture(const engine::Picture& picture, std::string_view name) {
    const auto file = engine::Platform::ReadOnlyFolder() / "screenshots" / (std::string(name) + ".png");
    std::filesystem::create_directories(file.parent_path());
    engine::Files::Write(file, picture.EncodePng());
    return file;
}

const engine::Picture& RenderTest::Draw(std::string_view name) {
    RunFrames();
    _picture = engine::Graphics::Screenshot();
    if (!name.empty()) SavePicture(_picture, name);
    return _picture;
}

engine::PackedColor RenderTest::PixelAt(engine::Vector2 point) const {
    // Rounds down, so 10.9 still reads pixel 10.
    return _picture.At(engine::Math::FloorToInt(point.x), engine::Math::FloorToInt(point.y));
}

engine::PackedColor RenderTest::PixelOver(engine::Vector3 worldPoint) const {
    // The camera is asked now but the pixel is from the last picture, so the two agree only if the
    // camera has not moved since.
    return PixelAt(engine::Camera::Main()->WorldToScreenPoint(worldPoint));
}

engine::PackedColor RenderTest::MiddlePixel() const {
    return _picture.At(_picture.Width() / 2, _picture.Height() / 2);
}

}  // namespace test
