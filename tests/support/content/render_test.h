#pragma once

#include <filesystem>
#include <string_view>

#include "engine/render/graphics.h"
#include "tests/support/content/content_test.h"

namespace engine {
void PrintTo(const PackedColor& color, std::ostream* stream);
}

namespace test {

/// Matches a pixel whose four channels are each within `tolerance` steps of 255.
testing::Matcher<engine::PackedColor> IsColor(engine::Color expected, int tolerance = 3);

/// Writes NAME.png to the build's "screenshots" folder, for a person to look at.
std::filesystem::path SavePicture(const engine::Picture& picture, std::string_view name);

/// A content test that looks at the screen. The graphics device starts with the first picture.
class RenderTest : public ContentTest {
protected:
    /// Runs one frame and draws it. With a name, the picture is also saved.
    const engine::Picture& Draw(std::string_view name = {});

    /// Of the last picture, in pixels from the bottom left.
    engine::PackedColor PixelAt(engine::Vector2 point) const;
    /// The same where the main camera shows that point of the world.
    engine::PackedColor PixelOver(engine::Vector3 worldPoint) const;
    engine::PackedColor MiddlePixel() const;

private:
    engine::Picture _picture;
};

}  // namespace test
