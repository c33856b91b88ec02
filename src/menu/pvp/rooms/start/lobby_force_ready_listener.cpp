/*
 * Starts and stops the countdown to a room's race. Whenever the room is set up, its fitness to
 * start is compared with the flag in PvPScreens, and only a difference leads to action, so drawing
 * the room again does not restart a running countdown. The end of the countdown is passed along as
 * a callback, which looks at the content once more before confirming the start.
 */
#include "menu/pvp/rooms/start/lobby_force_ready_listener.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/pvp/rooms/room/lobby_room_layer.h"
#include "menu/pvp/rooms/start/room_content.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_screens.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_feedback.h"

namespace menu {
namespace {

// Other players who are not ready do not prevent the start; they only make the countdown longer.
// Somebody still in the race or its summary does prevent it.
bool IsLobbyCanReady(const Lobby& room) {
    const auto isRacing = [](MemberState state) {
        return state == MemberState::InGame || state == MemberState::Summarizing;
    };
    return room.State == LobbyState::Waiting && !room.MemberStates().Values().Any(isRacing) &&
           room.MemberStates().GetOrDefault(room.OwnerId()) == MemberState::Ready;
}

/// Bots and the owner do not count.
bool IsAllMemberReady(const Lobby& room) {
    return room.Members().All([&](const Shared<ILobbyMember>& member) {
        if (!member.As<Client>() || member->Id == room.OwnerId()) return true;
        // A member without a recorded state counts as ready and does not lengthen the countdown.
        return room.MemberStates().GetOrDefault(member->Id, MemberState::Ready) == MemberState::Ready;
    });
}

// The steps are spread over frames: the download popup is closed first, the room is left next, and
// the message comes last.
Task<> LeaveForWantOfContent() {
    CloseLayer(LayerType::PopupDownloadResourcesLayer);
    Log::Info("[StartLobbyMatch] Missing bundles, OnQuitLobbyRoom");
    co_await NextFrame();
    LobbyRoomLayer::OnQuitLobbyRoom();
    co_await NextFrame();
    ShowPopupFeedback(UITextContent::GetI2("ui_popup_title_disconnected"), UITextContent::GetI2("ui_fail_ready_up"));
}

}  // namespace

DESCRIBE(LobbyForceReadyListener, FIELD(countDownReadyTime), FIELD(countDownReadyTimeWaiting));

void LobbyForceReadyListener::OnSetupRoomDataComplete(const Lobby& room) {
    const bool canStart = IsLobbyCanReady(room);
    if (canStart == PvPScreens::IsCountDownReady()) return;
    if (canStart) {
        StartCountDownReady(room);
    } else {
        StopCountDownReady();
    }
}

int LobbyForceReadyListener::GetCountDownReadyTime(const Lobby& room) const {
    // An owner with only bots gets 5 seconds by default, and one unready player makes it 10. This
    // is settled when the countdown starts; a player who becomes ready later does not shorten it.
    return IsAllMemberReady(room) ? countDownReadyTime : countDownReadyTimeWaiting;
}

void LobbyForceReadyListener::StartCountDownReady(const Lobby& room) {
    PvPScreens::SetCountDownReady(true);
    MultiplayEventManager::OnForceReadyCountDown(true, &LobbyForceReadyListener::ReadyStartLobbyMatch,
                                                 GetCountDownReadyTime(room));
    // Fetching starts together with the countdown, so it has that long to finish before
    // ReadyStartLobbyMatch checks for missing content.
    RoomContent::FetchMissing(room);
}

void LobbyForceReadyListener::StopCountDownReady() {
    PvPScreens::SetCountDownReady(false);
    MultiplayEventManager::OnForceReadyCountDown(false, {}, 0);
}

void LobbyForceReadyListener::ReadyStartLobbyMatch() {
    // Seconds have passed since the countdown began, so the room is looked up anew; a player who
    // has left confirms nothing.
    const auto room = MultiplayData::CurrentLobbyRoomData();
    if (!room) return;
    if (!RoomContent::Missing(*room).IsEmpty()) {
        LeaveForWantOfContent();
        return;
    }
    Log::Info("[StartLobbyMatch] OnReadyAndPlayLobbyRoom");
    MultiplayEventManager::OnReadyAndPlayLobbyRoom(room->Id);
}

}  // namespace menu
