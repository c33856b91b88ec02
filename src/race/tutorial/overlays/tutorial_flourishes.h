#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

/// The tick for a tutorial step that is done. It also plays while the game is paused.
class CheckMark : public Component {
public:
    DESCRIBED(CheckMark);

    void Show();

private:
    void WhenStarted() override;
    void Pepare() const;

    Weak<Image> _checkMarkImg;
    float _checkMarkShowDuration = 0.4f;
    float _existenceCheckMarkDuration = 0.5f;
    Ease _checkMarkShowEase = Ease::OutBack;

    Tween _sequence;
};

/// The tutorial's last words: two lines that fly in, hold, and leave to opposite sides, with the fanfare of every win.
class EndGameTutorial : public Component {
public:
    DESCRIBED(EndGameTutorial);

    /// The lines rest where they are at this call.
    void Show();
    void Hide() { _canvasGroup->SetAlpha(0); }

private:
    /// `side` is 1 for the right and -1 for the left.
    void Fly(Weak<Text> line, float side);

    Weak<SceneObject> _triumph;
    Weak<Text> _congratulationText;
    Weak<Text> _youWinText;
    Ease _easeIn = Ease::OutQuint;
    Ease _easeOut = Ease::InQuint;
    float _durationIn = 0.5f;
    float _durationExist = 1;
    float _durationOut = 0.5f;
    Weak<CanvasGroup> _canvasGroup;
};

}  // namespace race
