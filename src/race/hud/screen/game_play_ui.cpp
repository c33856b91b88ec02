#include "race/hud/screen/game_play_ui.h"

#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "engine/tasks/wait.h"
#include "race/session/game_play_manager.h"
#include "services/cache/game_cache.h"

namespace race {

DESCRIBE(GamePlayUI, FIELD(_pauseButton), FIELD(_canvas));
DESCRIBE(GamePlayUIController, FIELD(pauseEvent), FIELD(resumeEvent), METHOD(HandleOnPauseButtonClicked),
         METHOD(ResetPausing));
DESCRIBE(HowtoPlayGameInGame, FIELD(OnShowLayer));
DESCRIBE(HowtoplayInGame, FIELD(CloseHowToPlay), FIELD(HowtoplayPopup), METHOD(HidePopupHowToPlay));

void GamePlayUI::WhenCreated() {
    if (GamePlayManager::Instance() && GameCache::Current().IsLoadingBTutorial) StartRoutine(HideWhileLoading());
}

void GamePlayUI::EachFrame() {
    const bool canPause = !GameCache::Current().DeactiveOnAndroidBack && _pauseButton->IsActiveAndEnabled();
    if (canPause && Input::BackWasPressed()) _pauseButton->Click();
}

// The first stage loads behind the start-up screen.
Routine GamePlayUI::HideWhileLoading() {
    _canvas->SetEnabled(false);
    co_await WaitUntil([] { return GamePlayManager::Instance()->IsCompleteInit; });
    _canvas->SetEnabled(true);
}

void GamePlayUIController::HandleOnPauseButtonClicked() {
    isPausing = !isPausing;
    (isPausing ? pauseEvent : resumeEvent)->Raise();
}

}  // namespace race
