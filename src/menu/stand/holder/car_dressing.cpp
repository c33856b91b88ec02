#include <algorithm>

#include "data/config/accessory_queries.h"
#include "data/config/customisation_queries.h"
#include "data/rules/cars/finishes.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/stand/events.h"
#include "menu/stand/holder/car_fitting.h"
#include "menu/stand/holder/car_garage_holder.h"
#include "net/store/garage/accessories.h"

// What the car on the stand wears: its parts, surfaces and decal.

namespace menu {

void CarGarageHolder::ProvideParts() {
    EventManager::OnCarGaragePreviewAccessory.Set(
        Bind(this, [this](Shared<Accessory> accessory) { OnSelectUpgradeAccessoryItem(std::move(accessory), false); }));
    EventManager::OnCollectionPreviewAccessory.Set(Bind(this, &CarGarageHolder::OnSelectUpgradeAccessoryItem));
    EventManager::OnResetCarGarageEquipAccessory += Bind(this, &CarGarageHolder::OnResetCarGarageEquipAccessory);
}

void CarGarageHolder::ProvideSurfaces() {
    const auto wearDecal = Bind(this, [this](int decalId) { _currentDecalId = decalId; });
    EventManager::OnApplyCarMaterialBody.Set(
        Bind(this, [this](int surfaceId) { SetupDecal(_currentDecalId, surfaceId); }));
    EventManager::ResetCarColor.Set(Bind(this, [this] { SetupDecal(_currentDecalId, -1); }));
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

Dictionary<AccessoryType, String> CarGarageHolder::StockModels() const {
    return ConfigData::GetStockModels(*_currentCarInfo, _currentCarData ? _currentCarData->BodyKitId : -1);
}

Task<> CarGarageHolder::SetupAccessories(EquippedParts equipped) {
    std::vector<Task<>> mounts;
    for (const auto& [type, stockModel] : StockModels()) {
        if (!equipped.ContainsKey(type)) mounts.push_back(SetupCarAccessory(type, stockModel.Str(), false));
    }
    for (const auto& [type, accessory] : equipped) {
        const auto design = ConfigData::GetAccessoryById(accessory->itemId);
        if (!design) continue;
        _accessoryDataEquipped[design->Type] = design;
        mounts.push_back(SetupCarAccessory(design->Type, design->Model.Str(), false));
    }
    co_await WhenAll(std::move(mounts));
}

Task<> CarGarageHolder::SetupCarAccessory(AccessoryType type, std::string model, bool isFromCollection) {
    if (_currentCarName.empty()) co_return;
    const auto isFitted = [&](const auto& fitted) { return fitted.second == model; };
    if (!isFromCollection && std::ranges::any_of(_accessoryEquip[_currentCarName], isFitted)) co_return;

    if (!co_await Mount(type, model)) co_return;
    ShowNameOnPlate();
    SetupCarTransformer();
}

/// False when the car has been changed meanwhile.
Task<bool> CarGarageHolder::Mount(AccessoryType type, std::string model) {
    const int change = _latestChange;
    const auto copies = co_await CarFitting::MakePart(type, model, tempPlace);
    if (!IsAlive() || change != _latestChange) {
        for (const auto& copy : copies) {
            if (copy) Destroy(copy);
        }
        co_return false;
    }
    // What the content did not have is tried again at the next change.
    if (Model() && copies.front()) _accessoryEquip[_currentCarName][type] = model;
    CarFitting::FitPart(Model(), type, copies);
    co_return true;
}

void CarGarageHolder::SetupCarTransformer() const {
    const auto stances = Model() ? Model()->CarTransformer() : nullptr;
    if (!stances || !_currentCarInfo) return;

    const auto stance = CarFitting::StanceOf(_currentCarInfo->Id, _accessoryDataEquipped);
    stances->ChangeCarWheelsTran(stance.Wheels);
    EventManager::OnCarBodyTransform.Raise(_currentCarInfo, stances->GetLowerCarValueById(stance.Lowering));
}

Task<> CarGarageHolder::OnSelectUpgradeAccessoryItem(Shared<Accessory> accessory, bool isFromCollection) {
    if (!accessory) co_return;

    _accessoryDataEquipped[accessory->Type] = accessory;
    co_await SetupCarAccessory(accessory->Type, accessory->Model.Str(), isFromCollection);
    if (IsAlive()) co_await SetupDecal(_currentDecalId, -1);  // The new part has no paint yet.
}

Task<> CarGarageHolder::OnResetCarGarageEquipAccessory(AccessoryType type) {
    const auto stockModel = _currentCarInfo ? StockModels().TryGet(type) : std::nullopt;
    if (!stockModel) co_return;

    _accessoryDataEquipped[type] = nullptr;
    co_await SetupCarAccessory(type, stockModel->Str(), false);
    if (IsAlive()) co_await SetupDecal(_currentDecalId, -1);
}

CarGarageHolder::Finish CarGarageHolder::OwnFinish() const {
    return FinishWith(_currentCarData ? _currentCarData->DecalId : 0);
}

CarGarageHolder::Finish CarGarageHolder::FinishWith(int decalId) const {
    CarData car = _currentCarData ? *_currentCarData : CarData{.Id = _currentCarInfo->Id};
    car.DecalId = decalId;
    const auto surfaces = Rules::SurfacesOf(car);
    return {surfaces.Body, surfaces.Rim, surfaces.Glass, std::max(decalId, 0)};
}

bool CarGarageHolder::WearsOwnParts() const {
    const auto equipped = PartsOfShownCar();
    const auto worn = _accessoryEquip.find(_currentCarName);
    if (worn == _accessoryEquip.end()) return true;
    const auto stock = StockModels();
    return std::ranges::all_of(worn->second, [&](const auto& fitted) {
        const auto& [type, model] = fitted;
        const auto own = equipped.GetOrDefault(type);
        const auto design = own ? ConfigData::GetAccessoryById(own->itemId) : nullptr;
        return model == (design ? design->Model : stock.GetOrDefault(type)).Str();
    });
}

bool CarGarageHolder::ShowsAsOwned(const String& carInstanceId) const {
    return !_isChanging && IsOnStand(carInstanceId) && carSpawnParent->GetObject()->IsActiveInHierarchy() &&
           _shownFinish == OwnFinish() && WearsOwnParts();
}

void CarGarageHolder::SetupColor(int surfaceId) {
    if (!_currentCarInfo) return;
    const int own = OwnFinish().Body;
    const int shown = surfaceId >= 0 ? surfaceId : own;
    _shownFinish.Body = shown;
    CarFitting::ApplySurface(Model(), VehicleSurfaceType::Body, shown, shown != own);
}

void CarGarageHolder::SetupRimColor(int surfaceId) {
    if (!_currentCarInfo) return;
    const int shown = surfaceId >= 0 ? surfaceId : OwnFinish().Rim;
    _shownFinish.Rim = shown;
    CarFitting::ApplySurface(Model(), VehicleSurfaceType::Rim, shown);
    CarFitting::ApplySurface(Model(), VehicleSurfaceType::JetEngine, shown);
}

void CarGarageHolder::SetupGlassColor(int surfaceId) {
    if (!_currentCarInfo) return;
    const int shown = surfaceId >= 0 ? surfaceId : OwnFinish().Glass;
    _shownFinish.Glass = shown;
    CarFitting::ApplySurface(Model(), VehicleSurfaceType::Glass, shown);
}

Task<> CarGarageHolder::SetupDecal(int decalId, int surfaceId) {
    const auto painter = GetVehiclePainter(_currentCarName);
    int shown = decalId > 0 ? decalId : _currentDecalId;
    if (surfaceId >= 0 && ConfigData::GetDecalExtend(shown)) shown = 0;
    _shownFinish.Decal = std::max(shown, 0);
    if (painter && shown > 0) {
        const int change = _latestChange;
        co_await painter->PaintDecal(shown);
        if (!IsAlive() || change != _latestChange) co_return;
    } else if (painter) {
        painter->ClearDecal();
    }
    if (!_currentCarInfo) co_return;

    const auto finish = FinishWith(shown);
    SetupRimColor(finish.Rim);
    SetupGlassColor(finish.Glass);
    if (painter) SetupColor(surfaceId >= 0 ? surfaceId : finish.Body);
}

}  // namespace menu
