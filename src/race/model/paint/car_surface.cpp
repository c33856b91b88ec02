/*
 * Carries the shader values of a car surface to and from materials and property blocks. A surface
 * can be captured from a material and then written as the current values, as the `New` values that
 * a fade heads for, or as one renderer's overrides. These ways share `ApplyValueColor` for the
 * values that can fade. `CarSurfaceSetup` searches its list by id, and its methods differ in what
 * an unknown id gives: null, a fallback or no change.
 */
#include "race/model/paint/car_surface.h"

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE_ENUM(CustomizeItemType, Rare, Epic, Legendary);
DESCRIBE(CarSurface, FIELD(SurfaceId), FIELD(Type), FIELD(SmoothnessLowerValue), FIELD(SmoothnessUpperValue),
         FIELD(VoronoiSmoothness), FIELD(VoronoiDensity), FIELD(SmoothnessMap).Optional(), FIELD(MetallicValue),
         FIELD(MatCapTexture).Optional(), FIELD(EnableMatCap), FIELD(AlphaValue), FIELD(FresnelValue), FIELD(Base),
         FIELD(Color), FIELD(Emmission), FIELD(Cull), FIELD(TransparentDecal));
DESCRIBE(CarSurfaceSetup, FIELD(carSurfaces), FIELD(defaultCarSurfaceId));

// `Type` is not read from the material and keeps its default. Switches are stored there as floats,
// and a value above 0 counts as on. `Cull` is truncated, so 2.0 becomes 2.
CarSurface::CarSurface(const Material& material, int id)
    : SurfaceId(id),
      SmoothnessLowerValue(material.GetFloat(ShaderIDLib::SmoothnessLower)),
      SmoothnessUpperValue(material.GetFloat(ShaderIDLib::SmoothnessUpper)),
      VoronoiSmoothness(material.GetFloat(ShaderIDLib::VoronoiSmoothness) > 0),
      VoronoiDensity(material.GetFloat(ShaderIDLib::VoronoiDensity)),
      SmoothnessMap(material.GetTexture(ShaderIDLib::SmoothnessMap)),
      MetallicValue(material.GetFloat(ShaderIDLib::Metallic)),
      MatCapTexture(material.GetTexture(ShaderIDLib::MatCap)),
      EnableMatCap(material.GetFloat(ShaderIDLib::EnableMatCap) > 0),
      AlphaValue(material.GetFloat(ShaderIDLib::Alpha)),
      FresnelValue(material.GetFloat(ShaderIDLib::Fresnel)),
      Base(material.GetColor(ShaderIDLib::Base)),
      Color(material.GetColor(ShaderIDLib::Color)),
      Emmission(material.GetColor(ShaderIDLib::Emission)),
      Cull(static_cast<CullMode>(Math::TruncateToInt(material.GetFloat(ShaderIDLib::Cull)))),
      TransparentDecal(material.GetFloat(ShaderIDLib::TransparentDecal) > 0) {}

// Leaves the Voronoi, mat-cap and decal properties alone. The slider is not reset either;
// `SurfaceRenderers::Show` does that after this call.
void CarSurface::ApplyMaterial(Material& material) const {
    ApplyValueColor(material, true);
    material.SetTexture(ShaderIDLib::SmoothnessMap, SmoothnessMap);
    material.SetFloat(ShaderIDLib::Alpha, AlphaValue);
    material.SetFloat(ShaderIDLib::Cull, static_cast<float>(Cull));
}

// The target set has no smoothness map, alpha or cull mode, so those three change only when the
// fade ends and `ApplyMaterial` writes them.
void CarSurface::ApplyNewMaterial(Material& material) const {
    ApplyValueColor(material, false);
}

