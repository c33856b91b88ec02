#pragma once

#include "menu/showroom/panels/panel.h"
#include "menu/showroom/players/player_list.h"

namespace menu {

/// The showrooms of the player's friends.
class ShowRoom_FriendPanel : public ShowRoom_Panel {
public:
    DESCRIBED(ShowRoom_FriendPanel);

private:
    void WhenCreated() override;
    void WhenEnabled() override { ReloadData(); }
    void ReloadData();

    Weak<ShowRoomPlayerList> _players;
};

/// Who has visited the player's showroom, and when. Each visit has its own row.
class ShowRoom_VisitorHistory : public ShowRoom_Panel {
public:
    DESCRIBED(ShowRoom_VisitorHistory);

private:
    void WhenCreated() override;
    void WhenEnabled() override { ReloadData(); }
    void ReloadData();

    Weak<ShowRoomPlayerList> _players;
};

}  // namespace menu
