/*
 * Draws the current room and turns the player's clicks into requests to the server. SetupRoomData
 * is the one path for drawing: server updates, ShowLayer and the functions that open the screen
 * all go through it, and it stores the room in MultiplayData before anything is drawn. Most
 * buttons merely send, and the screen changes when the next room data arrives. While the owner's
 * room is open, EachFrame also runs down the time until it is dissolved.
 */
#include "menu/pvp/rooms/room/lobby_room_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/pvp_queries.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/text/rich_text.h"
#include "engine/platform/input.h"
#include "menu/pvp/events.h"
#include "menu/pvp/open.h"
#include "menu/pvp/rooms/room/lobby_room_map_info.h"
#include "menu/pvp/rooms/room/popup_change_room_name.h"
#include "menu/pvp/rooms/start/lobby_force_ready_listener.h"
#include "menu/pvp/rooms/start/room_content.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_screens.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/popup_ok_layer.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

// A member without a recorded state gets the default value of MemberState.
MemberState StateOf(const Lobby& room, int memberId) {
    return room.MemberStates().GetOrDefault(memberId);
}

void LeaveRoom() {
    // Clearing the current room below makes this work once per room. OnQuitLobbyRoom leaves first
    // and then closes the screen; when HideLayer calls this again, there is no room left and no
    // second request is sent.
    if (!MultiplayData::CurrentLobbyRoomData()) return;
    MultiplayEventManager::SendServer_QuitLobbyRoom();
    MultiplayData::SetCurrentLobbyRoomData(nullptr);
    MultiplayEventManager::OnRefreshListLobbyRoom();  // The list below is from before.
}

bool IsAnybodyRacing(const Lobby& room) {
    return room.MemberStates().Values().Any(
        [](MemberState state) { return state == MemberState::InGame || state == MemberState::Summarizing; });
}

}  // namespace

DESCRIBE(LobbyRoomLayer, FIELD(roomName), FIELD(roomId), FIELD(roomMemberCounter), FIELD(editRoomNameButton),
         FIELD(roomSlotPF), FIELD(clientParent), FIELD(readyButton), FIELD(unReadyButton), FIELD(startGameButton),
         FIELD(addBotButton), FIELD(mapInfo), FIELD(popupChangeRoomName), FIELD(lobbyForceReadyListener),
         METHOD(OnStartEditRoomName), METHOD(OnAddBotClicked), METHOD(OnStartGame), METHOD(OnReadyClicked),
         METHOD(OnUnReadyClicked), METHOD(OnQuitClicked));

void LobbyRoomLayer::WhenCreated() {
    LayerBase::WhenCreated();
    _lobbyRoomSlotHolder = {roomSlotPF, clientParent};
    MultiplayEventManager::OnUpdateLobbyRoomData += Bind(this, &LobbyRoomLayer::SetupRoomData);
    MultiplayEventManager::ClientInRoom_OnReloadLobbyRoom += Bind(this, &LobbyRoomLayer::OnReloadRoomData);
    EventManager::OnChangeLobbyRoomName.Set(Bind(this, &LobbyRoomLayer::OnEditRoomName));
}

void LobbyRoomLayer::SetupRoomData(Shared<Lobby> roomData) {
    // This comes first because later steps ask MultiplayData, not the argument, for instance
    // whether the client owns the room. A null room is stored too, but leaves the screen as it was
    // drawn.
    MultiplayData::SetCurrentLobbyRoomData(roomData);
    if (!roomData) return;

    const auto& room = *roomData;
    roomName->SetText(EscapeRichText(room.SettingData()->Name));
    roomId->SetText(std::to_string(room.Id));
    roomMemberCounter->SetText(fmt::format("{:02} / {:02}", room.Members().Count(), room.MaxVehicleCount()));
    SetupSlots(room);
    SetupButtonState(room);
    TurnOwnerRoomPower(MultiplayData::IsClientRoomOwner());
    mapInfo->SetMapInfo(room, StateOf(room, MultiplayEventManager::GetClientPeerId()) == MemberState::Ready);
    // A running countdown is left alone, so that updates from the server do not prolong it. A
    // client who was not the owner has -1 here, and so gets a countdown with the first update
    // after becoming one.
    if (_timeResolveCounter <= 0) OnDissolveLobbyTask();
    lobbyForceReadyListener->OnSetupRoomDataComplete(room);
}

