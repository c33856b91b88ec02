#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <random>
#include <string>
#include <string_view>

#include "app/layer.h"
#include "engine/net/inner_server.h"

namespace driver {

using namespace app;

/// What a game's calls and downloads meet on their way, by the seed. On the virtual clock they would otherwise all end
/// within a frame. Everything goes through at once until something is set.
class CallNetwork {
public:
    struct Conditions {
        double UsualSeconds = 0;  ///< There and back, more or less. A slow route takes three times as long.
        double RareSeconds = 0;   ///< What one call in `CallsForOneRare` takes.
        double LostShare = 0;     ///< From 0 to 1. Half of these reach the server, and only the reply goes lost.
    };

    explicit CallNetwork(std::uint64_t seed) : _dice(seed) { Join(); }
    CallNetwork(const CallNetwork&) = delete;
    ~CallNetwork() { Http::SetNetwork({}); }

    void Set(const Conditions& conditions);
    /// Calls whose address contains `route` are answered with this from now on, as late as any other: with an HTTP
    /// status below 600, or else with a return code in the server's own envelope. 0 lets them through again.
    void Refuse(const std::string& route, int answer);
    bool IsRefused(std::string_view url) const { return RefusalOf(url).has_value(); }
    /// The server gets such calls as before, and its answers take so much longer.
    void Hold(const std::string& route, double seconds);

private:
    static constexpr int CallsForOneRare = 12;

    struct Journey {
        double SecondsThere;
        double SecondsBack;
        bool ArrivesThere;
        bool ArrivesBack;
    };

    void Join();
    Task<Http::Response> Carry(Http::Request request, Http::PassOn passOn, CancellationToken token);
    Journey Plan(const std::string& url);
    std::optional<Http::Response> RefusalOf(std::string_view url) const;
    double Between(double low, double high) { return std::uniform_real_distribution(low, high)(_dice); }

    std::mt19937_64 _dice;
    bool _isSet = false;
    Conditions _conditions;
    std::map<std::string, int> _refusals;
    std::map<std::string, double> _lateAnswers;  ///< By how many seconds.
};

}  // namespace driver
