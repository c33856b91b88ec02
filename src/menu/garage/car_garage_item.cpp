#include "menu/garage/car_garage_item.h"

#include "engine/core/describe.h"
#include "menu/garage/events.h"

namespace menu {

DESCRIBE(CarGarageItem, FIELD(mainButton));

void CarGarageItem::WhenCreated() {
    OwnedCarView::WhenCreated();
    mainButton->OnClick += Bind(this, [this] { EventManager::OnSelectCarGarageItem.Raise(this, false); });
    GetObject()->SetAsFirstSibling();  // The card of the selected car lies over all rows.
}

}  // namespace menu
