#include "engine/render/primitives.h"

#include <array>
#include <cmath>
#include <map>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/math/rotation.h"

namespace engine {

DESCRIBE_ENUM(Primitive, Cube, Sphere, Cylinder, Cone, Quad, Plane);
DESCRIBE(PrimitiveShape, FIELD(_shape));

namespace {

constexpr std::uint32_t SidesOfRound = 24;
constexpr int RingsOfSphere = 16;

/// A unit square that faces `normal`, `offset` away from the origin.
void AddSquare(MeshData& mesh, Vector3 normal, Vector3 up, float offset) {
    const Vector3 right = Cross(normal, up);
    const auto corner = [&](float u, float v) {
        return Vertex{.Position = normal * offset + right * (u - 0.5f) + up * (v - 0.5f), .Uv = {u, v}};
    };
    mesh.AddFace(std::array{corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)});
}

/// A point of an outline, with x the distance from the axis.
struct OutlinePoint {
    Vector2 Position;
    Vector2 Normal;
};

/// Spins an outline, which runs from the bottom up, about y.
MeshData Spin(std::span<const OutlinePoint> outline) {
    MeshData mesh;
    for (const auto& [position, normal] : outline) {
        for (std::uint32_t side = 0; side <= SidesOfRound; ++side) {
            const float turn = static_cast<float>(side) / SidesOfRound;
            const Vector3 out(std::cos(turn * 2 * Math::Pi), 0, std::sin(turn * 2 * Math::Pi));
            mesh.Vertices.push_back({out * position.x + Vectors::Up * position.y,
                                     Normalized(out * normal.x + Vectors::Up * normal.y),
                                     {turn, position.y + 0.5f}});
        }
    }
    auto& indices = mesh.IndicesOf(0);
    for (std::uint32_t ring = 0; ring + 1 < outline.size(); ++ring) {
        if (outline[ring].Position == outline[ring + 1].Position) continue;  // A sharp edge.

        for (std::uint32_t side = 0; side < SidesOfRound; ++side) {
            const std::uint32_t low = ring * (SidesOfRound + 1) + side;
            const std::uint32_t high = low + SidesOfRound + 1;
            indices.insert(indices.end(), {low, high, high + 1, low, high + 1, low + 1});
        }
    }
    return mesh;
}

MeshData MakeSphere() {
    std::vector<OutlinePoint> outline;
    for (int ring = 0; ring <= RingsOfSphere; ++ring) {
        const float angle = Math::Pi * static_cast<float>(ring) / RingsOfSphere;
        const Vector2 normal(std::sin(angle), -std::cos(angle));
        outline.push_back({normal * 0.5f, normal});
    }
    return Spin(outline);
}

/// A cylinder or a cone.
MeshData MakeTapered(float topRadius) {
    const Vector2 wall(1, 0.5f - topRadius);
    const OutlinePoint outline[]{{{0, -0.5f}, {0, -1}},     {{0.5f, -0.5f}, {0, -1}},    {{0.5f, -0.5f}, wall},
                                 {{topRadius, 0.5f}, wall}, {{topRadius, 0.5f}, {0, 1}}, {{0, 0.5f}, {0, 1}}};
    return Spin(outline);
}

struct PrimitiveMeshes {
    std::map<Primitive, Weak<Mesh>> ByShape;
};

}  // namespace

void PrimitiveShape::WhenLoaded() {
    SetData(MakePrimitive(_shape));
}

MeshData MakePrimitive(Primitive shape) {
    using namespace Vectors;
    MeshData mesh;
    switch (shape) {
        case Primitive::Sphere: return MakeSphere();
        case Primitive::Cylinder: return MakeTapered(0.5f);
        case Primitive::Cone: return MakeTapered(0);
        case Primitive::Quad: AddSquare(mesh, Back, Up, 0); break;
        case Primitive::Plane: AddSquare(mesh, Up, Forward, 0); break;
        case Primitive::Cube:
            for (const Vector3& normal : {Back, Right, Forward, Left}) AddSquare(mesh, normal, Up, 0.5f);
            for (const Vector3& normal : {Up, Down}) AddSquare(mesh, normal, Forward, 0.5f);
            break;
    }
    return mesh;
}

Weak<Mesh> PrimitiveMesh(Primitive shape) {
    auto& mesh = Global<PrimitiveMeshes>().ByShape[shape];
    if (!mesh) {
        mesh = Mesh::Create(MakePrimitive(shape));
        mesh->SetName(EnumName(shape));
    }
    return mesh;
}

}  // namespace engine
