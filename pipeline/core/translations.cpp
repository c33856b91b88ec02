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
    for (const auto& language : Content::KeysOfKind(EntryKind::Terms)) {
        const auto translated = TermsIn(language);
        const std::set<std::string> known(translated.begin(), translated.end());
        for (const auto& entry : Content::ReadEntries(Terms::English, EntryKind::Terms)) {
            const auto& texts = entry.Data.Items();
            for (std::size_t index = 0; index < texts.size(); index += 2) {
                const auto& term = texts[index].Text();
                faults.Catch(language, [&] {
                    if (!known.contains(term)) texts[index + 1].Fail(fmt::format("{} lacks '{}'", language, term));
                });
            }
        }
    }
}

}  // namespace pipeline
