#pragma once

#include <vector>

#include "engine/effects/line_renderer.h"
#include "engine/gui/text/text.h"
#include "engine/render/camera.h"
#include "tools/layer.h"

// Shapes of the plane that a tester moves by hand, to watch the game's routines for them at work.

namespace tools {

namespace GizmosExtend {

/// Makes the line a closed circle of `detail` straight pieces, which lies across the rotation's z axis. It has three
/// pieces at least.
void DrawWireCircle(LineRenderer& line, Vector3 position, Quaternion rotation, float radius, int detail);

}  // namespace GizmosExtend

/// A closed shape that can be dragged.
class PreviewShape : public Component {
public:
    DESCRIBED(PreviewShape);

    /// The index wraps.
    virtual Vector2 operator[](int index) const = 0;
    virtual void MoveBy(Vector2 way) = 0;

    int Count() const { return static_cast<int>(Vertices.size()); }
    Vector2 Middle() const;

    std::vector<Vector2> Vertices;

protected:
    Vector2 VertexAt(int index) const { return Vertices.at(index % Vertices.size()); }

private:
    void LateInFrame() override;

    Weak<LineRenderer> _outline;
};

class PreviewPolygon : public PreviewShape {
public:
    DESCRIBED(PreviewPolygon);

    Vector2 operator[](int index) const override { return VertexAt(index); }
    void MoveBy(Vector2 way) override;
};

/// A polygon that knows how far it moved in the last step.
class PreviewMovingPolygon : public PreviewShape {
public:
    DESCRIBED(PreviewMovingPolygon);

    Vector2 operator[](int index) const override { return VertexAt(index) + Offset; }
    void MoveBy(Vector2 way) override;

    Vector2 Offset;
    Vector2 LastMovement;
};

/// Drags the nearest shape with the finger. The shapes lie in the plane z = 0, which the main camera looks at.
class ShapeDragger : public Component {
public:
    DESCRIBED(ShapeDragger);

private:
    void EachFrame() override;

    std::vector<Weak<PreviewShape>> _shapes;
    Weak<PreviewShape> _held;
    Vector2 _lastPoint;
};

/// Where two lines cross.
class PreviewIntersect : public Component {
public:
    DESCRIBED(PreviewIntersect);

private:
    void WhenEnabled() override;

    Vector2 Line1V1, Line1V2, Line2V1, Line2V2;
    bool Intersect = false;
    Vector2 Intersection;
    Weak<Text> _label;
};

/// Where the outlines of two polygons cross.
class PreviewPolygonIntersect : public Component {
public:
    DESCRIBED(PreviewPolygonIntersect);

    bool Intersect = false;
    std::vector<Vector2> Intersections;

private:
    void EachFrame() override;

    Weak<PreviewPolygon> Polygon1;
    Weak<PreviewPolygon> Polygon2;
    Weak<Text> _label;
};

/// Where two polygons first touched in the last step. Without a touch the points stay as they were.
class PreviewMovingPolygonCollision : public Component {
public:
    DESCRIBED(PreviewMovingPolygonCollision);

    bool Collided = false;
    Vector2 ContactPointA;
    Vector2 ContactPointB;

private:
    void EachFrame() override;
    void ShowContact() const;

    Weak<PreviewMovingPolygon> ShapeA;
    Weak<PreviewMovingPolygon> ShapeB;
    Weak<Text> _label;
    Weak<LineRenderer> _mark;
};

/// Turns its object so that its plane spans two centres.
class PreviewPlane : public Component {
public:
    DESCRIBED(PreviewPlane);

private:
    void EachFrame() override;

    Weak<Transform> Center1;
    Weak<Transform> Center2;
};

}  // namespace tools