void LobbyRoomLayer::OnReloadRoomData(const Shared<Lobby>& room) {
    // News of a room other than the current one is ignored.
    if (room && room->Id == MultiplayData::LobbyId()) SetupRoomData(room);
}

void LobbyRoomLayer::ShowLayer() {
    LayerBase::ShowLayer();
    SetupRoomData(MultiplayData::CurrentLobbyRoomData());
}

void LobbyRoomLayer::HideLayer() {
    // Read before the base class hides the layer, since afterwards it would be false. Hiding a
    // screen that was not open must not make the player leave a room.
    const bool wasOpen = IsActive();
    MultiplayEventManager::OnForceReadyCountDown(false, {}, 0);
    LayerBase::HideLayer();
    _timeResolveCounter = -1;
    if (wasOpen) LeaveRoom();
}

void LobbyRoomLayer::SetupSlots(const Lobby& room) {
    const auto& members = room.Members();
    _lobbyRoomSlotHolder.BeginSetup();
    // The loop runs over places, not members: with 8 places and 3 members, places 0 to 2 are
    // filled and 3 to 7 are drawn empty. The pool's slots are taken between BeginSetup and
    // EndSetup.
    for (int place = 0; place < room.MaxVehicleCount(); ++place) {
        const auto slot = _lobbyRoomSlotHolder.Get();
        const auto member = members.HasIndex(place) ? members[place] : nullptr;
        if (const auto client = member.As<Client>()) {
            slot->SetClientData(client, client->Id == room.OwnerId(), StateOf(room, client->Id));
        } else if (const auto bot = member.As<Bot>()) {
            // A bot's state is derived from the room's: in the game while the room plays,
            // otherwise ready.
            slot->SetBotData(bot, room.State == LobbyState::Playing ? MemberState::InGame : MemberState::Ready);
        } else {
            slot->SetEmptyData();
        }
    }
    _lobbyRoomSlotHolder.EndSetup();
}

void LobbyRoomLayer::SetupButtonState(const Lobby& room) {
    // Empty if the client has no recorded state; it then equals no state and the ready button is
    // shown. The conditions below exclude one another, so exactly one of the three buttons is
    // visible: unready for a ready client, start for an owner who is not ready, ready for the
    // rest.
    const auto own = room.MemberStates().TryGet(MultiplayEventManager::GetClientPeerId());
    const bool isReady = own == MemberState::Ready;
    const bool mayStart = own && MultiplayData::IsClientRoomOwner();
    readyButton->GetObject()->SetActive(!isReady && !mayStart);
    unReadyButton->GetObject()->SetActive(isReady);
    startGameButton->GetObject()->SetActive(!isReady && mayStart);
    // The owner cannot start again while a member is still racing or looking at the results.
    startGameButton->SetInteractable(!IsAnybodyRacing(room));
}

void LobbyRoomLayer::TurnOwnerRoomPower(bool isOwner) {
    addBotButton->GetObject()->SetActive(isOwner);
    editRoomNameButton->GetObject()->SetActive(isOwner);
}

void LobbyRoomLayer::OnStartEditRoomName() {
    popupChangeRoomName->BeginEditRoomName(MultiplayData::CurrentLobbyRoomData()->SettingData()->Name);
}

void LobbyRoomLayer::OnEditRoomName(const String& newName) {
    const auto room = MultiplayData::CurrentLobbyRoomData();
    // Without a room, or with an empty or unchanged name, nothing is sent.
    if (!room || newName.IsNullOrEmpty() || newName == room->SettingData()->Name) return;
    // Shown at once, without waiting for the server's next room data.
    roomName->SetText(EscapeRichText(newName));
    MultiplayEventManager::SendServer_OnChangeRoomName(newName);
}

