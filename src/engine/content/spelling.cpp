/*
 * Ends an error about an unknown name with the closest known one, measured in edits without regard
 * to case, or with a short list of the choices.
 */
#include "engine/content/spelling.h"

#include <algorithm>
#include <cctype>
#include <numeric>
#include <vector>

#include <fmt/format.h>

namespace engine {
namespace {

constexpr std::size_t MostChoicesListed = 16;
constexpr std::size_t LongestNameCompared = 200;

std::size_t EditDistance(std::string_view a, std::string_view b) {
    const auto lower = [](unsigned char letter) { return std::tolower(letter); };
    // `row[n]` is the cost of turning the letters of `a` read so far into the first n letters of
    // `b`. One row is enough, because `diagonal` keeps the previous row's value from the column
    // before.
    std::vector<std::size_t> row(b.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (const char letter : a) {
        std::size_t diagonal = row[0]++;
        for (std::size_t column = 1; column < row.size(); ++column) {
            const std::size_t replaced = diagonal + (lower(letter) == lower(b[column - 1]) ? 0 : 1);
            diagonal = row[column];
            row[column] = std::min({replaced, diagonal + 1, row[column - 1] + 1});
        }
    }
    return row.back();
}

}  // namespace

std::string SpellingHint(std::string_view unknown, std::span<const std::string_view> known) {
    if (known.empty() || unknown.size() > LongestNameCompared) return {};

    const auto distanceTo = [&](std::string_view name) { return EditDistance(unknown, name); };
    const std::string_view nearest = std::ranges::min(known, {}, distanceTo);
    // The tolerance grows with the name: 3 letters allow 1 edit, 8 letters allow 3.
    if (distanceTo(nearest) <= 1 + unknown.size() / 4) return fmt::format("; did you mean '{}'?", nearest);
    return known.size() <= MostChoicesListed ? fmt::format(" (there are: {})", fmt::join(known, ", ")) : "";
}

}  // namespace engine
