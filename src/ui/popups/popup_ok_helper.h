#pragma once

#include <string_view>

#include "ui/layers/list_stack_layer.h"
#include "ui/popups/ok_dialog.h"

namespace ui {

/// Ready-made showings of the OK popup. The player's answer comes through the actions. Where a stack description is
/// given, the showing is also noted in it.
namespace PopupOkHelper {

void ShowPopupNotify(PopupOkData popupOkData);
void ShowPopupQuitGame(Action<> quitAction, Action<> cancelAction = {});
void ShowPopupLoadOldAccount(Action<> okAction, Action<> cancelAction, std::string_view socialPlatform);
/// True, with a popup, when the device is offline.
bool CheckNoInternet(Weak<ListStackLayer> popOkLayer = {});
void ShowPopupEnergyFull(Weak<ListStackLayer> popupOkLayer = {});
void ShowPopupPvPRoomInvite(Weak<ListStackLayer> popupOkLayer, Action<> acceptAction, Action<> cancelAction,
                            std::string_view inviterName);
/// Says what takes a later version of the game, and leads to where there is one. The text is a term.
void ShowPopupUpdate(std::string_view content);
/// The two texts are terms.
void ShowPopupOk(Weak<ListStackLayer> popupOkLayer, std::string_view title, std::string_view content);
/// A notice with a finished text.
void ShowPopupOk(std::string content);

}  // namespace PopupOkHelper

/// Shows notices for code that has no popup of its own. There is one in the menu scene.
class LayerHelper : public Component {
public:
    DESCRIBED(LayerHelper);

    /// Absent outside the menu.
    static Weak<LayerHelper> Instance();

    // The texts are terms.
    void ShowPopupOk(std::string_view title, std::string_view content) const;
    static void ShowPopupFeedBack(std::string_view content);

private:
    Weak<ListStackLayer> popupOKLayer;
};

}  // namespace ui
