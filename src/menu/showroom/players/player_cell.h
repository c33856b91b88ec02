#pragma once

#include "engine/core/date_time.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/player_portrait.h"

namespace menu {

/// A player in one of the showroom's lists. A tap selects them.
class ShowRoom_FriendItemBase : public Component {
public:
    DESCRIBED(ShowRoom_FriendItemBase);

    /// Takes any record that lists a player.
    template <class Player>
    void SetInfor(const Player& player) {
        UserAccountID = player.AccountID;
        PlayerName = player.NickName;
        ShowPlayer(player.AvatarID, player.BorderID, player.RegionID);
    }
    void SetActiveStatus(bool isOnline);

    String UserAccountID;
    String PlayerName;
    Action<Weak<ShowRoom_FriendItemBase>> OnSelect;

private:
    void ShowPlayer(int avatarId, int borderId, int regionId);
    void Select() { OnSelect(this); }

    Weak<PlayerPortrait> _portrait;
    Weak<Text> _nameTxt;
    Weak<Text> _onlineTxt;
    Weak<Image> _statusIcon;
    std::vector<Weak<Sprite>> _statusIconSprites;  ///< Online, then offline.
};

/// A friend's showroom.
class ShowRoom_FriendItem : public ShowRoom_FriendItemBase {
public:
    DESCRIBED(ShowRoom_FriendItem);

    void SetShowRoom(int level, int points);

private:
    Weak<Text> _level;
    Weak<Text> _points;
};

/// A visit to the player's showroom.
class ShowRoom_VisitorCell : public ShowRoom_FriendItemBase {
public:
    DESCRIBED(ShowRoom_VisitorCell);

    void SetVisitTime(DateTime visitTime);

private:
    Weak<Text> _elapsedVisitTime;
};

}  // namespace menu
