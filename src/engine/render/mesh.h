#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/asset.h"
#include "engine/math/bounds.h"
#include "engine/render/gpu_copy.h"
#include "engine/render/picture.h"

namespace engine {

struct Vertex {
    Vector3 Position;
    Vector3 Normal = Vectors::Up;
    Vector2 Uv;
    PackedColor Tint;
};

/// The matrix that turns normals as `matrix` turns points. It does not keep their length.
Matrix4 NormalMatrix(const Matrix4& matrix);
/// Whether it turns triangles inside out.
bool Mirrors(const Matrix4& matrix);

/// Triangles in memory. The front of one is the side from which its corners go round clockwise.
struct MeshData {
    /// Adds one sub-mesh of `source`, transformed, to a sub-mesh of this. A mirroring matrix keeps the fronts outside.
    void Append(const MeshData& source, int sourceSubMesh, const Matrix4& matrix, int subMesh = 0);
    /// Adds a flat convex face with vertices of its own, and gives them its normal.
    void AddFace(std::span<const Vertex> corners, int subMesh = 0);
    /// Gives each vertex the mean normal of the triangles that use it.
    void RecalculateNormals();

    /// Adds empty sub-meshes up to that one.
    std::vector<std::uint32_t>& IndicesOf(int subMesh);
    Bounds CalculateBounds() const;

    std::vector<Vertex> Vertices;
    /// Three indices to a triangle. Each sub-mesh is drawn with its own material.
    std::vector<std::vector<std::uint32_t>> SubMeshes;
};

/// A shape that renderers draw. Its data can always be read, and reaches the graphics device when it is next drawn.
class Mesh : public Asset {
public:
    DESCRIBED(Mesh);

    struct Piece {
        Weak<Mesh> Source;
        int SubMesh = 0;
        Matrix4 Matrix;
    };

    // What these make lives until it is destroyed. To copy a mesh, create one from its data; `Instantiate` would not.
    static Weak<Mesh> Create(const MeshData& data = {});
    /// The pieces as one sub-mesh, or as one each.
    static Weak<Mesh> Combine(std::span<const Piece> pieces, bool mergeSubMeshes = true);

    const MeshData& Data() const { return _data; }
    /// Throws `ArgumentError` when a triangle is incomplete or names a vertex that is not there. The mesh keeps its
    /// memory, so one that is rebuilt every frame allocates nothing.
    void SetData(const MeshData& data);

    int VertexCount() const { return static_cast<int>(_data.Vertices.size()); }
    int SubMeshCount() const { return static_cast<int>(_data.SubMeshes.size()); }

    const Bounds& GetBounds() const { return _bounds; }
    /// For a mesh that its shader moves. `SetData` works them out again.
    void SetBounds(const Bounds& bounds) { _bounds = bounds; }

private:
    friend class GlMesh;

    MeshData _data;
    Bounds _bounds;
    bool _isStale = true;
    GpuSlot _gpu;
};

}  // namespace engine
