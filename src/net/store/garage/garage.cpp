#include "net/store/garage/garage.h"

#include <algorithm>
#include <string>

#include "data/config/car_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/enums/return_code.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/player/belongings.h"
#include "engine/tasks/wait.h"
#include "net/api/car_calls.h"
#include "net/store/economy/ad_unlocks.h"
#include "net/store/economy/currency.h"
#include "net/store/economy/rewards.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "services/events/garage_car_events.h"
#include "services/events/garage_tuning_events.h"

namespace net::DataManagerStatic {
namespace {

/// True when the reply's car has become the player's.
bool TakeBoughtCar(const BuyCarPackRequest& request, const Shared<BuyCarPackResponse>& response, AdUnlockType kind) {
    const auto pack = ConfigData::GetCarPackById(request.PackId);
    const bool isPaid = PayFor({pack->Price, kind, pack->Id, ApiList::BuyCarPack, std::to_string(pack->CarData->Id)},
                               request.PriceType);
    if (!isPaid || !response || !response->CarData) return false;

    AddCarData({response->CarData});
    OnEquipCarSuccess(response->CarData->InstanceID);
    GetAllAccessoryNewByCar(true);
    return true;
}

Task<> ReloadDataAsync() {
    co_await NextFrame();
    if (CarDataEquip()) Tell(EventManager::OnEquipCarDone, CarDataEquip()->InstanceID);
}

void SellOwnedCar(const Shared<CarData>& car) {
    Rules::FreeAccessorySlots(*PlayerData(), car->InstanceID);
    // At once, so that an id which is listed twice pays once.
    RemoveCarData({car});
    if (const auto design = ConfigData::GetCarById(car->Id)) {
        ReceiveCurrency(design->CarPrices.GetOrDefault(car->Quality), ApiList::SellCar, std::to_string(car->Id));
    }
}

}  // namespace

ApiCall<Shared<BuyCarPackResponse>> OnBuyCar(Shared<BuyCarPackRequest> request) {
    return Perform(ApiManager::OnBuyCar(request),
                   [=](const auto& reply) { TakeBoughtCar(*request, reply->data, AdUnlockType::CarPack2); });
}

ApiCall<Shared<BuyCarPackResponse>> OnBuyCarPack(Shared<BuyCarPackRequest> request) {
    return Perform(ApiManager::OnBuyCarPack(request), [=](const auto& reply) {
        if (!TakeBoughtCar(*request, reply->data, AdUnlockType::CarPack)) return;
        PlayerData()->CarPackOwned.Add(request->PackId);
        ReloadDataAsync();
    });
}

ApiCall<Shared<MergeCarFragmentResponse>> MergeCarFragment(int carId) {
    const auto request = New<MergeCarFragmentRequest>({.CarData = CarHelper::GenerateCarDataByCarID(carId)});
    return Perform(ApiManager::MergeCarFragment(request), [=](const auto& reply) {
        if (reply->data) AddCarData({reply->data->CarData});

        const auto design = ConfigData::GetCarById(carId);
        const auto blueprint = CarBlueprintOwned().Find(Having(&CarBlueprint::CarId, carId));
        if (design && blueprint) blueprint->FragmentAmount -= design->FragmentRequireAmount;
    });
}

ApiCall<> UpgradeCar(Shared<UpgradeCarRequest> request) {
    return Perform(ApiManager::UpgradeCar(request), [=] {
        const auto car = GetCarDataById(request->CarInstanceId);
        if (!car) return;

        const auto design = ConfigData::GetCarById(car->Id);
        const auto price = design->GetPriceUpgradeToLevel(car->Level, request->LevelUpgrade);
        UpdateCurrency(PartPaidWith(price, request->PriceType), ApiList::UpgradeCar, std::to_string(car->Id));
        car->Level = std::min(std::max(car->Level, request->LevelUpgrade), design->LevelMaxUpgrade());

        UpdateQuestResponseData({QuestKeyType::UpgradeCar});
        Tell(EventManager::CheckNotifyNewAccessory);
        if (IsCarEquipped(car->InstanceID)) OnCarEquippedPowerChange();
    });
}

ApiCall<> SellCars(Shared<SellCarsRequest> request) {
    if (!request || request->CarIDSells.IsEmpty()) return AnswerAtOnce(ReturnCode::OK);

    return Perform(ApiManager::SellCars(request), [=] {
        for (const auto& id : request->CarIDSells) {
            if (const auto car = GetCarDataById(id)) SellOwnedCar(car);
        }
    });
}

ApiCall<> OnLockCar(String carInstanceID, bool isLock) {
    const auto apply = [=] {
        if (const auto car = GetCarDataById(carInstanceID)) car->IsLock = isLock;
    };
    return Perform(ApiManager::LockCar(New<LockCarRequest>({carInstanceID, isLock})), apply, Save::UnlessLocal);
}

ApiCall<> OnChangeCarSubName(Shared<ChangeCarSubNameRequest> request) {
    const auto apply = [=] {
        if (const auto car = GetCarDataById(request->CarInstanceId)) car->SubName = request->SubName;
    };
    return Perform(ApiManager::ChangeCarSubName(request), apply, Save::UnlessLocal);
}

}  // namespace net::DataManagerStatic
