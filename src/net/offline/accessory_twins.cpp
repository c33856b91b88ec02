#include "net/offline/accessory_twins.h"

#include "data/config/accessory_queries.h"
#include "data/config/workshop_queries.h"
#include "data/device/config.h"
#include "data/rules/economy/purchases.h"
#include "data/rules/player/belongings.h"
#include "data/rules/player/new_account.h"
#include "net/offline/twin_pattern.h"

namespace net::LocalDatabaseManager {
namespace {

ReturnCode CheckGuidePurchase(const PlayerData& player, const Shared<AccessoryGuide>& guide,
                              const BuyAccessoryGuideRequest& request) {
    if (player.AccessoryGuideOwned.Contains(request.AccessoryGuideId)) return ReturnCode::PurchaseCancel;
    if (!guide || request.PriceType < PriceType::Cash || request.PriceType > PriceType::Ads)
        return ReturnCode::NotFound;
    return Rules::CheckBalance(player, *guide->Price, request.PriceType);
}

}  // namespace

ApiReply<> EquipAccessory(const Shared<EquipAccessoryRequest>& request) {
    return QueueAndAnswer(ReturnCode::OK, ApiList::EquipAccessory, request);
}

ApiReply<> UnEquipAllAccessoryOnCar(const Shared<UnEquipAllAccessoryOnCarRequest>& request) {
    return QueueAndAnswer(ReturnCode::OK, ApiList::UnEquipAllAccessoryOnCar, request);
}

ApiReply<> SellAccessories(const Shared<SellAccessoriesRequest>& request) {
    return QueueAndAnswer(ReturnCode::OK, ApiList::SellAccessories, request);
}

ApiReply<> LockAccessory(const Shared<LockAccessoryRequest>& request) {
    return QueueAndAnswer(ReturnCode::OK, ApiList::LockAccessory, request);
}

ApiReply<> ConfirmAccessoryData(const Shared<ConfirmAccessoriesRequest>& request) {
    return QueueAndAnswer(ReturnCode::OK, ApiList::ConfirmAccessories, request);
}

ApiReply<> OnUpgradeWorkshop(const Shared<UpgradeWorkShopRequest>& request) {
    auto& player = LocalPlayer();
    if (!player.WorkShop) player.WorkShop = New<WorkShop>();
    return QueueAndAnswer(Rules::CheckWorkshopUpgrade(player, request->PriceType), ApiList::UpgradeWorkShop, request);
}

ApiReply<> EquipAccessories(const Shared<EquipAccessoriesRequest>& request) {
    return ReplyOrNothing([&] {
        Rules::EquipAccessories(LocalPlayer(), *request);
        SaveLocalPlayer();
        return QueueAndAnswer(ReturnCode::OK, ApiList::EquipAccessories, request);
    });
}

ApiReply<Shared<BuyAccessoryGuideResponse>> BuyAccessoryGuide(const Shared<BuyAccessoryGuideRequest>& request) {
    using Bought = Shared<BuyAccessoryGuideResponse>;
    const auto& player = LocalPlayer();
    const auto guide = ConfigData::GetAccessoryGuideById(request->AccessoryGuideId);
    const auto code = CheckGuidePurchase(player, guide, *request);
    if (code != ReturnCode::OK) return GetLocalResponse<Bought>(code);
    if (request->PriceType == PriceType::Ads &&
        Rules::AdsLeftToUnlock(player, AdUnlockType::AccessoryGuide, guide->Id, *guide->Price) > 1) {
        return QueueAndAnswer<Bought>(code, ApiList::BuyAccessoryGuide, request);
    }

    request->AccessoryInstanceId = Rules::NewInstanceId(Config::Current().DeviceId);
    request->IsOffline = true;
    const auto accessory =
        Rules::MakeGuideAccessory(guide->AccessoryData, request->AccessoryInstanceId, request->CarInstanceId);
    if (!accessory) return GetLocalResponse<Bought>(ReturnCode::NotFound);
    Rules::FreeAccessorySlot(player, request->CarInstanceId, ConfigData::GetAccessoryById(accessory->itemId)->Type);
    return QueueAndAnswer(code, ApiList::BuyAccessoryGuide, request,
                          New<BuyAccessoryGuideResponse>({.AccessoryData = accessory}));
}

}  // namespace net::LocalDatabaseManager
