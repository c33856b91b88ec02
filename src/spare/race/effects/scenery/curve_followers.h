#pragma once

#include <vector>

#include "engine/effects/line_renderer.h"
#include "engine/effects/trail_renderer.h"
#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "race/layer.h"
#include "spare/race/effects/scenery/curve_geometry.h"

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

}  // namespace race
