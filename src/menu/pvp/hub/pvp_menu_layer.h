#pragma once

#include "data/records/matchmaking/lobby.h"
#include "engine/gui/controls/button.h"
#include "menu/pvp/leaderboard/leader_board_panel.h"
#include "menu/pvp/maps/new_map_unlocks.h"
#include "menu/pvp/section_panel.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "services/multiplayer/pvp_selection.h"
#include "ui/layers/layer_base.h"
#include "ui/toggles/toggle_effector.h"

namespace menu {

/// The PvP menu: the player looks for a ranked race, goes to a room, or sees who is best. It stays connected to the
/// matchmaking server. `PvPSelection` remembers the tab.
class PVPMenuLayer : public LayerBase {
public:
    DESCRIBED(PVPMenuLayer);

    void InitLayer(PVPSection section);
    void ShowLayer() override;
    void HideLayer() override;

private:
    void WhenCreated() override;

    void OnRankToggleClick(bool isOn);
    void OnLobbyToggleClick(bool isOn);
    void OnLeaderBoardToggleClick(bool isOn);
    void OnBackButtonClick();
    void OnLockCustomClick();

    void OnConnectToServerSuccess();
    /// The device has lost its connection, and the player has been told.
    void OnSendServerDisconnected();

    Task<> GetLeaderBoardData();
    /// Tells of the races that the last one has opened.
    void CheckNotifyNewUnlockMap();
    Routine IEShowPopupFeedbackUnlockMap(std::vector<MapRace> races);

    Weak<ToggleEffector> rankTab;
    Weak<ToggleEffector> lobbyTab;
    Weak<ToggleEffector> leaderBoardTab;
    Weak<PvpSectionPanel> rankLayout;
    Weak<PvpSectionPanel> lobbyLayout;
    Weak<LeaderBoardPanel> leaderBoardLayout;
    Weak<SceneObject> chatButtonGO;
    Weak<Button> lockCustomButton;  ///< Lies over the rooms' tab while they are locked, and says what opens them.
    Weak<TargetUiTutorialTap> _playBtnTutorial;

    Shared<Lobby> _formerRoom;  ///< The one that the player had left when the menu came into view.
};

}  // namespace menu
