#pragma once

#include <cstdint>

#include "engine/render/mesh.h"

namespace engine {

/// Simple shapes about the origin, one unit across. In content each is the mesh of its name in lower case.
enum class Primitive : std::uint8_t {
    Cube,
    Sphere,
    Cylinder,  ///< Along y.
    Cone,      ///< Points up.
    Quad,      ///< In x and y, facing back.
    Plane,     ///< In x and z, facing up.
};
DESCRIBED_ENUM(Primitive);

/// A primitive as content defines it.
class PrimitiveShape : public Mesh {
public:
    DESCRIBED(PrimitiveShape);

    void WhenLoaded() override;

private:
    Primitive _shape = Primitive::Cube;
};

MeshData MakePrimitive(Primitive shape);
/// The one shared mesh of that shape.
Weak<Mesh> PrimitiveMesh(Primitive shape);

}  // namespace engine
