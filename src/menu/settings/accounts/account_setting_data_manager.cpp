/*
 * Fills the settings screen's account list in two steps. Showing the layer puts up the present
 * account from local data and requests the full list in the background; opening the tab shows that
 * list, requesting it itself if it is still empty.
 */
#include "menu/settings/accounts/account_setting_data_manager.h"

#include "data/rules/player/user_info.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "net/store/account/account.h"
#include "net/store/player.h"

namespace menu {

DESCRIBE(AccountSettingDataManager, FIELD(settingLayer), FIELD(accountElement), FIELD(scrollRect), FIELD(content),
         METHOD(SetupData));

void AccountSettingDataManager::WhenCreated() {
    _accountElementPool = {accountElement, content};
    settingLayer->OnShowLayer += Bind(this, &AccountSettingDataManager::InitData);
}

Task<> AccountSettingDataManager::InitData() {
    co_await NextFrame(DestructionToken());
    if (const auto player = DataManagerStatic::PlayerData()) Show({TUtilitis::ConvertUserInfo(player)});
    _userInfos = co_await DataManagerStatic::GetUserInfos();
}

Task<> AccountSettingDataManager::SetupData() {
    // The list is empty when the tab opens before the first request has returned, or when that
    // request brought nothing.
    if (_userInfos.IsEmpty()) _userInfos = co_await DataManagerStatic::GetUserInfos();
    // The component may have been destroyed while the request ran, so it is checked before any
    // widget is touched.
    if (IsAlive() && !_userInfos.IsEmpty()) co_await ShowListAccount();
}

void AccountSettingDataManager::Show(const List<Shared<UserInfo>>& accounts) {
    _accountElementPool.BeginSetup();
    for (const auto& account : accounts) _accountElementPool.Get()->SetupData(account);
    _accountElementPool.EndSetup();
}

Task<> AccountSettingDataManager::ShowListAccount() {
    constexpr int framesToSettle = 3;
    Show(_userInfos);
    // The content has its new width only after the layout has run, so it is measured some frames
    // later. A width of 900 in a viewport of 800 scrolls; exactly 800 does not.
    co_await WaitFrames(framesToSettle, DestructionToken());
    scrollRect->SetScrolls(AxisX, content->Width() > scrollRect->Viewport()->Width());
}

}  // namespace menu
