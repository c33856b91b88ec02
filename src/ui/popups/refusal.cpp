#include "ui/popups/refusal.h"

#include "common/text/ui_text_content.h"
#include "ui/popups/popup_feedback.h"

namespace ui {

void TellOfRefusal() {
    ShowPopupFeedback(UITextContent::GetI2("ui_popup_noti_content_error"));
}

}  // namespace ui
