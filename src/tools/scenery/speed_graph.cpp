/*
 * Simulates a car from standstill and draws its speed and distance as two lines, rebuilt from the
 * fields each frame. EachFrame steps through time and asks At for the acceleration. At picks the
 * nitro rule inside the nitro window and otherwise leaves the choice to ByType.
 */
#include "tools/scenery/speed_graph.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/errors.h"

namespace tools {

DESCRIBE_ENUM(SpeedGraph::AccelerationType, Linear, Table, Curve);
DESCRIBE_ENUM(SpeedGraph::NitroType, Fixed, Multiply, Add);
DESCRIBE(SpeedGraph, FIELD(VelocityColor), FIELD(DistanceColor), FIELD(Duration), FIELD(DeltaTime), FIELD(Type),
         FIELD(Nitro), FIELD(TableKeys), FIELD(TableValues), FIELD(MaxSpeed), FIELD(MaxAcceleration),
         FIELD(NitroMoment), FIELD(NitroDuration), FIELD(FixedNitro), FIELD(NitroScale), FIELD(NitroAdd),
         FIELD(MaxSpeedScaleWhenNitro), FIELD(_velocity), FIELD(_distance));

float SpeedGraph::Curve(float v, float maxSpeedScale) const {
    const float top = MaxSpeed * maxSpeedScale;
    // Falls evenly from MaxAcceleration at rest to 0 at the top speed, and is negative beyond it.
    // With a top of 50 and a MaxAcceleration of 10, a speed of 25 gives 5. The check avoids a
    // division by zero.
    return top == 0 ? 1 : (1 - v / top) * MaxAcceleration;
}

float SpeedGraph::CalAccByTable(float v) const {
    const std::size_t rows = std::min(TableKeys.size(), TableValues.size());
    for (std::size_t row = 0; row < rows; ++row) {
        // Keys must ascend. With keys 10, 20 and values 5, 3, a speed of 10 gives 3, and 20 gives
        // 0.
        if (TableKeys[row] > v) return TableValues[row];
    }
    return 0;
}

float SpeedGraph::ByType(float v, float maxSpeedScale) const {
    switch (Type) {
        case AccelerationType::Linear: return Linear(v);
        case AccelerationType::Table: return CalAccByTable(v);
        case AccelerationType::Curve: return Curve(v, maxSpeedScale);
    }
    throw RangeError("Unknown type of acceleration");
}

float SpeedGraph::At(float time, float v) const {
    // Both ends lie outside the window: a moment of 2 and a duration of 3 apply nitro after 2 s
    // and before 5 s.
    if (time <= NitroMoment || time >= NitroMoment + NitroDuration) return ByType(v, 1);
    switch (Nitro) {
        case NitroType::Fixed: return FixedNitro;
        case NitroType::Multiply: return ByType(v, MaxSpeedScaleWhenNitro) * NitroScale;
        case NitroType::Add: return ByType(v, MaxSpeedScaleWhenNitro) + NitroAdd;
    }
    throw RangeError("Unknown type of nitro");
}

void SpeedGraph::EachFrame() {
    constexpr float unitsPerMetre = 0.1f;
    _velocity->Points.clear();
    _distance->Points.clear();
    _velocity->Tint = Gradient(VelocityColor, VelocityColor);
    _distance->Tint = Gradient(DistanceColor, DistanceColor);
    // Without a positive step the loop below would never end. The lines are already cleared, so
    // they stay empty.
    if (DeltaTime <= 0) return;

    float speed = 0, distance = 0;
    for (float time = 0; time <= Duration; time += DeltaTime) {
        _velocity->Points.emplace_back(time, speed * unitsPerMetre, 0);
        _distance->Points.emplace_back(time, distance * unitsPerMetre, 0);
        // Distance uses the speed just updated: from rest, an acceleration of 10 over 0.02 s gives
        // a speed of 0.2 and a distance of 0.004.
        speed += At(time, speed) * DeltaTime;
        distance += speed * DeltaTime;
    }
}

}  // namespace tools
