#pragma once

#include <vector>

#include "common/events/event_object.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "race/layer.h"

namespace race {

/// The root of the race's screen. The back key closes its topmost popup, or else is a tap on the pause button.
class GamePlayUI : public Component {
public:
    DESCRIBED(GamePlayUI);

private:
    void WhenCreated() override;
    void EachFrame() override;
    Routine HideWhileLoading();
    void GoBack() const;

    Weak<Button> _pauseButton;
    std::vector<Weak<Button>> _closeButtons;  ///< Of the popups other than the pause panel, the topmost first.
    Weak<Canvas> _canvas;
    bool _isShowingAdvert = false;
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
