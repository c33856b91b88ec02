/*
 * Answers what accessories the player owns, which are new and which are fitted to a car. The
 * answers come from four dictionaries kept in `Account().Views`, each built on first use from the
 * player's list and keyed by a field of the accessory's design. They hold the player's own
 * records, so a changed field shows at once, but an added or removed accessory, or a changed mark,
 * shows only after a rebuild. Additions go through the rules first, then the collection, then the
 * indexes, and only then are listeners told.
 */
#include "net/store/garage/accessories.h"

#include "data/config/accessory_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/player/player_data.h"
#include "data/rules/player/belongings.h"
#include "net/store/garage/cars.h"
#include "net/store/operation.h"
#include "net/store/progress/collection.h"
#include "net/store/state.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {
namespace {

// Sorts accessories by a field of their design, not of the owned record. Null entries and those
// without a design are skipped. Each group keeps the order of the list: designs with `CarId` 7, 9,
// 7 give group 7 with the first and third accessory and group 9 with the second. A group exists
// only once something goes into it, so none is empty.
template <class Key>
Dictionary<Key, Accessories> GroupByDesign(const Accessories& accessories, Key Accessory::* key) {
    auto groups = Dictionary<Key, Accessories>::New();
    for (const auto& accessory : accessories) {
        const auto design = accessory ? ConfigData::GetAccessoryById(accessory->itemId) : nullptr;
        if (design) groups.GetOrAdd((*design).*key).Add(accessory);
    }
    return groups;
}

template <class Key>
void RebuildIndex(Dictionary<Key, Accessories>& index, const Accessories& accessories, Key Accessory::* key) {
    // This empties the dictionary that earlier callers still hold, while the next line puts a new
    // one in the index. Don't rebuild an index while looping over it.
    index.Clear();
    index = GroupByDesign(accessories, key);
}

/// The parts of a body kit never count as new.
Accessories AccessoriesMarkedNew() {
    // A kit id of 0 or less means no kit, so 0 passes and 1 is left out.
    return AccessoryDataOwnerList().Where(
        [](const auto& owned) { return owned && owned->isNew && owned->bodyKitId < 1; });
}

// Takes no null, which `AccessoriesMarkedNew` has already filtered out. The answer is fixed when
// the index is built, and does not follow a later change of the owned cars.
bool FitsAnOwnedCar(const Shared<AccessoryData>& accessory) {
    const auto design = ConfigData::GetAccessoryById(accessory->itemId);
    return design && IsCarOwned(design->CarId);
}

}  // namespace

Accessories AccessoryDataOwnerList() {
    return OfPlayer(&data::PlayerData::AccessoryDatas);
}

Shared<AccessoryData> GetAccessoryDataByInstanceId(const String& instanceId) {
    return AccessoryDataOwnerList().Find(Having(&AccessoryData::instanceId, instanceId));
}

Shared<Accessory> DesignOfOwnedAccessory(const String& instanceId) {
    const auto owned = GetAccessoryDataByInstanceId(instanceId);
    return owned ? ConfigData::GetAccessoryById(owned->itemId) : nullptr;
}

Dictionary<AccessoryType, Accessories> GetAllAccessoryOwnedByType(bool isReset) {
    auto& index = Account().Views._accessoryDataOwnedByType;
    if (isReset || index.IsNull()) RebuildIndex(index, AccessoryDataOwnerList(), &Accessory::Type);
    return index;
}

Dictionary<int, Accessories> GetAllAccessoryOwnedByCar(bool isReset) {
    auto& index = Account().Views._accessoryDataByCarId;
    if (isReset || index.IsNull()) RebuildIndex(index, AccessoryDataOwnerList(), &Accessory::CarId);
    return index;
}

// Even a plain read can raise the event, if it is the first one. The event comes after the
// rebuild, so a listener that reads the index finds it filled. A listener that asked for a reset
// would raise the event again.
Dictionary<AccessoryType, Accessories> GetAllAccessoryNewByType(bool isReset) {
    auto& index = Account().Views._accessoryDataNewByType;
    if (isReset || index.IsNull()) {
        RebuildIndex(index, AccessoriesMarkedNew(), &Accessory::Type);
        Tell(EventManager::CheckNotifyNewAccessory);
    }
    return index;
}

Dictionary<int, Accessories> GetAllAccessoryNewByCar(bool isReset) {
    auto& index = Account().Views._accessoryDatasNewByCar;
    if (isReset || index.IsNull()) {
        // The filter runs before the grouping, so a car that the player does not own gets no key
        // at all.
        RebuildIndex(index, AccessoriesMarkedNew().Where(FitsAnOwnedCar), &Accessory::CarId);
        Tell(EventManager::CheckNotifyNewAccessory);
    }
    return index;
}

