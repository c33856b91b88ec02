#include "tools/items/tool_helper.h"

#include <cctype>
#include <utility>

#include "engine/core/errors.h"

namespace tools::IngameTestItemTool {

ToolHelper::HotKey ToolHelper::ToHotKey(std::string_view text) {
    const auto has = [text](char modifier) { return text.find(modifier) != std::string_view::npos; };
    const auto key = text.empty() ? '\0' : static_cast<char>(std::tolower(static_cast<unsigned char>(text.front())));
    return {key, has(ControlKey), has(AltKey), has(ShiftKey)};
}

std::string ToolHelper::ToString(const HotKey& hotKey) {
    std::string text(1, hotKey.Key);
    if (hotKey.IsControl) text += ControlKey;
    if (hotKey.IsAlt) text += AltKey;
    if (hotKey.IsShift) text += ShiftKey;
    return text;
}

std::map<ToolHelper::HotKey, Ability::Identity> ToolHelper::UpdateHotKey() {
    using enum Ability::Identity;
    constexpr std::pair<const char*, Ability::Identity> defaults[] = {
        {"1", Blink}, {"2", Shield},     {"3", Rocket}, {"4", Shockwave}, {"5", Bazooka}, {"6", Spike},  {"7", Oil},
        {"8", Storm}, {"9", StealNitro}, {"0", Vacuum}, {"-", Radar},     {"=", Magnet},  {"`", Random},
    };
    std::map<HotKey, Ability::Identity> items;
    for (const auto& [key, item] : defaults) {
        if (!items.emplace(ToHotKey(key), item).second) throw KeyError(fmt::format("Two items have the key {}", key));
    }
    return items;
}

const MethodInfo* ToolHelper::GetMethodOnAssembly(std::string_view classType, std::string_view methodName) {
    const auto* const found = ClassInfo::Find(classType);
    return found ? found->FindMethod(methodName) : nullptr;
}

}  // namespace tools::IngameTestItemTool
