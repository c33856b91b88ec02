#pragma once

#include "data/records/matchmaking/lobby.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/toggle.h"
#include "menu/pvp/rooms/invite/invite_row.h"
#include "ui/layers/layer_base.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// Whom to invite into the room: friends, or players who are online.
class LobbyInviteLayer : public LayerBase {
public:
    DESCRIBED(LobbyInviteLayer);

    enum class TabType { Friends, Clan, World };

    /// Loads the friends anew, if that tab is open.
    void Init();

private:
    void WhenCreated() override;
    void EachFrame() override;

    void OnToggleFriendsClick(bool isOn);
    void OnToggleClanClick(bool isOn);
    void OnToggleWorldClick(bool isOn);
    void InitUI(TabType tab);

    Task<> OpenFriendTab();
    Task<> InitFriendTab();
    void OnFriendDataChange();
    void OnRefresh();
    void OnReceiveAllClientWorldTabData(List<Shared<ChatAccountData>> players);
    Task<> InitWorldTab(List<Shared<ChatAccountData>> players);
    void ShowPlayers(const std::vector<ClientPlayer>& players);
    void SetTotalOnlineClientText(const std::vector<ClientPlayer>& players);

    void FilterUser();
    void SearchOnlinePlayers();
    void OnInviteAll();
    void OnBlockedListButtonClicked();
    void OnCloseButtonClick();
    void ShowInvitations();
    void ShowRoomStatus(const Shared<Client>& client, bool hasJoined);

    int maxPublicUserListing = 30;  ///< How many online players are asked for.
    Weak<UIClientInviteItemMultiplayer> _clientItem;
    Weak<SceneObject> _content;
    Weak<SceneObject> _list;  ///< The rows, with what scrolls them.
    Weak<Toggle> _friendTabToggle;
    Weak<SceneObject> _friendTopBar;
    Weak<SceneObject> _worldTopBar;
    Weak<Text> _totalOnlineFriendField;
    Weak<InputField> _searchFriendInput;
    Weak<InputField> _searchWorldInput;
    Weak<Button> _blockedListButton;
    Weak<Button> _inviteAllButton;
    Weak<SceneObject> _noDataInform;
    Weak<TextEffector> _noDataHeader;  ///< By tab, as is the next.
    Weak<TextEffector> _noDataSubtext;

    MonoPool<UIClientInviteItemMultiplayer> _rows;
    TabType currentTab = TabType::Friends;
    int _load = 0;  ///< Counts the lists that were asked for, so that a late one does not replace a newer.
    float _untilCheck = 0;
};

}  // namespace menu
