#include "menu/shop/reveal/chest_reward_dump.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_base_index.h"
#include "data/records/cars/car_data.h"
#include "engine/text/format.h"

namespace menu {
namespace {

template <class Value>
std::string Labelled(std::string_view label, const Value& value, std::string_view end = ", ") {
    return Format("<color=white>{0}:</color> {1}{2}", label, value, end);
}

template <class Entry, class Level>
std::string FormatLevels(const List<Shared<Entry>>& entries, int Entry::* id, Level Entry::* level) {
    std::string text;
    for (const auto& entry : entries)
        text += Format("{0}ID: {1} - Level: {2}", text.empty() ? "" : ", ", (*entry).*id, (*entry).*level);
    return text;
}

std::string FormatEffects(const List<Shared<ItemPassiveEffectData>>& effects) {
    return FormatLevels(effects, &ItemPassiveEffectData::id, &ItemPassiveEffectData::value);
}

std::string FormatAccessoryData(const AccessoryData& part) {
    return Labelled("Instance ID", part.instanceId) + Labelled("Item ID", part.itemId) + Labelled("Level", part.level) +
           Labelled("Speed", part.speed) + Labelled("Acceleration", part.acceleration) +
           Labelled("Durable", part.durable) + Labelled("Nitro", part.nitro) + Labelled("Is Locked", part.isLocked) +
           Labelled("Car Data Equip ID", part.carDataEquipId) + Labelled("Car Default ID", part.carDefaultId) +
           Labelled("Body Kit ID", part.bodyKitId) + Labelled("Is New", part.isNew, " ") +
           Labelled("Advantage For Item", FormatEffects(part.advantageEffectForItem)) +
           Labelled("Disadvantage For Item", FormatEffects(part.disadvantageEffectForItem));
}

std::string FormatBlueprintData(const CarBlueprint& blueprint) {
    return Labelled("ID", blueprint.CarId) + Labelled("Name", blueprint.FragmentAmount);
}

std::string FormatCarData(const CarData& car) {
    const auto most = car.IndexMaxValue;
    return Labelled("ID", car.Id) + Labelled("Instance ID", car.InstanceID) + Labelled("Level", car.Level) +
           Labelled("Is Locked", car.IsLock) + Labelled("State", EnumName(car.State)) +
           Labelled("Body Surface ID", car.BodySurfaceId) + Labelled("Rim Surface ID", car.RimSurfaceId) +
           Labelled("Body Kit ID", car.BodyKitId) + Labelled("Decal ID", car.DecalId) +
           Labelled("Quality", EnumName(car.Quality)) +
           Labelled("Combat Item Levels",
                    FormatLevels(car.CombatItemLevels, &CombatItemLevel::CombatItemId, &CombatItemLevel::Level)) +
           Labelled("Index Max Value", Format("   Speed: {0}, Acceleration: {1}, NitroDurable: {2}, Durable: {3}",
                                              most->Speed, most->Acceleration, most->Nitro, most->Durable)) +
           Labelled("Sub Name", car.SubName, "");
}

template <class Data>
std::string FormatSection(std::string_view color, std::string_view kind, const List<Shared<Data>>& items,
                          std::string (*formatItem)(const Data&)) {
    if (items.IsNull()) return {};

    auto text = Format("<color={0}><b><size=20>{1} Datas:</size></b></color>", color, kind);
    for (const auto& item : items) text += "\n" + formatItem(*item);
    return text + "\n";
}

}  // namespace

std::string FormatChestRewardData(const ChestRewardData& rewards) {
    return FormatSection("yellow", "Accessory", rewards.AccessoryDatas, FormatAccessoryData) +
           FormatSection("gran", "Blueprint", rewards.BlueprintDatas, FormatBlueprintData) +
           FormatSection("green", "Car", rewards.CarDatas, FormatCarData);
}

}  // namespace menu
