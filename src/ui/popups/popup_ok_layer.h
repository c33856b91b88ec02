#pragma once

#include "ui/layers/layer_base.h"
#include "ui/popups/ok_dialog.h"

namespace ui {

/// The menu's message and question box. Its buttons read "yes" and "no" unless told otherwise.
class PopupOkLayer : public LayerBase {
public:
    DESCRIBED(PopupOkLayer);

    void SetupData(PopupOkData popupOkData);

private:
    Weak<OkDialog> _dialog;
};

/// In place of the box that is open, if there is one.
Task<> ShowPopupOk(PopupOkData popupOkData, Action<> onDone = {});
/// Whether it would take no other's place. What another player asks has to wait for that.
bool IsPopupOkFree();
/// With the title of a notice, and always an OK button.
Task<> ShowPopupNotify(PopupOkData popupOkData, Action<> onDone = {});

/// The same box for a race, where there is no stack. It provides `EventManager::OpenPopupOkLayerInGame`.
class PopupOkLayerInGame : public Component {
public:
    DESCRIBED(PopupOkLayerInGame);

    void SetupData(const PopupOkData& popupOkData);
    void HidePopup();

private:
    void WhenCreated() override;

    Weak<OkDialog> _dialog;
    Weak<CanvasGroup> canvasGroup;
    Weak<Canvas> canvas;
};

}  // namespace ui
