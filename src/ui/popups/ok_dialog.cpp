/*
 * Fills the shared texts and buttons for one showing and turns the first tap into an answer.
 * `Show` stores the data and the way to hide the popup, and `Answer` clears both before it runs
 * the chosen action.
 */
#include "ui/popups/ok_dialog.h"

#include "engine/core/describe.h"

namespace ui {
namespace {

void WriteIfGiven(Weak<Text> label, const std::string& text) {
    if (!text.empty()) label->SetText(text);
}

}  // namespace

DESCRIBE(OkDialog, FIELD(title), FIELD(content), FIELD(okButton), FIELD(okButtonLabel), FIELD(cancelButton),
         FIELD(cancelButtonLabel), FIELD(closeButtons));

void OkDialog::WhenCreated() {
    // The action is read at the tap, so this one binding serves whatever a later `Show` stores.
    okButton->OnClick += Bind(this, [this] { Answer(_data.OkAction); });
    cancelButton->OnClick += Bind(this, [this] { Answer(_data.CancelAction); });
    for (const auto& button : closeButtons) button->OnClick += Bind(this, [this] { Answer(ActionOfCloseButtons()); });
}

void OkDialog::Show(PopupOkData data, Action<> hidePopup) {
    _data = std::move(data);
    _hidePopup = std::move(hidePopup);
    WriteIfGiven(title, _data.Title);
    WriteIfGiven(content, _data.Content);
    WriteIfGiven(okButtonLabel, _data.OkButtonText);
    WriteIfGiven(cancelButtonLabel, _data.CancelButtonText);
    okButton->GetObject()->SetActive(static_cast<bool>(_data.OkAction));
    cancelButton->GetObject()->SetActive(static_cast<bool>(_data.CancelAction));
}

// The action is a copy because the caller passes a member of `_data`, which is emptied at once.
void OkDialog::Answer(Action<> action) {
    _data = {};  // First, since the action may show the popup again.
    std::exchange(_hidePopup, {})();
    action();
}

// Without a cancel action the flags do not count, and closing runs nothing even if `OkAction` is
// set. With both flags set, `IsSwapButton` wins.
Action<> OkDialog::ActionOfCloseButtons() const {
    if (!_data.CancelAction) return {};
    if (_data.IsSwapButton) return _data.OkAction;
    return _data.ClearCancelActionOnX ? Action<>() : _data.CancelAction;
}

}  // namespace ui
