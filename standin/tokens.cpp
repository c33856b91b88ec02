#include "standin/tokens.h"

#include <random>

#include <fmt/core.h>

namespace standin {

std::string NewSecret() {
    std::random_device random;  // Not the game's generators, which a seed makes guessable.
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
}

std::string Tokens::Issue(Bearer bearer) {
    const auto now = DateTime::UtcNow();
    std::erase_if(_issued, [&](const auto& entry) { return entry.second.Expires <= now; });

    auto token = NewSecret();
    _issued[token] = {std::move(bearer), now.AddHours(LifeHours)};
    return token;
}

std::optional<Bearer> Tokens::Find(const std::string& token) const {
    const auto found = _issued.find(token);
    if (found == _issued.end() || found->second.Expires <= DateTime::UtcNow()) return std::nullopt;
    return found->second.To;
}

}  // namespace standin
