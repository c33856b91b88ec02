#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/render/mesh.h"

namespace engine {

/// The bones that carry a vertex along, and by how much each of them does: 1 in all.
struct VertexBones {
    std::array<std::uint16_t, 4> Bones{};
    std::array<float, 4> Weights{1, 0, 0, 0};
};

/// What ties a mesh to bones.
struct Skin {
    std::vector<VertexBones> Vertices;  ///< One for each of the mesh's.
    /// For each bone, the matrix from the mesh's space to the bone's in the pose that the mesh was made in.
    std::vector<Matrix4> BindPoses;
};

/// A mesh that bends with the bones of the `SkinnedMeshRenderer` that draws it.
class SkinnedMesh : public Mesh {
public:
    DESCRIBED(SkinnedMesh);

    /// It lives until it is destroyed.
    static Weak<SkinnedMesh> Create(const MeshData& data = {}, Skin skin = {});

    const Skin& GetSkin() const { return _skin; }
    /// Set the mesh's data first. Throws `ArgumentError` when the skin does not fit it.
    void SetSkin(Skin skin);

    /// The box round what each bone carries, in the bone's space; without a size for one that carries nothing.
    const std::vector<Bounds>& BoneBounds() const { return _boneBounds; }

    /// `matrices` has one for each bone: from the mesh as it was made to where the bone carries it. `posed` keeps its
    /// memory.
    void Pose(std::span<const Matrix4> matrices, MeshData& posed) const;

private:
    Skin _skin;
    std::vector<Bounds> _boneBounds;
};

/// Several skinned meshes on their way to becoming one.
struct SkinnedPieces {
    /// Adds every vertex of `mesh` in its order. `bones` gives each of its bones its place among those of the whole.
    void Append(const SkinnedMesh& mesh, const Matrix4& matrix, std::span<const int> bones, bool mergeSubMeshes);

    MeshData Geometry;
    std::vector<VertexBones> Vertices;
};

}  // namespace engine
