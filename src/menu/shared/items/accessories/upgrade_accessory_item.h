#pragma once

#include "data/records/cars/car_data.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "menu/shared/items/accessories/accessory_data_item.h"
#include "ui/dynamic_list/element.h"

namespace menu {

/// An owned accessory in the list of a car's slot.
struct UpgradeAccessoryItemData {
    Shared<data::AccessoryData> accessoryData;
    Shared<data::CarData> carData;
};

/// The two arrows that say whether an accessory is stronger or weaker than what the car has on in that slot.
struct ComparisonArrows {
    DESCRIBED(ComparisonArrows);

    /// Anything beats an empty slot.
    void Show(const UpgradeAccessoryItemData& item) const;
    void Hide() const;

    Weak<Image> upArrowImg;
    Weak<Image> downArrowImg;
};

/// The cell of an owned accessory. A tap selects it for the whole screen, and counts as having seen it.
class UpgradeAccessoryItem : public Component, public IDataLoader {
public:
    DESCRIBED(UpgradeAccessoryItem);

    void LoadData(const std::any& data) override;
    const UpgradeAccessoryItemData& Data() const { return _data; }

    // Where a tutorial's hand lies: on the cell, and on the buttons of the card that opens over it.
    Weak<Transform> CheckSelect;
    Weak<Transform> CheckEquip;
    Weak<Transform> CheckInfo;

    /// Tells the server that the player has seen a new accessory.
    static void ConfirmNew(const Shared<data::AccessoryData>& accessory);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void OnSelect();
    void ChangeViewState(AccessoryViewState viewState) { accessoryDataItem->ChangeViewState(viewState); }
    void OnShowUpgradeItemTutorial(Shared<data::AccessoryData> accessory, bool isOn);

    Weak<AccessoryDataItem> accessoryDataItem;
    ComparisonArrows _arrows;
    Weak<SceneObject> notifyGO;
    Weak<Canvas> canvas;  ///< Lifts the cell above a tutorial's dim.
    UpgradeAccessoryItemData _data;
};

}  // namespace menu
