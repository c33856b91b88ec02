#include "menu/settings/accounts/account_switch.h"

#include "common/loading/loading_helper.h"
#include "data/device/config.h"
#include "menu/shared/events/screen_events.h"
#include "net/store/account/account.h"
#include "net/store/player.h"
#include "services/cache/game_cache.h"
#include "services/cache/menu_entry.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/user/user_data.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

/// The sign-ins are the phone's and not the account's, so they outlive the account's preferences.
void ForgetAccount() {
    const auto& device = Config::Current();
    const auto googleId = device.GoogleId;
    const auto gameCenterId = device.GameCenterId;
    DataManagerStatic::ResetPlayerData();
    DataManagerStatic::ResetValue();
    MultiplayEventManager::Call_Disconnect();
    UserData::ManualReload();
    GameCache::Current() = {};
    MenuEntry::Current() = {};
    Config::SetGoogleID(googleId, "");
    Config::SetGameCenterID(gameCenterId, "");
}

}  // namespace

Task<> SwitchToAccount(String accountId) {
    if (NoInternetHelper::CheckNoInternet()) co_return;

    const ResponseCover cover;
    const auto reply = co_await DataManagerStatic::SelectAccount(
        New<SelectAccountRequestData>({.AccountId = accountId, .DeviceId = Config::Current().DeviceId}));
    if (!CheckAccepted(reply)) co_return;

    EventManager::OnDestroyDownloadDataLayer.CallIfSet();
    ForgetAccount();
    Config::SetAccountID(accountId);
    co_await LoadingHelper::LoadSceneAsync("scene_Feature");
}

}  // namespace menu
