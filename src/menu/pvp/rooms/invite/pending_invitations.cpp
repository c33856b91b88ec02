/*
 * Remembers until when each invited account has to wait, as a point on the unscaled frame clock,
 * and answers the queries by comparing that point with the present time. Invite writes the
 * entries, and both it and the queries reach them through Ends, which first discards what was
 * noted for another room. No timer removes a lapsed entry: once its end has passed it simply
 * counts as zero seconds left.
 */
#include "menu/pvp/rooms/invite/pending_invitations.h"

#include <cmath>
#include <map>

#include "common/text/ui_text_content.h"
#include "data/config/pvp_queries.h"
#include "engine/core/frame_time.h"
#include "menu/pvp/events.h"
#include "net/store/player.h"
#include "services/events/chat_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "ui/popups/popup_feedback.h"

namespace menu::PendingInvitations {
namespace {

struct RoomInvitations {
    int RoomId = -1;
    std::map<std::string, double> Ends;  ///< When each account may be invited again, by the frame clock.
};

/// Those into the present room; none of the last room's count here.
std::map<std::string, double>& Ends() {
    auto& sent = Global<RoomInvitations>();
    const int room = MultiplayData::LobbyId();
    // The exchange stores the present room's id and yields the previous one, so the map is emptied
    // on the first access after a change of room.
    if (std::exchange(sent.RoomId, room) != room) sent.Ends.clear();
    return sent.Ends;
}

}  // namespace

void Invite(const List<String>& accountIds) {
    EventManager::SendInviteToLobbyRoomToServer.CallIfSet(MultiplayData::LobbyId(), accountIds,
                                                          DataManagerStatic::NickName());
    // One end serves the whole batch, and inviting an account again overwrites its earlier end.
    // With a timeout of 90 seconds at clock 100, the end is 190, and at clock 130 there are 60
    // seconds left.
    const double end = Time::PreciseUnscaledNow() + ConfigData::GetLobbyInviteTimeOut();
    for (const auto& id : accountIds) Ends()[id.Str()] = end;
    MultiplayEventManager::OnInvitingAnUser(accountIds);
}

bool HasInvitedUser(const String& accountId) {
    return GetInvitedUserTimeLeft(accountId) > 0;
}

float GetInvitedUserTimeLeft(const String& accountId) {
    const auto found = Ends().find(accountId.Str());
    if (found == Ends().end()) return 0;
    return static_cast<float>(std::max(0.0, found->second - Time::PreciseUnscaledNow()));
}

void TellTimeLeft(const String& accountId) {
    // Rounded up, so that a started minute counts in full: 61 seconds give 2, 60 give 1.
    const auto minutes = static_cast<int>(std::ceil(GetInvitedUserTimeLeft(accountId) / 60));
    ShowPopupFeedback(UITextContent::StringFormat(UITextContent::GetI2("ui_popup_details_invited"), minutes));
}

void RemoveInvitedUser(const String& accountId) {
    Ends().erase(accountId.Str());
}

}  // namespace menu::PendingInvitations
