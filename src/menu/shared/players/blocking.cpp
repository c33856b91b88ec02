#include "menu/shared/players/blocking.h"

#include "common/text/ui_text_content.h"
#include "net/store/social/friends.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/popup_ok_layer.h"

namespace menu {
namespace {

Task<> SetRelation(String accountId, FriendStatus status, std::string_view successTerm, Action<> onDone) {
    const auto code = co_await DataManagerStatic::UpdateFriendState(
        New<UpdateFriendStateRequestData>({.FriendID = accountId, .State = status}));
    const bool isDone = code == ReturnCode::OK || code == ReturnCode::OfflineMode;
    ShowPopupFeedback(UITextContent::GetI2(isDone ? successTerm : "ui_popup_noti_content_error"));
    if (isDone) onDone();
}

void Ask(std::string_view questionTerm, Action<> confirm) {
    ShowPopupOk({.Title = UITextContent::GetI2("ui_utility_noti"),
                 .Content = UITextContent::GetI2(questionTerm),
                 .OkAction = std::move(confirm),
                 .OkButtonText = UITextContent::GetI2("ui_popup_yes"),
                 .CancelAction = [] {},
                 .CancelButtonText = UITextContent::GetI2("ui_popup_no")});
}

}  // namespace

Task<bool> FriendHelper::IsBlockedOrBlockingAsync(String friendId) {
    const auto status = co_await DataManagerStatic::GetFriendStatus(friendId);
    co_return status == FriendStatus::Block || status == FriendStatus::Blocked;
}

void AskToBlock(String accountId, Action<> onDone) {
    Ask("ui_popup_noti_content_block",
        [=] { SetRelation(accountId, FriendStatus::Block, "ui_popup_fb_block", onDone); });
}

void AskToUnblock(String accountId, Action<> onDone) {
    Ask("ui_popup_noti_content_unblock",
        [=] { SetRelation(accountId, FriendStatus::None, "ui_popup_fb_unblock", onDone); });
}

}  // namespace menu
