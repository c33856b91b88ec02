#pragma once

#include <string>

#include "engine/animation/tween.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

/// The ways in which the HUD's numbers and labels react. Each is a field of its owner, set from content; times are game
/// seconds, and an image or a text may be left out.
namespace GameModeUIElementSharedProperties {

/// "02:05", without the hours.
std::string GetClockMSFormat(float value);
/// "01:02:05"
std::string GetClockHMSFormat(float value);
/// Minutes, seconds and hundredths: "01:15:45".
std::string GetClockFormatText(float value);

/// One moving part of a title card.
struct TitleElementMovement {
    DESCRIBED(TitleElementMovement);

    void ShowElement() const { elementRect->GetObject()->SetActive(true); }
    void HideElement() const { elementRect->GetObject()->SetActive(false); }
    void ApplyPositionStart() const { elementRect->SetAnchoredPosition(startPosition); }
    void ApplyMidlePositionEnd() const { elementRect->SetAnchoredPosition(midlePosition); }
    void ApplyPositionEnd() const { elementRect->SetAnchoredPosition(endPosition); }
    void ExecuteElementMoveIn() const;
    void ExecuteElementMoveOut() const;

    float IntroDurationSpeedApplied() const { return moveInLength / IntroSpeed; }
    float OutroDurationSpeedApplied() const { return moveOutLength / OutroSpeed; }
    float StayDurationSpeedApplied() const { return stayMidleTime * StayStillDuraionMultiplier; }

    Weak<RectTransform> elementRect;
    float delay = 0;
    Vector2 startPosition;
    float moveInLength = 0.3f;
    Vector2 midlePosition;
    float moveOutLength = 0.3f;
    Vector2 endPosition;
    float stayMidleTime = 1;
    float IntroSpeed = 1;
    float OutroSpeed = 1;
    float StayStillDuraionMultiplier = 1;
};

/// What the two bumps share: an element that jumps to another size and colour, and eases back.
struct ElementBump {
    DESCRIBED(ElementBump);

    /// Also ends the flash.
    void ApplyOriginalScale();
    void ApplyBumbScale() const { elementTransform->SetLocalScale(bumpScale); }

    Weak<Transform> elementTransform;
    Vector3 originalScale{1, 1, 1};
    Vector3 bumpScale{1.3f, 1.3f, 1};
    Weak<Image> elementImage;
    Color originalColor_Image = Colors::White;
    Color bumbColor_Image = Colors::White;
    Weak<Text> elementText;
    Color originalColor_Text = Colors::White;
    Color bumbColor_Text = Colors::White;
    float colorBumbTimeLength = 0.3f;
    float delay = 0;

protected:
    void Bump(float scaleSeconds);

    Tween colorTween_image;
    Tween colorTween_text;
};

struct ElementBumpSize : ElementBump {
    DESCRIBED(ElementBumpSize);

    void ExecuteElementScaleBump() { Bump(scaleBumpTimeLength); }

    float scaleBumpTimeLength = 0.3f;
};

/// A bump that can also ease out, and stay there.
struct ElementBumpSizeAvanced : ElementBump {
    DESCRIBED(ElementBumpSizeAvanced);

    void ExecuteElementScaleBump() { Bump(scaleBumpDuration); }
    void TweenSize() const;
    /// Of the image only.
    void TweenColor();

    bool TweenScaleBack = false;
    bool TweenColorBack = false;
    float scaleBumpDuration = 0.3f;
    float scaleBackBumpDuration = 0.3f;
};

/// A colour that swings between two others while an alert lasts.
struct ElementBlinkingColor {
    DESCRIBED(ElementBlinkingColor);

    /// Alpha does not count.
    static bool ColorsAreEqual(Color c1, Color c2);

    /// One frame of the swing.
    void BlinkAction();
    /// Ends the swing; the next one heads for the highlight.
    void ApplyOriginalColor();
    void ApplyCustomColor(Color color) const;

    Weak<Image> elementImage;
    Weak<Text> elementText;
    Color originalColor = Colors::White;
    Color highlightColor = Colors::Red;
    float blinkingSpeed = 4;  ///< How much of each colour channel changes in a second.

private:
    Color currentColor = Colors::White;
    bool matchOriginalColor = true;  ///< It has come from there, and heads for the highlight.
};

}  // namespace GameModeUIElementSharedProperties

}  // namespace race
