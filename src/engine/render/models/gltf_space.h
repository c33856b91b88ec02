#pragma once

#include <cmath>

#include "engine/math/color.h"

/// glTF is right-handed, counts texture rows from the top and holds linear colours. Mirroring x keeps a model's top
/// and front where they are; it also reverses the order of a triangle's corners.
namespace engine::GltfSpace {

// Each of these is its own inverse.

inline Vector3 Mirror(Vector3 vector) {
    return {-vector.x, vector.y, vector.z};
}
inline Quaternion Mirror(Quaternion rotation) {
    return {rotation.w, rotation.x, -rotation.y, -rotation.z};
}
inline Matrix4 Mirror(Matrix4 matrix) {
    for (int other = 1; other < 4; ++other) {
        matrix[0][other] = -matrix[0][other];
        matrix[other][0] = -matrix[other][0];
    }
    return matrix;
}
inline Vector2 FlipUv(Vector2 uv) {
    return {uv.x, 1 - uv.y};
}

inline Color FromLinear(Vector4 color) {
    const auto encode = [](float c) { return c > 0.0031308f ? 1.055f * std::pow(c, 1 / 2.4f) - 0.055f : c * 12.92f; };
    return {encode(color.x), encode(color.y), encode(color.z), color.w};
}
inline Vector4 ToLinear(Color color) {
    const auto decode = [](float c) { return c > 0.04045f ? std::pow((c + 0.055f) / 1.055f, 2.4f) : c / 12.92f; };
    return {decode(color.r), decode(color.g), decode(color.b), color.a};
}

}  // namespace engine::GltfSpace
