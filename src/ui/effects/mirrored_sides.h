#pragma once

#include "engine/gui/graphics/graphic.h"
#include "ui/layer.h"

namespace ui {

/// On the picture behind a screen: where the screen is wider, the picture goes on as its own mirror image, and darkens.
class MirroredSides : public Component, public IMeshEffect {
public:
    DESCRIBED(MirroredSides);

    void ModifyMesh(GuiMesh& mesh) override;

private:
    float _part =
        1;  ///< How much of the picture's width is mirrored, from each edge. Less leaves out what is in its middle.
    float _stretch = 1;  ///< How many times wider that part becomes.
    float _foot = 0;     ///< How much of the picture's height is mirrored below it.
};

}  // namespace ui
