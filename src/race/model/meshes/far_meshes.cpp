#include "race/model/meshes/far_meshes.h"

#include <algorithm>
#include <utility>

namespace race {
namespace {

/// From so many metres, a detail of that size covers a pixel or two.
constexpr std::pair<float, float> DistancesAndDetails[]{{30, 0.07f}, {60, 0.14f}, {120, 0.28f}};

}  // namespace

void FarMeshes::AddTo(MeshRenderer& renderer) {
    const auto original = renderer.SharedMesh();
    if (std::ranges::find(_forms, original, &Form::Original) == _forms.end()) {
        for (const auto& [distance, detail] : DistancesAndDetails) {
            _forms.push_back({original, Mesh::Coarsen(original, detail), distance});
        }
    }
    for (const auto& [source, simpler, distance] : _forms) {
        if (source == original) renderer.AddFarMesh(simpler, distance);
    }
}

void FarMeshes::DestroyAll() {
    for (const auto& form : std::exchange(_forms, {})) Destroy(form.Simpler);
}

}  // namespace race
