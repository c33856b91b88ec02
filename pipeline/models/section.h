#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/node.h"
#include "engine/math/curve.h"
#include "pipeline/layer.h"

namespace pipeline {

/// The slope at a point of a curve that never overshoots its neighbours, from the slopes to either side.
inline float SlopeThrough(float before, float after) {
    return before * after > 0 ? 2 * before * after / (before + after) : 0;
}

/// What varies along the z of a shape whose cross-section is written as formulas. A curve is one number, or `[z,
/// value]` points.
class SectionCurves {
public:
    /// `pitch` is the most by which two stations lie apart.
    SectionCurves(const Node& curves, const Node* pitch);

    const std::map<std::string, Curve>& ByName() const { return _curves; }
    /// In rising order: where a curve has a point, and between those, as far as all the curves reach.
    std::vector<float> Stations() const;

private:
    std::map<std::string, Curve> _curves;
    float _pitch = 0.2f;
};

}  // namespace pipeline
