/*
 * Keeps one table of layer names, indexed by layer number, and uses it to read layers and masks
 * from content. Static `LayerNames` objects fill the table, and the lookups search it.
 */
#include "engine/scene/layers.h"

#include <algorithm>
#include <array>
#include <cctype>

#include <fmt/core.h>

#include "engine/core/node.h"

namespace engine {
namespace {

// Built on first use, so static `LayerNames` objects can register in whatever order they are
// initialised. The views do not own their text, so names must outlive the table, as literals do.
std::array<std::string_view, Layers::Count>& NamesOfLayers() {
    static std::array<std::string_view, Layers::Count> names;
    return names;
}

const LayerNames builtInLayers{
    {Layers::Default, "Default"}, {Layers::IgnoreRaycast, "IgnoreRaycast"}, {Layers::UI, "UI"}};

}  // namespace

LayerNames::LayerNames(std::initializer_list<std::pair<int, std::string_view>> names) {
    for (const auto& [layer, name] : names) NamesOfLayers().at(layer) = name;
}

std::optional<int> Layers::Find(std::string_view name) {
    const auto& names = NamesOfLayers();
    const auto found = std::ranges::find(names, name);
    // Unnamed layers hold empty views, so an empty name would otherwise match the first of them.
    if (name.empty() || found == names.end()) return std::nullopt;
    return static_cast<int>(found - names.begin());
}

std::string_view Layers::NameOf(int layer) {
    return layer >= 0 && layer < Count ? NamesOfLayers()[layer] : std::string_view();
}

int Layers::Read(const Node& node) {
    const auto& text = node.Text();
    const bool isNumber = !text.empty() && std::isdigit(static_cast<unsigned char>(text.front()));
    // An unknown name becomes 32, so the check below rejects it together with numbers that are too
    // large.
    const int layer = isNumber ? node.Int() : Find(text).value_or(Count);
    if (layer >= Count) node.Fail(fmt::format("there is no layer '{}'", text));
    return layer;
}

void ReadContent(const Node& node, LayerMask& mask) {
    if (node.IsMap()) {
        // `{except: [0, 2]}` first reads as bits 0 and 2, value 5, and inverting gives 0xFFFFFFFA.
        ReadContent(node.At("except"), mask);
        mask = ~mask;
    } else if (node.IsScalar()) {
        mask = node.Text() == "all" ? LayerMask::All() : LayerMask::Of({Layers::Read(node)});
    } else {
        mask = {};
        for (const auto& item : node.Items()) mask = mask | LayerMask::Of({Layers::Read(item)});
    }
}

}  // namespace engine
