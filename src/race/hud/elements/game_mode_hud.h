#pragma once

#include "common/events/event_object.h"
#include "data/records/enums/progression_enums.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

class GameModeTitleManager;
class LapProgressUI;

/// Switches on the progress display of the race's game mode, and readies its title card.
class GameModeHUD : public Component {
public:
    DESCRIBED(GameModeHUD);

    void SetupHUDBaseOnGameMode();
    void ReplaceProgressHUD();
    void StartGameModeTitleIntro();
    /// Goes from the finish's cut-scene to the results.
    void ShowResutEndgame();

private:
    void WhenCreated() override;
    void WhenStarted() override { SetupHUDBaseOnGameMode(); }

    Weak<GameModeTitleManager> gameModeTitleManager;
    Weak<EventObject> OnGameModeUIInitialized;
    // All of these are optional.
    Weak<SceneObject> endGameUi;
    Weak<SceneObject> endGameCutsceneUI;
    Weak<SceneObject> objectStandardProgressUI;
    Weak<LapProgressUI> standardProgressUI;
    Weak<SceneObject> objectEliminationProgressUI;
    Weak<SceneObject> objectTimeAttackProgressUI;
    Weak<SceneObject> rocketModeUI;  ///< It shows itself when its race starts.

    ModePlay currentGameMode = ModePlay::Standard;
};

}  // namespace race