// All four indexes are rebuilt before the garage and the bottom bar are told, or their listeners
// would read old groups. `CheckNotifyNewAccessory` goes out twice on the way, the first time while
// the two indexes by car are still the old ones.
void UpdateListAccessoryData() {
    GetAllAccessoryOwnedByType(true);
    GetAllAccessoryNewByType(true);
    GetAllAccessoryOwnedByCar(true);
    GetAllAccessoryNewByCar(true);
    Tell(EventManager::RefreshItemOnGarage, RewardType::Accessory);
    Tell(EventManager::OnReloadBottomBarNotify);
}

List<int> GetListCarOnAccessory() {
    auto carIds = List<int>::New();
    for (const auto& [type, accessories] : GetAllAccessoryOwnedByType()) {
        for (const auto& accessory : accessories) {
            // The index has already left out accessories without a design, which is why the result
            // is used unchecked.
            const int fits = ConfigData::GetAccessoryById(accessory->itemId)->CarId;
            if (!carIds.Contains(fits)) carIds.Add(accessory->carDefaultId);
        }
    }
    return carIds;
}

// Groups twice: the index gives all accessories for the car's design, and these are then split by
// slot. The outcome is a new dictionary on each call, not one of the kept indexes.
Dictionary<AccessoryType, Accessories> GetAccessoryDataOwnedByCar(int idCar) {
    return GroupByDesign(GetAllAccessoryOwnedByCar().GetOrDefault(idCar), &Accessory::Type);
}

// Goes from the instance id to the car's design id, takes that group of the index, and keeps what
// names this very car. For car "a" with design 7, that is group 7 reduced to those whose
// `carDataEquipId` is "a". Two cars of one design therefore share a group but not the result. An
// empty or unknown id gives an empty list.
Accessories GetListAccessoryEquipOnCar(const String& carInstanceId) {
    const auto car = carInstanceId.IsNullOrEmpty() ? nullptr : GetCarDataById(carInstanceId);
    if (!car) return Accessories::New();
    return GetAllAccessoryOwnedByCar().GetOrDefault(car->Id).Where(
        Having(&AccessoryData::carDataEquipId, carInstanceId));
}

Dictionary<AccessoryType, Shared<AccessoryData>> GetAccessoryDataEquipByCar(const String& carInstanceId) {
    auto bySlot = Dictionary<AccessoryType, Shared<AccessoryData>>::New();
    for (const auto& [slot, fitted] : GroupByDesign(GetListAccessoryEquipOnCar(carInstanceId), &Accessory::Type)) {
        // The groups keep the order of the owned list, so the first is the one received earlier.
        bySlot.Add(slot, fitted.First());
    }
    return bySlot;
}

Dictionary<AccessoryType, Shared<AccessoryData>> GetListAccessoryDataEquip() {
    // Without an equipped car the empty id leads to an empty dictionary, so callers need no case
    // of their own.
    return GetAccessoryDataEquipByCar(CarDataEquip() ? CarDataEquip()->InstanceID : String());
}

Shared<AccessoryData> GetAccessoryCarEquip(const String& carInstanceId, AccessoryType accessoryType) {
    return GetAccessoryDataEquipByCar(carInstanceId).GetOrDefault(accessoryType);
}

void ValidateAccessoryData(const Shared<AccessoryData>& accessoryData) {
    Rules::KeepFirstStat(*accessoryData);
}

void ValidateAccessoryListData() {
    for (const auto& accessory : AccessoryDataOwnerList()) ValidateAccessoryData(accessory);
}

// Filtering comes before the check for an empty list, so a list with nothing usable changes
// nothing and raises no event. The rules add the accessories to the player before
// `AccessoriesHaveChanged` rebuilds the indexes from that same player.
void AddAccessoryData(Accessories accessoryDatas) {
    accessoryDatas.RemoveAll([](const auto& accessory) { return !accessory || accessory->instanceId.IsNullOrEmpty(); });
    if (accessoryDatas.IsEmpty() || !PlayerData()) return;

    for (const auto& accessory : accessoryDatas) Rules::AddAccessory(*PlayerData(), accessory);
    AccessoriesHaveChanged(accessoryDatas, {});
}

void AccessoriesHaveChanged(const Accessories& added, const Accessories& removed) {
    if (added.IsEmpty() && removed.IsEmpty()) return;

    UpdateAccessoryCollection(added);
    UpdateListAccessoryData();
    if (!added.IsEmpty()) Tell(EventManager::OnAddAccessoryDataSuccess, added);
    // An accessory may arrive already fitted to the equipped car, and then the power changes with
    // it. Only the added ones are looked at here.
    if (added.Any([](const auto& each) { return IsCarEquipped(each->carDataEquipId); })) OnCarEquippedPowerChange();
}

}  // namespace net::DataManagerStatic
