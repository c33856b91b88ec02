#include "multiplayer/matchmaking/region_ping.h"

#include <algorithm>
#include <numeric>

#include "data/packets/net_data_extensions.h"
#include "engine/platform/preferences.h"
#include "multiplayer/match/wait_for_ping.h"
#include "multiplayer/matchmaking/client_match_making.h"
#include "multiplayer/matchmaking/connection.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/race/game_static.h"
#include "services/settings/deployment.h"

namespace multiplayer {
namespace {

constexpr std::int64_t NoAnswerMs = 1000;
constexpr float MillisecondsPerSecond = 1000;

/// The pings that are known without asking: to the region that the player prefers, and to this device.
std::optional<std::int64_t> FixedPing(const std::string& address) {
    constexpr std::int64_t PreferredMs = 1;
    constexpr std::int64_t LoopbackMs = 250;
    const auto preferred = GameStatic::PriorityServer();
    if (preferred != MultiplayerServer::None && address == Deployment::Get("GameServer" + EnumName(preferred)))
        return PreferredMs;
    if (address == "127.0.0.1") return LoopbackMs;
    return std::nullopt;
}

/// -1 without an answer in time. Each match server's machine echoes on the matchmaking server's port.
Task<int> Ping(std::string address, int timeoutMs, CancellationToken token) {
    const auto server = MatchmakingConnection::Current().ServerPeer;
    if (!server) throw MissingError("There is no connection to the matchmaking server");
    const auto endPoint = server->EndPoint();
    const auto colon = endPoint.rfind(':');
    const int port = std::stoi(endPoint.substr(colon + 1));
    // A server that listens on all its addresses does not know by which one it is reached.
    if (address == "0.0.0.0") address = endPoint.substr(0, colon);
    const WaitForPing ping(address, port, static_cast<float>(timeoutMs) / MillisecondsPerSecond, token);
    co_await ping;
    co_return ping.Result();
}

}  // namespace

Task<> ConnectionMeasure::MeasurePing(CancellationToken cancellationToken) {
    constexpr int PingCount = 4;
    if (_ipAddresses.empty()) {
        Log::Error("Không có địa chỉ IP nào để ping!");
        co_return;
    }
    _pingResults = co_await PingHelper::PingMultipleIPs(_ipAddresses, PingCount, cancellationToken);
    if (!cancellationToken.IsCancelled()) _onCompleteMeasurement(_pingResults);
}

Task<PingResults> PingHelper::PingMultipleIPs(std::vector<std::string> ipAddresses, int pingCount,
                                              CancellationToken cancellationToken) {
    auto results = PingResults::New();
    std::vector<std::pair<std::string, Task<std::int64_t>>> measured;
    for (const auto& address : ipAddresses) {
        if (const auto fixed = FixedPing(address)) {
            results.Add(address, *fixed);
        } else {
            measured.emplace_back(address, PingToAddress(address, pingCount, cancellationToken));
        }
    }
    for (auto& [address, ping] : measured) results.Add(address, co_await ping);
    co_return results;
}

Task<std::int64_t> PingHelper::PingToAddress(std::string targetIp, int pingCount, CancellationToken cancellationToken) {
    constexpr float SecondsBetweenPings = 0.5f;
    std::vector<std::int64_t> pings;
    for (int attempt = 1; attempt <= pingCount && !cancellationToken.IsCancelled(); ++attempt) {
        try {
            const int ping = co_await Ping(targetIp, NoAnswerMs, cancellationToken);
            pings.push_back(ping < 0 ? NoAnswerMs : ping);
            if (ping < 0) {
                Log::Info("Ping {} lần {}/{}: thất bại!", targetIp, attempt, pingCount);
            } else {
                Log::Info("Ping {} lần {}/{}: {} ms", targetIp, attempt, pingCount, ping);
            }
            co_await WaitSeconds(SecondsBetweenPings, cancellationToken);
        } catch (const Error& error) {
            pings.push_back(NoAnswerMs);
            Log::Info("Exception khi ping {}: {}", targetIp, error.what());
        }
    }
    if (pings.empty()) co_return NoAnswerMs;
    co_return std::reduce(pings.begin(), pings.end()) / std::ssize(pings);
}

namespace Client_MatchMaking {
namespace {

std::string BestServerKey() {
    return "BestServer_" + MatchmakingConnection::Current().PublicIpAddress;
}

void GiveUp() {
    MultiplayEventManager::OnFailFindStableServer();
    StopClient();
}

void ForgetBestServer(const std::string& address) {
    Preferences::DeleteKey(BestServerKey());
    Preferences::Save();
    Log::Info("Xóa server đã lưu: {}", address);
}

/// The follow-up needs no answer, and may get lost.
void CmdUpdatePing(PingResults result) {
    const auto& connection = MatchmakingConnection::Current();
    if (!connection.IsConnected()) return;
    NetDataWriter packet;
    packet.PutAll(Header::Client, ClientCommand::UpdateServerLatencies, result.Count());
    for (const auto& [address, ping] : result) packet.PutAll(address, ping);
    connection.ServerPeer->Send(packet.Data(), Delivery::Unreliable);
}

void CmdSendConnectionMeasurement(const PingResults& result) {
    auto& connection = MatchmakingConnection::Current();
    NetDataWriter pings;
    for (const auto& [address, ping] : result) pings.PutAll(address, ping);
    Send(ClientCommand::SendConnectionMeasurement, result.Count(), pings.Data());

    connection.InitConnectionMeasurement = true;
    if (connection.ConnectionMeasure) connection.ConnectionMeasure->OnComplete(&CmdUpdatePing);
    std::exchange(connection.OnCmdSendConnectionMeasurement, {})();
}

/// Whether the server that was best on this network last time is still good.
Task<bool> TryBestServer(List<String> addresses) {
    constexpr int TimeoutMs = 1000;
    constexpr std::int64_t StableMs = 300;
    if (!Preferences::HasKey(BestServerKey())) co_return false;

    const auto address = Preferences::GetString(BestServerKey());
    if (!addresses.Contains(address)) {
        ForgetBestServer(address);
        Log::Info("Server đã lưu không nằm trong danh sách server hiện tại: {}", address);
        co_return false;
    }
    Log::Info("Đã tìm thấy server đã lưu: {}", address);
    auto& connection = MatchmakingConnection::Current();
    const auto ping = co_await PingServer(address, TimeoutMs, connection.ConnectCancellationTokenSource.Token());
    if (ping >= StableMs) {
        ForgetBestServer(address);
        Log::Warning("Ping tới server đã lưu quá cao hoặc thất bại: {}ms ➜ Tiến hành đo lại.", ping);
        co_return false;
    }
    connection.ConnectionMeasure = New<ConnectionMeasure>(1);
    connection.ConnectionMeasure->Add(address);
    Log::Info("Server đã lưu ping ổn định: {}ms", ping);
    auto result = PingResults::New();
    result.Add(address, ping);
    CmdSendConnectionMeasurement(result);
    co_return true;
}

/// Nothing when the list is no list.
std::optional<List<String>> ReadAddresses(NetDataReader& reader) {
    const int serverCount = reader.Get<int>();
    if (serverCount < 1) {
        Log::Error("Số lượng server để đo ping không hợp lệ!");
        return std::nullopt;
    }
    auto addresses = List<String>::New();
    try {
        while (addresses.Count() < serverCount) addresses.Add(reader.Get<String>());
    } catch (const FormatError&) {
        Log::Error("Thiếu địa chỉ IP trong dữ liệu đo ping (serverCount = {}, hiện tại = {})", serverCount,
                   addresses.Count());
        return std::nullopt;
    }
    return addresses;
}

Task<> HandleCheckPingAsync(List<String> addresses) {
    const int attempt = MatchmakingConnection::Current().Attempts;
    try {
        if (co_await TryBestServer(addresses)) co_return;

        auto& connection = MatchmakingConnection::Current();
        const auto measure = New<ConnectionMeasure>(addresses.Count());
        for (const auto& address : addresses) measure->Add(address);
        measure->OnComplete(&HandleConnectionMeasurement);
        connection.ConnectionMeasure = measure;
        co_await measure->MeasurePing(connection.ConnectCancellationTokenSource.Restart());
    } catch (const Error& error) {
        const auto& connection = MatchmakingConnection::Current();
        if (!connection.IsConnected() || connection.Attempts != attempt) co_return;  // It was for one that has ended.
        Log::Error("Lỗi khi đo ping: {}", error.what());
        GiveUp();
    }
}

}  // namespace

void HandleCheckPing(NetDataReader& reader) {
    if (reader.AvailableBytes() == 0) return Log::Error("Dữ liệu đo ping bị rỗng!");

    MatchmakingConnection::Current().InitConnectionMeasurement = false;
    const auto addresses = ReadAddresses(reader);
    addresses ? static_cast<void>(HandleCheckPingAsync(*addresses)) : GiveUp();
}

Task<std::int64_t> PingServer(std::string ip, int timeoutMs, CancellationToken ct) {
    const int ping = co_await Ping(ip, timeoutMs, ct);
    if (ping < 0) {
        Log::Warning("Ping {} thất bại hoặc timeout", ip);
        co_return NoAnswerMs;
    }
    Log::Info("Ping {}: {} ms", ip, ping);
    co_return ping;
}

void HandleConnectionMeasurement(PingResults result) {
    constexpr std::int64_t WorstMs = 500;
    if (result.IsEmpty()) {
        Log::Error("Không có kết quả đo ping nào!");
        return GiveUp();
    }
    const auto best = std::ranges::min(result.Entries(), {}, [](const auto& entry) { return entry.second; });
    if (best.second > WorstMs) {
        Log::Warning("[HandleConnectionMeasurement] Ping tất cả server > 500ms");
        MatchmakingConnection::Current().OnCmdSendConnectionMeasurement = {};
        return GiveUp();
    }
    if (!best.first.empty()) {
        GameStatic::Current().ServerGamePlayAddress = best.first;
        Preferences::SetString(BestServerKey(), best.first);
        Preferences::Save();
        Log::Info("[HandleConnectionMeasurement] Best server for {}: {}",
                  MatchmakingConnection::Current().PublicIpAddress, best.first);
    }
    CmdSendConnectionMeasurement(result);
}

}  // namespace Client_MatchMaking
}  // namespace multiplayer
