#include "spare/ui/effects/particle_sorting.h"

#include "engine/core/describe.h"
#include "engine/gui/canvas.h"

namespace ui {

DESCRIBE(SortingOderBase, METHOD(SetSortingOder));
DESCRIBE(ParticleSorting, FIELD(_renderer));

void ParticleSorting::SetSortingOder(int value) {
    _renderer->SortingOrder = value;
    // Particles inside the GUI are drawn by their canvas.
    if (const auto canvas = _renderer->Find<Canvas>()) canvas->SetSortingOrder(value);
}

}  // namespace ui
