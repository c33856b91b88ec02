#include "engine/platform/uuid.h"

#include <optional>
#include <random>

#include <fmt/core.h>

#include "engine/core/global.h"
#include "engine/math/random.h"

namespace engine::Uuid {

namespace {

/// Apart from the game's generator, so that making an id never changes a race.
struct UuidSource {
    std::uint32_t Next() { return Seeded ? static_cast<std::uint32_t>(Seeded->NextBits()) : System(); }

    std::optional<RandomGenerator> Seeded;
    std::random_device System;
};

}  // namespace

std::string New() {
    auto& source = Global<UuidSource>();
    const std::uint32_t words[] = {source.Next(), source.Next(), source.Next(), source.Next()};
    return fmt::format("{:08x}-{:04x}-4{:03x}-{:04x}-{:04x}{:08x}", words[0], words[1] >> 16, words[1] & 0xFFF,
                       0x8000 | words[2] >> 18, words[2] & 0xFFFF, words[3]);
}

void Seed(std::uint64_t seed) {
    Global<UuidSource>().Seeded.emplace(seed);
}

}  // namespace engine::Uuid
