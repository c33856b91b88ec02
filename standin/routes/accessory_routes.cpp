// Accessories and the workshop.

#include <algorithm>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/workshop_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/records/values/list_elements.h"
#include "data/records/workshop/workshop.h"
#include "data/records/workshop/workshop_messages.h"
#include "data/rules/economy/fusing.h"
#include "data/rules/economy/purchases.h"
#include "engine/math/random.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

Shared<Accessory> DesignOf(const AccessoryData& accessory) {
    return Found(ConfigData::GetAccessoryById(accessory.itemId));
}

/// The accessory is for that car model, and the car's level has opened its slot.
void RequireSlotOf(const CarData& car, const Accessory& design) {
    Require(design.CarId == car.Id, ReturnCode::UnsatisfyCondition);
    Require(car.Level >= ConfigData::GetCarById(car.Id)->GetLevelUnlockSlot(design.Type), ReturnCode::LockedItem);
}

void EquipAccessories(Account& account, const EquipAccessoriesRequest& request) {
    const auto car = account.OwnedCar(request.carDataInstanceId);
    for (const auto& [putOn, takenOff] : request.accessoryIds) {
        if (!takenOff.IsNullOrEmpty()) account.OwnedAccessory(takenOff);
        if (putOn.IsNullOrEmpty()) continue;
        const auto design = DesignOf(*account.OwnedAccessory(putOn));
        RequireSlotOf(*car, *design);
        Rules::FreeAccessorySlot(*account.Player, car->InstanceID, design->Type);
    }
    Rules::EquipAccessories(*account.Player, request);
}

void EquipAccessory(Account& account, const EquipAccessoryRequest& request) {
    EquipAccessories(account, {request.carDataInstanceId, {{request.accessoryId, request.equipAccessoryId}}});
}

void UnequipAccessories(Account& account, const UnEquipAllAccessoryOnCarRequest& request) {
    Rules::FreeAccessorySlots(*account.Player, account.OwnedCar(request.CarInstanceId)->InstanceID);
}

void LockAccessory(Account& account, const LockAccessoryRequest& request) {
    account.OwnedAccessory(request.accessoryId)->isLocked = request.isLocked;
}

/// One that has been sold since it was seen is passed over.
void ConfirmAccessories(Account& account, const ConfirmAccessoriesRequest& request) {
    for (const auto& id : request.accessoryIds) {
        if (const auto accessory = Rules::FindAccessory(*account.Player, id)) accessory->isNew = false;
    }
}

/// Takes them from the player, and gives their designs.
List<Shared<Accessory>> UseUpAccessories(Account& account, const List<String>& instanceIds) {
    return instanceIds.Select([&](const String& id) {
        const auto accessory = account.OwnedAccessory(id);
        Require(!accessory->isLocked, ReturnCode::LockedItem);
        account.Player->AccessoryDatas.Remove(accessory);
        return DesignOf(*accessory);
    });
}

void SellAccessories(Account& account, const SellAccessoriesRequest& request) {
    for (const auto& id : request.AccessoryIDSells)
        Require(account.OwnedAccessory(id)->carDataEquipId.IsNullOrEmpty(), ReturnCode::LockedItem);
    for (const auto& design : UseUpAccessories(account, request.AccessoryIDSells)) account.Earn(design->Price);
}

BuyAccessoryGuideResponse BuyAccessoryGuide(Account& account, const BuyAccessoryGuideRequest& request) {
    auto& player = *account.Player;
    const auto guide = Found(ConfigData::GetAccessoryGuideById(request.AccessoryGuideId));
    const auto car = account.OwnedCar(request.CarInstanceId);
    const auto carId = car->InstanceID;
    RequireSlotOf(*car, *DesignOf(*guide->AccessoryData));
    Require(!player.AccessoryGuideOwned.Contains(guide->Id), ReturnCode::PurchaseCancel);
    if (!account.PayFor(AdUnlockType::AccessoryGuide, guide->Id, *guide->Price, request.PriceType)) return {};

    const auto accessory = Found(Rules::MakeGuideAccessory(guide->AccessoryData, request.AccessoryInstanceId, carId));
    player.AccessoryGuideOwned.Add(guide->Id);
    Rules::FreeAccessorySlot(player, carId, DesignOf(*accessory)->Type);
    return {account.AddAccessory(*accessory)};
}

