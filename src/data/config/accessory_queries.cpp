/*
 * Finds accessories in the configuration by id, car, type or quality. Lookups by id use a
 * dictionary that is cached on first use, while the other queries filter the full list with
 * `AllWith` and are stacked to combine conditions. `GetListAccessoryFakeData` instead makes up
 * owned items from random configured accessories and cars.
 */
#include "data/config/accessory_queries.h"

#include <string>

#include "data/config/car_queries.h"
#include "data/config/query_tools.h"

namespace data::ConfigData {

Shared<Accessory> GetAccessoryById(int idAccessory) {
    return Quietly([&] { return GetAccessoriesAll().GetOrDefault(idAccessory); });
}

Shared<Accessory> TryGetAccessory(int id) {
    auto accessory = GetAccessoriesAll().GetOrDefault(id);
    // A missing id is logged but still returned as null, so callers have to check.
    if (!accessory) Log::Error("Can't find accessory with id {}", id);
    return accessory;
}

Dictionary<int, Shared<Accessory>> GetAccessoriesAll() {
    auto& cache = Caches().AccessoryById;
    // Built when the cache is empty and not refreshed here afterwards, so a changed configuration
    // shows up by id only once the cache has been cleared.
    if (cache.IsEmpty()) cache = IndexById(GetAccessoryAll());
    return cache;
}

List<Shared<Accessory>> GetAccessoryAll() {
    return Root().Accessories;
}

List<Shared<Accessory>> GetAccessoryByCarId(int carId) {
    return GetAccessoryByCarId(GetAccessoryAll(), carId);
}
List<Shared<Accessory>> GetAccessoryByCarId(const List<Shared<Accessory>>& accessories, int carId) {
    return AllWith(accessories, &Accessory::CarId, carId);
}
List<Shared<Accessory>> GetAccessoryByType(const List<Shared<Accessory>>& accessories, AccessoryType type) {
    return AllWith(accessories, &Accessory::Type, type);
}
// Filters by quality in spite of its name; the type of the second argument picks the overload.
List<Shared<Accessory>> GetAccessoryByType(const List<Shared<Accessory>>& accessories, Quality quality) {
    return AllWith(accessories, &Accessory::Quality, quality);
}
List<Shared<Accessory>> GetAccessoriesByQuality(Quality quality) {
    return GetAccessoryByType(GetAccessoryAll(), quality);
}
List<Shared<Accessory>> GetCarAccessories(int carID, AccessoryType type) {
    return GetAccessoryByType(GetAccessoryByCarId(carID), type);
}
List<Shared<Accessory>> GetCarAllAccessories(int carId) {
    // A null list is passed on as null, which lets callers tell it from a car that has no
    // accessories.
    return GetAccessoryAll().IsNull() ? nullptr : GetAccessoryByCarId(carId);
}

List<Shared<Accessory>> GetRandomAccessory(int carId, AccessoryType type, Quality quality) {
    // Returns all the matches for car, type and quality; nothing is drawn at random here.
    return GetAccessoryAll().IsNull() ? nullptr : GetAccessoryByType(GetCarAccessories(carId, type), quality);
}

List<Shared<Accessory>> GetAccessoryAllByCarIdInConfig() {
    return GetAccessoryAll().Where([](const auto& accessory) { return CheckCarByIdInConfig(accessory->CarId); });
}

List<Shared<AccessorySet>> GetAccessorySetsByCar(int carId) {
    // A car without an entry gets a new empty list rather than null.
    return Root().AccessorySets.GetOrDefault(carId, List<Shared<AccessorySet>>::New());
}

List<Shared<AccessoryData>> GetListAccessoryFakeData(int totalAccessoryNeed) {
    const auto cars = GetCarList();
    auto accessories = List<Shared<AccessoryData>>::New();
    for (int index = 0; index < totalAccessoryNeed; ++index) {
        // The index serves as instance id, so ids are unique only within one result: "0" to "2"
        // for three items. Accessory and default car are drawn separately and need not belong
        // together.
        accessories.Add(New<AccessoryData>({
            .instanceId = std::to_string(index),
            .itemId = PickAny(GetAccessoryAll())->Id,
            .level = 1,
            .carDataEquipId = "",
            .carDefaultId = PickAny(cars)->Id,
            .advantageEffectForItem = {New<ItemPassiveEffectData>({.id = Random::Range(0, 4), .value = 1})},
            .combatItemId = Random::Range(1, 4),
        }));
    }
    return accessories;
}

}  // namespace data::ConfigData
