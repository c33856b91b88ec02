#pragma once

#include "engine/audio/audio_source.h"
#include "engine/effects/particle_system.h"
#include "engine/math/color.h"
#include "engine/render/renderer.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"

namespace race {

/// A wall beside a car that has left the road, the more solid the further the car strays, with sparks and a scrape
/// while they touch. It follows the car's four boundary events.
class BoundaryVisual : public BaseCarEffect {
public:
    DESCRIBED(BoundaryVisual);

private:
    void Listen(CarEvents& car) override;
    void WhenStarted() override;
    void EachFrame() override;

    void HandleCarLeaveRoad(bool isRight) { SetOffRoad(isRight, true); }
    void HandleCarEnterRoad(bool isRight) { SetOffRoad(isRight, false); }
    void HandleCarEnterBoundary(bool isRight) { SetTouching(isRight, true); }
    void HandleCarLeaveBoundary(bool isRight) { SetTouching(isRight, false); }
    void SetOffRoad(bool isRight, bool isOffRoad);
    void SetTouching(bool isRight, bool isTouching);
    Renderer& Wall() const { return _isRight ? *_boundaryEffectRight : *_boundaryEffectLeft; }

    Color _warningColor;
    Color _hittingColor;
    Weak<AudioSource> _hitBoundarySound;
    float _boundaryHeight = 2;
    float _carWidth = 2.5f;
    float _boundaryOffset = 14.5f;
    // The gaps between car and wall at which the wall begins to show, and is solid.
    float _acceptableDistance = 5;
    float _inacceptableDistance = 0.1f;
    float _frictionRotation = 90;
    Weak<Renderer> _boundaryEffectLeft, _boundaryEffectRight;
    Weak<ParticleSystem> _frictionCollideEffectLeft, _frictionCollideEffectRight;
    bool _isInWarningZone = false;
    bool _isRight = false;
};

}  // namespace race
