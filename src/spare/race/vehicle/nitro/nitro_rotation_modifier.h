#pragma once

#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// Turns its object to face the oncoming cars, a little after it is switched on.
class NitroRotationModifier : public Component {
public:
    DESCRIBED(NitroRotationModifier);

    void ApplyRotation();
    /// The way that the track runs from here; zero without a track.
    Vector3 GetRotateDirection() const;

private:
    void WhenEnabled() override;

    Vector3 eulerAngles;  ///< Applied afterwards, about its own axes.
    float wait = 0;
    Vector3 rotateDirection;  ///< Worked out when it is zero.
};

}  // namespace race
