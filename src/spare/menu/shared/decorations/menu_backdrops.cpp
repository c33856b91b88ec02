#include "spare/menu/shared/decorations/menu_backdrops.h"

#include <algorithm>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/instantiate.h"

namespace menu {

DESCRIBE(BackgroundAnim, FIELD(_rects), FIELD(_speed));
DESCRIBE(BGChapterAnim, FIELD(rectTransform), FIELD(curve), FIELD(xPos), METHOD(OnSelectChapter));
DESCRIBE(ChangePanelDotAnim, FIELD(dots), FIELD(moveSpeed), FIELD(minScale), FIELD(maxScale), FIELD(minAlpha),
         FIELD(maxAlpha), METHOD(GotoIndex));

void BackgroundAnim::WhenStarted() {
    const auto screen = Canvas::RootOf(this)->GetRectTransform()->Size();
    float y = screen.y;
    for (const auto& rect : _rects) {
        rect->SetSize(screen);
        rect->SetAnchoredPosition({0, y});
        y -= screen.y;
    }
}

void BackgroundAnim::EachFrame() {
    const float height = Canvas::RootOf(this)->GetRectTransform()->Height();
    for (const auto& rect : _rects) {
        const float y = rect->AnchoredPosition().y - _speed * Time::Delta();
        rect->SetAnchoredY(y < -1.5f * height ? y + 3 * height : y);
    }
}

void BGChapterAnim::OnSelectChapter(bool isOn) {
    constexpr float slideSeconds = 1;
    const float length = curve.EndTime();
    const auto scale = Bind(this, [this](float time) {
        const float size = curve.Evaluate(time);
        rectTransform->SetLocalScale({size, size, 1});
    });
    Tweens::Kill(this);
    Tweens::Sequence(this)
        .Append(Tweens::Slide(rectTransform, Along::X, isOn ? xPos : -xPos, slideSeconds).Relative().With(Ease::Linear))
        .Append(Tweens::Value(isOn ? 0 : length, isOn ? length : 0, length, scale).With(Ease::Linear));
}

void ChangePanelDotAnim::WhenCreated() {
    _imageClone = Instantiate(dots.front(), this);
    for (const auto& dot : dots) _posOrigins.push_back(dot->GetTransform()->LocalPosition());
    ResetState();
}

void ChangePanelDotAnim::ResetState() {
    Dress(_imageClone, minScale, 0);
    for (std::size_t slot = 0; slot < dots.size(); ++slot)
        dots[slot]->GetTransform()->SetLocalPosition(_posOrigins[slot]);
    Dress(dots.front(), minScale, minAlpha);
    Dress(dots.back(), minScale, minAlpha);
    Dress(dots[1], maxScale, maxAlpha);
}

void ChangePanelDotAnim::GotoIndex(int index) {
    _sequence.Kill();
    const int count = static_cast<int>(dots.size());
    const bool isForward = index >= 0;
    _imageClone->GetTransform()->SetLocalPosition(isForward ? _posOrigins.front() : _posOrigins.back());

    _sequence = Tweens::Sequence(this).OnKill(Bind(this, &ChangePanelDotAnim::ResetState));
    for (int slot = std::max(-index, 0); slot < count - std::max(index, 0); ++slot)
        _sequence.Insert(0, Tweens::MoveLocal(dots[slot]->GetTransform(), _posOrigins[slot + index], moveSpeed));
    _sequence.Insert(0, Change(dots.front(), isForward ? maxScale : minScale, isForward ? maxAlpha : 0))
        .Insert(0, Change(dots.back(), isForward ? minScale : maxScale, isForward ? 0 : maxAlpha))
        .Insert(0, Change(dots[isForward ? count - 2 : 1], minScale, minAlpha))
        .Insert(0, Tweens::Fade(_imageClone, minAlpha, moveSpeed));
}

void ChangePanelDotAnim::Dress(Weak<Image> dot, float scale, float alpha) const {
    dot->SetAlpha(alpha);
    dot->GetTransform()->SetLocalScale({scale, scale, scale});
}

Tween ChangePanelDotAnim::Change(Weak<Image> dot, float scale, float alpha) const {
    return Tweens::Sequence()
        .Append(Tweens::Scale(dot->GetTransform(), scale, moveSpeed))
        .Join(Tweens::Fade(dot, alpha, moveSpeed));
}

}  // namespace menu
