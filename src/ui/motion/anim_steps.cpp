/*
 * Moves one property of an object, such as its alpha, colour, position or size, from its current
 * value to a stored one. PlayAnim notes the index and starts the run, whose steps call
 * PlayAnimProcess; that turns elapsed time into eased progress and hands it to SetAnim. The value
 * steps share one template and differ in the TweenProperty they name, while the sprite step
 * ignores progress and swaps at once. SaveDataToIndex fills the stored values from what the object
 * shows now.
 */
#include "ui/motion/anim_steps.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(Anim_SetBase, FIELD(_easeType), FIELD(_animTime), METHOD(PlayAnim));
DESCRIBE(Anim_ChangeSprite, FIELD(_sprites), FIELD(_imageDefault));
DESCRIBE(Anim_SetCanvasAlpha, FIELD(_values).Named("alphas"), FIELD(_canvasGroup));
DESCRIBE(Anim_SetColor, FIELD(_values).Named("color"), FIELD(_targetGraphic));
DESCRIBE(Anim_SetPosition, FIELD(_values).Named("position"), FIELD(_posType), FIELD(_targetTrans).Optional());
DESCRIBE(Anim_SetSize, FIELD(_values).Named("size"), FIELD(_targetTrans).Optional());

namespace {

// A negative index appends. One past the end grows the list and fills the gap with the same value:
// with 2 entries and index 4, entries 2 to 4 all get it.
template <class Value>
void StoreAt(std::vector<Value>& values, int index, const Value& value) {
    if (index < 0) return values.push_back(value);
    if (index >= std::ssize(values)) values.resize(index + 1, value);
    values[index] = value;
}

}  // namespace

void Anim_SetBase::PlayAnim(int index) {
    _currentIndex = index;
    _run.Start(_animTime, Bind(this, &Anim_SetBase::PlayAnimProcess));
}

// InQuart gives 1 from the first step, so the stored value is applied without easing.
float Anim_SetBase::GetEaseProcess(float time) const {
    return _easeType == EaseType::InQuart ? 1 : EaseProgress(_easeType, time / _animTime);
}

void Anim_SetBase::PlayAnimProcess() {
    const float process = GetEaseProcess(_run.Elapsed());
    // Once Advance reports the end, progress is exactly 1, so the value lands on its target
    // whatever the ease gave.
    SetAnim(_run.Advance(_animTime) ? 1 : process);
}

void Anim_ChangeSprite::SaveDataToIndex(int index) {
    if (_imageDefault) StoreAt(_sprites, index, _imageDefault->GetSprite());
}

void Anim_ChangeSprite::SetAnim(float /*process*/) {
    if (_imageDefault && _currentIndex >= 0 && _currentIndex < std::ssize(_sprites)) {
        _imageDefault->SetSprite(_sprites[_currentIndex]);
    }
}

template <class Value>
void Anim_SetValue<Value>::PlayAnim(int index) {
    // Read before the run starts, so a replay in mid-motion carries on from where the object is.
    if (const auto property = Property(); property.Target.IsAlive()) _start = property.Read();
    Anim_SetBase::PlayAnim(index);
}

template <class Value>
void Anim_SetValue<Value>::SaveDataToIndex(int index) {
    if (const TweenProperty property = Property(); property.Target.IsAlive())
        StoreAt(_values, index, property.Read().template As<Value>());
}

template <class Value>
void Anim_SetValue<Value>::SetAnim(float process) {
    const TweenProperty property = Property();
    if (!property.Target.IsAlive() || _currentIndex < 0 || _currentIndex >= std::ssize(_values)) return;
    // From 0.2 to 1 at progress 0.5 this writes 0.6. An ease that passes 1 overshoots the target.
    property.Write(_start + (TweenValue(_values[_currentIndex]) - _start) * process);
}

// The template's bodies are in this source file, so a step with another value type needs its own
// line here.
template class Anim_SetValue<float>;
template class Anim_SetValue<Color>;
template class Anim_SetValue<Vector2>;
template class Anim_SetValue<Vector3>;

TweenProperty Anim_SetCanvasAlpha::Property() const {
    return Tweens::AlphaOf(_canvasGroup);
}

TweenProperty Anim_SetColor::Property() const {
    return Tweens::ColorOf(_targetGraphic);
}

TweenProperty Anim_SetPosition::Property() const {
    return PositionProperty(_targetTrans ? _targetTrans : GetTransform(), _posType);
}

TweenProperty Anim_SetSize::Property() const {
    return Tweens::SizeDeltaOf(_targetTrans ? _targetTrans : RectTransform::Of(GetObject()));
}

TweenProperty PositionProperty(Weak<Transform> target, PosType posType) {
    if (posType == PosType::Local) return Tweens::LocalPositionOf(target);
    const auto rect = target.As<RectTransform>();
    // A target without a RectTransform cannot be anchored and falls back to PositionOf.
    return posType == PosType::Anchored && rect ? Tweens::AnchoredPositionOf(rect) : Tweens::PositionOf(target);
}

}  // namespace ui
