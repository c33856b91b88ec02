/*
 * Draws the warnings of an incoming rocket: two blinkers, a frame that shrinks onto the sight, and
 * an element that follows the car's aim point. One blinker runs on time and takes its pace from
 * its state; the other counts frames and follows the gameplay monitor's target event. Event
 * bindings are made on enable and removed on disable.
 */
#include "race/hud/controls/rocket_alerts.h"

#include "common/events/static_event_broker.h"
#include "common/time/delays.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/canvas.h"
#include "engine/render/camera.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(BlinkingRocketAlert, FIELD(images), FIELD(blinkingInterval));
DESCRIBE(RocketAlertUI, FIELD(mainImg), FIELD(text), FIELD(frameCounterThreshold));
DESCRIBE(RocketAlertScaler, FIELD(rect), FIELD(centerUI), FIELD(originalScale), FIELD(scaleMultiplier),
         FIELD(scaleBackTime), FIELD(scaleToSmallTime));
DESCRIBE(SetupPosition);

void BlinkingRocketAlert::WhenEnabled() {
    _state = BlinkState::Normal;
    Show(true);
}

void BlinkingRocketAlert::EachFrame() {
    _timer -= Time::Delta();
    if (_timer <= 0) Show(!_isLit);
}

void BlinkingRocketAlert::Show(bool isLit) {
    _isLit = isLit;
    _timer = GetInterval();
    for (const auto& image : images) {
        if (image) image->SetEnabled(isLit);
    }
}

void RocketAlertUI::WhenEnabled() {
    HandlePlayerBecomeRocketTarget(false);
    GameplayMonitor::Current().OnPlayerBecomeRocketTarget += Bind(this, &RocketAlertUI::HandlePlayerBecomeRocketTarget);
}

void RocketAlertUI::WhenDisabled() {
    GameplayMonitor::Current().OnPlayerBecomeRocketTarget -= Bind(this, &RocketAlertUI::HandlePlayerBecomeRocketTarget);
}

// Frames count only while the player is a target. At the default threshold of 10, every tenth such
// frame flips the image, and the text copies its new state.
void RocketAlertUI::EachFrame() {
    if (!_isTarget || ++_frameCounter < frameCounterThreshold) return;
    _frameCounter = 0;
    Show(!mainImg->IsEnabled());
}

void RocketAlertUI::HandlePlayerBecomeRocketTarget(bool isTrue) {
    _isTarget = isTrue;
    if (!isTrue) Show(false);
}

void RocketAlertUI::Show(bool isShown) {
    mainImg->SetEnabled(isShown);
    text->SetEnabled(isShown);
}

void RocketAlertScaler::WhenEnabled() {
    constexpr float Clearance = 1.075f;
    // The scale at which the frame ends up 7.5% wider than the sight. With an original scale of 1,
    // a frame 200 wide and a sight 100 wide, it is 0.5375.
    const float closedScale = originalScale * centerUI->Width() * Clearance / rect->Width();
    rect->SetLocalScale(Vectors::One * (originalScale * scaleMultiplier));
    // The second step gets what the first leaves of scaleToSmallTime: 3 - 0.2 = 2.8 seconds. The
    // max keeps it from going negative when scaleBackTime is the longer.
    _zoom = Tweens::Sequence(this)
                .Append(Tweens::Scale(rect, originalScale, scaleBackTime))
                .Append(Tweens::Scale(rect, closedScale, std::max(0.0f, scaleToSmallTime - scaleBackTime)));
}

void RocketAlertScaler::WhenDisabled() {
    // Killed first, so that the running zoom can't overwrite the restored scale.
    _zoom.Kill();
    if (rect) rect->SetLocalScale(Vectors::One * originalScale);
}

void SetupPosition::SetUp() {
    const auto camera = Camera::Main();
    if (!camera || !_vehicle) return;
    // Viewport points run from 0 to 1, while the element is anchored to the middle, hence the half
    // taken off. On a canvas 1000 wide, 0.75 becomes 250.
    const Vector2 point(camera->WorldToViewportPoint(_vehicle->RocketTargetWorldPoint->Position()));
    GetRectTransform()->SetAnchoredPosition((point - Vector2(0.5f, 0.5f)) * _canvasRect->Size());
}

void SetupPosition::WhenCreated() {
    _vehicle = Player::CurrentCar();
    _canvasRect = Canvas::RootOf(this)->GetRectTransform();
}

void SetupPosition::WhenEnabled() {
    Broker().ShowAlertRocket += Bind(this, &SetupPosition::SetupByEvent);
    SetUp();
}

void SetupPosition::WhenStarted() {
    _vehicle->RocketTargetWorldPoint->SetParent(_vehicle->BodyTrans);
    SetUp();
}

void SetupPosition::WhenDisabled() {
    Broker().ShowAlertRocket -= Bind(this, &SetupPosition::SetupByEvent);
}

void SetupPosition::EachPhysicsStep() {
    constexpr int StepsBetweenMoves = 5;
    if (++_frameCounter % StepsBetweenMoves == 0) SetUp();
}

void SetupPosition::SetupByEvent() {
    Helper::DelayFrame(this, 2, Bind(this, &SetupPosition::SetUp));
}

}  // namespace race
