#include "menu/shared/items/accessories/accessory_guide_item.h"

#include "engine/core/describe.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/items/car_screen_state.h"

namespace menu {

DESCRIBE(AccessoryGuideItem, FIELD(button), FIELD(accessoryDataItem), FIELD(adsNotiGO));

void AccessoryGuideItem::WhenCreated() {
    button->OnClick += Bind(this, [this] { EventManager::OnSelectAccessoryGuideItem.Raise(this); });
    EventManager::OnChangeTurningItemViewState += Bind(this, &AccessoryGuideItem::ChangeViewState);
}

void AccessoryGuideItem::WhenDestroyed() {
    EventManager::OnChangeTurningItemViewState -= Bind(this, &AccessoryGuideItem::ChangeViewState);
}

void AccessoryGuideItem::SetupData(Shared<data::AccessoryGuide> guide, Shared<data::CarData> car) {
    AccessoryGuide = guide;
    CarData = car;
    accessoryDataItem->SetupData(guide->AccessoryData, CarScreenState::Current().CurrentViewState);
    adsNotiGO->SetActive(guide->Price->Ads > 0);
}

void AccessoryGuideItem::LoadData(const std::any& data) {
    if (const auto* item = std::any_cast<AccessoryGuideItemData>(&data)) SetupData(item->AccessoryGuide, item->CarData);
}

}  // namespace menu
