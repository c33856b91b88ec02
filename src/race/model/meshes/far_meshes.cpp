#include "race/model/meshes/far_meshes.h"

#include <algorithm>
#include <utility>

#include "engine/platform/screen.h"

namespace race {
namespace {

/// The sizes of what the simpler forms leave out, in metres.
constexpr float Details[]{0.035f, 0.07f, 0.14f, 0.28f};

/// From there on, a detail covers two pixels at most.
float DistanceFor(float detail) {
    return detail * Screen::Size().y * 0.37f;
}

}  // namespace

void FarMeshes::AddTo(MeshRenderer& renderer) {
    const auto original = renderer.SharedMesh();
    if (std::ranges::find(_forms, original, &Form::Original) == _forms.end()) {
        for (const float detail : Details) {
            _forms.push_back({original, Mesh::Coarsen(original, detail), DistanceFor(detail)});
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
