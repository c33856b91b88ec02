/*
 * Builds chest rewards by a chain of weighted draws: first the kind of reward, then the car,
 * quality, type or amount within it, each from its own table in the chest's configuration. The
 * tables that go by map are read at the player's latest one. One `ChestDraw` serves a whole batch
 * of openings and carries state between them: the cars won so far and whether the special reward
 * is possible, so the latter has to be set before the opening it applies to. The draws share one
 * generator, so their order is part of the result.
 */
#include "data/rules/chests/chest_draw.h"

#include <algorithm>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/weighted_random.h"
#include "data/rules/cars/accessory_draw.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/player/belongings.h"
#include "data/rules/player/new_account.h"
#include "engine/core/type_of.h"

namespace data::Rules {

// The configuration is looked up by the member `_chestId`, as the parameter has been moved from by
// then; this needs `_chestId` declared before `_gachaConfig`. A player without campaign entries
// counts as being on map 0.
ChestDraw::ChestDraw(const PlayerData& player, String chestId, std::string deviceId)
    : _chestId(std::move(chestId)),
      _deviceId(std::move(deviceId)),
      _gachaConfig(ConfigData::GetGachaConfigByChestId(_chestId)),
      _mapProcessing(std::max(0, player.CampaignProcess.Count() - 1)),
      _carOwnedIds(player.CarDatas.Select([](const auto& car) { return car->Id; })),
      _carOwnedIdEquipped(FindEquippedCar(player)->Id) {}

Shared<ChestReward> ChestDraw::GenerateRandomRewardAsync() {
    using enum GachaRandomType;
    if (!_gachaConfig) return nullptr;
    const auto reward = New<ChestReward>();
    const auto kind = DrawBetween({AccessoryBlueprint, AccessoryBlueprintCar, Car});
    // The parts come before the car, so an accessory is never drawn for a car on the strength of
    // that car being won in the same opening.
    if (kind != Car) GenerateAccessoryOrBlueprintReward(*reward);
    if (kind != AccessoryBlueprint) reward->CarData = GenerateCarReward(Quality::None);
    return reward;
}

Shared<ChestReward> ChestDraw::GenerateHighestQualityRewardAsync() {
    if (!_gachaConfig) return nullptr;
    const auto reward = New<ChestReward>();
    if (GivesWholeCars(_chestId)) {
        // One car is the whole reward here, while an accessory chest still gives its full number
        // of accessories with one of them guaranteed.
        reward->CarData = GenerateCarReward(ConfigData::GetHighestQualityCarChestById(_chestId));
    } else if (ConfigData::IsAccessoryChest(_chestId)) {
        reward->AccessoryDatas = GenerateAccessoryRewards(ConfigData::GetHighestQualityAccessoryChestById(_chestId));
    }
    return reward;
}

Shared<ChestReward> ChestDraw::GenerateSpecialReward(int carId) {
    return New<ChestReward>({.CarData = GenerateCarReward(ConfigData::GetHighestQualityCarChestById(_chestId), carId)});
}

GachaRandomType ChestDraw::DrawBetween(std::initializer_list<GachaRandomType> kinds) const {
    Dictionary<GachaRandomType, float> rates;
    // The rates are weights among the given kinds only and need not add up to 1 or 100. A kind
    // that the table lacks gets 0.
    for (const auto kind : kinds) rates.Add(kind, _gachaConfig->GachaRandomRate.GetOrDefault(kind));
    return Extensions::DrawFrom(rates);
}

Shared<CarData> ChestDraw::GenerateCarReward(Quality fixedQuality, int fixedCarId) {
    const auto quality =
        fixedQuality != Quality::None ? fixedQuality : Extensions::DrawFrom(_gachaConfig->CarUnlockRateByQuality);
    const auto& withSpecialReward = _gachaConfig->CarUnlockRateByMapForSpecialReward;
    // The table with the special reward replaces the usual one as a whole; they are not added up.
    // A chest without such a table keeps the usual one, whatever the flag says.
    const auto& ratesByMap =
        _isSpecialRewardPossible && !withSpecialReward.IsEmpty() ? withSpecialReward : _gachaConfig->CarUnlockRateByMap;
    // A fixed car skips the table, so it need not be listed for the player's map.
    const auto design =
        ConfigData::GetCarById(fixedCarId != 0 ? fixedCarId : Extensions::DrawFrom(ratesByMap[_mapProcessing]));
    const auto car = CarHelper::CreateCarData(*design, quality, NewInstanceId(_deviceId));
    AddCombatItemsToCar(*car);
    // Later openings of the batch can then bring accessories for this car as an owned one. For a
    // free chest the list stays as the player had it before the batch.
    if (!ConfigData::IsFreeChest(_chestId)) _carOwnedIds.Add(car->Id);
    return car;
}

void ChestDraw::AddCombatItemsToCar(CarData& car) const {
    // Copies, because items and bunkers are taken out below so that no item comes twice, and the
    // configuration serves later draws too.
    auto bunkerRates = _gachaConfig->ItemWareHouseUnlockRate.Copy();
    auto vipItems = _gachaConfig->ItemsByItemWareHouse[BunkerType::Vip].Copy();
    auto normalItems = _gachaConfig->ItemsByItemWareHouse[BunkerType::Normal].Copy();
    for (int draw = 0; draw < _gachaConfig->NumberItemUnlock && !bunkerRates.IsEmpty(); ++draw) {
        const auto bunker = Extensions::DrawFrom(bunkerRates);
        auto& items = bunker == BunkerType::Vip ? vipItems : normalItems;
        // A bunker that has no items from the start still uses up the draw, so a car can end up
        // with fewer than `NumberItemUnlock` items.
        if (items.IsEmpty()) continue;

        const int item = items[Random::Range(0, items.Count())];
        car.CombatItemLevels.Add(New<CombatItemLevel>({.CombatItemId = item, .Level = 1}));
        items.Remove(item);
        if (items.IsEmpty()) bunkerRates.Remove(bunker);
    }
}

void ChestDraw::GenerateAccessoryOrBlueprintReward(ChestReward& reward) const {
    if (DrawBetween({GachaRandomType::Accessory, GachaRandomType::Blueprint}) == GachaRandomType::Blueprint) {
        reward.CarBlueprint = GenerateBlueprintReward();
    } else {
        reward.AccessoryDatas = GenerateAccessoryRewards(Quality::None);
    }
}

Shared<CarBlueprint> ChestDraw::GenerateBlueprintReward() const {
    const int carId = Extensions::DrawFrom(_gachaConfig->BlueprintUnlockRateOfCarByMap[_mapProcessing]);
    const int fragments = Extensions::DrawFrom(_gachaConfig->NumberBlueprintUnlockRateByCar[carId]);
    return New<CarBlueprint>({.CarId = carId, .FragmentAmount = fragments});
}

List<Shared<AccessoryData>> ChestDraw::GenerateAccessoryRewards(Quality fixedQuality) const {
    const int count = _gachaConfig->NumberAccessoryUnlock;
    // With a fixed quality, one random position gets it and the others are drawn as usual. Without
    // one, -1 matches no position.
    const int guaranteed = fixedQuality == Quality::None ? -1 : Random::Range(0, count);
    auto accessories = List<Shared<AccessoryData>>::New();
    for (int position = 0; position < count; ++position) {
        accessories.Add(GenerateAccessory(
            position == guaranteed ? fixedQuality : Extensions::DrawFrom(_gachaConfig->AccessoryUnlockRateByQuality)));
    }
    return accessories;
}

Shared<AccessoryData> ChestDraw::GenerateAccessory(Quality quality) const {
    const bool isForOwnedCar =
        DrawBetween({GachaRandomType::UnownedCar, GachaRandomType::OwnedCar}) == GachaRandomType::OwnedCar;
    const int carId = isForOwnedCar ? GetOwnedCarId() : GetUnownedCarId();
    // The types are weighted per car, so the car has to be known first. The quality was already
    // drawn by the caller.
    const auto type = Extensions::DrawFrom(_gachaConfig->AccessoryUnlockRateByType[carId]);
    const auto designs = ConfigData::GetRandomAccessory(carId, type, quality);
    // The placeholder's id says which design the configuration lacks.
    if (designs.IsEmpty())
        return New<AccessoryData>({.instanceId = fmt::format("{}+{}+{}", carId, EnumName(type), EnumName(quality))});

    const auto accessory = GetAccessoryData(*_gachaConfig, *designs[Random::Range(0, designs.Count())]);
    accessory->instanceId = NewInstanceId(_deviceId);
    return accessory;
}

int ChestDraw::GetOwnedCarId() const {
    const auto kind = DrawBetween({GachaRandomType::UnequippedCar, GachaRandomType::EquippedCar});
    const auto others = _carOwnedIds.Where([&](int id) { return id != _carOwnedIdEquipped; });
    // The equipped car also stands in when the player owns no other design, so this finds a car
    // whichever kind was drawn.
    if (kind == GachaRandomType::EquippedCar || others.IsEmpty()) return _carOwnedIdEquipped;
    return others[Random::Range(0, others.Count())];
}

int ChestDraw::GetUnownedCarId() const {
    return Extensions::DrawFrom(_gachaConfig->UnownedCarAccessoryUnlockRateByMap[_mapProcessing]);
}

bool GivesWholeCars(const String& chestId) {
    return ConfigData::IsCarChest(chestId) || ConfigData::IsBannerChest(chestId);
}

}  // namespace data::Rules
