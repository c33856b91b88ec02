/*
 * Decides whether rewards reported for a chest or a merged car could have come from the configured
 * tables, and builds new records for those that could. `AcceptChestRewards` compares a chest with
 * default rewards by their number alone and hands other rewards one by one to `ChestCheck`, which
 * follows the branches of the draw backwards: from what is there to the kind that must have been
 * drawn. Designs come from the configuration, while rolls and instance ids are carried over once
 * the checks pass. A null result means refusal, and one refused entry refuses the whole list.
 */
#include "data/rules/chests/drawn_rewards.h"

#include <algorithm>

#include "data/config/accessory_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/config_store.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car_random_config.h"
#include "data/records/roots/car_config.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/race/race_limits.h"
#include "engine/core/copy.h"

namespace data::Rules {
namespace {

using RatesByMap = Dictionary<int, Dictionary<int, float>>;

// Both ends are allowed. A value that is not a number fails both comparisons and is refused.
bool IsRoll(float value) {
    return value >= 0 && value <= 1;
}

template <class Key>
bool CanDraw(const Dictionary<Key, float>& rates, const Key& key) {
    // A key that is missing and one with a weight of 0 are alike: neither can be drawn.
    return rates.GetOrDefault(key) > 0;
}

bool HasDifferentItems(const List<Shared<CombatItemLevel>>& items, const Dictionary<BunkerType, List<int>>& pools) {
    const auto ids = items.Select(&CombatItemLevel::CombatItemId);
    // Each item has to be in one of the pools and may occur once, since the draw takes an item out
    // of its pool. An empty list passes without the pools being read.
    return ids.All([&](int id) {
        const bool isInPool = pools.Values().Any([&](const auto& pool) { return pool.Contains(id); });
        return isInPool && ids.Count([&](int other) { return other == id; }) == 1;
    });
}

Shared<CarData> AcceptCar(const CarData& drawn, const Dictionary<BunkerType, List<int>>& itemPools, int mostItems) {
    const auto design = ConfigData::GetCarById(drawn.Id);
    const auto rolls = drawn.IndexMaxValue;
    // Fewer items than the most are fine, as a draw can run out of them. This line also has to
    // come before the next, which reads the rolls.
    if (!design || !rolls || drawn.CombatItemLevels.Count() > mostItems) return nullptr;
    if (!IsRoll(rolls->Speed) || !IsRoll(rolls->Acceleration) || !IsRoll(rolls->Nitro) || !IsRoll(rolls->Durable) ||
        !HasDifferentItems(drawn.CombatItemLevels, itemPools))
        return nullptr;

    // The quality is taken as given, so the caller has to have checked it.
    const auto car = CarHelper::CreateCarData(*design, drawn.Quality, drawn.InstanceID);
    car->IndexMaxValue = rolls->Clone();
    // Only the item ids are carried over. The level starts at 1, as for a newly drawn car,
    // whatever was reported.
    for (const auto& item : drawn.CombatItemLevels)
        car->CombatItemLevels.Add(New<CombatItemLevel>({.CombatItemId = item->CombatItemId, .Level = 1}));
    return car;
}

/// Whether one draw from that chest can have given the player these things.
class ChestCheck {
public:
    // Keeps a reference to the player, who has to outlive the check. The tables are shared and
    // stay alive with it.
    ChestCheck(const PlayerData& player, Shared<GachaConfig> tables) : _player(player), _tables(std::move(tables)) {}

