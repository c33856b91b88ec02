/*
 * Plays the parts of a car's blink. `BlinkEffect` runs on the game loop through its stages: it has
 * the portal swallow the model, marks the car as away when the delay is over, brings it back
 * shortly after and finally destroys its own object. `GhostEffect` works apart from it, on a car
 * event that gives the length of the jump, and draws a stretched copy of the car's shield shape in
 * to the car.
 */
#include "race/effects/combat/blink_effects.h"

#include <cmath>
#include <utility>

#include "common/math/math_kit.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/wait.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/effects/ramp.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE(Portal, FIELD(_portalParticle), FIELD(_blackHole), FIELD(_darken));
DESCRIBE(BlinkEffect, FIELD(_portal).Optional(), FIELD(level));
DESCRIBE(GhostEffect, FIELD(_ghostRoot), FIELD(_returnLerpParam), FIELD(_disappearEffectDuration), FIELD(_carLength),
         FIELD(_matchProgressEnd));

void Portal::Activate(Weak<Transform> target) {
    // The former model has to be back in place before `_target` changes, or nothing here could
    // restore it.
    ReleaseTarget();
    _target = target;
    StopRoutines();
    StartRoutine(Swallow());
}

void Portal::ReleaseTarget() {
    const auto target = std::exchange(_target, nullptr);
    if (!target) return;
    // A tween still running would overwrite the reset below. Emptying `_target` first makes a
    // second call harmless.
    Tweens::Kill(target);
    target->SetLocalPosition({});  // Not where it was: a hit may have thrown it up just then.
    target->SetLocalScale(Vectors::One);
}

void Portal::SetVisual(bool active) {
    _blackHole->SetEnabled(active);
    _darken->SetEnabled(active);
    active ? _portalParticle->Play() : _portalParticle->Stop();
}

Routine Portal::Swallow() {
    constexpr float Step = 0.1f;
    constexpr Vector3 Mouth{0, 2, 5};
    SetVisual(true);
    GetTransform()->SetLocalPosition(Mouth);
    GetTransform()->SetLocalScale(Vector3(0.01f));
    Tweens::Scale(GetTransform(), 1.5f, Step);
    co_await WaitSeconds(Step);

    // The target may have been released during the first wait, when the delay is under 0.1 s; the
    // portal then closes on nothing.
    if (_target) {
        Tweens::Scale(_target, 0.1f, Step);
        Tweens::MoveLocal(_target, Mouth, Step);
    }
    co_await WaitSeconds(Step);

    Tweens::Scale(GetTransform(), 0.0f, Step);
    SetVisual(false);
}

void BlinkEffect::SetTarget(Weak<BaseCarController> target, float timeDelay) {
    _player = target;
    _timeDelay = timeDelay;
}

void BlinkEffect::Process(float dt) {
    constexpr float AwaySeconds = 0.2f, LingerSeconds = 0.7f;
    // The first call only prepares and adds no time. Each call moves at most one stage, so a long
    // frame can't skip the start. With a delay of 0.5 the blink starts at 0.5, ends at 0.7 and the
    // object goes at 1.4.
    if (_stage == Stage::New) return PrepareBlink();

    _timer += dt;
    const float sinceJump = _timer - _timeDelay;
    if (_stage == Stage::Prepared && sinceJump >= 0) return StartBlink();
    if (_stage == Stage::Started && sinceJump >= AwaySeconds) return EndBlink();
    if (_stage == Stage::Ended && sinceJump >= AwaySeconds + LingerSeconds) Destroy(GetObject());
}

void BlinkEffect::WhenDisabled() {
    GameLoop::Remove(this);
    // If switched off in mid-jump, the car would otherwise stay marked as away.
    if (_stage == Stage::Started && _player) EndBlink();
}

void BlinkEffect::PrepareBlink() {
    _stage = Stage::Prepared;
    const auto model = _player->BodyTrans->Parent();
    // Without a model the body hangs directly under the car, and the portal would shrink and move
    // the whole car.
    if (_portal && model != _player->GetTransform()) _portal->Activate(model);  // A car may have no model.
}

