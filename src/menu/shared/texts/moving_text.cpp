#include "menu/shared/texts/moving_text.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace menu {
namespace {

constexpr float SecondsToBegin = 0.5f;

}  // namespace

DESCRIBE(AutoMovingText_PingPong, FIELD(_text), FIELD(_autoSize), FIELD(_speed), FIELD(_timeDelay));

void AutoMovingText_PingPong::SetText(std::string text) {
    _text->SetText(std::move(text));
    Begin();
}

void AutoMovingText_PingPong::LateInFrame() {
    if (_frameWidth >= 0 && _text->GetRectTransform()->ParentRect()->Width() != _frameWidth) Begin();
}

void AutoMovingText_PingPong::Begin() {
    _sequence.Kill();
    const auto rect = _text->GetRectTransform();
    if (_autoSize) _text->SetFontSize(rect->Height());
    const float width = _text->PreferredWidth();
    _frameWidth = rect->ParentRect()->Width();
    rect->SetWidth(width);
    rect->SetAnchoredX(0);
    if (_frameWidth >= width) return;

    const float leftPoint = _frameWidth - width;
    const float duration = -leftPoint / _speed;
    _sequence = Tweens::Sequence(this)
                    .Wait(SecondsToBegin)
                    .Append(Tweens::Slide(rect, Along::X, leftPoint, duration).With(Ease::Linear))
                    .Wait(SecondsToBegin)
                    .Call(Bind(this, [=, this] { MoveTextLoop(rect, leftPoint, duration); }));
}

void AutoMovingText_PingPong::MoveTextLoop(Weak<RectTransform> rect, float leftPoint, float duration) {
    _sequence = Tweens::Sequence(this)
                    .Append(Tweens::Slide(rect, Along::X, 0, duration).With(Ease::Linear))
                    .Wait(_timeDelay)
                    .Append(Tweens::Slide(rect, Along::X, leftPoint, duration).With(Ease::Linear))
                    .Wait(_timeDelay)
                    .Repeat(Tween::Forever);
}

}  // namespace menu
