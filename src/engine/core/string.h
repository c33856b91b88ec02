/*
 * Keeps a text together with a flag for its presence. While the flag is false the text is empty,
 * so reading, comparing and hashing can use the text alone.
 */
#pragma once

#include <compare>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <ostream>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

using Bytes = std::vector<std::uint8_t>;

/// The text of a record: UTF-8, and possibly null. Null reads, compares and hashes as ""; only `IsNull` and the stored
/// forms tell the two apart. Text that is never null is a `std::string`.
class String {
public:
    String() = default;
    String(std::nullptr_t) {}
    String(const char* text) : _text(text ? text : ""), _present(text != nullptr) {}
    String(std::string text) : _text(std::move(text)), _present(true) {}
    String(std::string_view text) : _text(text), _present(true) {}

    bool IsNull() const { return !_present; }
    bool IsNullOrEmpty() const { return _text.empty(); }

    const std::string& Str() const { return _text; }
    operator const std::string&() const { return _text; }
    operator std::string_view() const { return _text; }

    // Appending makes a null text present, even when the tail is empty.
    String& operator+=(std::string_view tail) {
        _text += tail;
        _present = true;
        return *this;
    }

    // Compares literals and views without building a `String`. A `nullptr` is kept out, since a
    // view made from it would read through a null pointer; it converts to `String` instead and so
    // equals any empty text.
    template <std::convertible_to<std::string_view> Other>
        requires(!std::same_as<Other, std::nullptr_t>)
    bool operator==(const Other& other) const {
        return _text == std::string_view(other);
    }
    bool operator==(const String& other) const { return _text == other._text; }
    std::strong_ordering operator<=>(const String& other) const { return _text <=> other._text; }

    // The sum is a `std::string`, so two nulls add up to "" and not to null.
    friend std::string operator+(const String& head, const String& tail) { return head._text + tail._text; }
    friend std::ostream& operator<<(std::ostream& stream, const String& text) { return stream << text._text; }

private:
    std::string _text;
    bool _present = false;
};

}  // namespace engine

// Must agree with `==`: null and "" are one key in a hashed container.
template <>
struct std::hash<engine::String> {
    std::size_t operator()(const engine::String& text) const noexcept { return std::hash<std::string>{}(text.Str()); }
};
