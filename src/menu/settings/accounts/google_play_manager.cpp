/*
 * Signs the player in with the platform's games service, silently at the start and openly on
 * request, and keeps the id in the device configuration. Only the open way reports through
 * OnLoggedIn; a silent failure leaves no trace for the player.
 */
#include "menu/settings/accounts/google_play_manager.h"

#include "common/text/ui_text_content.h"
#include "data/device/config.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "services/sign_in/games_sign_in_service.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"

namespace menu {

DESCRIBE(GooglePlayManager);

namespace {

// Call it only after a successful sign-in, because it reads the player without a check.
void RememberPlayer() {
    Config::SetGoogleID(IGamesSignInService::Current()->Player()->Id, "");
}

}  // namespace

void GooglePlayManager::WhenStarted() {
    SignInSilently();
}

Task<> GooglePlayManager::SignInSilently() {
    if (co_await IGamesSignInService::Current()->SignInSilently()) RememberPlayer();
}

std::string GooglePlayManager::DisplayName() const {
    const auto& player = IGamesSignInService::Current()->Player();
    return player ? player->DisplayName : "No User Logged In";
}

Task<> GooglePlayManager::LogIn() {
    Log::Info("Try Log In");
    ProcessAuthentication(co_await IGamesSignInService::Current()->SignIn());
}

void GooglePlayManager::ProcessAuthentication(bool isSignedIn) {
    if (NoInternetHelper::CheckNoInternet()) {
        // The player has been told.
    } else if (isSignedIn) {
        Log::Info("Logged In");
        // The id is stored before the event, because listeners that link the account read it from
        // the configuration.
        RememberPlayer();
        OnLoggedIn.Raise(true);
    } else {
        Log::Info("Logged In Failed");
        OnLoggedIn.Raise(false);
        if (!_firstTryLogIn) FailedPopup();
    }
    // Cleared on every path, so an attempt without a network also counts as the first, and the
    // next failure shows the popup.
    _firstTryLogIn = false;
}

void GooglePlayManager::FailedPopup() const {
    // The placeholder goes together with the space after it, so "{0} failed" would read "failed".
    ShowPopupFeedback(Strings::Replace(UITextContent::GetI2(_failKey_i2), "{0} ", ""));
}

}  // namespace menu
