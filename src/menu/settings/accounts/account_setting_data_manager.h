#pragma once

#include "data/records/account/account.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/tasks/task.h"
#include "menu/settings/accounts/account_element.h"
#include "ui/layers/layer_base.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// The device's accounts on the settings screen. The one in use is there at once, and the others once the server has
/// named them.
class AccountSettingDataManager : public Component {
public:
    DESCRIBED(AccountSettingDataManager);

    /// Lists the accounts, when their tab opens.
    Task<> SetupData();

private:
    void WhenCreated() override;

    Task<> InitData();
    void Show(const List<Shared<UserInfo>>& accounts);
    Task<> ShowListAccount();

    Weak<LayerBase> settingLayer;
    Weak<AccountElement> accountElement;
    Weak<ScrollView> scrollRect;
    Weak<RectTransform> content;
    MonoPool<AccountElement> _accountElementPool;
    List<Shared<UserInfo>> _userInfos;
};

}  // namespace menu
