#pragma once

#include <string_view>

#include <fmt/core.h>

#include "data/records/player/player_data.h"
#include "engine/math/random.h"
#include "engine/text/checksum.h"

namespace data::Rules {

/// While this lives, chance goes by the account and by how often it has drawn. So what a device may draw offline comes
/// out alike on all devices of the account, and nobody can draw on several and keep the best.
class OwnChance {
public:
    /// `count` has to be the same on all devices, and another one at the next draw of that kind.
    OwnChance(const PlayerData& player, std::string_view draw, int count) : _usual(Random::Generator()) {
        Random::Seed(Checksum(fmt::format("{} {} {}", player.AccountId.Str(), draw, count)));
    }
    OwnChance(const OwnChance&) = delete;
    ~OwnChance() { Random::Generator() = _usual; }

private:
    RandomGenerator _usual;
};

}  // namespace data::Rules
