#pragma once

#include "engine/core/list.h"
#include "engine/core/shared.h"
#include "engine/render/material.h"
#include "engine/render/texture.h"
#include "race/layer.h"

namespace race {

/// How rare a paint or a decal is, as the menus show it.
enum class CustomizeItemType { Rare, Epic, Legendary };
DESCRIBED_ENUM(CustomizeItemType);

/// One paint, rim finish or glass tint: the values that it gives a car's shaders.
struct CarSurface {
    DESCRIBED(CarSurface);

    CarSurface() = default;
    /// Captures what the material shows.
    CarSurface(const Material& material, int id);

    /// Shows it at once, in the garage.
    void ApplyMaterial(Material& material) const;
    /// Makes it the target of a fade.
    void ApplyNewMaterial(Material& material) const;
    /// Writes the values that can fade: as the current ones, or else as the target.
    void ApplyValueColor(Material& material, bool isOldProperty) const;
    /// The same without the smoothness.
    void ApplyValueColor(PropertyBlock& block, bool isOldProperty) const;
    /// Shows it on one renderer, whatever its material shows.
    void ApplyPropertyBlock(PropertyBlock& block) const;
    /// Shows it on a race car.
    void Paint(Material& material) const;

    int SurfaceId = 0;
    CustomizeItemType Type = CustomizeItemType::Legendary;
    float SmoothnessLowerValue = 0;
    float SmoothnessUpperValue = 0;
    bool VoronoiSmoothness = false;
    float VoronoiDensity = 0;  ///< Flakes to the metre.
    Weak<Texture> SmoothnessMap;
    float MetallicValue = 0;
    Weak<Texture> MatCapTexture;
    bool EnableMatCap = false;
    float AlphaValue = 0;
    float FresnelValue = 0;
    engine::Color Base = Colors::Clear;   ///< Seen head on.
    engine::Color Color = Colors::Clear;  ///< Seen at a slant.
    engine::Color Emmission = Colors::Clear;
    CullMode Cull = CullMode::None;
    bool TransparentDecal = false;
};

/// The surfaces of one kind that a car model can wear.
class CarSurfaceSetup : public Asset {
public:
    DESCRIBED(CarSurfaceSetup);

    const List<Shared<CarSurface>>& CarSurfaces() const { return carSurfaces; }
    /// Absent when no surface has the id.
    Shared<CarSurface> FindSurface(int id) const;
    bool IsCarSurfaceExist(int id) const { return static_cast<bool>(FindSurface(id)); }
    /// Falls back, with a warning, to the default surface and then to the first. Throws when there is none at all.
    Shared<CarSurface> GetCarSurface(int id) const;

    /// With the same fall-backs; does nothing when there is no surface at all.
    void ApplyMaterial(Material& material, int id) const;
    /// Does nothing when no surface has the id.
    void ApplyMaterial(Material& material, int id, bool isOldProperty) const;

private:
    Shared<CarSurface> DefaultSurface() const;

    List<Shared<CarSurface>> carSurfaces;
    int defaultCarSurfaceId = 0;
};

}  // namespace race
