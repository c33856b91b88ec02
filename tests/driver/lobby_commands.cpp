/*
 * Gives scripts the matchmaking side of the game: connecting, searching for a ranked match, acting
 * in a room and printing what this game knows of it. Requests go out through MultiplayEventManager
 * and their answers come back as events. The handlers that Ears() registers count those answers
 * and keep the room in MultiplayData up to date, so the commands that send requests call Ears()
 * first. Only connect waits for its answer here; after any other request, a script has to look for
 * the outcome itself.
 */
#include "tests/driver/lobby_commands.h"

#include <map>

#include <fmt/core.h>

#include "data/records/lobby/lobby_requests.h"
#include "data/records/social/chat.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/multiplayer/pvp_selection.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

using namespace services;

/// Counts what the matchmaking client tells the screens, in the menu's place.
struct LobbyEars {
    bool IsListening = false;
    int Connections = 0;
    int Disconnections = 0;
    int Refusals = 0;
};

// Registers the handlers on the first call and returns the same counters on every call. The
// exchange sets the flag and yields its old value, so later calls return before the += lines;
// without that, one connection would be counted once for each earlier call. What happens before
// the first call is not counted.
LobbyEars& Ears() {
    auto& ears = Global<LobbyEars>();
    if (std::exchange(ears.IsListening, true)) return ears;

    MultiplayEventManager::OnConnectToServerSuccess += [] { ++Ears().Connections; };
    MultiplayEventManager::OnDisconnectedToServer += [] { ++Ears().Disconnections; };
    MultiplayEventManager::OnConnectToServerFailed += [](ConnectSeverFailedReason) { ++Ears().Refusals; };
    // A found match becomes the current room, and later joins and quits change that same room. The
    // join and quit handlers go straight through the current room, so they rely on one having been
    // stored before.
    MultiplayEventManager::OnFindRankMatchSuccess +=
        [](Shared<Lobby> room, int) { MultiplayData::SetCurrentLobbyRoomData(room); };
    MultiplayEventManager::OnOtherClientJoinRankMatch +=
        [](Shared<Client> client) { MultiplayData::CurrentLobbyRoomData()->Add(client); };
    MultiplayEventManager::OnClientQuitRankRoom +=
        [](int client) { MultiplayData::CurrentLobbyRoomData()->Remove(client); };
    return ears;
}

void Connect(Driver& driver, Words&) {
    // Taken before the request, so that an earlier connection cannot end the wait: with a count of
    // 1 here, the wait lasts until it is 2. The call also makes sure that the handler is
    // registered before the answer can come.
    const int before = Ears().Connections;
    MultiplayEventManager::Call_StartConnect();
    driver.WaitUntil("the matchmaking server", [&] { return Ears().Connections > before; });
}

void SearchMatch(Driver&, Words& words) {
    Ears();
    PvPSelection::SetSelectTab(PVPSection::Rank);
    // Both words are optional and become -1 when left out. The two variables are initialised from
    // left to right, so "search-match 3 1" asks for map 3 and race 1; swapping them would swap the
    // meaning of the words.
    const int map = static_cast<int>(words.NumberOr(-1)), race = static_cast<int>(words.NumberOr(-1));
    MultiplayEventManager::SendServer_FindRankMatch(
        New<RankSettingInfo>({.Mode = MultiPlayMode::Classic, .MapID = map, .RaceID = race}));
}

void CreateRoom(Words&) {
    MultiplayEventManager::SendServer_OnCreateLobbyRoom(New<CreateRoomRequestData>(
        {.MaxCarInRoom = 5, .Mode = MultiPlayMode::Classic, .MapIndex = -1, .RaceIndex = -1, .NumberOfLaps = 2}));
}

int CurrentRoom() {
    return MultiplayData::LobbyId();
}

