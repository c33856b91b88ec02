#pragma once

#include "data/records/chests/chest_config.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"

// What the popup that tells a chest's odds hands to its sections.
namespace menu {

enum class ChestInfoType { None, Car, Accessory, FreeChest };

struct ChestData {
    /// The copy has the same design.
    Shared<ChestData> Clone() const { return New<ChestData>(*this); }

    ChestInfoType ChestType = ChestInfoType::None;
    Shared<data::ChestItem> ChestItem{};
};

/// A section: cars, accessories or blueprints.
struct ChestInfoTabData {
    Shared<menu::ChestData> ChestData{};
    float TabRate = 100;  ///< The chance that the chest gives something of it, in percent.
    bool IsOpen = false;
};

/// The row of odds in a section.
struct ChestTabRateData {
    Shared<menu::ChestData> ChestData{};
    ChestInfoTabType TabType{};
};

}  // namespace menu
