#pragma once

#include <cstdint>
#include <string>

namespace engine::Uuid {

/// A random (version 4) UUID in lower case, with hyphens. Main thread only.
std::string New();

/// Makes the UUIDs from now on repeatable, and so guessable: for the driver and tests only.
void Seed(std::uint64_t seed);

}  // namespace engine::Uuid
