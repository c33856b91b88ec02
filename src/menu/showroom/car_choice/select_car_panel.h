#pragma once

#include <map>

#include "menu/showroom/car_choice/car_item.h"
#include "menu/showroom/car_choice/item_scroller.h"
#include "menu/showroom/panels/panel.h"
#include "ui/pools/mono_pool.h"

namespace menu {

class ShowRoom_CarItemSelect;

/// The cars of one class, below its name.
class ShowRoom_CarGroup : public Component {
public:
    DESCRIBED(ShowRoom_CarGroup);

    void SetGroupType(CarCategory category);
    Weak<RectTransform> ItemParent() const { return itemParent; }

private:
    Weak<Text> _typeText;
    Weak<RectTransform> itemParent;
};

/// Lets the player put one of their cars on the chosen slot, or take one off. It lists them by class, the best first.
class ShowRoom_SelectCarPanel : public ShowRoom_Panel, public IShowRoomPanelLoader<ShowRoomPanelLoadData> {
public:
    DESCRIBED(ShowRoom_SelectCarPanel);

    void LoadData(ShowRoomPanelLoadData data) override { PanelData = std::move(data); }
    /// Selects the car on the chosen slot, if there is one.
    void Show() override;
    void Hide() override;

    void ReloadCarByFilter(const List<Shared<CarData>>& cars);

private:
    void WhenCreated() override;

    void Reload();
    void ClearItemList();
    void SetCurrentSelectItem(int slotId);
    void HideItemSelect();
    ShowRoomSlotState GetCarItemState(const String& carInstanceId) const;

    Weak<ShowRoom_ItemScroller> _carItemScroller;
    Weak<RectTransform> _containerTrans;
    Weak<ShowRoom_CarItemSelect> _carItemSelect;
    Weak<Button> _emptyAreaClick;
    Weak<Transform> _noCarNote;
    Weak<ShowRoom_CarGroup> _groupPrefab;
    Weak<ShowRoom_CarItem> _itemPrefab;

    ShowRoomPanelLoadData PanelData;
    MonoPool<ShowRoom_CarGroup> _itemGroupPool;
    MonoPool<ShowRoom_CarItem> ItemPool;  ///< For all groups.
};

}  // namespace menu
