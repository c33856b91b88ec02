/*
 * Works on UTF-8 text in two ways. Trimming, measuring and cutting walk the text with
 * `TakeCodePoint`, which decodes one code point and moves the start of the caller's view past it.
 * Casing and normalisation take a round trip through ICU's own string type. Splitting and
 * replacing compare plain bytes, which suits UTF-8, since no character's bytes occur inside
 * another's.
 */
#include "engine/text/strings.h"

#include <algorithm>
#include <array>

#include <unicode/locid.h>
#include <unicode/normalizer2.h>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include "engine/text/icu_text.h"

namespace engine::Strings {

namespace {

constexpr char32_t ReplacementCharacter = 0xFFFD;

// Stops early at the end of the text; a negative count skips nothing.
std::string_view SkipCodePoints(std::string_view text, int count) {
    for (; count > 0 && !text.empty(); --count) TakeCodePoint(text);
    return text;
}

// Takes the code point off the view even when the answer is no, so callers pass a copy and keep
// their own position.
bool TakeIsWhiteSpace(std::string_view& text) {
    return u_isUWhiteSpace(static_cast<UChar32>(TakeCodePoint(text)));
}

// Empty when the text is long enough already. Padding "Việt" to 5 adds one filler, as its four
// code points count and not its bytes.
std::string Padding(std::string_view text, int length, char filler) {
    return std::string(std::max(length, Length(text)) - Length(text), filler);
}

// Folding equates more than lower case does: "ß" becomes "ss", so "Straße" equals "STRASSE".
std::string FoldCase(std::string_view text) {
    return detail::FromIcu(detail::ToIcu(text).foldCase());
}

}  // namespace

std::string Replace(std::string_view text, std::string_view part, std::string_view replacement) {
    return Join(replacement, Split(text, part));
}

std::vector<std::string> Split(std::string_view text, std::string_view separator, EmptyPieces emptyPieces) {
    std::vector<std::string> pieces;
    while (true) {
        // An empty separator would be found at 0 again and again without using up any text, and
        // the loop would not end.
        const auto end = separator.empty() ? text.npos : text.find(separator);
        const auto piece = text.substr(0, end);
        // Comes before the test for the end, so that the last piece is kept too: "a," gives "a"
        // and an empty piece, or just "a" with `Drop`.
        if (!piece.empty() || emptyPieces == EmptyPieces::Keep) pieces.emplace_back(piece);
        if (end == text.npos) return pieces;
        text.remove_prefix(end + separator.size());
    }
}

std::string Trim(std::string_view text) {
    return TrimEnd(TrimStart(text));
}

std::string TrimStart(std::string_view text) {
    // `text` moves up only after a white space has been taken, so it stops in front of the first
    // other code point.
    for (auto rest = text; !rest.empty() && TakeIsWhiteSpace(rest);) text = rest;
    return std::string(text);
}

std::string TrimEnd(std::string_view text) {
    // The end of the last code point that is not white space: 4 bytes for " a b ". It stays 0 for
    // a blank text. Scanning from the front finds code point borders without decoding backwards.
    std::size_t kept = 0;
    for (auto rest = text; !rest.empty();) {
        if (!TakeIsWhiteSpace(rest)) kept = text.size() - rest.size();
    }
    return std::string(text.substr(0, kept));
}

std::string PadLeft(std::string_view text, int length, char filler) {
    return Padding(text, length, filler).append(text);
}

std::string PadRight(std::string_view text, int length, char filler) {
    return std::string(text) + Padding(text, length, filler);
}

int Length(std::string_view text) {
    int length = 0;
    for (; !text.empty(); ++length) TakeCodePoint(text);
    return length;
}

std::string Substring(std::string_view text, int first, int count) {
    text = SkipCodePoints(text, first);
    // What follows the wanted range is measured and cut off: for "Việt" from 1, two code points
    // leave "t" behind and give "iệ".
    if (count >= 0) text.remove_suffix(SkipCodePoints(text, count).size());
    return std::string(text);
}

char32_t TakeCodePoint(std::string_view& text) {
    const auto* const bytes = reinterpret_cast<const std::uint8_t*>(text.data());
    // One code point needs no more bytes than this, and the cap lets the size of a long text fit
    // an `int`.
    const int available = static_cast<int>(std::min<std::size_t>(text.size(), U8_MAX_LENGTH));
    int used = 0;
    UChar32 codePoint = 0;
    // A malformed sequence still uses up at least one byte, so the loops over a text come to an
    // end.
    U8_NEXT_OR_FFFD(bytes, used, available, codePoint);
    text.remove_prefix(used);
    return codePoint;
}

std::u32string ToCodePoints(std::string_view text) {
    std::u32string codePoints;
    while (!text.empty()) codePoints += TakeCodePoint(text);
    return codePoints;
}

std::string FromCodePoints(std::u32string_view codePoints) {
    std::string text;
    for (char32_t codePoint : codePoints) {
        // `U8_APPEND_UNSAFE` checks nothing, so surrogates and values beyond Unicode must be
        // replaced first.
        if (codePoint > UCHAR_MAX_VALUE || U_IS_SURROGATE(codePoint)) codePoint = ReplacementCharacter;
        std::array<std::uint8_t, U8_MAX_LENGTH> bytes{};
        int used = 0;
        U8_APPEND_UNSAFE(bytes, used, codePoint);
        text.append(bytes.begin(), bytes.begin() + used);
    }
    return text;
}

std::string ToUpper(std::string_view text) {
    // The root locale keeps "i" becoming "I" even on a device set to Turkish, whose own rule gives
    // a dotted capital.
    return detail::FromIcu(detail::ToIcu(text).toUpper(icu::Locale::getRoot()));
}

std::string ToLower(std::string_view text) {
    return detail::FromIcu(detail::ToIcu(text).toLower(icu::Locale::getRoot()));
}

std::string ToTitleCase(std::string_view text) {
    return detail::FromIcu(detail::ToIcu(text).toTitle(nullptr, icu::Locale::getRoot()));
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
    return FoldCase(a) == FoldCase(b);
}

bool ContainsIgnoringCase(std::string_view text, std::string_view part) {
    return Contains(FoldCase(text), FoldCase(part));
}

std::string RemoveDiacritics(std::string_view text) {
    UErrorCode status = U_ZERO_ERROR;
    const auto* const decomposer = icu::Normalizer2::getNFDInstance(status);
    const auto* const composer = icu::Normalizer2::getNFCInstance(status);
    detail::CheckIcu(status, "Unicode normalisation");

    // Decomposing parts a letter from its marks: "ệ" becomes "e" and two marks, which are then
    // erased. A letter without a decomposition, such as "đ", stays as it is.
    auto codePoints = ToCodePoints(detail::FromIcu(decomposer->normalize(detail::ToIcu(text), status)));
    std::erase_if(codePoints,
                  [](char32_t point) { return u_charType(static_cast<UChar32>(point)) == U_NON_SPACING_MARK; });
    // Composing again restores what was split but not erased, such as Korean syllables.
    return detail::FromIcu(composer->normalize(detail::ToIcu(FromCodePoints(codePoints)), status));
}

}  // namespace engine::Strings
