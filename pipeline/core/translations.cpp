#include "pipeline/core/translations.h"

#include <set>

#include <fmt/core.h>

#include "engine/content/content.h"
#include "engine/content/pack.h"
#include "engine/content/terms.h"

namespace pipeline {

std::vector<std::string> TermsIn(std::string_view language) {
    std::vector<std::string> terms;
    for (const auto& entry : Content::ReadEntries(language, EntryKind::Terms)) {
        const auto& texts = entry.Data.Items();  // Each term before its text.
        for (std::size_t index = 0; index < texts.size(); index += 2) terms.push_back(texts[index].Text());
    }
    return terms;
}

void CheckTranslations(Faults& faults) {
    const auto terms = TermsIn(Terms::English);
    for (const auto& language : Content::KeysOfKind(EntryKind::Terms)) {
        const auto translated = TermsIn(language);
        const std::set<std::string> known(translated.begin(), translated.end());
        for (const auto& term : terms) {
            faults.Catch(language, [&] {
                if (!known.contains(term)) throw ContentError(fmt::format("{}: no text for '{}'", language, term));
            });
        }
    }
}

}  // namespace pipeline
