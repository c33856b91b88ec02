/*
 * Picks a random start and direction for a particle, in the system's own space. Pick goes by Kind
 * to the mesh, the ball or the disc, and does the box itself. The roots taken of random numbers
 * keep points from crowding at the centre of a ball or disc, or at a corner of a triangle.
 */
#include "engine/effects/emitter_shape.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE_ENUM(EmitterKind, Cone, Sphere, Hemisphere, Circle, Ring, Box, Mesh);
DESCRIBE(EmitterShape, FIELD(Kind), FIELD(Radius), FIELD(Angle), FIELD(Size), FIELD(Hollow), FIELD(Surface).Optional());

namespace {

Ray PickOnSurface(const MeshData& mesh, RandomGenerator& random) {
    std::size_t indexCount = 0;
    for (const auto& indices : mesh.SubMeshes) indexCount += indices.size();

    // Triangles are chosen by number, not by area. With submeshes of 6 and 9 indices, triangle 3
    // gives index 9, which the loop turns into index 3 of the second submesh.
    auto first = static_cast<std::size_t>(random.Range(0, static_cast<int>(indexCount / 3))) * 3;
    for (const auto& indices : mesh.SubMeshes) {
        if (first >= indices.size()) {
            first -= indices.size();
            continue;
        }
        const Vertex& corner = mesh.Vertices[indices[first]];
        const Vector3 onEdge = Lerp(mesh.Vertices[indices[first + 1]].Position,
                                    mesh.Vertices[indices[first + 2]].Position, random.Value());
        return {Lerp(corner.Position, onEdge, std::sqrt(random.Value())), corner.Normal};
    }
    return {Vectors::Zero, Vectors::Up};
}

Ray PickInBall(const EmitterShape& shape, RandomGenerator& random) {
    Vector3 outwards = random.OnUnitSphere();
    if (shape.Kind == EmitterKind::Hemisphere) outwards.y = std::abs(outwards.y);
    // A random 0.125 gives half the radius, inside which lies an eighth of the ball's volume.
    return {outwards * (shape.Radius * (shape.Hollow ? 1 : std::cbrt(random.Value()))), outwards};
}

Ray PickInDisc(const EmitterShape& shape, RandomGenerator& random) {
    const float around = random.Range(0.0f, 2 * Math::Pi);
    const float reach = shape.Hollow ? 1 : std::sqrt(random.Value());
    const bool isLevel = shape.Kind == EmitterKind::Ring;
    const Vector3 axis = isLevel ? Vectors::Up : Vectors::Forward;
    const Vector3 outwards =
        Vectors::Right * std::cos(around) + (isLevel ? Vectors::Forward : Vectors::Up) * std::sin(around);

    // A cone opens towards its rim: with Angle 40, a start at half the radius leaves at 20
    // degrees. Circle and Ring measure Angle from their plane, so 30 becomes 60 from the axis.
    const float fromAxis = (shape.Kind == EmitterKind::Cone ? shape.Angle * reach : 90 - shape.Angle) * Math::Deg2Rad;
    return {outwards * (shape.Radius * reach), axis * std::cos(fromAxis) + outwards * std::sin(fromAxis)};
}

}  // namespace

Ray EmitterShape::Pick(RandomGenerator& random) const {
    switch (Kind) {
        case EmitterKind::Sphere:
        case EmitterKind::Hemisphere: return PickInBall(*this, random);
        case EmitterKind::Box: {
            const Vector3 fraction{random.Value(), random.Value(), random.Value()};
            return {(fraction - 0.5f) * Size, Vectors::Forward};
        }
        case EmitterKind::Mesh:
            return Surface ? PickOnSurface(Surface->Data(), random) : Ray{Vectors::Zero, Vectors::Up};
        default: return PickInDisc(*this, random);
    }
}

}  // namespace engine
