#include "ui/scrolling/looping_scroll.h"

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"

namespace ui {

DESCRIBE(LoopingScroll, FIELD(_scrollRect), FIELD(_itemList));
DESCRIBE(InfiniteScrollRect);
DESCRIBE(InfiniteHorizontalScrollRect);
DESCRIBE(InfiniteVerticalScrollRect);

void LoopingScroll::WhenStarted() {
    if (_itemList.empty()) return;

    const auto content = _scrollRect->Content();
    for (const auto& item : _itemList) Instantiate(item, content);
    for (auto item = _itemList.rbegin(); item != _itemList.rend(); ++item)
        Instantiate(*item, content)->GetObject()->SetAsFirstSibling();
    if (_axis == AxisX) content->SetAnchoredX(-SetLength());
    _scrollRect->OnValueChanged += Bind(this, &LoopingScroll::UpdateScrollRect);
}

float LoopingScroll::SetLength() const {
    const float spacing = _scrollRect->Content()->Find<LineLayout>()->Spacing();
    return (_itemList.front()->Size()[_axis] + spacing) * static_cast<float>(_itemList.size());
}

void LoopingScroll::UpdateScrollRect() {
    if (!IsEnabled()) return;

    // The view goes by the finger's movements, so a jump disturbs neither a drag nor a glide.
    Vector2 position = _scrollRect->Content()->AnchoredPosition();
    if (position[_axis] > 0) {
        position[_axis] -= SetLength();
    } else if (position[_axis] < -SetLength()) {
        position[_axis] += SetLength();
    }
    _scrollRect->Content()->SetAnchoredPosition(position);
}

}  // namespace ui
