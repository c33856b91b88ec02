/*
 * Builds an enum's description by pairing each name in a comma-separated list with the value at
 * the same position.
 */
#include "engine/core/describe.h"

namespace engine::detail {

EnumInfo MakeEnumInfo(std::string_view enumName, std::string_view names, const std::vector<std::int64_t>& values) {
    constexpr std::string_view separators = ", ";
    EnumInfo info{.Name = enumName};
    std::size_t end = 0;
    for (const auto value : values) {
        const auto first = names.find_first_not_of(separators, end);
        end = names.find_first_of(separators, first);
        // After the last name `end` is npos, and substr stops at the end of the text.
        info.Members.push_back({names.substr(first, end - first), value});
    }
    return info;
}

}  // namespace engine::detail
