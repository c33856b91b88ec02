#include "menu/showroom/cars/car_slot_setup.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/customisation_queries.h"
#include "data/rules/cars/finishes.h"
#include "engine/core/describe.h"
#include "engine/math/rotation.h"

namespace menu {

DESCRIBE(ShowRoom_CarSlotSetup, FIELD(carSpawnParent), FIELD(tempPlace));

Task<> ShowRoom_CarSlotSetup::SetupCar(Shared<CarData> carData, EquippedParts parts, String ownerName) {
    const auto design = carData ? ConfigData::GetCarById(carData->Id) : nullptr;
    const auto manager = ShowRoomCarManager::Instance();
    if (!design || !manager) co_return;

    ClearCar();
    const int setup = _latestSetup;
    const auto isOvertaken = [&] {
        const bool isTakenBack = _carPoolData && _carPoolData->IsCarInPool;
        return !IsAlive() || setup != _latestSetup || isTakenBack;
    };
    carSpawnParent->GetObject()->SetActive(false);

    const auto car = co_await manager->GetCarInPool(CarFitting::ModelNameOf(*design, *carData), carData->InstanceID);
    if (!car) co_return;
    if (isOvertaken()) {
        if (manager) manager->HideCar(car);
        co_return;
    }
    _carPoolData = car;
    const auto place = car->CarModel->GetTransform();
    place->SetParent(carSpawnParent);
    place->SetLocalPosition(Vectors::Zero);
    place->SetLocalRotation(NoRotation);
    if (const auto painter = car->CarHolderData->VehiclePainter()) painter->UpdateRenderers();

    co_await FitParts(car, ConfigData::GetStockModels(*design, carData->BodyKitId), parts);
    if (isOvertaken()) co_return;
    co_await Paint(car, carData);
    if (isOvertaken()) co_return;

    CarFitting::ShowNameOnPlate(car->CarModel, ownerName);
    car->CarModel->SetActive(true);
    carSpawnParent->GetObject()->SetActive(true);
    TakeStance(*car, design);
}

Task<> ShowRoom_CarSlotSetup::FitParts(Shared<CarPoolData> car, StockModels stock, EquippedParts parts) {
    std::vector<Task<>> fittings;
    for (const auto& [type, model] : stock) {
        if (!parts.ContainsKey(type)) fittings.push_back(FitPart(car, type, model.Str()));
    }
    for (const auto& [type, accessory] : parts) {
        const auto part = ConfigData::GetAccessoryById(accessory->itemId);
        if (!part) continue;
        _accessoryDataEquipped[part->Type] = part;
        fittings.push_back(FitPart(car, part->Type, part->Model.Str()));
    }
    co_await WhenAll(std::move(fittings));
}

/// A model that is back from another slot may wear the part already.
Task<> ShowRoom_CarSlotSetup::FitPart(Shared<CarPoolData> car, AccessoryType type, std::string model) {
    if (const auto worn = car->Parts.find(type); worn != car->Parts.end() && worn->second == model) co_return;

    car->Parts[type] = model;
    const auto copies = co_await CarFitting::MakePart(type, model, tempPlace);
    const bool isStillWanted = car->CarModel && car->Parts[type] == model;
    if (isStillWanted) co_return CarFitting::FitPart(car->CarHolderData, type, copies);
    for (const auto& copy : copies) {
        if (copy) Destroy(copy);
    }
}

Task<> ShowRoom_CarSlotSetup::Paint(Shared<CarPoolData> car, Shared<CarData> carData) {
    const auto painter = car->CarHolderData->VehiclePainter();
    if (painter) painter->ClearDecal();
    if (painter && carData->DecalId >= 1) co_await painter->PaintDecal(carData->DecalId);

    const auto surfaces = Rules::SurfacesOf(*carData);
    CarFitting::ApplySurface(car->CarHolderData, VehicleSurfaceType::Body, surfaces.Body);
    CarFitting::ApplySurface(car->CarHolderData, VehicleSurfaceType::JetEngine, surfaces.Rim);
    // All cars of the hall have the same materials on their rims and glass.
    if (const auto blocks = car->CarHolderData->CarMaterialPropertySetup()) {
        blocks->FindMeshRenderers();
        blocks->ApplyPropertyBlockRim(surfaces.Rim);
        blocks->ApplyPropertyBlockGlass(surfaces.Glass);
    }
}

/// Needs the active model: only that knows its suspension.
void ShowRoom_CarSlotSetup::TakeStance(const CarPoolData& car, const Shared<Car>& design) const {
    const auto stance = CarFitting::StanceOf(design->Id, _accessoryDataEquipped);
    const auto stances = car.CarHolderData->CarTransformer();
    if (stances) stances->ChangeCarWheelsTran(stance.Wheels);
    if (const auto shakes = car.CarHolderData->CarGaraBodyShakeManager()) {
        shakes->DisableShake();
        if (stances) shakes->LowerCar(design, stances->GetLowerCarValueById(stance.Lowering));
    }
}

void ShowRoom_CarSlotSetup::ClearCar() {
    ++_latestSetup;
    _accessoryDataEquipped.clear();
    const auto car = std::exchange(_carPoolData, nullptr);
    if (const auto manager = ShowRoomCarManager::Instance()) manager->HideCar(car);
}

void ShowRoom_CarSlotSetup::ShakeCar() {
    const auto shakes = _carPoolData ? _carPoolData->CarHolderData->CarGaraBodyShakeManager() : nullptr;
    if (shakes) shakes->ShakeCarAsync(CarGaraShakeCategory::Body);
}

}  // namespace menu
