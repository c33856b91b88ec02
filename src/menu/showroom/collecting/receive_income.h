#pragma once

#include "engine/tasks/task.h"
#include "menu/showroom/car_choice/car_item.h"
#include "menu/showroom/panels/panel.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// A car that earns for its owner, and a little for visitors.
class ShowRoom_ReceiveSlot : public ShowRoom_CarItemBase {
public:
    DESCRIBED(ShowRoom_ReceiveSlot);

    void Init(Shared<data::CarData> carData, ShowRoomSlotState state) override;
};

/// Where a visitor collects a part of what the showroom's cars earn: once a day here, and in a few showrooms a day.
class ShowRoom_ReceiveIncome : public ShowRoom_Panel, public IShowRoomPanelLoader<ShowRoomPanelLoadData> {
public:
    DESCRIBED(ShowRoom_ReceiveIncome);

    void LoadData(ShowRoomPanelLoadData data) override;

private:
    void WhenCreated() override;
    void WhenEnabled() override { Reload(); }

    void Reload();
    Task<> ReceiveIncome();
    /// These say what is missing.
    static bool HasEquippedCarInMyRoom(const data::ShowRoomData& own);
    bool HasCarActiveInOtherRoom() const;
    bool ReceiveConditionCheck(const data::ShowRoomData& own) const;

    Weak<Text> _playerNameTxt;
    Weak<Transform> _container;
    Weak<ShowRoom_ReceiveSlot> _slotPrefab;
    Weak<SceneObject> _noCarActiveNoti;
    Weak<Button> _claimButton;

    ShowRoomPanelLoadData PanelData;
    MonoPool<ShowRoom_ReceiveSlot> _cells;
};

}  // namespace menu
