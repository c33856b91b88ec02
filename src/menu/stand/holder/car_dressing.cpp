#include "common/loading/loading_helper.h"
#include "data/config/accessory_queries.h"
#include "data/config/customisation_queries.h"
#include "menu/stand/holder/car_garage_holder.h"
#include "net/store/garage/accessories.h"
#include "services/events/garage_car_events.h"
#include "services/events/garage_tuning_events.h"
#include "services/events/inventory_events.h"

// What the car on the stand wears: its parts, surfaces and decal.

namespace menu {

void CarGarageHolder::ProvideParts() {
    EventManager::OnCarGaragePreviewAccessory.Set(
        Bind(this, [this](Shared<Accessory> accessory) { OnSelectUpgradeAccessoryItem(std::move(accessory), false); }));
    EventManager::OnCollectionPreviewAccessory.Set(Bind(this, &CarGarageHolder::OnSelectUpgradeAccessoryItem));
    EventManager::OnResetCarGarageEquipAccessory += Bind(this, &CarGarageHolder::OnResetCarGarageEquipAccessory);
}

void CarGarageHolder::ProvideSurfaces() {
    const auto dropPreview = Bind(this, [this] { SetupDecal(_currentDecalId, -1); });
    const auto wearDecal = Bind(this, [this](int decalId) { _currentDecalId = decalId; });
    EventManager::OnApplyCarMaterialBody.Set(
        Bind(this, [this](int surfaceId) { SetupDecal(_currentDecalId, surfaceId); }));
    EventManager::ResetCarColor.Set(dropPreview);
    EventManager::ResetCarDecal.Set(dropPreview);
    EventManager::OnEquipDecalDone += wearDecal;
    EventManager::OnBuyDecalDone += wearDecal;
    EventManager::OnResetRimSurface += Bind(this, [this] { SetupRimColor(-1); });
    EventManager::OnResetGlassSurface += Bind(this, [this] { SetupGlassColor(-1); });
    EventManager::OnEquipRimSurfaceDone += Bind(this, [this](String carInstanceId, int surfaceId) {
        if (IsOnStand(carInstanceId)) SetupRimColor(surfaceId);
    });
    EventManager::OnEquipGlassSurfaceDone += Bind(this, [this](String carInstanceId, int surfaceId) {
        if (IsOnStand(carInstanceId)) SetupGlassColor(surfaceId);
    });
}

bool CarGarageHolder::IsOnStand(const String& carInstanceId) const {
    return _currentCarData && _currentCarData->InstanceID == carInstanceId;
}

CarGarageHolder::EquippedParts CarGarageHolder::PartsOfShownCar() const {
    if (!IsOtherPlayersCar()) {
        return _currentCarData ? DataManagerStatic::GetAccessoryDataEquipByCar(_currentCarData->InstanceID)
                               : EquippedParts();
    }
    EquippedParts parts;
    for (const auto& accessory : OtherPlayerCarData->Accessories) parts.Set(accessory->Type, accessory);
    return parts;
}

Task<> CarGarageHolder::SetupAccessories(EquippedParts equipped) {
    std::vector<Task<>> mounts;
    for (const auto& [type, stockModel] : _currentCarInfo->AccessoryDefaultModels) {
        if (!equipped.ContainsKey(type)) mounts.push_back(SetupCarAccessory(type, stockModel.Str(), false));
    }
    for (const auto& [type, accessory] : equipped) {
        const auto design = ConfigData::GetAccessoryById(accessory->itemId);
        if (!design) continue;
        _accessoryDataEquipped[design->Type] = design;
        mounts.push_back(SetupCarAccessory(design->Type, design->Model.Str(), false));
    }
    co_await WhenAll(std::move(mounts));
    if (IsAlive() && !IsOtherPlayersCar()) EventManager::OnSetupCarModelSuccess.Raise();
}

Task<> CarGarageHolder::SetupCarAccessory(AccessoryType type, std::string model, bool isFromCollection) {
    if (_currentCarName.empty()) co_return;
    const auto isFitted = [&](const auto& fitted) { return fitted.second == model; };
    if (!isFromCollection && std::ranges::any_of(_accessoryEquip, isFitted)) co_return;

    if (!co_await Mount(type, model)) co_return;
    ShowNameOnPlate();
    SetupCarTransformer();
}

/// False when the car has been changed meanwhile.
Task<bool> CarGarageHolder::Mount(AccessoryType type, std::string model) {
    constexpr int Wheels = 4;
    const int change = _latestChange;
    const int count = type == AccessoryType::Rim ? Wheels : 1;
    std::vector<Task<Weak<SceneObject>>> loads;
    for (int index = 0; index < count; ++index) {
        loads.push_back(LoadingHelper::InstantiateAsync(LoadingHelper::GetGCarComponentPath({}, model), tempPlace));
    }
    std::vector<Weak<SceneObject>> parts;
    for (const auto& load : loads) parts.push_back(co_await load);
    if (!IsAlive() || change != _latestChange) {
        for (const auto& part : parts) {
            if (part) Destroy(part);
        }
        co_return false;
    }
    _accessoryEquip[type] = model;

    const auto body = Model() ? Model()->CarBodySetup() : nullptr;
    const auto paint = GetCarMaterialSetup(_currentCarName);
    const auto part = parts.front();
    if (!body || !part) co_return true;
    if (type == AccessoryType::Rim) {
        const auto material = paint ? paint->GetRimMaterial() : nullptr;
        body->SetupWheel1(parts[0], material, false);
        body->SetupWheel2(parts[1], material, false);
        body->SetupWheel3(parts[2], material, false);
        body->SetupWheel4(parts[3], material, false);
        co_return true;
    }
    switch (type) {
        case AccessoryType::FrontBumper: body->SetupBumperF(part, false); break;
        case AccessoryType::RearBumper: body->SetupBumperR(part, false); break;
        case AccessoryType::Fender: body->SetFender(part, false); break;
        case AccessoryType::Spoiler: body->SetSpoiler(part, false); break;
        case AccessoryType::Engine: body->SetEngine(part, false); break;
        case AccessoryType::Hood: body->SetHood(part, false); break;
        case AccessoryType::Skirt: body->SetSkirts(part, false); break;
        default: Destroy(part); co_return true;
    }
    if (const auto renderer = part->Find<MeshRenderer>(); renderer && paint) {
        renderer->SetSharedMaterial(paint->GetBodyMaterial());
    }
    co_return true;
}

void CarGarageHolder::SetupCarTransformer() const {
    const auto stances = Model() ? Model()->CarTransformer() : nullptr;
    if (!stances || !_currentCarInfo) return;

    int wheels = 0;
    int lowering = 0;
    for (const auto& set : ConfigData::GetAccessorySetsByCar(_currentCarInfo->Id)) {
        const auto belongs = [&](const auto& fitted) {
            return fitted.second && fitted.second->AccessorySetId == set->Id;
        };
        if (std::ranges::count_if(_accessoryDataEquipped, belongs) < set->ActiveAmount) continue;
        if (set->WheelTransformId >= 1) wheels = set->WheelTransformId;
        if (set->LowerTransformId >= 1) lowering = set->LowerTransformId;
    }
    stances->ChangeCarWheelsTran(wheels);
    EventManager::OnCarBodyTransform.Raise(_currentCarInfo, stances->GetLowerCarValueById(lowering));
}

Task<> CarGarageHolder::OnSelectUpgradeAccessoryItem(Shared<Accessory> accessory, bool isFromCollection) {
    if (!accessory) co_return;

    _accessoryDataEquipped[accessory->Type] = accessory;
    co_await SetupCarAccessory(accessory->Type, accessory->Model.Str(), isFromCollection);
    if (IsAlive()) co_await SetupDecal(_currentDecalId, -1);  // The new part has no paint yet.
}

Task<> CarGarageHolder::OnResetCarGarageEquipAccessory(AccessoryType type) {
    const auto stockModel = _currentCarInfo ? _currentCarInfo->AccessoryDefaultModels.TryGet(type) : std::nullopt;
    if (!stockModel) co_return;

    _accessoryDataEquipped[type] = nullptr;
    co_await SetupCarAccessory(type, stockModel->Str(), false);
    if (IsAlive()) co_await SetupDecal(_currentDecalId, -1);
}

int CarGarageHolder::OwnSurface(int CarData::* worn, int Car::* stock) const {
    const int surfaceId = _currentCarData ? (*_currentCarData).*worn : 0;
    return surfaceId >= 1 ? surfaceId : (*_currentCarInfo).*stock;
}

void CarGarageHolder::SetupColor(int surfaceId) {
    if (!_currentCarInfo) return;
    const int own = OwnSurface(&CarData::BodySurfaceId, &Car::BodySurfaceIdDefault);
    const int shown = surfaceId >= 0 ? surfaceId : own;
    ApplySurface(VehicleSurfaceType::Body, shown, shown != own);
}

void CarGarageHolder::SetupRimColor(int surfaceId) {
    if (!_currentCarInfo) return;
    const int shown = surfaceId >= 0 ? surfaceId : OwnSurface(&CarData::RimSurfaceId, &Car::RimSurfaceIdDefault);
    ApplySurface(VehicleSurfaceType::Rim, shown, false);
    ApplySurface(VehicleSurfaceType::JetEngine, shown, false);
}

void CarGarageHolder::SetupGlassColor(int surfaceId) {
    if (!_currentCarInfo) return;
    const int shown = surfaceId >= 0 ? surfaceId : OwnSurface(&CarData::GlassSurfaceId, &Car::GlassSurfaceDefaultId);
    ApplySurface(VehicleSurfaceType::Glass, shown, false);
}

/// By the model's colour manager or, if it has none, by its material setup.
void CarGarageHolder::ApplySurface(VehicleSurfaceType kind, int surfaceId, bool useTransition) const {
    const auto model = Model();
    if (!model) return;
    if (const auto colors = model->VehicleColorManager()) {
        colors->ApplyColorToSurface(kind, surfaceId, useTransition);
    } else if (const auto paint = model->CarMaterialSetup()) {
        if (kind == VehicleSurfaceType::Body) paint->ChangeBodySurfaceImmediately(surfaceId);
        if (kind == VehicleSurfaceType::Rim) paint->ApplyMaterialRim(surfaceId);
        if (kind == VehicleSurfaceType::Glass) paint->ChangeGlassSurface(surfaceId);
    }
}

Task<> CarGarageHolder::SetupDecal(int decalId, int surfaceId) {
    const auto painter = GetVehiclePainter(_currentCarName);
    const int shown = decalId > 0 ? decalId : _currentDecalId;
    if (painter && shown > 0) {
        const int change = _latestChange;
        co_await painter->PaintDecal(shown);
        if (!IsAlive() || change != _latestChange) co_return;

        if (const auto own = ConfigData::GetDecalExtend(shown)) {
            if (own->SurfaceId >= 1) SetupColor(own->SurfaceId);
            if (own->RimSurfaceId >= 1) SetupRimColor(own->RimSurfaceId);
            if (own->GlassSurfaceId >= 1) SetupGlassColor(own->GlassSurfaceId);
            co_return;
        }
    } else if (painter) {
        painter->ClearDecal();
    }
    SetupRimColor(-1);
    SetupGlassColor(-1);
    if (painter) SetupColor(surfaceId);
}

}  // namespace menu
