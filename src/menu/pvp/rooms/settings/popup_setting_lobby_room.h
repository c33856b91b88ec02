#pragma once

#include "data/records/lobby/lobby_room_setting.h"
#include "data/records/matchmaking/lobby.h"
#include "engine/gui/controls/dropdown.h"
#include "menu/pvp/maps/map_chooser.h"
#include "ui/layers/layer_base.h"
#include "ui/toggles/toggle_effector.h"

namespace menu {

/// Where a room's owner chooses what to race, how far, with how many, and who may join.
class PopupSettingLobbyRoom : public LayerBase {
public:
    DESCRIBED(PopupSettingLobbyRoom);

    void SetupData(const Shared<Lobby>& room);

private:
    void OnPublicRoomModifierValueChanged(bool isOn) { _isPrivate = !isOn; }
    void OnSaveButtonClicked();
    void OnExitButtonClicked();

    Weak<Dropdown> modePlay;
    Weak<Dropdown> numberOfPlayers;
    Weak<Dropdown> numberOfLaps;
    Weak<ToggleEffector> privateRoomToggle;
    Weak<ToggleEffector> publicRoomToggle;
    Weak<SettingChooseMapPanel> settingChooseMapPanel;

    // What the options stand for.
    Shared<LobbyRoomSetting> _choices;
    List<int> _capacities;  ///< Without those that are too small for who is there.
    bool _isPrivate = false;
};

}  // namespace menu
