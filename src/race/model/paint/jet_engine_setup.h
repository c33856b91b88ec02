#pragma once

#include <string>

#include "engine/render/renderer.h"
#include "race/model/paint/car_surface.h"

namespace race {

/// The shape of one layer of a jet's flame.
struct EngineEffectPreset {
    DESCRIBED(EngineEffectPreset);

    /// Gives a flame's material this shape and the surface's colours.
    void Apply(const CarSurface& surface, Material& material) const;

    std::string Name = "Default";
    bool UseLerpColor = true;
    float Boost = 2;
    float Clip = 0.1f;
    float Pull = 0.25f;
};

/// Gives a car's jet flames the colour of its rims.
class JetEngineSetup : public Component {
public:
    DESCRIBED(JetEngineSetup);

    /// `i` is the layer of the flame, which picks its shape.
    static void ChangeColor(const CarSurface& surfaceData, Material& material, int i);
    /// In the garage.
    void ChangeColor(int rimId);
    /// In the race; only the first call counts.
    void ChangeColorInGame(int rimId);

private:
    Weak<CarSurfaceSetup> carRimMaterialSO;
    std::vector<Weak<Material>> _materials;
    std::vector<Weak<Renderer>> particleSystemRenderers;
};

}  // namespace race
