#include "menu/campaign/map/match_item_animation.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace menu {
namespace {

constexpr float UnselectedYHidden = 94;
constexpr int IdleSteps = 3;

Tween Rise(Weak<RectTransform> look, float from, float to, float seconds) {
    return Tweens::Slide(look, Along::Y, to, seconds).From(from).With(Ease::Linear);
}
Tween Grow(Weak<RectTransform> look, Vector3 from, Vector3 to, float seconds) {
    return Tweens::Scale(look, to, seconds).From(from).With(Ease::Linear);
}

}  // namespace

DESCRIBE(MatchItemAnimation, FIELD(glowTransform), FIELD(_selectedRectTransform), FIELD(shadowRectTransform),
         FIELD(_unselectedRectTransform), FIELD(_rootImage), FIELD(_sampleRate), FIELD(_durationTime),
         FIELD(_selectedYMax), FIELD(_selectedYMin), FIELD(_selectedYIdle), FIELD(_shadowIdle), FIELD(_vector309),
         FIELD(_vector311), FIELD(_imageStars), FIELD(_lightningObject));

Tween MatchItemAnimation::Restart() {
    _sequence.Kill();
    for (const auto& sway : std::exchange(_idle, {})) sway.Kill();
    return _sequence = Tweens::Sequence(this);
}

void MatchItemAnimation::MatchItemIdle() {
    Restart().Kill();
    const auto sway = [this](Tween towards) {
        _idle.push_back(towards.With(Ease::InOutSine).Repeat(Tween::Forever, Loop::Yoyo).OwnedBy(this));
    };
    sway(Tweens::Scale(glowTransform, _vector311, Step()));
    sway(Tweens::Slide(_selectedRectTransform, Along::Y, _selectedYIdle, IdleSteps * Step()));
    sway(Tweens::Slide(shadowRectTransform, _shadowIdle, IdleSteps * Step()));
}

void MatchItemAnimation::MatchItemOpen(Action<> onShowPopupReady) {
    const float step = Step();
    Restart()
        .Append(Grow(_rootImage, _vector309, _vector311, step))
        .Append(Grow(_rootImage, _vector311, _vector309, step))
        .Join(Rise(_unselectedRectTransform, UnselectedYHidden, 0, step))
        .Join(Grow(_unselectedRectTransform, Vectors::One, Vectors::Zero, step))
        .Append(Grow(_rootImage, _vector309, Vectors::One, step))
        .Join(Rise(_selectedRectTransform, _selectedYMin, _selectedYMax, step))
        .Join(Grow(_selectedRectTransform, Vectors::Zero, Vectors::One, step))
        .Call(std::move(onShowPopupReady))
        .Call(Bind(this, &MatchItemAnimation::MatchItemIdle));
}

void MatchItemAnimation::MatchItemClose() {
    const float step = Step();
    Restart()
        .Append(Rise(_selectedRectTransform, _selectedYMax, _selectedYMin, step))
        .Join(Grow(_selectedRectTransform, Vectors::One, Vectors::Zero, step))
        .Join(Grow(_rootImage, Vectors::One, _vector311, step))
        .Append(Rise(_unselectedRectTransform, 0, UnselectedYHidden, step))
        .Join(Grow(_unselectedRectTransform, Vectors::Zero, Vectors::One, step))
        .Join(Grow(_rootImage, _vector311, _vector309, step))
        .Call(Bind(this, &MatchItemAnimation::MatchItemIdle));
}

void MatchItemAnimation::MatchOpenEmpty() {
    const float step = Step();
    _unselectedRectTransform->SetLocalScale(Vectors::Zero);
    Restart()
        .Append(Rise(_selectedRectTransform, _selectedYMin, _selectedYMax, step))
        .Join(Grow(_rootImage, _vector309, _vector311, step))
        .Join(Grow(_selectedRectTransform, Vectors::Zero, _vector311, step))
        .Append(Grow(_rootImage, _vector311, Vectors::One, step))
        .Join(Grow(_selectedRectTransform, _vector311, Vectors::One, step))
        .Call(Bind(this, &MatchItemAnimation::MatchItemIdle));
}

void MatchItemAnimation::MatchPlayed(Action<> onPlayUnlockedSound, Action<> onActiveIncreaseProgress, int starHave) {
    if (_imageStars.empty()) return;
    for (const auto& star : _imageStars) star->GetObject()->SetActive(false);
    _lightningObject->SetActive(false);

    const float step = Step();
    Restart()
        .Append(Grow(_rootImage, _vector311, _vector309, step))
        .CallAt(0, std::move(onPlayUnlockedSound))
        .CallAt(step / 3, Bind(this,
                               [this, starHave] {
                                   ShowStar(0, starHave);
                                   _lightningObject->SetActive(true);
                               }))
        .CallAt(step * 2 / 3, Bind(this, [this, starHave] { ShowStar(1, starHave); }))
        .CallAt(step, Bind(this, [this, starHave] { ShowStar(2, starHave); }))
        .CallAt(step, std::move(onActiveIncreaseProgress))
        .Append(Grow(_rootImage, _vector309, Vectors::One, step))
        .Call(Bind(this, &MatchItemAnimation::MatchItemIdle));
}

void MatchItemAnimation::ShowStar(int index, int starHave) const {
    if (index < starHave && index < std::ssize(_imageStars)) _imageStars[index]->GetObject()->SetActive(true);
}

}  // namespace menu
