/*
 * Collects the triangles of a graphic in runs, each with one pair of textures, and copies them
 * into draw lists. UseTextures opens a run where the pair changes, and what is added goes to the
 * last run, with indices that count from that run's first vertex. Clipping cuts triangles against
 * half-planes and adds the remains as polygons. AppendTo hands over the runs in order, so later
 * shapes stay on top.
 */
#include "engine/gui/graphics/gui_mesh.h"

#include <glm/common.hpp>

#include "engine/core/scratch.h"
#include "engine/math/rotation.h"

namespace engine {

namespace {

// Mixes every attribute by the same share, so a cut triangle looks like a part of the whole one.
DrawVertex MixVertices(const DrawVertex& from, const DrawVertex& to, float t) {
    return {Lerp(from.Position, to.Position, t), Lerp(from.Uv, to.Uv, t),
            Lerp(from.Tint.ToColor(), to.Tint.ToColor(), t), from.Extra + (to.Extra - from.Extra) * t};
}

// Walks round the polygon, keeping the corners on the inner side and adding a vertex where a side
// crosses the edge. Since `kept` is cleared first, it must not be `polygon` itself.
void ClipPolygon(const std::vector<DrawVertex>& polygon, Vector3 edge, std::vector<DrawVertex>& kept) {
    const auto depthOf = [&](const DrawVertex& vertex) {
        return Dot(Vector2(edge), Vector2(vertex.Position)) + edge.z;
    };
    kept.clear();
    for (std::size_t index = 0; index < polygon.size(); ++index) {
        const DrawVertex& from = polygon[index];
        const DrawVertex& to = polygon[(index + 1) % polygon.size()];
        const float fromDepth = depthOf(from);
        const float toDepth = depthOf(to);
        if (fromDepth >= 0) kept.push_back(from);
        // From depth 3 to depth -1 the crossing lies at 3 / 4 of the way. A corner exactly on the
        // edge makes the product 0, so it is kept once and not doubled.
        if (fromDepth * toDepth < 0) kept.push_back(MixVertices(from, to, fromDepth / (fromDepth - toDepth)));
    }
}

std::uint8_t ScaleChannel(std::uint8_t value, std::uint8_t factor) {
    // Adding 127 rounds to the nearest: 128 times 128 gives 16511 / 255 = 64. A factor of 255
    // leaves the value unchanged. The sum is computed as an int, so it does not overflow.
    return static_cast<std::uint8_t>((value * factor + 127) / 255);
}

}  // namespace

GuiQuad MakeQuad(const Rect& area, const Rect& uv, Color color, Vector4 extra) {
    const PackedColor tint(color);
    const auto corner = [&](Vector2 at) {
        return DrawVertex{Vector3(area.PointAt(at), 0), uv.PointAt(at), tint, extra};
    };
    // In order round the edge, as AddPolygon needs for its fan.
    return {corner({0, 0}), corner({0, 1}), corner({1, 1}), corner({1, 0})};
}

void GuiMesh::Clear() {
    _vertices.clear();
    _indices.clear();
    _runs.clear();
}

void GuiMesh::UseTextures(Weak<Texture> main, Weak<Texture> glyphs) {
    // Only the last run is compared: textures A, B, A make three runs, which keeps the drawing
    // order.
    if (!_runs.empty() && _runs.back().Main == main && _runs.back().Glyphs == glyphs) return;
    _runs.push_back({main, glyphs, _vertices.size(), _indices.size()});
}

std::uint32_t GuiMesh::NextIndex() {
    // Vertices need a run to belong to, so a mesh without one gets a run without textures.
    if (_runs.empty()) UseTextures(nullptr);
    return static_cast<std::uint32_t>(_vertices.size() - _runs.back().FirstVertex);
}

void GuiMesh::Add(std::span<const DrawVertex> vertices, std::span<const std::uint32_t> indices) {
    // Taken before the vertices are inserted, since it depends on their number.
    const std::uint32_t first = NextIndex();
    _vertices.insert(_vertices.end(), vertices.begin(), vertices.end());
    for (const std::uint32_t index : indices) _indices.push_back(first + index);
}

void GuiMesh::AddPolygon(std::span<const DrawVertex> corners) {
    if (corners.size() < 3) return;

    const std::uint32_t first = NextIndex();
    _vertices.insert(_vertices.end(), corners.begin(), corners.end());
    // A fan from the first corner: five corners give 0 1 2, 0 2 3 and 0 3 4. This covers the shape
    // only if it is convex.
    for (std::uint32_t corner = 2; corner < corners.size(); ++corner) {
        _indices.insert(_indices.end(), {first, first + corner - 1, first + corner});
    }
}

// `source` must be another mesh, because adding can reallocate the vectors that its spans point
// into.
void GuiMesh::AddClipped(const GuiMesh& source, std::span<const Vector3> edges) {
    Scratch<DrawVertex> polygon;
    Scratch<DrawVertex> kept;
    for (std::size_t run = 0; run < source._runs.size(); ++run) {
        UseTextures(source._runs[run].Main, source._runs[run].Glyphs);
        const auto vertices = source.VerticesOf(run);
        const auto indices = source.IndicesOf(run);
        for (std::size_t first = 0; first + 2 < indices.size(); first += 3) {
            polygon.assign({vertices[indices[first]], vertices[indices[first + 1]], vertices[indices[first + 2]]});
            // Each edge cuts what the one before has left, so the result lies inside all of them.
            // If fewer than three corners remain, AddPolygon drops them.
            for (const Vector3& edge : edges) {
                ClipPolygon(polygon, edge, kept);
                polygon.swap(kept);
            }
            AddPolygon(polygon);
        }
    }
}

Rect GuiMesh::CalculateBounds() const {
    if (_vertices.empty()) return {};

    Vector2 min(_vertices.front().Position);
    Vector2 max = min;
    for (const DrawVertex& vertex : _vertices) {
        min = glm::min(min, Vector2(vertex.Position));
        max = glm::max(max, Vector2(vertex.Position));
    }
    return Rect::FromMinMax(min, max);
}

void GuiMesh::SuggestTextures(DrawState& state) const {
    for (const Run& run : _runs) {
        // The first run that has a texture supplies it; those already in `state` stay.
        if (!state.Main) state.Main = run.Main;
        if (!state.Glyphs) state.Glyphs = run.Glyphs;
    }
}

void GuiMesh::AppendTo(DrawList& list, DrawState& state, const Matrix4& matrix, Color tint) const {
    const PackedColor factor(tint);
    const bool isTinted = factor != PackedColor();
    for (std::size_t run = 0; run < _runs.size(); ++run) {
        if (_runs[run].Main) state.Main = _runs[run].Main;
        if (_runs[run].Glyphs) state.Glyphs = _runs[run].Glyphs;

        // Only the vertices that the list returns are moved and tinted. The mesh stays in its own
        // space and can be appended again with another matrix.
        for (DrawVertex& vertex : list.Add(state, VerticesOf(run), IndicesOf(run))) {
            vertex.Position = MultiplyPoint(matrix, vertex.Position);
            if (!isTinted) continue;
            vertex.Tint = {ScaleChannel(vertex.Tint.r, factor.r), ScaleChannel(vertex.Tint.g, factor.g),
                           ScaleChannel(vertex.Tint.b, factor.b), ScaleChannel(vertex.Tint.a, factor.a)};
        }
    }
}

std::span<const DrawVertex> GuiMesh::VerticesOf(std::size_t run) const {
    // A run ends where the next begins: with runs from 0 and 4 and ten vertices, the first holds 4
    // and the last 6.
    const std::size_t end = run + 1 < _runs.size() ? _runs[run + 1].FirstVertex : _vertices.size();
    return std::span(_vertices).first(end).subspan(_runs[run].FirstVertex);
}

std::span<const std::uint32_t> GuiMesh::IndicesOf(std::size_t run) const {
    const std::size_t end = run + 1 < _runs.size() ? _runs[run + 1].FirstIndex : _indices.size();
    return std::span(_indices).first(end).subspan(_runs[run].FirstIndex);
}

}  // namespace engine
