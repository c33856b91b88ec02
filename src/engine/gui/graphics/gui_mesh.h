#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/render/draw_list.h"

namespace engine {

/// How the "gui" shader reads a vertex. This is the x of its `Extra`.
namespace VertexKind {
inline constexpr float Picture = 0;
/// y thickens and z blurs the glyph, both in pixels of the glyph atlas.
inline constexpr float Glyph = 1;
/// y and z count outward from the centre of the nearest corner's arc; w is its radius.
inline constexpr float RoundedPicture = 2;
/// The same without a texture. The uv holds the width of a ring (0 for a solid shape) and the blur.
inline constexpr float RoundedShape = 3;
inline constexpr float Flat = 4;
}  // namespace VertexKind

/// Bottom left, top left, top right, bottom right.
using GuiQuad = std::array<DrawVertex, 4>;
GuiQuad MakeQuad(const Rect& area, const Rect& uv, Color color, Vector4 extra = {});

/// The triangles of one graphic, in its own space. Clearing keeps the memory.
class GuiMesh {
public:
    void Clear();
    bool IsEmpty() const { return _indices.empty(); }

    /// The textures of what is added from now on. One that is absent is not read, so any batch will do.
    void UseTextures(Weak<Texture> main, Weak<Texture> glyphs = nullptr);
    /// `indices` count from the first of `vertices`.
    void Add(std::span<const DrawVertex> vertices, std::span<const std::uint32_t> indices);
    /// Any convex shape.
    void AddPolygon(std::span<const DrawVertex> corners);
    /// Adds the part of `source` that lies on the inner side of every edge: `dot(xy, position) + z >= 0`.
    void AddClipped(const GuiMesh& source, std::span<const Vector3> edges);

    std::span<DrawVertex> Vertices() { return _vertices; }
    std::span<const DrawVertex> Vertices() const { return _vertices; }
    Rect CalculateBounds() const;

    /// Gives `state` the textures of this mesh where it has none yet.
    void SuggestTextures(DrawState& state) const;
    /// Copies the mesh into a list. `state` keeps the textures that were used last, so that the batch can go on.
    void AppendTo(DrawList& list, DrawState& state, const Matrix4& matrix, Color tint) const;

private:
    struct Run {
        Weak<Texture> Main;
        Weak<Texture> Glyphs;
        std::size_t FirstVertex = 0;
        std::size_t FirstIndex = 0;
    };

    /// The index of the next vertex within the last run.
    std::uint32_t NextIndex();
    std::span<const DrawVertex> VerticesOf(std::size_t run) const;
    std::span<const std::uint32_t> IndicesOf(std::size_t run) const;

    std::vector<DrawVertex> _vertices;
    std::vector<std::uint32_t> _indices;
    std::vector<Run> _runs;
};

}  // namespace engine
