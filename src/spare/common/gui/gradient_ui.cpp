/*
 * Overwrites vertex colours, alpha included, by each vertex's place between the mesh's bounds.
 */
#include "spare/common/gui/gradient_ui.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(GradientUI, FIELD(_topColor), FIELD(_bottomColor));

void PaintGradient(GuiMesh& mesh, Axis axis, Color from, Color to) {
    if (mesh.IsEmpty()) return;

    const int along = axis == Axis::AxisX ? 0 : 1;
    const Rect bounds = mesh.CalculateBounds();
    const auto low = from.ToBytes();
    const auto high = to.ToBytes();
    for (auto& vertex : mesh.Vertices()) {
        // For bounds from 0 to 200, a vertex at 50 gives 0.25. Between channel values 0 and 255
        // that makes 63.75, which the cast cuts to 63.
        const float t = Math::InverseLerp(bounds.Min()[along], bounds.Max()[along], vertex.Position[along]);
        const auto channel = [&](int index) {
            return static_cast<std::uint8_t>(Math::Lerp(low[index], high[index], t));
        };
        vertex.Tint = {channel(0), channel(1), channel(2), channel(3)};
    }
}

void GradientUI::ModifyMesh(GuiMesh& mesh) {
    if (IsActiveAndEnabled()) PaintGradient(mesh, Axis::AxisY, _bottomColor, _topColor);
}

// Also needed on disabling: the mesh is then rebuilt while `ModifyMesh` leaves it alone, which
// brings back the graphic's own colours.
void GradientUI::Redraw() {
    if (const auto graphic = Find<Graphic>()) graphic->MarkMeshDirty();
}

}  // namespace common
