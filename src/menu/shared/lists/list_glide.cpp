#include "menu/shared/lists/list_glide.h"

#include "engine/animation/tweens.h"

namespace menu {

float GetAlignment(Alignment alignment) {
    return static_cast<float>(alignment) / 2;
}

void GlideTo(Weak<RecyclingList> list, int index, float duration, Ease easing, Alignment alignment) {
    const auto view = list->Find<ScrollView>();
    const float start = view->NormalizedPosition().y;
    list->JumpTo(index, GetAlignment(alignment));
    Tweens::Value(start, view->NormalizedPosition().y, duration, Bind(view, &ScrollView::SetVerticalPosition))
        .With(easing);
    view->SetVerticalPosition(start);
}

}  // namespace menu
