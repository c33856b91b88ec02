/*
 * Turns a glTF file into ModelData in the engine's space. GltfReader goes through the parsed JSON
 * in a fixed order: materials and meshes, then the tree of nodes, then skins and animations, which
 * find their nodes through _partOfNode. Surfaces and shapes keep the order of the JSON, so its
 * indices serve for them unchanged, while nodes and images get new indices through maps. A broken
 * reference ends in GltfFile::Fail, but animation channels for nodes outside the scene are
 * skipped.
 */
#include <algorithm>
#include <cmath>
#include <functional>
#include <numeric>
#include <set>

#include <fmt/core.h>
#include <glm/geometric.hpp>

#include "engine/math/rotation.h"
#include "engine/render/models/gltf_file.h"
#include "engine/render/models/gltf_space.h"
#include "engine/render/models/model_data.h"

namespace engine {

namespace {

// Bounds the recursion of ReadPart, where roots have depth 0.
constexpr int DeepestModelPart = 64;

/// Takes up to four numbers, from `first` on, over those of `vector`.
Vector4 NumbersOver(Vector4 vector, const std::vector<double>& numbers, std::size_t first = 0) {
    // Places past the end of the list keep what the vector had: an emissive factor of 1, 0.5, 0
    // over (0, 0, 0, 1) gives (1, 0.5, 0, 1).
    for (std::size_t axis = 0; axis < 4 && first + axis < numbers.size(); ++axis) {
        vector[static_cast<int>(axis)] = static_cast<float>(numbers[first + axis]);
    }
    return vector;
}

// Adds the number of names taken so far until the name is new. Three materials called "a" become
// "a", "a_1" and "a_2". An empty name starts from the fallback.
std::string UniqueName(std::string name, std::string_view fallback, std::set<std::string>& taken) {
    if (name.empty()) name = fallback;
    while (!taken.insert(name).second) name += fmt::format("_{}", taken.size());
    return name;
}

void ReadPose(const tinygltf::Node& node, ModelData::Part& part) {
    const Vector4 rotation = NumbersOver({0, 0, 0, 1}, node.rotation);
    part.Position = NumbersOver({}, node.translation);
    // glTF lists a rotation as x, y, z, w, whereas Quaternion takes w first.
    part.Rotation = {rotation.w, rotation.x, rotation.y, rotation.z};
    part.Scale = NumbersOver(Vector4(1), node.scale);
    // A matrix replaces the separate values. Its first three columns are the axes, whose lengths
    // give the scale, and the fourth is the position.
    if (!node.matrix.empty()) {
        Matrix4 matrix;
        for (int column = 0; column < 4; ++column) matrix[column] = NumbersOver({}, node.matrix, 4 * column);
        const Vector3 x(matrix[0]), y(matrix[1]), z(matrix[2]);
        part.Position = matrix[3];
        part.Rotation = LookRotation(z, y);
        // A rotation cannot mirror, and the one above is made from z and y alone, so a mirroring
        // matrix gets its minus sign on x. Axes of lengths 2, 1 and 1 then give (-2, 1, 1).
        part.Scale = {Mirrors(matrix) ? -Length(x) : Length(x), Length(y), Length(z)};
    }
    part.Position = GltfSpace::Mirror(part.Position);
    part.Rotation = Normalized(GltfSpace::Mirror(part.Rotation));
}

/// A material's extras may name one of our shaders, and give its properties as numbers or lists of them.
void ReadExtras(const tinygltf::Value& extras, ModelData::Surface& surface) {
    for (const std::string& key : extras.Keys()) {
        const auto& value = extras.Get(key);
        if (key == "shader" && value.IsString()) surface.Shader = value.Get<std::string>();
        if (!key.starts_with('_')) continue;

        std::vector<double> numbers;
        if (value.IsNumber()) numbers.push_back(value.GetNumberAsDouble());
        // ArrayLen is 0 for anything but an array, so a single number stays alone and lands in x.
        // NumbersOver ignores numbers after the fourth.
        for (int index = 0; index < static_cast<int>(value.ArrayLen()); ++index) {
            numbers.push_back(value.Get(index).GetNumberAsDouble());
        }
        surface.Properties[key] = NumbersOver({}, numbers);
    }
}

/// In the order of `ModelData::Channel`.
constexpr std::string_view GltfChannels[] = {"translation", "rotation", "scale"};

// The longest time that ReadKeys lets a jump between two stepped keys take.
constexpr float SwitchSeconds = 1e-3f;
constexpr float CurveStepSeconds = 1 / 30.0f;
constexpr int MostCurveSteps = 60;

/// The weights then add up to 1, and come in falling order.
VertexBones LargestFirst(std::array<std::uint16_t, 4> bones, Vector4 weights) {
    std::array<int, 4> order{0, 1, 2, 3};
    // Sorts places instead of weights, so that bones and weights can follow the same order.
    // Weights 0.2, 0.6, 0, 0 give the order 1, 0, 2, 3 and, divided by their sum of 0.8, become
    // 0.75, 0.25, 0, 0. Equal weights keep their order.
    std::ranges::stable_sort(order, std::greater(), [&](int place) { return weights[place]; });
    const float sum = weights.x + weights.y + weights.z + weights.w;
    VertexBones sorted{.Bones = bones};
    // Without a positive sum the weights cannot be scaled to 1, so the bones stay in file order
    // and the weights keep their defaults.
    if (!(sum > 0)) return sorted;

    for (int place = 0; place < 4; ++place) {
        sorted.Bones[place] = bones[order[place]];
        sorted.Weights[place] = weights[order[place]] / sum;
    }
    return sorted;
}

/// Points on the way to a key at `end`. `values` are the last key's value and leaving tangent, then this key's arriving
/// tangent and value.
void AddCurve(std::vector<std::pair<float, Vector4>>& keys, float end, const Vector4* values) {
    // The curve starts at the last key, so the caller must have added that one already.
    const float start = keys.back().first;
    const float seconds = end - start;
    // A gap of 0.09 seconds gets 3 steps, and so 2 points between its keys. A gap of 10 seconds
    // stops at 60 steps of a sixth of a second. The loop leaves out the last step, because the
    // caller adds the key at the end itself.
    const int steps = std::min(static_cast<int>(std::ceil(seconds / CurveStepSeconds)), MostCurveSteps);
    for (int step = 1; step < steps; ++step) {
        const float t = static_cast<float>(step) / static_cast<float>(steps);
        const float rest = 1 - t;
        // A cubic Hermite curve. Tangents are per second, hence the factor of the gap's length.
        // Halfway, each value counts 1/2, and the tangents 1/8 and -1/8 of that length.
        keys.emplace_back(start + t * seconds,
                          values[0] * (1 + 2 * t) * rest * rest + values[1] * seconds * t * rest * rest -
                              values[2] * seconds * t * t * rest + values[3] * t * t * (3 - 2 * t));
    }
}

void ToEngineSpace(ModelData::Track& track) {
    Vector4 last;
    for (auto& [time, value] : track.Keys) {
        if (track.Channel == ModelData::Channel::Position) value = Vector4(GltfSpace::Mirror(Vector3(value)), 0);
        // Scales stay as they are, since mirroring does not change lengths along the axes.
        if (track.Channel != ModelData::Channel::Rotation) continue;

        // Points that AddCurve has put between two rotations are not of unit length, so they are
        // normalised here.
        const Quaternion turn = Normalized(GltfSpace::Mirror(Quaternion(value.w, value.x, value.y, value.z)));
        value = {turn.x, turn.y, turn.z, turn.w};
        // A quaternion and its negative are the same rotation. Keeping neighbours on the same
        // side, with a dot product that is not negative, makes a blend between them take the short
        // way round.
        if (glm::dot(value, last) < 0) value = -value;
        last = value;
    }
}

class GltfReader {
public:
    // _json refers into _file, which must therefore be declared, and so built, before it. A copy
    // of the reader would still refer to the file of the first.
    explicit GltfReader(std::span<const std::uint8_t> bytes) : _file(bytes), _json(_file.Json()) {}

