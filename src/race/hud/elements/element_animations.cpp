/*
 * Formats race times and animates the HUD's elements. Slides and bumps are handed to tweens and
 * run on by themselves, whereas the blinking colour moves only when its owner calls BlinkAction.
 * Bumps keep their colour tweens so that a new flash or a reset can end the old one. The original
 * scale and colours are where a bump comes to rest, so an owner that changes them sets them before
 * starting it.
 */
#include "race/hud/elements/element_animations.h"

#include <cmath>

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/text/format.h"

namespace race {

namespace GameModeUIElementSharedProperties {

DESCRIBE(TitleElementMovement, FIELD(elementRect), FIELD(delay), FIELD(startPosition), FIELD(moveInLength),
         FIELD(midlePosition), FIELD(moveOutLength), FIELD(endPosition), FIELD(stayMidleTime), FIELD(IntroSpeed),
         FIELD(OutroSpeed), FIELD(StayStillDuraionMultiplier));
DESCRIBE(ElementBump, FIELD(elementTransform).Optional(), FIELD(originalScale), FIELD(bumpScale),
         FIELD(elementImage).Optional(), FIELD(originalColor_Image), FIELD(bumbColor_Image),
         FIELD(elementText).Optional(), FIELD(originalColor_Text), FIELD(bumbColor_Text), FIELD(colorBumbTimeLength),
         FIELD(delay));
DESCRIBE(ElementBumpSize, FIELD(scaleBumpTimeLength));
DESCRIBE(ElementBumpSizeAvanced, FIELD(TweenScaleBack), FIELD(TweenColorBack), FIELD(scaleBumpDuration),
         FIELD(scaleBackBumpDuration));
DESCRIBE(ElementBlinkingColor, FIELD(elementImage).Optional(), FIELD(elementText).Optional(), FIELD(originalColor),
         FIELD(highlightColor), FIELD(blinkingSpeed));

namespace {

constexpr float Minute = 60;
constexpr float Hour = 3600;

// Whole hours are dropped first: 3725 seconds leave 125, which is 2 minutes.
int MinutesOfHour(float seconds) {
    return Math::FloorToInt(std::fmod(seconds, Hour) / Minute);
}

int SecondsOfMinute(float seconds) {
    return Math::FloorToInt(std::fmod(seconds, Minute));
}

}  // namespace

std::string GetClockMSFormat(float value) {
    return Format("{0:D2}:{1:D2}", MinutesOfHour(value), SecondsOfMinute(value));
}

std::string GetClockHMSFormat(float value) {
    return Format("{0:D2}:{1:D2}:{2:D2}", Math::FloorToInt(value / Hour), MinutesOfHour(value), SecondsOfMinute(value));
}

// Minutes don't wrap at the hour here: 3675.5 gives "61:15:50".
std::string GetClockFormatText(float value) {
    const int hundredths = Math::FloorToInt((value - std::floor(value)) * 100.0);
    return Format("{0:D2}:{1:D2}:{2:D2}", Math::FloorToInt(value / Minute),
                  Math::FloorToInt(Math::Repeat(value, Minute)), hundredths);
}

// Slides from wherever the element stands; startPosition and delay are not used here, so a caller
// that wants the start applies it first. A length of 0.3 at a speed of 2 takes 0.15 seconds.
void TitleElementMovement::ExecuteElementMoveIn() const {
    Tweens::Slide(elementRect, midlePosition, IntroDurationSpeedApplied());
}

void TitleElementMovement::ExecuteElementMoveOut() const {
    Tweens::Slide(elementRect, endPosition, OutroDurationSpeedApplied());
}

void ElementBump::ApplyOriginalScale() {
    // The flashes end before the colours are set, or they would go on tinting over them.
    colorTween_image.Kill();
    colorTween_text.Kill();
    if (elementImage) elementImage->SetColor(originalColor_Image);
    if (elementText) elementText->SetColor(originalColor_Text);
    elementTransform->SetLocalScale(originalScale);
}

void ElementBump::Bump(float scaleSeconds) {
    const auto flash = [this](Tween& tween, Weak<Graphic> graphic, Color from, Color to) {
        // Two tints on one graphic would fight over its colour, so the earlier one ends first,
        // even if the graphic is gone.
        tween.Kill();
        if (graphic) tween = Tweens::Tint(graphic, to, colorBumbTimeLength).From(from).After(delay);
    };
    flash(colorTween_image, elementImage, bumbColor_Image, originalColor_Image);
    flash(colorTween_text, elementText, bumbColor_Text, originalColor_Text);
    // Starts at the bump scale and eases back, so the whole time goes into the return.
    Tweens::Scale(elementTransform, originalScale, scaleSeconds).From(bumpScale).After(delay);
}

// Grows from the present scale, where Bump starts at the large one. Without TweenScaleBack the
// element stays at bumpScale; with it, the defaults take 0.3 seconds each way.
void ElementBumpSizeAvanced::TweenSize() const {
    const auto bump = Tweens::Sequence(elementTransform)
                          .Wait(delay)
                          .Append(Tweens::Scale(elementTransform, bumpScale, scaleBumpDuration));
    if (TweenScaleBack) bump.Append(Tweens::Scale(elementTransform, originalScale, scaleBackBumpDuration));
}

// The return is appended to the same sequence, so killing colorTween_image stops both halves.
void ElementBumpSizeAvanced::TweenColor() {
    if (!elementImage) return;
    colorTween_image = Tweens::Sequence(elementImage)
                           .Wait(delay)
                           .Append(Tweens::Tint(elementImage, bumbColor_Image, colorBumbTimeLength));
    if (TweenColorBack) colorTween_image.Append(Tweens::Tint(elementImage, originalColor_Image, colorBumbTimeLength));
}

bool ElementBlinkingColor::ColorsAreEqual(Color c1, Color c2) {
    return Math::Approximately(c1.r, c2.r) && Math::Approximately(c1.g, c2.g) && Math::Approximately(c1.b, c2.b);
}

void ElementBlinkingColor::BlinkAction() {
    const Color target = matchOriginalColor ? highlightColor : originalColor;
    // Each channel moves at the same rate and stops at its target. From white to red at a speed of
    // 4, green and blue need 0.25 seconds and red stays at 1.
    for (const auto channel : {&Color::r, &Color::g, &Color::b, &Color::a})
        currentColor.*channel =
            Math::MoveTowards(currentColor.*channel, target.*channel, blinkingSpeed * Time::Delta());
    ApplyCustomColor(currentColor);
    // Turns round once red, green and blue have arrived, whether or not alpha has.
    if (ColorsAreEqual(currentColor, target)) matchOriginalColor = !matchOriginalColor;
}

void ElementBlinkingColor::ApplyOriginalColor() {
    // currentColor starts out white whatever the content says, so this call is what makes the
    // first swing begin at the original colour.
    currentColor = originalColor;
    matchOriginalColor = true;
    ApplyCustomColor(originalColor);
}

void ElementBlinkingColor::ApplyCustomColor(Color color) const {
    if (elementImage) elementImage->SetColor(color);
    if (elementText) elementText->SetColor(color);
}

}  // namespace GameModeUIElementSharedProperties

}  // namespace race
