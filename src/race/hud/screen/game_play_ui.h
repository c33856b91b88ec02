#pragma once

#include "common/events/event_object.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "race/layer.h"

namespace race {

/// The root of the race's screen. It makes the back key a tap on the pause button.
class GamePlayUI : public Component {
public:
    DESCRIBED(GamePlayUI);

private:
    void WhenCreated() override;
    void EachFrame() override;
    Routine HideWhileLoading();

    Weak<Button> _pauseButton;
    Weak<Canvas> _canvas;
};

/// Makes the pause button pause and resume in turn.
class GamePlayUIController : public Component {
public:
    DESCRIBED(GamePlayUIController);

    void HandleOnPauseButtonClicked();
    /// For a pause that ends some other way.
    void ResetPausing() { isPausing = false; }

private:
    void WhenEnabled() override { ResetPausing(); }

    Weak<EventObject> pauseEvent;
    Weak<EventObject> resumeEvent;

    bool isPausing = false;
};

/// The race's page of instructions; it tells content when it first appears.
class HowtoPlayGameInGame : public Component {
public:
    DESCRIBED(HowtoPlayGameInGame);

private:
    void WhenCreated() override { OnShowLayer.Raise(); }

    Event<> OnShowLayer;
};

/// Closes that page.
class HowtoplayInGame : public Component {
public:
    DESCRIBED(HowtoplayInGame);

    void HidePopupHowToPlay() { HowtoplayPopup->SetActive(false); }

private:
    void WhenEnabled() override { CloseHowToPlay->OnClick += Bind(this, &HowtoplayInGame::HidePopupHowToPlay); }
    void WhenDisabled() override { CloseHowToPlay->OnClick -= Bind(this, &HowtoplayInGame::HidePopupHowToPlay); }

    Weak<Button> CloseHowToPlay;
    Weak<SceneObject> HowtoplayPopup;
};

}  // namespace race
