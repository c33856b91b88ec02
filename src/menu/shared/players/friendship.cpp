#include "menu/shared/players/friendship.h"

#include "common/text/ui_text_content.h"
#include "net/store/social/friends.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/response_cover.h"

namespace menu {

Task<bool> ChangeFriendship(String accountId, FriendStatus status, std::string_view successTerm) {
    if (NoInternetHelper::CheckNoInternet()) co_return false;

    const auto code = co_await Covered(DataManagerStatic::UpdateFriendState(
        New<UpdateFriendStateRequestData>({.FriendID = accountId, .State = status})));
    const bool isSilence = code == ReturnCode::InternalServerError;
    const bool isFull = code == ReturnCode::AlreadyAceptFriend;
    const auto term = code == ReturnCode::OK ? successTerm
                      : isFull               ? "ui_popup_fb_friendlist_full"
                                             : "ui_popup_noti_content_error";
    if (!isSilence && !term.empty()) ShowPopupFeedback(UITextContent::GetI2(term));
    co_return code == ReturnCode::OK;
}

Task<bool> AddFriend(String accountId) {
    const bool hasAsked = co_await DataManagerStatic::GetFriendStatus(accountId) == FriendStatus::Request;
    co_return co_await ChangeFriendship(accountId, hasAsked ? FriendStatus::Accept : FriendStatus::Pending,
                                        hasAsked ? "ui_popup_fb_accept" : "ui_popup_fb_add");
}

Task<bool> CancelFriendRequest(String accountId) {
    return ChangeFriendship(accountId, FriendStatus::None, "ui_popup_fb_cancel");
}

}  // namespace menu
