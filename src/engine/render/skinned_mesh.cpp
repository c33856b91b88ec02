/*
 * Ties the vertices of a mesh to bones and computes where they go when the bones move. `SetSkin`
 * checks the skin and works out a box for each bone, for which the vertices must already be there.
 * `Pose` then blends the bones' matrices for each vertex on the CPU and writes a posed copy,
 * leaving the mesh itself alone. `SkinnedPieces` gathers the geometry and bone weights of several
 * such meshes, renumbering vertices, bones and sub-meshes as it goes.
 */
#include "engine/render/skinned_mesh.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/math/rotation.h"

namespace engine {

DESCRIBE(SkinnedMesh);

namespace {

// All four bone numbers must be in range, even those with a weight of 0. A vertex therefore needs
// at least one bind pose, while an empty skin suits a mesh without vertices.
void CheckSkin(const Skin& skin, int vertexCount) {
    if (std::ssize(skin.Vertices) != vertexCount) throw ArgumentError("A skin does not have the vertices of its mesh");
    for (const VertexBones& vertex : skin.Vertices) {
        if (std::ranges::max(vertex.Bones) >= skin.BindPoses.size()) {
            throw ArgumentError("A vertex names a bone that its skin lacks");
        }
    }
}

}  // namespace

Weak<SkinnedMesh> SkinnedMesh::Create(const MeshData& data, Skin skin) {
    const auto mesh = Asset::Create<SkinnedMesh>();
    mesh->SetData(data);
    mesh->SetSkin(std::move(skin));
    return mesh;
}

void SkinnedMesh::SetSkin(Skin skin) {
    // Checked before anything is assigned, so a skin that is refused leaves the old one in place.
    CheckSkin(skin, VertexCount());
    _skin = std::move(skin);
    _boneBounds.assign(_skin.BindPoses.size(), {});
    std::vector<bool> isUsed(_skin.BindPoses.size());
    for (int index = 0; index < VertexCount(); ++index) {
        const auto& [bones, weights] = _skin.Vertices[index];
        for (std::size_t place = 0; place < bones.size(); ++place) {
            if (weights[place] <= 0) continue;

            const int bone = bones[place];
            const Vector3 point = MultiplyPoint(_skin.BindPoses[bone], Data().Vertices[index].Position);
            // The box starts at the bone's first point, not at the origin: points at x = 5 and x =
            // 7 give a box from 5 to 7.
            if (!isUsed[bone]) _boneBounds[bone].Center = point;
            isUsed[bone] = true;
            _boneBounds[bone].Encapsulate(point);
        }
    }
}

void SkinnedMesh::Pose(std::span<const Matrix4> matrices, MeshData& posed) const {
    posed = Data();
    // The mesh's data may have been changed after the skin was set. If the counts then differ, the
    // copy stays unposed rather than being read with the wrong weights.
    if (_skin.Vertices.size() != posed.Vertices.size()) return;

    for (std::size_t index = 0; index < posed.Vertices.size(); ++index) {
        const auto& [bones, weights] = _skin.Vertices[index];
        Matrix4 matrix = matrices[bones[0]];
        // A vertex wholly on its first bone uses that matrix as it is. Otherwise the matrices are
        // summed by weight, such as 0.75 of one and 0.25 of another. The sum stops at the first
        // weight of 0 after the first place, so the weights in use must stand together at the
        // front.
        if (weights[0] < 1) {
            matrix *= weights[0];
            for (std::size_t place = 1; place < bones.size() && weights[place] > 0; ++place) {
                matrix += matrices[bones[place]] * weights[place];
            }
        }
        Vertex& vertex = posed.Vertices[index];
        vertex.Position = MultiplyPoint(matrix, vertex.Position);
        vertex.Normal = MultiplyVector(matrix, vertex.Normal);
    }
}

void SkinnedPieces::Append(const SkinnedMesh& mesh, const Matrix4& matrix, std::span<const int> bones,
                           bool mergeSubMeshes) {
    // Taken before the new vertices are added, since it is what their indices are shifted by:
    // after 100 vertices, index 5 becomes 105.
    const auto firstVertex = static_cast<std::uint32_t>(Geometry.Vertices.size());
    const Matrix4 normalMatrix = NormalMatrix(matrix);
    for (Vertex vertex : mesh.Data().Vertices) {
        vertex.Position = MultiplyPoint(matrix, vertex.Position);
        vertex.Normal = Normalized(MultiplyVector(normalMatrix, vertex.Normal));
        Geometry.Vertices.push_back(vertex);
    }
    for (VertexBones vertex : mesh.GetSkin().Vertices) {
        // With `bones` as {4, 7}, bone 1 becomes 7. Places with a weight of 0 are looked up too,
        // so `bones` must cover them.
        for (auto& bone : vertex.Bones) bone = static_cast<std::uint16_t>(bones[bone]);
        Vertices.push_back(vertex);
    }

    // Merged, everything goes into sub-mesh 0. Otherwise the new ones follow those already there:
    // after two, a mesh with three fills 2, 3 and 4.
    const int firstSubMesh = mergeSubMeshes ? 0 : static_cast<int>(Geometry.SubMeshes.size());
    for (int subMesh = 0; subMesh < mesh.SubMeshCount(); ++subMesh) {
        auto& indices = Geometry.IndicesOf(firstSubMesh + (mergeSubMeshes ? 0 : subMesh));
        const auto first = indices.size();
        for (const auto index : mesh.Data().SubMeshes[subMesh]) indices.push_back(firstVertex + index);
        // A mirroring matrix turns the winding of triangles round, and face culling would then
        // drop the wrong side. Swapping two corners, (0, 1, 2) to (0, 2, 1), restores it, from
        // `first` on so that earlier pieces are not touched.
        if (!Mirrors(matrix)) continue;
        for (auto corner = first; corner + 2 < indices.size(); corner += 3) {
            std::swap(indices[corner + 1], indices[corner + 2]);
        }
    }
}

}  // namespace engine
