#include "engine/render/draw_list.h"

#include <algorithm>

namespace engine {

namespace {

/// Enough for most effects, which would otherwise grow their list over many frames.
constexpr std::size_t FirstListQuads = 64;

}  // namespace

void DrawList::Clear() {
    _vertices.clear();
    _indices.clear();
    _batches.clear();
}

std::span<DrawVertex> DrawList::Add(const DrawState& state, std::span<const DrawVertex> vertices,
                                    std::span<const std::uint32_t> indices) {
    if (indices.empty()) return {};
    if (const auto highest = std::ranges::max(indices); highest >= vertices.size()) {
        ThrowBadIndex(highest, vertices.size());
    }

    _vertices.reserve(4 * FirstListQuads);
    _indices.reserve(6 * FirstListQuads);
    if (_batches.empty() || _batches.back().State != state) {
        _batches.push_back({.State = state, .FirstIndex = static_cast<std::uint32_t>(_indices.size())});
    }
    _batches.back().IndexCount += indices.size();

    const auto first = static_cast<std::uint32_t>(_vertices.size());
    _vertices.insert(_vertices.end(), vertices.begin(), vertices.end());
    for (const auto index : indices) _indices.push_back(first + index);
    return std::span(_vertices).subspan(first);
}

std::span<DrawVertex> DrawList::AddQuad(const DrawState& state, std::span<const DrawVertex, 4> corners) {
    static constexpr std::uint32_t indices[]{0, 1, 2, 0, 2, 3};
    return Add(state, corners, indices);
}

}  // namespace engine
