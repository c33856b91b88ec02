#include "engine/render/models/vertex_sharing.h"

#include <string>
#include <unordered_map>

namespace engine {

namespace {

template <class T>
void AppendBytesOf(std::string& bytes, const T& item) {
    bytes.append(reinterpret_cast<const char*>(&item), sizeof(T));
}

}  // namespace

void ShareVertices(MeshData& mesh, std::vector<VertexBones>& bones) {
    static_assert(sizeof(Vertex) == 8 * sizeof(float) + sizeof(PackedColor), "vertices are compared by their bytes");
    static_assert(sizeof(VertexBones) == 4 * sizeof(std::uint16_t) + 4 * sizeof(float));
    std::vector<Vertex> shared;
    std::vector<VertexBones> sharedBones;
    std::unordered_map<std::string, std::uint32_t> places;
    std::string bytes;
    for (auto& indices : mesh.SubMeshes) {
        for (auto& index : indices) {
            bytes.clear();
            AppendBytesOf(bytes, mesh.Vertices.at(index));
            if (!bones.empty()) AppendBytesOf(bytes, bones.at(index));
            const auto [place, isNew] = places.try_emplace(bytes, static_cast<std::uint32_t>(shared.size()));
            if (isNew) {
                shared.push_back(mesh.Vertices[index]);
                if (!bones.empty()) sharedBones.push_back(bones[index]);
            }
            index = place->second;
        }
    }
    mesh.Vertices = std::move(shared);
    bones = std::move(sharedBones);
}

}  // namespace engine
