#pragma once

#include "data/records/chests/chest_config.h"
#include "menu/shop/open.h"
#include "services/events/menu_enums.h"

// What the popup that tells a chest's odds hands to its list. Every chance is in percent.
namespace menu {

enum class ChestInfoType { None, Car, Accessory, FreeChest };

struct ChestData {
    ChestInfoType ChestType = ChestInfoType::None;
    Shared<data::ChestItem> ChestItem{};
};

/// A section: cars, accessories or blueprints.
struct ChestInfoTabData {
    Shared<menu::ChestData> ChestData{};
    float TabRate = 100;  ///< The chance that the chest gives something of it.
    bool IsOpen = true;
};

/// The row of odds in a section.
struct ChestTabRateData {
    Shared<menu::ChestData> ChestData{};
    ChestInfoTabType TabType{};
};

// Beside its section's chance, each has its own chance within the section, `ItemRate`.

struct ChestInfoCarItemData {
    float CarRate = 0;
    int CarId = 0;
    float ItemRate = 0;
};

struct ChestInfoAccessoryItemData {
    float AccessoryRate = 0;
    data::AccessoryType AccessoryType = data::AccessoryType::None;
    float ItemRate = 0;
    List<int> CarPossibleIds{};
};

struct ChestInfoBluePrintItemData {
    float BluePrintRate = 0;
    int CarId = 0;
    float ItemRate = 0;
    std::string Amount;  ///< Such as "x3 - x5".
};

}  // namespace menu
