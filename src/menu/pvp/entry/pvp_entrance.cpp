#include "menu/pvp/entry/pvp_entrance.h"

#include "common/text/ui_text_content.h"
#include "data/config/bundle_queries.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/platform/preferences.h"
#include "engine/text/format.h"
#include "engine/text/parse.h"
#include "menu/downloads/open.h"
#include "menu/pvp/entry/connection.h"
#include "menu/pvp/open.h"
#include "menu/shared/events/chat_events.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/tuning/open.h"
#include "net/download/download_bundle_helper.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/progress/rank.h"
#include "services/analytics/analytics.h"
#include "services/events/screen_events.h"
#include "services/multiplayer/pvp_selection.h"
#include "services/time/server_clock.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_ok_layer.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

constexpr std::string_view PREF_KEY_PVP_LATER_TIMESTAMP = "PvpLaterTimestampUtc";

bool HasChosenLaterToday() {
    const auto chosen = ParseDateTime(Preferences::GetString(PREF_KEY_PVP_LATER_TIMESTAMP));
    return chosen && chosen->Date() == RequestResponeHandler::UtcNow().Date();
}

}  // namespace

DESCRIBE(ShowPVPMenuLayerButton, FIELD(_pvpSection), FIELD(racesBeforeConsent), METHOD(WapperShowPVPPanel));

void ShowPVPMenuLayerButton::WhenCreated() {
    MultiplayEventManager::StartConnectToServer += Bind(this, &ShowPVPMenuLayerButton::StartConnectToServer);
    EventManager::OnClickToCarMainMenu.Set(Bind(this, &ShowPVPMenuLayerButton::ShowGaraPvP));
}

void ShowPVPMenuLayerButton::WapperShowPVPPanel() {
    StartConnectToServer(_pvpSection);
}

Task<> ShowPVPMenuLayerButton::ShowGaraPvP() {
    if (LockTab::TellIfLocked(LockTab::Tab::PvP)) co_return;
    _isShowPvPMenuLayer = false;
    PvPSelection::SetSelectTab(PVPSection::Rank);
    co_await ShowPVPPanel();
}

void ShowPVPMenuLayerButton::StartConnectToServer(PVPSection section) {
    _isShowPvPMenuLayer = true;
    _sectionToOpen = section;
    ShowPVPPanel();
}

Task<> ShowPVPMenuLayerButton::ShowPVPPanel() {
    FirebaseManager::FirebaseLogEventWithoutParam("pvp_access");
    if (NoInternetHelper::CheckNoInternet()) co_return;

    const auto missing = DownloadBundleHelper::FilterMissingBundles(ConfigData::GetBundlePvPNames());
    if (missing.IsEmpty() || DataManagerStatic::FinishedPvPRaces() < racesBeforeConsent || HasChosenLaterToday()) {
        co_await TryFetchPVPSeasonInfo();
    } else {
        ShowDownloadConsentPopup(missing);
    }
}

void ShowPVPMenuLayerButton::ShowDownloadConsentPopup(List<String> bundles) {
    const auto download = [=, this] {
        isDownloadBundle = true;
        DownloadBundleHelper::ShowDownloadPopup(bundles, true, Bind(this, &ShowPVPMenuLayerButton::ShowPVPPanel), {});
    };
    const auto goOnWithout = [this] {
        Preferences::SetString(PREF_KEY_PVP_LATER_TIMESTAMP, ToText(RequestResponeHandler::UtcNow(), "o"));
        Preferences::Save();
        ShowPVPPanel();
    };
    if (isDownloadBundle) return download();
    ShowPopupOk({.Title = UITextContent::GetI2("ui_utility_noti"),
                 .Content = UITextContent::GetI2("ui_pvp_popup_lackingresource"),
                 .OkAction = Bind(this, download),
                 .OkButtonText = UITextContent::GetI2("ui_popup_yes"),
                 .CancelAction = Bind(this, goOnWithout),
                 .CancelButtonText = UITextContent::GetI2("ui_pvp_popup_lackingresource_later")});
}

Task<> ShowPVPMenuLayerButton::TryFetchPVPSeasonInfo() {
    {
        const ResponseCover cover;
        if (!co_await DataManagerStatic::GetPVPSeasonInfo(true)) {
            Log::Warning("GetPVPSeasonInfo failed");
            NoInternetHelper::CheckNoInternet({}, {}, {}, true);
            co_return;
        }
        if (cover.IsGivenUp()) co_return;
    }
    PvpConnection::Start(Bind(this, &ShowPVPMenuLayerButton::ShowPvpMenuLayer));
}

void ShowPVPMenuLayerButton::ShowPvpMenuLayer() {
    if (_isShowPvPMenuLayer) {
        ShowPVPMenuLayer(_sectionToOpen);
    } else {
        OpenFindRank();
    }
}

Task<> ShowPVPMenuLayerButton::OpenFindRank() {
    const auto car = DataManagerStatic::CarDataEquip();
    auto names = List<String>::New();
    DownloadBundleHelper::AddCarBundleNames(names, car->Id);
    const auto missing = DownloadBundleHelper::FilterMissingBundles(names);
    if (missing.IsEmpty()) {
        co_await ShowUpgradeCarLayer({.CarInstanceId = car->InstanceID}, {});
        ui::MessageCover::Hide();
    } else {
        ui::MessageCover::Hide();
        co_await DownloadBundleHelper::ShowDownloadPopup(missing, Bind(this, &ShowPVPMenuLayerButton::OpenFindRank), {},
                                                         {}, false);
    }
}

}  // namespace menu
