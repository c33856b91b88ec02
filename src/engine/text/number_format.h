#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// What `ToText` does with numbers.

namespace engine::detail {

std::string FormatNumber(std::int64_t value, std::string_view format);
std::string FormatNumber(std::uint64_t value, std::string_view format);
std::string FormatNumber(float value, std::string_view format);
std::string FormatNumber(double value, std::string_view format);

}  // namespace engine::detail
