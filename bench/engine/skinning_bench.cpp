#include <benchmark/benchmark.h>

#include "engine/math/rotation.h"
#include "engine/render/skinned_mesh.h"
#include "engine/scene/engine.h"

namespace engine {
namespace {

/// The bending of a figure that has moved, once a frame: as many vertices and bones as the showroom's have.
void BendAFigure(benchmark::State& state) {
    constexpr int vertexCount = 3000;
    constexpr int boneCount = 17;
    Engine engine;
    MeshData data;
    Skin skin;
    for (int index = 0; index < vertexCount; ++index) {
        data.Vertices.push_back({.Position = {0, static_cast<float>(index) / vertexCount, 0}});
        const auto bone = static_cast<std::uint16_t>(index % (boneCount - 1));
        const bool isByAJoint = index % 4 == 0;
        skin.Vertices.push_back({.Bones = {bone, static_cast<std::uint16_t>(bone + 1)},
                                 .Weights = {isByAJoint ? 0.6f : 1, isByAJoint ? 0.4f : 0}});
    }
    skin.BindPoses.resize(boneCount);
    const auto mesh = SkinnedMesh::Create(data, std::move(skin));
    const std::vector<Matrix4> pose(boneCount, Trs({0, 1, 0}, Euler(0, 30, 0), Vectors::One));

    MeshData posed;
    for ([[maybe_unused]] auto _ : state) mesh->Pose(pose, posed);
}
BENCHMARK(BendAFigure)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
