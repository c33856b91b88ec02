/*
 * Steps round the lap at a fixed spacing, reads the curvature ahead of each step to choose a
 * straight or a bend arrow, and gathers the posed arrows under one object.
 */
#include "pipeline/tracks/direction_signs.h"

#include <cmath>

#include "pipeline/objects/node_writer.h"
#include "pipeline/tracks/placement.h"

namespace pipeline {

Node GivingDirectionArrowsSetup::Build(const CentreLine& line, const RoadWidth& width, const Node& origin) const {
    constexpr int StraightThinning = 3;
    const NodeWriter write(origin.Where());
    const auto bendAt = [&](float distance) {
        const float curvature = line.CurvatureAt(distance);
        // With the default 420, a radius of 500 gives 0.84 and counts as straight, while one of
        // 300 keeps its signed curvature.
        return std::abs(curvature) * StraightRadius < 1 ? 0 : curvature;
    };

    Node arrows = write.List();
    for (int index = 1; (index + 1) * Spacing < line.Length(); ++index) {
        const float distance = index * Spacing;
        const float bend = bendAt(distance + Spacing);
        if (bend == 0 && index % StraightThinning != 0) continue;

        const bool isRight = bend > 0;
        const bool isNarrow = std::max(std::abs(bend), std::abs(bendAt(distance + 2 * Spacing))) * NarrowRadius > 1;
        const std::string sharpness = isNarrow ? "Narrow" : "Width";
        Node arrow = write.Map({{"use", write.Text(bend == 0 ? "track/StraightArrow" : "track/BendArrow")}});
        if (bend != 0) {
            arrow.Set("bend", write.Text(sharpness + "Angle"));
            arrow.Set("points", write.Number(isRight ? 1 : -1));
        }
        // The product is zero or negative where the road is still straight, or bends the other
        // way, beside the arrow itself, so a long bend gets its board at its start and not at each
        // arrow.
        if (bend != 0 && bend * bendAt(distance) <= 0)
            arrow.Set("board", write.Text(sharpness + (isRight ? "Right" : "Left")));

        const CentreLine::Frame frame = line.At(distance);
        const float offset = width.BoundaryAt(distance) + (bend == 0 ? StraightHalfWidth : BendHalfWidth);
        // The outside of a right bend is on the left, hence the negative offset. A straight has
        // `isRight` false and so gets its arrow on the right.
        SetPose(arrows.Append(std::move(arrow)), frame.Point({isRight ? -offset : offset, 0}), frame.Rotation());
    }
    return write.Map({{"name", write.Text("Arrows")},
                      {"GivingDirectionArrows", write.Map({{"ArrowDatas", write.List({write.Text("./*")})}})},
                      {"children", arrows}});
}

}  // namespace pipeline
