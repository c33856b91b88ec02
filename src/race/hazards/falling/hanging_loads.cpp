/*
 * Gives the falling loads their own looks and sounds on top of the shared hazard: a bell that
 * wobbles to rest, a cabin with sparks, explosion and dust, and a container with smoke. The base
 * class decides when a load is armed, dropped or landed, and the hooks here switch effects in that
 * order. Each landing ends in Pin, which freezes the bell and the cabin but leaves the container
 * dynamic.
 */
#include "race/hazards/falling/hanging_loads.h"

#include "common/components/hierarchy.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/render/material.h"

namespace race {

DESCRIBE(DynamicBellAnimation, FIELD(liftAmount), FIELD(tiltAngle), METHOD(TestActive));
DESCRIBE(DynamicBellController, FIELD(dynamicBellAnimation), FIELD(dropSound).Optional(), FIELD(dustVFX).Optional());
DESCRIBE(KinematicCabinController, FIELD(dropSound).Optional(), FIELD(explosionSound).Optional(),
         FIELD(explosionVFX).Optional(), FIELD(dustVFX).Optional(), FIELD(electricImpactVFX).Optional());
DESCRIBE(ContainerController, FIELD(_materials), FIELD(_dayKeo).Optional(), FIELD(_smoke), METHOD(ChangeColor));

// Queues the whole wobble at once: a tip of 0.2 seconds and eight steps of 0.15, 1.4 seconds in
// all. In each step the turn and the move run side by side.
void DynamicBellAnimation::Active(Vector3 groundPos, Vector3 vectorUp) {
    constexpr float TipSeconds = 0.2f;
    constexpr float StepSeconds = 0.15f;
    constexpr int Steps = 8;
    const Vector3 up = Normalized(vectorUp);
    const Vector3 across = Cross(Vectors::Right, up);
    // The cross product vanishes when up is parallel to the right axis, and a zero vector gives no
    // direction to look in, so forward stands in.
    const Quaternion rest = LookRotation(Approximately(across, Vectors::Zero) ? Vectors::Forward : across, up);

    const auto wobble = Tweens::Sequence(this);
    const auto addStep = [&](Quaternion rotation, float lift, float seconds, Ease ease) {
        wobble.Append(Tweens::Rotate(GetTransform(), rotation, seconds).With(ease))
            .Join(Tweens::Move(GetTransform(), groundPos + up * lift, seconds).With(ease));
    };
    addStep(rest * Euler(tiltAngle, 0, 0), liftAmount, TipSeconds, Ease::OutSine);
    for (int step = 1; step <= Steps; ++step) {
        const float time = StepSeconds * static_cast<float>(step);
        // A cosine that fades exponentially. At the first step time is 0.15, so swing is about
        // -0.31 * 0.64 = -0.2: a fifth of the tilt, to the other side. By the last step, at 1.2,
        // it is about -0.02.
        const float swing = std::cos(4 * Math::Pi * time) * std::exp(-3 * time);
        // Read from the right: the rest pose is tilted, then spun about up, by 54 at the first
        // step. The lift uses the absolute swing, so the bell rises on either side and does not
        // sink below the ground point.
        addStep(AngleAxis(360 * time, up) * AngleAxis(swing * tiltAngle, rest * Vectors::Right) * rest,
                std::abs(swing) * liftAmount, StepSeconds, Ease::InOutSine);
    }
}

void DynamicBellAnimation::TestActive() {
    const auto parent = GetTransform()->Parent();
    Active(GetTransform()->Position(), parent ? parent->Up() : Vectors::Up);
}

void DynamicBellController::WhenLanded() {
    Helper::SetActive(dustVFX, true);
    dynamicBellAnimation->Active(groundPos.value_or(GetTransform()->Position()), projecter.Normal);
    // Physics has to let go of the body, or gravity and contacts would work against the wobble's
    // tweens.
    Pin(true);
}

void KinematicCabinController::WhenCreated() {
    // The base sets up the body, the board and the triggers; the effects are then hidden until
    // their hooks run.
    FallingHazard::WhenCreated();
    for (const auto& effect : {dustVFX, explosionVFX, electricImpactVFX}) Helper::SetActive(effect, false);
}

void KinematicCabinController::WhenArmed() {
    Helper::SetActive(electricImpactVFX, true);
}

void KinematicCabinController::WhenDropped() {
    PlayOnce(explosionSound);
    Helper::SetActive(explosionVFX, true);
    // The electric effect lasts from the arming to the drop, where the explosion takes over.
    Helper::SetActive(electricImpactVFX, false);
}

void KinematicCabinController::WhenLanded() {
    PlayOnce(dropSound);
    Helper::SetActive(dustVFX, true);
    Pin(true);
}

ContainerController::ContainerController() {
    fallingForce = 10;
    rayDistance = 50;
    // Wider than the base's 0.2, so the landing is noticed a little higher above the ground point.
    _landingDistance = 0.25f;
}

void ContainerController::ChangeColor() {
    for (const auto& material : _materials)
        material->SetColor(Properties::Tint, Color{Random::Value(), Random::Value(), Random::Value(), 1});
}

void ContainerController::WhenCreated() {
    FallingHazard::WhenCreated();
    _smoke->GetObject()->SetActive(false);
}

void ContainerController::WhenDropped() {
    Helper::SetActive(_dayKeo, false);
}

void ContainerController::WhenLanded() {
    Helper::SetActive(noticeBoard, false);
    // The smoke's object was switched off at creation and has to be active before it can play.
    _smoke->GetObject()->SetActive(true);
    _smoke->Play();
    if (audioSource) audioSource->Play();
    // False keeps gravity on, so the landed container can still be pushed, against heavy drag.
    Pin(false);
}

}  // namespace race
