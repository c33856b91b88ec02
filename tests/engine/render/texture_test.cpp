/*
 * Shows four large textures in turn, each long enough for the others to be dropped from the
 * device, and checks that one of them still draws correctly when it is needed again.
 */
#include <algorithm>

#include "engine/content/content.h"
#include "engine/render/graphics.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "tests/support/content/render_test.h"

namespace engine {
namespace {

class Textures : public test::RenderTest {};

TEST_F(Textures, LargeOnesComeBackAfterTheDeviceHasDroppedThem) {
    Picture white(2048, 2048);
    std::ranges::fill(white.Data(), 255);
    const Bytes file = white.EncodePng();
    const std::string png(file.begin(), file.end());
    AddContent({{"north.png", png}, {"east.png", png}, {"south.png", png}, {"west.png", png}});
    LoadObjects(R"(
- {tag: MainCamera, Camera: {Behind: Color}, position: [0, 0, -1]}
- {name: Shape, mesh: quad, materials: unlit}
)");
    const auto material = Named<MeshRenderer>("Shape")->OwnMaterial();

    constexpr int framesToDrop = 250;
    // Without this, the frames run below would not draw, and the textures would not be put to use.
    Graphics::SetDrawsWithoutWindow(true);
    for (const char* const key : {"north", "east", "south", "west", "north"}) {
        material->SetTexture(Properties::MainTexture, Content::Load<Texture>(key));
        RunFrames(framesToDrop);
    }
    Graphics::SetDrawsWithoutWindow(false);
    // East was last shown before south, west and north, three rounds of 250 frames ago, so it has
    // had the longest rest of the four but south's turn.
    material->SetTexture(Properties::MainTexture, Content::Load<Texture>("east"));
    Draw();
    EXPECT_THAT(MiddlePixel(), test::IsColor(Colors::White));
}

}  // namespace
}  // namespace engine
