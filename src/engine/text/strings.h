#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Operations on UTF-8 text. Lengths and positions count code points; each malformed sequence counts as one.
namespace engine::Strings {

enum class EmptyPieces { Keep, Drop };

inline bool Contains(std::string_view text, std::string_view part) {
    return text.find(part) != text.npos;
}
inline bool StartsWith(std::string_view text, std::string_view head) {
    return text.starts_with(head);
}
inline bool EndsWith(std::string_view text, std::string_view tail) {
    return text.ends_with(tail);
}

/// Replaces every occurrence. An empty `part` changes nothing.
std::string Replace(std::string_view text, std::string_view part, std::string_view replacement);

/// An empty text is one empty piece. An empty separator splits nothing.
std::vector<std::string> Split(std::string_view text, std::string_view separator,
                               EmptyPieces emptyPieces = EmptyPieces::Keep);

/// Joins a range of texts.
template <class Range>
std::string Join(std::string_view separator, const Range& pieces) {
    std::string result;
    std::string_view gap;
    for (const auto& piece : pieces) {
        result.append(gap).append(std::string_view(piece));
        gap = separator;
    }
    return result;
}

// These remove Unicode white space.
std::string Trim(std::string_view text);
std::string TrimStart(std::string_view text);
std::string TrimEnd(std::string_view text);
/// Empty, or only white space.
inline bool IsBlank(std::string_view text) {
    return TrimStart(text).empty();
}

std::string PadLeft(std::string_view text, int length, char filler = ' ');
std::string PadRight(std::string_view text, int length, char filler = ' ');

int Length(std::string_view text);
/// What there is of that range; a negative count takes the rest.
std::string Substring(std::string_view text, int first, int count = -1);

/// A malformed sequence becomes U+FFFD, in both directions.
std::u32string ToCodePoints(std::string_view text);
std::string FromCodePoints(std::u32string_view codePoints);
/// Removes the first from a text that is not empty.
char32_t TakeCodePoint(std::string_view& text);

// Casing follows Unicode and ignores the device's language.
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
/// Each word starts in upper case and goes on in lower case.
std::string ToTitleCase(std::string_view text);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);
bool ContainsIgnoringCase(std::string_view text, std::string_view part);

/// "Việt" becomes "Viet".
std::string RemoveDiacritics(std::string_view text);

}  // namespace engine::Strings
