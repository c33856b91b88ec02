#include "race/model/vehicle_model_controller.h"

#include <algorithm>
#include <utility>

#include "common/rendering/shared_shaders.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/gui/text/world_text.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/model/paint/surface_renderers.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"
#include "services/remote/remote_config.h"

namespace race {
namespace {

struct RaceModelState {
    bool FirstTimeInit = true;
};

bool IsBodyMaterial(const Material& material) {
    return NameContains(material, "Body");
}

bool IsGlassMaterial(const Material& material) {
    return NameContains(material, "Glass");
}

bool IsRimMaterial(const Material& material) {
    return NameContains(material, "Rim") && !NameContains(material, "Screw") && !NameContains(material, "Border");
}

bool IsTireMaterial(const Material& material) {
    return NameContains(material, "Tire");
}

bool IsLitMaterial(const Material& material) {
    return ShaderNameContains(material, "Lit");
}

bool IsChangedInRace(const Material& material) {
    return IsBodyMaterial(material) || IsGlassMaterial(material) || IsRimMaterial(material) ||
           IsLitMaterial(material) || IsTireMaterial(material);
}

bool UsesCheapShaders() {
    return !Global<RaceModelState>().FirstTimeInit && FirebaseManager::Remote().UserRemoteConfig.ChangeMatcap != 0 &&
           GameStatic::Stage().Map == 0;
}

}  // namespace

DESCRIBE(VehicleModelController, FIELD(_bodyRoot), FIELD(_wheelsRoot), FIELD(_modelCombiner), FIELD(_bodySurfaceSetup),
         FIELD(_carDecalSo), FIELD(_glassSurfaceSetup), FIELD(_rimSurfaceSetup), FIELD(_jetEngineSetup).Optional());

void VehicleModelController::SetFirstTimeInit(bool isFirst) {
    Global<RaceModelState>().FirstTimeInit = isFirst;
}

bool VehicleModelController::IsPreset() const {
    return NameContains(*this, "_Preset_");
}

void VehicleModelController::Preprocess() {
    _controller = FindInParents<BaseCarController>();
    ClearCreatedObject();
    _renderers = List<Weak<Renderer>>::New();
    ProcessBody();
    ProcessWheels();
    if (!_controller) return;  // It is only on show.
    _controller->Data().SetValue(BlackboardKeys::Renderers, _renderers);
    _controller->BodyTrans = _bodyRoot;
}

void VehicleModelController::ProcessBody() {
    _modelCombiner.CombineMeshes(_bodyRoot);
    _modelCombiner.CloneMaterials(IsChangedInRace);
    _farMeshes.AddTo(*_modelCombiner.Rend());
    _renderers.Add(_modelCombiner.Rend());
    for (const auto& plate : _bodyRoot->FindAllInChildren<WorldText>()) _renderers.Add(plate);
    _materials = _modelCombiner.Materials();
}

void VehicleModelController::ProcessWheels() {
    Dictionary<Weak<Material>, Weak<Material>> own;
    for (const auto& renderer : _wheelsRoot->FindAllInChildren<MeshRenderer>()) {
        const auto shared = renderer->SharedMaterial();
        if (!own.ContainsKey(shared)) {
            const bool changes = IsRimMaterial(*shared) || IsTireMaterial(*shared);
            own.Add(shared, changes ? _createdObjects.emplace_back(Instantiate(shared)) : shared);
            _materials.push_back(own[shared]);
        }
        renderer->SetSharedMaterial(own[shared]);
        _farMeshes.AddTo(*renderer);
        _renderers.Add(renderer);
    }
}

void VehicleModelController::Recolor(int bodySurfaceId, int decalId, int glassSurfaceId, int rimSurfaceId) {
    const GlobalShader& shaders = *GlobalShader::Instance();
    bodyMaterial = FirstMaterial(IsBodyMaterial);
    glassMaterial = FirstMaterial(IsGlassMaterial);
    rimMaterial = FirstMaterial(IsRimMaterial);
    tireMaterial = FirstMaterial(IsTireMaterial);

    if (bodyMaterial) {
        bodyMaterial->SetShader(UsesCheapShaders() ? shaders.CarSurfaceMatCapShader : shaders.CarSurfaceNitroShader);
        if (_controller) _controller->Data().SetValue(BlackboardKeys::MainMaterial, bodyMaterial);
        PaintSurface(_bodySurfaceSetup, bodySurfaceId, *bodyMaterial);
        PaintDecal(decalId);
    }
    if (glassMaterial) {
        glassMaterial->SetShader(UsesCheapShaders() ? shaders.CarSurfaceGlassInGame : shaders.CarSurfaceNitroShader);
        PaintSurface(_glassSurfaceSetup, glassSurfaceId, *glassMaterial);
    }
    if (rimMaterial) {
        PaintSurface(_rimSurfaceSetup, rimSurfaceId, *rimMaterial);
        rimMaterial->SetShader(IsPreset() ? shaders.UnlitRotateWheel : shaders.LitRotateWheel);
    }
    if (_jetEngineSetup) _jetEngineSetup->ChangeColorInGame(rimSurfaceId);
    if (tireMaterial) tireMaterial->SetShader(shaders.TireRotation);
}

void VehicleModelController::PaintSurface(Weak<CarSurfaceSetup> surfaceSetup, int id, Material& material) {
    if (id < 1) return;
    if (const auto surface = surfaceSetup->FindSurface(id)) return surface->Paint(material);
    Log::Error("Can't find surface with id {} in {}", id, surfaceSetup->Name());
}

void VehicleModelController::PaintDecal(int decalId) const {
    if (decalId < 1) return;
    const auto decal = _carDecalSo->FindDecal(decalId);
    if (!decal) return Log::Error("Can't find decal with id {} in {}", decalId, _carDecalSo->Name());
    if (!_bodyRoot) return Log::Error("PaintDecal error, _bodyRoot is null");
    if (!GetTransform()->Parent()) return Log::Error("PaintDecal error, transform.parent is null");
    decal->Paint(bodyMaterial, _bodyRoot, GetTransform()->Parent());
}

void VehicleModelController::ReplaceLitMaterials() {
    const GlobalShader& shaders = *GlobalShader::Instance();
    for (const auto& material : _materials) {
        if (!IsLitMaterial(*material) || IsRimMaterial(*material)) continue;
        const bool isFlat = NameContains(*material, "Light") || NameContains(*material, "Bottom");
        material->SetShader(isFlat ? shaders.Unlit : shaders.TorvicMatCapShader);
    }
}

Weak<Material> VehicleModelController::FirstMaterial(bool (*isOfKind)(const Material&)) const {
    const auto found = std::ranges::find_if(_materials, [&](Weak<Material> material) { return isOfKind(*material); });
    return found == _materials.end() ? nullptr : *found;
}

void VehicleModelController::ClearCreatedObject() {
    for (const auto& copy : std::exchange(_createdObjects, {})) Destroy(copy);
    _farMeshes.DestroyAll();
}

void VehicleModelController::WhenDestroyed() {
    SetFirstTimeInit(true);
    ClearCreatedObject();
    _modelCombiner.Dispose();
}

}  // namespace race
