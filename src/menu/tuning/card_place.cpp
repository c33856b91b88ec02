#include "menu/tuning/card_place.h"

#include <algorithm>

#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/input/pointer_router.h"
#include "menu/shared/prices/price_buttons.h"

namespace menu {

void PlaceOver(Weak<RectTransform> card, const RectTransform& cell) {
    const auto list = card->ParentRect();
    const auto view = card->FindInParents<ScrollView>();
    const Rect room = list->LocalRect();
    const Rect taken = cell.BoundsIn(*list);
    const float end = std::max(room.Max().x, view->Viewport()->BoundsIn(*list).Max().x);
    const float left = std::max(std::min(taken.x, end - card->Width()), room.x);
    card->SetLocalPosition({left + card->Width() * card->Pivot().x, taken.Center().y, 0});
    card->GetObject()->SetAsLastSibling();
    view->Reveal(card);
    // A price may have come to lie where the cell was tapped. What is owned costs nothing, and may be worn at once.
    if (card->FindInChildren<PriceButtons>()) PointerRouter::IgnoreSecondTap(0);
}

}  // namespace menu
