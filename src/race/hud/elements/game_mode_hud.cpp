/*
 * Picks the parts of the HUD that suit the race's mode. The mode is read once, on creation, and
 * each later step relies on it, so setup has to come after that. Setup prepares the title and the
 * progress panels, the intro moves the title, and the end of the race swaps the cutscene for the
 * results.
 */
#include "race/hud/elements/game_mode_hud.h"

#include "engine/core/describe.h"
#include "race/hud/elements/game_mode_titles.h"
#include "race/hud/progress/lap_progress_ui.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(GameModeHUD, FIELD(gameModeTitleManager), FIELD(OnGameModeUIInitialized), FIELD(endGameUi).Optional(),
         FIELD(endGameCutsceneUI).Optional(), FIELD(objectStandardProgressUI).Optional(),
         FIELD(standardProgressUI).Optional(), FIELD(objectEliminationProgressUI).Optional(),
         FIELD(objectTimeAttackProgressUI).Optional(), FIELD(rocketModeUI).Optional(), METHOD(ReplaceProgressHUD),
         METHOD(StartGameModeTitleIntro), METHOD(ShowResutEndgame));

namespace {

// Many panels are optional in the content, so an empty one is passed over.
void ShowIfPresent(Weak<SceneObject> object, bool isShown) {
    if (object) object->SetActive(isShown);
}

}  // namespace

void GameModeHUD::SetupHUDBaseOnGameMode() {
    gameModeTitleManager->SetTitleReady(currentGameMode);
    if (currentGameMode != ModePlay::Solo) ReplaceProgressHUD();
    // Raised last, so listeners find the title and panels already set.
    OnGameModeUIInitialized->Raise();
}

void GameModeHUD::ReplaceProgressHUD() {
    const bool isElimination = currentGameMode == ModePlay::Elimination;
    const bool isCheckPoint = currentGameMode == ModePlay::CheckPoint;
    ShowIfPresent(rocketModeUI, false);
    ShowIfPresent(objectEliminationProgressUI, isElimination);
    ShowIfPresent(objectTimeAttackProgressUI, isCheckPoint);
    // What the two special panels leave over, except in Rocket mode, which gets none of the three.
    ShowIfPresent(objectStandardProgressUI, !isElimination && !isCheckPoint && currentGameMode != ModePlay::Rocket);
    if (standardProgressUI) standardProgressUI->SetClockType(ClockUI::ClockType::Clock);
}

void GameModeHUD::StartGameModeTitleIntro() {
    // Standard has no title movement here and goes straight to its panels.
    currentGameMode == ModePlay::Standard ? ReplaceProgressHUD()
                                          : gameModeTitleManager->SetTitleMoving(currentGameMode);
}

void GameModeHUD::ShowResutEndgame() {
    ShowIfPresent(endGameCutsceneUI, false);
    ShowIfPresent(endGameUi, true);
}

void GameModeHUD::WhenCreated() {
    currentGameMode = GameStatic::Mode();
}

}  // namespace race
