#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "ui/layer.h"

namespace ui {

/// One showing of an OK popup. An empty title or message leaves the last one standing, and a button without an action
/// is hidden.
struct PopupOkData {
    std::string Title;
    std::string Content;
    Action<> OkAction;
    std::string OkButtonText;
    Action<> CancelAction;
    std::string CancelButtonText;
    bool showProfile = false;

    // The close buttons cancel, if there is a cancel action, unless one of these is set.
    bool IsSwapButton = false;          ///< They confirm.
    bool ClearCancelActionOnX = false;  ///< They only close.
};

/// The texts and buttons that the OK popups share. The first tap on any button closes the popup and then runs that
/// button's action; nothing else of the showing runs after it.
class OkDialog : public Component {
public:
    DESCRIBED(OkDialog);

    void Show(PopupOkData data, Action<> hidePopup);

private:
    void WhenCreated() override;
    void Answer(Action<> action);
    Action<> ActionOfCloseButtons() const;

    Weak<Text> title;
    Weak<Text> content;
    Weak<Button> okButton;
    Weak<Text> okButtonLabel;
    Weak<Button> cancelButton;
    Weak<Text> cancelButtonLabel;
    std::vector<Weak<Button>> closeButtons;

    PopupOkData _data;
    Action<> _hidePopup;
};

}  // namespace ui
