#include "ui/toggles/toggle_effector.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE_ENUM(ToggleEffector::ScaleType, None, SizeDelta, Scale, Flexible);
DESCRIBE(ToggleEffector, FIELD(_toggle).Optional(), FIELD(_targetImage).Optional(), FIELD(_changeSprite),
         FIELD(_onSprite).Optional(), FIELD(_offSprite).Optional(), FIELD(_isSmoothSpriteChange),
         FIELD(_timeSmoothSprite), FIELD(_changeColor), FIELD(_onColor), FIELD(_offColor), FIELD(_scaleType),
         FIELD(_scaleOn), FIELD(_scaleOff), FIELD(_sizeDeltaOn), FIELD(_sizeDeltaOff), FIELD(_flexibleOn),
         FIELD(_flexibleOff), FIELD(_isSmoothScaleChange), FIELD(_timeSmoothScale), FIELD(_hasTitle),
         FIELD(_title).Optional(), FIELD(_isSmoothTitle), FIELD(_timeSmoothTitle), FIELD(_hasIcon),
         FIELD(_icon).Optional(), FIELD(_isSmoothIcon), FIELD(_timeSmoothIcon), FIELD(_iconAnchorOn),
         FIELD(_iconAnchorOff), FIELD(_iconScaleOn), FIELD(_iconScaleOff), FIELD(_gameObjects), FIELD(_onObjects),
         FIELD(_offObjects), FIELD(OnValueChange), METHOD(SetInteractable), METHOD(SetSmooth));

namespace {

constexpr float SpriteSwapAlpha = 0.5f;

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

    _toggle->SetIsOnWithoutNotify(isOn);
    _toggle->SetInteractable(!isOn);
    Show(isOn, includeAnim);
    _allowsSmooth = true;
    OnToggleEffectorValueChanged.Raise(isOn);
}

void ToggleEffector::WhenCreated() {
    if (!HasParts()) return;

    Show(_toggle->IsOn(), false);
    _toggle->OnValueChanged += Bind(this, &ToggleEffector::OnToggleValueChanged);
}

bool ToggleEffector::HasParts() {
    _toggle = GetToggle();
    if (!_targetImage) _targetImage = Find<Image>();
    return _toggle && _targetImage;
}

void ToggleEffector::OnToggleValueChanged(bool isOn) {
    _toggle->SetInteractable(!isOn);
    OnValueChange.Raise(isOn);
    ChangeAnimToggle(isOn);
    OnToggleEffectorValueChanged.Raise(isOn);
}

void ToggleEffector::Show(bool isOn, bool maySmooth) {
    if (_changeSprite && _targetImage) ChangeSprite(isOn, maySmooth && _isSmoothSpriteChange);
    if (_changeColor) _targetImage->SetColor(isOn ? _onColor : _offColor);
    if (_scaleType != ScaleType::None) ChangeScale(isOn, maySmooth && _isSmoothScaleChange);
    if (_hasTitle) ChangeTitle(isOn, maySmooth && _isSmoothTitle);
    if (_hasIcon && _icon) ChangeIcon(isOn, maySmooth && _isSmoothIcon);

    for (const auto& object : _gameObjects) object->SetActive(isOn);
    for (const auto& object : _onObjects) object->SetActive(isOn);
    for (const auto& object : _offObjects) object->SetActive(!isOn);
}

void ToggleEffector::ChangeSprite(bool isOn, bool isSmooth) {
    const auto sprite = isOn ? _onSprite : _offSprite;
    Tweens::Kill(_targetImage);
    if (!isSmooth) {
        _targetImage->SetAlpha(1);
        return _targetImage->SetSprite(sprite);
    }
    Tweens::Sequence(_targetImage)
        .Append(Tweens::Fade(_targetImage, SpriteSwapAlpha, _timeSmoothSprite / 2))
        .Call([image = _targetImage, sprite] { image->SetSprite(sprite); })
        .Append(Tweens::Fade(_targetImage, 1, _timeSmoothSprite / 2));
}

void ToggleEffector::ChangeScale(bool isOn, bool isSmooth) {
    const auto rect = RectTransform::Of(this);
    const auto layoutElement = Find<LayoutElement>();
    Tweens::Kill(rect);
    if (layoutElement) Tweens::Kill(layoutElement);

    if (_scaleType == ScaleType::SizeDelta) {
        GlideOrJump(Tweens::SizeDeltaOf(rect), isOn ? _sizeDeltaOn : _sizeDeltaOff, isSmooth, _timeSmoothScale);
    } else if (_scaleType == ScaleType::Scale) {
        GlideOrJump(Tweens::ScaleOf(rect), isOn ? _scaleOn : _scaleOff, isSmooth, _timeSmoothScale);
    } else {
        GlideOrJump(TweenProperty::Of(layoutElement, &LayoutElement::Flex, &LayoutElement::SetFlex),
                    isOn ? _flexibleOn : _flexibleOff, isSmooth, _timeSmoothScale);
    }
}

void ToggleEffector::ChangeTitle(bool isOn, bool isSmooth) {
    const auto settle = [title = _title, isOn] {
        title->SetAlpha(isOn ? 1 : 0);
        title->GetObject()->SetActive(isOn);
    };
    Tweens::Kill(_title);
    if (!isSmooth) return settle();
    Tweens::Fade(_title, isOn ? 1 : 0, _timeSmoothTitle).OnComplete(settle);
}

void ToggleEffector::ChangeIcon(bool isOn, bool isSmooth) {
    const auto rect = _icon->GetRectTransform();
    Tweens::Kill(rect);
    GlideOrJump(Tweens::AnchoredPositionOf(rect), isOn ? _iconAnchorOn : _iconAnchorOff, isSmooth, _timeSmoothIcon);
    GlideOrJump(Tweens::ScaleOf(rect), isOn ? _iconScaleOn : _iconScaleOff, isSmooth, _timeSmoothIcon);
}

}  // namespace ui
