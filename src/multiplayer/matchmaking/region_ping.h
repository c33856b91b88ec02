#pragma once

#include <cstdint>
#include <string>

#include "engine/core/dictionary.h"
#include "engine/net/net_data_reader.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "multiplayer/layer.h"

namespace multiplayer {

/// Milliseconds by address, in the order in which they were asked for.
using PingResults = Dictionary<std::string, std::int64_t>;

/// Measures the way to several servers at the same time.
class ConnectionMeasure {
public:
    explicit ConnectionMeasure(int addressCount) { _ipAddresses.reserve(addressCount); }

    void Add(std::string ipAddress) { _ipAddresses.push_back(std::move(ipAddress)); }
    /// Gets the results, unless the measurement is cancelled.
    void OnComplete(Action<PingResults> callback) { _onCompleteMeasurement = std::move(callback); }
    /// Throws `KeyError` for an address that is there twice.
    Task<> MeasurePing(CancellationToken cancellationToken);

private:
    std::vector<std::string> _ipAddresses;
    PingResults _pingResults;
    Action<PingResults> _onCompleteMeasurement;
};

namespace PingHelper {

/// The average of so many pings to each address. One without an answer counts as a second.
Task<PingResults> PingMultipleIPs(std::vector<std::string> ipAddresses, int pingCount,
                                  CancellationToken cancellationToken);
Task<std::int64_t> PingToAddress(std::string targetIp, int pingCount, CancellationToken cancellationToken);

}  // namespace PingHelper

namespace Client_MatchMaking {

/// The server names the regions' match servers, and wants to know how far away each is. The best one is remembered for
/// the network that the device is on. Without a good one, the client gives up and stops.
void HandleCheckPing(NetDataReader& reader);
/// One ping in milliseconds, or 1000 without an answer in time.
Task<std::int64_t> PingServer(std::string ip, int timeoutMs, CancellationToken ct);
/// Chooses the best server, and reports the pings.
void HandleConnectionMeasurement(PingResults result);

}  // namespace Client_MatchMaking
}  // namespace multiplayer