void CarSurface::ApplyValueColor(Material& material, bool isOldProperty) const {
    // The cast picks the `PropertyBlock` overload. Without it this call would choose the
    // `Material` overload again and recurse without end.
    ApplyValueColor(static_cast<PropertyBlock&>(material), isOldProperty);
    material.SetFloat(isOldProperty ? ShaderIDLib::SmoothnessLower : ShaderIDLib::SmoothnessLowerNew,
                      SmoothnessLowerValue);
    material.SetFloat(isOldProperty ? ShaderIDLib::SmoothnessUpper : ShaderIDLib::SmoothnessUpperNew,
                      SmoothnessUpperValue);
}

void CarSurface::ApplyValueColor(PropertyBlock& block, bool isOldProperty) const {
    block.SetFloat(isOldProperty ? ShaderIDLib::Fresnel : ShaderIDLib::FresnelNew, FresnelValue);
    block.SetColor(isOldProperty ? ShaderIDLib::Base : ShaderIDLib::BaseNew, Base);
    block.SetColor(isOldProperty ? ShaderIDLib::Color : ShaderIDLib::ColorNew, Color);
    block.SetColor(isOldProperty ? ShaderIDLib::Emission : ShaderIDLib::EmissionNew, Emmission);
    block.SetFloat(isOldProperty ? ShaderIDLib::Metallic : ShaderIDLib::MetallicNew, MetallicValue);
}

void CarSurface::ApplyPropertyBlock(PropertyBlock& block) const {
    // A block gets the overload that omits smoothness, so both smoothness bounds are written
    // separately below.
    ApplyValueColor(block, true);
    // Overrides whatever slider value the shared material holds, so that this renderer shows the
    // current values and not a fade's target.
    block.SetFloat(ShaderIDLib::Slider, 0);
    block.SetFloat(ShaderIDLib::SmoothnessLower, SmoothnessLowerValue);
    block.SetFloat(ShaderIDLib::SmoothnessUpper, SmoothnessUpperValue);
    block.SetFloat(ShaderIDLib::Alpha, AlphaValue);
    block.SetFloat(ShaderIDLib::Cull, static_cast<float>(Cull));
}

// Unlike `ApplyMaterial`, this sets the Voronoi density and leaves the smoothness map and cull
// mode as the material has them.
void CarSurface::Paint(Material& material) const {
    ApplyValueColor(material, true);
    material.SetFloat(ShaderIDLib::VoronoiDensity, VoronoiDensity);
    material.SetFloat(ShaderIDLib::Alpha, AlphaValue);
}

// If two surfaces share an id, the earlier one in the list wins.
Shared<CarSurface> CarSurfaceSetup::FindSurface(int id) const {
    for (const auto& surface : carSurfaces) {
        if (surface->SurfaceId == id) return surface;
    }
    return nullptr;
}

// With surfaces 3 and 5 and a default id of 9, asking for 4 warns twice, once for 4 and once for
// 9, and returns surface 3.
Shared<CarSurface> CarSurfaceSetup::GetCarSurface(int id) const {
    if (const auto surface = FindSurface(id)) return surface;
    Log::Warning("Không tìm thấy surfaceId {}", id);
    return DefaultSurface();
}

Shared<CarSurface> CarSurfaceSetup::DefaultSurface() const {
    if (const auto surface = FindSurface(defaultCarSurfaceId)) return surface;
    Log::Warning("Không tìm thấy defaultCarSurfaceId {} : {}", Name(), defaultCarSurfaceId);
    return carSurfaces[0];
}

void CarSurfaceSetup::ApplyMaterial(Material& material, int id) const {
    if (const auto surface = FindSurface(id)) return surface->ApplyMaterial(material);
    Log::Warning("{} has no surface {}", Name(), id);
    // `DefaultSurface` ends by indexing the first surface, so an empty list has to be ruled out
    // here.
    if (!carSurfaces.IsEmpty()) DefaultSurface()->ApplyMaterial(material);
}

void CarSurfaceSetup::ApplyMaterial(Material& material, int id, bool isOldProperty) const {
    if (const auto surface = FindSurface(id)) surface->ApplyValueColor(material, isOldProperty);
}

}  // namespace race
