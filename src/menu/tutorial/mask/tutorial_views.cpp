/*
 * Lifts the control that each hint is about and lowers it again when the hint goes. The base view
 * calls Lift on enabling and Lower on disabling, so a Lower has to undo just what its Lift did,
 * including when the control was not found. Controls come from provider slots that may be empty,
 * which is why the results are checked before use.
 */
#include "menu/tutorial/mask/tutorial_views.h"

#include "engine/core/describe.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/shared/quests/quest_item.h"

namespace menu {

DESCRIBE(UiTutorial_TapRace, FIELD(_targetMatchLevel));
DESCRIBE(UiTutorial_TapRacePvp);
DESCRIBE(UiTutorial_TapPlay);
DESCRIBE(UiTutorial_TapFindMatch);
DESCRIBE(UiTutorial_TapPlayRank);
DESCRIBE(UiTutorial_GotoCampaing);
DESCRIBE(UiTutorial_GotoWorkShop);
DESCRIBE(UiTutorial_GoToShop);
DESCRIBE(UiTutorial_GotoChest);
DESCRIBE(UiTutorial_ClaimChest);
DESCRIBE(UiTutorial_GotoQuest);
DESCRIBE(UiTutorial_NoneLinear);
DESCRIBE(UiTutorial_ClaimQuest);
DESCRIBE(UiTutorial_RememberCheckQuest);
DESCRIBE(UiTutorial_ClaimRewardQuest, FIELD(_dialog));

void UiTutorial_TapRace::Lift() {
    TapTutorialView::Lift();
    // The base Lift may have called MissTarget, which switches this object off. Lifting the stage
    // after that could leave it lifted, with no Lower to follow.
    if (!IsDimOff() && GetObject()->IsActiveSelf()) _matchItem = FindMatchItem();
    if (_matchItem) _matchItem->HightLight(true);
}

void UiTutorial_TapRace::Lower() {
    TapTutorialView::Lower();
    // Emptied as it is lowered, so a later Lift that looks for no stage does not lift the old one
    // again.
    if (const auto matchItem = std::exchange(_matchItem, {})) matchItem->HightLight(false);
}

void UiTutorial_TapRace::MissTarget() {
    // Without the race button the hint withdraws, unless the dim is off; then it stays on screen.
    if (!IsDimOff()) GetObject()->SetActive(false);
}

Weak<TargetUiTutorialTap> UiTutorial_TapRace::FindMatchItem() const {
    switch (_targetMatchLevel) {
        case 1: return EventManager::GetMacthItemTutorialLevel1.CallIfSet();
        case 2: return EventManager::GetMacthItemTutorialLevel2.CallIfSet();
        default: return nullptr;
    }
}

void UiTutorial_TapRacePvp::MissTarget() {
    if (!IsDimOff()) GetObject()->SetActive(false);
}

void UiTutorial_ClaimQuest::Lift() {
    const auto quest = EventManager::GetQuestItemTutorial.CallIfSet();
    // The list may have no quest to offer; the hint then has no target and stays where its
    // template puts it.
    _tap = quest ? quest->TargetUiTutorialTap() : nullptr;
    PointAt(_tap);
    if (_tap) _tap->HightLight(true);
}

void UiTutorial_ClaimQuest::Lower() {
    if (_tap) _tap->HightLight(false);
}

void UiTutorial_RememberCheckQuest::Lift() {
    _panel = EventManager::GetRewardProgressTutorial.CallIfSet();
    PointAt(_panel);
    // For this panel false does not lower it, as it does for the tap targets; DehightLight is the
    // call that undoes it.
    if (_panel) _panel->HightLight(false);
}

void UiTutorial_RememberCheckQuest::Lower() {
    if (_panel) _panel->DehightLight();
}

void UiTutorial_ClaimRewardQuest::Lift() {
    _panel = EventManager::GetRewardProgressTutorial.CallIfSet();
    _mileStone = EventManager::GetMileStoneRewardItemTutorial.CallIfSet();
    if (_panel) _panel->HightLight(true);
    if (!_mileStone) return;

    PointAt(_mileStone->TargetUiTutorialTap());
    _mileStone->OnChangeState += Bind(this, &UiTutorial_ClaimRewardQuest::OnChangeState);
    // The event reports changes alone, so the present state is passed in by hand for a reward that
    // can already be claimed.
    OnChangeState(_mileStone->CurrentMileStoneState());
}

void UiTutorial_ClaimRewardQuest::OnChangeState(MileStoneState state) {
    // The flag is set only when the state is CanClaim, because the first test cuts the second
    // short. Any earlier state leaves it false, and a second CanClaim returns here without lifting
    // twice.
    if (state != MileStoneState::CanClaim || std::exchange(_isLifted, true)) return;
    _dialog->SetActive(true);
    _mileStone->TargetUiTutorialTap()->HightLight(true);
}

void UiTutorial_ClaimRewardQuest::Lower() {
    if (_panel) _panel->DehightLight();
    if (!_mileStone) return;

    _mileStone->OnChangeState -= Bind(this, &UiTutorial_ClaimRewardQuest::OnChangeState);
    // The hint may close before the reward could be claimed, and then there is nothing to lower.
    // Clearing the flag lets the next showing lift it again.
    if (std::exchange(_isLifted, false)) _mileStone->TargetUiTutorialTap()->HightLight(false);
}

}  // namespace menu
