/*
 * Turns the knots that a derived class lists in world space into a strip of quads. Drawing and
 * bounds each fetch the knots afresh into one shared buffer, so a reference to it holds only until
 * the next fetch.
 */
#include "engine/effects/ribbon_renderer.h"

#include <array>

#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(RibbonRenderer, FIELD(Width), FIELD(WidthAlong), FIELD(Tint), FIELD(Flat));

const std::vector<RibbonRenderer::Knot>& RibbonRenderer::Knots() const {
    _knots.clear();
    ListKnots(_knots);
    return _knots;
}

Bounds RibbonRenderer::WorldBounds() const {
    const auto& knots = Knots();
    Bounds bounds{knots.empty() ? GetTransform()->Position() : knots.front().Position, {}};
    for (const Knot& knot : knots) bounds.Encapsulate(knot.Position);
    bounds.Size += Width;
    return bounds;
}

void RibbonRenderer::Build(DrawList& list, const DrawState& state, const View& view) {
    const auto& knots = Knots();
    std::array<DrawVertex, 2> lastEdge;
    for (std::size_t index = 0; index < knots.size(); ++index) {
        const Knot& knot = knots[index];
        const bool hasBefore = index > 0 && knot.IsJoined;
        const bool hasAfter = index + 1 < knots.size() && knots[index + 1].IsJoined;
        // An inner knot takes its direction from the knot before to the one after, so that the two
        // quads that meet there share one edge. At the end of a stroke the knot itself stands in
        // for the missing neighbour.
        const Vector3 heading =
            knots[hasAfter ? index + 1 : index].Position - knots[hasBefore ? index - 1 : index].Position;
        const Vector3 normal = Flat ? knot.Up : view.Position - knot.Position;
        const float width = Width * (WidthAlong.IsEmpty() ? 1 : WidthAlong.Evaluate(knot.Along));
        const Vector3 side = Normalized(Cross(normal, heading)) * (width / 2);

        const PackedColor tint(Tint.Evaluate(knot.Along));
        const std::array edge{DrawVertex{knot.Position + side, {knot.Along, 0}, tint},
                              DrawVertex{knot.Position - side, {knot.Along, 1}, tint}};
        // The corners run round the quad, hence the second edge in reverse; otherwise its sides
        // would cross.
        if (hasBefore) list.AddQuad(state, std::array{lastEdge[0], lastEdge[1], edge[1], edge[0]});
        lastEdge = edge;
    }
}

}  // namespace engine
