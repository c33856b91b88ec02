#pragma once

#include "race/model/paint/jet_engine_setup.h"
#include "race/model/paint/vehicle_colorables.h"

namespace race {

class JetEngineColorable : public BaseVehicleColorable {
public:
    DESCRIBED(JetEngineColorable);

    VehicleSurfaceType SurfaceType() const override { return VehicleSurfaceType::JetEngine; }
    Task<> ApplyColor(int surfaceId, bool useTransition) override;

private:
    std::vector<Weak<Material>> _materials;
    std::vector<EngineEffectPreset> _effectPresets;  ///< One for each material, as far as they go.
    EngineEffectPreset _defaultPreset;
};

}  // namespace race
