#include "ui/effects/mirrored_sides.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(MirroredSides, FIELD(_part), FIELD(_stretch), FIELD(_foot));

namespace {

constexpr float WidthsOnEachSide = 2;  // Enough for a window three times as wide as it is high.
constexpr float LeastLight = 0.25f;

Color LightAt(float widthsFromMiddle) {
    const float light = std::clamp(1.5f - std::abs(widthsFromMiddle), LeastLight, 1.0f);
    return {light, light, light};
}

/// Mirrors so much of each quad's height below it.
void AddFoot(GuiMesh& mesh, float part) {
    const std::vector<DrawVertex> corners(mesh.Vertices().begin(), mesh.Vertices().end());
    for (std::size_t first = 0; first < corners.size(); first += std::tuple_size_v<GuiQuad>) {
        GuiQuad foot;
        std::copy_n(corners.begin() + static_cast<std::ptrdiff_t>(first), foot.size(), foot.begin());
        for (auto [bottom, top] : {std::pair(0, 1), std::pair(3, 2)}) {
            const auto from = foot[bottom], to = foot[top];
            foot[top] = from;
            foot[bottom].Position.y -= part * (to.Position.y - from.Position.y);
            foot[bottom].Uv.y = glm::mix(from.Uv.y, to.Uv.y, part);
        }
        mesh.AddPolygon(foot);
    }
}

}  // namespace

void MirroredSides::ModifyMesh(GuiMesh& mesh) {
    if (mesh.Vertices().size() != std::tuple_size_v<GuiQuad>) return;

    GuiQuad picture;
    std::ranges::copy(mesh.Vertices(), picture.begin());
    const Rect area = mesh.CalculateBounds();
    const auto isOnRight = [&](const DrawVertex& corner) { return corner.Position.x > area.Center().x; };
    const float left = std::ranges::find_if_not(picture, isOnRight)->Uv.x;
    const float right = std::ranges::find_if(picture, isOnRight)->Uv.x;

    // Everything is in widths of the picture, from its middle.
    const auto addCopy = [&](float side, float nearEnd, float shownNear, float shownFar) {
        GuiQuad copy = picture;
        for (auto& corner : copy) {
            const bool isFar = isOnRight(corner) == (side > 0);
            const float place = side * (nearEnd + (isFar ? _part * _stretch : 0));
            corner.Position.x = area.Center().x + place * area.width;
            corner.Uv.x = glm::mix(left, right, 0.5f + side * (isFar ? shownFar : shownNear));
            corner.Tint = corner.Tint.ToColor() * LightAt(place);
        }
        mesh.AddPolygon(copy);
    };
    const float edge = 0.5f;
    for (int copy = 0; static_cast<float>(copy) * _part * _stretch < WidthsOnEachSide; ++copy) {
        const float nearEnd = edge + static_cast<float>(copy) * _part * _stretch;
        const auto [shownNear, shownFar] =
            copy % 2 == 0 ? std::pair(edge, edge - _part) : std::pair(edge - _part, edge);
        for (const float side : {-1.0f, 1.0f}) addCopy(side, nearEnd, shownNear, shownFar);
    }
    if (_foot > 0) AddFoot(mesh, _foot);
}

}  // namespace ui
