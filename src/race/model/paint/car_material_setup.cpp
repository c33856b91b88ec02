/*
 * Looks up paint, rim and glass surfaces by id and writes them into the shared materials of the
 * matching renderers. Paint can fade over several frames or switch at once, and both ways go
 * through one cancellation source, so that a newer change ends an older fade. Outside the
 * showroom, creation also sets the body's shader and centre, and a screen event refreshes the
 * centre while the component is enabled.
 */
#include "race/model/paint/car_material_setup.h"

#include "common/rendering/shared_shaders.h"
#include "data/config/game_flags.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/effects/shader_id_lib.h"
#include "services/events/screen_events.h"

namespace race {
namespace {

Shared<CarSurface> SurfaceOf(Weak<CarSurfaceSetup> setup, int id) {
    return setup ? setup->GetCarSurface(id) : nullptr;
}

List<Shared<CarSurface>> SurfacesOrEmpty(Weak<CarSurfaceSetup> setup) {
    return setup ? setup->CarSurfaces() : List<Shared<CarSurface>>::New();
}

}  // namespace

DESCRIBE(CarMaterialSetup, FIELD(_bodyMaterial).Optional(), FIELD(carSurfaceSetup).Optional(),
         FIELD(_rimMaterial).Optional(), FIELD(carRimMaterialSO).Optional(), FIELD(carGlassMaterialSO).Optional(),
         FIELD(_colorTransitionSpeed));

Shared<CarSurface> CarMaterialSetup::GetPaintSurface(int id) const {
    return SurfaceOf(carSurfaceSetup, id);
}

Shared<CarSurface> CarMaterialSetup::GetRimSurface(int id) const {
    return SurfaceOf(carRimMaterialSO, id);
}

Shared<CarSurface> CarMaterialSetup::GetGlassSurface(int id) const {
    return SurfaceOf(carGlassMaterialSO, id);
}

List<Shared<CarSurface>> CarMaterialSetup::GetBodySurfaceList() const {
    return carSurfaceSetup ? carSurfaceSetup->CarSurfaces() : nullptr;
}

List<Shared<CarSurface>> CarMaterialSetup::GetRimSurfaceList() const {
    return SurfacesOrEmpty(carRimMaterialSO);
}

List<Shared<CarSurface>> CarMaterialSetup::GetGlassSurfaceList() const {
    return SurfacesOrEmpty(carGlassMaterialSO);
}

Task<> CarMaterialSetup::ChangeBodySurface(int surfaceId) {
    // Restarted before the lookup, so a running fade ends even when the model has no paints.
    // Joining the destruction token stops the fade when this component goes away.
    const auto token = _changeColorToken.Restart().Or(DestructionToken());
    if (const auto surface = GetPaintSurface(surfaceId)) {
        // The body renderers are gathered anew for each change, so parts mounted since the last
        // one are included. At the default speed of 0.9 a fade takes about 1 / 0.9 = 1.1 seconds.
        co_await SurfaceRenderers::Fade(SurfaceRenderers::Body(*this), surface, _colorTransitionSpeed, token);
    }
}

void CarMaterialSetup::ChangeBodySurfaceImmediately(int surfaceId) {
    // Must come before the new paint is shown, or a running fade would go on moving the slider and
    // finish by showing its own paint.
    _changeColorToken.Cancel();
    if (const auto surface = GetPaintSurface(surfaceId)) SurfaceRenderers::Body(*this).Show(*surface);
}

void CarMaterialSetup::ChangeRimColor(int rimId) {
    if (const auto surface = GetRimSurface(rimId)) SurfaceRenderers::Rims(*this).Show(*surface);
}

void CarMaterialSetup::ChangeGlassSurface(int glassId) {
    if (const auto surface = GetGlassSurface(glassId)) SurfaceRenderers::Glass(*this).Show(*surface);
}

void CarMaterialSetup::ApplyMaterialRim(int rimMatId) {
    // Writes straight to the material without searching for renderers. An unknown id still changes
    // it, to the default surface.
    if (carRimMaterialSO && _rimMaterial) carRimMaterialSO->ApplyMaterial(*_rimMaterial, rimMatId);
}

void CarMaterialSetup::SetCenter(float x, float y, float z) {
    if (_bodyMaterial && carSurfaceSetup) _bodyMaterial->SetVector(ShaderIDLib::Center, {x, y, z, 0});
}

void CarMaterialSetup::WhenCreated() {
    if (ConfigData::Flags().IsInShowRoom) return;  // Its cars share their materials, and differ by property blocks.
    // The argument is not used there, so null can stand in for the event's layer.
    ResetField(nullptr);
    ChangeShader();
}

void CarMaterialSetup::WhenEnabled() {
    if (!ConfigData::Flags().IsInShowRoom)
        EventManager::OnPrepareHideLayer += Bind(this, &CarMaterialSetup::ResetField);
}

void CarMaterialSetup::WhenDisabled() {
    // Does not ask for the showroom flag, so a handler added earlier is removed even if the flag
    // has changed since.
    EventManager::OnPrepareHideLayer -= Bind(this, &CarMaterialSetup::ResetField);
}

void CarMaterialSetup::ChangeShader() {
    const auto shader = GlobalShader::Instance()->CarSurfaceChangeColorShader;
    // `SurfaceRenderers` keeps only renderers that have a material, so it is used here without a
    // check. Body parts are told by the material's name, so the new shader does not change which
    // ones are found later.
    for (const auto& renderer : SurfaceRenderers::Body(*this).Live()) renderer->SharedMaterial()->SetShader(shader);
    if (_bodyMaterial) _bodyMaterial->SetShader(shader);
}

void CarMaterialSetup::ResetField(Shared<ui::ShowLayerData> /*closingLayer*/) {
    const Vector3 center = GetObject()->Root()->GetTransform()->Position();
    SetCenter(center.x, center.y, center.z);
}

}  // namespace race
