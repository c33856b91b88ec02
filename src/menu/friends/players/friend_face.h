#pragma once

#include "data/records/rank/leaderboard.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/player_portrait.h"
#include "services/events/slots.h"

namespace menu {

/// The portrait and the name of another player. It keeps them and the player's record up with every change.
class FriendFace : public Component {
public:
    DESCRIBED(FriendFace);

    void Show(Shared<data::PlayerInfoLeaderboard> player);

private:
    void WhenCreated() override;
    template <class Value>
    void Follow(const services::Multicast<String, Value>& change, Value data::PlayerInfoLeaderboard::* field);
    void ShowLooks();

    Weak<PlayerPortrait> _portrait;
    Weak<Text> _playerName;
    Shared<data::PlayerInfoLeaderboard> _player;
};

}  // namespace menu
