#include "menu/shared/items/cars/car_data_object.h"

#include "common/text/ui_text_content.h"
#include "data/config/combat_queries.h"
#include "data/display/icon_keys.h"
#include "data/rules/cars/combat_power.h"

namespace menu {
namespace {

SkillData DescribeSkill(const Car& car) {
    const auto skill = ConfigData::GetCombatSkillInfoById(car.CombatSkillId);
    SkillData data{.ID = car.CombatSkillId,
                   .Name = UITextContent::GetI2(skill ? skill->Name.Str() : "???"),
                   .Description = UITextContent::GetI2(skill ? skill->DescriptionI2.Str() : "???"),
                   .LevelCarBoostSkillLevels = Dictionary<int, int>::New()};
    for (const auto& upgrade : car.CarUpgradeInfos)
        data.LevelCarBoostSkillLevels.Set(upgrade->Level, upgrade->UpgradeCombatSkillLevel);
    return data;
}

Dictionary<StatType, Vector2D> StatRanges(const Car& car) {
    const auto found = car.BaseCarMaxIndices.GetOrDefault(Quality::Legendary);
    const auto highest = found ? *found : BaseCarMaxIndex();
    const auto& base = *car.BaseCarIndex;
    return {{StatType::Speed, {base.Speed, highest.Speed.y}},
            {StatType::Acceleration, {base.Acceleration, highest.Acceleration.y}},
            {StatType::Nitro, {base.Nitro, highest.Nitro.y}},
            {StatType::Durability, {base.Durable, highest.Durable.y}}};
}

/// A new car of the model with all rolls at one end.
Shared<CarData> CarWithRolls(const Car& car, float roll, Quality quality) {
    return New<CarData>({.Id = car.Id,
                         .Level = 1,
                         .Quality = quality,
                         .CombatItemLevels = List<Shared<CombatItemLevel>>::New(),
                         .IndexMaxValue = New<CarBaseIndex>({roll, roll, roll, roll})});
}

std::pair<int, int> GetCarMinMaxPower(const Car& car) {
    return {CombatPowerHelper::CalculateCombatPower(CarWithRolls(car, 0, Quality::Common), nullptr, true),
            CombatPowerHelper::CalculateCombatPowerMax(CarWithRolls(car, 1, Quality::Legendary), nullptr, true)};
}

int FragmentsOwned(const Shared<PlayerData>& player, int carId) {
    const auto blueprint =
        player ? player->CarBlueprints.Find([=](const auto& each) { return each->CarId == carId; }) : nullptr;
    return blueprint ? blueprint->FragmentAmount : 0;
}

}  // namespace

List<ItemState> CarDataObject::GetAccessoryState(const CarData& car) {
    auto states = List<ItemState>::New();
    if (car.IsLock) states.Add(ItemState::Locked);
    if (car.State == CarState::Equipped) states.Add(ItemState::Equiped);
    return states;
}

BlueprintDataObject::BlueprintDataObject(Shared<Car> car, Shared<PlayerData> playerData)
    : CarInfo(car), _playerData(playerData) {
    ReloadData();
}

void BlueprintDataObject::ReloadData() {
    const auto& car = *CarInfo;
    ID = CarID = car.Id;
    TierID = car.TierId;
    TierName = TUtilitis::GetCategoryTxt(car.Category);
    ModelName = car.Model;
    CarType = car.Type;
    Quality = data::Quality::Legendary;  // The best that the model can have.
    Name = car.Name;
    SubName = car.SubName;
    CarIconPath = IconKeys::OfCar(car);
    SkillData = DescribeSkill(car);
    CarStatusValue = StatRanges(car);
    Category = car.Category;
    AccessoryDataSlots = Dictionary<AccessoryType, AccessorySlotData>::New();
    for (const auto& part : car.SlotCarParts) AccessoryDataSlots.Set(part->Type, {part->LevelUnlock});
    PowerRange = GetCarMinMaxPower(car);
    FragmentProgress = {FragmentsOwned(_playerData, car.Id), car.FragmentRequireAmount};
}

}  // namespace menu