    // Parts must exist before rigs and clips look nodes up, and CheckRig needs shapes, parts and
    // rigs. The model is moved out at the end, so this can be called only on a reader that is
    // given up.
    ModelData Read() && {
        for (const auto& material : _json.materials) ReadSurface(material);
        for (const auto& mesh : _json.meshes) ReadShape(mesh);
        // A file that names no default scene has a negative number there, and its first scene is
        // taken.
        for (const int root : GltfFile::At(_json.scenes, std::max(_json.defaultScene, 0)).nodes) {
            ReadPart(root, ModelData::None, 0);
        }
        for (const auto& skin : _json.skins) ReadRig(skin);
        for (const auto& part : _model.Parts) CheckRig(part);
        for (const auto& animation : _json.animations) ReadClip(animation);
        return std::move(_model);
    }

private:
    void ReadSurface(const tinygltf::Material& material) {
        const auto& look = material.pbrMetallicRoughness;
        auto& surface = _model.Surfaces.emplace_back();
        surface.Name = UniqueName(material.name, "material", _surfaceNames);
        surface.Tint = GltfSpace::FromLinear(NumbersOver(Vector4(1), look.baseColorFactor));
        surface.Emission = GltfSpace::FromLinear(NumbersOver({0, 0, 0, 1}, material.emissiveFactor));
        surface.TwoSided = material.doubleSided;
        if (look.baseColorTexture.index >= 0) {
            surface.Image = ReadImage(GltfFile::At(_json.textures, look.baseColorTexture.index).source);
        }
        // The later choice wins: a blended material that is also unlit becomes "blended", and a
        // shader named in the extras replaces either.
        if (material.extensions.contains("KHR_materials_unlit")) surface.Shader = "unlit";
        if (material.alphaMode != "OPAQUE") surface.Shader = "blended";
        ReadExtras(material.extras, surface);
    }

