/*
 * Runs a ranked search against one clock, _startTime. Suits and Adopt match a new search to the
 * room, and Join and Leave keep the players' copies of it up to date. Update first lets the base
 * class look after a match that is starting, then seats bots as the time runs down, and starts the
 * match when none is left. A started match empties the room, while a failed one sets the clock
 * anew and the search goes on.
 */
#include "standin/matchmaking/rank_room.h"

#include "data/config/pvp_queries.h"
#include "engine/net/net_clock.h"
#include "standin/matchmaking/race_choice.h"

namespace standin {
namespace {

constexpr double MillisecondsPerSecond = 1000;

Shared<LobbySettingData> SettingsFor(const RankSettingInfo& search) {
    const auto mode = Found(ConfigData::GetRankModeInfo(search.Mode));
    return New<LobbySettingData>({.MaxVehicle = static_cast<std::uint8_t>(mode->VehicleLimit),
                                  .NumberOfLaps = static_cast<std::uint8_t>(mode->NumberOfLaps),
                                  .MapId = search.MapID,
                                  .RaceId = search.RaceID,
                                  .NetMultiPlayMode = static_cast<NetMultiPlayMode>(search.Mode)});
}

// A negative number on either side is an open choice and agrees with anything.
bool IsEither(int one, int other) {
    return one < 0 || other < 0 || one == other;
}

}  // namespace

// TimeAfterSearch reads _mode, so _mode has to be declared, and thereby set, before _startTime.
RankRoom::RankRoom(RoomServices services, int id, const RankSettingInfo& search)
    : Room(std::move(services), id, SettingsFor(search)),
      _mode(ConfigData::GetRankModeInfo(search.Mode)),
      _startTime(TimeAfterSearch()) {}

double RankRoom::TimeAfterSearch() const {
    return NetClockSeconds() + _mode->TimeToFindPlayer + _mode->TimeToAddBot;
}

bool RankRoom::Suits(const RankSettingInfo& search, const Guest& guest) const {
    // Nobody is led to a track that they have not opened, or kept from the one that they have chosen.
    const auto hasOpened = [&](const Guest& racer) {
        // The larger number is the chosen one when the other is -1: a room at -1 and a search for
        // 3 give 3. Two different choices never get this far, since IsEither has turned them down
        // before.
        return RaceChoice::IsOpen(std::max(_lobby->MapId(), search.MapID), std::max(_lobby->RaceId(), search.RaceID),
                                  racer.Record->Data->TotalRaceFinished);
    };
    return !IsStarting() && !_lobby->IsFull() && _lobby->Mode() == search.Mode &&
           IsEither(_lobby->MapId(), search.MapID) && IsEither(_lobby->RaceId(), search.RaceID) && hasOpened(guest) &&
           std::ranges::all_of(_guests, [&](const auto& each) { return hasOpened(*each); });
}

void RankRoom::Adopt(const RankSettingInfo& search) const {
    // Call this only after Suits has agreed, or the larger of two different choices would simply
    // win.
    _lobby->ChangeMap(std::max(_lobby->MapId(), search.MapID), std::max(_lobby->RaceId(), search.RaceID));
}

void RankRoom::Join(const Shared<Guest>& guest) {
    Seat(guest);
    SendToOthers(*guest, ClientRemote::ClientJoinRankRoom, guest->Record);
    Show(*guest);
    TellSeats();
    // With players in all places there is nobody to wait for, and the next Update starts the
    // match.
    if (_lobby->ClientCount() == _lobby->MaxVehicleCount()) _startTime = NetClockSeconds();
}

void RankRoom::Leave(const Shared<Guest>& guest) {
    const bool wasOwner = _lobby->OwnerId() == guest->Id();
    Unseat(*guest);
    // Without players this only ends a match that was about to start. It also keeps the code below
    // from asking an empty list for its front.
    if (IsOver()) return RestartMatch();

    if (wasOwner) {
        // The player who has been here longest takes over, since _guests keeps the order of
        // joining. All get the whole room again in place of the message about the leaving.
        _lobby->ChangeRoomOwner(_guests.front()->Id());
        for (const auto& other : _guests) Show(*other);
    } else {
        SendToAll(ClientRemote::ClientLeaveRankRoom, guest->Id());
    }
    TellSeats();
    RestartMatch();
}

void RankRoom::Update() {
    Room::Update();
    // Asked after the base update, which may just have started the match and emptied the room.
    if (IsStarting() || IsOver()) return;

    const double left = _startTime - NetClockSeconds();
    if (left <= 0) return StartMatch();

    // The last bot comes a little before the race.
    const int missing = _lobby->MaxVehicleCount() - _lobby->Members().Count();
    // Spreads the bots evenly over TimeToAddBot. With 6 places, 2 players and 10 seconds the pause
    // is 10 / 5 = 2, so the four bots come once less than 8, 6, 4 and 2 seconds are left.
    const double pause = _mode->TimeToAddBot / (_lobby->MaxVehicleCount() - _lobby->ClientCount() + 1.0);
    if (missing > 0 && left < missing * pause) SendToAll(ClientRemote::AddRankBot, SeatBot());
}

void RankRoom::OnMatchStarted(int) {
    // The list is emptied first, which makes the room count as over.
    for (const auto& guest : std::exchange(_guests, {})) guest->RoomId = 0;
}

void RankRoom::OnMatchFailed() {
    SendToAll(ClientRemote::FailJoinLobbyRoom, static_cast<int>(LobbyResponseState::ServerFull));
    // With the old time, the next Update would try again at once.
    _startTime = TimeAfterSearch();  // The players can leave until the first bot is due.
    for (const auto& guest : _guests) Show(*guest);
}

int RankRoom::MillisecondsLeft() const {
    return static_cast<int>(std::max(_startTime - NetClockSeconds(), 0.0) * MillisecondsPerSecond);
}

}  // namespace standin
