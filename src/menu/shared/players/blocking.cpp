#include "menu/shared/players/blocking.h"

#include "common/text/ui_text_content.h"
#include "menu/shared/players/friendship.h"
#include "net/store/social/friends.h"
#include "ui/popups/popup_ok_layer.h"

namespace menu {
namespace {

Task<> SetRelation(String accountId, FriendStatus status, std::string_view successTerm, Action<> onDone) {
    if (co_await ChangeFriendship(accountId, status, successTerm)) onDone();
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
