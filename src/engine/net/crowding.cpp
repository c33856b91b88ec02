/*
 * Counts the entries of each address and picks the oldest entry of the most frequent one.
 */
#include "engine/net/crowding.h"

#include <algorithm>
#include <map>

namespace engine {

std::size_t WhoMakesWay(std::span<const std::uint32_t> addresses) {
    std::map<std::uint32_t, int> counts;
    for (const auto address : addresses) ++counts[address];
    const auto hasMore = [&](std::uint32_t one, std::uint32_t other) { return counts.at(one) < counts.at(other); };
    // `max_element` gives the first of equals, so 5, 7, 7, 5 yields index 0.
    return static_cast<std::size_t>(std::ranges::max_element(addresses, hasMore) - addresses.begin());
}

}  // namespace engine
