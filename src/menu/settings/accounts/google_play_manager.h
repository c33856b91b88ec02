#pragma once

#include <string>

#include "engine/core/event.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "ui/basics/singleton.h"

namespace menu {

/// The player's sign-in with the platform's games service, whose id becomes the device's `Config::GoogleId`. At the
/// start it signs in whoever did so before.
class GooglePlayManager : public Singleton<GooglePlayManager> {
public:
    DESCRIBED(GooglePlayManager);

    std::string DisplayName() const;
    /// Asks the player to sign in; `OnLoggedIn` tells the outcome, but not without a network.
    Task<> LogIn();

    Event<bool> OnLoggedIn;

private:
    static constexpr std::string_view _failKey_i2 = "ui_popup_noti_content_failedtolink";

    void WhenStarted() override;
    Task<> SignInSilently();
    void ProcessAuthentication(bool isSignedIn);
    void FailedPopup() const;

    bool _firstTryLogIn = true;  ///< The player hears of a failure only from the second attempt on.
};

}  // namespace menu
