#pragma once

#include <string>
#include <string_view>

#include "engine/core/scratch.h"

namespace engine::detail {

/// One piece of a custom number or time format: a run of one symbol, such as "yyyy", or text that is copied.
struct FormatToken {
    char Symbol = 0;  ///< 0 for text.
    int Count = 0;
    std::string Text;
};

/// Whatever is not among `symbols`, follows a backslash or stands in quotes is text.
Scratch<FormatToken> TokenizeFormat(std::string_view format, std::string_view symbols);

[[noreturn]] void ThrowBadFormat(std::string_view format);

}  // namespace engine::detail
