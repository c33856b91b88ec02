#include "race/effects/boundary_renderer.h"

#include "engine/core/describe.h"
#include "engine/render/mesh_renderer.h"

namespace race {

DESCRIBE(BoundaryRenderer, FIELD(_renderer));

void BoundaryRenderer::SetActive(bool value) {
    _renderer->SetEnabled(value);
}

void BoundaryRenderer::SetColor(Color color) {
    static const PropertyId colorId("_Color");
    _renderer->Overrides().SetColor(colorId, color);
}

}  // namespace race
