#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/core/date_time.h"
#include "engine/core/described.h"

// Text for the player, from patterns that are known only at run time. The result is the same in every locale.
// docs/values.md lists the formats.

namespace engine {

/// A value that a pattern can print: a number, bool, enum, text, `DateTime` or `TimeSpan`.
class FormatArgument {
public:
    template <std::signed_integral T>
        requires(!std::same_as<T, char>)
    FormatArgument(T value) : _value(static_cast<std::int64_t>(value)) {}
    template <std::unsigned_integral T>
        requires(!std::same_as<T, char>)
    FormatArgument(T value) : _value(static_cast<std::uint64_t>(value)) {
        if constexpr (std::same_as<T, bool>) _value = std::string(value ? "True" : "False");
    }
    template <std::floating_point T>
    FormatArgument(T value) : _value(value) {}
    template <std::convertible_to<std::string_view> T>
    FormatArgument(const T& text) : _value(std::string(std::string_view(text))) {}
    template <class T>
        requires std::is_enum_v<T>
    FormatArgument(T value) : _value(static_cast<std::int64_t>(value)) {
        if constexpr (DescribedEnum<T>) _value = EnumName(value);
    }
    template <std::same_as<char> T>
    FormatArgument(T character) : _value(std::string(1, character)) {}
    FormatArgument(DateTime value) : _value(value) {}
    FormatArgument(TimeSpan value) : _value(value) {}

    std::string ToText(std::string_view format) const;

private:
    std::variant<std::int64_t, std::uint64_t, float, double, std::string, DateTime, TimeSpan> _value;
};

/// `ToText(1234, "N0")` is "1,234". With no format, a float has its shortest form, a bool is "True" or "False", and an
/// enum is its member's name. A format that does not suit the value throws `FormatError`.
inline std::string ToText(const FormatArgument& value, std::string_view format = {}) {
    return value.ToText(format);
}

/// `Format`, for a number of arguments that is known only at run time.
std::string FormatList(std::string_view pattern, std::span<const FormatArgument> arguments);

/// Fills in each `{index[,width][:format]}`; "{{" and "}}" are braces. A bad pattern, or an index without an argument,
/// throws `FormatError`.
template <class... Args>
std::string Format(std::string_view pattern, const Args&... arguments) {
    return FormatList(pattern, std::array<FormatArgument, sizeof...(Args)>{FormatArgument(arguments)...});
}

}  // namespace engine
