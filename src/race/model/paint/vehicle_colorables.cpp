#include "race/model/paint/vehicle_colorables.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(BaseVehicleColorable, FIELD(surfaceSetup));
DESCRIBE(BodyColorable, FIELD(transitionSpeed));
DESCRIBE(RimColorable);
DESCRIBE(GlassColorable);
DESCRIBE(VehicleColorManager);

Task<> BodyColorable::ApplyColor(int surfaceId, bool useTransition) {
    const auto token = changeColorToken.Restart().Or(DestructionToken());
    const auto surface = surfaceSetup->GetCarSurface(surfaceId);
    const auto targets = SurfaceRenderers::Body(*this);
    if (!useTransition) co_return targets.Show(*surface);
    co_await SurfaceRenderers::Fade(targets, surface, transitionSpeed, token);
}

Task<> RimColorable::ApplyColor(int surfaceId, bool /*useTransition*/) {
    co_return SurfaceRenderers::Rims(*this).Show(*surfaceSetup->GetCarSurface(surfaceId));
}

Task<> GlassColorable::ApplyColor(int surfaceId, bool /*useTransition*/) {
    co_return SurfaceRenderers::Glass(*this).Show(*surfaceSetup->GetCarSurface(surfaceId));
}

Task<> VehicleColorManager::ApplyColorToSurface(VehicleSurfaceType surfaceType, int surfaceId, bool useTransition) {
    if (_colorables.empty()) OnValidate();
    const auto found = _colorables.find(surfaceType);
    if (found == _colorables.end() || !found->second->CanApplyColor(surfaceId)) co_return;

    const SurfaceTransit transit;
    co_await found->second->ApplyColor(surfaceId, useTransition);
}

void VehicleColorManager::OnValidate() {
    _colorables.clear();
    for (const auto& colorable : FindAllInChildren<BaseVehicleColorable>(Inactive::Include)) {
        _colorables[colorable->SurfaceType()] = colorable;
    }
}

}  // namespace race
