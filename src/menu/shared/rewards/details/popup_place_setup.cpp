#include "menu/shared/rewards/details/popup_place_setup.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "ui/basics/widget_tools.h"

namespace menu {

DESCRIBE(PopupPlaceSetup, FIELD(panelRect), FIELD(arrowBottomRect), FIELD(arrowTopRect));

namespace {

// The part of the screen's height above which an item has its bubble below it. Small panels fit above lower items.
constexpr float HighForFullPanel = 0.7f;
constexpr float HighForSmallPanel = 0.5f;

constexpr float ScreenMargin = 24;
constexpr float PopUpSeconds = 0.2f;

}  // namespace

Task<> PopupPlaceSetup::Setup(Weak<RectTransform> item) {
    panelRect->GetObject()->SetActive(false);
    co_await NextFrame();
    if (!IsAlive()) co_return;

    _popUp.Complete();
    panelRect->GetObject()->SetActive(true);
    TUtilitis::ForceUpdateCanvas(panelRect);
    arrowTopRect->GetObject()->SetActive(false);
    arrowBottomRect->GetObject()->SetActive(false);
    if (item) {
        PointAt(InOwnSpace(*item));
    } else {
        const float foot = RectTransform::Of(this)->LocalRect().Min().y;
        panelRect->SetAnchoredY(foot + ScreenMargin + panelRect->Height() * panelRect->LocalScale().y);
    }
    _popUp = Tweens::Scale(panelRect, panelRect->LocalScale(), PopUpSeconds)
                 .From(panelRect->LocalScale() * 0.7f)
                 .With(Ease::OutBack);
}

/// Also for an item on a canvas of another kind.
Rect PopupPlaceSetup::InOwnSpace(const RectTransform& item) {
    const auto root = RectTransform::Of(this);
    const auto pixels = item.ScreenRect();
    return Rect::FromMinMax(root->ScreenToLocal(pixels.Min()).value_or(Vector2()),
                            root->ScreenToLocal(pixels.Max()).value_or(Vector2()));
}

void PopupPlaceSetup::PointAt(const Rect& item) {
    const auto screen = RectTransform::Of(this)->LocalRect();
    const float scale = panelRect->LocalScale().y;
    const float height = panelRect->Height() * scale;
    const float gap = arrowBottomRect->Height() * scale / 2;
    const float highest = screen.Max().y - ScreenMargin;

    const float place = (item.Center().y - screen.Min().y) / screen.height;
    const bool isBelow = place > (scale < 1 ? HighForSmallPanel : HighForFullPanel) ||
                         item.Max().y + gap + height > highest;  // It would leave the screen.
    const float top = isBelow ? item.Min().y - gap : item.Max().y + gap + height;
    panelRect->SetAnchoredY(std::clamp(top, screen.Min().y + height + ScreenMargin, highest));

    const auto arrow = isBelow ? arrowTopRect : arrowBottomRect;
    const float reach = panelRect->Width() / 2 - arrow->Width();
    arrow->SetAnchoredX(std::clamp((item.Center().x - panelRect->LocalPosition().x) / scale, -reach, reach));
    arrow->GetObject()->SetActive(true);
}

}  // namespace menu
