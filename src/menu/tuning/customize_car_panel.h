#pragma once

#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/recycling_list.h"
#include "engine/gui/controls/toggle.h"
#include "menu/shared/prices/price_buttons.h"
#include "menu/tuning/finish_kind.h"

namespace menu {

class UpgradeCarLayer;

/// The cell of a paint, rim finish, glass tint or decal. It asks the store how things stand, so it is never out of
/// date.
class FinishCell : public Component {
public:
    DESCRIBED(FinishCell);

    void Show(const FinishKind& kind, const FinishItem& item, const CarData& car, Action<Weak<FinishCell>> onSelect);
    const FinishItem& Item() const { return _item; }

private:
    void WhenDestroyed() override { _picture.Release(); }
    void OnSelect() { _onSelect(this); }

    FinishPicture _picture;
    Weak<SceneObject> lockSign;
    Weak<SceneObject> checkSign;
    Weak<SceneObject> adsNotiGO;  ///< It is had for watching ads.
    Weak<SceneObject> notifyGO;
    FinishItem _item;
    Action<Weak<FinishCell>> _onSelect;
};

/// Beside the car: what it wears of one kind. A tap opens that kind's list.
class FinishSlot : public Component {
public:
    DESCRIBED(FinishSlot);

    void Show(const CarData& car, const Car& design);
    void SetSelected(bool isOn);

    CustomizeKind Kind = CustomizeKind::BodySurface;
    Event<CustomizeKind> OnOpen;

private:
    void WhenDestroyed() override { _picture.Release(); }
    void Press() { OnOpen.Raise(Kind); }

    FinishPicture _picture;
    Weak<Button> btnSelect;
    Weak<SceneObject> selectorGO;
    Weak<SceneObject> itemInfoGO;
    Weak<SceneObject> emptyStateGO;  ///< While it wears what it came with.
};

/// A tab of the panel.
class FinishTab : public Component {
public:
    DESCRIBED(FinishTab);

    CustomizeKind Kind = CustomizeKind::BodySurface;
    Weak<engine::Toggle> Toggle;
    Weak<SceneObject> Notify;
    Event<CustomizeKind> OnOpen;

private:
    void OnToggle(bool isOn) {
        if (isOn) OnOpen.Raise(Kind);
    }
};

/// The tab in which the player paints the car and changes its rims, glass and decal. A tapped item shows on the car at
/// once; leaving without buying takes it off again.
class CustomizeCarPanel : public Component {
public:
    DESCRIBED(CustomizeCarPanel);

    void SetActive(bool isOn);
    /// The list that belongs to a view of the car.
    void Open(GarageTurningTab view);
    bool IsActive() const { return _isActive; }

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void LeaveList();
    List<FinishItem> Offered() const;
    void Redraw();
    void UpdateNotify();
    void ForgetMarks();

    void Select(Weak<FinishCell> cell);
    void Present(Weak<FinishCell> cell, float scrollSeconds = 0);
    Task<> PresentWorn();
    void ShowChoice();
    void CloseSelect();
    Task<bool> Buy(PriceType priceType, Bill bill);
    Task<> Equip() { return Wear(_chosen.Id, "equip"); }
    Task<> UnEquip();
    Task<> Wear(int id, std::string_view action);
    void Finish(const Shared<CarData>& car);
    void Track(std::string_view action) const;

    const FinishKind& Kind() const { return FinishKind::Of(_kind); }

    std::vector<Weak<FinishTab>> _tabs;
    std::vector<Weak<FinishSlot>> _slots;
    Weak<RecyclingList> _list;
    Weak<CanvasGroup> canvasGroup;
    Weak<RectTransform> _choice;  ///< What can be done with the chosen item.
    FinishPicture _picture;
    Weak<Button> equipButton;
    Weak<Button> unEquipButton;
    Weak<PriceButtons> _priceButtons;
    float scrollDuration = 0.3f;  ///< Seconds until all of a tapped item is in view.

    Weak<UpgradeCarLayer> _upgradeCarLayer;
    Shared<CarData> _car;
    CustomizeKind _kind = CustomizeKind::BodySurface;
    FinishItem _chosen;
    bool _isActive = false;
};

}  // namespace menu
