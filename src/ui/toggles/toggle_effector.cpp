/*
 * Keeps a toggle's look in step with its value. Notified changes arrive in OnToggleValueChanged
 * and silent ones in SetIsOnWithoutNotify, and both lead to Show, which applies the parts that
 * content has enabled. A part glides only if the caller and its own flag both allow it, and jumps
 * otherwise.
 */
#include "ui/toggles/toggle_effector.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE_ENUM(ToggleEffector::ScaleType, None, SizeDelta, Scale, Flexible);
DESCRIBE(ToggleEffector, FIELD(toggle).Optional(), FIELD(targetImage).Optional(), FIELD(changeSprite),
         FIELD(onSprite).Optional(), FIELD(offSprite).Optional(), FIELD(_isSmoothSpriteChange), FIELD(timeSmoothSprite),
         FIELD(changeColor), FIELD(onColor), FIELD(offColor), FIELD(scaleType), FIELD(scaleOn), FIELD(scaleOff),
         FIELD(sizeDeltaOn), FIELD(sizeDeltaOff), FIELD(flexibleOn), FIELD(flexibleOff), FIELD(_isSmoothScaleChange),
         FIELD(timeSmoothScale), FIELD(hasTitle), FIELD(title).Optional(), FIELD(_isSmoothTitle),
         FIELD(timeSmoothTitle), FIELD(hasIcon), FIELD(icon).Optional(), FIELD(_isSmoothIcon), FIELD(timeSmoothIcon),
         FIELD(iconAnchorOn), FIELD(iconAnchorOff), FIELD(iconScaleOn), FIELD(iconScaleOff), FIELD(gameObjects),
         FIELD(onObjects), FIELD(offObjects), FIELD(OnValueChange), METHOD(SetInteractable), METHOD(SetSmooth));

namespace {

constexpr float SpriteSwapAlpha = 0.5f;

// Callers first kill the target's running tweens, since a glide still under way would overwrite a
// jump.
void GlideOrJump(const TweenProperty& property, TweenValue end, bool isSmooth, float seconds) {
    if (isSmooth) {
        Tweens::To(property, end, seconds);
    } else {
        property.Write(end);
    }
}

}  // namespace

void ToggleEffector::SetIsOnWithoutNotify(bool isOn, bool includeAnim) {
    if (!HasParts()) return;

    // Comes before the toggle is set, because it updates _shownValue. The OnChangedSilently
    // handler then finds the value already known and does not call back into this method.
    Show(isOn, includeAnim);
    toggle->SetIsOnWithoutNotify(isOn);
    toggle->SetInteractable(!isOn);
    _allowsSmooth = true;
    OnToggleEffectorValueChanged.Raise(isOn);
}

void ToggleEffector::WhenCreated() {
    if (!HasParts()) return;

    Show(toggle->IsOn(), false);
    toggle->OnValueChanged += Bind(this, &ToggleEffector::OnToggleValueChanged);
    toggle->OnChangedSilently += Bind(this, [this](bool isOn) {
        // Follows code that changes the toggle silently without going through the effector.
        if (isOn != _shownValue) SetIsOnWithoutNotify(isOn);
    });
}

bool ToggleEffector::HasParts() {
    // Stores what GetToggle finds, since later steps use the field directly.
    toggle = GetToggle();
    if (!targetImage) targetImage = Find<Image>();
    return toggle && targetImage;
}

void ToggleEffector::OnToggleValueChanged(bool isOn) {
    toggle->SetInteractable(!isOn);
    // Raised before the look changes, so a listener that calls SetSmooth still affects this very
    // change. OnToggleEffectorValueChanged comes after the look has been applied or its glides
    // have started.
    OnValueChange.Raise(isOn);
    ChangeAnimToggle(isOn);
    OnToggleEffectorValueChanged.Raise(isOn);
}

