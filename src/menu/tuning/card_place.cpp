#include "menu/tuning/card_place.h"

#include <algorithm>

#include "engine/animation/tweens.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/input/pointer_router.h"
#include "menu/shared/prices/price_buttons.h"

namespace menu {
namespace {

/// Scrolls until all of the card is in view, or until it closes or a finger takes the list over.
void Reveal(Weak<RectTransform> card, Weak<ScrollView> view, float seconds) {
    const auto content = view->Content();
    Tweens::Kill(content);
    const Vector2 start = content->AnchoredPosition();
    view->Reveal(card);
    const Vector2 end = content->AnchoredPosition();
    if (seconds <= 0 || start == end) return;

    content->SetAnchoredPosition(start);
    Tweens::Value(start, end, seconds, Bind(content, [=](Vector2 position) {
                      if (!card->GetObject()->IsActiveSelf() || view->IsDragging()) return Tweens::Kill(content);
                      content->SetAnchoredPosition(position);
                  }));
}

}  // namespace

void PlaceOver(Weak<RectTransform> card, const RectTransform& cell, float scrollSeconds) {
    const auto list = card->ParentRect();
    const auto view = card->FindInParents<ScrollView>();
    const Rect room = list->LocalRect();
    const Rect taken = cell.BoundsIn(*list);
    const float end = std::max(room.Max().x, view->Viewport()->BoundsIn(*list).Max().x);
    const float left = std::max(std::min(taken.x, end - card->Width()), room.x);
    card->SetLocalPosition({left + card->Width() * card->Pivot().x, taken.Center().y, 0});
    card->GetObject()->SetAsLastSibling();
    Reveal(card, view, scrollSeconds);
    // A price may come to lie where the next cell is tapped. What is owned costs nothing, and may be worn at once.
    constexpr float SecondsToLook = 0.6f;
    if (const auto prices = card->FindInChildren<PriceButtons>())
        PointerRouter::IgnoreSecondTap(SecondsToLook, prices->GetObject());
}

}  // namespace menu
