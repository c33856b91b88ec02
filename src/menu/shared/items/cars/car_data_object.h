#pragma once

#include "data/display/item_facts.h"
#include "data/records/enums/combat_item_type.h"
#include "data/records/player/player_data.h"
#include "engine/render/sprite.h"
#include "menu/layer.h"
#include "menu/shared/items/abilities/skill_data.h"

namespace menu {

struct CarCombatItemData {
    int ID = 0;
    data::CombatItemType CombatItemType = data::CombatItemType::None;
    std::string Name;
    std::string Description;
    std::pair<int, int> Level;  ///< Now, and at most.
};

struct AccessorySlotData {
    int LevelUnlock = 0;  ///< The car's level that opens the slot.
};

/// A car with all that a menu shows of it. Nothing fills `InstanceID` and what belongs to an owned car yet.
struct CarDataObject {
    int ID = 0;
    int TierID = 0;
    std::string TierName;
    String ModelName;
    String InstanceID;
    data::CarType CarType = data::CarType::Other;
    data::Quality Quality = data::Quality::None;
    Weak<Sprite> TierSprite;
    Weak<Sprite> QualitySprite;
    std::pair<int, int> Level;
    String Name;
    String SubName;
    std::string CarIconPath;
    int Power = 0;
    menu::SkillData SkillData;
    Dictionary<StatType, Vector2D> CarStatusValue;  ///< From the base stat to the highest that a car can roll.
    List<CarCombatItemData> CombatItemData;
    List<ItemState> States;
    CarCategory Category = CarCategory::Other;
    Dictionary<AccessoryType, AccessorySlotData> AccessoryDataSlots;  ///< In the order of the design.
    Shared<Price> SellPrice;

    static List<ItemState> GetAccessoryState(const CarData& car);
};

/// A car model that the player collects fragments of. The screens share one object for each.
struct BlueprintDataObject : CarDataObject {
    BlueprintDataObject(Shared<Car> car, Shared<PlayerData> playerData);

    /// Takes over the player's present count.
    void ReloadData();

    int CarID = 0;
    std::pair<int, int> PowerRange;        ///< Of the weakest and of the strongest car of the model.
    std::pair<int, int> FragmentProgress;  ///< Owned, and needed.
    Shared<Car> CarInfo;

private:
    Shared<PlayerData> _playerData;
};

}  // namespace menu
