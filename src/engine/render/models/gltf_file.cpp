/*
 * Parses a glTF file, text or binary, into a model that the object keeps, and copies vectors,
 * indices, joints and matrices out of it. Size, chunk lengths and nesting are tested before the
 * parser runs, and ranges whenever data is read. Each typed read goes through ForEachElement,
 * which finds its bytes with ViewBytes and counts elements against one limit for the whole file. A
 * test that fails ends in Fail, which throws FormatError.
 */
#include "engine/render/models/gltf_file.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include <fmt/core.h>

#include "engine/core/errors.h"

namespace engine {

namespace {

constexpr std::size_t LargestGltfFile = 256 << 20;
/// Accessors may overlap, so a small file could otherwise ask for any amount of memory.
constexpr std::size_t MostGltfElements = 32 << 20;
// Braces and brackets count alike. The outermost object is the first level, so 64 levels pass and
// the 65th fails.
constexpr int DeepestGltfJson = 64;
// Twelve bytes of file header and the eight of the JSON chunk's own header.
constexpr std::size_t GlbHeaderSize = 20;
constexpr std::size_t GlbChunkHeaderSize = 8;

// Copies the bytes instead of casting the pointer, because an offset in a file need not suit the
// alignment of T. The caller must have made sure that sizeof(T) bytes are there.
template <class T>
T ValueAtBytes(const std::uint8_t* bytes) {
    T value;
    std::memcpy(&value, bytes, sizeof(T));
    return value;
}

/// The JSON of a binary file, once the lengths of its chunks have been found to fit.
std::span<const std::uint8_t> JsonChunkOf(std::span<const std::uint8_t> file) {
    // The size is tested first, since the length fields at bytes 8 and 12 can be read only once
    // the header is there. The stated length must match exactly, so extra bytes at the end are
    // refused too.
    if (file.size() < GlbHeaderSize || ValueAtBytes<std::uint32_t>(&file[8]) != file.size()) {
        GltfFile::Fail("its length is wrong");
    }
    const std::size_t jsonSize = ValueAtBytes<std::uint32_t>(&file[12]);
    if (jsonSize > file.size() - GlbHeaderSize) GltfFile::Fail("it is cut short");

    // After the JSON comes nothing, or a chunk with its own header. In a file of 60 bytes with 24
    // of JSON, 16 remain, so that chunk may state at most 8. The header's size is tested before it
    // is subtracted, or the difference could wrap round.
    const auto rest = file.subspan(GlbHeaderSize + jsonSize);
    if (!rest.empty() && (rest.size() < GlbChunkHeaderSize ||
                          ValueAtBytes<std::uint32_t>(rest.data()) > rest.size() - GlbChunkHeaderSize)) {
        GltfFile::Fail("it is cut short");
    }
    return file.subspan(GlbHeaderSize, jsonSize);
}

/// The parser recurses into nested values.
void CheckJsonDepth(std::span<const std::uint8_t> json) {
    int depth = 0;
    bool inText = false;
    for (std::size_t index = 0; index < json.size(); ++index) {
        const auto letter = json[index];
        // A backslash takes the next letter with it, so an escaped quote does not end the text.
        // Brackets within text nest nothing and are not counted.
        if (letter == '\\') ++index;
        if (letter == '"') inText = !inText;
        if (inText) continue;

        depth += (letter == '{' || letter == '[') - (letter == '}' || letter == ']');
        if (depth > DeepestGltfJson) GltfFile::Fail("it is nested too deeply");
    }
}

/// Keeps a picture as its file. The parser has not checked the range of one in a buffer, so that is read later.
bool KeepImageFile(tinygltf::Image* image, int, std::string*, std::string*, int, int, const unsigned char* bytes,
                   int size, void*) {
    // An image without a buffer view has its bytes only during this call, so they are copied.
    // Nothing is decoded, so success does not mean that the picture can be read.
    if (image->bufferView < 0) image->image.assign(bytes, bytes + size);
    return true;
}

// Tells the parser that no file exists, so a URI in the model cannot make it open anything on the
// disk.
tinygltf::FsCallbacks NoOtherFiles() {
    tinygltf::FsCallbacks files{};
    files.FileExists = [](const std::string&, void*) { return false; };
    files.ExpandFilePath = [](const std::string& path, void*) { return path; };
    files.ReadWholeFile = [](std::vector<unsigned char>*, std::string*, const std::string&, void*) { return false; };
    return files;
}

// Divides by the largest value of the type, so an unsigned byte of 255 gives 1. Signed types reach
// one step further below zero: -128 / 127 is about -1.008, which is raised to -1.
float ComponentAt(const std::uint8_t* element, int component, int type) {
    switch (type) {
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE: return element[component] / 255.0f;
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
            return ValueAtBytes<std::uint16_t>(element + 2 * component) / 65535.0f;
        case TINYGLTF_COMPONENT_TYPE_BYTE:
            return std::max(ValueAtBytes<std::int8_t>(element + component) / 127.0f, -1.0f);
        case TINYGLTF_COMPONENT_TYPE_SHORT:
            return std::max(ValueAtBytes<std::int16_t>(element + 2 * component) / 32767.0f, -1.0f);
        case TINYGLTF_COMPONENT_TYPE_FLOAT: return ValueAtBytes<float>(element + 4 * component);
        default: GltfFile::Fail("a vertex attribute has an unknown type");
    }
}

}  // namespace

GltfFile::GltfFile(std::span<const std::uint8_t> bytes) {
    // The comparison below needs four bytes, and the upper limit lets the length fit the unsigned
    // that the parser takes.
    if (bytes.size() < 4 || bytes.size() > LargestGltfFile) Fail("its length is wrong");

    const bool isBinary = std::memcmp(bytes.data(), "glTF", 4) == 0;
    CheckJsonDepth(isBinary ? JsonChunkOf(bytes) : bytes);

    tinygltf::TinyGLTF parser;
    parser.SetImageLoader(KeepImageFile, nullptr);
    parser.SetFsCallbacks(NoOtherFiles());
    std::string error;
    std::string warning;
    bool parsed = false;
    try {
        const auto size = static_cast<unsigned>(bytes.size());
        const auto* const text = reinterpret_cast<const char*>(bytes.data());
        parsed = isBinary ? parser.LoadBinaryFromMemory(&_model, &error, &warning, bytes.data(), size)
                          : parser.LoadASCIIFromString(&_model, &error, &warning, text, size, "");
    } catch (const std::exception& exception) {
        // A failure inside the parser thus reaches the caller as a FormatError, like the others.
        error = exception.what();
    }
    // Keeps the first line of the error. Without a line break, find gives npos and substr takes
    // the whole text.
    if (!parsed) Fail(error.substr(0, error.find('\n')));
}

void GltfFile::Fail(std::string_view reason) {
    throw FormatError(fmt::format("The model is damaged: {}", reason));
}

template <class Visit>
void GltfFile::ForEachElement(const tinygltf::Accessor& accessor, Visit visit) {
    if (accessor.sparse.isSparse) Fail("it has a sparse accessor");
    // The sum of elements never passes the limit, so this subtraction cannot wrap. An accessor
    // that is read twice counts twice.
    if (accessor.count > MostGltfElements - _elementsRead) Fail("it is too large");
    _elementsRead += accessor.count;

    // ViewBytes also tests the index of the view, so it has to come before the unchecked lookup of
    // the stride below.
    const auto bytes = ViewBytes(accessor.bufferView);
    const int componentSize = tinygltf::GetComponentSizeInBytes(accessor.componentType);
    const int components = tinygltf::GetNumComponentsInType(accessor.type);
    const int stride = accessor.ByteStride(_model.bufferViews[accessor.bufferView]);
    if (componentSize <= 0 || components <= 0 || stride <= 0) Fail("an accessor has an unknown type");
    // With no elements, count - 1 would wrap to a huge number in the next line.
    if (accessor.count == 0) return;

    // The last element needs its own size and not a whole stride: 3 elements of 12 bytes at a
    // stride of 32 take 2 * 32 + 12 = 76 bytes.
    const std::size_t length = (accessor.count - 1) * stride + static_cast<std::size_t>(componentSize) * components;
    if (accessor.byteOffset > bytes.size() || length > bytes.size() - accessor.byteOffset) {
        Fail("an accessor reaches beyond its data");
    }
    for (std::size_t index = 0; index < accessor.count; ++index) visit(&bytes[accessor.byteOffset + index * stride]);
}

std::vector<Vector4> GltfFile::ReadVectors(int accessorIndex) {
    const auto& accessor = At(_model.accessors, accessorIndex);
    // Of a type with more than four components, such as a matrix, only the first four are read.
    const int components = std::min(4, tinygltf::GetNumComponentsInType(accessor.type));
    std::vector<Vector4> vectors;
    ForEachElement(accessor, [&](const std::uint8_t* element) {
        Vector4& vector = vectors.emplace_back(0, 0, 0, 1);
        for (int axis = 0; axis < components; ++axis) {
            vector[axis] = ComponentAt(element, axis, accessor.componentType);
            // Only floats can fail this, since the integer types come out between -1 and 1.
            if (!std::isfinite(vector[axis])) Fail("a vertex is not a number");
        }
    });
    return vectors;
}

// The values are not compared with any vertex count here. That is left to the caller.
std::vector<std::uint32_t> GltfFile::ReadIndices(int accessorIndex) {
    const auto& accessor = At(_model.accessors, accessorIndex);
    std::vector<std::uint32_t> indices;
    ForEachElement(accessor, [&](const std::uint8_t* element) {
        switch (accessor.componentType) {
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE: return indices.push_back(*element);
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT: return indices.push_back(ValueAtBytes<std::uint16_t>(element));
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT: return indices.push_back(ValueAtBytes<std::uint32_t>(element));
            default: Fail("its indices have an unknown type");
        }
    });
    return indices;
}

std::vector<std::array<std::uint16_t, 4>> GltfFile::ReadJoints(int accessorIndex) {
    const auto& accessor = At(_model.accessors, accessorIndex);
    // The reads below take four components, and ForEachElement vouches only for as many as the
    // type has.
    if (accessor.type != TINYGLTF_TYPE_VEC4) Fail("its joints have an unknown type");
    std::vector<std::array<std::uint16_t, 4>> joints;
    ForEachElement(accessor, [&](const std::uint8_t* element) {
        switch (accessor.componentType) {
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
                joints.push_back({element[0], element[1], element[2], element[3]});
                return;
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
                joints.push_back(ValueAtBytes<std::array<std::uint16_t, 4>>(element));
                return;
            default: Fail("its joints have an unknown type");
        }
    });
    return joints;
}

std::vector<Matrix4> GltfFile::ReadMatrices(int accessorIndex) {
    const auto& accessor = At(_model.accessors, accessorIndex);
    if (accessor.type != TINYGLTF_TYPE_MAT4 || accessor.componentType != TINYGLTF_COMPONENT_TYPE_FLOAT) {
        Fail("a matrix has an unknown type");
    }
    std::vector<Matrix4> matrices;
    ForEachElement(accessor, [&](const std::uint8_t* element) {
        Matrix4& matrix = matrices.emplace_back();
        for (int place = 0; place < 16; ++place) {
            // The numbers come column by column: place 13 goes to column 3, row 1, the y of the
            // translation.
            matrix[place / 4][place % 4] = ValueAtBytes<float>(element + 4 * place);
            if (!std::isfinite(matrix[place / 4][place % 4])) Fail("a matrix is not made of numbers");
        }
    });
    return matrices;
}

// The span points into the model, so it must not outlive this object.
std::span<const std::uint8_t> GltfFile::ImageFile(int imageIndex) const {
    const auto& image = At(_model.images, imageIndex);
    return image.bufferView < 0 ? std::span(image.image) : ViewBytes(image.bufferView);
}

std::span<const std::uint8_t> GltfFile::ViewBytes(int viewIndex) const {
    const auto& view = At(_model.bufferViews, viewIndex);
    const std::span buffer(At(_model.buffers, view.buffer).data);
    // Subtracts after testing the offset, because offset + length could wrap round and seem to
    // fit.
    if (view.byteOffset > buffer.size() || view.byteLength > buffer.size() - view.byteOffset) {
        Fail("a view reaches beyond its buffer");
    }
    return buffer.subspan(view.byteOffset, view.byteLength);
}

}  // namespace engine
