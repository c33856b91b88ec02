/*
 * Prints numbers by working on their decimal digits as text. FormatAnyNumber first tries the
 * format as a standard one, a letter with an optional precision; anything else goes to
 * ReadCustomLayout. Both ways mostly end in a NumberLayout, whose Print scales, rounds, groups and
 * joins the digits. Hexadecimal and the shortest form bypass it.
 */
#include "engine/text/number_format.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <optional>

#include <fmt/core.h>

#include "engine/text/format_token.h"
#include "engine/text/parse.h"

namespace engine::detail {

namespace {

/// A number as the digits that a person would write for it, so that 2.675 rounds up although its float lies below.
class DecimalDigits {
public:
    template <class Number>
    explicit DecimalDigits(Number value) : _negative(value < 0) {
        std::array<char, 400> buffer;  // The longest double, written out in full.
        char* end = nullptr;
        if constexpr (std::is_integral_v<Number>) {
            end = std::to_chars(buffer.begin(), buffer.end(), value).ptr;
        } else {
            // Without a precision, to_chars writes the shortest digits that read back as the same
            // value, so 0.1F gives "0.1" and not its exact binary expansion.
            end = std::to_chars(buffer.begin(), buffer.end(), value, std::chars_format::fixed).ptr;
        }
        _digits.assign(buffer.data() + (buffer[0] == '-' ? 1 : 0), end);
        // An integer has no point, so its point is set at the end, where the erase below removes
        // nothing. "12.5" becomes the digits "125" with the point at 2.
        _point = std::min(_digits.find('.'), _digits.size());
        _digits.erase(_point, 1);
    }

    void ToPercent() {
        // The zeros keep the moved point within the digits: 0.5 is "05" with the point at 1, then
        // "0500" with it at 3.
        _digits += "00";
        _point += 2;
    }

    /// Leaves exactly that many decimals; halves go away from zero.
    void Round(std::size_t decimals) {
        // To round 9.96 to one decimal, "996" is cut to "99", the 6 carries through both nines to
        // "00", and the 1 put in front gives "100" with the point at 2, which is 10.0.
        const auto kept = _point + decimals;
        bool carry = kept < _digits.size() && _digits[kept] >= '5';
        _digits.resize(kept, '0');
        for (auto digit = _digits.rbegin(); carry && digit != _digits.rend(); ++digit) {
            carry = *digit == '9';
            *digit = carry ? '0' : static_cast<char>(*digit + 1);
        }
        if (!carry) return;
        _digits.insert(0, 1, '1');
        ++_point;
    }

    /// A number that was rounded to zero has no sign.
    std::string Sign() const { return _negative && _digits.find_first_not_of('0') != _digits.npos ? "-" : ""; }

    std::string Whole(std::size_t leastDigits) const {
        auto whole = _digits.substr(0, _point);
        // Zero loses all its digits here, so it prints a "0" only if leastDigits asks for one.
        whole.erase(0, whole.find_first_not_of('0'));
        return std::string(leastDigits - std::min(leastDigits, whole.size()), '0') + whole;
    }

    std::string Fraction(std::size_t leastDigits) const {
        auto fraction = _digits.substr(_point);
        while (fraction.size() > leastDigits && fraction.back() == '0') fraction.pop_back();
        return fraction;
    }

private:
    bool _negative;
    std::string _digits;
    std::size_t _point = 0;
};

std::string WithPoint(const std::string& fraction) {
    return fraction.empty() ? "" : numberMarks.Decimals + fraction;
}

/// Every number format but hexadecimal comes down to this.
struct NumberLayout {
    std::string Prefix;
    std::string Suffix;
    std::size_t LeastWhole = 0;
    std::size_t LeastDecimals = 0;
    std::size_t MostDecimals = 0;
    bool Grouped = false;
    bool Percent = false;

