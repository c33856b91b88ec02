#pragma once

#include <string>

#include "engine/render/mesh.h"
#include "pipeline/models/part_fields.h"
#include "pipeline/models/solid.h"

namespace pipeline {

/// How a part is coloured and shaded. The parts inside it start from the same.
struct Finish {
    /// Takes over what the part sets.
    void Read(PartFields& part);
    /// One sub-mesh, with texture coordinates in metres.
    MeshData Apply(const ShadedSolid& solid) const;

    std::string Material = "lit";
    std::vector<Color> Gradient{Colors::White};  ///< Spread evenly over each shape.
    int GradientAxis = 1;
    float SmoothDegrees = 0;
    float Mottle = 0;  ///< By how much the brightness of a face may stray.
    int Seed = 0;
};

}  // namespace pipeline
