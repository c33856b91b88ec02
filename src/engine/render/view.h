#pragma once

#include <array>
#include <span>

#include "engine/math/bounds.h"
#include "engine/math/ray.h"
#include "engine/scene/layers.h"

namespace engine {

/// What one camera sees at one moment.
struct View {
    /// Works out the rest from the two matrices.
    View(const Matrix4& worldToCamera, const Matrix4& projection);

    /// How far it sees things of that layer; 0 is no limit.
    float CullDistance(int layer) const { return layer < std::ssize(CullDistances) ? CullDistances[layer] : 0; }
    /// Whether some of the box may show.
    bool Sees(const Bounds& bounds, int layer) const;

    Matrix4 WorldToCamera;
    Matrix4 WorldToClip;
    Vector3 Position;
    Vector3 Right;
    Vector3 Up;
    Vector3 Forward;
    std::array<Vector4, 6> Frustum;  ///< Planes that face inwards.
    LayerMask Layers = LayerMask::All();
    std::span<const float> CullDistances;  ///< By layer; 0 or missing is no limit.
};

}  // namespace engine
