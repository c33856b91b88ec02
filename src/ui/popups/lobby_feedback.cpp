#include "ui/popups/lobby_feedback.h"

#include "common/text/ui_text_content.h"
#include "engine/core/log.h"
#include "ui/popups/popup_feedback.h"

namespace ui {
namespace {

PopupFeedBackData RoomNotice(std::string_view titleTerm, std::string_view descriptionTerm) {
    return {UITextContent::GetI2(titleTerm), UITextContent::GetI2(descriptionTerm)};
}

PopupFeedBackData RoomNoticeFor(LobbyResponseState state) {
    using enum LobbyResponseState;
    switch (state) {
        case RoomFull: return RoomNotice("ui_popup_title_roomfull", "ui_popup_des_roomfull");
        case NotInLobby: return RoomNotice("ui_popup_title_notinroom", "ui_popup_des_notinroom");
        case AlreadyInLobby: return RoomNotice("ui_popup_title_alreadyinroom", "ui_popup_des_alreadyinroom");
        case Private: return RoomNotice("ui_popup_title_roomprivate", "ui_popup_des_roomprivate");
        case ServerFull: return RoomNotice("ui_popup_title_serverfull", "ui_popup_des_serverfull");
        case CountDownReady: return {UITextContent::GetI2("ui_pvp_popup_countdown_starting"), ""};
        default: return RoomNotice("ui_popup_title_roomnotfound", "ui_popup_des_roomnotfound");
    }
}

}  // namespace

void ShowPopupLobbyFeedBack(LobbyResponseState failedCode) {
    const auto [title, description] = RoomNoticeFor(failedCode);
    Log::Info("ShowPopupLobbyFeedBack: {}", EnumName(failedCode));
    if (!title.empty() || !description.empty()) ShowPopupFeedback(title, description);
}

void ShowPopupNoRoom() {
    const auto [title, description] = RoomNotice("ui_popup_title_noroom", "ui_popup_des_noroom");
    ShowPopupFeedback(title, description);
}

}  // namespace ui
