/*
 * Checks a nickname against a single pattern, in which 1 to 12 inner characters between two outer
 * ones make 3 to 14.
 */
#include "data/rules/player/profile_texts.h"

#include "engine/text/regex.h"

namespace data::Rules {

bool IsNickname(std::string_view text) {
    // \z, unlike $, refuses a line break at the end.
    static const Regex pattern("^[a-zA-Z0-9][a-zA-Z0-9._-]{1,12}[a-zA-Z0-9]\\z");
    return pattern.IsMatch(text);
}

}  // namespace data::Rules