    Shared<ChestReward> Accept(const ChestReward& drawn) const {
        using enum GachaRandomType;
        const bool hasParts = drawn.CarBlueprint || !drawn.AccessoryDatas.IsEmpty();
        // The kind follows from the contents: parts alone, parts with a car, or a car alone. An
        // empty reward is treated as a car and then refused, because it has none.
        const auto kind = !hasParts ? Car : drawn.CarData ? AccessoryBlueprintCar : AccessoryBlueprint;
        if (!CanDraw(_tables->GachaRandomRate, kind)) return nullptr;

        const auto accepted = New<ChestReward>();
        // `accepted` may be half filled when this fails. It is dropped then, so nothing of it gets
        // out.
        if (hasParts && !AcceptParts(drawn, *accepted)) return nullptr;
        if (kind != AccessoryBlueprint && !(accepted->CarData = AcceptDrawnCar(drawn.CarData))) return nullptr;
        return accepted;
    }

private:
    bool AcceptParts(const ChestReward& drawn, ChestReward& accepted) const {
        using enum GachaRandomType;
        if (const auto blueprint = drawn.CarBlueprint) {
            accepted.CarBlueprint = blueprint->Clone();
            const auto amounts = _tables->NumberBlueprintUnlockRateByCar.GetOrDefault(blueprint->CarId);
            // One draw gives either a blueprint or accessories, so both together are refused. The
            // fragment amount has to have a weight for this very car.
            return drawn.AccessoryDatas.IsEmpty() && CanDraw(_tables->GachaRandomRate, Blueprint) &&
                   CanDrawOnMap(_tables->BlueprintUnlockRateOfCarByMap, blueprint->CarId) &&
                   CanDraw(amounts, blueprint->FragmentAmount);
        }
        accepted.AccessoryDatas =
            drawn.AccessoryDatas.Select([&](const auto& accessory) { return AcceptAccessory(*accessory); });
        // The number has to match exactly, because a draw fills every position. An accessory that
        // was refused is a null entry here.
        return CanDraw(_tables->GachaRandomRate, Accessory) &&
               drawn.AccessoryDatas.Count() == _tables->NumberAccessoryUnlock &&
               accepted.AccessoryDatas.All([](const auto& accessory) { return static_cast<bool>(accessory); });
    }

    Shared<CarData> AcceptDrawnCar(const Shared<CarData>& drawn) const {
        const bool isPossible = drawn && CanDrawOnMap(_tables->CarUnlockRateByMap, drawn->Id) &&
                                CanDraw(_tables->CarUnlockRateByQuality, drawn->Quality);
        return isPossible ? AcceptCar(*drawn, _tables->ItemsByItemWareHouse, _tables->NumberItemUnlock) : nullptr;
    }

    Shared<AccessoryData> AcceptAccessory(const AccessoryData& drawn) const {
        const auto design = ConfigData::GetAccessoryById(drawn.itemId);
        if (!design || !HasPossibleStats(drawn, *design)) return nullptr;

        // The car may be one the player owns, or one with a weight in the table for unowned cars
        // on a map within reach.
        const bool fitsACar = _player.CarDatas.Any([&](const auto& car) { return car->Id == design->CarId; }) ||
                              CanDrawOnMap(_tables->UnownedCarAccessoryUnlockRateByMap, design->CarId);
        // Quality, type and car are read from the design, so the reported record has no say in
        // them.
        if (!fitsACar || !CanDraw(_tables->AccessoryUnlockRateByQuality, design->Quality) ||
            !CanDraw(_tables->AccessoryUnlockRateByType.GetOrDefault(design->CarId), design->Type) ||
            !CanDraw(_tables->AccessoryLevelUpUnlockRateByItem, drawn.combatItemId) ||
            !HasPossibleEffect(drawn.advantageEffectForItem, design->AdvantageEffectForItem) ||
            !HasPossibleEffect(drawn.disadvantageEffectForItem, design->DisadvantageEffectForItem))
            return nullptr;

        // Built anew rather than cloned: the fields named here are the only ones that carry over.
        return New<AccessoryData>({.instanceId = drawn.instanceId,
                                   .itemId = design->Id,
                                   .speed = drawn.speed,
                                   .acceleration = drawn.acceleration,
                                   .durable = drawn.durable,
                                   .nitro = drawn.nitro,
                                   .carDefaultId = design->CarId,
                                   .isNew = true,
                                   .advantageEffectForItem = CopyOf(drawn.advantageEffectForItem),
                                   .disadvantageEffectForItem = CopyOf(drawn.disadvantageEffectForItem),
                                   .combatItemId = drawn.combatItemId});
    }

    bool HasPossibleStats(const AccessoryData& drawn, const data::Accessory& design) const {
        int rolled = 0;
        for (const auto& [type, roll] : {std::pair{StatType::Speed, drawn.speed},
                                         {StatType::Acceleration, drawn.acceleration},
                                         {StatType::Durability, drawn.durable},
                                         {StatType::Nitro, drawn.nitro}}) {
            // -1 marks a stat that was not rolled. It is neither checked nor counted.
            if (roll == -1) continue;
            const auto& byType = _tables->AccessoryStatMapping;
            // With a stat mapping, an accessory's type allows one certain stat, and a roll on any
            // other is refused.
            if (!IsRoll(roll) || (!byType.IsNull() && byType.GetOrDefault(design.Type) != type)) return false;
            ++rolled;
        }
        // Without a mapping the quality sets the limit: speed 0.4 and nitro 0.9 with the others at
        // -1 are 2 rolls, which pass where the quality allows 2 or more. Fewer rolls than the
        // limit pass as well.
        return rolled <= (_tables->AccessoryStatMapping.IsNull()
                              ? _tables->ExtraIndicesCountByAccessoryQuality.GetOrDefault(design.Quality)
                              : 1);
    }

