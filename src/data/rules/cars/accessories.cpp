#include "data/rules/cars/accessories.h"

#include <algorithm>
#include <string>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/workshop_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/records/workshop/workshop.h"
#include "data/rules/economy/fusing.h"
#include "data/rules/economy/purchases.h"
#include "data/rules/player/belongings.h"

namespace data::Rules {
namespace {

using Accessories = List<Shared<AccessoryData>>;

Shared<Accessory> DesignOf(const AccessoryData& accessory) {
    return Found(ConfigData::GetAccessoryById(accessory.itemId));
}

void RequireSlotFor(const CarData& car, const Accessory& design) {
    Require(design.CarId == car.Id, ReturnCode::UnsatisfyCondition);
    Require(car.Level >= ConfigData::GetCarById(car.Id)->GetLevelUnlockSlot(design.Type), ReturnCode::LockedItem);
}

/// Those that the player can give away. One whose id is listed twice counts once.
Accessories Spare(const PlayerData& player, const List<String>& instanceIds, ReturnCode whenFitted) {
    auto spare = Accessories::New();
    for (const auto& id : instanceIds) {
        const auto accessory = Found(FindAccessory(player, id));
        Require(accessory->carDataEquipId.IsNullOrEmpty(), whenFitted);
        Require(!accessory->isLocked, ReturnCode::LockedItem);
        if (!spare.Contains(accessory)) spare.Add(accessory);
    }
    return spare;
}

Accessories IngredientsOf(const PlayerData& player, const FuseAccessoryRequest& request) {
    const auto ingredients = Spare(player, request.Ingredients, ReturnCode::UnsatisfyCondition);
    Require(!ingredients.IsEmpty(), ReturnCode::NotEnoughMaterial);
    Require(!request.Ingredients.Contains(request.AccessoryFuse), ReturnCode::NotFound);
    return ingredients;
}

void GainWorkShopExp(WorkShop& workshop) {
    const auto level = ConfigData::GetWorkShopInfoByLevel(workshop.Level);
    workshop.Exp += level->ExpReward;
    if (workshop.Exp < level->ExpUpgrade) return;
    const bool isLast = workshop.Level >= ConfigData::GetMaxLevelWorkShop();
    workshop = isLast ? WorkShop{workshop.Level, level->ExpUpgrade} : WorkShop{workshop.Level + 1};
}

WorkShop& WorkShopOf(PlayerData& player) {
    if (!player.WorkShop) player.WorkShop = New<WorkShop>();
    return *player.WorkShop;
}

}  // namespace

Change EquipAccessories(const Shared<PlayerData>& player, const EquipAccessoriesRequest& request) {
    const auto car = Found(FindCar(*player, request.carDataInstanceId));
    for (const auto& [putOn, takenOff] : request.accessoryIds) {
        if (!takenOff.IsNullOrEmpty()) Found(FindAccessory(*player, takenOff));
        if (!putOn.IsNullOrEmpty()) RequireSlotFor(*car, *DesignOf(*Found(FindAccessory(*player, putOn))));
    }

    for (const auto& [putOn, takenOff] : request.accessoryIds) {
        if (const auto fitted = FindAccessory(*player, putOn)) {
            FreeAccessorySlot(*player, car->InstanceID, DesignOf(*fitted)->Type);
            fitted->carDataEquipId = car->InstanceID;
        }
        // This comes second, because a request that only takes an accessory off names that one in both places.
        if (const auto replaced = FindAccessory(*player, takenOff)) replaced->carDataEquipId = "";
    }
    return Change(player);
}

Change EquipAccessory(const Shared<PlayerData>& player, const EquipAccessoryRequest& request) {
    return EquipAccessories(player, {request.carDataInstanceId, {{request.accessoryId, request.equipAccessoryId}}});
}

Change UnEquipAllAccessoryOnCar(const Shared<PlayerData>& player, const UnEquipAllAccessoryOnCarRequest& request) {
    FreeAccessorySlots(*player, Found(FindCar(*player, request.CarInstanceId))->InstanceID);
    return Change(player);
}

Change LockAccessory(const Shared<PlayerData>& player, const LockAccessoryRequest& request) {
    Found(FindAccessory(*player, request.accessoryId))->isLocked = request.isLocked;
    return Change(player);
}

Change ConfirmAccessories(const Shared<PlayerData>& player, const ConfirmAccessoriesRequest& request) {
    for (const auto& id : request.accessoryIds) {
        if (const auto accessory = FindAccessory(*player, id)) accessory->isNew = false;
    }
    return Change(player);
}

Change SellAccessories(const Shared<PlayerData>& player, const SellAccessoriesRequest& request) {
    const auto sold = Spare(*player, request.AccessoryIDSells, ReturnCode::LockedItem);
    Change change(player);
    auto value = New<Price>();
    for (const auto& accessory : sold) {
        if (const auto price = DesignOf(*accessory)->Price) value = value + price;
        change.RemoveAccessory(accessory);
    }
    change.Earn(value, "");
    return change;
}

Change BuyAccessoryGuide(const Shared<PlayerData>& player, const BuyAccessoryGuideRequest& request, DateTime now) {
    const auto guide = Found(ConfigData::GetAccessoryGuideById(request.AccessoryGuideId));
    const auto car = Found(FindCar(*player, request.CarInstanceId));
    const auto design = DesignOf(*guide->AccessoryData);
    Require(!player->AccessoryGuideOwned.Contains(guide->Id), ReturnCode::PurchaseCancel);
    RequireSlotFor(*car, *design);

    Change change(player);
    const Offer offer{AdUnlockType::AccessoryGuide, guide->Id, *guide->Price, std::to_string(design->Id)};
    if (!change.PayFor(offer, request.PriceType, now)) return change;

    player->AccessoryGuideOwned.Add(guide->Id);
    FreeAccessorySlot(*player, car->InstanceID, design->Type);
    const auto offered = GuideAccessoryFor(*car, guide->AccessoryData);
    change.AddAccessory(MakeGuideAccessory(offered, request.AccessoryInstanceId, car->InstanceID));
    return change;
}

float ChanceToFuse(const PlayerData& player, const FuseAccessoryRequest& request) {
    const auto fused = DesignOf(*Found(FindAccessory(player, request.AccessoryFuse)));
    const auto ingredients = IngredientsOf(player, request).Select([](const auto& each) { return DesignOf(*each); });
    return ChanceToFuse(player.WorkShop ? *player.WorkShop : WorkShop{}, *fused, ingredients).Capped();
}

Change FuseAccessory(const Shared<PlayerData>& player, const FuseAccessoryRequest& request) {
    auto& workshop = WorkShopOf(*player);
    const auto fused = Found(FindAccessory(*player, request.AccessoryFuse));
    const auto design = DesignOf(*fused);
    const auto ingredients = IngredientsOf(*player, request);
    Require(design->AccessoryUpgradeId > 0, ReturnCode::MaxUpgrade);
    Require(ConfigData::GetLevelUnLockWSFuse(design->Quality) <= workshop.Level, ReturnCode::NotEnoughCondition);

    const bool isSuccess = !request.AccessoryInstanceId.IsNullOrEmpty();
    const auto price =
        FusePrice(workshop, *design, ingredients.Select([](const auto& each) { return DesignOf(*each); }));
    Change change(player);
    change.Pay(*price, isSuccess ? std::to_string(design->AccessoryUpgradeId) : "");
    change.Count(QuestKeyType::UpgradeAccessory);
    for (const auto& ingredient : ingredients) change.RemoveAccessory(ingredient);
    GainWorkShopExp(workshop);
    if (!isSuccess) return change;

    // The better version keeps the rolls, and its place on the car.
    const auto better = fused->Clone();
    better->instanceId = request.AccessoryInstanceId;
    better->itemId = design->AccessoryUpgradeId;
    better->Quality = DesignOf(*better)->Quality;
    change.RemoveAccessory(fused);
    change.AddAccessory(better);
    return change;
}

Change UpgradeWorkShop(const Shared<PlayerData>& player, const UpgradeWorkShopRequest& request) {
    auto& workshop = WorkShopOf(*player);
    Require(workshop.Level < ConfigData::GetMaxLevelWorkShop(), ReturnCode::MaxUpgrade);

    Change change(player);
    change.Pay(WorkshopUpgradePrice(workshop), request.PriceType, std::to_string(workshop.Level + 1));
    workshop = {.Level = workshop.Level + 1};
    return change;
}

Change MakeFromRecipe(const Shared<PlayerData>& player, const SchematicAccessoryRequest& request,
                      const String& instanceId) {
    const auto recipe = Found(ConfigData::GetAccessoryRecipeById(request.RecipeId));
    const auto ingredients = Spare(*player, request.Ingredients, ReturnCode::LockedItem);
    for (const auto& [quality, amount] : recipe->Ingredients) {
        const auto isOfQuality = [&](const auto& each) { return DesignOf(*each)->Quality == quality; };
        Require(ingredients.Count(isOfQuality) >= amount, ReturnCode::NotEnoughMaterial);
    }

    Change change(player);
    for (const auto& ingredient : ingredients) change.RemoveAccessory(ingredient);
    const auto made = recipe->AccessoryData->Clone();
    made->instanceId = instanceId;
    change.AddAccessory(made);
    return change;
}

}  // namespace data::Rules