void ToggleEffector::Show(bool isOn, bool maySmooth) {
    _shownValue = isOn;
    if (changeSprite && targetImage) ChangeSprite(isOn, maySmooth && _isSmoothSpriteChange);
    if (changeColor) targetImage->SetColor(isOn ? onColor : offColor);
    if (scaleType != ScaleType::None) ChangeScale(isOn, maySmooth && _isSmoothScaleChange);
    if (hasTitle) ChangeTitle(isOn, maySmooth && _isSmoothTitle);
    if (hasIcon && icon) ChangeIcon(isOn, maySmooth && _isSmoothIcon);

    for (const auto& object : gameObjects) object->SetActive(isOn);
    for (const auto& object : onObjects) object->SetActive(isOn);
    // Runs last, so an object listed for both states ends up active only while the toggle is off.
    for (const auto& object : offObjects) object->SetActive(!isOn);
}

void ToggleEffector::ChangeSprite(bool isOn, bool isSmooth) {
    const auto sprite = isOn ? onSprite : offSprite;
    // Stops a swap in progress, which would otherwise still put its older sprite on the image.
    Tweens::Kill(targetImage);
    if (!isSmooth) {
        // A fade that was cut short may have left the image partly transparent.
        targetImage->SetAlpha(1);
        return targetImage->SetSprite(sprite);
    }
    // With the default 0.2 seconds, the image fades towards half opacity for 0.1, takes the new
    // sprite, and returns to full opacity in another 0.1.
    Tweens::Sequence(targetImage)
        .Append(Tweens::Fade(targetImage, SpriteSwapAlpha, timeSmoothSprite / 2))
        .Call([image = targetImage, sprite] { image->SetSprite(sprite); })
        .Append(Tweens::Fade(targetImage, 1, timeSmoothSprite / 2));
}

void ToggleEffector::ChangeScale(bool isOn, bool isSmooth) {
    const auto rect = RectTransform::Of(this);
    // Only the Flexible type needs a layout element. The other two work on the rect alone.
    const auto layoutElement = Find<LayoutElement>();
    Tweens::Kill(rect);
    if (layoutElement) Tweens::Kill(layoutElement);

    if (scaleType == ScaleType::SizeDelta) {
        GlideOrJump(Tweens::SizeDeltaOf(rect), isOn ? sizeDeltaOn : sizeDeltaOff, isSmooth, timeSmoothScale);
    } else if (scaleType == ScaleType::Scale) {
        GlideOrJump(Tweens::ScaleOf(rect), isOn ? scaleOn : scaleOff, isSmooth, timeSmoothScale);
    } else {
        GlideOrJump(TweenProperty::Of(layoutElement, &LayoutElement::Flex, &LayoutElement::SetFlex),
                    isOn ? flexibleOn : flexibleOff, isSmooth, timeSmoothScale);
    }
}

void ToggleEffector::ChangeTitle(bool isOn, bool isSmooth) {
    // Captures the label and the state by value, because after a fade it runs when this method has
    // long returned.
    const auto settle = [label = title, isOn] {
        label->SetAlpha(isOn ? 1 : 0);
        label->GetObject()->SetActive(isOn);
    };
    Tweens::Kill(title);
    if (!isSmooth) return settle();
    Tweens::Fade(title, isOn ? 1 : 0, timeSmoothTitle).OnComplete(settle);
}

void ToggleEffector::ChangeIcon(bool isOn, bool isSmooth) {
    const auto rect = icon->GetRectTransform();
    // Killed once, before both glides start. They share this rect, so a kill between them would
    // stop the first.
    Tweens::Kill(rect);
    GlideOrJump(Tweens::AnchoredPositionOf(rect), isOn ? iconAnchorOn : iconAnchorOff, isSmooth, timeSmoothIcon);
    GlideOrJump(Tweens::ScaleOf(rect), isOn ? iconScaleOn : iconScaleOff, isSmooth, timeSmoothIcon);
}

}  // namespace ui
