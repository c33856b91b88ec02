/*
 * Searches and replaces in UTF-8 text with ICU's regular expressions. The constructor compiles the
 * pattern once, and copies of a `Regex` share the result, which is constant from then on. Each
 * search or replacement makes its own `Search`, which converts the text to ICU's UTF-16, steps
 * through the matches and converts the findings back. ICU reports errors through a status that
 * `Search` keeps for its whole life and checks after the calls that matter.
 */
#include "engine/text/regex.h"

#include <unicode/regex.h>

#include "engine/text/icu_text.h"

namespace engine {

struct Regex::Compiled {
    std::string Name;  ///< For error messages.
    std::unique_ptr<icu::RegexPattern> Pattern;
};

/// One pass over one text.
class Regex::Search {
public:
    Search(const Compiled& regex, std::string_view text)
        : _regex(regex), _text(detail::ToIcu(text)), _matcher(regex.Pattern->matcher(_text, _status)) {
        // On failure ICU gives no matcher, so this must come before the first use of it.
        Check();
        constexpr int stepLimit = 500;  // In ICU's units of 10,000 steps, so it does not depend on the machine.
        _matcher->setTimeLimit(stepLimit, _status);
    }

    std::optional<Groups> Next() {
        const bool found = _matcher->find(_status);
        // A search that hits the limit also reports no match. Without this check it would pass for
        // the end of the matches.
        Check();
        if (!found) return std::nullopt;

        Groups groups;
        // `groupCount` leaves out group 0, the whole match, hence `<=`.
        for (int index = 0; index <= _matcher->groupCount(); ++index) {
            groups.push_back(detail::FromIcu(_matcher->group(index, _status)));
        }
        return groups;
    }

    std::string ReplaceAll(std::string_view replacement) {
        icu::UnicodeString result;
        const auto expansion = detail::ToIcu(replacement);
        while (_matcher->find(_status)) _matcher->appendReplacement(result, expansion, _status);
        // `find` gives false once the status holds an error, so the loop ends and the error
        // surfaces here.
        Check();
        return detail::FromIcu(_matcher->appendTail(result));
    }

    std::string ReplaceAll(const std::function<std::string(const Groups&)>& replacementFor) {
        std::string result;
        // The end of the last match in UTF-16 units, which is why the pieces between are cut from
        // `_text` and not from the caller's UTF-8. With "1" matched in "a1b" it goes from 0 to 2,
        // leaving "b" for the tail.
        int copied = 0;
        while (const auto groups = Next()) {
            result += detail::FromIcu(_text.tempSubStringBetween(copied, _matcher->start(_status)));
            result += replacementFor(*groups);
            copied = _matcher->end(_status);
        }
        return result + detail::FromIcu(_text.tempSubString(copied));
    }

private:
    void Check() const { detail::CheckIcu(_status, _regex.Name); }

    const Compiled& _regex;
    UErrorCode _status = U_ZERO_ERROR;
    // The matcher refers to this text without copying it, and its creation uses the status too.
    // Both must stay declared before `_matcher`.
    icu::UnicodeString _text;
    std::unique_ptr<icu::RegexMatcher> _matcher;
};

Regex::Regex(std::string_view pattern, Case letterCase) {
    auto compiled = std::make_shared<Compiled>();
    compiled->Name = fmt::format("Regular expression \"{}\"", pattern);

    UErrorCode status = U_ZERO_ERROR;
    const std::uint32_t flags = letterCase == Case::Ignored ? UREGEX_CASE_INSENSITIVE : 0;
    compiled->Pattern.reset(icu::RegexPattern::compile(detail::ToIcu(pattern), flags, status));
    detail::CheckIcu(status, compiled->Name);
    _compiled = std::move(compiled);
}

std::string Regex::Escape(std::string_view text) {
    constexpr std::string_view special = R"(\^$.|?*+()[]{}-&#)";
    std::string pattern;
    // Going by bytes cannot split a character: the special ones are ASCII, and the bytes of longer
    // UTF-8 sequences are not. "a.b" becomes "a\.b".
    for (const char character : text) {
        if (special.find(character) != special.npos) pattern += '\\';
        pattern += character;
    }
    return pattern;
}

std::optional<Regex::Groups> Regex::Match(std::string_view text) const {
    return Search(*_compiled, text).Next();
}

std::vector<Regex::Groups> Regex::Matches(std::string_view text) const {
    std::vector<Groups> matches;
    Search search(*_compiled, text);
    while (auto groups = search.Next()) matches.push_back(std::move(*groups));
    return matches;
}

std::string Regex::Replace(std::string_view text, std::string_view replacement) const {
    return Search(*_compiled, text).ReplaceAll(replacement);
}

std::string Regex::Replace(std::string_view text,
                           const std::function<std::string(const Groups&)>& replacementFor) const {
    return Search(*_compiled, text).ReplaceAll(replacementFor);
}

}  // namespace engine
