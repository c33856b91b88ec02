#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/input/pointer_event.h"
#include "engine/gui/text/text.h"
#include "engine/render/render_texture.h"
#include "race/layer.h"

namespace race {

/// The overlay between the finish and the results. It waits for a tap, and fades the finish cameras' shots into each
/// other.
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
    /// Covers the view with a picture of itself, which stays for `time` seconds, and calls back behind that.
    void TransitionSceneAnim(float time, Action<> onCompleted);
    void TakePicture();
    void DropPicture();

    Weak<CanvasGroup> _backgroundImage;
    Weak<Image> _lastShot;
    Weak<Text> _tapText;
    Weak<SceneObject> _endGameUi;

    Tween _pulse;
    Tween _transition;
    Weak<RenderTexture> _picture;
};

}  // namespace race
