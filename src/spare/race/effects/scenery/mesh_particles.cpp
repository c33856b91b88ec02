/*
 * Drives particles from the vertices of meshes, and holds small controls for effects.
 * LightningTrail overwrites the positions of live particles in a callback of their system, while
 * ParticleScan emits new ones from a list that it sorts once at the start. The other two classes
 * only pass materials, limits and play calls on to their particle systems.
 */
#include "spare/race/effects/scenery/mesh_particles.h"

#include <algorithm>

#include "engine/core/describe.h"

namespace race {

DESCRIBE(LightningTrail, FIELD(_target), FIELD(_particleSystem), FIELD(_mesh), FIELD(_frameDelay));
DESCRIBE(ParticleScan, FIELD(_particleSystem), FIELD(_mesh), FIELD(_speed));
DESCRIBE(ElectricMagnet_Ctrl, FIELD(_electricSparks), FIELD(_centerMagnet), METHOD(Setup));
DESCRIBE(EatEffect, FIELD(_eatNitroBlueParticle), FIELD(_eatNitroOrangeParticle), FIELD(_eatItemParticle),
         METHOD(PlayEatBlueNitroEffect), METHOD(PlayEatYellowNitroEffect), METHOD(PlayEatItemEffect));

void LightningTrail::Pin(std::span<Particle> particles) {
    const auto& vertices = _mesh->Data().Vertices;
    if (vertices.empty()) return;
    // One seed gives the same vertices until it changes, so they need not be kept.
    RandomGenerator random(_frameCount++ / std::max(_frameDelay, 1));
    // The vertices are transformed anew at each call, so the particles follow a moving target even
    // while the seed stays. With a delay of 4, calls 0 to 3 use seed 0 and calls 4 to 7 seed 1.
    for (Particle& particle : particles)
        particle.Position = _target->TransformPoint(vertices[random.Range(0, _mesh->VertexCount())].Position);
}

void ParticleScan::WhenStarted() {
    for (const Vertex& vertex : _mesh->Data().Vertices) _vertexPosition.push_back(vertex.Position);
    std::ranges::stable_sort(_vertexPosition, [](Vector3 a, Vector3 b) { return a.z > b.z; });
    _emitParams.Velocity = Vectors::Zero;
    // Size and lifetime are drawn once, so all particles of this scan share them.
    _emitParams.Size = Random::Range(1.0f, 2.0f);
    _emitParams.Lifetime = Random::Range(0.1f, 0.2f);
}

void ParticleScan::EachFrame() {
    if (_vertexPosition.empty()) return;
    _emitParams.Position = _vertexPosition[_vertexIndex];
    _particleSystem->EmitOne(_emitParams);
    // The remainder carries over into the next round: with ten vertices and a speed of 3, the
    // indices run 0, 3, 6, 9, 2.
    _vertexIndex = (_vertexIndex + _speed) % _vertexPosition.size();
}

void ElectricMagnet_Ctrl::Setup(int rayCount, Weak<Material> electricSparkMat, Weak<Material> centerMagnetMat) {
    for (const auto& sparks : _electricSparks) {
        // Whole division drops the remainder: 10 rays over 3 systems allow 3 particles each.
        sparks->MaxParticles = rayCount / static_cast<int>(_electricSparks.size());
        sparks->SetSharedMaterial(electricSparkMat);
    }
    _centerMagnet->SetSharedMaterial(centerMagnetMat);
}

}  // namespace race
