#pragma once

#include <string>
#include <string_view>
#include <unordered_set>

#include "data/layer.h"

namespace data {

/// The words that no player may show to others. Only a whole word between spaces counts, written just so.
class BannedWords {
public:
    /// The list's key in the content, from where a download may update it.
    static constexpr std::string_view ContentKey = "Assets/_Game/TextAsset/BannedWords/all.txt";

    BannedWords() = default;
    /// One word a line.
    explicit BannedWords(std::string_view list);

    bool IsIn(std::string_view text) const;
    /// The text with a star for each of their letters.
    std::string Censor(std::string_view text) const;

private:
    std::unordered_set<std::string> _words;
};

}  // namespace data
