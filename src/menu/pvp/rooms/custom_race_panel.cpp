#include "menu/pvp/rooms/custom_race_panel.h"

#include "common/text/ui_text_content.h"
#include "data/records/lobby/lobby_requests.h"
#include "engine/core/describe.h"
#include "engine/text/parse.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "ui/layers/layer_base.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

constexpr int LongestRoomNumber = 8;
constexpr int AtRandom = -1;
constexpr CreateRoomRequestData NewRoom{
    .MaxCarInRoom = 5, .Mode = MultiPlayMode::Classic, .MapIndex = AtRandom, .RaceIndex = AtRandom, .NumberOfLaps = 2};

}  // namespace

DESCRIBE(CustomRacePanel, FIELD(joinRoomArea), METHOD(OnCreateRoomMethod), METHOD(OnJoinRoomMethod),
         METHOD(QuickJoinRoom), METHOD(RefreshListLobbyRoom));

void CustomRacePanel::SetActive(bool isOn) {
    PvpSectionPanel::SetActive(isOn);
    if (!isOn) return;
    joinRoomArea->SetText("");
    joinRoomArea->SetCharacterLimit(LongestRoomNumber);
    joinRoomArea->SetKind(InputKind::Integer);
}

void CustomRacePanel::OnCreateRoomMethod() {
    MessageCover::Show();
    MultiplayEventManager::SendServer_OnCreateLobbyRoom(New<CreateRoomRequestData>(NewRoom));
}

void CustomRacePanel::OnJoinRoomMethod() {
    const auto room = ParseNumber<int>(joinRoomArea->GetText());
    if (!room) return PopupFeedbackHelper::ShowPopupFeedback(UITextContent::GetI2("ui_search_notfill"));

    MessageCover::Show();
    MultiplayEventManager::SendServer_JoinLobbyRoom(New<JoinRoomRequestData>({.RoomId = *room}));
}

void CustomRacePanel::QuickJoinRoom() {
    MessageCover::Show();
    MultiplayEventManager::OnQuickJoinLobbyRoom();
}

void CustomRacePanel::RefreshListLobbyRoom() {
    MultiplayEventManager::OnRefreshListLobbyRoom();
}

}  // namespace menu
