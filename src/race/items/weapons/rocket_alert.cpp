/*
 * Tells players about rocket locks, with a warning on the chased player's car and an icon on a car
 * that the player's rocket chases. Both ask IsLockedOn again and again and end themselves once it
 * fails, so a rocket needn't report its end.
 */
#include "race/items/weapons/rocket_alert.h"

#include "engine/core/describe.h"
#include "engine/render/camera.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/items/skills/flight_skill.h"
#include "race/items/skills/invisibility.h"
#include "race/items/weapons/rocket_brain.h"
#include "race/tracking/gameplay_monitor.h"

namespace race {
namespace {

// The renderer is tested because an exploded rocket stays active for a while, up to 2 seconds in
// PvP, and must not hold the lock that long.
bool IsLockedOn(Weak<RocketBrain> rocket, Weak<BaseCarController> car) {
    return rocket && rocket->IsActiveAndEnabled() && rocket->Renderer()->IsEnabled() && rocket->Target.Car == car;
}

}  // namespace

DESCRIBE(RocketAlertAttachment);
DESCRIBE(EnemyCarRocketTargetNoti, FIELD(mainIcon));

void RocketAlertAttachment::AttachInstance(Weak<BaseCarController> target, Weak<RocketBrain> rocket) {
    const auto alert = GetInstance<RocketAlertAttachment>();
    // The rocket is set before attaching, since without one CheckDetached is true and the alert
    // would end at once.
    alert->_rocket = rocket;
    alert->Attach(target);
}

bool RocketAlertAttachment::CheckDetached() const {
    return !IsLockedOn(_rocket, _target);
}

void RocketAlertAttachment::Begin() {
    GameplayMonitor::Current().ResetDataRocketTargetUI.Raise();
    _target->IsShowingRocketAlert = true;
    GameplayMonitor::Current().OnPlayerBecomeRocketTarget.Raise(true);
}

void RocketAlertAttachment::Tick(float) {
    if (CheckDetached()) Detach();
}

void RocketAlertAttachment::End() {
    GameplayMonitor::Current().OnPlayerBecomeRocketTarget.Raise(false);
    _target->IsShowingRocketAlert = false;
}

void RocketAlertAttachment::HandleAddAttachment(Weak<Attachment> attachment) {
    const auto flight = attachment.As<FictionSkillAttachment>();
    const bool escapes = attachment.Is<InvisiableSkill>() || (flight && !flight->EatRocket);
    // The test comes first so that a rocket which has already turned to another target keeps it.
    // Once the target is cleared, the next Tick finds the lock gone and detaches the alert. A
    // flight with EatRocket set doesn't shake the rocket off.
    if (escapes && !CheckDetached()) _rocket->Target.Clear();
}

void EnemyCarRocketTargetNoti::WhenStarted() {
    _car = FindInParents<BaseCarController>();
    _car->OnPlayCarBecomingRocketTarget += Bind(this, &EnemyCarRocketTargetNoti::HandleCarBecomingRocketTarget);
}

void EnemyCarRocketTargetNoti::HandleCarBecomingRocketTarget(Weak<RocketBrainExtend> rocketBrain) {
    if (!rocketBrain->MyCar->IsPlayerCar) return;

    // One routine at a time owns the icon, so an older lock that ends can't hide the icon of a
    // newer one.
    StopRoutines();
    StartRoutine(ShowWhileLockedOn(rocketBrain));
}

Routine EnemyCarRocketTargetNoti::ShowWhileLockedOn(Weak<RocketBrain> rocket) {
    co_await WaitFrames(2);  // The rocket has its target a frame before it is fired.
    while (IsLockedOn(rocket, _car) && !_car->FinishedRace()) {
        mainIcon->SetEnabled(true);
        // Copying the camera's rotation keeps the flat icon facing the viewer.
        if (const auto camera = Camera::Main())
            mainIcon->GetTransform()->SetRotation(camera->GetTransform()->Rotation());
        co_await NextFrame();
    }
    mainIcon->SetEnabled(false);
}

}  // namespace race
