#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "engine/render/mesh.h"

namespace engine {

/// A model as plain data, in the engine's space and colours. Any thread may work on one. The names of its shapes are
/// unique, and so are those of its surfaces.
struct ModelData {
    static constexpr int None = -1;

    /// Where content has a material with the key `Name`, that is used and the rest is ignored.
    struct Surface {
        std::string Name;
        std::string Shader = "lit";
        Color Tint = Colors::White;
        Color Emission = Colors::Black;
        int Image = None;
        bool TwoSided = false;
        /// Further properties of the shader. A float is held as x.
        std::map<std::string, Vector4> Properties;
    };

    struct Shape {
        std::string Name;
        MeshData Geometry;
        std::vector<int> Surfaces;  ///< One for each sub-mesh; `None` is the "lit" material.
    };

    /// Becomes a scene object.
    struct Part {
        std::string Name;
        int Parent = None;  ///< Comes earlier in `Parts`.
        int Shape = None;
        Vector3 Position;
        Quaternion Rotation;
        Vector3 Scale = Vectors::One;
    };

    /// Reads glTF, binary or text, that holds all its buffers and pictures. Safe on any input: throws `FormatError`.
    static ModelData FromGltf(std::span<const std::uint8_t> file);

    /// Every part's shape in its place, with one sub-mesh for each surface in the order of first use.
    MeshData Flattened() const;

    std::vector<Part> Parts;
    std::vector<Shape> Shapes;
    std::vector<Surface> Surfaces;
    std::vector<std::vector<std::uint8_t>> Images;  ///< PNG or JPEG files.
};

}  // namespace engine
