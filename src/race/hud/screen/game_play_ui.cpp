#include "race/hud/screen/game_play_ui.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "engine/tasks/wait.h"
#include "race/session/game_play_manager.h"
#include "services/cache/back_key.h"
#include "services/cache/game_cache.h"

namespace race {

DESCRIBE(GamePlayUI, FIELD(_pauseButton), FIELD(_closeButtons), FIELD(_canvas));
DESCRIBE(GamePlayUIController, FIELD(pauseEvent), FIELD(resumeEvent), METHOD(HandleOnPauseButtonClicked),
         METHOD(ResetPausing));
DESCRIBE(HowtoPlayGameInGame, FIELD(OnShowLayer));
DESCRIBE(HowtoplayInGame, FIELD(CloseHowToPlay), FIELD(HowtoplayPopup), METHOD(HidePopupHowToPlay));

void GamePlayUI::WhenCreated() {
    Broker().OnNitroAdsPause += Bind(this, [this] { _isShowingAdvert = true; });
    Broker().OnNitroAdsResume += Bind(this, [this] { _isShowingAdvert = false; });
    if (GamePlayManager::Instance() && GameCache::Current().IsLoadingBTutorial) StartRoutine(HideWhileLoading());
}

void GamePlayUI::EachFrame() {
    if (Input::BackWasPressed() && !BackKey::IsHeld()) GoBack();
}

void GamePlayUI::GoBack() const {
    for (const auto& button : _closeButtons) {
        if (button->AcceptsInput()) return button->Click();
    }
    // The advert's end resumes the race, which would then run on under the pause panel.
    if (!_isShowingAdvert) _pauseButton->Click();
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
