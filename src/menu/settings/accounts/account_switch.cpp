/*
 * Moves the game from one account to another by clearing what is held in memory for the old one,
 * naming the new one and loading the menu scene afresh. Switching to a known account first needs
 * the server's acceptance, while a new account begins locally. The notice component ties in with
 * this: it remembers that the server did not know the account, waits for a quiet menu and then
 * offers the new account.
 */
#include "menu/settings/accounts/account_switch.h"

#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "data/config/game_flags.h"
#include "data/device/config.h"
#include "engine/core/describe.h"
#include "menu/shared/events/screen_events.h"
#include "net/api/account_term.h"
#include "net/api/session.h"
#include "net/offline/local_account.h"
#include "net/store/account/account.h"
#include "net/store/player.h"
#include "services/cache/game_cache.h"
#include "services/cache/menu_entry.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/user/user_data.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_ok_layer.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

/// The sign-ins are the phone's and not the account's, so they outlive the account's preferences.
void ForgetAccount() {
    const auto& device = Config::Current();
    // Copied before the resets, because the device configuration is a live reference that they may
    // change.
    const auto googleId = device.GoogleId;
    const auto gameCenterId = device.GameCenterId;
    DataManagerStatic::ResetPlayerData();
    DataManagerStatic::ResetValue();
    MultiplayEventManager::Call_Disconnect();
    UserData::ManualReload();
    GameCache::Current() = {};
    MenuEntry::Current() = {};
    // Written back last, after everything that could have cleared them.
    Config::SetGoogleID(googleId, "");
    Config::SetGameCenterID(gameCenterId, "");
}

}  // namespace

Task<> SwitchToAccount(String accountId) {
    if (NoInternetHelper::CheckNoInternet()) co_return;

    const ResponseCover cover;
    const auto reply = co_await DataManagerStatic::SelectAccount(
        New<SelectAccountRequestData>({.AccountId = accountId, .DeviceId = Config::Current().DeviceId}));
    // Up to here nothing has been touched, so a refusal or a cover that was given up leaves the
    // present account as it was.
    if (!CheckAccepted(reply) || cover.IsGivenUp()) co_return;

    EventManager::OnDestroyDownloadDataLayer.CallIfSet();
    // Forgetting comes before the new account is named; the other way round, the resets would run
    // on the new account.
    ForgetAccount();
    ApiManager::PlayAccount(accountId);
    co_await LoadingHelper::LoadSceneAsync("scene_Feature");
}

// Asks the server nothing, so there is no refusal to handle before the old state is dropped.
Task<> BeginNewAccount() {
    const ResponseCover cover;
    EventManager::OnDestroyDownloadDataLayer.CallIfSet();
    ForgetAccount();
    LocalDatabaseManager::BeginNewAccount();
    co_await LoadingHelper::LoadSceneAsync("scene_Feature");
}

/// On the persistent root: says so when the server does not know the account, once the menu is at rest.
class UnknownAccountNotice : public Component {
public:
    DESCRIBED(UnknownAccountNotice);

private:
    void WhenCreated() override {
        // Only a mark is set, since the event may come during a match or while a layer is opening.
        ApiManager::OnAccountUnknown += Bind(this, [this] { _isDue = true; });
    }

    void EachFrame() override {
        // The server may know it again meanwhile.
        if (_isShown && !ApiManager::IsAccountUnknown()) CloseLayer(LayerType::PopupOkLayer);
        // The mark falls once the popup has gone. Otherwise the line above could later close an
        // unrelated popup on the same layer.
        _isShown = _isShown && ApiManager::IsAccountUnknown() && !IsPopupOkFree();
        // While any of these conditions fails the notice stays due and is tried again next frame:
        // no match running, a menu present, no layer on its way in, and a root layer on top.
        if (!_isDue || ConfigData::Flags().IsInMacth) return;
        const auto menu = LayerManager::Instance();
        if (!menu || menu->IsStackShowing()) return;
        const auto stack = menu->GetShowedLayerStack();
        if (stack.IsEmpty() || stack.Last()->ShowType != ShowLayerType::Root) return;

        // Cleared before the last check, so one event leads to one popup at most, and to none if
        // the server knows the account by now.
        _isDue = false;
        if (!ApiManager::IsAccountUnknown()) return;
        // Cancelling does nothing, so the player goes on with the present account. The shown mark
        // is left to the callback.
        ShowPopupOk({.Title = UITextContent::GetI2("Popups/UnknownAccountTitle"),
                     .Content = UITextContent::GetI2("Popups/UnknownAccount"),
                     .OkAction = [] { BeginNewAccount(); },
                     .OkButtonText = UITextContent::GetI2("Popups/NewAccount"),
                     .CancelAction = [] {},
                     .CancelButtonText = UITextContent::GetI2("Popups/PlayOn")},
                    Bind(this, [this] { _isShown = true; }));
    }

    bool _isDue = false;
    bool _isShown = false;
};

DESCRIBE(UnknownAccountNotice);

}  // namespace menu
