#pragma once

#include "data/records/cars/car_data.h"
#include "data/records/workshop/workshop.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/items/accessories/accessory_data_item.h"
#include "ui/dynamic_list/element.h"

namespace menu {

/// What a list hands to a cell.
struct AccessoryGuideItemData {
    Shared<data::AccessoryGuide> AccessoryGuide;
    Shared<data::CarData> CarData;
};

/// The cell of an accessory for sale that suits a car. A tap selects it for the whole screen.
class AccessoryGuideItem : public Component, public IDataLoader {
public:
    DESCRIBED(AccessoryGuideItem);

    void SetupData(Shared<data::AccessoryGuide> guide, Shared<data::CarData> car);
    void LoadData(const std::any& data) override;
    void ReloadData() { accessoryDataItem->ReloadData(); }
    void ChangeViewState(AccessoryViewState viewState) { accessoryDataItem->ChangeViewState(viewState); }

    const Shared<data::AccessoryData>& AccessoryData() const { return accessoryDataItem->AccessoryData; }
    const Shared<data::Accessory>& Accessory() const { return accessoryDataItem->Accessory; }
    AccessoryViewState CurrentViewState() const { return accessoryDataItem->CurrentViewState; }
    Weak<engine::RectTransform> RectTransform() const { return engine::RectTransform::Of(GetObject()); }

    Shared<data::AccessoryGuide> AccessoryGuide;
    Shared<data::CarData> CarData;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Weak<Button> button;
    Weak<AccessoryDataItem> accessoryDataItem;
    Weak<SceneObject> adsNotiGO;  ///< It is had for watching ads.
};

}  // namespace menu
