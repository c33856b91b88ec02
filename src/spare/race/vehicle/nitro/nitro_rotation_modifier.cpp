/*
 * Turns the object against the direction of the track, once the delay after enabling has passed.
 * The direction is the one set in the field or, if that is zero, is taken from the track's path.
 */
#include "spare/race/vehicle/nitro/nitro_rotation_modifier.h"

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "race/track/race_track.h"

namespace race {

DESCRIBE(NitroRotationModifier, FIELD(eulerAngles), FIELD(wait), FIELD(rotateDirection), METHOD(ApplyRotation));

void NitroRotationModifier::ApplyRotation() {
    // A direction found here is kept, so later calls reuse it.
    if (Approximately(rotateDirection, Vectors::Zero)) rotateDirection = GetRotateDirection();
    // Still zero when no path was found: the rotation stays as it was.
    if (Approximately(rotateDirection, Vectors::Zero)) return;

    GetTransform()->SetRotation(LookRotation(-rotateDirection) * Euler(eulerAngles));
}

Vector3 NitroRotationModifier::GetRotateDirection() const {
    constexpr float ShareAhead = 0.05f;
    try {
        const auto& path = *RaceTrack::Instance()->Path();
        const float here = path.GetClosestPercentOnPath(GetTransform()->Position());
        // From 0.4 of the path, the direction runs towards the point at 0.45.
        return Normalized(path.GetPointAtTime(here + ShareAhead) - path.GetPointAtTime(here));
    } catch (const MissingError& error) {
        Log::Warning("Khong tim duoc Path hoac Car. {}", error.what());
        return {};
    }
}

void NitroRotationModifier::WhenEnabled() {
    Helper::Delay(this, wait, Bind(this, &NitroRotationModifier::ApplyRotation));
}

}  // namespace race
