/*
 * Keeps a pool of player rows, in which an inactive row counts as free, and shows the texts for an
 * empty list. Hiding a row gives it back, Take hands it out again at the wanted place, and
 * InitItem makes it active.
 */
#include "menu/friends/players/player_rows.h"

#include <algorithm>

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "services/events/friend_events.h"

namespace menu {

DESCRIBE(PlayerRows, FIELD(_friendItem), FIELD(_content));
DESCRIBE(EmptyPlayers, FIELD(_noRequestHeader), FIELD(_noRequestContent));

void PlayerRows::HideAll() {
    for (const auto& row : _friendItemsPool) row->GetObject()->SetActive(false);
}

void PlayerRows::HideMissing(const Players& before, const Players& now) {
    const auto lists = [](const Players& players, const String& id) {
        return players.Any([&](const auto& player) { return player->AccountID == id; });
    };
    // A row that was in neither list is left alone, so this touches only players who were listed
    // before and now are not.
    for (const auto& row : Shown()) {
        const auto& id = row->Player()->AccountID;
        if (lists(before, id) && !lists(now, id)) row->GetObject()->SetActive(false);
    }
}

std::vector<Weak<FriendItem>> PlayerRows::Shown() const {
    std::vector<Weak<FriendItem>> shown;
    std::ranges::copy_if(_friendItemsPool, std::back_inserter(shown),
                         [](const auto& row) { return row->GetObject()->IsActiveSelf(); });
    return shown;
}

Weak<FriendItem> PlayerRows::Take(int place) {
    const auto isFree = [](const auto& row) { return !row->GetObject()->IsActiveSelf(); };
    const auto free = std::ranges::find_if(_friendItemsPool, isFree);
    // A reused row is still inactive here, so it has to be filled before the next one is taken, or
    // the same row would be handed out twice.
    const auto row =
        free != _friendItemsPool.end() ? *free : _friendItemsPool.emplace_back(Instantiate(_friendItem, _content));
    row->GetObject()->SetSiblingIndex(place);
    return row;
}

Task<> PlayerRows::UpdateOnline(Players players) {
    // The check may have no handler, and then the records keep the online state they have.
    if (players.IsEmpty() || !EventManager::CheckAccountsOnline) co_return;
    const auto answer = co_await EventManager::CheckAccountsOnline(players.Select(&PlayerInfoLeaderboard::AccountID));
    if (!answer) co_return;
    // The records are shared, so rows that already hold them read the new state the next time they
    // are drawn.
    for (const auto& player : players) player->Online = answer->OnlineAccounts.GetOrDefault(player->AccountID);
}

void EmptyPlayers::Show(bool isEmpty, std::string_view name) {
    GetObject()->SetActive(isEmpty);
    _noRequestHeader->SetText(UITextContent::GetI2(Format("{0}_head", name)));
    _noRequestContent->SetText(UITextContent::GetI2(Format("{0}_sub", name)));
}

}  // namespace menu
