#include "common/text/text_extensions.h"

#include "engine/text/regex.h"
#include "engine/text/strings.h"

namespace common::TorvicExtensions {

std::string ToUpperAllFirst(std::string_view text) {
    static const Regex wordStart(R"((?:^|(?<=[\s\p{P}]))\w)");
    return wordStart.Replace(Strings::ToLower(text),
                             [](const Regex::Groups& match) { return Strings::ToUpper(match[0]); });
}

}  // namespace common::TorvicExtensions
