#pragma once

#include "race/model/paint/car_material_setup.h"

namespace race {

/// Shows surfaces through the renderers' property blocks, so that showroom cars share materials and still differ.
class CarMaterialPropertySetup : public Component {
public:
    DESCRIBED(CarMaterialPropertySetup);

    void SetUp(Weak<CarMaterialSetup> /*setup*/) { FindMeshRenderers(); }
    /// Call it once the car's parts are in place.
    void FindMeshRenderers();

    // An id that the model lacks lets the material's own values show again.
    void ApplyPropertyBlockBody(int surfaceId);
    void ApplyPropertyBlockRim(int surfaceId);
    void ApplyPropertyBlockGlass(int surfaceId);

private:
    SurfaceRenderers _bodyMeshRenderers;
    SurfaceRenderers _rimMeshRenderers;
    SurfaceRenderers _glassMeshRenderers;
};

}  // namespace race
