/*
 * Draws a system's particles as polygons of a GUI mesh, using the corners that the system works
 * out. Marking the system as in the GUI makes its own Build add nothing. The mesh is rebuilt in
 * each frame, because the particles move.
 */
#include "engine/effects/particle_graphic.h"

#include "engine/core/describe.h"
#include "engine/math/rotation.h"

namespace engine {

DESCRIBE(ParticleGraphic, FIELD(_system));

void ParticleGraphic::WhenCreated() {
    _system->_isInGui = true;
}

void ParticleGraphic::LateInFrame() {
    SetMaterial(_system->Look());
    MarkMeshDirty();
}

void ParticleGraphic::BuildMesh(GuiMesh& mesh, const Rect&) {
    if (_system->Particles().empty()) return;

    const Transform& pose = *GetTransform();
    const Matrix4 toLocal = pose.WorldToLocal();
    for (const Particle& particle : _system->Particles()) {
        auto corners = _system->CornersOf(particle, pose.Right(), pose.Up());
        for (DrawVertex& corner : corners) {
            // Corners arrive in world space; here they become the graphic's own and lose their
            // depth.
            corner.Position = {Vector2(MultiplyPoint(toLocal, corner.Position)), 0};
            corner.Tint = corner.Tint.ToColor() * GetColor();
        }
        mesh.AddPolygon(corners);
    }
}

}  // namespace engine
