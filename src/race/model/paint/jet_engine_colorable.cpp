/*
 * Colours the layers of a jet's flame from one surface, pairing materials with presets by index
 * and using the default preset for materials beyond the last preset.
 */
#include "race/model/paint/jet_engine_colorable.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(JetEngineColorable, FIELD(_materials), FIELD(_effectPresets), FIELD(_defaultPreset));

Task<> JetEngineColorable::ApplyColor(int surfaceId, bool /*useTransition*/) {
    const auto surface = surfaceSetup->GetCarSurface(surfaceId);
    for (std::size_t layer = 0; layer < _materials.size(); ++layer) {
        (layer < _effectPresets.size() ? _effectPresets[layer] : _defaultPreset).Apply(*surface, *_materials[layer]);
    }
    co_return;
}

}  // namespace race
