/*
 * Turns the records on the command line into a running match. `ServerStarter::WhenStarted` reads
 * them, sets the race rules and has the `ServerNetworkManager` listen for players; without
 * connection or lobby data it logs an error and starts no game. `Server` runs the same steps
 * first, then links to an allocator on this machine, sends it the seat of each player who comes
 * in, and logs what happens to the link.
 */
#include "multiplayer/server/server_starter.h"

#include "common/console/command_line.h"
#include "data/records/match/start_up.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/net/net_data_writer.h"
#include "multiplayer/match/game_master.h"
#include "multiplayer/server/server_history.h"
#include "multiplayer/server/server_network_manager.h"
#include "race/blackboard/game_world.h"

namespace multiplayer {

DESCRIBE(ServerStarter);
DESCRIBE(Server);

namespace {

constexpr int ServerFrameRate = 30;
constexpr std::string_view Loopback = "127.0.0.1";

/// The first of its type on the command line, or null.
template <class Record>
Shared<Record> StartUpRecord() {
    const auto records = ConsoleExtensions::GetFromCommandLineData<Record>();
    return records.IsEmpty() ? nullptr : records[0];
}

}  // namespace

// Tests the two records that `WhenStarted` insists on; seat tokens and race rules may be missing.
bool ServerStarter::HasRecords() {
    return StartUpRecord<StartUp::ConnectionInfo>() && StartUpRecord<StartUp::LobbyData>();
}

void ServerStarter::WhenStarted() {
    Time::SetTargetFrameRate(ServerFrameRate);
    ServerHistory::FollowLog();
    ConsoleExtensions::StartReadCommand();

    const auto connection = StartUpRecord<StartUp::ConnectionInfo>();
    const auto lobby = StartUpRecord<StartUp::LobbyData>();
    if (!connection || !lobby) return Log::Error("ConnectionInfo or LobbyData is null or empty");
    const auto tokens = StartUpRecord<StartUp::SeatTokens>();
    // Set before the server listens, so that the rules are there when the first player comes.
    GameMaster::Instance()->Rules = StartUpRecord<StartUp::RaceRules>();

    // With 2 clients and 3 bots this makes 5 vehicles. When the port cannot be had it throws, and
    // neither the steps below nor the link that `Server` opens after them come about.
    ServerNetworkManager::Instance()->StartServerGame(
        connection->MirrorPort, lobby->ClientCount, lobby->ClientCount + lobby->BotCount,
        tokens ? tokens->Seats : nullptr, connection->ListenAddress.Str());
    ServerStartTime = DateTime::UtcNow();
    Log::Info("Start Server Game at {} with {} clients and {} bots. LobbyId {}. Port {}", ServerHistory::DateTimeText(),
              lobby->ClientCount, lobby->BotCount, lobby->LobbyId, connection->MirrorPort);
    ServerHistory::RenameFile(lobby->LobbyId);
}

void ServerStarter::WhenDestroyed() {
    ConsoleExtensions::Dispose();
}

void Server::WhenStarted() {
    ServerStarter::WhenStarted();
    const auto allocator = StartUpRecord<StartUp::AllocInfo>();
    if (!allocator) return Log::Error("Cannot get alloc info from command line!");

    const auto& key = allocator->AllocKey.Str();
    _netManager.emplace();
    const auto peer = _netManager->Connect(std::string(Loopback), allocator->AllocPort, Bytes(key.begin(), key.end()));
    // The message is the seat alone, as one signed byte, so seats must stay below 128.
    ServerNetworkManager::Instance()->OnPlayerIn += Bind(this, [peer](int seat) {
        NetDataWriter news;
        news.Put(static_cast<std::int8_t>(seat));
        peer->Send(news.Data(), Delivery::ReliableOrdered);
    });
    Log::Info("Connect to server allocator at {}:{} time: {}", Loopback, allocator->AllocPort,
              ServerHistory::DateTimeText());
}

void Server::EachFrame() {
    // Takes all waiting events in one frame. Without alloc info there is no `_netManager`, and the
    // loop ends at once.
    while (const auto event = _netManager ? _netManager->Poll() : std::nullopt) {
        if (event->Type == LinkEvent::Connected) {
            Log::Info("Connected to server MatchMaking : {}", event->Peer->EndPoint());
        } else if (event->Type == LinkEvent::Disconnected) {
            Log::Info("<color=red>Disconnected from server</color>{}", EnumName(event->Reason));
        } else if (event->Type == LinkEvent::NetworkError) {
            Log::Info("<color=red>Network Error</color>{}", event->Text);
        }
    }
}

}  // namespace multiplayer
