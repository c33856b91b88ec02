/*
 * Tells which races are open to a player by the number of races finished, and settles what the
 * settings leave open. IsOpen, AreOffered and Settle rest on the same list from OpenChoices, so
 * they agree on what is open.
 */
#include "standin/matchmaking/race_choice.h"

#include "common/collections/random_picks.h"
#include "data/config/pvp_queries.h"

namespace standin::RaceChoice {
namespace {

struct OpenRace {
    int MapId;
    int RaceId;
    int LayoutCount;
};

/// All that suit the two ids.
List<OpenRace> OpenChoices(int mapId, int raceId, int finishedRaces) {
    auto choices = List<OpenRace>::New();
    for (const auto& [id, map] : ConfigData::GetMapPvPConfig()->MapPvPInfos) {
        // A negative id means any: map 3 with race -1 gives the open races of map 3, and -1 for
        // both gives those of all maps.
        if (mapId >= 0 && map->MapID != mapId) continue;
        for (const auto& [number, race] : map->RacePvPInfos) {
            if (raceId >= 0 && race->RaceID != raceId) continue;
            // A race that needs 5 matches opens with the fifth finished one.
            if (race->MatchesToUnlock <= finishedRaces) choices.Add({map->MapID, race->RaceID, race->Layouts.Count()});
        }
    }
    return choices;
}

}  // namespace

bool IsOpen(int mapId, int raceId, int finishedRaces) {
    return !OpenChoices(mapId, raceId, finishedRaces).IsEmpty();
}

bool AreOffered(const LobbySettingData& settings, int finishedRaces) {
    const auto offered = ConfigData::GetLobbyRoomSetting();
    return offered->Modes.Contains(static_cast<MultiPlayMode>(settings.NetMultiPlayMode)) &&
           offered->NumberOfPlayers.Contains(settings.MaxVehicle) &&
           offered->NumberOfLaps.Contains(settings.NumberOfLaps) &&
           IsOpen(settings.MapId, settings.RaceId, finishedRaces);
}

Shared<LobbySettingData> Settle(const LobbySettingData& settings, int finishedRaces) {
    // Needs at least one open race, which IsOpen tells for the same arguments.
    const auto choice = Helper::Random(OpenChoices(settings.MapId, settings.RaceId, finishedRaces));
    // The clone leaves the caller's settings as they were, so an id of -1 there can be drawn anew.
    const auto settled = settings.Clone();
    settled->MapId = choice.MapId;
    settled->RaceId = choice.RaceId;
    settled->LayoutId = Random::Range(0, choice.LayoutCount);
    return settled;
}

}  // namespace standin::RaceChoice
