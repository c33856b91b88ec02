#pragma once

#include <span>
#include <vector>

#include "engine/effects/line_renderer.h"
#include "engine/effects/trail_renderer.h"
#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// Gives its renderer a flat ring in the xy plane, made anew in each frame.
class ConfettiEffect : public Component {
public:
    DESCRIBED(ConfettiEffect);

    enum class UvProjection { AngularRadial, ProjectZ };

private:
    void WhenCreated() override;
    void EachFrame() override;
    void WhenDestroyed() override { Destroy(_mesh); }

    Weak<MeshRenderer> _renderer;
    float _innerRadius = 0.5f;
    float _thickness = 1;
    int _angularSegmentCount = 3;
    UvProjection _uvProjection{};
    Weak<Mesh> _mesh;
    MeshData _ring;  ///< Kept for its memory only.
};
DESCRIBED_ENUM(ConfettiEffect::UvProjection);

/// A cubic Bezier curve.
struct BezierCurve {
    Vector3 At(float t) const;
    /// Not of unit length.
    Vector3 DirectionAt(float t) const;

    Vector3 P0, P1, P2, P3;
};

/// Draws the curve of four control points, and spreads objects along it. A single one sits in the middle.
class SplineMeshBaker : public Component {
public:
    DESCRIBED(SplineMeshBaker);

private:
    void EachFrame() override;

    Weak<LineRenderer> _lineRenderer;
    std::vector<Weak<Transform>> _controlPoints;
    std::vector<Weak<Transform>> _snapPoints;
    float _offset = 0.1f;  ///< The share of the curve that they leave free at each end.
    int _segmentCount = 50;
};

/// Flies in a random arc to one of its targets, explodes and starts again; so does the space key.
class BezierRocket : public Component {
public:
    DESCRIBED(BezierRocket);

private:
    void WhenStarted() override;
    void EachFrame() override;
    void Launch();

    std::vector<Weak<Transform>> target;
    float speed = 5;  ///< Along the straight line.
    float controlPointRange = 5;
    float groundDistance = 0;  ///< Lifts the arc by so many times the range.
    Weak<SceneObject> explosionEffect;
    Weak<TrailRenderer> trail;
    BezierCurve _arc;
    float _progress = 0;
};

/// Samples a cardinal spline.
namespace SplineJobs {

struct SplineData {
    std::vector<Vector3> points, tangents, normals;
    std::vector<float> tValues;
};

/// An open spline runs from the second control point to the last but one. With too few points every sample is zero,
/// and a resolution below 2 gives none. Tension 0 is the Catmull-Rom curve.
SplineData CalculateSpline(std::span<const Vector3> controlPoints, float tension, bool closedLoop, int resolution);

}  // namespace SplineJobs

}  // namespace race
