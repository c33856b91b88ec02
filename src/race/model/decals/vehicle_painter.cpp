/*
 * Loads a decal's template, keeps it for later use and writes its corners and pictures into the
 * materials of the car's paintable renderers. PaintDecal waits for the template, then sets the
 * current decal and its transform together, and PassDataToShader writes both to the renderers that
 * UpdateRenderers found last.
 */
#include "race/model/decals/vehicle_painter.h"

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "race/model/decals/decal_helper.h"

namespace race {

DESCRIBE(VehiclePainter, FIELD(_carDecalSo), FIELD(_decalContainer), METHOD(PaintDecal), METHOD(ClearDecal));

Task<> VehiclePainter::PaintDecal(int decalId) {
    const int request = ++_latestRequest;
    const auto placed = co_await GetDecalTransform(decalId);
    // While the template loaded, the component may have been destroyed or a newer call made. If 3
    // is the first decal asked for and 5 the second, the counter stands at 2, so the call for 3
    // still holds 1 and stops here.
    if (!IsAlive() || request != _latestRequest) co_return;

    GetCarDecal(decalId);
    _decalTransform = placed;
    UpdateRenderers();
    PassDataToShader();
}

void VehiclePainter::ClearDecal() {
    // Makes a paint that is still loading out of date, or it would bring a decal back after the
    // clearing.
    ++_latestRequest;
    UpdateRenderers();
    for (const auto& renderer : _renderers.Live()) DecalHelper::EmptyDecal(*renderer->OwnMaterial());
}

void VehiclePainter::PassDataToShader() {
    if (!_decalTransform || !_decal) return;
    for (const auto& renderer : _renderers.Live()) {
        Material& material = *renderer->OwnMaterial();
        DecalHelper::SetDecalLocalPositionMatrix(material, *_decalTransform, *renderer->GetTransform());
        DecalHelper::SetDecalTexture(material, *_decal);
    }
}

Task<Weak<Transform>> VehiclePainter::GetDecalTransform(int decalID) {
    if (const auto placed = _decalDict.TryGet(decalID)) co_return *placed;

    const auto instance = co_await _carDecalSo->SpawnDecal(decalID, _decalContainer);
    if (!instance) {
        Log::Warning("[Config?] Không tìm thấy decal trong {} với decalID {}", _carDecalSo->Name(), decalID);
        co_return nullptr;
    }
    _decalDict.TryAdd(decalID, instance->GetTransform());
    co_return instance->GetTransform();
}

}  // namespace race
