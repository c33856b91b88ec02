#include "menu/showroom/cars/showroom_car_manager.h"

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(ShowRoomCarManager, FIELD(_carHolderContainer));

Shared<CarPoolData> ShowRoomCarManager::FindFree(const std::string& modelName, const String& carInstanceId) const {
    Shared<CarPoolData> found;
    for (const auto& car : _carPool) {
        if (!car->CarModel || !car->IsCarInPool || car->ModelName != modelName) continue;
        if (car->CarInstanceId == carInstanceId) return car;
        if (!found) found = car;
    }
    return found;
}

Task<Shared<CarPoolData>> ShowRoomCarManager::GetCarInPool(std::string modelName, String carInstanceId) {
    auto car = FindFree(modelName, carInstanceId);
    if (!car) {
        const auto model = co_await LoadingHelper::InstantiateAsync(LoadingHelper::GetGCarBasePath(modelName),
                                                                    _carHolderContainer, true);
        if (!model) co_return nullptr;
        car = New<CarPoolData>({.ModelName = modelName, .CarModel = model});
        car->CarHolderData = model->Find<CarGarageHolderData>();
        _carPool.push_back(car);
    }
    car->IsCarInPool = false;
    car->CarInstanceId = carInstanceId;
    co_return car;
}

void ShowRoomCarManager::HideCar(const Shared<CarPoolData>& car) {
    if (!car || !car->CarModel) return;
    car->CarModel->SetActive(false);
    car->CarModel->SetParent(_carHolderContainer);
    car->IsCarInPool = true;
}

void ShowRoomCarManager::ClearShowRoomCars() {
    for (const auto& car : _carPool) HideCar(car);
}

}  // namespace menu
