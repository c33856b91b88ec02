/*
 * Keeps one shared list of knocks and adds up what they do at a given place. A source only adds to
 * the list, while virtual cameras read it as they advance. Finished knocks are removed whenever
 * the list is fetched.
 */
#include "engine/cameras/impulse_source.h"

#include <vector>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace engine {

DESCRIBE(ImpulseSource, FIELD(Velocity), FIELD(Amplitude), FIELD(Frequency), FIELD(Duration), FIELD(Range),
         METHOD(Generate));

namespace {

/// A shift alone would leave the horizon still.
constexpr float DegreesPerUnitOfShift = 3;

struct Knock {
    float Age() const { return static_cast<float>(Time::PreciseNow() - Start); }

    Vector3 Origin;
    Vector3 Swing;
    float Frequency;
    float Duration;
    float Range;
    double Start;
};

std::vector<Knock>& LiveKnocks() {
    auto& knocks = Global<std::vector<Knock>>();
    // A knock with a `Duration` of 0 goes here too, before `JoltAt` would divide by it.
    std::erase_if(knocks, [](const Knock& knock) { return knock.Age() >= knock.Duration; });
    return knocks;
}

}  // namespace

void ImpulseSource::GenerateAt(Vector3 position, Vector3 velocity) {
    // The knock holds copies of the settings, so later changes to the source do not alter it.
    LiveKnocks().push_back({position, velocity * Amplitude, Frequency, Duration, Range, Time::PreciseNow()});
}

CameraJolt ImpulseSource::JoltAt(Vector3 position) {
    Vector3 shift;
    for (const Knock& knock : LiveKnocks()) {
        const float left = 1 - knock.Age() / knock.Duration;
        const float nearness = 1 - Math::InverseLerp(0, knock.Range, Distance(position, knock.Origin));
        // The sine starts at 0, so a knock sets in without a jump. The fade is squared: halfway
        // through, a quarter of the swing is left.
        shift += knock.Swing * (std::sin(2 * Math::Pi * knock.Frequency * knock.Age()) * left * left * nearness);
    }
    // Up and down also pitches the view, and sideways rolls it: a shift of -0.1 in y pitches by
    // 0.3 degrees.
    return {shift, Vector3(-shift.y, 0, -shift.x) * DegreesPerUnitOfShift};
}

}  // namespace engine
