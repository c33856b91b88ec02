/*
 * Turns the outcome of a room request into a toast. A state is mapped to a pair of text terms,
 * both are looked up, and the texts go to `ShowPopupFeedback`. The notice for having no room skips
 * the mapping and enters at the lookup with a pair of its own.
 */
#include "ui/popups/lobby_feedback.h"

#include "common/text/ui_text_content.h"
#include "ui/popups/popup_feedback.h"

namespace ui {
namespace {

struct LobbyFeedback {
    std::string_view Title;
    std::string_view Description;
};

LobbyFeedback FeedbackOn(LobbyResponseState state) {
    using enum LobbyResponseState;
    switch (state) {
        case RoomFull: return {"ui_popup_title_roomfull", "ui_popup_des_roomfull"};
        case NotInLobby: return {"ui_popup_title_notinroom", "ui_popup_des_notinroom"};
        case AlreadyInLobby: return {"ui_popup_title_alreadyinroom", "ui_popup_des_alreadyinroom"};
        case Private: return {"ui_popup_title_roomprivate", "ui_popup_des_roomprivate"};
        case ServerFull: return {"ui_popup_title_serverfull", "ui_popup_des_serverfull"};
        case CountDownReady: return {"ui_pvp_popup_countdown_starting", {}};
        // A state without a case above is told as a room that was not found.
        default: return {"ui_popup_title_roomnotfound", "ui_popup_des_roomnotfound"};
    }
}

void ShowFeedback(const LobbyFeedback& feedback) {
    const auto title = UITextContent::GetI2(feedback.Title);
    const auto description = UITextContent::GetI2(feedback.Description);
    // One text is enough for a toast. Only when both lookups come back empty is nothing shown.
    if (!title.empty() || !description.empty()) ShowPopupFeedback(title, description);
}

}  // namespace

void ShowPopupLobbyFeedBack(LobbyResponseState failedCode) {
    Log::Info("ShowPopupLobbyFeedBack: {}", EnumName(failedCode));
    ShowFeedback(FeedbackOn(failedCode));
}

void ShowPopupNoRoom() {
    ShowFeedback({"ui_popup_title_noroom", "ui_popup_des_noroom"});
}

}  // namespace ui
