/*
 * Shows what will be raced in a room, namely map, race, mode, laps and whether the room is
 * private, and opens the settings and the cars from its two buttons. SetMapInfo redraws all of it
 * from the room it is given, but takes ownership from MultiplayData, so the current room has to be
 * stored there beforehand.
 */
#include "menu/pvp/rooms/room/lobby_room_map_info.h"

#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "data/config/pvp_queries.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "menu/pvp/open.h"
#include "menu/tuning/open.h"
#include "net/store/garage/cars.h"
#include "services/multiplayer/multiplay_data.h"

namespace menu {

DESCRIBE(LobbyRoomMapInfo, FIELD(mapName), FIELD(modePlay), FIELD(roomState), FIELD(numberOfLaps), FIELD(mapBackGround),
         FIELD(mapRandomSprite), FIELD(raceGO), FIELD(raceImg), FIELD(settingRoomButton), FIELD(changeCarButton),
         METHOD(ShowSettings), METHOD(ShowCars));

void LobbyRoomMapInfo::SetMapInfo(const Lobby& room, bool isReady) {
    SetMapName(room);
    // The term is built from the enumerator's name in lower case, so renaming a mode also changes
    // the text that is looked up.
    modePlay->SetText(UITextContent::GetI2("ui_pvp_" + Strings::ToLower(std::string(EnumName(room.Mode())))));
    roomState->SetText(UITextContent::GetI2(room.IsPrivate() ? "ui_roomtype_private" : "ui_roomtype_public"));
    numberOfLaps->SetText(fmt::format("{:02}", room.LapCount()));
    settingRoomButton->GetObject()->SetActive(MultiplayData::IsClientRoomOwner());
    // Being ready locks both the settings and the car, until the member is no longer ready.
    settingRoomButton->SetInteractable(!isReady);
    changeCarButton->SetInteractable(!isReady);
}

void LobbyRoomMapInfo::SetMapName(const Lobby& room) {
    // A negative id stands for no chosen map and skips the lookup; an id that is not found ends
    // the same way, with the random name and sprite.
    const auto map = room.MapId() < 0 ? nullptr : ConfigData::GetMapPvPInfoById(room.MapId());
    const auto race = map ? map->RacePvPInfos.GetOrDefault(room.RaceId()) : nullptr;
    raceGO->SetActive(static_cast<bool>(race));
    mapName->SetText(UITextContent::GetI2(map ? map->MapName.Str() : "ui_map_random"));
    // Without a race the old picture may stay loaded, as its object has been hidden above.
    if (race) LoadingHelper::LoadSpriteAsync(raceImg, race->RacePreView.Str());
    if (map) {
        // The backgrounds here are variants whose names carry a suffix, unlike those in the room
        // list, which use the plain names.
        LoadingHelper::LoadSpriteAsync(mapBackGround, (race ? race->MatchBG : map->RaceRandomBG) + "_custom");
    } else {
        mapBackGround->SetSprite(mapRandomSprite);
    }
}

void LobbyRoomMapInfo::ShowSettings() {
    // The room is read at the click, so the popup gets the current data and not that of the last
    // drawing.
    ShowPopupSettingLobbyRoom(MultiplayData::CurrentLobbyRoomData());
}

void LobbyRoomMapInfo::ShowCars() {
    ShowUpgradeCarLayer({.CarInstanceId = DataManagerStatic::CarDataEquip()->InstanceID}, {});
}

}  // namespace menu
