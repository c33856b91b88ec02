#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// What `ToText` does with numbers.

namespace engine {

/// What stands between a number's thousands, and before its decimals.
struct NumberMarks {
    char Thousands = ',';
    char Decimals = '.';
};

/// `Terms` sets those of the player's language, for the main thread alone: no other writes what a player reads.
inline constinit thread_local NumberMarks numberMarks;

namespace detail {

std::string FormatNumber(std::int64_t value, std::string_view format);
std::string FormatNumber(std::uint64_t value, std::string_view format);
std::string FormatNumber(float value, std::string_view format);
std::string FormatNumber(double value, std::string_view format);

}  // namespace detail
}  // namespace engine
