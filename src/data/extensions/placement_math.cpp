/*
 * Does the arithmetic for placing and turning things in a scene: mapping and wrapping numbers,
 * finding points by heading and distance, and working with lines. The functions build on each
 * other, as when a point between two others is found from a heading and then a distance. Only
 * `GetUpwardFromPoint` asks the physics scene.
 */
#include "data/extensions/placement_math.h"

#include "common/components/game_layers.h"
#include "common/math/math_kit.h"
#include "engine/physics/physics.h"

namespace data::TUtilitis {

// Values outside the first range carry on in proportion: from 0 to 10 onto 100 to 200, 5 gives 150
// and 12 gives 220.
float CalculatorRaito(float value, float inMin, float inMax, float outMin, float outMax) {
    return inMax == inMin ? 0 : (value - inMin) / (inMax - inMin) * (outMax - outMin) + outMin;
}

float CalculatorRaitoCamp(float value, float inMin, float inMax, float outMin, float outMax) {
    return CalculatorRaito(Math::Clamp(value, inMin, inMax), inMin, inMax, outMin, outMax);
}

int ClampInfinity(int value, int vMin, int vMax) {
    const int first = std::min(vMin, vMax);
    const int count = std::abs(vMax - vMin) + 1;
    // The remainder of a negative number is negative, hence the added count and second remainder.
    // For 0 to 3 the count is 4: -1 becomes 3, and 4 becomes 0.
    return first + ((value - first) % count + count) % count;
}

float StepToEnd(float current, float end, float step) {
    constexpr float CloseEnough = 0.001f;
    // This close to the end the value stays as it is and is not set to the end.
    return std::abs(end - current) < CloseEnough ? current : Math::MoveTowards(current, end, step);
}

Vector3 GetPosWithAngleAnDistanceGolbal(Vector3 center, float angle, float distance, float high) {
    const float radians = angle * Math::Deg2Rad;
    // Sine goes to x and cosine to z, so 0 degrees points along z and 90 along x. The height is
    // added to that of the centre.
    return center + Vector3(std::sin(radians) * distance, high, std::cos(radians) * distance);
}

Vector3 GetPosBetween2Point(Vector3 root, Vector3 target, float distance, float high, float offerAngle) {
    const float heading = TransformHandleGeneral::GetAngleOfTwoPointY(root, target);
    return GetPosWithAngleAnDistanceGolbal(root, heading + offerAngle, distance, high);
}

Vector3 GetNearestPointOnLine(const Transform& line, Vector3 point) {
    return MathKit::ClosestPointOnLine(point, line.Position(), line.Position() + line.Forward());
}

Vector3 GetNearestPointOnLineRight(const Transform& line, Vector3 point) {
    return MathKit::ClosestPointOnLine(point, line.Position(), line.Position() + line.Right());
}

Vector3 GetPosOnLineWithDistance(const Transform& line, Vector3 point, float distance) {
    const Vector3 foot = GetNearestPointOnLine(line, point);
    // The foot, the point and the result form a right triangle: at distance 5 from a point 3 off
    // the line, the result lies 4 along it. The lower limit of 0 keeps the root valid when the
    // line is out of reach.
    const float along = std::sqrt(std::max(0.0f, distance * distance - glm::dot(point - foot, point - foot)));
    return foot + line.Forward() * along * Math::Sign(glm::dot(line.Position() - foot, line.Forward()));
}

Vector2 FindIntersection(Vector2 start1, Vector2 end1, Vector2 start2, Vector2 end2) {
    const Vector2 first = end1 - start1;
    const Vector2 second = end2 - start2;
    // Equal products mean a cross product of zero, which also holds when a line's two points
    // coincide. The comparison is exact, so nearly parallel lines still go on to a far
    // intersection.
    if (first.x * second.y == first.y * second.x)
        throw ArgumentError("Không có điểm giao nhau (hoặc đường thẳng trùng nhau).");
    return MathKit::Intersect(start1, end1, start2, end2).Point;
}

Vector3 GetUpwardFromPoint(Vector3 point) {
    constexpr float Reach = 100;
    const Vector3 up(0, 1, 0);
    // The ray meets only the showroom floor's layer, so cars and other objects in between do not
    // affect the normal. A floor more than 100 units down counts as absent.
    const auto hit = Physics::Raycast({point, -up}, Reach, {LayerMask::Of({GameLayers::ShowroomFloor})});
    return hit ? hit->Normal : up;
}

}  // namespace data::TUtilitis
