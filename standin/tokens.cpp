#include "standin/tokens.h"

#include <random>

#include <fmt/core.h>

namespace standin {

std::string NewSecret() {
    std::random_device random;  // Not the game's generators, which a seed makes guessable.
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
}

std::string Tokens::Issue(Bearer bearer) {
    constexpr std::size_t MostOfDevice = 5;
    ForgetExpired();
    auto token = NewSecret();
    auto& own = _ofDevices[bearer.DeviceId];
    own.push_back(token);
    if (own.size() > MostOfDevice) {
        _issued.erase(own.front());
        own.pop_front();
    }
    _issued[token] = {std::move(bearer), DateTime::UtcNow().AddHours(LifeHours)};
    return token;
}

void Tokens::ForgetExpired() {
    const auto now = DateTime::UtcNow();
    if (now < _nextSweep) return;
    _nextSweep = now.AddHours(1);
    _newcomers.clear();
    std::erase_if(_issued, [&](const auto& entry) { return entry.second.Expires <= now; });
    for (auto& [device, tokens] : _ofDevices)
        std::erase_if(tokens, [&](const auto& token) { return !_issued.contains(token); });
    std::erase_if(_ofDevices, [](const auto& entry) { return entry.second.empty(); });
}

bool Tokens::AdmitsNewcomer(const std::string& address) {
    constexpr std::size_t MostNewcomers = 600;  // Many players may share an address.
    constexpr double InSeconds = 600;
    return _newcomers.try_emplace(address, MostNewcomers, InSeconds).first->second.Allows();
}

std::optional<Bearer> Tokens::Find(const std::string& token) const {
    const auto found = _issued.find(token);
    if (found == _issued.end() || found->second.Expires <= DateTime::UtcNow()) return std::nullopt;
    return found->second.To;
}

}  // namespace standin