    std::string Print(DecimalDigits number) const {
        // Scaling must come before rounding: 0.125 with no decimals is 13%, but rounded first it
        // would be 0%.
        if (Percent) number.ToPercent();
        number.Round(MostDecimals);

        auto whole = number.Whole(LeastWhole);
        // Going from right to left keeps the remaining positions valid: 1234567 gets its marks at
        // 4 and then at 1. The signed size lets short numbers skip the loop.
        for (auto gap = std::ssize(whole) - 3; Grouped && gap > 0; gap -= 3)
            whole.insert(gap, 1, numberMarks.Thousands);
        return number.Sign() + Prefix + whole + WithPoint(number.Fraction(LeastDecimals)) + Suffix;
    }
};

// Reads the format token by token. "#,##0.00" asks for grouping, at least one whole digit and
// exactly two decimals, so 1234.5 prints as "1,234.50".
NumberLayout ReadCustomLayout(std::string_view format) {
    NumberLayout layout;
    bool inNumber = false;
    bool afterPoint = false;
    for (const auto& [symbol, count, text] : TokenizeFormat(format, "0#.,%")) {
        auto& surroundings = inNumber ? layout.Suffix : layout.Prefix;
        if (symbol == '0' || symbol == '#') {
            // Text after the number has begun belongs to the suffix, and no digits may follow it.
            if (!layout.Suffix.empty()) ThrowBadFormat(format);
            inNumber = true;
            if (afterPoint) {
                layout.MostDecimals += count;
                // A zero makes the places before it required too: "#.#0" always prints two
                // decimals.
                if (symbol == '0') layout.LeastDecimals = layout.MostDecimals;
            } else if (symbol == '0' || layout.LeastWhole > 0) {
                // Once a zero has been seen, each later "#" before the point counts as a required
                // digit as well, so "0##" asks for three.
                layout.LeastWhole += count;
            }
        } else if (symbol == '.') {
            inNumber = afterPoint = true;
        } else if (symbol == ',') {
            layout.Grouped = true;
        } else if (symbol == '%') {
            layout.Percent = true;
            surroundings += '%';
        } else {
            surroundings += text;
        }
    }
    if (!inNumber) ThrowBadFormat(format);
    return layout;
}

/// A letter and up to two digits, such as "N0".
struct StandardFormat {
    char Letter;
    std::optional<std::uint32_t> Precision;
};

std::optional<StandardFormat> ReadStandardFormat(std::string_view format) {
    if (format.empty()) return StandardFormat{'G'};

    const bool isLetter = (format[0] >= 'a' && format[0] <= 'z') || (format[0] >= 'A' && format[0] <= 'Z');
    // No value means that the format is to be read as a custom one. Three characters at most keep
    // the precision below 100.
    if (!isLetter || format.size() > 3 || format.find_first_not_of("0123456789", 1) != format.npos) return std::nullopt;
    return StandardFormat{format[0], ParseNumber<std::uint32_t>(format.substr(1))};
}

template <class Number>
std::string ShortestText(Number value) {
    if constexpr (std::is_floating_point_v<Number>) {
        const Number size = std::abs(value);
        // Floating-point values outside this range get an exponent, such as "1E+15", instead of
        // long rows of zeros. Zero itself is left out of the test, or it would count as too small.
        if (size != 0 && (size < Number(1e-4) || size >= Number(1e15))) {
            std::array<char, 32> buffer;
            char* const end = std::to_chars(buffer.begin(), buffer.end(), value, std::chars_format::scientific).ptr;
            std::replace(buffer.data(), end, 'e', 'E');
            return {buffer.data(), end};
        }
    }
    const DecimalDigits number(value);
    return number.Sign() + number.Whole(1) + WithPoint(number.Fraction(0));
}

template <class Number>
std::string FormatAnyNumber(Number value, std::string_view format) {
    if constexpr (std::is_floating_point_v<Number>) {
        // These have no digits to lay out, so they return before the format is even looked at.
        if (std::isnan(value)) return "NaN";
        if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    }
    const auto standard = ReadStandardFormat(format);
    if (!standard) return ReadCustomLayout(format).Print(DecimalDigits(value));

    const auto isLetter = [&](std::string_view letters) { return letters.find(standard->Letter) != letters.npos; };
    // With a precision, these letters match nothing below and end in the throw.
    if (isLetter("GgRr") && !standard->Precision) return ShortestText(value);
    if (isLetter("FfNnPp")) {
        const auto decimals = standard->Precision.value_or(2);
        // "P1" prints 0.1234 as "12.3%": the layout multiplies by a hundred, and the sign comes
        // from the suffix.
        const NumberLayout layout{.Suffix = isLetter("Pp") ? "%" : "",
                                  .LeastWhole = 1,
                                  .LeastDecimals = decimals,
                                  .MostDecimals = decimals,
                                  .Grouped = !isLetter("Ff"),
                                  .Percent = isLetter("Pp")};
        return layout.Print(DecimalDigits(value));
    }
    // A floating-point value with one of these letters falls through to the throw.
    if constexpr (std::is_integral_v<Number>) {
        // At least one digit is asked for, so that "D0" still prints zero as "0".
        const auto digits = std::max(standard->Precision.value_or(1), 1U);
        if (isLetter("Dd")) return NumberLayout{.LeastWhole = digits}.Print(DecimalDigits(value));
        if (isLetter("X")) return fmt::format("{:0{}X}", value, digits);
        if (isLetter("x")) return fmt::format("{:0{}x}", value, digits);
    }
    ThrowBadFormat(format);
}

}  // namespace

std::string FormatNumber(std::int64_t value, std::string_view format) {
    return FormatAnyNumber(value, format);
}
std::string FormatNumber(std::uint64_t value, std::string_view format) {
    return FormatAnyNumber(value, format);
}
// A float keeps its own overload because its shortest digits differ from those of the same value
// as a double: 0.1F would become 0.10000000149011612.
std::string FormatNumber(float value, std::string_view format) {
    return FormatAnyNumber(value, format);
}
std::string FormatNumber(double value, std::string_view format) {
    return FormatAnyNumber(value, format);
}

}  // namespace engine::detail
