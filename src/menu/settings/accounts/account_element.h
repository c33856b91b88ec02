#pragma once

#include "data/records/account/account.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/player_portrait.h"

namespace menu {

/// An account in a list, which a tap on its button switches to.
class AccountElement : public Component {
public:
    DESCRIBED(AccountElement);

    void SetupData(Shared<UserInfo> data);
    const String& AccountId() const { return _data->AccountID; }

private:
    void SignIn();

    Weak<PlayerPortrait> portrait;
    Weak<Text> nickNameTxt;
    Weak<Text> levelTxt;
    Weak<Text> googleStatTxt;  ///< The platforms that the account is linked to.
    Weak<SceneObject> signInButton;
    Weak<SceneObject> inUseButton;
    Shared<UserInfo> _data;
};

}  // namespace menu
