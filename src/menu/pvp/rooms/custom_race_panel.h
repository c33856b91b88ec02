#pragma once

#include "engine/gui/controls/input_field.h"
#include "menu/pvp/section_panel.h"

namespace menu {

/// The PvP menu's section for custom rooms: open one, or join one of those that are listed or by its number.
class CustomRacePanel : public PvpSectionPanel {
public:
    DESCRIBED(CustomRacePanel);

    void SetActive(bool isOn) override;

private:
    void OnCreateRoomMethod();
    void OnJoinRoomMethod();
    void QuickJoinRoom();
    void RefreshListLobbyRoom();

    Weak<InputField> joinRoomArea;
};

}  // namespace menu
