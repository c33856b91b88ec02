#include "ui/effects/mirrored_sides.h"

#include <algorithm>
#include <cmath>

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(MirroredSides);

namespace {

constexpr int MostCopies = 2;  // On each side: enough for a window three times as wide as it is high.
constexpr float LeastLight = 0.25f;

Color LightAt(float widthsFromMiddle) {
    const float light = std::max(1.5f - std::abs(widthsFromMiddle), LeastLight);
    return {std::min(light, 1.0f), std::min(light, 1.0f), std::min(light, 1.0f)};
}

}  // namespace

void MirroredSides::ModifyMesh(GuiMesh& mesh) {
    if (mesh.Vertices().size() != std::tuple_size_v<GuiQuad>) return;

    GuiQuad picture;
    std::ranges::copy(mesh.Vertices(), picture.begin());
    const Rect area = mesh.CalculateBounds();
    for (int copy = -MostCopies; copy <= MostCopies; ++copy) {
        if (copy == 0) continue;
        GuiQuad side = picture;
        for (auto& corner : side) {
            const float fromMiddle = (corner.Position.x - area.Center().x) / area.width;
            const float place = static_cast<float>(copy) + (copy % 2 == 0 ? fromMiddle : -fromMiddle);
            corner.Position.x = area.Center().x + place * area.width;
            corner.Tint = corner.Tint.ToColor() * LightAt(place);
        }
        mesh.AddPolygon(side);
    }
}

}  // namespace ui
