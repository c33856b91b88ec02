#pragma once

#include "data/records/account/account.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/tasks/task.h"
#include "menu/settings/accounts/account_element.h"
#include "ui/layers/layer_base.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// Lets the player choose an account at start-up, when the device has several and has forgotten which it played.
class SelectAccountLayer : public LayerBase {
public:
    DESCRIBED(SelectAccountLayer);

    Task<> InitData();

private:
    void WhenCreated() override;
    Task<> SetupData(List<Shared<UserInfo>> accounts);

    Weak<RectTransform> accountHolder;
    Weak<AccountElement> accountElementPF;
    Weak<ScrollView> scrollRect;
    MonoPool<AccountElement> _accountElementPool;
};

}  // namespace menu