/// What the room's screens ask of the client.
void DoInRoom(Driver&, Words& words) {
    using namespace MultiplayEventManager;
    // Each entry gets the words that follow the request's name and reads only those it needs: of
    // "kick 4", DoInRoom takes "kick" and the entry reads 4. The entries are plain function
    // pointers, so their lambdas cannot capture anything and must get their input from the words.
    static const std::map<std::string, void (*)(Words&)> requests{
        {"create", &CreateRoom},
        {"join",
         [](Words& rest) { SendServer_JoinLobbyRoom(New<JoinRoomRequestData>({static_cast<int>(rest.Number())})); }},
        {"leave", [](Words&) { SendServer_QuitLobbyRoom(); }},
        {"return", [](Words&) { OnSendServer_ReconnectLobbyRoom(); }},
        {"dissolve", [](Words&) { OnDissolveLobby(); }},
        {"bot", [](Words&) { AddBotRoomLobby(CurrentRoom()); }},
        {"kick", [](Words& rest) { SendServer_OnKickPlayerLobby(CurrentRoom(), static_cast<int>(rest.Number())); }},
        {"rename", [](Words& rest) { SendServer_OnChangeRoomName(rest.Text()); }},
        {"say", [](Words& rest) { SendLobbyMessage(rest.Text(), MessageType::Text); }},
        {"ready", [](Words&) { SendServer_OnClientReady(true); }},
        {"start", [](Words& rest) { SendServer_ForceStartLobbyMatch(static_cast<int>(rest.NumberOr(0))); }},
        {"confirm", [](Words&) { OnReadyAndPlayLobbyRoom(CurrentRoom()); }},
    };
    Ears();
    PvPSelection::SetSelectTab(PVPSection::Lobby);
    const auto request = words.Text();
    // The name has been taken off the words by now, so the entry starts reading at its own
    // arguments. An unknown name ends in a Failure that quotes it, before anything is sent.
    const auto found = requests.find(request);
    if (found == requests.end()) throw Failure(fmt::format("A room has no '{}'", request));
    found->second(words);
}

void PrintRoom(Driver&, Words&) {
    const auto room = MultiplayData::CurrentLobbyRoomData();
    if (!room) return fmt::print("no room\n");
    fmt::print("{}", DescribeRoom(*room));
    for (const auto& message : room->CurrentLobbyChatData) fmt::print("{}: {}\n", message->NickName, message->Message);
}

void PrintConnections(Driver&, Words&) {
    // If no command has listened yet, this call starts the listening and the line is "0 0 0". The
    // order is accepted, refused, lost.
    const auto& ears = Ears();
    fmt::print("{} {} {}\n", ears.Connections, ears.Refusals, ears.Disconnections);
}

const CommandSet lobbyCommands{
    {"connect", "", "reach the matchmaking server", Connect},
    {"search-match", "[MAP RACE]", "begin a ranked search", SearchMatch},
    {"room", "REQUEST [ARGUMENT]",
     "create, join, leave, return, dissolve, bot, kick, rename, say, ready, start, confirm", DoInRoom},
    {"print-room", "", "the room, its members and its chat, as this game knows them", PrintRoom},
    {"print-connections", "", "how often the matchmaking server has accepted, refused and left", PrintConnections},
};

}  // namespace

std::string DescribeRoom(const Lobby& room) {
    auto text =
        fmt::format("{} '{}' {} {}\n", room.Id, room.SettingData()->Name, EnumName(room.State), room.IsPrivate());
    for (const auto& member : room.Members()) {
        // State and ownership are looked up by the member's Id, but the line begins with its
        // NetWorkId, so the two numbers must not be mixed up. A member with no entry among the
        // states gets "-" in place of one.
        const auto state = room.MemberStates().TryGet(member->Id);
        text += fmt::format("{} {} {} {}{}\n", int{member->Data->NetWorkId}, member.As<Client>() ? "player" : "bot",
                            member->Data->ProfileData->Name, state ? EnumName(*state) : "-",
                            member->Id == room.OwnerId() ? " owner" : "");
    }
    return text;
}

}  // namespace driver
