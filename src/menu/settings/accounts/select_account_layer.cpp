/*
 * Lets the player pick one of the device's accounts from a full-screen layer. Opening it starts
 * the request for the accounts, and the rows appear when the reply is there. The slot component
 * registers the opener under MenuFeatures, so that start-up can call it without knowing this
 * layer.
 */
#include "menu/settings/accounts/select_account_layer.h"

#include "data/device/config.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/settings/open.h"
#include "menu/startup/open.h"
#include "net/store/account/account.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(SelectAccountLayer, FIELD(accountHolder), FIELD(accountElementPF), FIELD(scrollRect));

void SelectAccountLayer::WhenCreated() {
    LayerBase::WhenCreated();
    _accountElementPool = {accountElementPF, accountHolder};
}

Task<> SelectAccountLayer::InitData() {
    const auto accounts = co_await DataManagerStatic::GetUserInfos();
    // With nothing to choose from, the layers are hidden instead of showing an empty list.
    if (accounts.IsEmpty()) {
        LayerManager::Instance()->HideAllLayer(false);
    } else {
        co_await SetupData(accounts);
    }
}

Task<> SelectAccountLayer::SetupData(List<Shared<UserInfo>> accounts) {
    auto& device = Config::Current();
    // This must precede the rows, which compare their account with the device's when they are
    // filled. A sole account on a device that names none is thus shown as in use.
    if (accounts.Count() == 1 && device.AccountID.empty()) device.AccountID = accounts.First()->AccountID.Str();

    _accountElementPool.BeginSetup();
    for (const auto& account : accounts) _accountElementPool.Get()->SetupData(account);
    _accountElementPool.EndSetup();

    // The holder gets its new height with the next layout, so it is measured a frame later. It
    // scrolls only when taller than the viewport: 700 in 600 does, 600 in 600 does not.
    co_await NextFrame(DestructionToken());
    scrollRect->SetScrolls(AxisY, accountHolder->Height() > scrollRect->Viewport()->Height());
}

Task<> ShowSelectAccountLayer(Action<> onDone) {
    // InitData is started and not awaited, so the layer does not wait for the accounts before it
    // opens.
    return OpenLayer<SelectAccountLayer>(
        ShowLayerData::Build(LayerType::SelectAccountLayer, ShowLayerType::PopupFullScreen),
        [](SelectAccountLayer& layer) { layer.InitData(); }, std::move(onDone));
}

/// Offers the chooser to start-up.
class AccountChooserSlot : public Component {
public:
    DESCRIBED(AccountChooserSlot);

private:
    void WhenCreated() override {
        MenuFeatures::ShowSelectAccountLayer.Set([] { ShowSelectAccountLayer(); });
    }
};

DESCRIBE(AccountChooserSlot);

}  // namespace menu