void LobbyRoomLayer::OnAddBotClicked() {
    const auto room = MultiplayData::CurrentLobbyRoomData();
    if (room->IsFull()) {
        ShowPopupFeedback(UITextContent::GetI2("ui_popup_title_roomfull"));
    } else {
        MultiplayEventManager::AddBotRoomLobby(room->Id);
    }
}

void LobbyRoomLayer::OnStartGame() {
    // A full room, or a countdown that is ready, needs no question. Otherwise the player confirms
    // starting with free places, and both ways lead to OnReadyClicked.
    if (PvPScreens::IsCountDownReady() || MultiplayData::CurrentLobbyRoomData()->IsFull()) return OnReadyClicked();

    ShowPopupNotify({.Content = UITextContent::GetI2("ui_popup_roomnotfull"),
                     .OkAction = Bind(this, &LobbyRoomLayer::OnReadyClicked),
                     .OkButtonText = UITextContent::GetI2("ui_main_linfo_lackedcp_continue"),
                     .CancelAction = [] {},
                     .CancelButtonText = UITextContent::GetI2("ui_tut_garage_back")});
}

void LobbyRoomLayer::OnReadyClicked() {
    const auto room = MultiplayData::CurrentLobbyRoomData();
    // When content has to be offered, nothing is sent now; this same method is passed along to be
    // run again. The room is therefore read afresh on each run, as it may have changed or been
    // left in between.
    if (!room || RoomContent::OfferMissing(*room, Bind(this, &LobbyRoomLayer::OnReadyClicked))) return;

    if (MultiplayData::IsClientRoomOwner()) {
        // The owner's click starts the match for the room with a countdown, while another member's
        // click reports that member alone as ready.
        MultiplayEventManager::SendServer_ForceStartLobbyMatch(lobbyForceReadyListener->GetCountDownReadyTime(*room));
    } else {
        MultiplayEventManager::SendServer_OnClientReady(true);
    }
}

void LobbyRoomLayer::OnUnReadyClicked() {
    MultiplayEventManager::SendServer_OnClientReady(false);
}

void LobbyRoomLayer::OnQuitLobbyRoom() {
    LeaveRoom();
    CloseLayer(LayerType::LobbyRoomLayer);
}

void LobbyRoomLayer::OnDissolveLobbyTask() {
    // The -1 for anyone but the owner keeps EachFrame idle.
    _timeResolveCounter =
        MultiplayData::IsClientRoomOwner() ? static_cast<float>(ConfigData::GetLobbyRoomSetting()->TimeToDissolve) : -1;
}

void LobbyRoomLayer::EachFrame() {
    if (_timeResolveCounter <= 0) return;
    // A press restores the full time before this frame is subtracted: with 300 seconds to dissolve
    // and 10 left, it goes back to 300. On reaching zero the event is raised once, since the check
    // at the top then stops later frames until the countdown is begun again.
    if (Input::PointerWentDown()) OnDissolveLobbyTask();
    _timeResolveCounter -= Time::Delta();
    if (_timeResolveCounter <= 0) MultiplayEventManager::OnDissolveLobby();
}

Task<> ShowLobbyRoomLayer(Shared<Lobby> lobby, Action<> onDone) {
    // Stored first, because the overload called next takes no room and reads the current one when
    // the screen opens.
    MultiplayData::SetCurrentLobbyRoomData(std::move(lobby));
    return ShowLobbyRoomLayer(std::move(onDone));
}

Task<> ShowLobbyRoomLayer(Action<> onDone) {
    const bool isShown = co_await OpenLayer<LobbyRoomLayer>(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen, {LayerType::LobbyRoomLayer, LayerType::TopBarLayer}),
        [](LobbyRoomLayer& screen) { screen.SetupRoomData(MultiplayData::CurrentLobbyRoomData()); }, {});
    // The cover is taken down even if the screen did not open, whereas onDone runs just for a
    // screen that did.
    MessageCover::Hide();
    if (isShown) onDone();
}

}  // namespace menu
