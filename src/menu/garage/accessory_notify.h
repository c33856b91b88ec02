#pragma once

#include <vector>

#include "data/records/accessories/accessory_data.h"
#include "engine/gui/graphics/image.h"
#include "menu/shared/items/accessories/inventory_cells.h"

namespace menu {

/// The dots of the garage's accessories: one on the tab of each type that has new ones, and one on the section itself.
class GarageAccessoryNotifyControl : public Component {
public:
    DESCRIBED(GarageAccessoryNotifyControl);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void LoadNotifyOnAllTab();
    /// The player has seen these.
    Task<> ConfirmAccessoryNew(List<Shared<AccessoryData>> accessories);
    void ChooseFirstTab() { _accessoryTabToggles.front()->Toggle()->SetIsOn(true); }

    Weak<Image> _notifyImage;
    std::vector<Weak<Inventory_AccessoryTabToggle>> _accessoryTabToggles;
};

}  // namespace menu
