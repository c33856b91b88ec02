#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace engine {

/// Which connection goes when a server has no room for another: the first of the address that has the most. So no
/// address keeps the others out. Takes the addresses of those that have not shown yet that they may stay, the oldest
/// first, and gives an index. There has to be one.
std::size_t WhoMakesWay(std::span<const std::uint32_t> addresses);

}  // namespace engine
