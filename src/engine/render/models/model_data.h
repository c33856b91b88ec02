#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "engine/render/skinned_mesh.h"

namespace engine {

/// A model as plain data, in the engine's space and colours. Any thread may work on one. The names of its shapes are
/// unique, and so are those of its surfaces and clips.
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
        std::vector<int> Surfaces;       ///< One for each sub-mesh; `None` is the "lit" material.
        std::vector<VertexBones> Bones;  ///< One for each vertex, or none for a rigid shape.
    };

    /// The bones of one or more shapes.
    struct Rig {
        std::vector<int> Bones;  ///< Parts.
        std::vector<Matrix4> BindPoses;
    };

    /// Becomes a scene object.
    struct Part {
        std::string Name;
        int Parent = None;  ///< Comes earlier in `Parts`.
        int Shape = None;
        Vector3 Position;
        Quaternion Rotation;
        Vector3 Scale = Vectors::One;
        int Rig = None;  ///< What bends its shape.
    };

    enum class Channel { Position, Rotation, Scale };

    /// One value of a part over time. A rotation has its w last, and goes the shorter way from key to key.
    struct Track {
        int Part = None;
        ModelData::Channel Channel = ModelData::Channel::Position;
        std::vector<std::pair<float, Vector4>> Keys;  ///< By rising seconds, and straight lines between them.
    };

    struct Clip {
        std::string Name;
        std::vector<Track> Tracks;
    };

    /// Reads glTF, binary or text, that holds all its buffers and pictures. Safe on any input: throws `FormatError`.
    static ModelData FromGltf(std::span<const std::uint8_t> file);
    /// Frees the file as soon as it has been parsed, which halves what a large one takes.
    static ModelData FromGltf(std::vector<std::uint8_t>&& file);

    /// Every part's shape in its place, with one sub-mesh for each surface in the order of first use.
    MeshData Flattened() const;

    std::vector<Part> Parts;
    std::vector<Shape> Shapes;
    std::vector<Surface> Surfaces;
    std::vector<Rig> Rigs;
    std::vector<Clip> Clips;
    std::vector<std::vector<std::uint8_t>> Images;  ///< PNG or JPEG files.
};

}  // namespace engine
