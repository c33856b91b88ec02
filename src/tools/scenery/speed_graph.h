#pragma once

#include <vector>

#include "engine/effects/line_renderer.h"
#include "tools/layer.h"

namespace tools {

/// Draws how a car would gain speed and distance by one of several rules. A unit is a second to the right, and ten
/// metres or m/s upwards.
class SpeedGraph : public Component {
public:
    DESCRIBED(SpeedGraph);

    enum class AccelerationType { Linear, Table, Curve };
    enum class NitroType { Fixed, Multiply, Add };

    // The acceleration at speed `v`.
    float Linear(float /*v*/) const { return MaxSpeed; }
    float Curve(float v, float maxSpeedScale) const;
    /// The value of the first key above `v`, or 0.
    float CalAccByTable(float v) const;

private:
    void EachFrame() override;

    float ByType(float v, float maxSpeedScale) const;
    float At(float time, float v) const;

    Color VelocityColor = Colors::Cyan;
    Color DistanceColor = Colors::Yellow;
    float Duration = 10;
    float DeltaTime = 0.02f;
    AccelerationType Type{};
    NitroType Nitro{};
    std::vector<float> TableKeys;
    std::vector<float> TableValues;
    float MaxSpeed = 0;
    float MaxAcceleration = 0;
    float NitroMoment = 0;
    float NitroDuration = 0;
    float FixedNitro = 0;
    float NitroScale = 1;
    float NitroAdd = 0;
    float MaxSpeedScaleWhenNitro = 1;
    Weak<LineRenderer> _velocity;
    Weak<LineRenderer> _distance;
};
DESCRIBED_ENUM(SpeedGraph::AccelerationType);
DESCRIBED_ENUM(SpeedGraph::NitroType);

}  // namespace tools
