#include "spare/menu/pvp/entry/pvp_toggle.h"

#include "data/config/bundle_queries.h"
#include "engine/core/build_kind.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "menu/pvp/entry/connection.h"
#include "menu/pvp/open.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/events/chat_events.h"
#include "net/download/download_bundle_helper.h"
#include "net/store/progress/rank.h"
#include "services/time/countdowns.h"
#include "services/time/server_clock.h"
#include "ui/popups/no_internet.h"

namespace menu {
namespace {

/// A season that is not known does not keep the player out.
Task<bool> CheckLeftSeason() {
    const auto season = co_await DataManagerStatic::GetPVPSeasonInfo(false);
    if (!season) {
        Log::Warning("SeasonInfo is null");
        co_return false;
    }
    const bool hasEnded = TUtilitis::ToDateTimeSeason(season->EndTime) <= RequestResponeHandler::UtcNow();
    if (hasEnded) Log::Warning("Season is ended");
    co_return hasEnded;
}

}  // namespace

DESCRIBE(ShowPvPMenuLayerToggle, FIELD(toggleEffector), FIELD(_pvpSection), FIELD(holdTime));

void ShowPvPMenuLayerToggle::WhenCreated() {
    toggleEffector->OnValueChange += Bind(this, &ShowPvPMenuLayerToggle::OnShowPVPPanel);
    MultiplayEventManager::StartConnectToServer += Bind(this, &ShowPvPMenuLayerToggle::StartConnectToServer);
}

void ShowPvPMenuLayerToggle::StartConnectToServer(PVPSection pvpSection) {
    _pvpSection = pvpSection;
    OnShowPVPPanel(true);
}

Task<> ShowPvPMenuLayerToggle::OnShowPVPPanel(bool isOn) {
    if (!isOn || NoInternetHelper::CheckNoInternet() || isEnableTool) co_return;
    const auto missing = DownloadBundleHelper::FilterMissingBundles(ConfigData::GetBundlePvPNames());
    if (OfferDownload(missing, Bind(this, [this] { OnShowPVPPanel(true); }))) co_return;
    co_await StartConnect();
}

Task<> ShowPvPMenuLayerToggle::StartConnect() {
    if (co_await CheckLeftSeason()) co_return PvpConnection::ShowPopupNoInternet();
    PvpConnection::Start(Bind(this, &ShowPvPMenuLayerToggle::ShowPvpMenuLayer));
}

void ShowPvPMenuLayerToggle::ShowPvpMenuLayer() {
    ShowPVPMenuLayer(_pvpSection);
}

void ShowPvPMenuLayerToggle::OnPointerDown(const PointerEvent&) {
    isEnableTool = false;
    isHolding = IsDeveloperBuild;
    holdTimer = 0;
}

void ShowPvPMenuLayerToggle::EachFrame() {
    if (!isHolding) return;
    holdTimer += Time::Delta();
    if (holdTimer < holdTime) return;

    Log::Info("Giữ nút đủ 1 giây!");
    isHolding = false;
    isEnableTool = true;
    ShowPopupChangePvPServer.CallIfSet();
}

}  // namespace menu
