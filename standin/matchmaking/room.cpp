/*
 * Takes a group of players from their seats to a running race. _lobby holds all members, bots
 * included, and _guests the humans alone, so Seat and Unseat change both. StartMatch asks for a
 * match server, and _match keeps its id for as long as it is awaited. Update looks at that match
 * again and again, and closes the wait with OnMatchStarted or OnMatchFailed, in which the derived
 * room decides what comes next.
 */
#include "standin/matchmaking/room.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/net/net_clock.h"
#include "engine/platform/uuid.h"
#include "standin/matchmaking/bots.h"
#include "standin/matchmaking/race_choice.h"
#include "standin/matchmaking/race_rules.h"
#include "standin/relations.h"

namespace standin {
namespace {

constexpr double MatchPatienceSeconds = 15;

}  // namespace

Room::Room(RoomServices services, int id, Shared<LobbySettingData> settings) : _services(std::move(services)) {
    _lobby->Id = id;
    _lobby->UpdateSetting(std::move(settings));
    _lobby->SetLobbyState(LobbyState::Waiting);
}

bool Room::MayMeet(const Guest& guest) const {
    return std::ranges::all_of(_guests, [&](const auto& each) {
        return standin::MayMeet(_services.Store, guest.AccountId(), each->AccountId());
    });
}

void Room::Seat(const Shared<Guest>& guest) {
    guest->RoomId = Id();
    // The count before the adding is the new seat: with 3 members there, the newcomer gets seat 3.
    guest->Record->Data->NetWorkId = static_cast<std::uint8_t>(_lobby->Members().Count());
    _lobby->Add(guest->Record);
    _guests.push_back(guest);
}

void Room::Unseat(const Guest& guest) {
    _lobby->Remove(guest.Id());
    std::erase_if(_guests, [&](const auto& each) {
        if (each->Id() != guest.Id()) return false;
        each->RoomId = 0;
        return true;
    });
}

void Room::TellSeats() const {
    for (const auto& guest : _guests) {
        const int seat = guest->Record->Data->NetWorkId;
        // Notes the new seat and compares it with the old in one step, so a second call without a
        // change sends nothing.
        if (std::exchange(guest->ToldSeat, seat) != seat)
            Send(*guest, ClientRemote::ChangeNetworkId, static_cast<std::uint8_t>(seat));
    }
}

Shared<Bot> Room::SeatBot() {
    const auto bot = MakeBot(_services.NewMemberId(), *_lobby);
    bot->Data->NetWorkId = static_cast<std::uint8_t>(_lobby->Members().Count());
    _lobby->AddBot(bot);
    return bot;
}

void Room::StartMatch() {
    // Set before the request, so the time that Start itself takes counts as well.
    _matchDeadline = NetClockSeconds() + MatchPatienceSeconds;
    Guarded("The start of a match", [this] {
        _match = _services.Matches.Start(DescribeMatch());
        if (!_match) Log::Warning("Room {} gets no race: all match servers are taken", Id());
    });
    // _match must be empty on entry. It is assigned only from what Start returns, so without an id
    // it is still empty here.
    if (!_match) OnMatchFailed();
}

MatchAllocator::Request Room::DescribeMatch() {
    // Kept for LetIn, so that the players are sent the same race that the server's rules describe.
    _race = ChooseRace();
    MatchAllocator::Request request{.LobbyId = Id(), .BotCount = _lobby->BotCount(), .Rules = RulesOf(*_race, *_lobby)};
    for (const auto& guest : _guests) request.Players[guest->Record->Data->NetWorkId] = guest->AccountId();
    const auto address = AddressOf(*_guests.front());
    // The address is passed on only when all players share it. There must be at least one player,
    // for front.
    if (std::ranges::all_of(_guests, [&](const auto& guest) { return AddressOf(*guest) == address; }))
        request.Address = address;
    // Holds the store and plain copies, but not the room, which can be gone by the time a player
    // joins the race.
    request.OnJoined = [&store = _services.Store, isRanked = IsRanked(),
                        cars = _lobby->Members().Count()](const std::string& accountId) {
        // The player may have deleted the account on the way to the race.
        if (store.Has(accountId)) store.AddMatch(accountId, isRanked, cars);
    };
    return request;
}

void Room::RestartMatch() {
    if (!_match) return;
    // _match is cleared before StartMatch sets it again, so Update never looks at the match that
    // was ended.
    _services.Matches.End(*std::exchange(_match, std::nullopt));
    if (!IsOver()) StartMatch();
}

void Room::Update() {
    if (!_match) return;

    const auto* const match = _services.Matches.Find(*_match);
    if (match && match->IsListening) {
        // The tokens go out first, because OnMatchStarted may empty _guests, as a ranked room
        // does.
        LetIn(*match);
        OnMatchStarted(*std::exchange(_match, std::nullopt));
    } else if (!match || NetClockSeconds() > _matchDeadline) {
        // A match that has vanished fails at once, while one that exists but does not listen yet
        // has until the deadline.
        Log::Warning("Room {} gets no race: its match server {}", Id(), match ? "does not answer" : "has ended");
        _services.Matches.End(*std::exchange(_match, std::nullopt));
        OnMatchFailed();
    }
}

Shared<LobbySettingData> Room::ChooseRace() const {
    // What all have opened, if that leaves a choice.
    const auto finished = [](const auto& guest) { return guest->Record->Data->TotalRaceFinished; };
    // With 12, 3 and 40 finished races the least is 3. If the wanted race is not open at 3, the
    // owner's own count decides instead.
    const int least = finished(*std::ranges::min_element(_guests, {}, finished));
    const auto& wanted = *_lobby->SettingData();
    const bool isOpenToAll = RaceChoice::IsOpen(wanted.MapId, wanted.RaceId, least);
    return RaceChoice::Settle(wanted, isOpenToAll ? least : _lobby->Owner->Data->TotalRaceFinished);
}

void Room::LetIn(const MatchAllocator::Match& match) const {
    const String playId = Uuid::New();
    const ConnectionInfo server{match.Address, static_cast<std::uint16_t>(match.Port)};
    for (const auto& guest : _guests) {
        // Tokens are found by seat, the same key under which DescribeMatch listed the players.
        const auto& token = match.Tokens.at(guest->Record->Data->NetWorkId);
        Send(*guest, ClientRemote::StartGame, server, _race, playId, token);
    }
}

}  // namespace standin
