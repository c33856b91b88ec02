#pragma once

#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "menu/showroom/floors/expand_items.h"
#include "ui/pools/mono_pool.h"

namespace menu {

enum class FloorState : std::uint8_t {
    Locked,
    Unlockable,  ///< The showroom's level offers it.
    Unlock,
};

struct FloorItemData {
    int Index = 0;  ///< 0 is the ground floor.
    FloorState State = FloorState::Locked;
    int UnlockLevel = 0;
    bool IsSelected = false;
};

/// The button of a floor, which shows only while the floor can be entered.
class ShowRoom_FloorItem : public ExpandItem {
public:
    DESCRIBED(ShowRoom_FloorItem);

    void Init(const FloorItemData& floorItemData);
    const FloorItemData& Data() const { return _data; }

    Action<Weak<ShowRoom_FloorItem>> OnSelect;

private:
    void WhenCreated() override;

    Weak<Text> _floorIndexText;
    Weak<Text> _unlockLevelText;
    Weak<Image> _backgroundImage;  ///< Marks the floor in view.
    Weak<Button> _clickButton;
    Weak<SceneObject> _alertIcon;
    FloorItemData _data;
};

/// Takes the player to another floor. It shows the floor in view, and unfolds the others.
class ShowRoom_ChangeFloorBar : public Component {
public:
    DESCRIBED(ShowRoom_ChangeFloorBar);

    /// After a loading, or when a floor has been bought.
    Task<> SetUp();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void Init();
    void OnSelected(Weak<ShowRoom_FloorItem> selectedItem);
    static FloorState GetFloorState(int index);
    static int GetUnlockLevel(int index);

    Weak<ExpandItemGroup> ExpandButtonGroup;
    Weak<ShowRoom_FloorItem> _currentFloorItem;
    Weak<ShowRoom_FloorItem> _itemPrefab;
    Weak<Transform> _container;
    MonoPool<ShowRoom_FloorItem> ItemPool;
    int _currentFloor = 0;
};

/// Slides the floor bar out of the way, and back.
class ShowRoom_ChangeFloor : public Component {
public:
    DESCRIBED(ShowRoom_ChangeFloor);

    void ShowHideBar() { ShowChangeFloorUI(!_isShowing); }
    void ShowChangeFloorUI(bool isShow);

private:
    void WhenCreated() override;

    Weak<Button> _changeFloorButton;
    Weak<ExpandItemGroup> _changeFloorBar;
    Weak<CanvasGroup> _canvasGroup;
    float _showHideDuration = 0.5f;
    float _hidePosXOffset = 400;

    bool _isShowing = true;
    Tween _tween;
};

}  // namespace menu
