/*
 * Shows and hides a layer by its position, visibility and sorting order, without deactivating its
 * object. `SetShow` changes visibility alone, and `SetShowOrHide` adds the position and, if asked,
 * the hook. The hooks keep `_isActive`, which visibility alone does not change.
 */
#include "ui/layers/layer_base.h"

#include "engine/core/describe.h"
#include "engine/gui/rect_transform.h"
#include "engine/scene/hidden.h"
#include "ui/basics/widget_tools.h"

namespace ui {

DESCRIBE(LayerBase, FIELD(OnShowLayer), FIELD(OnHideLayer), FIELD(OnDisplayLayout), FIELD(OnHideLayout));

void LayerBase::SetupComponent() {
    // The canvas also marks that setup is done, so repeated calls are cheap.
    if (_canvas) return;

    _canvas = Find<Canvas>();
    _canvasGroup = Find<CanvasGroup>();
    _canvas->SetOverridesSorting(true);
}

void LayerBase::ShowLayer() {
    SetupComponent();
    if (_isActive) return;

    // Listeners run before the flag changes, so they still see the layer as inactive.
    OnShowLayer.Raise();
    _isActive = true;
}

void LayerBase::HideLayer() {
    if (!_isActive) return;

    OnHideLayer.Raise();
    _isActive = false;
}

void LayerBase::SetShowOrHide(bool isOn, bool activeEvent) {
    constexpr Vector2 offScreen{-10000, -10000};
    RectTransform::Of(this)->SetAnchoredPosition(isOn ? Vector2() : offScreen);
    SetShow(isOn);
    // Comes after `SetShow`, which has made sure that `_canvas` is set.
    if (!isOn) _canvas->SetSortingOrder(HiddenSortingOrder);
    if (activeEvent) isOn ? ShowLayer() : HideLayer();
}

void LayerBase::SetShow(bool isShow) {
    SetupComponent();
    if (isShow) GetObject()->SetActive(true);
    SetHidden(this, !isShow);
    if (_canvasGroup) TUtilitis::SetActive(_canvasGroup, isShow);
    (isShow ? OnDisplayLayout : OnHideLayout).Raise();
}

void LayerBase::SetDisplay(LayerBaseData data) {
    SetupComponent();
    _canvas->SetSortingOrder(data.SortingOrder);
    SetShow(data.IsShow);
}

void LayerBase::LowerSorting() {
    // An order of 301 becomes 201.
    _canvas->SetSortingOrder(_canvas->SortingOrder() - SpaceBetweenLayer);
}

}  // namespace ui
