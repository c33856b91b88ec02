#pragma once

#include <string>
#include <string_view>

#include "common/layer.h"
#include "engine/core/date_time.h"
#include "engine/core/type_name.h"

namespace engine {
struct Color;
}

namespace common::TorvicExtensions {

/// A capital to each word and the rest in lower case; a word that is all capitals stays so.
std::string ToTitle(std::string_view text);
/// In lower case, with a capital at the start.
std::string ToUpperFirst(std::string_view text);
/// In lower case, with a capital at the start and after white space or punctuation.
std::string ToUpperAllFirst(std::string_view text);

/// As a whole word, in any case.
bool ContainsWord(std::string_view sentence, std::string_view word);
/// Nothing but white space.
bool IsEmpty(std::string_view text);

/// "#RRGGBBAA"
std::string ToHexFormat(const Color& color);

/// In UTC, by the device's clock.
inline bool IsToday(DateTime dateToCheck) {
    return dateToCheck.Date() == DateTime::UtcNow().Date();
}

}  // namespace common::TorvicExtensions

namespace common::Helper {

/// The object's own class, without its namespace.
template <class T>
std::string GetTypeName(const T& object) {
    return TypeName(typeid(object));
}

}  // namespace common::Helper

namespace common::StringCache {

constexpr int Count = 401;

/// The digits of a number from 0 to 400, made once. Any other throws `RangeError`.
const std::string& Number(int number);

}  // namespace common::StringCache
