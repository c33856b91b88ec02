/*
 * Lists override files that seem to have no effect. A file's key is its path without the last
 * extension. The file counts as idle when the mounted content has no second entry under that key,
 * and the key appears neither in the sources nor in the code. The content must be mounted
 * beforehand, or no replacement is seen.
 */
#include "pipeline/core/idle_files.h"

#include <algorithm>

#include "engine/content/content.h"
#include "engine/content/pack.h"
#include "engine/text/strings.h"
#include "pipeline/core/compiler.h"

namespace pipeline {
namespace {

bool HasText(const SourceTree& tree, const std::string& text) {
    return std::ranges::any_of(tree.Names(), [&](const std::string& name) {
        if (!name.ends_with(".yaml") && !name.ends_with(".cpp") && !name.ends_with(".h")) return false;
        // The raw text is searched without parsing, so a key that stands only in a comment counts
        // as well.
        const Bytes bytes = tree.Read(name);
        return Strings::Contains({reinterpret_cast<const char*>(bytes.data()), bytes.size()}, text);
    });
}

bool ReplacesAnother(const std::string& key) {
    constexpr const char* kinds[] = {EntryKind::Texture, EntryKind::Model, EntryKind::Sound, EntryKind::Font,
                                     EntryKind::Raw};
    // A single entry of a kind replaces nothing; it takes two under the same key and kind.
    return std::ranges::any_of(kinds, [&](const char* kind) { return Content::ReadEntries(key, kind).size() > 1; });
}

}  // namespace

std::vector<std::string> FindIdleFiles(const SourceTree& sources, const SourceTree& code) {
    std::vector<std::string> idle;
    for (const auto& name : sources.Names()) {
        const Compiler* const compiler = CompilerRegistration::For(name);
        if (!compiler || !compiler->Overrides || name.ends_with(".yaml")) continue;

        const auto key = name.substr(0, name.rfind('.'));
        // The text searches come last, as each may read every source or code file before it gives
        // up.
        if (!ReplacesAnother(key) && !HasText(sources, key) && !HasText(code, key)) idle.push_back(sources.Shown(name));
    }
    return idle;
}

}  // namespace pipeline
