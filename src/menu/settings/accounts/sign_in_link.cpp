/*
 * Links the present account to a sign-in of the platform, for Google and GameCenter through one
 * shared path. A control first signs the player in and stores the id in the device configuration;
 * the shared request then reads it from there and sends it to the server. The reply either
 * confirms the link or names the account that already holds the sign-in, which the player may then
 * load. Deleting an account is separate and ends with the game closing.
 */
#include "menu/settings/accounts/sign_in_link.h"

#include "common/text/ui_text_content.h"
#include "engine/core/application.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/settings/accounts/account_switch.h"
#include "menu/settings/accounts/google_play_manager.h"
#include "net/store/account/account.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "services/notifications/android_notifications_manager.h"
#include "services/sign_in/games_sign_in_service.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_ok_helper.h"
#include "ui/popups/popup_ok_layer.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(SettingGoogleSignInControl, FIELD(linkButton), FIELD(OnLinked), METHOD(LogIn));
DESCRIBE(SettingIOSCustomAccount, FIELD(linkButton), METHOD(LogIn), METHOD(AskToDelete));

namespace {

// Pointers to members say where each platform keeps its id on the device and on the player, so the
// shared code needs no branch per platform.
constexpr SignInPlatform GooglePlatform{"Google", 2, &Config::State::GoogleId, &Config::SetGoogleID,
                                        &PlayerData::GoogleId};
constexpr SignInPlatform GameCenterPlatform{"GameCenter", 3, &Config::State::GameCenterId, &Config::SetGameCenterID,
                                            &PlayerData::GameCenterId};

}  // namespace

void SignInLink::ShowWhetherLinked() {
    const auto player = DataManagerStatic::PlayerData();
    // The button stays usable while there is no player data, and is disabled once the player has
    // an id for this platform.
    linkButton->SetInteractable(!player || ((*player).*_platform.LinkedId).IsNullOrEmpty());
}

Task<> SignInLink::LinkDeviceToSocialAsync() {
    ApiReply<Shared<LinkDeviceToSocialResponseData>> reply;
    {
        // The cover lives only as long as this block, so it is gone before a popup opens below.
        // That is why the reply is declared outside.
        const ResponseCover cover;
        reply = co_await DataManagerStatic::LinkDeviceToSocial(New<LinkDeviceToSocialRequestData>(
            {.SocialID = Config::Current().*_platform.DeviceId, .ConnectSocialType = _platform.ConnectSocialType}));
    }
    // The control may have been destroyed during the request, and everything after this uses its
    // members.
    if (!IsAlive()) co_return;
    // Done before the reply is looked at, so that a button disabled for the attempt becomes usable
    // again after a failure too.
    ShowWhetherLinked();
    if (!reply) co_return;

    if (reply->returnCode == ReturnCode::OK) {
        OnLinked.Raise();
        const auto done = UITextContent::GetI2("noti_link_account_success_{0}");
        PopupOkHelper::ShowPopupOk(UITextContent::StringFormat(done, _platform.Name));
    } else if (reply->returnCode == ReturnCode::AlreadyLinked || reply->returnCode == ReturnCode::ReNewSocial) {
        // The sign-in belongs to another account, so nothing was linked and the player is asked
        // about that account instead.
        if (reply->data) ShowPopupLoadAccount(reply->data->AccountId);
    }
}

void SignInLink::ShowPopupLoadAccount(String accountId) {
    // One action switches to the account that was found; the other clears the platform's id from
    // the device. The account id is captured by value, because the popup outlives this call.
    PopupOkHelper::ShowPopupLoadOldAccount([accountId] { SwitchToAccount(accountId); },
                                           [&platform = _platform] { platform.SetDeviceId("", ""); }, _platform.Name);
}

SettingGoogleSignInControl::SettingGoogleSignInControl() : SignInLink(GooglePlatform) {}

void SettingGoogleSignInControl::WhenCreated() {
    GooglePlayManager::Instance()->OnLoggedIn += Bind(this, &SettingGoogleSignInControl::OnLoggedIn);
}

void SettingGoogleSignInControl::LogIn() {
    FirebaseManager::FirebaseUITrackingLog("ui_setting", "ui_setting_other_account_signin");
    // The outcome does not come back from this call but through OnLoggedIn, which starts the
    // linking.
    GooglePlayManager::Instance()->LogIn();
}

void SettingGoogleSignInControl::OnLoggedIn(bool isSignedIn) {
    if (isSignedIn) LinkDeviceToSocialAsync();
}

SettingIOSCustomAccount::SettingIOSCustomAccount() : SignInLink(GameCenterPlatform) {}

void SettingIOSCustomAccount::WhenCreated() {
    GetObject()->SetActive(false);
}

Task<> SettingIOSCustomAccount::LogIn() {
    // Disabled for the whole attempt, so a second tap cannot start another. A failed sign-in
    // enables it here; after a successful one ShowWhetherLinked decides.
    linkButton->SetInteractable(false);
    const auto service = IGamesSignInService::Current();
    if (!co_await service->SignIn()) co_return linkButton->SetInteractable(true);

    // This must come before the linking, which sends the id found in the configuration.
    Config::SetGameCenterID(service->Player()->Id, "");
    co_await LinkDeviceToSocialAsync();
}

void SettingIOSCustomAccount::AskToDelete() {
    if (NoInternetHelper::CheckNoInternet()) return;
    ShowPopupOk({.Title = UITextContent::GetI2("ui_garage_change_car_name_confirm"),
                 .Content = UITextContent::GetI2("ui_popup_noti_content_deleteaccount"),
                 .OkAction = [] { DeleteAccount(); },
                 .OkButtonText = UITextContent::GetI2("ui_popup_yes"),
                 .CancelAction = [] {},
                 .CancelButtonText = UITextContent::GetI2("ui_popup_no")});
}

Task<> SettingIOSCustomAccount::DeleteAccount() {
    // Checked again, because the connection may have dropped while the question was open.
    if (NoInternetHelper::CheckNoInternet()) co_return;

    const ResponseCover cover;
    const auto reply = co_await DataManagerStatic::DeleteAccount();
    // Local data is cleared only after the server has accepted; after a refusal the game goes on
    // unchanged.
    if (!CheckAccepted(reply)) co_return;
    // They would go on calling back somebody who has gone.
    if (const auto reminders = AndroidNotificationsManager::Instance()) reminders->ClearAllNotifications();
    DataManagerStatic::ResetPlayerData();
    co_await NextFrame();  // Then their new plan has been written.
    Application::Quit();
}

}  // namespace menu
