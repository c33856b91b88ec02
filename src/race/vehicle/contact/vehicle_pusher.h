#pragma once

#include "race/basics/interactable_entity.h"
#include "race/vehicle/body/virtual_body.h"

namespace race {

class StunAttachment;

/// On a car's trigger: lines a car that touches it up with the track, slows it a little, shoves it aside and stuns it.
class VehiclePusher : public InteractableEntity {
public:
    DESCRIBED(VehiclePusher);

    /// The part of the other car that was hit; never `Front` or `Back`.
    static VehicleImpactZone FindPushZone(Vector3 otherFrontInThisLocalSpace, Vector3 thisFrontInOtherLocalSpace);
    /// Whether the car cannot be pushed at present.
    static bool IsOverrided(const BaseCarController& car);

    float IgnoreDuration() const override { return 0.25f; }

private:
    void HandleInteract(Weak<BaseCarController> vehicle) override;
    void Slow(Weak<BaseCarController> vehicle);
    void Shove(BaseCarController& vehicle, bool isHitOnLeft) const;

    Weak<VirtualBody> _body;
    Weak<StunAttachment> _stunPrefab;
    Vector3 _localFrontPoint;      ///< The middle of a car's front; the other car's is taken to be the same.
    float _duration = 0.25f;       ///< How many seconds the slow lasts.
    float _stunDuration = 0.125f;  ///< Seconds.
    float _slowPercent = 0.05f;    ///< Each push starts from what the last one worked out.
    float _cooldown = 2;           ///< Seconds between two slows.
    float _forceBias = 20;         ///< In m/s.
    double _nextSlowTime = 0;
};

}  // namespace race
