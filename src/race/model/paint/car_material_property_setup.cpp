/*
 * Shows a paint, rim or glass surface on a car through per-renderer overrides, leaving the shared
 * materials as they are. The renderers are gathered in one step, and each apply call then looks
 * its surface up in the car's `CarMaterialSetup`. Applying before the gathering has no effect,
 * because the renderer sets start empty.
 */
#include "race/model/paint/car_material_property_setup.h"

#include "engine/core/describe.h"

namespace race {
namespace {

enum class OtherOverrides { Keep, Clear };

// A null surface clears the block in either mode. With a surface, `Keep` leaves overrides of other
// properties in place, while `Clear` drops them first.
void ShowInBlocks(const SurfaceRenderers& renderers, const Shared<CarSurface>& surface, OtherOverrides others) {
    for (const auto& renderer : renderers.Live()) {
        if (!surface || others == OtherOverrides::Clear) renderer->Overrides().Clear();
        if (surface) surface->ApplyPropertyBlock(renderer->Overrides());
    }
}

}  // namespace

DESCRIBE(CarMaterialPropertySetup, METHOD(FindMeshRenderers), METHOD(ApplyPropertyBlockBody),
         METHOD(ApplyPropertyBlockRim), METHOD(ApplyPropertyBlockGlass));

void CarMaterialPropertySetup::FindMeshRenderers() {
    _rimMeshRenderers = SurfaceRenderers::Rims(*this);
    _glassMeshRenderers = SurfaceRenderers::Glass(*this);
    _bodyMeshRenderers = SurfaceRenderers::Body(*this);
}

void CarMaterialPropertySetup::ApplyPropertyBlockBody(int surfaceId) {
    const auto setup = Find<CarMaterialSetup>();
    // Asked first because `GetPaintSurface` answers an unknown id with a fallback surface, which
    // would be shown where the overrides should be cleared.
    const bool exists = setup && setup->IsCarSurfaceExist(surfaceId);
    ShowInBlocks(_bodyMeshRenderers, exists ? setup->GetPaintSurface(surfaceId) : nullptr, OtherOverrides::Keep);
}

void CarMaterialPropertySetup::ApplyPropertyBlockRim(int surfaceId) {
    const auto setup = Find<CarMaterialSetup>();
    const bool exists = setup && setup->IsRimSurfaceExist(surfaceId);
    ShowInBlocks(_rimMeshRenderers, exists ? setup->GetRimSurface(surfaceId) : nullptr, OtherOverrides::Clear);
}

void CarMaterialPropertySetup::ApplyPropertyBlockGlass(int surfaceId) {
    const auto setup = Find<CarMaterialSetup>();
    const bool exists = setup && setup->IsGlassSurfaceExist(surfaceId);
    ShowInBlocks(_glassMeshRenderers, exists ? setup->GetGlassSurface(surfaceId) : nullptr, OtherOverrides::Clear);
}

}  // namespace race