    // The map leads from an image of the file to its place in the model, so materials that share
    // an image share one copy of its bytes.
    int ReadImage(int image) {
        const auto [place, isNew] = _images.try_emplace(image, _model.Images.size());
        if (isNew) {
            const auto bytes = _file.ImageFile(image);
            _model.Images.emplace_back(bytes.begin(), bytes.end());
        }
        return place->second;
    }

    void ReadShape(const tinygltf::Mesh& mesh) {
        auto& shape = _model.Shapes.emplace_back();
        shape.Name = UniqueName(mesh.name, "mesh", _shapeNames);
        std::map<std::map<std::string, int>, std::pair<std::size_t, std::size_t>> runs;  // Primitives may share one.
        for (const auto& primitive : mesh.primitives) {
            if (primitive.mode != TINYGLTF_MODE_TRIANGLES) GltfFile::Fail("it holds other shapes than triangles");
            // Called only for its test, since the index is stored below without another look.
            if (primitive.material >= 0) GltfFile::At(_json.materials, primitive.material);

            const auto& vertices = shape.Geometry.Vertices;
            // A run is the first vertex and the number of vertices that one set of attributes has
            // given. Another primitive with the same set adds only its triangles.
            const auto [run, isNew] = runs.try_emplace(primitive.attributes, vertices.size(), 0);
            auto& [first, count] = run->second;
            if (isNew) {
                ReadVertices(primitive, shape);
                count = vertices.size() - first;
            }
            auto corners = ReadCorners(primitive, count);
            // Indices count from the start of their run: in a run that begins at vertex 100,
            // corner 5 becomes 105. The limit on elements keeps these sums far within 32 bits.
            for (auto& corner : corners) corner += static_cast<std::uint32_t>(first);
            shape.Geometry.SubMeshes.push_back(std::move(corners));
            shape.Surfaces.push_back(std::max(primitive.material, ModelData::None));
        }
        // Later runs may have brought no bones. After this, Bones is either empty or as long as
        // Vertices.
        if (!shape.Bones.empty()) shape.Bones.resize(shape.Geometry.Vertices.size());
    }

    void ReadVertices(const tinygltf::Primitive& primitive, ModelData::Shape& shape) {
        MeshData mesh;
        // Stores one attribute in all vertices, or returns false when the primitive lacks it.
        // POSITION has to be read first, because it sets the number of vertices that the others
        // must match.
        const auto read = [&](const std::string& attribute, auto store) {
            const auto accessor = primitive.attributes.find(attribute);
            if (accessor == primitive.attributes.end()) return false;

            const auto values = _file.ReadVectors(accessor->second);
            if (attribute == "POSITION") mesh.Vertices.resize(values.size());
            if (values.size() != mesh.Vertices.size()) GltfFile::Fail("its vertex attributes differ in length");
            for (std::size_t index = 0; index < values.size(); ++index) store(mesh.Vertices[index], values[index]);
            return true;
        };
        read("POSITION", [](Vertex& vertex, Vector3 value) { vertex.Position = GltfSpace::Mirror(value); });
        read("TEXCOORD_0", [](Vertex& vertex, Vector2 value) { vertex.Uv = GltfSpace::FlipUv(value); });
        read("COLOR_0", [](Vertex& vertex, Vector4 value) { vertex.Tint = GltfSpace::FromLinear(value); });
        const bool hasNormals =
            read("NORMAL", [](Vertex& vertex, Vector3 value) { vertex.Normal = GltfSpace::Mirror(value); });
        if (!hasNormals) {
            // This sub-mesh serves only to work out the normals. ReadShape reads the corners again
            // for the shape itself.
            mesh.SubMeshes.push_back(ReadCorners(primitive, mesh.Vertices.size()));
            mesh.RecalculateNormals();
        }
        // Has to come before the vertices are added, because ReadBones takes the shape's vertex
        // count as the start of this run.
        ReadBones(primitive, mesh.Vertices.size(), shape);
        shape.Geometry.Vertices.insert(shape.Geometry.Vertices.end(), mesh.Vertices.begin(), mesh.Vertices.end());
    }

