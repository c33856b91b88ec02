/*
 * Searches C++ text for the terms it names and reports those that the mounted content lacks. This
 * is a text search and no parser: a regular expression finds the start of a call, and counting
 * brackets tells where its arguments end. CheckTermsInCode passes each literal found to
 * HasTermLike, which compares patterns with gaps to the English terms.
 */
#include "pipeline/core/code_terms.h"

#include <algorithm>
#include <regex>

#include <fmt/core.h>

#include "engine/content/terms.h"
#include "pipeline/core/translations.h"

namespace pipeline {
namespace {

/// Up to the bracket or brace before the first argument.
const std::regex lookUp(
    R"(\b(?:Terms::Get|GetI2|SetTerm|CapitalisedTerm|TextOfNumberedTerm|StartupText|(?:TermKey|Message) \w+)[({])");

/// "ui_map_{0}" has its gap filled in by the game, and "ui_map_" its end.
bool HasTermLike(const std::string& pattern) {
    if (Terms::Has(pattern)) return true;
    const bool isOpen = pattern.ends_with('_');
    if (pattern.find('{') == pattern.npos && !isOpen) return false;

    // Just the outermost braces matter: "ui_map_{0}_name" gives the start "ui_map_" and the end
    // "_name".
    const auto start = pattern.substr(0, pattern.find('{'));
    const auto end = isOpen ? "" : pattern.substr(pattern.rfind('}') + 1);
    return std::ranges::any_of(TermsIn(Terms::English), [&](const std::string& term) {
        // The gap must hold at least one character. Without the size test "ui_map_name" would pass
        // for "ui_map_{0}_name", with its start and end sharing an underscore.
        return term.size() > start.size() + end.size() && term.starts_with(start) && term.ends_with(end);
    });
}

}  // namespace

std::vector<CodeTerm> FindTermsInCode(std::string_view code) {
    std::vector<CodeTerm> terms;
    for (std::cregex_iterator call(code.data(), code.data() + code.size(), lookUp), none; call != none; ++call) {
        // Starts at 1 for the bracket that `lookUp` has matched. Literals in nested brackets are
        // found too, so one call can give several terms.
        int depth = 1;
        for (std::size_t at = call->position() + call->length(); depth > 0 && at < code.size(); ++at) {
            if (code[at] == '(' || code[at] == '{') ++depth;
            if (code[at] == ')' || code[at] == '}') --depth;
            if (code[at] != '"') continue;

            const auto end = code.find('"', at + 1);
            const auto line = std::ranges::count(code.substr(0, at), '\n') + 1;
            if (end > at + 1) terms.push_back({std::string(code.substr(at + 1, end - at - 1)), static_cast<int>(line)});
            // Going on from the closing quote keeps braces within the text, such as "{0}", out of
            // the depth.
            at = end;
        }
    }
    return terms;
}

void CheckTermsInCode(const SourceTree& code, Faults& faults) {
    for (const auto& name : code.Names()) {
        if (!name.ends_with(".cpp") && !name.ends_with(".h")) continue;

        const auto bytes = code.Read(name);
        for (const auto& term : FindTermsInCode({reinterpret_cast<const char*>(bytes.data()), bytes.size()})) {
            const auto place = fmt::format("{}:{}", code.Shown(name), term.Line);
            faults.Catch(place, [&] {
                if (!HasTermLike(term.Pattern))
                    throw ContentError(fmt::format("{}: unknown term '{}'", place, term.Pattern));
            });
        }
    }
}

}  // namespace pipeline
