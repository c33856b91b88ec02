#include "net/offline/car_twins.h"

#include "data/config/car_queries.h"
#include "data/config/customisation_queries.h"
#include "data/device/config.h"
#include "data/rules/economy/purchases.h"
#include "data/rules/player/belongings.h"
#include "data/rules/player/new_account.h"
#include "net/offline/twin_pattern.h"

namespace net::LocalDatabaseManager {
namespace {

template <class Value>
ApiReply<> SetOnCar(std::string_view route, const AnyRecord& request, const String& carInstanceId,
                    Value CarData::* member, Value value) {
    return ReplyOrNothing([&] {
        const auto car = Rules::FindCar(LocalPlayer(), carInstanceId);
        if (!car) return GetLocalResponse(ReturnCode::NotFound);
        (*car).*member = value;
        SaveLocalPlayer();
        return QueueAndAnswer(ReturnCode::OK, route, request);
    });
}

template <class Request>
ApiReply<> BuySurface(std::string_view route, const Shared<Request>& request, Shared<Price> (*priceOf)(int)) {
    return ReplyOrNothing([&] {
        const auto price = priceOf(request->surfaceId);
        if (!price || (request->priceType != PriceType::Cash && request->priceType != PriceType::Gold))
            return GetLocalResponse(ReturnCode::NotFound);
        return QueueAndAnswer(Rules::CheckBalance(LocalPlayer(), *price, request->priceType), route, request);
    });
}

}  // namespace

ApiReply<> EquipCar(const Shared<EquipCarRequest>& request) {
    return QueueAndAnswer(ReturnCode::OK, ApiList::EquipCar, request);
}

ApiReply<> SellCars(const Shared<SellCarsRequest>& request) {
    return ReplyOrNothing([&] {
        return QueueAndAnswer(Rules::CheckCarSale(LocalPlayer(), request->CarIDSells), ApiList::SellCar, request);
    });
}

ApiReply<> UpgradeCar(const Shared<UpgradeCarRequest>& request) {
    return ReplyOrNothing([&] {
        request->IsOffline = true;
        return QueueAndAnswer(Rules::CheckCarUpgrade(LocalPlayer(), *request), ApiList::UpgradeCar, request);
    });
}

ApiReply<Shared<MergeCarFragmentResponse>> MergeCarFragment(const Shared<MergeCarFragmentRequest>& request) {
    return QueueAndAnswer(ReturnCode::OK, ApiList::MergeCarFragment, request,
                          New<MergeCarFragmentResponse>({.CarData = request->CarData}));
}

ApiReply<Shared<BuyCarPackResponse>> BuyCarPack(const Shared<BuyCarPackRequest>& request) {
    using Bought = Shared<BuyCarPackResponse>;
    const auto pack = ConfigData::GetCarPackById(request->PackId);
    if (!pack) return GetLocalResponse<Bought>(ReturnCode::NotFound);
    if (LocalPlayer().CarPackOwned.Contains(request->PackId))
        return GetLocalResponse<Bought>(ReturnCode::PurchaseCancel);
    const auto code = Rules::CheckBalance(LocalPlayer(), *pack->Price, request->PriceType);
    if (code != ReturnCode::OK) return GetLocalResponse<Bought>(code);

    request->InstanceId = Rules::NewInstanceId(Config::Current().DeviceId);
    const auto car = Rules::AddCarDataAsync(pack->CarData, request->InstanceId);
    car->State = CarState::Equipped;
    return QueueAndAnswer(code, ApiList::BuyCarPack, request, New<BuyCarPackResponse>({.CarData = car}));
}

ApiReply<> BuyCarBodySurface(const Shared<BuyCarBodySurfaceRequest>& request) {
    return BuySurface(ApiList::BuyCarBodySurface, request, ConfigData::GetBodySurfacePrice);
}

ApiReply<> BuyCarRimSurface(const Shared<BuyCarRimSurfaceRequest>& request) {
    return BuySurface(ApiList::BuyCarRimSurface, request, ConfigData::GetRimSurfacePrice);
}

ApiReply<> BuyCarGlassSurface(const Shared<BuyCarGlassSurfaceRequest>& request) {
    return BuySurface(ApiList::BuyCarGlassSurface, request, ConfigData::GetGlassSurfacePrice);
}

ApiReply<> BuyCarDecal(const Shared<BuyDecalRequest>& request) {
    return ReplyOrNothing([&] {
        const auto price = ConfigData::GetDecalPrice(request->decalId);
        const auto code = price ? Rules::CheckBalance(LocalPlayer(), *price, request->priceType) : ReturnCode::NotFound;
        return QueueAndAnswer(code, ApiList::BuyDecal, request);
    });
}

ApiReply<> ChangeBodyCarSurface(const Shared<ChangeCarBodySurfaceRequest>& request) {
    return ReplyOrNothing([&] {
        const auto code = Rules::FindCar(LocalPlayer(), request->carInstanceId) ? ReturnCode::OK : ReturnCode::NotFound;
        return QueueAndAnswer(code, ApiList::ChangeCarBodySurface, request);
    });
}

ApiReply<> OnEquipRimSurface(const Shared<ChangeCarRimSurfaceRequest>& request) {
    return SetOnCar(ApiList::ChangeCarRimSurface, request, request->carInstanceId, &CarData::RimSurfaceId,
                    request->surfaceId);
}

ApiReply<> OnEquipGlassSurface(const Shared<ChangeCarGlassSurfaceRequest>& request) {
    return SetOnCar(ApiList::ChangeCarGlassSurface, request, request->carInstanceId, &CarData::GlassSurfaceId,
                    request->surfaceId);
}

ApiReply<> EquipDecal(const Shared<EquipDecalRequest>& request) {
    return SetOnCar(ApiList::EquipDecal, request, request->carInstanceId, &CarData::DecalId, request->decalId);
}

ApiReply<> LockCar(const Shared<LockCarRequest>& request) {
    return SetOnCar(ApiList::LockCar, request, request->CarInstanceID, &CarData::IsLock, request->IsLocked);
}

ApiReply<> ChangeCarSubName(const Shared<ChangeCarSubNameRequest>& request) {
    if (const auto car = Rules::FindCar(LocalPlayer(), request->CarInstanceId)) car->SubName = request->SubName;
    SaveLocalPlayer();
    return QueueAndAnswer(ReturnCode::OK, ApiList::ChangeCarSubName, request);
}

}  // namespace net::LocalDatabaseManager
