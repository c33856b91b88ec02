#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include <tiny_gltf.h>

#include "engine/math/vector.h"

namespace engine {

/// A parsed glTF file that is not trusted. Everything here throws `FormatError` rather than read outside the file.
class GltfFile {
public:
    explicit GltfFile(std::span<const std::uint8_t> bytes);

    [[noreturn]] static void Fail(std::string_view reason);

    template <class T>
    static const T& At(const std::vector<T>& items, int index) {
        if (index < 0 || index >= std::ssize(items)) Fail("it refers to something that it lacks");
        return items[index];
    }

    const tinygltf::Model& Json() const { return _model; }

    /// Missing components read as (0, 0, 0, 1), and integers as fractions of their range.
    std::vector<Vector4> ReadVectors(int accessor);
    std::vector<std::uint32_t> ReadIndices(int accessor);
    std::vector<std::array<std::uint16_t, 4>> ReadJoints(int accessor);
    std::vector<Matrix4> ReadMatrices(int accessor);
    std::span<const std::uint8_t> ImageFile(int image) const;

private:
    /// Calls `visit` with the address of each element.
    template <class Visit>
    void ForEachElement(const tinygltf::Accessor& accessor, Visit visit);
    std::span<const std::uint8_t> ViewBytes(int view) const;

    tinygltf::Model _model;
    std::size_t _elementsRead = 0;
};

}  // namespace engine
