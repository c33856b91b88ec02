/*
 * Fills one cell of the room list from a lobby and asks to join that lobby when the button is
 * clicked. The same cell can be given another room later, so InitializeRoomData sets its texts,
 * colours and switches afresh in both directions, and SetMap takes a new token for the pictures.
 * The id stored on the way is what the click later sends.
 */
#include "menu/pvp/rooms/list/room_cell.h"

#include <algorithm>

#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "data/config/pvp_queries.h"
#include "data/records/lobby/lobby_requests.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "ui/layers/layer_base.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(LobbyStateData, FIELD(State), FIELD(I2Txt), FIELD(TxtColor));
DESCRIBE(LobbyStateDisplay, FIELD(stateTxt), FIELD(dataList));
DESCRIBE(RoomInformationsPreviewer, FIELD(joinButton), FIELD(roomIDField), FIELD(roomNameField),
         FIELD(participantStatusField), FIELD(mapNameTxt), FIELD(mapBackGround), FIELD(raceImg), FIELD(dimGO),
         FIELD(mapRandomSprite), FIELD(lobbyStateDisplay), METHOD(OnJoinButtonClick));

void LobbyStateDisplay::SetState(LobbyState state) {
    // The first entry for a state wins. Without one, the text and colour of the previous state
    // stay on the cell.
    const auto data = std::ranges::find(dataList, state, &LobbyStateData::State);
    if (data == dataList.end()) return Log::Warning("No data found for state: {}", EnumName(state));
    const auto text = UITextContent::GetI2(data->I2Txt);
    // A term without a translation is shown literally, so the data may hold plain text instead of
    // a term.
    stateTxt->SetText(text.empty() ? data->I2Txt : text);
    stateTxt->SetColor(data->TxtColor);
}

void RoomInformationsPreviewer::InitializeRoomData(const Shared<Lobby>& room) {
    const auto& lobby = *room;
    _lobbyId = lobby.Id;
    roomIDField->SetText(fmt::format("#{}", lobby.Id));
    // Escaped, so that markup in a room's name appears as characters and does not style the cell.
    roomNameField->SetText(EscapeRichText(lobby.SettingData()->Name.Str()));
    participantStatusField->SetText(fmt::format("{}/{}", lobby.Members().Count(), lobby.MaxVehicleCount()));
    participantStatusField->SetColor(lobby.IsFull() ? Colors::Red : Colors::Green);
    dimGO->SetActive(lobby.IsFull());
    joinButton->SetInteractable(!lobby.IsFull());
    SetMap(lobby);
    lobbyStateDisplay->SetState(lobby.State);
}

void RoomInformationsPreviewer::SetMap(const Lobby& lobby) {
    // Both loads below share this token, which is renewed for each room before they begin, so a
    // slow picture of the cell's previous room belongs to an older token.
    const auto pictures = _latestPictures.Restart();
    const auto map = ConfigData::GetMapPvPInfoById(lobby.MapId());
    // There are three cases: map and race known, which shows the race's picture and background;
    // map alone, which uses the map's background for a random race; and no map, which uses the
    // random sprite.
    const auto race = map ? ConfigData::GetRacePvPInfo(lobby.MapId(), lobby.RaceId()) : nullptr;
    mapNameTxt->SetText(UITextContent::GetI2(map ? map->MapName.Str() : "ui_map_random"));
    raceImg->SetEnabled(static_cast<bool>(race));
    if (race) LoadingHelper::LoadSpriteAsync(raceImg, race->RacePreView.Str(), {}, pictures);
    if (map) {
        LoadingHelper::LoadSpriteAsync(mapBackGround, (race ? race->MatchBG : map->RaceRandomBG).Str(), {}, pictures);
    } else {
        mapBackGround->SetSprite(mapRandomSprite);
        // No loader runs in this branch, so the image is switched on here.
        mapBackGround->SetEnabled(true);
    }
}

void RoomInformationsPreviewer::OnJoinButtonClick() {
    // The cover goes up before the request; a redraw of the room list or the opening of the room
    // screen takes it down.
    ui::MessageCover::Show();
    MultiplayEventManager::SendServer_JoinLobbyRoom(New<JoinRoomRequestData>({.RoomId = _lobbyId}));
}

}  // namespace menu
