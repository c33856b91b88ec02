/*
 * Keeps a set of words from a list and looks up each space-separated piece of a text in it, either
 * to report a match or to mask it.
 */
#include "data/rules/social/banned_words.h"

#include <algorithm>

#include "engine/text/strings.h"

namespace data {

BannedWords::BannedWords(std::string_view list) {
    for (const auto& line : Strings::Split(list, "\n")) {
        if (auto word = Strings::Trim(line); !word.empty()) _words.insert(std::move(word));
    }
}

bool BannedWords::IsIn(std::string_view text) const {
    return std::ranges::any_of(Strings::Split(text, " "), [&](const auto& word) { return _words.contains(word); });
}

std::string BannedWords::Censor(std::string_view text) const {
    auto words = Strings::Split(text, " ");
    for (auto& word : words) {
        // The whole piece must match, so a listed word with a comma attached stays readable.
        if (_words.contains(word)) word = std::string(Strings::Length(word), '*');
    }
    return Strings::Join(" ", words);
}

}  // namespace data
