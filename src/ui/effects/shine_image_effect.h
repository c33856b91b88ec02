#pragma once

#include "engine/gui/graphics/graphic.h"
#include "engine/tasks/task.h"
#include "ui/layer.h"

namespace ui {

/// Lets a shine sweep across a picture. The graphic on its object should have the material "ui_shine", of which it gets
/// a copy.
class ShineEffect : public Component, public IMeshEffect {
public:
    DESCRIBED(ShineEffect);

    void Shine(float duration) { ShineTask(duration); }
    Task<> ShineTask(float duration);

    /// Tells the shader where in the picture each vertex lies, which an atlas's coordinates cannot.
    void ModifyMesh(GuiMesh& mesh) override;

protected:
    void WhenCreated() override;
    void WhenDestroyed() override { Destroy(_material); }
    Task<> Sweep(PropertyId property, float from, float to, float seconds);

    Weak<Material> _material;

private:
    Weak<Graphic> _renderer;
};

}  // namespace ui
