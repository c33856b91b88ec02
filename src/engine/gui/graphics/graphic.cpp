/*
 * Caches the mesh of a graphic and rebuilds it only on request, when it was marked dirty or its
 * rectangle has changed. BuildMesh fills it, the enabled effects on the same object then alter it
 * in component order, and the bounds are measured last, so they include what the effects did.
 */
#include "engine/gui/graphics/graphic.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(Graphic, FIELD(_color), FIELD(_material).Optional(), FIELD(_catchesTouches), FIELD(_touchPadding),
         METHOD(SetColor), METHOD(SetAlpha), METHOD(SetCatchesTouches));
DESCRIBE(TouchArea);

void Graphic::SetColor(Color color) {
    if (_color == color) return;
    SetMeshValue(_color, color);
    WhenColorChanged();
}

const GuiMesh& Graphic::CurrentMesh() {
    const Rect area = GetRectTransform()->LocalRect();
    if (!_isMeshDirty && area == _meshArea) return _mesh;

    _mesh.Clear();
    Guarded("Graphic", [&] {
        BuildMesh(_mesh, area);
        for (int index = 0; index < GetObject()->ComponentCount(); ++index) {
            const auto component = GetObject()->ComponentAt(index);
            const auto effect = component.As<IMeshEffect>();
            if (effect && component->IsActiveAndEnabled()) effect->ModifyMesh(_mesh);
        }
    });
    // Cleared after the build, so a mark that BuildMesh or an effect sets meanwhile does not cause
    // another build.
    _isMeshDirty = false;
    _meshArea = area;
    _meshBounds = _mesh.CalculateBounds();
    return _mesh;
}

void Graphic::WhenEnabled() {
    Parts().Drawn = this;
    MarkMeshDirty();
    MarkLayoutDirty();
}

void Graphic::WhenDisabled() {
    // Another graphic may have taken the place since, and must keep it.
    if (Parts().Drawn == this) Parts().Drawn = nullptr;
    MarkLayoutDirty();
}

}  // namespace engine
