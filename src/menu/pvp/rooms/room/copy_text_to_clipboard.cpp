#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/gui/text/text.h"
#include "engine/platform/desktop.h"
#include "menu/layer.h"
#include "ui/popups/popup_feedback.h"

namespace menu {

/// On a button: copies a text that the screen shows.
class CopyTextToClipboard : public Component {
public:
    DESCRIBED(CopyTextToClipboard);

private:
    void CopyText() {
        Desktop::SetClipboardText(copyText->GetText());
        ShowPopupFeedback(UITextContent::GetI2("ui_textcopied"));
    }

    Weak<Text> copyText;
};

DESCRIBE(CopyTextToClipboard, FIELD(copyText), METHOD(CopyText));

}  // namespace menu
