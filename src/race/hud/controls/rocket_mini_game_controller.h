#pragma once

#include "engine/audio/audio_source.h"
#include "engine/gui/canvas.h"
#include "engine/gui/rect_transform.h"
#include "race/layer.h"
#include "race/loop/game_core.h"

namespace race {

class BaseControlAttachment;
class BlinkingRocketAlert;

/// Dodging a rocket: steering pushes a marker away from the sight, and the rocket misses if the marker is far enough
/// when it decides. The verdict goes to `GameplayMonitor`.
class RocketMiniGameController : public Component, public ICore {
public:
    DESCRIBED(RocketMiniGameController);

    void TickUpdate(float dt) override;
    void ShowUi(bool isShow) { _canvasGroup->SetAlpha(isShow ? 1 : 0); }
    void ResetData();

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenStarted() override;
    void WhenDisabled() override;
    void Listen(bool isListening);

    void HandlePlayerBecomeRocketTarget(bool isActive);
    void HandleConcludePlayerCanDodgeRocket(bool canDodge);
    void HandleRocketGetCloseToPlayer(bool isVeryClose);
    void HandlePlayerDodgeRocketUsingBlink(bool hasDodged);

    void ShowMarkers(bool areShown);
    /// Writes the verdict; true while the rocket would hit.
    bool MatchingUI() const;
    void MovingMatchingUI(float dt);

    Weak<RectTransform> centerUI;
    Weak<RectTransform> matchingUI;
    Weak<RectTransform> alertUI;
    Weak<CanvasGroup> _canvasGroup;
    Weak<AudioSource> normalAudio;
    Weak<AudioSource> fastAudio;
    Weak<BlinkingRocketAlert> _alert;
    float MatchingThreshold = 111;  ///< From the sight, in canvas units.
    float maxDif = 180;
    float speed = 30;  ///< Units a second at full steering.
    float LerpSpeed = 5;

    Weak<BaseControlAttachment> _controlAttachment;
    bool CheckInput = false;
};

}  // namespace race
