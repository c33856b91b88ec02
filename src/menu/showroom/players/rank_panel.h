#pragma once

#include <array>

#include "data/records/showroom/showroom_messages.h"
#include "engine/gui/controls/scroll_view.h"
#include "menu/showroom/panels/panel.h"
#include "menu/showroom/players/player_list.h"
#include "ui/toggles/toggle_effector_pro.h"

namespace menu {

/// A showroom's place in a ranking.
class ShowRoom_RankCell : public ShowRoom_FriendItemBase {
public:
    DESCRIBED(ShowRoom_RankCell);

    void SetData(const ShowRoomInfoData& showroomInfo);

private:
    Weak<Text> _rankIndex;
    Weak<Image> _rankColor;
    std::vector<Weak<Sprite>> _colorSprites;  ///< Of the first three places, then of all others.
    Weak<Text> _point;
    Weak<Image> _backgroundImage;
    Weak<Sprite> _otherSprite;
    Weak<Sprite> _playerSprite;
};

/// The best showrooms of the world, of the player's region and among their friends. The player's own place stays in
/// sight: while its row is not, a copy stands at the end of the list behind which it lies.
class ShowRoom_RankPanel : public ShowRoom_Panel {
public:
    DESCRIBED(ShowRoom_RankPanel);

private:
    void WhenCreated() override;
    void WhenEnabled() override { Reload(); }
    Task<> Reload();

    void ShowWorld(bool isOn);
    void ShowRegion(bool isOn);
    void ShowFriends(bool isOn);
    void ActiveTab(const List<Shared<ShowRoomInfoData>>& ranks, const Shared<ShowRoomInfoData>& own);
    void UpdatePlayerCell();

    Weak<ShowRoomPlayerList> _players;
    Weak<ScrollView> _scrollView;
    std::vector<Weak<ToggleEffectorPro>> RankTabs;  ///< The world's comes first.
    Weak<ShowRoom_RankCell> topItem;
    Weak<ShowRoom_RankCell> bottomItem;

    Shared<GetShowRoomRankReponse> showRoomRanks;
    int _ownRow = -1;  ///< -1 while the player is not in the list.
};

}  // namespace menu
