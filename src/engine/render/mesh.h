#pragma once

#include <cstdint>
#include <functional>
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

    /// The same shape for a view from afar: corners within a cube of that size move together, and the triangles that
    /// vanish so are left out.
    MeshData Coarsened(float cubeSize) const;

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
        int Slot = 0;  ///< The sub-mesh that it becomes part of.
    };

    // What these make lives until it is destroyed. To copy a mesh, create one from its data; `Instantiate` would not.
    static Weak<Mesh> Create(const MeshData& data = {});
    /// Takes no memory of its own until something reads its data: the pieces are put together whenever it is needed.
    /// Neighbours follow each other, and the mesh is drawn in parts.
    static Weak<Mesh> Combine(std::vector<Piece> pieces);
    /// `MeshData::Coarsened` of another mesh, likewise without memory of its own until it is needed.
    static Weak<Mesh> Coarsen(Weak<Mesh> source, float cubeSize);

    const MeshData& Data() const;
    /// Throws `ArgumentError` when a triangle is incomplete or names a vertex that is not there. The mesh keeps its
    /// memory, so one that is rebuilt every frame allocates nothing.
    void SetData(const MeshData& data);

    /// From now on the mesh gives its data up when a scene has passed without a use of it. `read` gives it again.
    void SetSource(std::function<MeshData()> read);
    /// Returns the data that it has given up, for whoever reads the data of several meshes at once.
    void Restore(const MeshData& data) const;

    int VertexCount() const { return static_cast<int>(Data().Vertices.size()); }
    int SubMeshCount() const { return _subMeshCount; }

    const Bounds& GetBounds() const { return _bounds; }
    /// From now on, parts that are out of view or turned away are not drawn. For what has many triangles, none of which
    /// its shader turns.
    void DrawInParts() { _isDrawnInParts = true; }
    /// For a mesh that its shader moves. `SetData` works them out again.
    void SetBounds(const Bounds& bounds) { _bounds = bounds; }

private:
    friend class GlMesh;
    friend struct MeshesWithSource;

    mutable MeshData _data;
    mutable bool _isHeld = true;  ///< Whether `_data` is there.
    mutable int _lastUse = 0;     ///< By `MeshesWithSource::Scene`.
    std::function<MeshData()> _read;
    int _subMeshCount = 0;
    Bounds _bounds;
    bool _isStale = true;
    bool _isDrawnInParts = false;
    GpuSlot _gpu;
};

}  // namespace engine