    static List<Shared<ItemPassiveEffectData>> CopyOf(const List<Shared<ItemPassiveEffectData>>& effects) {
        return effects.Select([](const auto& effect) { return effect->Clone(); });
    }

    static bool HasPossibleEffect(const List<Shared<ItemPassiveEffectData>>& drawn,
                                  const List<Shared<ItemEffectBase>>& possible) {
        // Having no effect is fine. A single one needs a value from 0 to 1 and an id that the
        // design lists.
        return drawn.Count() <= 1 && drawn.All([&](const auto& effect) {
            return IsRoll(effect->value) && possible.Any([&](const auto& each) { return each->Id == effect->id; });
        });
    }

    /// The tables go by the map where the player was, which may lie behind them by now.
    bool CanDrawOnMap(const RatesByMap& ratesByMap, int carId) const {
        for (int map = 0; map < ConfigData::GetTotalMap(); ++map) {
            // Maps are tried in order, and the first one out of reach ends the search. If maps 0
            // and 1 are within reach and the car has a weight on map 2 only, the answer is no.
            if (!IsWithinReach(_player, CampaignModeType::Normal, map, 0)) return false;
            if (CanDraw(ratesByMap.GetOrDefault(map), carId)) return true;
        }
        return false;
    }

    const PlayerData& _player;
    Shared<GachaConfig> _tables;
};

/// For a chest that has default rewards in place of a draw: gives those, with the instance ids of the device.
List<Shared<ChestReward>> AcceptDefaultRewards(const ChestItem& chest, const List<Shared<ChestReward>>& given) {
    // A null list stands for refusal, which the caller can tell from an empty one.
    if (given.Count() != chest.DefaultRewardItems.Count()) return nullptr;

    // Deep copies, because the ids are written into them below and the configuration has to stay
    // as it is.
    auto accepted = chest.DefaultRewardItems.Select(&DeepCopy<ChestReward>);
    for (int index = 0; index < accepted.Count(); ++index) {
        // The pair holds shared pointers, so writing through `own` changes the record in
        // `accepted`.
        const auto& [own, other] = std::pair{accepted[index], given[index]};
        if (own->CarData && other->CarData) own->CarData->InstanceID = other->CarData->InstanceID;
        // The shorter list sets the end, as the reported accessories may differ in number. Those
        // beyond it keep the id they have.
        for (int part = 0; part < std::min(own->AccessoryDatas.Count(), other->AccessoryDatas.Count()); ++part)
            own->AccessoryDatas[part]->instanceId = other->AccessoryDatas[part]->instanceId;
    }
    return accepted;
}

}  // namespace

List<Shared<ChestReward>> AcceptChestRewards(const PlayerData& player, const OpenChestRequestData& opened) {
    const auto chest = ConfigData::GetChestItemById(opened.ChestId);
    if (!chest->DefaultRewardItems.IsEmpty()) return AcceptDefaultRewards(*chest, opened.ChestRewards);
    // The report has to hold one entry for each opening.
    if (!chest->GachaConfig || opened.ChestRewards.Count() != opened.ChestAmount) return nullptr;

    const ChestCheck check(player, chest->GachaConfig);
    const auto accepted = opened.ChestRewards.Select([&](const auto& drawn) { return check.Accept(*drawn); });
    return accepted.All([](const auto& reward) { return static_cast<bool>(reward); }) ? accepted : nullptr;
}

// The quality goes by the general rates for merging, and the items by the car's own configuration.
Shared<CarData> AcceptMergedCar(const CarData& drawn) {
    const auto design = ConfigData::GetCarById(drawn.Id);
    const auto odds = design && design->CarRandomConfig ? design->CarRandomConfig->RandomCombatItemConfig : nullptr;
    if (!CanDraw(ConfigData::GetConfigData()->CarRandomConfig->CarQualityRate, drawn.Quality)) return nullptr;
    // A car without item settings may have no items at all: with a limit of 0, a single one leads
    // to refusal before the absent pools are needed.
    return odds ? AcceptCar(drawn, odds->BunkerCombatItemIds, odds->TotalCombatItem) : AcceptCar(drawn, nullptr, 0);
}

}  // namespace data::Rules
