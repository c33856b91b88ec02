#pragma once

#include <string>
#include <vector>

#include "common/variables/variable_object.h"
#include "engine/audio/audio_source.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "race/hud/start/start_effects.h"
#include "race/layer.h"

namespace race {

class BaseCarControlUI;
class RevUI;

enum class QTEMinigameStep { None, SetUp, StartGame, InputAllowed, Done };
enum class QTEResult { Neutral, TooSoon, TooLate, Succeed };

/// One piece of the ring around the button.
struct QTESurroundElement {
    DESCRIBED(QTESurroundElement);

    void Reset();
    void StartScaleUp() const;
    void RotateAction() const;

    Weak<RectTransform> element;
    float RotateSpeed = 5;            ///< Degrees a second, either way by chance.
    float RotateSpeedMultiplier = 2;  ///< While the ring shrinks.
    float ScaleUpTime = 1;
    float ScaleUpDelay = 0.1f;
    Vector3 DefaultScale{1, 1, 1};
    Vector3 TargetScale{1, 1, 1};
    bool SpeedChanged = false;
};

/// The timing minigame: near the end of the countdown a ring shrinks onto a button, which the player presses as the
/// ring meets it. The race cannot be paused meanwhile.
class RevQTEVersionUI : public Component {
public:
    DESCRIBED(RevQTEVersionUI);

    /// Judges a press by the ring's size.
    void OnQTEButtonClick();

    QTEResult Result = QTEResult::Neutral;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    void Advance();
    void PrepareMiniGameWithQTE();
    void StartQTE();
    void OnQTESucceed();
    void OnQTEFailed(bool tooSoon);
    void Conclude(Color color, const TermKey& caption, Color captionColor, Weak<AudioClip> clip);
    Routine ShakeButton();

    float RingScale() const { return SurroundParents->LocalScale().x; }
    void SetButtonText(const TermKey& caption) const;
    void SetActiveQTEButton(bool isActive) const;
    void ApplyColor(Color color) const;

    Weak<Button> QTE_Button;
    std::vector<QTESurroundElement> ButtonSurroundElements;
    Weak<RectTransform> SurroundParents;
    Weak<CanvasGroup> buttonGroupCanvasGroup;
    std::vector<Weak<Image>> ButtonImages;  ///< They take the result's colour.
    /// They take the colour of each step, and then the result's.
    std::vector<Weak<Image>> ImagesInvoled;
    Weak<Image> MainButtonFocusImage;
    Weak<Text> buttonText;
    Weak<Button> PauseButton;
    Weak<RevUI> revUI;
    Weak<SceneObject> TrigerUIObject;  ///< Shown until the ring appears.
    Weak<Text> tapToStartText;
    Weak<FloatVariable> _countDownTimer;

    float StartGameAt = 2;      ///< Seconds before the start at which the ring appears.
    float QuickTimeLength = 1;  ///< Seconds in which the ring shrinks.
    float SucceedScaleFactor = 0.35f;
    Vector2 AccurateOffset{0.1f, 0.2f};  ///< Allowed above and below that scale.
    Vector3 TargetScaleDown{1, 1, 1};
    bool ChangeRotateSpeedWhenFocus = false;

    Color NeutralColor = Colors::White;
    Color FocusColor = Colors::White;
    Color ButtonSucceedColor = Colors::Green;
    Color ButtonFailedColor = Colors::Red;
    Color ButtonTextColor_Perfect = Colors::Green;
    Color ButtonTextColor_Failed = Colors::White;
    Vector3 PerfectTextScaleTarget{1, 1, 1};
    float PerfectTextScaleDuration = 0.5f;
    TermKey Button_TapText{"TAP"};
    TermKey Button_WaitText{"WAIT"};
    TermKey Button_StartText{"START"};
    TermKey Button_FailedText{"FAIL"};
    TermKey Button_SucceedText{"NICE!"};
    float textBlinkrate = 1;
    GlowPulse _acceleratorPulse;
    PerfectGlow _perfectGlow;
    Weak<AudioSource> resultAudioSource;
    Weak<AudioClip> perfectAudioClip;
    Weak<AudioClip> failedAudioClip;
    float shakeDuration = 0.3f;
    float shakeAmount = 5;

    Weak<Rev> _rev;
    QTEMinigameStep CurrentStep = QTEMinigameStep::None;
    bool countDownDone = false;
    Tween _shrink;
    Tween _blink;
};

/// On that button: lets the minigame judge each press, and hands the finger on to the steering.
class QTEButtonEvents : public Component, public IPressHandler, public IDragHandler {
public:
    DESCRIBED(QTEButtonEvents);

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    bool WaitsForDragThreshold() const override { return false; }

private:
    Weak<RevQTEVersionUI> QTE_UI;
    Weak<BaseCarControlUI> ControlUI;
};

}  // namespace race
