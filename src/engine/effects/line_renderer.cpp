/*
 * Turns the points into knots in world space for the ribbon, each with its share of the line's
 * length.
 */
#include "engine/effects/line_renderer.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(LineRenderer, FIELD(Points), FIELD(InWorldSpace));

void LineRenderer::ListKnots(std::vector<Knot>& knots) const {
    const Transform& pose = *GetTransform();
    float length = 0;
    for (const Vector3& point : Points) {
        const Vector3 position = InWorldSpace ? point : pose.TransformPoint(point);
        if (!knots.empty()) length += Distance(knots.back().Position, position);
        knots.push_back({position, pose.Up(), length});
    }
    // Along holds the distance so far until here: 0, 3 and 4 become 0, 0.75 and 1.
    for (Knot& knot : knots) knot.Along = Math::InverseLerp(0, length, knot.Along);
}

}  // namespace engine
