#include "pipeline/drawing/gltf_writer.h"

#include <span>

#include <nlohmann/json.hpp>

#include "engine/math/rotation.h"
#include "engine/render/models/gltf_space.h"

namespace pipeline {
namespace {

using GltfJson = nlohmann::json;

constexpr int GltfFloat = 5126;
constexpr int GltfUnsignedInt = 5125;

template <int size>
GltfJson NumberList(const glm::vec<size, float>& vector) {
    return std::vector<float>(&vector.x, &vector.x + size);
}

template <class T>
void AppendBytes(Bytes& bytes, std::span<const T> items) {
    const auto* const first = reinterpret_cast<const std::uint8_t*>(items.data());
    bytes.insert(bytes.end(), first, first + items.size_bytes());
}

void AppendWords(Bytes& bytes, std::initializer_list<std::size_t> words) {
    AppendBytes<std::uint32_t>(bytes, std::vector<std::uint32_t>(words.begin(), words.end()));
}

std::size_t RoundedUpToWords(std::size_t size) {
    return (size + 3) / 4 * 4;
}

class GltfWriter {
public:
    explicit GltfWriter(const ModelData& model) {
        _json["asset"] = {{"version", "2.0"}, {"generator", "tessaloon-content"}};
        _json["scene"] = 0;
        _json["scenes"][0]["nodes"] = GltfJson::array();
        for (const auto& image : model.Images) AddImage(image);
        for (const auto& surface : model.Surfaces) AddMaterial(surface);
        for (const auto& shape : model.Shapes) AddMesh(shape);
        for (const auto& part : model.Parts) AddNode(part);
        if (!_buffer.empty()) _json["buffers"][0]["byteLength"] = _buffer.size();
    }

    Bytes File() const {
        constexpr std::size_t magic = 0x46546C67, jsonChunk = 0x4E4F534A, binaryChunk = 0x004E4942;
        std::string text = _json.dump();
        text.resize(RoundedUpToWords(text.size()), ' ');

        Bytes file;
        const std::size_t binarySize = _buffer.empty() ? 0 : 8 + _buffer.size();
        AppendWords(file, {magic, 2, 20 + text.size() + binarySize, text.size(), jsonChunk});
        AppendBytes<char>(file, text);
        if (!_buffer.empty()) AppendWords(file, {_buffer.size(), binaryChunk});
        AppendBytes<std::uint8_t>(file, _buffer);
        return file;
    }

private:
    /// Returns its index.
    int Add(const char* list, GltfJson item) {
        _json[list].push_back(std::move(item));
        return static_cast<int>(_json[list].size()) - 1;
    }

    template <class T>
    int AddView(const std::vector<T>& items) {
        const std::size_t offset = _buffer.size();
        AppendBytes<T>(_buffer, items);
        _buffer.resize(RoundedUpToWords(_buffer.size()));
        return Add("bufferViews", {{"buffer", 0}, {"byteOffset", offset}, {"byteLength", items.size() * sizeof(T)}});
    }

    template <class T>
    int AddAccessor(const std::vector<T>& items, const std::string& type, int componentType) {
        return Add("accessors", {{"bufferView", AddView(items)},
                                 {"count", items.size()},
                                 {"type", type},
                                 {"componentType", componentType}});
    }

    template <class Get>
    int AddAttribute(const MeshData& mesh, Get get) {
        std::vector<decltype(get(Vertex()))> values;
        for (const Vertex& vertex : mesh.Vertices) values.push_back(get(vertex));
        return AddAccessor(values, "VEC" + std::to_string(get(Vertex()).length()), GltfFloat);
    }

    void AddImage(const Bytes& file) {
        const char* const type = file.at(0) == 0xFF ? "image/jpeg" : "image/png";
        Add("textures", {{"source", Add("images", {{"bufferView", AddView(file)}, {"mimeType", type}})}});
    }

    void AddMaterial(const ModelData::Surface& surface) {
        GltfJson look{{"baseColorFactor", NumberList(GltfSpace::ToLinear(surface.Tint))}, {"metallicFactor", 0}};
        if (surface.Image != ModelData::None) look["baseColorTexture"]["index"] = surface.Image;
        GltfJson extras{{"shader", surface.Shader}};
        for (const auto& [name, value] : surface.Properties) extras[name] = NumberList(value);
        Add("materials", {{"name", surface.Name},
                          {"pbrMetallicRoughness", look},
                          {"emissiveFactor", NumberList(Vector3(GltfSpace::ToLinear(surface.Emission)))},
                          {"doubleSided", surface.TwoSided},
                          {"extras", extras}});
    }

    void AddMesh(const ModelData::Shape& shape) {
        GltfJson primitives = GltfJson::array();
        for (int subMesh = 0; subMesh < std::ssize(shape.Geometry.SubMeshes); ++subMesh) {
            MeshData mirrored;
            mirrored.Append(shape.Geometry, subMesh, Trs({}, NoRotation, GltfSpace::Mirror(Vectors::One)));
            if (mirrored.Vertices.empty()) continue;

            primitives.push_back(Primitive(mirrored));
            if (shape.Surfaces.at(subMesh) != ModelData::None) primitives.back()["material"] = shape.Surfaces[subMesh];
        }
        Add("meshes", {{"name", shape.Name}, {"primitives", primitives}});
    }

    GltfJson Primitive(const MeshData& mesh) {
        const int positions = AddAttribute(mesh, [](const Vertex& vertex) { return vertex.Position; });
        const Bounds bounds = mesh.CalculateBounds();
        _json["accessors"][positions]["min"] = NumberList(bounds.Min());
        _json["accessors"][positions]["max"] = NumberList(bounds.Max());
        const GltfJson attributes{
            {"POSITION", positions},
            {"NORMAL", AddAttribute(mesh, [](const Vertex& vertex) { return vertex.Normal; })},
            {"TEXCOORD_0", AddAttribute(mesh, [](const Vertex& vertex) { return GltfSpace::FlipUv(vertex.Uv); })},
            {"COLOR_0",
             AddAttribute(mesh, [](const Vertex& vertex) { return GltfSpace::ToLinear(vertex.Tint.ToColor()); })}};
        return {{"attributes", attributes}, {"indices", AddAccessor(mesh.SubMeshes[0], "SCALAR", GltfUnsignedInt)}};
    }

    void AddNode(const ModelData::Part& part) {
        const Quaternion turn = GltfSpace::Mirror(part.Rotation);
        GltfJson node{{"name", part.Name},
                      {"translation", NumberList(GltfSpace::Mirror(part.Position))},
                      {"rotation", {turn.x, turn.y, turn.z, turn.w}},
                      {"scale", NumberList(part.Scale)}};
        if (part.Shape != ModelData::None) node["mesh"] = part.Shape;

        const int index = Add("nodes", std::move(node));
        (part.Parent == ModelData::None ? _json["scenes"][0]["nodes"] : _json["nodes"].at(part.Parent)["children"])
            .push_back(index);
    }

    GltfJson _json;
    Bytes _buffer;
};

}  // namespace

Bytes EncodeGltf(const ModelData& model) {
    return GltfWriter(model).File();
}

}  // namespace pipeline
