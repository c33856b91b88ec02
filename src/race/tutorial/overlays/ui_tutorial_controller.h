/*
 * Ties events and buttons to what the tutorial puts on screen, in two components that work apart
 * from each other. Both call Listen with true when enabled and with false when disabled, so a
 * subscription lasts as long as the component is active. The first turns its overlays on and off;
 * the second brings up a popup and then either hides it or leaves.
 */
#pragma once

#include "engine/scene/component.h"
#include "race/layer.h"

namespace engine {
class Button;
}

namespace race {

class CheckMark;
class EndGameTutorial;
class StoryTutorial;
class TutorialPrompt;

/// Shows and hides the tutorial's overlays as the broker's events say.
class UiTutorialController : public Component {
public:
    DESCRIBED(UiTutorialController);

private:
    void WhenEnabled() override { Listen(true); }
    void WhenDisabled() override { Listen(false); }

    void Listen(bool isListening);
    void StartStory();
    void ShowEndGameTutorial(bool isShown);
    void ShowCheckMark();
    void RemindDrive(bool isShown) { _remindDrive->SetActive(isShown); }

    Weak<StoryTutorial> _story;
    Weak<TutorialPrompt> _swipeHandTut;
    Weak<TutorialPrompt> _guideLineTut;
    Weak<TutorialPrompt> _itemBoxTut;
    Weak<TutorialPrompt> _useItemTut;
    Weak<TutorialPrompt> _tapUseNitroTut;
    Weak<TutorialPrompt> _nitroTutorial;
    Weak<TutorialPrompt> _doubleTapUseNitroTut;
    Weak<TutorialPrompt> _dodgeRocketTut;
    Weak<EndGameTutorial> _endGameTutorial;
    Weak<CheckMark> _checkMark;
    Weak<SceneObject> _remindDrive;
};

/// Asks whether the player really wants to leave the tutorial.
class PopupNotifyOutTutorial : public Component {
public:
    DESCRIBED(PopupNotifyOutTutorial);

private:
    void WhenEnabled() override { Listen(true); }
    void WhenDisabled() override { Listen(false); }

    void Listen(bool isListening);
    // The popup has to be an object other than the one that carries this component, since
    // deactivating that one would also end the listening.
    void Show() { _popup->SetActive(true); }
    void Hide() { _popup->SetActive(false); }
    void Leave();

    Weak<SceneObject> _popup;  ///< With its dim.
    Weak<Button> _escapeButton;
    Weak<Button> _yesButton;
    Weak<Button> _noButton;
    Weak<Button> _dimButton;
};

}  // namespace race
