/*
 * Surrounds the items with two sets of copies at the start, then watches the scroll position and
 * shifts the content by one set whenever it leaves the middle range. As the sets look alike, the
 * shift can't be seen.
 */
#include "spare/ui/scrolling/looping_scroll.h"

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"

namespace ui {

DESCRIBE(LoopingScroll, FIELD(scrollRect), FIELD(ItemList));

void LoopingScroll::WhenStarted() {
    if (ItemList.empty()) return;

    const auto content = scrollRect->Content();
    for (const auto& item : ItemList) Instantiate(item, content);
    // Each copy goes to the very front, so the list is walked backwards: C, B, A end up as A, B,
    // C.
    for (auto item = ItemList.rbegin(); item != ItemList.rend(); ++item)
        Instantiate(*item, content)->GetObject()->SetAsFirstSibling();
    if (_axis == AxisX) content->SetAnchoredX(-SetLength());
    scrollRect->OnValueChanged += Bind(this, &LoopingScroll::UpdateScrollRect);
}

float LoopingScroll::SetLength() const {
    const float spacing = scrollRect->Content()->Find<LineLayout>()->Spacing();
    // Three items of 200 with a spacing of 20 make a set of 660.
    return (ItemList.front()->Size()[_axis] + spacing) * static_cast<float>(ItemList.size());
}

void LoopingScroll::UpdateScrollRect() {
    if (!IsEnabled()) return;

    // The view goes by the finger's movements, so a jump disturbs neither a drag nor a glide.
    Vector2 position = scrollRect->Content()->AnchoredPosition();
    // With a set of 660, a position of 5 becomes -655 and one of -670 becomes -10; from -660 to 0
    // nothing moves.
    if (position[_axis] > 0) {
        position[_axis] -= SetLength();
    } else if (position[_axis] < -SetLength()) {
        position[_axis] += SetLength();
    }
    scrollRect->Content()->SetAnchoredPosition(position);
}

}  // namespace ui
