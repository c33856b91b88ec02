#pragma once

#include "engine/gui/rect_transform.h"
#include "race/hud/notices/combat_feed.h"
#include "race/hud/notices/combat_noti_cell_ui.h"
#include "race/layer.h"

namespace race {

/// A feed that makes its cells from a template, and leaves their places to a layout.
class CombatNotiUIController : public CombatFeed {
public:
    DESCRIBED(CombatNotiUIController);

    void HideAll();

private:
    void WhenStarted() override { StartRoutine(CreateCells()); }
    Routine CreateCells();
    void Place(Weak<CombatNotiCellUI> cell, int age) override;
    bool ShowsShields() const override { return false; }

    Weak<CombatNotiCellUI> _cellTemplate;
    int maxCellContainer = 5;
    Weak<RectTransform> cellContainer;
};

}  // namespace race
