#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string_view>
#include <utility>

namespace engine {

class Node;

/// An object is on one of 32 layers, by which cameras and physics choose objects.
namespace Layers {

constexpr int Count = 32;
constexpr int Default = 0;
constexpr int IgnoreRaycast = 2;
constexpr int UI = 5;

std::optional<int> Find(std::string_view name);
/// Empty for a layer without a name.
std::string_view NameOf(int layer);
/// A layer written in content, by name or by number.
int Read(const Node& node);

}  // namespace Layers

/// A static one of these gives the game's own layers their names.
class LayerNames {
public:
    LayerNames(std::initializer_list<std::pair<int, std::string_view>> names);
};

/// A set of layers. Content writes a layer, a list of them, `all`, or `{except: [...]}`.
struct LayerMask {
    static constexpr LayerMask All() { return {~0U}; }
    static constexpr LayerMask Of(std::initializer_list<int> layers) {
        LayerMask mask;
        for (const int layer : layers) mask.Bits |= 1U << layer;
        return mask;
    }

    constexpr bool Contains(int layer) const { return (Bits >> layer & 1U) != 0; }
    constexpr LayerMask operator|(LayerMask other) const { return {Bits | other.Bits}; }
    constexpr LayerMask operator&(LayerMask other) const { return {Bits & other.Bits}; }
    constexpr LayerMask operator~() const { return {~Bits}; }
    bool operator==(const LayerMask&) const = default;

    std::uint32_t Bits = 0;
};

void ReadContent(const Node& node, LayerMask& mask);

}  // namespace engine