void BlinkEffect::StartBlink() {
    constexpr int GoldenLevel = 5;
    _stage = Stage::Started;
    _player->IsInBlinkDimension = true;
    // Comes before the event, so its listeners find the model at full size and in place.
    if (_portal) _portal->ReleaseTarget();
    _player->OnStartBlink.Raise();

    // Level 5 gets yellow alone, levels 3 and 4 get blue and purple, level 2 only blue, and level
    // 1 none.
    if (level == GoldenLevel) return _player->OnPlayStarFieldYello.Raise(this);
    if (level >= 2) _player->OnPlayStarFieldBlue.Raise(this);
    if (level >= 3) _player->OnPlayStarFieldPurple.Raise(this);
}

void BlinkEffect::EndBlink() {
    _stage = Stage::Ended;
    _player->IsInBlinkDimension = false;
}

void GhostEffect::ActivateGhostEffect(float length, Weak<Material> material) {
    if (!_ghostModel) return;
    // Without a material the ghost keeps the one it has.
    if (material) _ghostModel->SetSharedMaterial(material);
    StopRoutines();
    StartRoutine(GhostReturnToPlayer(length));
}

void GhostEffect::WhenStarted() {
    const auto shape = _controller->Data().GetValue(BlackboardKeys::ShieldTransform);
    if (!shape) {
        Log::Warning("Can't create ghost model");
        return SetEnabled(false);
    }
    _ghostRoot->SetPosition(shape->GetTransform()->Position());
    _ghostRoot->GetObject()->SetActive(false);
    _ghostModel = Instantiate(shape, _ghostRoot);
    // The copy must show even if the shape it was made from is switched off; the inactive root
    // hides it until a blink.
    _ghostModel->SetEnabled(true);
}

Routine GhostEffect::GhostReturnToPlayer(float length) {
    constexpr float Arrived = 0.5f, RestSeconds = 0.1f, StepsPerSecond = 60;
    // The lower limit keeps this below 1, since at 1 the ghost would never arrive.
    const float kept = 1 - Math::Clamp(_returnLerpParam, 0.01f, 1);
    const float halfMatch = _matchProgressEnd / 2;
    SetDissolve(0);
    _ghostRoot->GetObject()->SetActive(true);
    // The power makes the speed independent of the frame rate: with 0.9 kept, a frame at 60 per
    // second leaves 0.9 of the way and one at 30 leaves 0.81. A length of 10 ends below 0.5 after
    // 29 steps at 60, and one under 0.5 skips the loop.
    for (float left = 1; left * length >= Arrived; left *= std::pow(kept, StepsPerSecond * Time::Delta())) {
        Stretch(left * length);
        SetMatch(halfMatch * (1 - left));
        co_await NextFrame();
    }

    Stretch(0);
    _controller->OnExitGhost.Raise();
    co_await WaitSeconds(RestSeconds);
    co_await Ramp(_disappearEffectDuration, Bind(this, [=, this](float share) {
                      // The factor 3 brings the match to its end value after a third of the
                      // dissolve.
                      SetMatch(Math::Lerp(halfMatch, _matchProgressEnd, share * 3));
                      SetDissolve(share);
                  }));
    _ghostRoot->GetObject()->SetActive(false);
}

void GhostEffect::Stretch(float behind) {
    _ghostRoot->SetLocalPosition(MathKit::WithZ(_ghostRoot->LocalPosition(), -behind));
    // With a car length of 3, being 6 behind gives a z scale of 3, and 0 gives the plain size.
    _ghostRoot->SetLocalScale(MathKit::WithZ(_ghostRoot->LocalScale(), behind / _carLength + 1));
}

void GhostEffect::SetMatch(float match) {
    _ghostModel->Overrides().SetFloat(ShaderIDLib::March, match);
}

void GhostEffect::SetDissolve(float dissolve) {
    _ghostModel->Overrides().SetFloat(ShaderIDLib::Dissolve, dissolve);
}

}  // namespace race
