#include <algorithm>
#include <numeric>
#include <set>

#include <fmt/core.h>

#include "engine/math/rotation.h"
#include "engine/render/models/gltf_file.h"
#include "engine/render/models/gltf_space.h"
#include "engine/render/models/model_data.h"

namespace engine {

namespace {

constexpr int DeepestModelPart = 64;

/// Takes up to four numbers, from `first` on, over those of `vector`.
Vector4 NumbersOver(Vector4 vector, const std::vector<double>& numbers, std::size_t first = 0) {
    for (std::size_t axis = 0; axis < 4 && first + axis < numbers.size(); ++axis) {
        vector[static_cast<int>(axis)] = static_cast<float>(numbers[first + axis]);
    }
    return vector;
}

std::string UniqueName(std::string name, std::string_view fallback, std::set<std::string>& taken) {
    if (name.empty()) name = fallback;
    while (!taken.insert(name).second) name += fmt::format("_{}", taken.size());
    return name;
}

void ReadPose(const tinygltf::Node& node, ModelData::Part& part) {
    const Vector4 rotation = NumbersOver({0, 0, 0, 1}, node.rotation);
    part.Position = NumbersOver({}, node.translation);
    part.Rotation = {rotation.w, rotation.x, rotation.y, rotation.z};
    part.Scale = NumbersOver(Vector4(1), node.scale);
    if (!node.matrix.empty()) {
        Matrix4 matrix;
        for (int column = 0; column < 4; ++column) matrix[column] = NumbersOver({}, node.matrix, 4 * column);
        const Vector3 x(matrix[0]), y(matrix[1]), z(matrix[2]);
        part.Position = matrix[3];
        part.Rotation = LookRotation(z, y);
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
        for (int index = 0; index < static_cast<int>(value.ArrayLen()); ++index) {
            numbers.push_back(value.Get(index).GetNumberAsDouble());
        }
        surface.Properties[key] = NumbersOver({}, numbers);
    }
}

class GltfReader {
public:
    explicit GltfReader(std::span<const std::uint8_t> bytes) : _file(bytes), _json(_file.Json()) {}

    ModelData Read() && {
        for (const auto& material : _json.materials) ReadSurface(material);
        for (const auto& mesh : _json.meshes) ReadShape(mesh);
        for (const int root : GltfFile::At(_json.scenes, std::max(_json.defaultScene, 0)).nodes) {
            ReadPart(root, ModelData::None, 0);
        }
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
        if (material.extensions.contains("KHR_materials_unlit")) surface.Shader = "unlit";
        if (material.alphaMode != "OPAQUE") surface.Shader = "blended";
        ReadExtras(material.extras, surface);
    }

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
        for (const auto& primitive : mesh.primitives) {
            if (primitive.mode != TINYGLTF_MODE_TRIANGLES) GltfFile::Fail("it holds other shapes than triangles");
            if (primitive.material >= 0) GltfFile::At(_json.materials, primitive.material);

            shape.Geometry.Append(ReadTriangles(primitive), 0, Matrix4(), static_cast<int>(shape.Surfaces.size()));
            shape.Surfaces.push_back(std::max(primitive.material, ModelData::None));
        }
    }

    MeshData ReadTriangles(const tinygltf::Primitive& primitive) {
        MeshData mesh;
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

        mesh.SubMeshes.push_back(ReadCorners(primitive, mesh.Vertices.size()));
        if (!hasNormals) mesh.RecalculateNormals();
        return mesh;
    }

    std::vector<std::uint32_t> ReadCorners(const tinygltf::Primitive& primitive, std::size_t vertexCount) {
        std::vector<std::uint32_t> indices(vertexCount);
        std::iota(indices.begin(), indices.end(), 0);
        if (primitive.indices >= 0) indices = _file.ReadIndices(primitive.indices);
        if (indices.size() % 3 != 0 || std::ranges::any_of(indices, [=](auto index) { return index >= vertexCount; })) {
            GltfFile::Fail("a triangle lacks a corner");
        }
        for (std::size_t corner = 0; corner < indices.size(); corner += 3) {
            std::swap(indices[corner + 1], indices[corner + 2]);
        }
        return indices;
    }

    void ReadPart(int nodeIndex, int parent, int depth) {
        const auto& node = GltfFile::At(_json.nodes, nodeIndex);
        if (!_visited.insert(nodeIndex).second || depth > DeepestModelPart) GltfFile::Fail("its nodes form no tree");
        if (node.mesh >= 0) GltfFile::At(_json.meshes, node.mesh);

        const int index = static_cast<int>(_model.Parts.size());
        _model.Parts.push_back({node.name.empty() ? "Part" : node.name, parent, std::max(node.mesh, ModelData::None)});
        ReadPose(node, _model.Parts.back());
        for (const int child : node.children) ReadPart(child, index, depth + 1);
    }

    GltfFile _file;
    const tinygltf::Model& _json;
    ModelData _model;
    std::set<std::string> _surfaceNames;
    std::set<std::string> _shapeNames;
    std::map<int, int> _images;
    std::set<int> _visited;
};

}  // namespace

ModelData ModelData::FromGltf(std::span<const std::uint8_t> file) {
    return GltfReader(file).Read();
}

}  // namespace engine
