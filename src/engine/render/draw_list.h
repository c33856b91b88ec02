#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/math/rect.h"
#include "engine/render/material.h"
#include "engine/render/picture.h"

namespace engine {

struct DrawVertex {
    Vector3 Position;
    Vector2 Uv;
    PackedColor Tint;
    /// The shader's `aExtra`. In the "gui" shader, all zero is a plain picture; see `VertexKind` for the rest.
    Vector4 Extra;
};

/// What the triangles of one draw call have in common.
struct DrawState {
    Weak<Material> Look;       ///< Absent: the "gui" shader.
    Weak<Texture> Main;        ///< Stands in for the material's `_MainTex` when present.
    Weak<Texture> Glyphs;      ///< The same for `_GlyphTex`, so that text and pictures share a call.
    std::optional<Rect> Clip;  ///< In the list's own x and y. It cuts along the screen's axes.

    bool operator==(const DrawState&) const = default;
};

/// Triangles that are drawn in the order in which they were added, for whatever changes too often to be a mesh: the
/// GUI, particles, trails. A list that is cleared and filled again keeps its memory.
class DrawList {
public:
    struct Batch {
        DrawState State;
        std::uint32_t FirstIndex = 0;
        std::uint32_t IndexCount = 0;
    };

    void Clear();
    bool IsEmpty() const { return _indices.empty(); }

    /// `indices` count from the first of `vertices`; one beyond them throws `RangeError`. The triangles join the last
    /// batch when its state is the same. Returns the list's copy of the vertices, which may be changed until the next
    /// call.
    std::span<DrawVertex> Add(const DrawState& state, std::span<const DrawVertex> vertices,
                              std::span<const std::uint32_t> indices);
    /// The corners go round clockwise.
    std::span<DrawVertex> AddQuad(const DrawState& state, std::span<const DrawVertex, 4> corners);

    std::span<const DrawVertex> Vertices() const { return _vertices; }
    std::span<const std::uint32_t> Indices() const { return _indices; }
    /// One draw call each.
    std::span<const Batch> Batches() const { return _batches; }

private:
    std::vector<DrawVertex> _vertices;
    std::vector<std::uint32_t> _indices;
    std::vector<Batch> _batches;
};

}  // namespace engine
