#pragma once

#include "engine/effects/ribbon_renderer.h"

namespace engine {

/// A band through given points.
class LineRenderer : public RibbonRenderer {
public:
    DESCRIBED(LineRenderer);

    std::vector<Vector3> Points;
    bool InWorldSpace = true;  ///< Otherwise the points are in the object's own.

private:
    void ListKnots(std::vector<Knot>& knots) const override;
};

}  // namespace engine
