/*
 * Holds the texts of every mounted language against the English ones. Each language's terms go
 * into a set, each English term is looked up in it, and where the term is known the gaps of the
 * two texts are compared. A fault is placed at the English text, under the name of the language
 * that differs.
 */
#include "pipeline/core/translations.h"

#include <set>

#include <fmt/core.h>

#include "engine/content/content.h"
#include "engine/content/pack.h"
#include "engine/content/terms.h"

namespace pipeline {
namespace {

/// The numbers of what the game fills into a text, such as 0 of "Level {0}".
std::set<char> GapsIn(std::string_view text) {
    // A set, so order and repeats do not count: "{1} of {0}, {0}" and "{0}/{1}" both give 0 and 1.
    std::set<char> gaps;
    for (auto at = text.find('{'); at != std::string_view::npos; at = text.find('{', at + 1))
        if (at + 1 < text.size() && text[at + 1] >= '0' && text[at + 1] <= '9') gaps.insert(text[at + 1]);
    return gaps;
}

}  // namespace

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
                // Caught term by term, so that one fault does not hide the next. A missing term
                // fails first and leaves the lambda, so its gaps are not compared.
                faults.Catch(language, [&] {
                    if (!known.contains(term)) texts[index + 1].Fail(fmt::format("{} lacks '{}'", language, term));
                    if (GapsIn(Terms::Get(term, language)) != GapsIn(texts[index + 1].Text()))
                        texts[index + 1].Fail(fmt::format("{} has other gaps in '{}'", language, term));
                });
            }
        }
    }
}

}  // namespace pipeline
