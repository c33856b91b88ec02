/*
 * Declares a showroom cell for one car and the block that lists such cells. A cell keeps its slot
 * and its income timer, and reports to its owner through actions that pass the cell itself. The
 * block draws its cells from a pool, and is loaded and switched through the interface of
 * ShowRoom_IncomeBase.
 */
#pragma once

#include "engine/gui/graphics/image.h"
#include "menu/shared/players/racer_car_icon.h"
#include "menu/showroom/income/income_panel.h"
#include "menu/showroom/income/income_timer.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// A car that stands in the showroom, with what it earns.
class ShowRoom_IncomeItem : public GuiComponent, public IClickHandler {
public:
    DESCRIBED(ShowRoom_IncomeItem);

    void Init(Shared<ShowRoomData> showRoom, Shared<ShowRoomSlot> slotData, Shared<CarData> carData);
    void OnPointerClick(const PointerEvent&) override { OnSelected(this); }

    Shared<ShowRoomSlot> SlotData() const { return _slotdata; }

    Weak<ShowRoomCoinIncome> Income;
    // The cell is handed over weakly, so a listener that waits for the server has to test it again
    // before use.
    Action<Weak<ShowRoom_IncomeItem>> OnSelected;
    Action<Weak<ShowRoom_IncomeItem>> OnActiveSlot;
    Action<Weak<ShowRoom_IncomeItem>> OnClaimSlot;

private:
    void WhenCreated() override;

    Weak<Button> _activeButton;
    Weak<Button> _claimButton;
    Weak<Text> _carNameText;
    Weak<RacerCarIcon> _carIcon;
    Weak<Image> _typeBackgroundImage;
    std::vector<Weak<Sprite>> _backgroundSprites;  ///< From common up.
    Shared<ShowRoomSlot> _slotdata;
};

/// The showroom money of the cars, each by itself or all at once.
class ShowRoom_CoinIncome : public ShowRoom_IncomeBase {
public:
    DESCRIBED(ShowRoom_CoinIncome);

    // Runs on LoadData and again on each opening of the panel, so it has to bear repetition over
    // the same data.
    void ReloadData() override;
    void SetUIUpdateActive(bool isActive) override;

    void ClaimAll();
    void ActiveAll();

private:
    using Items = List<Weak<ShowRoom_IncomeItem>>;

    void WhenCreated() override;
    void LateInFrame() override;

    Items ItemsIn(ShowRoomSlotState state) const;
    // Taken by value: the coroutine needs a list of its own that outlasts the caller's across a
    // wait.
    Task<> ActiveSlots(Items items);
    Task<> ClaimSlots(Items items);
    void StartNewPeriod(const Items& items) const;
    void UpdateButtonState();
    void ItemSelected(Weak<ShowRoom_IncomeItem> item);

    Weak<Button> _claimAll;
    Weak<Button> _activeAll;
    Weak<ShowRoom_IncomeItem> _itemPrefab;
    Weak<Transform> _scrollContainer;
    Weak<RectTransform> _selectedBorder;
    Weak<SceneObject> _noCarActivePanel;
    Weak<Button> _noSelectedClick;  ///< All around the cells.

    MonoPool<ShowRoom_IncomeItem> ItemPool;
    Weak<ShowRoom_IncomeItem> CurrentItem;
};

}  // namespace menu
