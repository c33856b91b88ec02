/*
 * Serves car models, car packs, new-account data, durability, payload and combat power multipliers
 * from the installed configuration. The flat car list is built from the groups by type, and the
 * indexes by id and by tier are built from that list. These and the pack index are kept in
 * Caches() and filled on first use. The payload queries catch errors and give 0; elsewhere a
 * missing section may reach the caller as an exception.
 */
#include "data/config/car_queries.h"

#include <string>

#include "data/config/accessory_queries.h"
#include "data/config/query_tools.h"
#include "data/records/cars/car_random_config.h"
#include "data/records/race/payload.h"
#include "engine/math/scalar.h"

namespace data::ConfigData {

namespace {

constexpr int StarterCarId = 101;

float ToOneDecimal(float value) {
    return static_cast<float>(Math::Round(value, 1));
}

int PayloadCapacityOf(const CarData& car) {
    auto& payload = *Root().PayloadCapacityConfig;
    using Table = decltype(payload.CarPayloadByCarId);

    // The payload section is held by reference, so an absent table is replaced by an empty one in
    // the configuration itself, and the lookup below simply finds nothing.
    if (payload.CarPayloadByCarId.IsNull()) payload.CarPayloadByCarId = Table::New();
    // A car with its own table never falls back to its tier: a quality missing from that table
    // gives the default value.
    if (const auto own = payload.CarPayloadByCarId.TryGet(car.Id)) return own->GetOrDefault(car.Quality);

    if (payload.CarPayloadCapacity.IsNull()) payload.CarPayloadCapacity = Table::New();
    return payload.CarPayloadCapacity.GetOrDefault(GetCarById(car.Id)->TierId).GetOrDefault(car.Quality);
}

int PayloadOf(Quality quality) {
    return Root().PayloadCapacityConfig->AccessoryPayloadCapacity.GetOrDefault(quality);
}

int WarnOfAccessoryPayload(std::string_view subject, const Error& error) {
    Log::Warning("GetAccessoryPayloadCapacity error! Quality {} : {}", subject, error.what());
    return 0;
}

}  // namespace

Shared<Car> GetCarById(int id) {
    return GetCarByIdAll().GetOrDefault(id);
}
bool CheckCarByIdInConfig(int id) {
    return GetCarByIdAll().ContainsKey(id);
}
Shared<Car> GetCarByModel(const String& model) {
    return FirstWith(GetCarList(), &Car::Model, model);
}

Dictionary<int, Shared<Car>> GetCarByIdAll() {
    auto& cache = Caches().CarById;
    // An empty index counts as not yet built, so while the configuration holds no cars it is
    // rebuilt on each call.
    if (cache.IsEmpty()) cache = IndexById(GetCarList());
    return cache;
}

List<Shared<Car>> GetCarList() {
    auto& cache = Caches().Cars;
    if (cache.IsEmpty()) cache = Flatten(Root().Cars);
    return cache;
}

Dictionary<CarType, List<Shared<Car>>> GetCarListByType() {
    return Root().Cars;
}

Dictionary<int, List<Shared<Car>>> GetCarListByTier() {
    auto& cache = Caches().CarsByTier;
    if (cache.IsEmpty()) {
        // Tiers are added as their first car turns up, which gives GetListTierId its order.
        for (const auto& car : GetCarList()) cache.GetOrAdd(car->TierId).Add(car);
    }
    return cache;
}

List<Shared<Car>> GetListCarByTier(int tier) {
    return AllWith(GetCarList(), &Car::TierId, tier);
}

List<Shared<Car>> GetCars() {
    List<Shared<Car>> cars;
    for (const auto& [type, group] : Root().Cars) {
        if (type == CarType::Sport || type == CarType::Pickup || type == CarType::HyperCar) cars.AddRange(group);
    }
    // Sorting by type makes the order independent of how the configuration arranges its groups.
    return cars.OrderBy(&Car::Type);
}

List<int> GetListTierId() {
    return GetCarListByTier().Keys();
}

List<CarCategory> GetListCarCategory() {
    return List<CarCategory>(EnumValues<CarCategory>()).OrderBy([](CarCategory category) {
        // As an unsigned number a negative enumerator becomes very large, -1 for example
        // 4294967295, and so sorts behind the others instead of in front.
        return static_cast<unsigned>(category);
    });
}

CarType GetCarTypeById(int id) {
    const auto car = GetCarById(id);
    return car ? car->Type : CarType::Other;
}

CarType GetCarTypeByModel(const String& modelName) {
    for (const auto type : {CarType::Sport, CarType::HyperCar, CarType::Pickup}) {
        // The search is case-sensitive, and the first type in the list above whose name occurs in
        // the key wins.
        if (modelName.Str().find(EnumName(type)) != std::string::npos) return type;
    }
    return CarType::Other;
}

Extensions::RandomComponent<Quality> GetCarRandomComponents() {
    return Extensions::GetRandomComponent(
        Extensions::ConvertToRandomComponents(Root().CarRandomConfig->CarQualityRate));
}

Shared<CarPack> GetCarPackById(int id) {
    return GetCarPackByIdAll().GetOrDefault(id);
}
Shared<CarPack> GetCarPackByCarID(int packID) {
    return GetCarPackById(packID);
}

Dictionary<int, Shared<CarPack>> GetCarPackByIdAll() {
    auto& cache = Caches().CarPackById;
    if (cache.IsEmpty()) {
        // TryAdd keeps the pack already stored under an id, so a repeated id does no harm here,
        // while the car index throws on one.
        for (const auto& pack : GetListCarPackIap()) cache.TryAdd(pack->Id, pack);
    }
    return cache;
}

Dictionary<int, List<Shared<CarPack>>> GetCarPackAll() {
    return Root().CarPacks;
}
List<Shared<CarPack>> GetListCarPackIap() {
    return Flatten(Root().CarPacks);
}

Shared<DataNewAccount> GetNewAccountData() {
    return Root().Others->NewAccount;
}
Shared<CarData> GetCarAccountNew() {
    return MemberOf(GetNewAccountData(), &DataNewAccount::OwnedCars).FirstOrDefault();
}

Shared<Car> GetCarAccountNewInfo() {
    const auto car = GetCarAccountNew();
    return car ? GetCarById(car->Id) : nullptr;
}

Shared<CarData> GetCarDefault() {
    return GetNewAccountData()->OwnedCars.First();
}

int GetCarDefaultId() {
    // The fallback covers absent new-account data. If the data is there but lists no cars,
    // GetCarDefault still throws.
    return MemberOf(Section(&CarConfig::Others), &OtherConfig::NewAccount) ? GetCarDefault()->Id : StarterCarId;
}

float GetDurableIndex(const Shared<AccessoryData>& accessoryData, const Shared<CarData>& /*carData*/) {
    return ToOneDecimal(accessoryData->durable);
}
// Reads the design's value through the car's id; the stun time serves merely to select this
// overload.
float GetDurableIndex(float /*stunTime*/, const Shared<CarData>& carData) {
    return ToOneDecimal(GetCarById(carData->Id)->BaseCarIndex->Durable);
}
float GetDurableIndex(float stunTime) {
    // The guard avoids a division by zero. A stun time of 300 gives 3.33, rounded to 3.3.
    return stunTime <= 0 ? 0 : ToOneDecimal(1000 / stunTime);
}

int GetCarPayloadCapacity(const Shared<CarData>& carData) {
    try {
        return PayloadCapacityOf(*carData);
    } catch (const Error& error) {
        // The car itself may be what was missing, so it is tested again before its id goes into
        // the message.
        Log::Warning("GetCarPayloadCapacity error! Car id {} : {}", carData ? std::to_string(carData->Id) : "",
                     error.what());
        return 0;
    }
}

int GetAccessoryPayloadCapacity(Quality quality) {
    try {
        return PayloadOf(quality);
    } catch (const Error& error) {
        return WarnOfAccessoryPayload(EnumName(quality), error);
    }
}

int GetAccessoryPayloadCapacity(const Shared<AccessoryData>& accessoryData) {
    try {
        return PayloadOf(GetAccessoryById(accessoryData->itemId)->Quality);
    } catch (const Error& error) {
        return WarnOfAccessoryPayload(accessoryData ? fmt::format("of accessory {}", accessoryData->itemId) : "",
                                      error);
    }
}

Shared<CombatPowerConfig> GetCombatPowerConfig() {
    return Root().CombatPowerConfig;
}

float GetEnginePowerMultiplier(int carId) {
    const float multiplier = MemberOf(Root().Others, &OtherConfig::CombatPowerMultiplier).GetOrDefault(carId);
    // A missing entry reads as 0 and becomes 1, so that multiplying by it changes nothing. A
    // negative value passes through here, whereas QualityCPMultiplier turns it into 1 as well.
    return multiplier != 0 ? multiplier : 1;
}

float QualityCPMultiplier(Quality quality) {
    const float multiplier = MemberOf(Root().Others, &OtherConfig::QualityCPMultiplier).GetOrDefault(quality);
    return multiplier > 0 ? multiplier : 1;
}

}  // namespace data::ConfigData
