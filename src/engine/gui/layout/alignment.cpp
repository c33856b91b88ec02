#include "engine/gui/layout/alignment.h"

#include <algorithm>
#include <array>
#include <string_view>

#include <fmt/format.h>

#include "engine/core/node.h"

namespace engine {

Vector2 AlignmentPoint(Alignment alignment) {
    const int column = static_cast<int>(alignment) % 3;
    const int row = static_cast<int>(alignment) / 3;
    return Vector2(column, 2 - row) / 2.0f;
}

void ReadContent(const Node& node, Alignment& alignment) {
    static constexpr std::array<std::string_view, 9> names{
        "top-left", "top", "top-right", "left", "center", "right", "bottom-left", "bottom", "bottom-right"};
    const auto found = std::ranges::find(names, node.Text());
    if (found == names.end()) node.Fail(fmt::format("expected one of {}", fmt::join(names, ", ")));
    alignment = static_cast<Alignment>(found - names.begin());
}

void ReadContent(const Node& node, Insets& insets) {
    if (node.IsScalar()) {
        insets = {node.Float(), node.Float(), node.Float(), node.Float()};
        return;
    }
    if (node.IsList()) {
        const auto& items = node.Items();
        if (items.size() != 2 && items.size() != 4) node.Fail("expected 1, 2 or 4 distances");
        insets = {items[0].Float(), items[1].Float(), items[2 % items.size()].Float(), items[3 % items.size()].Float()};
        return;
    }

    static constexpr std::array<std::string_view, 4> names{"left", "top", "right", "bottom"};
    std::array<float, 4> sides{};
    for (const Node& side : node.Members()) {
        const auto found = std::ranges::find(names, side.Key());
        if (found == names.end()) side.Fail("expected left, top, right or bottom");
        sides.at(found - names.begin()) = side.Float();
    }
    insets = {sides[0], sides[1], sides[2], sides[3]};
}

}  // namespace engine
