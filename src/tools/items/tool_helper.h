#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/core/class_info.h"
#include "race/basics/ability.h"
#include "tools/layer.h"

/// The hot keys of the items.
namespace tools::IngameTestItemTool::ToolHelper {

// They stand for the modifiers in a hot key's text.
constexpr char ControlKey = '&';
constexpr char AltKey = '%';
constexpr char ShiftKey = '#';

struct HotKey {
    char Key = 0;  ///< In lower case.
    bool IsControl = false;
    bool IsAlt = false;
    bool IsShift = false;

    auto operator<=>(const HotKey&) const = default;
};

/// The first character is the key. The modifiers may stand anywhere.
HotKey ToHotKey(std::string_view text);
std::string ToString(const HotKey& hotKey);

/// Which key gives which item.
std::map<HotKey, Ability::Identity> UpdateHotKey();

/// Whether the code is that of a character that can be printed.
constexpr bool IsLoadKey(int keyCode) {
    return keyCode >= ' ' && keyCode <= '~';
}
constexpr char ToChar(int keyCode) {
    return static_cast<char>(keyCode);
}

/// A described method of a class, by their names; null when either is unknown.
const MethodInfo* GetMethodOnAssembly(std::string_view classType, std::string_view methodName);

}  // namespace tools::IngameTestItemTool::ToolHelper
