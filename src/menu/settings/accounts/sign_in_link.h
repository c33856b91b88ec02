#pragma once

#include <string>
#include <string_view>

#include "data/device/config.h"
#include "data/records/player/player_data.h"
#include "engine/gui/controls/button.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// What tells the sign-ins of two platforms apart.
struct SignInPlatform {
    std::string_view Name;
    int ConnectSocialType;
    std::string Config::State::* DeviceId;  ///< Whom the device is signed in as.
    void (*SetDeviceId)(std::string_view id, std::string_view email);
    String data::PlayerData::* LinkedId;  ///< Whom the account is linked to.
};

/// A button that links the account in use to the player's sign-in, so that they find it again on another device. When
/// the sign-in has an account already, it offers to load that one.
class SignInLink : public Component {
protected:
    explicit SignInLink(const SignInPlatform& platform) : _platform(platform) {}

    void WhenEnabled() override { ShowWhetherLinked(); }

    Task<> LinkDeviceToSocialAsync();

    Event<> OnLinked;
    Weak<Button> linkButton;

private:
    /// The button is off once the account is linked.
    void ShowWhetherLinked();
    void ShowPopupLoadAccount(String accountId);

    const SignInPlatform& _platform;
};

class SettingGoogleSignInControl : public SignInLink {
public:
    DESCRIBED(SettingGoogleSignInControl);
    SettingGoogleSignInControl();

private:
    void WhenCreated() override;

    void LogIn();
    void OnLoggedIn(bool isSignedIn);
};

/// The same for the other phone platform, where a player can also delete the account. On this one it stays off.
class SettingIOSCustomAccount : public SignInLink {
public:
    DESCRIBED(SettingIOSCustomAccount);
    SettingIOSCustomAccount();

private:
    void WhenCreated() override;

    Task<> LogIn();
    void AskToDelete();
    static Task<> DeleteAccount();
};

}  // namespace menu
