/*
 * Small helpers that the garage's screens carry for the tutorial. Some listen to tutorial events
 * and lift canvases by overriding their sorting, with true to lift and false to lower; the others
 * show a hand after a delay or keep one on a target. The manager's End raises several of these
 * events with false, then the done event, which lowers the tab and the listed canvases whatever
 * step was showing.
 */
#include "menu/tutorial/garage/screen_aids.h"

#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/tutorial/events.h"
#include "services/events/store_events.h"

namespace menu {

DESCRIBE(UpgradeCarTutorial, FIELD(skillBarCanvas), FIELD(carSkillCanvas), FIELD(buttonUpgradeCanvas),
         FIELD(payloadCanvas), FIELD(infoCarStats), FIELD(carSkillHand), FIELD(buttonUpgradeHand));
DESCRIBE(GarageToggleTut, FIELD(canvas));
DESCRIBE(SkipGarageTutManager, FIELD(canvasList), FIELD(skipEvent));
DESCRIBE(AutoShowHandTab, FIELD(handGO), FIELD(timeDelay));
DESCRIBE(HandTapPosition, FIELD(targetTransform).Optional());

void UpgradeCarTutorial::WhenCreated() {
    EventManager::OnShowCarSkillAllTutorial += Bind(this, &UpgradeCarTutorial::OnShowCarSkillAllTutorial);
    EventManager::OnShowCarMainSkillTutorial += Bind(this, &UpgradeCarTutorial::OnShowCarMainSkillTutorial);
    EventManager::OnShowButtonUpgradeTutorial += Bind(this, &UpgradeCarTutorial::OnShowButtonUpgradeTutorial);
    EventManager::OnShowCarPayloadIntroTutorial += Bind(this, &UpgradeCarTutorial::OnShowCarPayloadIntroTutorial);
}

/// Lifts the skills to be looked at, not to be tapped.
void UpgradeCarTutorial::OnShowCarSkillAllTutorial(bool isOn) {
    skillBarCanvas->SetOverridesSorting(isOn);
    skillBarCanvas->SetReceivesTouches(!isOn);
    // The skills have a canvas of their own inside the bar, so touches are switched off on both.
    carSkillCanvas->SetReceivesTouches(!isOn);
}

void UpgradeCarTutorial::OnShowCarMainSkillTutorial(bool isOn) {
    // Touches are left as they are, since here the player is meant to tap the skill under the
    // hand.
    carSkillCanvas->SetOverridesSorting(isOn);
    carSkillHand->SetActive(isOn);
}

void UpgradeCarTutorial::OnShowButtonUpgradeTutorial(bool isOn) {
    buttonUpgradeCanvas->SetOverridesSorting(isOn);
    buttonUpgradeHand->SetActive(isOn);
    // The car's stat buttons rest while the upgrade button is pointed at, so a tap on them does
    // not lead away from it.
    for (const auto& button : infoCarStats) button->SetInteractable(!isOn);
}

void UpgradeCarTutorial::OnShowCarPayloadIntroTutorial(bool isOn) {
    // Like the skill bar, the payload is lifted to be looked at and takes no taps until it is
    // lowered.
    payloadCanvas->SetOverridesSorting(isOn);
    payloadCanvas->SetReceivesTouches(!isOn);
}

void GarageToggleTut::WhenCreated() {
    EventManager::OnShowToggleToGarageTut.Set(Bind(this, &GarageToggleTut::Lift));
    // Lowers the tab even if the tutorial ends while it is lifted.
    EventManager::OnSkipGarageTutorialDone += Bind(this, [this] { Lift(false); });
}

void GarageToggleTut::WhenDestroyed() {
    EventManager::OnShowToggleToGarageTut.Clear();
}

void GarageToggleTut::Lift(bool isOn) {
    constexpr int Order = 3001;
    canvas->SetOverridesSorting(isOn);
    canvas->SetSortingOrder(Order);
    canvas->SetReceivesTouches(!isOn);
}

void SkipGarageTutManager::WhenCreated() {
    EventManager::OnSkipGarageTutorialDone += Bind(this, [this] {
        for (const auto& canvas : canvasList) {
            canvas->SetOverridesSorting(false);
            canvas->SetReceivesTouches(true);
        }
        // Raised after the loop, so its listeners find the canvases already lowered.
        skipEvent.Raise();
    });
}

Task<> AutoShowHandTab::ShowLater() {
    // Every enabling restarts the source, so the delay counts from the latest one.
    co_await WaitSeconds(timeDelay, _wait.Restart().Or(DestructionToken()));
    // Disabling does not itself cancel the wait, so the component may be off by the time the delay
    // is over.
    if (IsActiveAndEnabled()) handGO->SetActive(true);
}

void HandTapPosition::PointAt(Weak<Transform> target) {
    targetTransform = target;
    // An empty target switches the whole object off, and a later call with a real one brings it
    // back.
    GetObject()->SetActive(!!target);
}

void HandTapPosition::LateInFrame() {
    // Copied again every frame, so the hand follows a target that scrolls or moves. If the target
    // is gone, the hand stays at its last place.
    if (targetTransform) GetTransform()->SetPosition(targetTransform->Position());
}

}  // namespace menu
