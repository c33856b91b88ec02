// Accessories and the workshop.

#include "data/records/workshop/workshop.h"
#include "data/rules/cars/accessories.h"
#include "engine/math/random.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

BuyAccessoryGuideResponse BuyAccessoryGuide(Account& account, const BuyAccessoryGuideRequest& request) {
    auto complete = request;
    complete.AccessoryInstanceId = account.InstanceIdOr(request.AccessoryInstanceId);
    const auto change = Rules::BuyAccessoryGuide(account.Player, complete, DateTime::UtcNow());
    return {account.Keep(change).NewAccessories.FirstOrDefault()};
}

FuseAccessoryResponse FuseAccessory(Account& account, const FuseAccessoryRequest& request) {
    auto drawn = request;
    const bool isSuccess = Random::Generator().NextDouble() * 100 < Rules::ChanceToFuse(*account.Player, request);
    drawn.AccessoryInstanceId = isSuccess ? account.InstanceIdOr(nullptr) : String();
    const auto change = Rules::FuseAccessory(account.Player, drawn);
    return {account.Keep(change).NewAccessories.FirstOrDefault(), account.Player->WorkShop};
}

SchematicAccessoryResponse MakeFromRecipe(Account& account, const SchematicAccessoryRequest& request) {
    const auto change = Rules::MakeFromRecipe(account.Player, request, account.InstanceIdOr(nullptr));
    return {account.Keep(change).NewAccessories.First(), account.Player->WorkShop};
}

}  // namespace

Routes AccessoryRoutes() {
    return {
        On(ApiList::EquipAccessory, Rules::EquipAccessory),
        On(ApiList::EquipAccessories, Rules::EquipAccessories),
        On(ApiList::UnEquipAllAccessoryOnCar, Rules::UnEquipAllAccessoryOnCar),
        On(ApiList::LockAccessory, Rules::LockAccessory),
        On(ApiList::ConfirmAccessories, Rules::ConfirmAccessories),
        On(ApiList::SellAccessories, Rules::SellAccessories),
        On(ApiList::BuyAccessoryGuide, BuyAccessoryGuide),
        On(ApiList::UpgradeWorkShop, Rules::UpgradeWorkShop),
        On(ApiList::FuseAccessory, FuseAccessory),
        On(ApiList::SchematicAccessory, MakeFromRecipe),
    };
}

}  // namespace standin