    void ReadBones(const tinygltf::Primitive& primitive, std::size_t count, ModelData::Shape& shape) {
        const auto joints = primitive.attributes.find("JOINTS_0");
        const auto weights = primitive.attributes.find("WEIGHTS_0");
        if (joints == primitive.attributes.end() || weights == primitive.attributes.end()) return;

        const auto bones = _file.ReadJoints(joints->second);
        const auto shares = _file.ReadVectors(weights->second);
        if (bones.size() != count || shares.size() != count) GltfFile::Fail("its vertex attributes differ in length");
        // Fills the gap left by earlier runs without bones. After 100 such vertices, a run of 50
        // puts its bones at 100 to 149.
        shape.Bones.resize(shape.Geometry.Vertices.size());
        for (std::size_t index = 0; index < count; ++index) {
            shape.Bones.push_back(LargestFirst(bones[index], shares[index]));
        }
    }

    std::vector<std::uint32_t> ReadCorners(const tinygltf::Primitive& primitive, std::size_t vertexCount) {
        // Without indices, the vertices themselves are the corners, three to a triangle in their
        // order.
        std::vector<std::uint32_t> indices(vertexCount);
        std::iota(indices.begin(), indices.end(), 0);
        if (primitive.indices >= 0) indices = _file.ReadIndices(primitive.indices);
        if (indices.size() % 3 != 0 || std::ranges::any_of(indices, [=](auto index) { return index >= vertexCount; })) {
            GltfFile::Fail("a triangle lacks a corner");
        }
        // Swapping two corners turns the order round: 0, 1, 2 becomes 0, 2, 1. glTF goes round a
        // front counter-clockwise, MeshData clockwise.
        for (std::size_t corner = 0; corner < indices.size(); corner += 3) {
            std::swap(indices[corner + 1], indices[corner + 2]);
        }
        return indices;
    }

    void ReadPart(int nodeIndex, int parent, int depth) {
        const auto& node = GltfFile::At(_json.nodes, nodeIndex);
        // A node met twice is in a cycle or has two parents, and either would break the tree.
        if (!_visited.insert(nodeIndex).second || depth > DeepestModelPart) GltfFile::Fail("its nodes form no tree");
        if (node.mesh >= 0) GltfFile::At(_json.meshes, node.mesh);

        // An index is kept and not a reference, because adding the children may move the vector.
        // Each parent comes before its children.
        const int index = static_cast<int>(_model.Parts.size());
        _model.Parts.push_back({node.name.empty() ? "Part" : node.name, parent, std::max(node.mesh, ModelData::None)});
        ReadPose(node, _model.Parts.back());
        // A skin means nothing without a mesh and is dropped. Its index is tested only in
        // CheckRig, once the rigs are there.
        _model.Parts.back().Rig = node.mesh >= 0 ? std::max(node.skin, ModelData::None) : ModelData::None;
        _partOfNode[nodeIndex] = index;
        for (const int child : node.children) ReadPart(child, index, depth + 1);
    }

    int PartOfNode(int node) const {
        const auto part = _partOfNode.find(node);
        if (part == _partOfNode.end()) GltfFile::Fail("it refers to a node that its scene lacks");
        return part->second;
    }

