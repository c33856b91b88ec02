/*
 * Plays the card that introduces a game mode before the start. As a card is created it takes the
 * speeds and texts of the running mode's configuration. The manager then picks the card by mode:
 * SetTitleReady raises the touch cover and sets the parts at their start, and SetTitleMoving runs
 * one routine per part. The first routine to finish raises OnTitleEnd, which brings the cover down
 * again. SetTitleReady has to come first, since it subscribes the manager to that event.
 */
#include "race/hud/elements/game_mode_titles.h"

#include "engine/animation/gui_tweens.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "engine/text/format.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(GameModeTitleMovement, FIELD(ElimilationModeConfig), FIELD(TimeAttackModeConfig), FIELD(TimeTrialModeConfig),
         FIELD(elementsCanvas), FIELD(titleElementMovementsSetup), FIELD(delayHide), FIELD(numberOfRoundsField),
         FIELD(timerField), FIELD(ruleInstructionsField), FIELD(_timer), FIELD(_currentRound), FIELD(_numberOfRounds),
         METHOD(SetPreviewTitle));
DESCRIBE(CheckPointModeTitleMovement, FIELD(FirstCheckpointField));
DESCRIBE(GameModeTitleManager, FIELD(coverImageToBlockRaycast), FIELD(EliminationTitleMoveSet),
         FIELD(TimeAttackTitleMoveSet), FIELD(TimeTrialTitleMoveSet), METHOD(OnTitleMovingEnded));

namespace {

constexpr float TitleFadeSeconds = 0.25f;

}  // namespace

void GameModeTitleMovement::StartTitleMovementAction() {
    SetStartPosition();
    // Starting from 0 matters because SetPreviewTitle may have left the canvas fully opaque.
    Tweens::Fade(elementsCanvas, 1, TitleFadeSeconds).From(0.0f);
    for (const auto& element : titleElementMovementsSetup) StartRoutine(Move(element));
}

void GameModeTitleMovement::SetStartPosition() {
    for (const auto& element : titleElementMovementsSetup) {
        element.HideElement();
        element.ApplyPositionStart();
    }
}

void GameModeTitleMovement::SetPreviewTitle() {
    elementsCanvas->SetAlpha(1);
    for (const auto& element : titleElementMovementsSetup) {
        element.ShowElement();
        element.ApplyMidlePositionEnd();
    }
}

void GameModeTitleMovement::WhenCreated() {
    ApplyTitleOverrideValuesConfig();
    if (currentModeplayConfig) SetUpRulesInstruction();
}

// The configuration's speeds replace those stored in the elements. This has to happen before
// StartTitleMovementAction, because Move works on a copy of its element and would miss a later
// change.
void GameModeTitleMovement::ApplyTitleOverrideValuesConfig() {
    switch (GameStatic::Mode()) {
        case ModePlay::Elimination: currentModeplayConfig = ElimilationModeConfig; break;
        case ModePlay::CheckPoint: currentModeplayConfig = TimeAttackModeConfig; break;
        case ModePlay::TimeTrial: currentModeplayConfig = TimeTrialModeConfig; break;
        // The configuration stays absent here, which is how WhenCreated knows to leave the text
        // fields alone.
        default: return;
    }
    for (auto& element : titleElementMovementsSetup) {
        element.IntroSpeed = currentModeplayConfig->TitleIntroSpeed;
        element.OutroSpeed = currentModeplayConfig->TitleOutroSpeed;
        element.StayStillDuraionMultiplier = currentModeplayConfig->TitleStayDurationMultiplier;
    }
}

void GameModeTitleMovement::SetUpRulesInstruction() {
    ruleInstructionsField->SetTerm(currentModeplayConfig->InstructionText.Key);
    // The time and the rounds are read once, at creation; the card doesn't follow the variables
    // afterwards.
    timerField->SetText(GameModeUIElementSharedProperties::GetClockHMSFormat(_timer->Value()));
    if (GameStatic::Mode() == ModePlay::Elimination)
        numberOfRoundsField->SetText(
            Format(Terms::Get("Race/Round"), _currentRound->Value(), _numberOfRounds->Value()));
}

// The element is taken by value, so the routine keeps its own copy across the waits.
Routine GameModeTitleMovement::Move(Element element) {
    co_await WaitSeconds(element.delay);
    element.ShowElement();
    element.ExecuteElementMoveIn();
    // The wait starts together with the slide in, so it has to cover both the slide and the stay.
    co_await WaitSeconds(element.IntroDurationSpeedApplied() + element.StayDurationSpeedApplied());
    element.ExecuteElementMoveOut();
    co_await WaitSeconds(delayHide);
    // The exchange returns the old flag: false for the first part to get here, true for those
    // after it, which therefore do nothing more.
    if (!std::exchange(hiding, true)) HideElements();
}

void GameModeTitleMovement::HideElements() {
    // The end is announced as the fade begins, so listeners don't wait for the last quarter of a
    // second.
    OnTitleEnd.Raise();
    Tweens::Fade(elementsCanvas, 0, TitleFadeSeconds);
}

void CheckPointModeTitleMovement::WhenCreated() {
    // The base has to run first, as it chooses the configuration that is cast below.
    GameModeTitleMovement::WhenCreated();
    if (const auto config = currentModeplayConfig.As<TimeAttackModeVisualConfigure>())
        FirstCheckpointField->SetTerm(config->FirstCheckpointText.Key);
}

void GameModeTitleManager::SetTitleReady(ModePlay modePlay) {
    const auto card = CardOf(modePlay);
    // Set in both cases, so a mode without a card never leaves the controls covered.
    coverImageToBlockRaycast->SetEnabled(static_cast<bool>(card));
    if (!card) return;

    card->GetObject()->SetActive(true);
    card->SetStartPosition();
    card->OnTitleEnd += Bind(this, &GameModeTitleManager::OnTitleMovingEnded);
}

void GameModeTitleManager::SetTitleMoving(ModePlay modePlay) {
    const auto card = CardOf(modePlay);
    card ? card->StartTitleMovementAction() : OnTitleMovingEnded();
}

// Has to cover the same modes as ApplyTitleOverrideValuesConfig; a card for a mode without a
// configuration there would show no instructions.
Weak<GameModeTitleMovement> GameModeTitleManager::CardOf(ModePlay modePlay) const {
    switch (modePlay) {
        case ModePlay::Elimination: return EliminationTitleMoveSet;
        case ModePlay::CheckPoint: return TimeAttackTitleMoveSet;
        case ModePlay::TimeTrial: return TimeTrialTitleMoveSet;
        default: return nullptr;
    }
}

}  // namespace race
