#include "menu/stand/holder/car_garage_holder.h"

#include "common/loading/loading_helper.h"
#include "data/config/car_queries.h"
#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/reward_events.h"
#include "menu/stand/events.h"
#include "menu/stand/holder/car_fitting.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"

namespace menu {

DESCRIBE(CameraGaraStateCar, FIELD(CarModel), FIELD(CameraGaraState));
DESCRIBE(CarGarageHolder, FIELD(cameraGaraStateCars), FIELD(carSpawnParent), FIELD(tempPlace), METHOD(ImportCarState));

void CarGarageHolder::WhenCreated() {
    Current() = this;
    ProvideCars();
    ProvideParts();
    ProvideSurfaces();
}

void CarGarageHolder::ProvideCars() {
    EventManager::OnChangeCar += Bind(this, &CarGarageHolder::ChangeCar);
    EventManager::OnChangeCarByCarModelAsync.Set(Bind(this, &CarGarageHolder::ChangeCarByCarDataObject));
    EventManager::OnChangeCarAsync.Set(Bind(this, &CarGarageHolder::ChangeCarById));
    EventManager::HideCarGarage += Bind(this, &CarGarageHolder::HideCarGarage);
    // The screen beneath puts its own car there a frame later.
    EventManager::OnHidePopupRewardCar += Bind(this, &CarGarageHolder::HideCarGarage);
    EventManager::GetCarGarageCameraState.Set(Bind(this, &CarGarageHolder::GetCarGaraCameraState));
    EventManager::GetCarMaterialSetup.Set(Bind(this, &CarGarageHolder::GetCarMaterialSetup));
    EventManager::GetVehiclePainter.Set(Bind(this, &CarGarageHolder::GetVehiclePainter));
}

Task<> CarGarageHolder::ChangeCar(Shared<CarData> carData) {
    if (!carData) co_return;

    _currentCarData = carData;
    _currentCarInfo = ConfigData::GetCarById(carData->Id);
    if (_currentCarInfo) {
        _currentCarName = CarFitting::ModelNameOf(*_currentCarInfo, *carData);

        const bool isViewKnown = !!GetCarGaraCameraState(_currentCarName);
        if (isViewKnown) EventManager::OnResetCarCamera.Raise(_currentCarName, true);
        bool isShown = false;
        try {
            isShown = co_await ShowCurrentCar();
            if (!isShown) co_return;  // The later change tells of its own end.
        } catch (...) {
            Log::Exception("Showing a car");
        }
        if (!IsAlive()) co_return;
        if (!isViewKnown) EventManager::OnResetCarCamera.Raise(_currentCarName, true);
        if (isShown) EventManager::OnShakeCarModel.Raise(CarGaraShakeCategory::Body);
    }
    // Also after a failure, as screens are blocked until it comes.
    EventManager::OnChangeCarSuccess.Raise();
}

Task<> CarGarageHolder::ChangeCarByCarDataObject(String modelName, int carId, GarageTurningTab tab) {
    _currentCarName = modelName.Str();
    _currentCarInfo = ConfigData::GetCarById(carId);
    _currentCarData = nullptr;
    if (co_await ShowCurrentCar()) EventManager::OnChangeCarAndLoadAccessoryTabDone.Raise(modelName, tab);
}

Task<> CarGarageHolder::ChangeCarById(int carId) {
    _currentCarInfo = ConfigData::GetCarById(carId);
    _currentCarName = _currentCarInfo->Model.Str();
    _currentCarData = nullptr;
    co_await ShowCurrentCar();
}

Task<bool> CarGarageHolder::ShowCurrentCar() {
    const int change = ++_latestChange;
    const auto isOvertaken = [&] { return !IsAlive() || change != _latestChange; };
    _isChanging = true;
    HideCarGarage();
    try {
        co_await InitCarModel(_currentCarName, _currentCarInfo);
        if (isOvertaken()) co_return false;
        co_await ResetCarModel();
    } catch (...) {
        if (!isOvertaken()) _isChanging = false;
        throw;
    }
    if (isOvertaken()) co_return false;

    _isChanging = false;
    if (const auto car = _cars.find(_currentCarName); car != _cars.end()) car->second->SetActive(true);
    carSpawnParent->GetObject()->SetActive(true);
    SetupCarTransformer();  // A new model only hears of its stance once it is active.
    co_return true;
}

Task<> CarGarageHolder::InitCarModel(std::string modelName, Shared<Car> design) {
    if (modelName.empty()) co_return;

    for (const auto& [name, car] : _cars) car->SetActive(false);
    if (!_cars.contains(modelName)) {
        const auto car =
            co_await LoadingHelper::InstantiateAsync(LoadingHelper::GetGCarBasePath(modelName), carSpawnParent, true);
        if (!car) co_return;
        if (!_cars.try_emplace(modelName, car).second) co_return Destroy(car);  // An overlapping change was quicker.

        car->GetTransform()->SetLocalPosition(Vectors::Zero);
        car->GetTransform()->SetLocalRotation(NoRotation);
        if (const auto parts = car->Find<CarGarageHolderData>()) {
            if (const auto shakes = parts->CarGaraBodyShakeManager()) shakes->Car = design;
            if (const auto painter = parts->VehiclePainter()) painter->UpdateRenderers();
        }
        co_await NextFrame(DestructionToken());
    }
    ShowNameOnPlate();
}

Task<> CarGarageHolder::ResetCarModel() {
    if (!_currentCarInfo) co_return;

    const int change = _latestChange;
    _shownFinish = OwnFinish();
    _accessoryDataEquipped.clear();
    co_await SetupAccessories(PartsOfShownCar());
    if (!IsAlive() || change != _latestChange) co_return;

    if (const auto painter = GetVehiclePainter(_currentCarName)) painter->ClearDecal();
    _currentDecalId = _currentCarData ? _currentCarData->DecalId : -1;
    co_await SetupDecal(_currentDecalId, -1);
}

bool CarGarageHolder::IsOtherPlayersCar() const {
    const bool isOwn = IsLocalPlayer && _currentCarInfo && DataManagerStatic::IsCarOwned(_currentCarInfo->Id);
    return OtherPlayerCarData && !isOwn;
}

void CarGarageHolder::ShowNameOnPlate() const {
    const auto car = _cars.find(_currentCarName);
    if (car == _cars.end()) return;

    CarFitting::ShowNameOnPlate(
        car->second, IsOtherPlayersCar() ? OtherPlayerCarData->OtherPlayerNickName : DataManagerStatic::NickName());
}

Weak<CarGarageHolderData> CarGarageHolder::ModelOf(const String& modelName) const {
    const auto car = _cars.find(modelName.Str());
    return car == _cars.end() ? nullptr : car->second->Find<CarGarageHolderData>();
}

Weak<CameraGarageStateCar> CarGarageHolder::GetCarGaraCameraState(const String& modelName) const {
    if (const auto model = ModelOf(modelName); model && model->CameraGarageStateCar()) {
        return model->CameraGarageStateCar();
    }
    const auto inScene = std::ranges::find(cameraGaraStateCars, modelName.Str(), &CameraGaraStateCar::CarModel);
    return inScene == cameraGaraStateCars.end() ? nullptr : inScene->CameraGaraState;
}

void CarGarageHolder::ImportCarState() {
    cameraGaraStateCars.clear();
    for (const auto& view : FindAllInChildren<CameraGarageStateCar>(Inactive::Include)) {
        cameraGaraStateCars.push_back({view->Name(), view});
    }
}

Weak<CarAppearance> CarGarageHolder::GetCarAppearance(const String& modelName) const {
    const auto model = ModelOf(modelName);
    return model ? model->CarAppearance() : nullptr;
}

Weak<VehiclePainter> CarGarageHolder::GetVehiclePainter(const String& modelName) const {
    const auto model = ModelOf(modelName);
    return model ? model->VehiclePainter() : nullptr;
}

Weak<CarMaterialSetup> CarGarageHolder::GetCarMaterialSetup(const String& modelName) const {
    const auto model = ModelOf(modelName);
    return model ? model->CarMaterialSetup() : nullptr;
}

Weak<Transform> CarGarageHolder::GetCarCarboByType(CarboType type) const {
    const auto body = Model() ? Model()->CarBodySetup() : nullptr;
    if (!body) return nullptr;
    if (type == CarboType::Boot) return body->Boot();
    if (type != CarboType::Hood && type != CarboType::Spoiler) return nullptr;

    // The lid is the first thing in the part that is fitted there.
    const auto slot = type == CarboType::Hood ? body->Hood() : body->Spoiler();
    if (!slot || slot->ChildCount() == 0 || slot->Child(0)->ChildCount() == 0) return nullptr;
    return slot->Child(0)->Child(0);
}

Weak<Transform> CarGarageHolder::GetCarHeadLight() const {
    const auto body = Model() ? Model()->CarBodySetup() : nullptr;
    return body ? body->HeadLight() : nullptr;
}

}  // namespace menu