    void ReadRig(const tinygltf::Skin& skin) {
        auto& rig = _model.Rigs.emplace_back();
        for (const int joint : skin.joints) rig.Bones.push_back(PartOfNode(joint));
        if (skin.inverseBindMatrices >= 0) rig.BindPoses = _file.ReadMatrices(skin.inverseBindMatrices);
        for (Matrix4& matrix : rig.BindPoses) matrix = GltfSpace::Mirror(matrix);
        // Bones without a bind matrix get the identity, and matrices beyond the number of bones
        // are dropped.
        rig.BindPoses.resize(rig.Bones.size(), Matrix4(1));
    }

    // Runs for each part, since the same shape may be used with different rigs. Part.Shape needs
    // no test: ReadPart sets a rig only along with a mesh index that it has tested.
    void CheckRig(const ModelData::Part& part) const {
        if (part.Rig == ModelData::None) return;

        const auto& bones = GltfFile::At(_model.Rigs, part.Rig).Bones;
        const auto& shape = _model.Shapes[part.Shape];
        if (shape.Bones.empty()) GltfFile::Fail("a mesh with a skin says nothing of its bones");
        for (const VertexBones& vertex : shape.Bones) {
            if (std::ranges::max(vertex.Bones) >= bones.size()) GltfFile::Fail("a vertex names a missing bone");
        }
    }

    void ReadClip(const tinygltf::Animation& animation) {
        auto& clip = _model.Clips.emplace_back();
        clip.Name = UniqueName(animation.name, "clip", _clipNames);
        for (const auto& channel : animation.channels) {
            const auto kind = std::ranges::find(GltfChannels, channel.target_path);
            // Other targets, such as morph weights, have no channel in the model.
            if (!_partOfNode.contains(channel.target_node) || kind == std::end(GltfChannels)) continue;

            const auto& sampler = GltfFile::At(animation.samplers, channel.sampler);
            clip.Tracks.push_back({.Part = PartOfNode(channel.target_node),
                                   .Channel = static_cast<ModelData::Channel>(kind - std::begin(GltfChannels)),
                                   .Keys = ReadKeys(sampler)});
            ToEngineSpace(clip.Tracks.back());
        }
    }

    std::vector<std::pair<float, Vector4>> ReadKeys(const tinygltf::AnimationSampler& sampler) {
        const auto times = _file.ReadVectors(sampler.input);
        const auto values = _file.ReadVectors(sampler.output);
        const bool isCubic = sampler.interpolation == "CUBICSPLINE";
        // A cubic key has three values, its arriving tangent, its value and its leaving tangent,
        // so 2 keys need 6 values.
        if (times.empty() || values.size() != times.size() * (isCubic ? 3 : 1)) GltfFile::Fail("a clip lacks keys");

        std::vector<std::pair<float, Vector4>> keys;
        for (std::size_t index = 0; index < times.size(); ++index) {
            const float time = times[index].x;
            // Times must rise strictly, so no gap between keys has a length of zero.
            if (index > 0 && time <= times[index - 1].x) GltfFile::Fail("the keys of a clip do not rise in time");
            // For key 1 this points at values 1 to 4: the value and leaving tangent of key 0, then
            // the arriving tangent and value of key 1.
            if (index > 0 && isCubic) AddCurve(keys, time, &values[3 * index - 2]);
            if (index > 0 && sampler.interpolation == "STEP") {
                // Holds the old value until just before the new key. Between keys at 1 and 2
                // seconds it is held until 1.999. Keys closer than two milliseconds use the middle
                // of their gap, so that the times still rise.
                keys.emplace_back(std::max(time - SwitchSeconds, (keys.back().first + time) / 2), keys.back().second);
            }
            keys.emplace_back(time, values[isCubic ? 3 * index + 1 : index]);
        }
        return keys;
    }

    GltfFile _file;
    const tinygltf::Model& _json;
    ModelData _model;
    std::set<std::string> _surfaceNames;
    std::set<std::string> _shapeNames;
    std::set<std::string> _clipNames;
    std::map<int, int> _partOfNode;
    std::map<int, int> _images;
    std::set<int> _visited;
};

}  // namespace

ModelData ModelData::FromGltf(std::span<const std::uint8_t> file) {
    return GltfReader(file).Read();
}

ModelData ModelData::FromGltf(std::vector<std::uint8_t>&& file) {
    GltfReader reader(file);
    // The parsed model has its own copy of what it needs, so the file's memory is given back
    // before the model data is built. The caller's vector is then empty.
    file = std::vector<std::uint8_t>();
    return std::move(reader).Read();
}

}  // namespace engine
