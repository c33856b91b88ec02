#pragma once

#include "engine/math/random.h"
#include "engine/math/ray.h"
#include "engine/render/mesh.h"

namespace engine {

enum class EmitterKind {
    Cone,        ///< From a disc, along z and up to `Angle` away from it.
    Sphere,      ///< Outwards.
    Hemisphere,  ///< Outwards, above the xz plane.
    Circle,      ///< Outwards in the xy plane, which suits the GUI.
    Ring,        ///< Outwards in the xz plane, raised by `Angle`, which suits the ground.
    Box,         ///< Along z.
    Mesh,        ///< From the triangles of `Surface`, along their normals.
};
DESCRIBED_ENUM(EmitterKind);

/// Where particles start and which way they leave, in their system's own space. By default that is one point, along z.
struct EmitterShape {
    DESCRIBED(EmitterShape);

    Ray Pick(RandomGenerator& random) const;

    EmitterKind Kind = EmitterKind::Cone;
    float Radius = 0;
    float Angle = 0;
    Vector3 Size{1, 1, 1};  ///< Of a box.
    bool Hollow = false;    ///< Only the rim of a round shape emits.
    Weak<Mesh> Surface;
};

}  // namespace engine
