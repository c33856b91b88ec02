#pragma once

#include <functional>
#include <type_traits>

#include "data/config/config_store.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/roots/car_config.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/math/random.h"

// What the queries are written with. Only this folder includes it.

namespace data {
struct Accessory;
struct CampaignConfig;
struct Car;
struct CarEnemyInfo;
struct CarPack;
struct Emote;
struct PVEConfig;
struct PvPConfig;
struct RaceConfig;
struct RaceLevel;
}  // namespace data

namespace data::ConfigData {

/// Tables that are built from the root on first use. Installing a root empties them.
struct LookupCaches {
    List<Shared<Car>> Cars;
    Dictionary<int, Shared<Car>> CarById;
    Dictionary<int, List<Shared<Car>>> CarsByTier;
    Dictionary<int, Shared<CarPack>> CarPackById;
    Dictionary<int, Shared<Accessory>> AccessoryById;
    Dictionary<int, Shared<CarEnemyInfo>> EnemyById;
    List<Shared<Emote>> Emotes;
};

inline LookupCaches& Caches() {
    return Global<LookupCaches>();
}

// These throw `MissingError` when a record on the way is absent.
CarConfig& Root();
PVEConfig& Pve();
PvPConfig& Pvp();
List<Shared<CampaignConfig>> MapsOf(CampaignModeType mode);
// These also throw `RangeError` for an index that the campaign lacks.
RaceConfig& RacesOf(int mapIndex, CampaignModeType mode = CampaignModeType::Normal);
RaceLevel& RaceAt(int mapIndex, int matchIndex, CampaignModeType mode = CampaignModeType::Normal);

/// A member of a record that may be absent; then the member is absent too.
template <class Record, class Member>
Member MemberOf(const Shared<Record>& record, Member Record::* member) {
    return record ? (*record).*member : Member();
}

/// A member of the root, absent when none is installed.
template <class Member>
Member Section(Member CarConfig::* member) {
    return MemberOf(GetConfigData(), member);
}

/// For a query to which a missing table is a failure rather than an empty one.
template <class Table>
const Table& Required(const Table& table) {
    if (table.IsNull()) throw MissingError("A table is missing from the configuration");
    return table;
}

template <class Record, class Member, class Value>
Shared<Record> FirstWith(const List<Shared<Record>>& records, Member Record::* member, const Value& value) {
    return records.Find([&](const Shared<Record>& record) { return (*record).*member == value; });
}

template <class Record, class Member, class Value>
List<Shared<Record>> AllWith(const List<Shared<Record>>& records, Member Record::* member, const Value& value) {
    return records.Where([&](const Shared<Record>& record) { return (*record).*member == value; });
}

/// A new list with the items of every group, in order.
template <class Key, class Item>
List<Item> Flatten(const Dictionary<Key, List<Item>>& groups) {
    auto items = List<Item>::New();
    for (const auto& [key, group] : groups) items.AddRange(group);
    return items;
}

/// Throws `KeyError` when two records share an id.
template <class Record>
Dictionary<int, Shared<Record>> IndexById(const List<Shared<Record>>& records) {
    auto index = Dictionary<int, Shared<Record>>::New();
    for (const auto& record : records) index.Add(record->Id, record);
    return index;
}

/// Throws `RangeError` for an empty list.
template <class Item>
Item PickAny(const List<Item>& items) {
    return items[Random::Range(0, items.Count())];
}

/// The query's answer, or `fallback` when it fails. Nothing is logged.
template <class Query, class Result = std::invoke_result_t<Query>>
Result Quietly(Query query, std::type_identity_t<Result> fallback = {}) {
    try {
        return query();
    } catch (const Error&) {
        return fallback;
    }
}

/// Reports a failure on standard output, where it does not count as a logged error.
void PrintFailure(const Error& error);

}  // namespace data::ConfigData
