#pragma once

#include <string>
#include <utility>
#include <vector>

#include "common/console/command_line.h"
#include "data/records/match/start_up.h"
#include "standin/match_allocator.h"

namespace standin {

/// Stands for the process of a match server: it only tells the allocator that it listens, and that all players have
/// come.
class QuietMatch : public MatchProcess {
public:
    explicit QuietMatch(const std::vector<std::string>& records) {
        const auto allocator = ConsoleExtensions::GetFromCommandLineData<StartUp::AllocInfo>(records).First();
        const auto& key = allocator->AllocKey.Str();
        _allocator = _link.Connect("127.0.0.1", allocator->AllocPort, Bytes(key.begin(), key.end()));
        const auto tokens = ConsoleExtensions::GetFromCommandLineData<StartUp::SeatTokens>(records).First();
        for (const auto& seat : tokens->Seats) _missing.push_back(static_cast<std::uint8_t>(seat->NetworkId));
    }
    bool IsRunning() override {
        const bool isLinked = _allocator->State() == LinkState::Connected;
        for (const auto seat : isLinked ? std::exchange(_missing, {}) : Bytes())
            _allocator->Send(Bytes{seat}, Delivery::ReliableOrdered);
        return true;
    }

private:
    engine::Link _link;
    Shared<LinkPeer> _allocator;
    Bytes _missing;
};

}  // namespace standin
