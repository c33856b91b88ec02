#pragma once

#include "data/records/player/player_data.h"
#include "engine/animation/tween.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/layout/layout_element.h"
#include "spare/menu/pvp/season/racer_card.h"

namespace menu {

/// A row of the season's leaderboard. It can close and open between the others.
class LeaderBoardButton_Extend : public Component {
public:
    DESCRIBED(LeaderBoardButton_Extend);

    void LoadLeaderBoardItemData(const LeaderBoardItemData& data);
    int RankNumber() const { return _data.RankNumber; }
    /// Leaves its room in the list.
    void ShowContent(bool isOn) { _canvasContent->SetAlpha(isOn ? 1 : 0); }

    void SetZeroSizeDetal();
    Tween DoSize(float duration);
    Tween DoZeroSize(float duration);

private:
    void WhenCreated() override { _openHeight = _room->PreferredSize().y; }
    void Ask() { ShowLeaderBoardItemDetail(_data); }

    Weak<PlayerRankInfo> _card;
    Weak<Image> _background;
    Weak<Sprite> _playerBG_Sprite;
    Weak<Sprite> _notPlayerBG_Sprite;
    Weak<Button> _button;
    Weak<CanvasGroup> _canvasContent;
    Weak<LayoutElement> _room;

    LeaderBoardItemData _data;
    float _openHeight = 0;
};

/// The list of the season's leaderboard. When the player has risen, a copy of their row flies from the old place to the
/// new one.
class LeaderBoardRank : public Component {
public:
    DESCRIBED(LeaderBoardRank);

    /// Best first.
    Task<> InitLeaderBoardItem(List<Shared<LeaderBoardItem>> rows, Shared<PlayerData> player);
    /// The next of the player's cars comes to the top of the view.
    void RollScrollBarToItemSelect();

    /// Shows the new list, with a copy of the player's row still at the old place, counted from 1.
    /// `PlayAnimationUpRank` should follow.
    void HandleNewRank(List<Shared<LeaderBoardItem>> newRows, Shared<PlayerData> player, int oldRank);
    void PlayAnimationUpRank();
    bool IsPlayingAnimationUpRank() const { return _isPlayingAnimationUpRank; }

private:
    void WhenCreated() override;

    void Fill();
    /// The player's card has nothing to add to a list that is all in view, and would lie under the flight.
    void CheckActivePlayerRankByViewPort();
    LeaderBoardItemData LoadLeaderBoardData(const LeaderBoardItem& row, int index) const;
    void EndAnimation();
    float HeightOf(Weak<LeaderBoardButton_Extend> row) const;
    void ScrollTo(Weak<LeaderBoardButton_Extend> row);

    Weak<LeaderBoardButton_Extend> _leaderBoardButtonExtendSource;
    Weak<RectTransform> _contentTransform;
    Weak<ScrollView> _scrollRect;
    Weak<CanvasGroup> _playerRankRect;  ///< The player's card over the list.
    Weak<SceneObject> _blockRaycast;    ///< Catches touches during the flight.
    Weak<PlayerRankInfo> _playerRankClone;
    Weak<CanvasGroup> _cloneGroup;
    float _scrollSeconds = 0.5f;
    float _durationMoveTop = 0.6f;
    float _durationPushDown = 0.25f;
    float _durationMoveToTarget = 0.2f;
    float _scaleZoomIn = 1.08f;

    Shared<PlayerData> _playerData;
    List<Shared<LeaderBoardItem>> _listLeaderBoardItemData;
    std::vector<Weak<LeaderBoardButton_Extend>> _listLeaderBoardButtonExtend;
    Weak<LeaderBoardButton_Extend> _leaderBoardButtonExtend_Player;
    Weak<LeaderBoardButton_Extend> _leaderBoardButtonExtend_Player_Old;
    int _carIndexInPlayerList = 0;
    bool _isPlayingAnimationUpRank = false;
    Tween _flight;
};

}  // namespace menu
