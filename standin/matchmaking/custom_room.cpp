/*
 * Runs a room that its owner controls, from joining through the countdown to the race and back.
 * The owner starts a countdown, each guest's device confirms it, and the match starts once as many
 * have confirmed as there are guests; those who stay silent too long are removed. During a race,
 * members are marked as in game, and the room waits again when none of them is. Several calls can
 * change who is seated, so each of these checks afterwards whether the race is over or the
 * countdown complete.
 */
#include "standin/matchmaking/custom_room.h"

#include "data/config/pvp_queries.h"
#include "engine/net/net_clock.h"
#include "standin/matchmaking/race_choice.h"

namespace standin {
namespace {

constexpr double GraceSeconds = 3;  ///< From a countdown's end until nobody waits for the silent any more.

}  // namespace

LobbyResponseState CustomRoom::Admits(const Guest& guest) const {
    using enum LobbyResponseState;
    if (!MayMeet(guest)) return Fail;  // As if there were no such room.
    // The order decides what a guest learns: one who was not invited to a private room hears only
    // that, not whether it is full or counting down.
    if (_lobby->IsPrivate() && !_invited.contains(guest.AccountId())) return Private;
    if (_countDownEnd || IsStarting()) return CountDownReady;
    return _lobby->IsFull() ? RoomFull : Success;
}

void CustomRoom::Join(const Shared<Guest>& guest) {
    // The guest is seated first, so the lobby that is sent to them below already includes them.
    Seat(guest);
    SendToOthers(*guest, ClientRemote::ClientJoin, guest->Record);
    Send(*guest, ClientRemote::EnterLobby, _lobby);
    TellSeats();
}

void CustomRoom::Leave(const Shared<Guest>& guest) {
    // This has to be asked before the guest is unseated, which may leave the lobby without an
    // owner.
    const bool wasOwner = _lobby->OwnerId() == guest->Id();
    Unseat(*guest);
    // Confirmations are compared with guests by number alone. If one of three confirmed and left
    // but was still counted, a second confirmation would make 2 of 2 and start the race without
    // the third.
    _confirmed.erase(guest->Id());
    if (IsOver()) {
        EndRaceIfAllAreBack();  // The player may come back before the room is cleared away.
        return RestartMatch();
    }

    if (wasOwner) {
        StopCountDown();
        const int owner = _guests.front()->Id();
        _lobby->ChangeRoomOwner(owner);
        OpenTrackTo(*_guests.front());
        // This one message tells of both changes, the new owner and the one who left, so no
        // separate ClientLeave follows.
        SendToAll(ClientRemote::PromoteToOwner, owner, guest->Id());
    } else {
        SendToAll(ClientRemote::ClientLeave, guest->Id());
    }
    TellSeats();
    EndRaceIfAllAreBack();
    RestartMatch();
    // The one who left may have been the last whose confirmation was awaited.
    StartIfAllHaveConfirmed();
}

/// A new owner may not have opened what the last one has chosen.
void CustomRoom::OpenTrackTo(const Guest& owner) const {
    if (RaceChoice::IsOpen(_lobby->MapId(), _lobby->RaceId(), owner.Record->Data->TotalRaceFinished)) return;
    _lobby->ChangeMap(-1, -1);
    SendToAll(ClientRemote::UpdateLobbySetting, _lobby);
}

void CustomRoom::Return(const Shared<Guest>& guest) {
    if (IsInGame(*guest)) _lobby->SetMemberState(guest->Id(), MemberState::NotReady);
    // The race is ended before the lobby is sent, so that the last to return already gets it in
    // its waiting state.
    EndRaceIfAllAreBack();
    Send(*guest, ClientRemote::ReconnectLobbyRoomSuccess, _lobby);
    SendToOthers(*guest, ClientRemote::UpdateLobbySetting, _lobby);
}

bool CustomRoom::IsInGame(const Guest& guest) const {
    return _lobby->MemberStates().GetOrDefault(guest.Id()) == MemberState::InGame;
}

bool CustomRoom::KeepsSeatOf(const Guest& guest) const {
    // The mark alone is not enough: once the match has ended, the seat is no longer kept.
    return IsInGame(guest) && _services.Matches.Find(_runningMatch);
}

void CustomRoom::AddBot(const Guest& sender) {
    RequireOwner(sender);
    RequireWaiting();
    Require(!_lobby->IsFull(), ReturnCode::OutOfRange);
    SendToAll(ClientRemote::AddBot, SeatBot());
}

void CustomRoom::KickBot(const Guest& sender, int botId) {
    RequireOwner(sender);
    RequireWaiting();
    // The id must belong to a bot, so a player cannot be removed this way.
    const auto isWanted = [&](const auto& member) { return member.template As<Bot>() && member->Id == botId; };
    Require(_lobby->Members().FindIndex(isWanted) >= 0, ReturnCode::NotFound);
    _lobby->RemoveBot(botId);
    SendToAll(ClientRemote::RemoveBot, botId);
    TellSeats();
}

void CustomRoom::KickPlayer(const Guest& sender, int playerId) {
    RequireOwner(sender);
    RequireWaiting();
    const auto found = std::ranges::find_if(_guests, [&](const auto& guest) { return guest->Id() == playerId; });
    Require(found != _guests.end() && playerId != sender.Id(), ReturnCode::NotFound);
    // The message goes out while the player is still among the guests, so it reaches them too.
    SendToAll(ClientRemote::KickOutOfLobby, playerId);
    // Without this, the player could come straight back into a private room. It also has to happen
    // before the guest is unseated, while the iterator still points to them.
    _invited.erase((*found)->AccountId());
    // The copy keeps the guest alive while their entry is taken out of the list.
    Unseat(*Shared<Guest>(*found));
    _confirmed.erase(playerId);
    TellSeats();
    EndRaceIfAllAreBack();
    StartIfAllHaveConfirmed();
}

void CustomRoom::ChangeSettings(const Guest& sender, const Shared<LobbySettingData>& settings) {
    RequireOwner(sender);
    RequireWaiting();
    Require(RaceChoice::AreOffered(*settings, sender.Record->Data->TotalRaceFinished), ReturnCode::InvalidArguments);
    // Somebody may have joined before this arrived. The owner's room has the new settings already.
    settings->MaxVehicle = std::max(settings->MaxVehicle, static_cast<std::uint8_t>(_lobby->Members().Count()));
    // The name in the request is ignored, since names change through Rename.
    settings->Name = _lobby->SettingData()->Name;
    settings->LayoutId = 0;
    _lobby->UpdateSetting(settings);
    SendToAll(ClientRemote::UpdateLobbySetting, _lobby);
}

void CustomRoom::Rename(const Guest& sender, const String& name) {
    RequireOwner(sender);
    _lobby->ChangeName(name);
    SendToAll(ClientRemote::ChangeLobbyName, name);
}

void CustomRoom::Dissolve(const Guest& sender) {
    RequireOwner(sender);
    RequireWaiting();
    SendToAll(ClientRemote::LobbyDissolve);
    // The list is emptied in the same step, so the room has no guests left when they are released.
    for (const auto& guest : std::exchange(_guests, {})) guest->RoomId = 0;
}

void CustomRoom::SetReady(const Guest& sender, bool isReady) {
    RequireWaiting();
    // The owner's readiness is the countdown.
    if (_lobby->OwnerId() == sender.Id()) return isReady ? void() : StopCountDown();
    TellReadiness(sender.Id(), isReady);
}

void CustomRoom::ChangeCar(const Guest& sender, const Shared<NetVehicleInfo>& car) {
    RequireWaiting();
    sender.Record->ChangeCar(car);
    SendToAll(ClientRemote::ChangeVehicle, sender.Id(), car);
}

void CustomRoom::CountDown(const Guest& sender, int seconds) {
    constexpr int LongestSeconds = 30;
    RequireOwner(sender);
    RequireWaiting();
    Require(!IsAnyoneInGame() && !_countDownEnd, ReturnCode::NotAllowed);

    const int designed = ConfigData::GetLobbyRoomSetting()->TimeForceReady;
    const int shown = std::clamp(designed != 0 ? designed : seconds, 0, LongestSeconds);
    // If the owner asks for 5 seconds and the configuration sets none, the end lies 5 + 1 + 3 = 9
    // seconds ahead. A request for 100 is cut to 30, which gives 34.
    _countDownEnd = NetClockSeconds() + shown + 1 + GraceSeconds;  // The devices show 0 for a second, too.
    // Confirmations of an earlier countdown must not count for this one.
    _confirmed.clear();
    TellReadiness(sender.Id(), true);
}

// The first confirmation leaves the others at least 3 seconds: with 1 second left the end moves
// back, with 8 left it stays. The set must therefore still be empty when that is checked, before
// the sender is added.
void CustomRoom::Confirm(const Guest& sender) {
    // The devices count longer than the owner has said when somebody came, or was no longer ready, in that moment.
    if (_countDownEnd && _confirmed.empty()) _countDownEnd = std::max(*_countDownEnd, NetClockSeconds() + GraceSeconds);
    _confirmed.insert(sender.Id());
    StartIfAllHaveConfirmed();
}

void CustomRoom::StartIfAllHaveConfirmed() {
    if (!_countDownEnd || _confirmed.size() < _guests.size()) return;
    // The countdown is cleared first, so that a match that fails to start does not leave it
    // running.
    _countDownEnd.reset();
    StartMatch();
}

void CustomRoom::StartAtOnce(const Guest& sender) {
    RequireOwner(sender);
    RequireWaiting();
    const auto isReady = [&](const auto& guest) {
        // The owner counts as ready by asking, as SetReady does not mark them.
        return guest->Id() == sender.Id() || _lobby->MemberStates().GetOrDefault(guest->Id()) == MemberState::Ready;
    };
    Require(!_countDownEnd && std::ranges::all_of(_guests, isReady), ReturnCode::NotAllowed);
    StartMatch();
}

void CustomRoom::Update() {
    Room::Update();
    // Once the last of them has gone, the race starts.
    if (_countDownEnd && !_confirmed.empty() && NetClockSeconds() > *_countDownEnd) ExpelSilent();
    if (IsPlaying()) ReleaseLostRacers();
}

void CustomRoom::OnMatchStarted(int matchId) {
    _runningMatch = matchId;
    _raceStart = NetClockSeconds();
    _lobby->SetLobbyState(LobbyState::Playing);
    // Only guests are marked. Bots never have to come back, so they must not hold up the end of
    // the race.
    for (const auto& guest : _guests) _lobby->SetMemberState(guest->Id(), MemberState::InGame);
}

void CustomRoom::OnMatchFailed() {
    SendToAll(ClientRemote::FailJoinLobbyRoom, static_cast<int>(LobbyResponseState::ServerFull));
    TellReadiness(_lobby->OwnerId(), false);
}

void CustomRoom::RequireOwner(const Guest& sender) const {
    Require(_lobby->OwnerId() == sender.Id(), ReturnCode::NotAllowed);
}

void CustomRoom::RequireWaiting() const {
    // Only a match that is being started blocks these calls. A countdown or a running race does
    // not, so calls that must exclude those check for them as well.
    Require(!IsStarting(), ReturnCode::NotAllowed);
}

bool CustomRoom::IsAnyoneInGame() const {
    return std::ranges::any_of(_guests, [&](const auto& guest) { return IsInGame(*guest); });
}

void CustomRoom::TellReadiness(int memberId, bool isReady) {
    _lobby->SetReadyStatus(memberId, isReady);
    SendToAll(ClientRemote::SetReadyStatus, memberId, isReady, _lobby->State);
}

void CustomRoom::StopCountDown() {
    // Without a countdown nothing is sent, so this may be called at any time.
    if (!std::exchange(_countDownEnd, std::nullopt)) return;
    // Leave calls this after unseating the owner and before naming the next, when there may be
    // nobody whose readiness could be told.
    if (_lobby->Owner) TellReadiness(_lobby->OwnerId(), false);
}

void CustomRoom::ExpelSilent() {
    // Leave changes the list of guests, so the loop runs over a copy.
    const auto guests = _guests;
    for (const auto& guest : guests) {
        if (_confirmed.contains(guest->Id())) continue;
        Send(*guest, ClientRemote::KickOutOfLobby, guest->Id());
        Leave(guest);
    }
}

void CustomRoom::ReleaseLostRacers() {
    constexpr double SecondsToReturn = 15;
    const bool isOver = !_services.Matches.Find(_runningMatch);
    // Whoever connects anew is in the menu, and comes back to the room at once or not at all.
    const auto hasLeft = [&](const Guest& guest) {
        // With a race begun at 100 and a new connection at 160, the guest is let go after 175 if
        // still marked as in game. Whoever has stayed connected since before the start is taken to
        // be racing.
        return guest.ConnectedAt > _raceStart && NetClockSeconds() > guest.ConnectedAt + SecondsToReturn;
    };
    const auto guests = _guests;
    for (const auto& guest : guests) {
        // A guest without a connection keeps the seat until the match has ended, as they may still
        // be on their way back. One who is connected is judged by the time above instead.
        if (guest->Peer ? IsInGame(*guest) && hasLeft(*guest) : isOver) Leave(guest);
    }
}

void CustomRoom::EndRaceIfAllAreBack() {
    // This is called after each change that could bring the last racer back, and does nothing
    // while anybody is still in game.
    if (!IsPlaying() || IsAnyoneInGame()) return;
    _lobby->SetLobbyState(LobbyState::Waiting);
    SendToAll(ClientRemote::UpdateLobbySetting, _lobby);
}

}  // namespace standin
