#pragma once

#include "engine/gui/controls/button.h"
#include "menu/showroom/panels/panel.h"

namespace menu {

/// One of the income panel's two blocks.
class ShowRoom_IncomeBase : public Component {
public:
    DESCRIBED(ShowRoom_IncomeBase);

    void LoadData(ShowRoomPanelLoadData data) {
        panelData = std::move(data);
        ReloadData();
    }
    virtual void ReloadData() = 0;
    /// Off while the panel is hidden. The countdowns go on.
    virtual void SetUIUpdateActive(bool isActive) = 0;

protected:
    ShowRoomPanelLoadData panelData;
};

/// Where the owner starts and collects what the showroom earns: gold for its level, showroom money for its cars.
class ShowRoom_IncomePanel : public ShowRoom_Panel, public IShowRoomPanelLoader<ShowRoomPanelLoadData> {
public:
    DESCRIBED(ShowRoom_IncomePanel);

    void LoadData(ShowRoomPanelLoadData data) override;
    void Show() override;
    void Hide() override;
    /// After a car has been put on a slot or taken off.
    void ReloadData();

private:
    void WhenCreated() override;

    std::vector<Weak<Button>> _closeButtons;
    Weak<ShowRoom_IncomeBase> _goldIncomeController;
    Weak<ShowRoom_IncomeBase> _coinIncomeController;
    ShowRoomPanelLoadData PanelData;
};

}  // namespace menu
