#include "spare/common/text/format_rank.h"

#include <regex>

namespace common {

std::string FormatRank(std::string_view rank) {
    static const std::regex seam("([a-z])([A-Z0-9])");
    return std::regex_replace(std::string(rank), seam, "$1 $2");
}

}  // namespace common
