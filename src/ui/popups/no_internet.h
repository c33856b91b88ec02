#pragma once

#include <string>

#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "services/events/slots.h"
#include "ui/layers/layer_base.h"

namespace ui {

struct PopupNoInternetData {
    Action<> CloseAction;
    std::string Message;  ///< Empty: the usual words.
};

/// Says that the device is offline. Retrying only closes it, as closing does.
class PopupNoInternetLayer : public LayerBase {
public:
    DESCRIBED(PopupNoInternetLayer);

    void SetData(PopupNoInternetData data);
    bool Says(const std::string& message) const;
    void ClickBtnClose();
    /// Runs the close action, once for each showing.
    void OnCloseAction() { std::exchange(_closeAction, {})(); }

private:
    void WhenCreated() override;

    Weak<Button> _closeBtn;
    Weak<Button> _retryBtn;
    Weak<Text> _titleTextContentTxt;
    Action<> _closeAction;
};

Task<> ShowPopupNoInternet(std::string message, Action<> onClose, Action<> onDone = {});
/// Whether it is in view. Another one would take its words away.
bool IsPopupNoInternetOpen();

/// What a screen asks before it calls the server. True means that the player has been told, and the call is skipped.
namespace NoInternetHelper {

/// The race's connection notice listens to this. It carries the text in upper case, and what to do once that is closed.
inline constexpr Multicast<std::string, Action<>> OnCheckNoInternet;

bool CheckNoInternet(std::string title = {}, Action<> onOpen = {}, Action<> onOkButtonClick = {},
                     bool isForceShow = false);
/// Raises `OnCheckNoInternet` in place of a popup.
bool CheckNoInternetInMacth(std::string title = {}, Action<> onOpen = {}, Action<> onOkButtonClick = {});

}  // namespace NoInternetHelper

/// Shows a marker while the device is offline.
class NoInternetUpdate : public Component {
public:
    DESCRIBED(NoInternetUpdate);

private:
    void LateInFrame() override;

    Weak<Image> noInternetImage;
};

}  // namespace ui
