#pragma once

#include "engine/gui/input/pointer_event.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "services/multiplayer/pvp_enums.h"
#include "ui/toggles/toggle_effector.h"

namespace menu {

/// On a toggle, such as a tab: a way into the PvP menu, while the season lasts. In a developer's build, holding it asks
/// for the server instead.
class ShowPvPMenuLayerToggle : public Component, public IPressHandler {
public:
    DESCRIBED(ShowPvPMenuLayerToggle);

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override { isHolding = false; }

private:
    void WhenCreated() override;
    void EachFrame() override;

    void StartConnectToServer(PVPSection pvpSection);
    Task<> OnShowPVPPanel(bool isOn);
    Task<> StartConnect();
    void ShowPvpMenuLayer();

    Weak<ToggleEffector> toggleEffector;
    PVPSection _pvpSection = PVPSection::Rank;
    float holdTime = 1;  ///< In seconds.

    bool isHolding = false;
    float holdTimer = 0;
    bool isEnableTool = false;  ///< The press has asked for the server, and does not lead into the menu.
};

}  // namespace menu
