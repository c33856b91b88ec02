#pragma once

#include "data/records/matchmaking/lobby.h"
#include "menu/layer.h"

/// What a room's race needs on the device: the tracks that may be raced, and the player's car.
namespace menu::RoomContent {

List<String> Missing(const Lobby& room);
/// True, with the offer to download it, while something is missing. The player goes on with `goOn` afterwards.
bool OfferMissing(const Lobby& room, Action<> goOn);
/// Fetches what is missing during the countdown. The popup closes by itself.
void FetchMissing(const Lobby& room);

/// Whether the player has finished enough online races for what the room is going to race.
bool IsMapAndRaceUnlocked(const LobbySettingData& settings, int finishedRaces);
void ShowUnlockWarning();

}  // namespace menu::RoomContent
