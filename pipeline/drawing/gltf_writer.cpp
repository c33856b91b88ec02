/*
 * Builds a binary glTF file from a model in memory. The constructor does all the conversion: it
 * describes each part of the model in one JSON document and appends the raw data to one buffer,
 * which the JSON refers to by offset. Each image, surface, shape, part and rig adds exactly one
 * item to its list, in order, so the model's own indices serve as glTF indices unchanged. File
 * then packs the JSON and the buffer together. Geometry is mirrored on the way, so positions,
 * normals, rotations and matrices have to go through GltfSpace alike.
 */
#include "pipeline/drawing/gltf_writer.h"

#include <span>

#include <nlohmann/json.hpp>

#include "engine/math/rotation.h"
#include "engine/render/models/gltf_space.h"

namespace pipeline {
namespace {

using GltfJson = nlohmann::json;

constexpr int GltfFloat = 5126;
constexpr int GltfUnsignedShort = 5123;
constexpr int GltfUnsignedInt = 5125;

template <int size>
GltfJson NumberList(const glm::vec<size, float>& vector) {
    // Reads the components as an array that starts at x, which relies on them lying next to each
    // other in memory.
    return std::vector<float>(&vector.x, &vector.x + size);
}

template <class T>
void AppendBytes(Bytes& bytes, std::span<const T> items) {
    // Copies the items as they lie in memory. glTF is little-endian, so this needs a machine of
    // that byte order, and item types without padding.
    const auto* const first = reinterpret_cast<const std::uint8_t*>(items.data());
    bytes.insert(bytes.end(), first, first + items.size_bytes());
}

void AppendWords(Bytes& bytes, std::initializer_list<std::size_t> words) {
    // Each word is cut to 32 bits, the size that the header fields of a binary glTF have.
    AppendBytes<std::uint32_t>(bytes, std::vector<std::uint32_t>(words.begin(), words.end()));
}

std::size_t RoundedUpToWords(std::size_t size) {
    // For example, 5 becomes 8, while 0 and 8 stay as they are.
    return (size + 3) / 4 * 4;
}

class GltfWriter {
public:
    explicit GltfWriter(const ModelData& model) {
        _json["asset"] = {{"version", "2.0"}, {"generator", "tessaloon-content"}};
        _json["scene"] = 0;
        // Set up front so that the scene has a list of nodes even when the model has no parts.
        _json["scenes"][0]["nodes"] = GltfJson::array();
        for (const auto& image : model.Images) AddImage(image);
        for (const auto& surface : model.Surfaces) AddMaterial(surface);
        for (const auto& shape : model.Shapes) AddMesh(shape);
        for (const auto& part : model.Parts) AddNode(part);
        for (const auto& rig : model.Rigs) AddSkin(rig);
        // The length is known only after everything has been added, so this has to come last. A
        // model without data gets no buffer at all.
        if (!_buffer.empty()) _json["buffers"][0]["byteLength"] = _buffer.size();
    }

    Bytes File() const {
        constexpr std::size_t magic = 0x46546C67, jsonChunk = 0x4E4F534A, binaryChunk = 0x004E4942;
        std::string text = _json.dump();
        // Chunks must end on a multiple of four bytes, and spaces after the JSON don't change its
        // meaning.
        text.resize(RoundedUpToWords(text.size()), ' ');

        Bytes file;
        // The 8 bytes are the binary chunk's own header, its length and its type.
        const std::size_t binarySize = _buffer.empty() ? 0 : 8 + _buffer.size();
        // These five words take 20 bytes: 12 for the file header and 8 for the header of the JSON
        // chunk. With 98 characters of JSON, padded to 100, and a buffer of 40 bytes, the total is
        // 20 + 100 + 48 = 168.
        AppendWords(file, {magic, 2, 20 + text.size() + binarySize, text.size(), jsonChunk});
        AppendBytes<char>(file, text);
        if (!_buffer.empty()) AppendWords(file, {_buffer.size(), binaryChunk});
        AppendBytes<std::uint8_t>(file, _buffer);
        return file;
    }

private:
    /// Returns its index.
    int Add(const char* list, GltfJson item) {
        // The first item creates the list, so a list that nothing is added to doesn't appear in
        // the file.
        _json[list].push_back(std::move(item));
        return static_cast<int>(_json[list].size()) - 1;
    }

