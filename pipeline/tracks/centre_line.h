#pragma once

#include <vector>

#include "engine/core/node.h"
#include "engine/math/rotation.h"
#include "pipeline/layer.h"

namespace pipeline {

/// The closed centre line of a track, sampled evenly. It starts at the gate, which is the origin, heading along z.
class CentreLine {
public:
    /// The spacing that the samples come closest to.
    static constexpr float SampleDistance = 2;

    struct Frame {
        Vector3 Right() const { return Cross(Up, Forward); }
        Quaternion Rotation() const { return LookRotation(Forward, Up); }
        /// x to the right and y up.
        Vector3 Point(Vector2 across) const { return Position + Right() * across.x + Up * across.y; }

        Vector3 Position;
        Vector3 Forward;
        Vector3 Up;
    };

    /// Where a position lies, seen from above.
    struct Nearest {
        float Offset = 0;  ///< Positive to the right.
        float RoadHeight = 0;
    };

    /// From the `corners` and `heights` of a track's recipe.
    explicit CentreLine(const Node& track);

    const std::vector<Frame>& Samples() const { return _samples; }
    int Count() const { return static_cast<int>(_samples.size()); }
    /// The index wraps.
    const Frame& Sample(int index) const { return _samples[(index % Count() + Count()) % Count()]; }
    /// To each sample, and last once round.
    const std::vector<float>& Distances() const { return _distances; }
    float Length() const { return _distances.back(); }

    /// The distance wraps.
    Frame At(float distance) const;
    /// One over the radius; positive in a bend to the right.
    float CurvatureAt(float distance) const;
    Nearest NearestTo(Vector3 position) const;
    /// Whether the lap goes round to the right, so that the infield is on that side.
    bool TurnsRight() const;

private:
    std::vector<Frame> _samples;
    std::vector<float> _distances;
};

}  // namespace pipeline
