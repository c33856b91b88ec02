#pragma once

#include <vector>

#include "engine/gui/controls/scroll_view.h"
#include "menu/pvp/leaderboard/leader_board_row.h"
#include "ui/dynamic_list/dynamic_scroll_view.h"

namespace menu {

/// Lists the best of the player's country, or of the world.
class PvPLeaderBoard_DataController : public Component {
public:
    DESCRIBED(PvPLeaderBoard_DataController);

    static constexpr int MaxPVPLeaderBoardItemCount = 100;

    /// Asks the server when it must, or with `isReload`. Absent after a failure.
    static Task<Shared<GetPVPLeaderBoardResponse>> GetPVPLeaderBoardTask(bool isReload);

    /// False when there is nothing to show.
    Task<bool> SetupData(PVPLeaderBoardSection section);
    /// Asks the server anew. A player who has come to the list before its answer sees what has changed.
    Task<> Reload();

    /// The player's place in the list; absent when they are not in it.
    Shared<DynamicScrollViewPlaceHolder> PlayerItemPlaceHolder() const { return _playerItemPlaceHolder; }
    Event<> OnInitDataDone;

private:
    void WhenCreated() override { leaderBoardElement->GetObject()->SetActive(false); }
    void LateInFrame() override;

    void InitLayout();
    void ShowPlayer(const PvPLeaderBoard_ClientItemDataLoaderData& row);

    Weak<DynamicScrollViewData> dynamicScrollViewData;
    Weak<DynamicScrollViewElement> leaderBoardElement;
    std::vector<Weak<PvPLeaderBoard_ClientItem>> playerItems;  ///< The copies of the player's row at the list's ends.
    Weak<SceneObject> nobody;                                  ///< Says so.

    PVPLeaderBoardSection _section{};
    Shared<GetPVPLeaderBoardResponse> _reply;
    float _filledWidth = 0;
    Shared<DynamicScrollViewPlaceHolder> _playerItemPlaceHolder;
};

/// Keeps the player's row in sight: a copy stays at the end of the list behind which the row lies.
class PvPLeaderBoard_PlayerItemStick : public Component {
public:
    DESCRIBED(PvPLeaderBoard_PlayerItemStick);

private:
    void WhenCreated() override;
    Task<> UpdateOnceLaidOut();
    void UpdateData();

    Weak<Transform> topItem;
    Weak<Transform> bottomItem;
    Weak<ScrollView> scrollRect;
    Weak<PvPLeaderBoard_DataController> dataController;
    Weak<Transform> checkPoint;  ///< At the corner from which the list's places count.
};

}  // namespace menu
