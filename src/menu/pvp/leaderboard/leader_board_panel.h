#pragma once

#include "engine/tasks/cancellation.h"
#include "menu/pvp/leaderboard/leader_board_list.h"
#include "menu/pvp/leaderboard/rank_progress.h"
#include "menu/pvp/section_panel.h"
#include "ui/toggles/toggle_effector.h"

namespace menu {

/// The season's number, and how long it goes on.
class PvPLeaderBoard_Title : public Component {
public:
    DESCRIBED(PvPLeaderBoard_Title);

    /// `onNext` is for when the season has ended.
    Task<> SetSeasonInfo(Action<> onNext);

private:
    void WhenDestroyed() override { _countdown.Cancel(); }

    Weak<Text> seasonTxt;
    Weak<Text> seasonNumberTxt;
    Weak<Text> seasonTimeLeftTxt;

    CancellationSource _countdown;
};

/// The section of the PvP menu in which the player sees the best racers, and claims the rewards of their own rank.
class LeaderBoardPanel : public PvpSectionPanel {
public:
    DESCRIBED(LeaderBoardPanel);

    void SetActive(bool isOn) override;
    /// Shows or hides what is in it.
    void SetShow(bool isOn) const;
    /// Brings the list up to date, and what the store holds of it.
    Task<> GetLeaderBoardDataAsync() { return dataController->Reload(); }

private:
    Task<> InitLayout();
    void OnRegionTabClick(bool isOn);
    void OnWorldTabClick(bool isOn);

    Weak<PvPLeaderBoard_Title> rankLeaderBoardTitle;
    Weak<PvPLeaderBoard_ProcessPanel> processPanel;
    Weak<PvPLeaderBoard_DataController> dataController;
    Weak<ToggleEffector> regionTab;
    Weak<ToggleEffector> worldTab;
    Weak<CanvasGroup> canvasGroup;
};

}  // namespace menu
