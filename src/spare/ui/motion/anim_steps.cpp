/*
 * Moves a sprite, alpha, colour, position or size to the stored value at the played index.
 * PlayAnim notes the index and starts the IndexedRun, which calls PlayAnimProcess in every frame,
 * and that hands the eased progress to the class's own SetAnim. Anim_SetValue does the blending,
 * and its derived classes supply only the property to read and write.
 */
#include "spare/ui/motion/anim_steps.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(Anim_SetBase, FIELD(easeType), FIELD(animTime), METHOD(PlayAnim));
DESCRIBE(Anim_ChangeSprite, FIELD(sprites), FIELD(imageDefault));
DESCRIBE(Anim_SetCanvasAlpha, FIELD(_values).Named("alphas"), FIELD(_canvasGroup));
DESCRIBE(Anim_SetColor, FIELD(_values).Named("color"), FIELD(_targetGraphic));
DESCRIBE(Anim_SetPosition, FIELD(_values).Named("position"), FIELD(_posType), FIELD(targetTrans).Optional());
DESCRIBE(Anim_SetSize, FIELD(_values).Named("size"), FIELD(targetTrans).Optional());

namespace {

// With two values, index 4 grows the list to five and fills places 2, 3 and 4 with the new value.
template <class Value>
void StoreAt(std::vector<Value>& values, int index, const Value& value) {
    if (index < 0) return values.push_back(value);
    if (index >= std::ssize(values)) values.resize(index + 1, value);
    values[index] = value;
}

}  // namespace

void Anim_SetBase::PlayAnim(int index) {
    currentIndex = index;
    _run.Start(animTime, Bind(this, &Anim_SetBase::PlayAnimProcess));
}

float Anim_SetBase::GetEaseProcess(float time) const {
    // `InQuart` gives 1 at once here, without asking EaseProgress for its curve. The division
    // relies on IndexedRun::Start having replaced a zero `animTime`.
    return easeType == EaseType::InQuart ? 1 : EaseProgress(easeType, time / animTime);
}

void Anim_SetBase::PlayAnimProcess() {
    // Taken before Advance counts the frame, so the first call shows the start. With `animTime` 1
    // and frames of 0.4 s, the calls show the times 0 and 0.4, and then exactly the end.
    const float process = GetEaseProcess(_run.Elapsed());
    SetAnim(_run.Advance(animTime) ? 1 : process);
}

void Anim_ChangeSprite::SaveDataToIndex(int index) {
    if (imageDefault) StoreAt(sprites, index, imageDefault->GetSprite());
}

void Anim_ChangeSprite::SetAnim(float /*process*/) {
    if (imageDefault && currentIndex >= 0 && currentIndex < std::ssize(sprites)) {
        imageDefault->SetSprite(sprites[currentIndex]);
    }
}

template <class Value>
void Anim_SetValue<Value>::PlayAnim(int index) {
    // Read before the run starts, so that a run broken off half way goes on from where it stands.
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
    // Looked up anew in each frame, so a target that dies during a run ends the writing but not
    // the clock.
    const TweenProperty property = Property();
    if (!property.Target.IsAlive() || currentIndex < 0 || currentIndex >= std::ssize(_values)) return;
    property.Write(_start + (TweenValue(_values[currentIndex]) - _start) * process);
}

// The template bodies are in this file, so a new value type needs a line here to link.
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
    return PositionProperty(targetTrans ? targetTrans : GetTransform(), _posType);
}

TweenProperty Anim_SetSize::Property() const {
    return Tweens::SizeDeltaOf(targetTrans ? targetTrans : RectTransform::Of(GetObject()));
}

TweenProperty PositionProperty(Weak<Transform> target, PosType posType) {
    if (posType == PosType::Local) return Tweens::LocalPositionOf(target);
    const auto rect = target.As<RectTransform>();
    return posType == PosType::Anchored && rect ? Tweens::AnchoredPositionOf(rect) : Tweens::PositionOf(target);
}

}  // namespace ui
