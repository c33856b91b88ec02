/*
 * Changes the case of texts, searches them, and turns colours and small numbers into text. Fixed
 * patterns and the number texts are built on first use and kept, while ContainsWord builds its
 * pattern on each call, since it depends on the word.
 */
#include "common/text/text_extensions.h"

#include <array>

#include "engine/core/errors.h"
#include "engine/math/color.h"
#include "engine/text/regex.h"
#include "engine/text/strings.h"

namespace common {

std::string TorvicExtensions::ToTitle(std::string_view text) {
    // Apostrophes and digits after the first letter belong to the word, so "don't" becomes "Don't"
    // and not "Don'T".
    static const Regex word(R"(\p{L}[\p{L}\p{M}\p{N}'’]*)");
    return word.Replace(text, [](const Regex::Groups& match) {
        return match[0] == Strings::ToUpper(match[0]) ? match[0] : ToUpperFirst(match[0]);
    });
}

std::string TorvicExtensions::ToUpperFirst(std::string_view text) {
    const auto lower = Strings::ToLower(text);
    return Strings::ToUpper(Strings::Substring(lower, 0, 1)) + Strings::Substring(lower, 1);
}

std::string TorvicExtensions::ToUpperAllFirst(std::string_view text) {
    // The match includes the separator before the letter, which upper case leaves alone:
    // "rock-n-roll" becomes "Rock-N-Roll".
    static const Regex wordStart(R"(((^\w)|(\s|\p{P})\w))");
    return wordStart.Replace(Strings::ToLower(text),
                             [](const Regex::Groups& match) { return Strings::ToUpper(match[0]); });
}

bool TorvicExtensions::ContainsWord(std::string_view sentence, std::string_view word) {
    // An empty word would leave a pattern that matches at any word boundary. Escaping makes a dot
    // in the word match only a dot.
    return !word.empty() && Regex("\\b" + Regex::Escape(word) + "\\b", Regex::Case::Ignored).IsMatch(sentence);
}

bool TorvicExtensions::IsEmpty(std::string_view text) {
    return Strings::IsBlank(text);
}

std::string TorvicExtensions::ToHexFormat(const Color& color) {
    return "#" + color.ToHexRgba();
}

const std::string& StringCache::Number(int number) {
    // The references that are handed out point into this static array, so they stay valid after
    // the call.
    static const auto texts = [] {
        std::array<std::string, Count> digits;
        for (int index = 0; index < Count; ++index) digits[index] = std::to_string(index);
        return digits;
    }();
    if (number < 0 || number >= Count) ThrowBadIndex(number, texts.size());
    return texts[number];
}

}  // namespace common
