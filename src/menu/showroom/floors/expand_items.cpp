#include "menu/showroom/floors/expand_items.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(ExpandItem, FIELD(CanvasGroup));
DESCRIBE(ExpandItemGroup, FIELD(Spacing), FIELD(IsReverse), FIELD(_arrowTrans), FIELD(_backgroundTrans),
         FIELD(_expandButton), FIELD(_expandImage), FIELD(_duration));

void ExpandItem::SetUnfolded(float share, float place) {
    GetRectTransform()->SetAnchoredY(share * place);
    CanvasGroup->SetAlpha(share);
    CanvasGroup->SetInteractable(share == 1);
    CanvasGroup->SetBlocksTouches(share == 1);
}

void ExpandItemGroup::WhenCreated() {
    _defaultBackgroundHeight = _backgroundTrans->Height();
    _expandButton->OnClick += Bind(this, &ExpandItemGroup::OnChangeState);
}

void ExpandItemGroup::Setup(std::vector<Weak<ExpandItem>> items) {
    constexpr float lockedAlpha = 0.3f;
    _expandItems = std::move(items);
    _expandButton->SetInteractable(!_expandItems.empty());
    _expandImage->SetAlpha(_expandItems.empty() ? lockedAlpha : 1);
    Show(_share);
}

void ExpandItemGroup::QuickContract() {
    _tween.Kill();
    _isExpanding = false;
    Show(0);
}

void ExpandItemGroup::Animate(bool isExpanding) {
    _isExpanding = isExpanding;
    _tween.Kill();
    _tween = Tweens::Value(_share, isExpanding ? 1.0f : 0.0f, _duration, Bind(this, &ExpandItemGroup::Show))
                 .With(Ease::InOutCubic);
}

void ExpandItemGroup::Show(float share) {
    constexpr float flipsAt = 0.25f;
    _share = share;
    float height = 0;
    for (const auto& item : _expandItems) {
        height += item->GetRectTransform()->Height() + Spacing;
        item->SetUnfolded(share, IsReverse ? -height : height);
    }
    _backgroundTrans->SetHeight(_defaultBackgroundHeight + share * height);
    _arrowTrans->SetLocalScale({1, share > flipsAt ? -1.0f : 1.0f, 1});
}

}  // namespace menu
