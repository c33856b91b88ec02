#pragma once

#include "menu/shared/items/accessories/accessory_detail_info.h"
#include "menu/showroom/accessories/accessory_item.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// Marks the picked part, and offers to tell more of it.
class ShowRoom_AccessoryItemSelect : public GuiComponent {
public:
    DESCRIBED(ShowRoom_AccessoryItemSelect);

    void OnSelectShowRoomAccessoryItem(Weak<ShowRoom_AccessoryItem> item);
    void InfoButtonClick();

private:
    void WhenCreated() override;
    void LateInFrame() override;

    std::vector<Weak<Button>> infoButtons;
    Weak<ShowRoom_AccessoryItem> _data;
};

/// Tells all about one part.
class PopupAccessoryDataInfo : public Component {
public:
    DESCRIBED(PopupAccessoryDataInfo);

    void Setup(Weak<ShowRoom_AccessoryItem> item);

private:
    void WhenCreated() override;

    Weak<AccessoryDetail_Info> _sheet;
    Weak<Button> btnBack;
};

/// The parts that a car in the showroom wears.
class ShowRoomCarAccessories : public Component {
public:
    DESCRIBED(ShowRoomCarAccessories);

    void SetupData(const List<Shared<AccessoryData>>& accessories);

private:
    void WhenCreated() override;

    Weak<ShowRoom_AccessoryItem> _itemPrefab;
    Weak<Transform> _container;
    Weak<ShowRoom_AccessoryItemSelect> _selection;
    Weak<SceneObject> _emptyNote;
    MonoPool<ShowRoom_AccessoryItem> _items;
};

}  // namespace menu
