#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A regular expression in ICU's syntax, over UTF-8: `\w`, `\b` and `\p{P}` know all of Unicode. Copies are cheap. A
/// bad pattern throws `FormatError`, and so does a search that backtracks beyond reason.
class Regex {
public:
    enum class Case { Sensitive, Ignored };

    /// The whole match, then each group; one that took no part is empty.
    using Groups = std::vector<std::string>;

    explicit Regex(std::string_view pattern, Case letterCase = Case::Sensitive);

    /// A pattern that matches exactly this text.
    static std::string Escape(std::string_view text);

    /// Whether it matches anywhere in the text.
    bool IsMatch(std::string_view text) const { return Match(text).has_value(); }
    std::optional<Groups> Match(std::string_view text) const;
    std::vector<Groups> Matches(std::string_view text) const;

    /// Replaces every match. "$1" in the replacement is the first group, and "\\$" is a dollar sign.
    std::string Replace(std::string_view text, std::string_view replacement) const;
    /// Replaces every match with what the function returns, as it stands.
    std::string Replace(std::string_view text, const std::function<std::string(const Groups&)>& replacementFor) const;

private:
    struct Compiled;
    class Search;

    std::shared_ptr<const Compiled> _compiled;
};

}  // namespace engine
