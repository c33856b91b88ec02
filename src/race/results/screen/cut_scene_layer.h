#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/input/pointer_event.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

/// The overlay between the finish and the results. It waits for a tap, and hides the finish cameras' cuts.
class CutSceneLayer : public Component, public IClickHandler {
public:
    DESCRIBED(CutSceneLayer);

    // The scene calls both when the results are ready.
    /// Starts the wait for the tap.
    void EndGame();
    /// An elimination race opens its results by itself.
    void EndgameFlowBasedOnGameMode();

    void OnPointerClick(const PointerEvent&) override;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    Tween PlayAnim();
    void StopWaitingForTap();
    void HanldeClickContinueToEndGame();
    void ShowUIEndGame();
    void QuickShowEndGameUI();
    void ShowResultLayer();
    /// Calls back while the view is covered, which it stays for `time` seconds.
    void TransitionSceneAnim(float time, Action<> onCompleted);

    Weak<CanvasGroup> _backgroundImage;
    Weak<Text> _tapText;
    Weak<SceneObject> _endGameUi;

    Tween _pulse;
    Tween _transition;
};

}  // namespace race
