#include "menu/shared/connection/maintain_internet.h"

#include "data/config/config_store.h"
#include "engine/core/describe.h"
#include "menu/shell/open.h"
#include "services/events/screen_events.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "ui/layers/layer_manager.h"
#include "ui/popups/no_internet.h"

namespace menu {

DESCRIBE(MaintainInternet, FIELD(mainLayer), FIELD(timeDelay), FIELD(OnInternetDisconnected));

void MaintainInternet::WhenCreated() {
    mainLayer->OnShowLayer += Bind(this, [this] { _isNoInternet = false; });
    mainLayer->OnHideLayer += Bind(this, [this] { _isNoInternet = true; });
}

void MaintainInternet::EachPhysicsStep() {
    if (!_isNoInternet && ConfigData::NoInternet()) Check();
}

Task<> MaintainInternet::Check() {
    _isNoInternet = true;
    co_await WaitSeconds(timeDelay, DestructionToken());
    if (!mainLayer->IsActive()) co_return;  // The player has left it meanwhile.
    // What has been told for a tap comes first.
    _isNoInternet = !IsPopupNoInternetOpen() &&
                    NoInternetHelper::CheckNoInternet({}, {}, Bind(this, &MaintainInternet::ShowMainMenu));
}

void MaintainInternet::ShowMainMenu() {
    const auto onTop = LayerManager::Instance()->GetLastStackLayerType();
    if (!onTop.Contains(LayerType::MarketLayer) && !onTop.Contains(LayerType::PvPMenuLayer)) return;
    ShowMainPvpLayer(Bind(this, [this] { LeaveMultiplayer(); }));
}

Task<> MaintainInternet::LeaveMultiplayer() {
    MultiplayEventManager::Call_Disconnect();
    co_await NextFrame(DestructionToken());
    OnInternetDisconnected.Raise();
}

}  // namespace menu
