#include "race/camera/finish/car_watching.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(FollowCameraSettings, FIELD(SmoothTime), FIELD(LookatOffset), FIELD(FollowOffset), FIELD(MinShakeSpeed),
         FIELD(MaxShakeSpeed), FIELD(FollowOffsets), FIELD(TransitionOffsetDuration), FIELD(DelayChangeOffsetTime));
DESCRIBE(FixedCAMPoint, FIELD(Trans), FIELD(MaxLookatDistance));
DESCRIBE(PassingZoom, FIELD(NormalFOV), FIELD(ZoomedInFOV), FIELD(ZoomInDuration), FIELD(HoldDuration),
         FIELD(ZoomOutDuration));

Weak<BaseCarController> LeadingRacer(const std::vector<Weak<BaseCarController>>& cars, bool withPlayer) {
    Weak<BaseCarController> leader;
    for (const auto& car : cars) {
        if (!car || car->CurrentState != RacerState::Race || (car->IsPlayerCar && !withPlayer)) continue;
        if (!leader || car->CurrentDistance() > leader->CurrentDistance()) leader = car;
    }
    return leader;
}

Vector3 FollowCameraSettings::ShakeAt(float forwardSpeed) const {
    if (forwardSpeed <= MinShakeSpeed) return {};
    return Random::InsideUnitSphere() * (MaxShakeSpeed * Math::InverseLerp(MinShakeSpeed, MaxShakeSpeed, forwardSpeed));
}

void FollowCameraSettings::Chase(Transform& camera, Vector3 car, Vector3 offset, Vector3& velocity,
                                 float seconds) const {
    camera.SetPosition(SmoothDamp(camera.Position(), car + offset, velocity, SmoothTime, seconds));
    camera.LookAt(car + LookatOffset);
}

void FollowCameraSettings::Snap(Transform& camera, Vector3 car, Vector3 offset) const {
    camera.SetPosition(car + offset);
    camera.LookAt(car + LookatOffset);
}

void PassingZoom::Play(Weak<VirtualCamera> camera, Ease ease) {
    const Action<float> setLens = Bind(camera, [camera](float degrees) { camera->FieldOfView = degrees; });
    Stop();
    _sequence = Tweens::Sequence(camera)
                    .Append(Tweens::Value(camera->FieldOfView, ZoomedInFOV, ZoomInDuration, setLens).With(ease))
                    .Wait(HoldDuration)
                    .Append(Tweens::Value(ZoomedInFOV, NormalFOV, ZoomOutDuration, setLens).With(ease));
}

}  // namespace race
