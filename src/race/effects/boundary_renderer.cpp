/*
 * Passes visibility and colour on to one mesh renderer; hiding switches off only that renderer, so
 * the object stays active and can still be moved.
 */
#include "race/effects/boundary_renderer.h"

#include "engine/core/describe.h"
#include "engine/render/mesh_renderer.h"
#include "race/effects/rendering/renderer_utilities.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE(BoundaryRenderer, FIELD(_renderer));

void BoundaryRenderer::SetActive(bool value) {
    _renderer->SetEnabled(value);
}

void BoundaryRenderer::SetColor(Color color) {
    RendererUtilities::SetColor(*_renderer, ShaderIDLib::Color, color, true);
}

}  // namespace race
