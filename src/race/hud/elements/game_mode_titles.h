#pragma once

#include <vector>

#include "common/variables/variable_object.h"
#include "data/records/enums/progression_enums.h"
#include "engine/gui/canvas.h"
#include "race/hud/elements/element_animations.h"
#include "race/hud/elements/mode_visuals.h"
#include "race/layer.h"

namespace race {

/// The card that explains a game mode before the start. Its parts slide in, stay and slide out; the first to finish
/// fades the whole card, once.
class GameModeTitleMovement : public Component {
public:
    DESCRIBED(GameModeTitleMovement);

    void StartTitleMovementAction();
    /// Hides every part, at its start.
    void SetStartPosition();
    /// Shows the whole card at once.
    void SetPreviewTitle();

    Event<> OnTitleEnd;

protected:
    void WhenCreated() override;

    Weak<GameModeVisualConfigure> currentModeplayConfig;  ///< Absent in a mode without a card.

private:
    using Element = GameModeUIElementSharedProperties::TitleElementMovement;

    void ApplyTitleOverrideValuesConfig();
    void SetUpRulesInstruction();
    Routine Move(Element element);
    void HideElements();

    Weak<ElimilationModeVisualConfigure> ElimilationModeConfig;
    Weak<TimeAttackModeVisualConfigure> TimeAttackModeConfig;
    Weak<TimeTrialModeVisualConfigure> TimeTrialModeConfig;
    Weak<CanvasGroup> elementsCanvas;
    std::vector<Element> titleElementMovementsSetup;
    float delayHide = 1;
    Weak<Text> numberOfRoundsField;
    Weak<Text> timerField;
    Weak<Text> ruleInstructionsField;
    Weak<FloatVariable> _timer;
    Weak<IntegerVariable> _currentRound;
    Weak<IntegerVariable> _numberOfRounds;

    bool hiding = false;
};

class CheckPointModeTitleMovement : public GameModeTitleMovement {
public:
    DESCRIBED(CheckPointModeTitleMovement);

private:
    void WhenCreated() override;

    Weak<Text> FirstCheckpointField;
};

/// Holds the cards, and a cover that keeps touches from the controls from when one is ready until it ends.
class GameModeTitleManager : public Component {
public:
    DESCRIBED(GameModeTitleManager);

    void SetTitleReady(ModePlay modePlay);
    void SetTitleMoving(ModePlay modePlay);
    void OnTitleMovingEnded() { coverImageToBlockRaycast->SetEnabled(false); }

private:
    /// Absent for a mode without one.
    Weak<GameModeTitleMovement> CardOf(ModePlay modePlay) const;

    Weak<Graphic> coverImageToBlockRaycast;
    Weak<GameModeTitleMovement> EliminationTitleMoveSet;
    Weak<GameModeTitleMovement> TimeAttackTitleMoveSet;
    Weak<GameModeTitleMovement> TimeTrialTitleMoveSet;
};

}  // namespace race
