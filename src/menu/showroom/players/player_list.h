#pragma once

#include "engine/gui/controls/recycling_list.h"
#include "menu/showroom/players/player_cell.h"
#include "menu/showroom/popups/select_popup.h"

namespace menu {

/// A list of players in the showroom. It finds out who of them is playing, and offers the profile and the showroom of
/// whoever is tapped.
class ShowRoomPlayerList : public Component {
public:
    DESCRIBED(ShowRoomPlayerList);

    /// `fill` gives a cell its player.
    template <class Cell, class Player, class Fill>
    void Show(const List<Player>& players, Fill fill) {
        _selectPopup->GetObject()->SetActive(false);
        _nobody->SetActive(players.IsEmpty());
        _list->Show<Cell>(players, [this, fill](Cell& cell, const Player& player) {
            fill(cell, player);
            cell.SetActiveStatus(_onlineAccountData.GetOrDefault(cell.UserAccountID));
            cell.OnSelect = Bind(this, &ShowRoomPlayerList::SelectCell);
        });
    }
    /// Asks the social server. Without an answer, everybody counts as offline.
    Task<> LoadCheckOnlineAccountData(List<String> accountIds);

    void SelectCell(Weak<ShowRoom_FriendItemBase> cell);
    const RecyclingList& Rows() const { return *_list; }

    Event<> OnGotoShowRoomCompleted;  ///< The player has gone to one of the showrooms.

private:
    Task<> OnGoToOtherShowRoomButton(String accountId);
    void PlaceBeside(const Transform& row);

    Weak<RecyclingList> _list;
    Weak<SceneObject> _nobody;  ///< Says why the list is empty.
    Weak<ShowRoom_SelectPopup> _selectPopup;
    Vector3 _popupOffset;  ///< From the middle of a row; the other way round for the lowest ones.
    Dictionary<String, bool> _onlineAccountData;
};

}  // namespace menu
