/*
 * Draws another player's portrait and name from a shared record. When a nickname, avatar, border
 * or region changes elsewhere, the new value is written into that same record and the face is
 * drawn again, so whoever else holds the record sees it too.
 */
#include "menu/friends/players/friend_face.h"

#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "services/events/player_events.h"

namespace menu {

DESCRIBE(FriendFace, FIELD(_portrait), FIELD(_playerName));

void FriendFace::WhenCreated() {
    Follow(EventManager::OnOtherNickNameChange, &PlayerInfoLeaderboard::NickName);
    Follow(EventManager::OnOtherAvatarChange, &PlayerInfoLeaderboard::AvatarID);
    Follow(EventManager::OnOtherBorderChange, &PlayerInfoLeaderboard::BorderID);
    Follow(EventManager::OnOtherRegionChange, &PlayerInfoLeaderboard::RegionID);
}

template <class Value>
void FriendFace::Follow(const services::Multicast<String, Value>& change, Value data::PlayerInfoLeaderboard::* field) {
    change += Bind(this, [this, field](const String& accountId, const Value& value) {
        // The events are followed from creation on and carry changes of other accounts as well, so
        // whatever comes before the first Show or belongs to somebody else is dropped here.
        if (!_player || _player->AccountID != accountId) return;
        (*_player).*field = value;
        ShowLooks();
    });
}

void FriendFace::Show(Shared<data::PlayerInfoLeaderboard> player) {
    _player = std::move(player);
    ShowLooks();
}

void FriendFace::ShowLooks() {
    constexpr Color onlineColor = Color::FromBytes(255, 220, 48);
    _playerName->SetText(EscapeRichText(_player->NickName));
    _playerName->SetColor(_player->Online ? onlineColor : Colors::White);
    _portrait->Show(_player->AvatarID, _player->BorderID, _player->RegionID);
}

}  // namespace menu
