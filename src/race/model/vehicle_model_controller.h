#pragma once

#include <vector>

#include "race/model/decals/car_decal.h"
#include "race/model/meshes/far_meshes.h"
#include "race/model/meshes/vehicle_model_combiner.h"
#include "race/model/paint/jet_engine_setup.h"

namespace race {

class BaseCarController;

/// Readies a model for the race. The builder calls `Preprocess`, `Recolor` and perhaps `ReplaceLitMaterials`, once
/// each. What a material is for is told by a word in its name: "Body", "Glass", "Rim" or "Tire".
class VehicleModelController : public Component {
public:
    DESCRIBED(VehicleModelController);

    /// Whether it stands by for a model that has not been downloaded.
    bool IsPreset() const;

    /// Merges the body, gives the car its own copies of the materials that will change, and publishes its renderers.
    void Preprocess();
    void Recolor(int bodySurfaceId, int decalId, int glassSurfaceId, int rimSurfaceId);
    /// Moves what still has a lit shader to a cheaper one.
    void ReplaceLitMaterials();

    /// An id below 1 paints nothing, and an unknown one is an error.
    static void PaintSurface(Weak<CarSurfaceSetup> surfaceSetup, int id, Material& material);

    /// While it is set, as it is for the first car of a race, a car gets the full shaders whatever the remote
    /// configuration says.
    static void SetFirstTimeInit(bool isFirst);

    // The first of each kind, as `Recolor` found them.
    Weak<Material> bodyMaterial, glassMaterial, rimMaterial, tireMaterial;

private:
    void WhenDestroyed() override;

    void ProcessBody();
    void ProcessWheels();
    void ClearCreatedObject();
    void PaintDecal(int decalId) const;
    Weak<Material> FirstMaterial(bool (*isOfKind)(const Material&)) const;

    Weak<Transform> _bodyRoot;
    Weak<Transform> _wheelsRoot;
    VehicleModelCombiner _modelCombiner;
    FarMeshes _farMeshes;
    Weak<CarSurfaceSetup> _bodySurfaceSetup;
    Weak<CarDecalSO> _carDecalSo;
    Weak<CarSurfaceSetup> _glassSurfaceSetup;
    Weak<CarSurfaceSetup> _rimSurfaceSetup;
    Weak<JetEngineSetup> _jetEngineSetup;

    std::vector<Weak<Material>> _materials;  ///< The body's, then the wheels'.
    List<Weak<Renderer>> _renderers;
    Weak<BaseCarController> _controller;
    std::vector<Weak<Material>> _createdObjects;
};

}  // namespace race
