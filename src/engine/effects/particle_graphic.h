#pragma once

#include "engine/effects/particle_system.h"
#include "engine/gui/graphics/graphic.h"

namespace engine {

/// Draws the particle system of its object inside the GUI, in units and around the pivot: in sibling order, clipped and
/// faded like any graphic. Cameras then no longer draw that system.
class ParticleGraphic : public Graphic {
public:
    DESCRIBED(ParticleGraphic);
    ParticleGraphic() : Graphic(false) {}

private:
    void WhenCreated() override;
    void LateInFrame() override;
    void BuildMesh(GuiMesh& mesh, const Rect& area) override;

    Weak<ParticleSystem> _system;
};

}  // namespace engine
