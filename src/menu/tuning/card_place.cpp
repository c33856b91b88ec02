#include "menu/tuning/card_place.h"

#include <algorithm>

#include "engine/gui/controls/scroll_view.h"

namespace menu {

void PlaceOver(Weak<RectTransform> card, const RectTransform& cell) {
    const auto list = card->ParentRect();
    const Rect room = list->LocalRect();
    const Rect taken = cell.BoundsIn(*list);
    const float left = std::max(std::min(taken.x, room.Max().x - card->Width()), room.x);
    card->SetLocalPosition({left + card->Width() * card->Pivot().x, taken.Center().y, 0});
    card->GetObject()->SetAsLastSibling();
    if (const auto view = card->FindInParents<ScrollView>()) view->Reveal(card);
}

}  // namespace menu
