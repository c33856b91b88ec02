/*
 * Gathers the constants, styles, templates and assets of a content pack into maps by name, turns
 * those maps back into entries, and finds a definition by name. Reading and writing both go
 * through one table that pairs the word for a kind with its map, so the two agree on the kinds.
 */
#include "pipeline/objects/library.h"

#include <fmt/core.h>

#include "engine/content/spelling.h"

namespace pipeline {
namespace {

constexpr std::pair<const char*, NamedNodes Library::*> LibraryShelves[] = {
    {"constant", &Library::Constants},
    {"style", &Library::Styles},
    {"template", &Library::Templates},
    {"asset", &Library::Assets},
};

}  // namespace

Library Library::From(const Pack& pack) {
    Library library;
    for (const auto& item : pack.Items()) {
        for (const auto& [kind, shelf] : LibraryShelves) {
            // An item of a kind that the table lacks is passed over unread, and a repeated key
            // keeps its later definition.
            if (item.Kind == kind) (library.*shelf)[item.Key] = pack.Read(item).Data;
        }
    }
    return library;
}

std::vector<ContentEntry> Library::ToEntries() const {
    std::vector<ContentEntry> entries;
    for (const auto& [kind, shelf] : LibraryShelves) {
        for (const auto& [key, definition] : this->*shelf) entries.push_back({key, kind, definition});
    }
    return entries;
}

const Node& LookUp(const NamedNodes& definitions, const Node& name, std::string_view what) {
    if (const auto found = definitions.find(name.Text()); found != definitions.end()) return found->second;

    std::vector<std::string_view> known;
    for (const auto& definition : definitions) known.push_back(definition.first);
    name.Fail(fmt::format("unknown {} '{}'{}", what, name.Text(), SpellingHint(name.Text(), known)));
}

}  // namespace pipeline