    template <class T>
    int AddView(const std::vector<T>& items) {
        const std::size_t offset = _buffer.size();
        AppendBytes<T>(_buffer, items);
        // Padding after each view makes the next one start on a multiple of four, as floats and
        // 32-bit indices need. The view's own byteLength leaves the padding out.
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

    template <class Item, class Get>
    int AddAttribute(const std::vector<Item>& items, Get get) {
        // The type that get returns decides the layout: its length of 2, 3 or 4 gives VEC2, VEC3
        // or VEC4. Components must be floats, as the accessor says so.
        std::vector<decltype(get(Item()))> values;
        for (const Item& item : items) values.push_back(get(item));
        return AddAccessor(values, "VEC" + std::to_string(get(Item()).length()), GltfFloat);
    }

    void AddImage(const Bytes& file) {
        // A JPEG file starts with the byte 0xFF and a PNG file doesn't. Anything else is labelled
        // as PNG too.
        const char* const type = file.at(0) == 0xFF ? "image/jpeg" : "image/png";
        // The inner Add runs first and returns the image's index. Each image gets one texture, so
        // a surface's image index is also its texture index.
        Add("textures", {{"source", Add("images", {{"bufferView", AddView(file)}, {"mimeType", type}})}});
    }

    void AddMaterial(const ModelData::Surface& surface) {
        GltfJson look{{"baseColorFactor", NumberList(GltfSpace::ToLinear(surface.Tint))}, {"metallicFactor", 0}};
        if (surface.Image != ModelData::None) look["baseColorTexture"]["index"] = surface.Image;
        // glTF has no place for the shader and its properties, so they travel in extras, which
        // other readers may ignore.
        GltfJson extras{{"shader", surface.Shader}};
        for (const auto& [name, value] : surface.Properties) extras[name] = NumberList(value);
        Add("materials", {{"name", surface.Name},
                          {"pbrMetallicRoughness", look},
                          {"emissiveFactor", NumberList(Vector3(GltfSpace::ToLinear(surface.Emission)))},
                          {"doubleSided", surface.TwoSided},
                          {"extras", extras}});
    }

    void AddMesh(const ModelData::Shape& shape) {
        // Made once, so that the primitives share the same accessors instead of each storing the
        // vertices again.
        const GltfJson attributes = Attributes(shape);
        GltfJson primitives = GltfJson::array();
        for (std::size_t subMesh = 0; subMesh < shape.Geometry.SubMeshes.size(); ++subMesh) {
            // This is a copy, because the model must stay as it is while the corners are swapped.
            auto indices = shape.Geometry.SubMeshes[subMesh];
            // A skipped sub-mesh still counts in subMesh, which keeps the others matched with
            // their surfaces. The mesh itself is added even if all are skipped, or later shapes
            // would shift to other indices.
            if (indices.empty()) continue;

            for (std::size_t corner = 0; corner + 2 < indices.size(); corner += 3) {
                // Mirroring turns triangles inside out, and swapping two corners turns them back:
                // 0, 1, 2 becomes 0, 2, 1.
                std::swap(indices[corner + 1], indices[corner + 2]);
            }
            primitives.push_back(
                {{"attributes", attributes}, {"indices", AddAccessor(indices, "SCALAR", GltfUnsignedInt)}});
            if (shape.Surfaces.at(subMesh) != ModelData::None) primitives.back()["material"] = shape.Surfaces[subMesh];
        }
        Add("meshes", {{"name", shape.Name}, {"primitives", primitives}});
    }

    /// One set of vertices for all the primitives of a shape.
    GltfJson Attributes(const ModelData::Shape& shape) {
        const auto& vertices = shape.Geometry.Vertices;
        const int positions =
            AddAttribute(vertices, [](const Vertex& vertex) { return GltfSpace::Mirror(vertex.Position); });
        const Bounds bounds = shape.Geometry.CalculateBounds();
        const Vector3 min = GltfSpace::Mirror(bounds.Min()), max = GltfSpace::Mirror(bounds.Max());
        // glTF requires the bounds of positions. Mirroring reverses the order along x, so the
        // smallest x comes from the mirrored maximum: 1 to 3 becomes -3 to -1.
        _json["accessors"][positions]["min"] = NumberList(Vector3(max.x, min.y, min.z));
        _json["accessors"][positions]["max"] = NumberList(Vector3(min.x, max.y, max.z));
        GltfJson attributes{
            {"POSITION", positions},
            {"NORMAL", AddAttribute(vertices, [](const Vertex& vertex) { return GltfSpace::Mirror(vertex.Normal); })},
            {"TEXCOORD_0", AddAttribute(vertices, [](const Vertex& vertex) { return GltfSpace::FlipUv(vertex.Uv); })},
            {"COLOR_0",
             AddAttribute(vertices, [](const Vertex& vertex) { return GltfSpace::ToLinear(vertex.Tint.ToColor()); })}};
        // Shapes without bones get no joints or weights.
        if (shape.Bones.empty()) return attributes;

        std::vector<std::array<std::uint16_t, 4>> joints;
        for (const VertexBones& vertex : shape.Bones) joints.push_back(vertex.Bones);
        attributes["JOINTS_0"] = AddAccessor(joints, "VEC4", GltfUnsignedShort);
        attributes["WEIGHTS_0"] = AddAttribute(shape.Bones, [](const VertexBones& vertex) {
            const auto& weights = vertex.Weights;
            return Vector4(weights[0], weights[1], weights[2], weights[3]);
        });
        return attributes;
    }

    void AddSkin(const ModelData::Rig& rig) {
        std::vector<Matrix4> matrices;
        for (const Matrix4& matrix : rig.BindPoses) matrices.push_back(GltfSpace::Mirror(matrix));
        // Bones are indices of parts, which are also indices of nodes. The matrices are mirrored
        // so that they match the mirrored vertices and nodes.
        Add("skins", {{"joints", rig.Bones}, {"inverseBindMatrices", AddAccessor(matrices, "MAT4", GltfFloat)}});
    }

    void AddNode(const ModelData::Part& part) {
        const Quaternion turn = GltfSpace::Mirror(part.Rotation);
        GltfJson node{{"name", part.Name},
                      {"translation", NumberList(GltfSpace::Mirror(part.Position))},
                      {"rotation", {turn.x, turn.y, turn.z, turn.w}},
                      {"scale", NumberList(part.Scale)}};
        if (part.Shape != ModelData::None) node["mesh"] = part.Shape;
        if (part.Rig != ModelData::None) node["skin"] = part.Rig;

        // A part without a parent goes into the scene, any other into the children of its parent's
        // node. That node must exist already, since at() throws otherwise, so parents have to come
        // before their children in the model.
        const int index = Add("nodes", std::move(node));
        (part.Parent == ModelData::None ? _json["scenes"][0]["nodes"] : _json["nodes"].at(part.Parent)["children"])
            .push_back(index);
    }

    GltfJson _json;
    // The data of all views, one after another. Offsets count from its start, so it may only grow
    // at the end.
    Bytes _buffer;
};

}  // namespace

Bytes EncodeGltf(const ModelData& model) {
    // All state lives in this one writer, so calls at the same time share nothing but the model
    // that they read.
    return GltfWriter(model).File();
}

}  // namespace pipeline
