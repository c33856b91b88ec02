#include "data/rules/cars/car_names.h"

namespace data {

std::string Rules::AllowedCarName(std::string_view text) {
    constexpr std::string_view marks = "._-";
    constexpr std::string_view others = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    std::string name;
    for (const char character : text) {
        const bool isMark = !name.empty() && marks.find(character) != marks.npos;
        if (isMark || others.find(character) != others.npos) name += character;
    }
    return name;
}

}  // namespace data
