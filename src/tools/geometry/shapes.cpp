#include "tools/geometry/shapes.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "common/math/math_kit.h"
#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "engine/platform/input.h"

namespace tools {

DESCRIBE(PreviewShape, FIELD(Vertices), FIELD(_outline));
DESCRIBE(PreviewPolygon);
DESCRIBE(PreviewMovingPolygon, FIELD(Offset), FIELD(LastMovement));
DESCRIBE(ShapeDragger, FIELD(_shapes));
DESCRIBE(PreviewIntersect, FIELD(Line1V1), FIELD(Line1V2), FIELD(Line2V1), FIELD(Line2V2), FIELD(_label));
DESCRIBE(PreviewPolygonIntersect, FIELD(Polygon1), FIELD(Polygon2), FIELD(_label));
DESCRIBE(PreviewMovingPolygonCollision, FIELD(ShapeA), FIELD(ShapeB), FIELD(_label), FIELD(_mark));
DESCRIBE(PreviewPlane, FIELD(Center1), FIELD(Center2));

namespace {

std::string Write(Vector2 point) {
    return fmt::format("({:.1f}, {:.1f})", point.x, point.y);
}

/// Hands on each point at which the segment crosses the shape's outline.
template <class Found>
void CrossOutline(const PreviewShape& shape, Vector2 from, Vector2 to, Found found) {
    for (int edge = 0; edge < shape.Count(); ++edge) {
        if (const auto crossing = MathKit::Intersect(from, to, shape[edge], shape[edge + 1])) found(crossing.Point);
    }
}

}  // namespace

void GizmosExtend::DrawWireCircle(LineRenderer& line, Vector3 position, Quaternion rotation, float radius, int detail) {
    const int pieces = std::max(detail, 3);
    line.Points.clear();
    for (int piece = 0; piece <= pieces; ++piece) {
        const float angle = static_cast<float>(piece % pieces) / static_cast<float>(pieces) * 2 * Math::Pi;
        line.Points.push_back(position + rotation * Vector3(std::cos(angle) * radius, std::sin(angle) * radius, 0));
    }
}

Vector2 PreviewShape::Middle() const {
    Vector2 sum;
    for (int index = 0; index < Count(); ++index) sum += (*this)[index];
    return sum / static_cast<float>(Count());
}

void PreviewShape::LateInFrame() {
    _outline->Points.clear();
    for (int index = 0; index <= Count(); ++index) _outline->Points.emplace_back((*this)[index], 0);
}

void PreviewPolygon::MoveBy(Vector2 way) {
    for (auto& vertex : Vertices) vertex += way;
}

void PreviewMovingPolygon::MoveBy(Vector2 way) {
    Offset += way;
    LastMovement = way;
}

void ShapeDragger::EachFrame() {
    for (const auto& shape : _shapes) shape->MoveBy({});  // What is not dragged has not moved.
    const auto camera = Camera::Main();
    if (!Input::IsPointerHeld() || !camera) {
        _held = nullptr;
        return;
    }
    const float depth = -camera->GetTransform()->Position().z;
    const Vector2 point(camera->ScreenToWorldPoint(Vector3(Input::PointerPosition(), depth)));
    if (Input::PointerWentDown()) {
        _held =
            *std::ranges::min_element(_shapes, {}, [&](const auto& each) { return Distance(each->Middle(), point); });
    } else if (_held) {
        _held->MoveBy(point - _lastPoint);
    }
    _lastPoint = point;
}

void PreviewIntersect::WhenEnabled() {
    const auto crossing = MathKit::Intersect(Line1V1, Line1V2, Line2V1, Line2V2);
    Intersect = static_cast<bool>(crossing);
    Intersection = crossing.Point;
    _label->SetText(Intersect ? "The lines cross at " + Write(Intersection) : "The lines do not cross");
}

void PreviewPolygonIntersect::EachFrame() {
    Intersections.clear();
    for (int edge = 0; edge < Polygon1->Count(); ++edge) {
        CrossOutline(*Polygon2, (*Polygon1)[edge], (*Polygon1)[edge + 1],
                     [&](Vector2 point) { Intersections.push_back(point); });
    }
    Intersect = !Intersections.empty();

    std::string text = "Crossings:";
    for (const Vector2& point : Intersections) text += " " + Write(point);
    _label->SetText(Intersect ? text : "The polygons do not cross");
}

void PreviewMovingPolygonCollision::EachFrame() {
    const Vector2 movement = ShapeA->LastMovement - ShapeB->LastMovement;
    float shortest = std::numeric_limits<float>::max();
    Collided = false;
    // Each vertex has come this way, as the other shape sees it.
    const auto sweep = [&](const PreviewShape& moved, const PreviewShape& other, Vector2 way, Vector2& ownContact,
                           Vector2& otherContact) {
        for (int index = 0; index < moved.Count(); ++index) {
            const Vector2 vertex = moved[index];
            CrossOutline(other, vertex - way, vertex, [&](Vector2 point) {
                Collided = true;
                const float travelled = Distance(vertex - way, point);
                if (travelled >= shortest) return;
                shortest = travelled;
                ownContact = vertex;
                otherContact = point;
            });
        }
    };
    sweep(*ShapeA, *ShapeB, movement, ContactPointA, ContactPointB);
    sweep(*ShapeB, *ShapeA, -movement, ContactPointB, ContactPointA);
    ShowContact();
}

void PreviewMovingPolygonCollision::ShowContact() const {
    constexpr float radius = 0.2f;
    constexpr int detail = 20;
    _label->SetText(fmt::format("{}. Last contact: {} and {}", Collided ? "Touched" : "Apart", Write(ContactPointA),
                                Write(ContactPointB)));
    GizmosExtend::DrawWireCircle(*_mark, Vector3(ContactPointA, 0), NoRotation, radius, detail);
}

void PreviewPlane::EachFrame() {
    const Vector3 way = Center1->Position() - Center2->Position();
    const Vector3 up = (Center1->Up() + Center2->Up()) / 2.0f;
    GetTransform()->SetForward(Cross(way, up));
}

}  // namespace tools
