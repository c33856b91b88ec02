/*
 * Shows the OK box in the menu and in a race, with an `OkDialog` doing the work in both. In the
 * menu, `ShowPopupNotify` completes the data for `ShowPopupOk`, which opens a layer that the
 * dialog closes through `CloseTopLayer`. In a race, the component registers itself as the event's
 * handler, and showing or hiding switches its canvas group and sorting order.
 */
#include "ui/popups/popup_ok_layer.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/gui/input/pointer_router.h"
#include "services/events/screen_events.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/open_layer.h"

namespace ui {

DESCRIBE(PopupOkLayer, FIELD(_dialog));
DESCRIBE(PopupOkLayerInGame, FIELD(_dialog), FIELD(canvasGroup), FIELD(canvas), METHOD(HidePopup));

void PopupOkLayer::SetupData(PopupOkData popupOkData) {
    // `OkDialog` skips empty texts, so without these defaults a button could keep the label of an
    // earlier showing.
    if (popupOkData.OkButtonText.empty()) popupOkData.OkButtonText = UITextContent::GetI2("ui_popup_yes");
    if (popupOkData.CancelButtonText.empty()) popupOkData.CancelButtonText = UITextContent::GetI2("ui_popup_no");
    _dialog->Show(std::move(popupOkData), CloseTopLayer);
}

Task<> ShowPopupOk(PopupOkData popupOkData, Action<> onDone) {
    const auto setUp = [popupOkData](PopupOkLayer& layer) { layer.SetupData(popupOkData); };
    return OpenLayer<PopupOkLayer>(ShowLayerData::NormalPopup(LayerType::PopupOkLayer), setUp, std::move(onDone));
}

bool IsPopupOkFree() {
    const auto layers = LayerManager::Instance();
    // Without a layer manager the answer is false, so a caller goes on waiting.
    return layers && !layers->IsStackShowing() && !layers->GetShowingLayerType().Contains(LayerType::PopupOkLayer);
}

Task<> ShowPopupNotify(PopupOkData popupOkData, Action<> onDone) {
    popupOkData.Title = UITextContent::GetI2("ui_utility_noti");
    // Even an action that does nothing counts as set, which keeps the button visible. Tapping it
    // then just closes the box.
    if (!popupOkData.OkAction) popupOkData.OkAction = [] {};
    return ShowPopupOk(std::move(popupOkData), std::move(onDone));
}

void PopupOkLayerInGame::WhenCreated() {
    EventManager::OpenPopupOkLayerInGame.Set(Bind(this, &PopupOkLayerInGame::SetupData));
}

void PopupOkLayerInGame::SetupData(const PopupOkData& popupOkData) {
    constexpr int aboveTheHud = 1000;
    TUtilitis::SetActive(canvasGroup, true);
    canvas->SetSortingOrder(aboveTheHud);
    _dialog->Show(popupOkData, Bind(this, &PopupOkLayerInGame::HidePopup));
    PointerRouter::IgnoreSecondTap();
}

void PopupOkLayerInGame::HidePopup() {
    TUtilitis::SetActive(canvasGroup, false);
    canvas->SetSortingOrder(LayerBase::HiddenSortingOrder);
}

}  // namespace ui
