#pragma once

#include <string>
#include <string_view>

#include "engine/core/event.h"

namespace engine {

class Node;

/// The texts that a player reads, by term and language, from the mounted content.
namespace Terms {

/// The language at the start, and the one whose text stands in for a missing translation.
inline constexpr std::string_view English = "English";

const std::string& Language();
/// Any name will do: a language without terms reads as English.
void SetLanguage(std::string language);

/// Raised after the language has changed.
Event<>& OnLanguageChanged();

/// Empty for a term that is missing.
std::string Get(std::string_view term);
std::string Get(std::string_view term, std::string_view language);

/// Whether the term has an English text.
bool Has(std::string_view term);

}  // namespace Terms

/// A field that names a term. The content check fails on one that has no English text; an empty one names none.
struct TermKey {
    explicit operator bool() const { return !Key.empty(); }
    bool operator==(const TermKey&) const = default;

    /// In the current language.
    std::string Text() const { return Terms::Get(Key); }

    std::string Key;
};

void ReadContent(const Node& node, TermKey& term);

}  // namespace engine
