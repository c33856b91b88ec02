#pragma once

#include "engine/tasks/routine.h"
#include "spare/menu/pvp/season/milestone_rank.h"
#include "spare/menu/pvp/season/season_list.h"
#include "ui/layers/layer_base.h"
#include "ui/scrolling/cell_window.h"
#include "ui/toggles/tab_groups.h"

namespace menu {

/// Counts down to the end of a season.
class TimeEndSeason : public Component {
public:
    DESCRIBED(TimeEndSeason);

    void SetCountDownEndSeason(DateTime end);

private:
    Routine CountDown(DateTime end);

    Weak<Text> _timeEndSeasonTxt;
};

/// The player's looks and level.
class LeaderBoard_PlayerInfomation : public Component {
public:
    DESCRIBED(LeaderBoard_PlayerInfomation);

private:
    void WhenCreated() override;

    Weak<PlayerPortrait> _portrait;
    Weak<Text> _playerNameText;
    Weak<Image> _playerEXPImage;
    Weak<Text> _playerLevelText;
};

/// A row of the list of old.
class LeaderboardCellData : public Component, public ITorvicScrollCell<LeaderBoardItemData> {
public:
    DESCRIBED(LeaderboardCellData);

    void InitCell(LeaderBoardItemData data) override;
    LeaderBoardItemData GetCellData() const override { return _leaderBoardItemData; }

private:
    void Ask() { ShowLeaderBoardItemDetail(_leaderBoardItemData); }

    Weak<Text> _rankNumberText;
    Weak<PlayerPortrait> _portrait;
    Weak<Text> _playerNameText;
    Weak<Text> _playerRankTitleText;
    Weak<Text> _playerRankValueText;
    Weak<Image> _rankIcon;
    Weak<Image> _bgImage;
    Weak<Image> _bgRankNumberImage;
    std::vector<Color> _listColorBG;  ///< Of even and of odd places.
    Color _coloBgPlayer = Colors::White;
    Color _coloRankNumberPlayer = Colors::White;

    LeaderBoardItemData _leaderBoardItemData;
};

/// The leaderboard as the device has kept it.
class LeaderboardScroll : public TorvicScrollDatas<LeaderBoardItemData> {
public:
    DESCRIBED(LeaderboardScroll);

private:
    void WhenEnabled() override;
    void OnScrollRectValueChange();

    Weak<PlayerRankInfo> _playerRankRect;  ///< The player's card, which comes up when the list is scrolled.
};

/// The season's leaderboard, around the player's own place: by world or region, with the rewards of the ladder.
class LeaderboardLayer : public LayerBase {
public:
    DESCRIBED(LeaderboardLayer);

    void InitLayer() { _toggleEffectorGroup->TurnOnDefault(); }
    /// The rows of both lists, best first, and what they belong to.
    void SetBoards(List<Shared<LeaderBoardItem>> region, List<Shared<LeaderBoardItem>> world, const SeasonData& season,
                   MilestoneRankData milestones);

private:
    void OnRankTypeValueChange(bool isWorldRank);

    Weak<LeaderBoardRank> _leaderBoardRank;
    Weak<MilestoneRank> _milestoneRank;
    Weak<Text> _seasonNumber;
    Weak<TimeEndSeason> _timeEndSeason;
    Weak<PlayerRankInfo> _playerRankInfo;
    Weak<ToggleEffectorGroup> _toggleEffectorGroup;

    List<Shared<LeaderBoardItem>> _listRegionLeaderBoardData;
    List<Shared<LeaderBoardItem>> _listWorldLeaderBoardData;
};

/// Names a racer.
class LeaderBoardItemDetailLayer : public LayerBase {
public:
    DESCRIBED(LeaderBoardItemDetailLayer);

    void SetupData(const LeaderBoardItemData& data);

private:
    void OnCloseButtonClick();

    Weak<Text> _playerNameText;
};

}  // namespace menu
