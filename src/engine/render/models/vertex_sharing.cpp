#include "engine/render/models/vertex_sharing.h"

#include <string_view>
#include <unordered_map>

namespace engine {

void ShareVertices(MeshData& mesh) {
    static_assert(sizeof(Vertex) == 8 * sizeof(float) + sizeof(PackedColor), "vertices are compared by their bytes");
    std::vector<Vertex> shared;
    std::unordered_map<std::string_view, std::uint32_t> places;
    for (auto& indices : mesh.SubMeshes) {
        for (auto& index : indices) {
            const Vertex& vertex = mesh.Vertices.at(index);
            const std::string_view bytes(reinterpret_cast<const char*>(&vertex), sizeof(vertex));
            const auto [place, isNew] = places.try_emplace(bytes, static_cast<std::uint32_t>(shared.size()));
            if (isNew) shared.push_back(vertex);
            index = place->second;
        }
    }
    mesh.Vertices = std::move(shared);
}

}  // namespace engine
