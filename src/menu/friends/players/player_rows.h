#pragma once

#include <vector>

#include "menu/friends/players/friend_item.h"

namespace menu {

using Players = List<Shared<PlayerInfoLeaderboard>>;

/// A list of players. Its rows are kept for the next showing, and a change touches only those that it concerns.
class PlayerRows : public Component {
public:
    DESCRIBED(PlayerRows);

    void HideAll();
    /// Those whose players have left the list.
    void HideMissing(const Players& before, const Players& now);

    /// An unused row, to be filled, at the top or at the end.
    Weak<FriendItem> AddFirst() { return Take(0); }
    Weak<FriendItem> AddLast() { return Take(static_cast<int>(_friendItemsPool.size())); }
    std::vector<Weak<FriendItem>> Shown() const;

    /// Asks the social server who of them is playing. Without an answer the records stay as they are, and whoever is
    /// missing from it is offline.
    static Task<> UpdateOnline(Players players);

private:
    Weak<FriendItem> Take(int place);

    Weak<FriendItem> _friendItem;
    Weak<SceneMember> _content;
    std::vector<Weak<FriendItem>> _friendItemsPool;
};

/// What an empty list of players says in its place.
class EmptyPlayers : public Component {
public:
    DESCRIBED(EmptyPlayers);

    /// The terms begin with `name`, and end in "_head" and "_sub".
    void Show(bool isEmpty, std::string_view name);

private:
    Weak<Text> _noRequestHeader;
    Weak<Text> _noRequestContent;
};

}  // namespace menu
