/*
 * Colours a mesh from bottom to top by blending two colours at each vertex, according to its
 * height within the mesh's bounds.
 */
#include "common/gui/gradient_ui.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(GradientUI, FIELD(_topColor), FIELD(_bottomColor));

void GradientUI::ModifyMesh(GuiMesh& mesh) {
    if (!IsActiveAndEnabled() || mesh.IsEmpty()) return;

    const Rect bounds = mesh.CalculateBounds();
    const auto bottom = _bottomColor.ToBytes();
    const auto top = _topColor.ToBytes();
    for (auto& vertex : mesh.Vertices()) {
        const float t = Math::InverseLerp(bounds.Min().y, bounds.Max().y, vertex.Position.y);
        const auto channel = [&](int index) {
            return static_cast<std::uint8_t>(Math::Lerp(bottom[index], top[index], t));
        };
        // Replaces the vertex's former tint, alpha included.
        vertex.Tint = {channel(0), channel(1), channel(2), channel(3)};
    }
}

// The colours are read while the mesh is modified, so a change needs a new pass.
void GradientUI::Redraw() {
    if (const auto graphic = Find<Graphic>()) graphic->MarkMeshDirty();
}

}  // namespace common