void UpgradeWorkshop(Account& account, const UpgradeWorkShopRequest& request) {
    auto& workshop = *account.Player->WorkShop;
    RequireOk(Rules::CheckWorkshopUpgrade(*account.Player, request.PriceType));

    const int cost = Rules::WorkshopUpgradeCost(workshop);
    const bool isInGold = ConfigData::GetWorkShopInfoByLevel(workshop.Level)->PriceUpgrade->Gold > 0;
    account.Pay(isInGold ? Price{.Gold = cost} : Price{.Cash = cost}, request.PriceType);
    workshop = {.Level = workshop.Level + 1};
}

void GainWorkshopExp(WorkShop& workshop) {
    const auto level = ConfigData::GetWorkShopInfoByLevel(workshop.Level);
    workshop.Exp += level->ExpReward;
    if (workshop.Exp < level->ExpUpgrade) return;
    const bool isLast = workshop.Level >= ConfigData::GetMaxLevelWorkShop();
    workshop = isLast ? WorkShop{workshop.Level, level->ExpUpgrade} : WorkShop{workshop.Level + 1};
}

FuseAccessoryResponse FuseAccessory(Account& account, const FuseAccessoryRequest& request) {
    const auto workshop = account.Player->WorkShop;
    for (const auto& id : request.Ingredients)
        Require(account.OwnedAccessory(id)->carDataEquipId.IsNullOrEmpty(), ReturnCode::UnsatisfyCondition);
    const auto ingredients = UseUpAccessories(account, request.Ingredients);
    const auto base = account.OwnedAccessory(request.AccessoryFuse);
    const auto design = DesignOf(*base);
    Require(!ingredients.IsEmpty(), ReturnCode::NotEnoughMaterial);
    Require(design->AccessoryUpgradeId > 0, ReturnCode::MaxUpgrade);
    Require(ConfigData::GetLevelUnLockWSFuse(design->Quality) <= workshop->Level, ReturnCode::NotEnoughCondition);

    const float chance = Rules::ChanceToFuse(*workshop, *design, ingredients).Capped();
    account.Pay(*Rules::FusePrice(*workshop, *design, ingredients));
    account.CountForQuests(QuestKeyType::UpgradeAccessory);
    GainWorkshopExp(*workshop);
    if (Random::Generator().NextDouble() * 100 >= chance) return {nullptr, workshop};

    // The better version keeps the rolls, and its place on the car.
    account.Player->AccessoryDatas.Remove(base);
    base->instanceId = nullptr;
    base->itemId = design->AccessoryUpgradeId;
    base->Quality = DesignOf(*base)->Quality;
    return {account.AddAccessory(*base), workshop};
}

SchematicAccessoryResponse MakeFromRecipe(Account& account, const SchematicAccessoryRequest& request) {
    const auto recipe = Found(ConfigData::GetAccessoryRecipeById(request.RecipeId));
    const auto qualities = UseUpAccessories(account, request.Ingredients).Select(&Accessory::Quality);
    for (const auto& [quality, amount] : recipe->Ingredients) {
        Require(std::ranges::count(qualities.Items(), quality) >= amount, ReturnCode::NotEnoughMaterial);
    }
    return {account.AddAccessory(*recipe->AccessoryData), account.Player->WorkShop};
}

}  // namespace

Routes AccessoryRoutes() {
    return {
        On(ApiList::EquipAccessory, EquipAccessory),
        On(ApiList::EquipAccessories, EquipAccessories),
        On(ApiList::UnEquipAllAccessoryOnCar, UnequipAccessories),
        On(ApiList::LockAccessory, LockAccessory),
        On(ApiList::ConfirmAccessories, ConfirmAccessories),
        On(ApiList::SellAccessories, SellAccessories),
        On(ApiList::BuyAccessoryGuide, BuyAccessoryGuide),
        On(ApiList::UpgradeWorkShop, UpgradeWorkshop),
        On(ApiList::FuseAccessory, FuseAccessory),
        On(ApiList::SchematicAccessory, MakeFromRecipe),
    };
}

}  // namespace standin
