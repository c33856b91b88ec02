#include "menu/showroom/profile/button_show_profile_showroom.h"

#include "engine/core/describe.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/showroom/open.h"
#include "ui/popups/no_internet.h"

namespace menu {

DESCRIBE(ButtonShowProfileShowroom, FIELD(_lock), METHOD(InitAsyncExternal), METHOD(OnMoreButtonClick));

void ButtonShowProfileShowroom::InitAsyncExternal(String accountId) {
    _accountId = std::move(accountId);
    GetObject()->SetActive(!_accountId.IsNullOrEmpty());
}

void ButtonShowProfileShowroom::CheckUnlock() {
    _lock->SetActive(!LockTab::IsUnlocked(LockTab::Tab::Showroom));
}

void ButtonShowProfileShowroom::OnMoreButtonClick() {
    if (LockTab::TellIfLocked(LockTab::Tab::Showroom) || NoInternetHelper::CheckNoInternet()) return;
    GoToShowRoom(_accountId);
}

}  // namespace menu
