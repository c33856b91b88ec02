#pragma once

#include "engine/gui/controls/input_field.h"
#include "menu/friends/players/player_rows.h"
#include "ui/layers/layer_base.h"
#include "ui/toggles/toggle_effector_pro.h"

namespace menu {

/// The player's friends, the requests that wait for an answer, and a search for other players.
class FriendLayer : public LayerBase {
public:
    DESCRIBED(FriendLayer);

    /// Begins with the friends.
    void InitLayer();

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    template <class Change>
    void ForEachSlot(Change change);

    void ToggleFriendsClick(bool isOn);
    void ToggleRequestsClick(bool isOn);
    void ToggleAddFriendsClick(bool isOn);
    void OnAcceptAllClick();
    void OnDeclineAllClick();
    void OnDirectionToBlockClick();
    void OnSearchClick();
    void OnCloseButtonClick();

    /// What belongs to a tab. `None` is the search.
    void ShowTab(FriendStatus tab);
    /// The home's own dots know of each change before this screen does.
    void ShowDots();
    void ShowCount();
    void ShowRequestButtons();
    /// False once the player has gone on to another tab or search. What has been waited for then comes too late.
    bool IsStill(int visit) const { return IsAlive() && visit == _visit; }

    Task<> InitData(FriendStatus tab);
    Task<> ShowData(Players players, int visit);
    Task<> ReloadData(FriendStatus tab);
    Task<> OnSearchAddFriendClick();
    Task<> ReloadSearch();
    static Task<Players> FindPlayers(String text);
    Task<> UpdateFriendStateAndShowFeedback(String actionType, FriendStatus friendStatus);

    void ReloadUI(List<FriendStatus> friendStatus);
    Task<> UpdateSingleFriendStatus();

    Weak<PlayerRows> _rows;
    Weak<EmptyPlayers> _noData;
    std::vector<Weak<ToggleEffectorPro>> _tabs;  ///< The friends come first.
    Weak<SceneObject> _friendTopBar;
    Weak<SceneObject> _requestTopBar;
    Weak<SceneObject> _addFriendTopBar;
    Weak<Text> _totalFriendData;
    Weak<Text> _totalRequestData;
    Weak<SceneObject> _requestPanelGroup;
    Weak<InputField> _searchtText;
    Weak<NotificationNode> friendListNotificationNode;
    Weak<NotificationNode> friendRequestNotificationNode;

    FriendStatus _friendStatus = FriendStatus::Accept;
    Players _friendDatas;
    int _visit = 0;  ///< Counts the tabs and searches that have been opened.
};

/// The players whom the player has blocked.
class FriendBlockListPopup : public LayerBase {
public:
    DESCRIBED(FriendBlockListPopup);

    Task<> InitLayer();

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    /// A row whose player is no longer blocked hides by itself.
    Task<> UpdateSingleFriendStatus();
    void ShowCount();
    void Close();

    Weak<PlayerRows> _rows;
    Weak<EmptyPlayers> _noData;
    Weak<Text> _totalBlockData;
    Players _friendDatas;
};

}  // namespace menu
