#pragma once

#include <array>
#include <optional>
#include <utility>
#include <vector>

#include "engine/math/color.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// Hands the control points of a strip and of an arrow to the shaders that bend them. A point's first child is the
/// handle of its tangent.
class SetGroundBezierProperties : public Component {
public:
    DESCRIBED(SetGroundBezierProperties);

    struct Strip {
        DESCRIBED(Strip);

        Weak<MeshRenderer> Surface;
        std::vector<Weak<Transform>> Points;  ///< Four.
    };

    /// Drops both strips on to the ground below the ground strip's points.
    void SetUp();

private:
    void WhenEnabled() override;
    void Publish(const Strip& strip) const;
    /// Where the point and its handle belong.
    std::optional<std::pair<Vector3, Vector3>> GroundAt(const Transform& point) const;

    Strip _ground, _arrow;
    Vector2 _tiling{1, 3};
    float _speed = 1;
    float _speedDiff = 0;
    float lengthRay = 3;
    LayerMask layerMask = LayerMask::All();
    Vector3 _angleRota{0, 0,
                       -90};  ///< Turns the ground's normal into the tangent, where only the middle is over ground.
};

/// A puff that grows along four points, and stays until it is reset.
class Smoke_Script : public Component {
public:
    DESCRIBED(Smoke_Script);

    void Play();
    void ResetValue();

private:
    void WhenCreated() override;
    void WhenEnabled() override { _playAwake ? Play() : ResetValue(); }
    void Grow(float share);

    Weak<MeshRenderer> _smokeMeshRenderer;
    std::vector<Weak<Transform>> _curvePoints;  ///< Four; the others start from the last.
    float _speed = 5;
    float _radiusMax = 5;
    bool _playAwake = false;
    Color _colorBelow, _colorAbove, _colorStoke, _colorOutline;
    std::array<Vector3, 4> _restPlaces;
};

/// Tells the shaders of the renderers below it where its middle is.
class StylizedSmoke : public Component {
public:
    DESCRIBED(StylizedSmoke);

private:
    void WhenCreated() override;
    void EachFrame() override;

    std::vector<Weak<Renderer>> _renderers;
};

}  // namespace race
