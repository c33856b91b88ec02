#pragma once

#include "common/layer.h"
#include "engine/gui/graphics/graphic.h"

namespace common {

/// Colours a mesh from its low end on that axis to its high end.
void PaintGradient(GuiMesh& mesh, Axis axis, Color from, Color to);

/// Replaces the colours of its object's graphic by a gradient from the bottom to the top. A flat one gets the bottom's.
class GradientUI : public Component, public IMeshEffect {
public:
    DESCRIBED(GradientUI);

    void ModifyMesh(GuiMesh& mesh) override;

private:
    void WhenEnabled() override { Redraw(); }
    void WhenDisabled() override { Redraw(); }
    void Redraw();

    Color _topColor = Colors::White;
    Color _bottomColor = Colors::Black;
};

}  // namespace common
