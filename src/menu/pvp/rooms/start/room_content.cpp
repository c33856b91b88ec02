/*
 * Works out which asset bundles the device still lacks for the room's map and race and for the
 * player's equipped car, and then offers or fetches them. Both ways of downloading start from the
 * same list, so they agree on what is missing. The unlock check stands apart: it needs only the
 * configuration and a count of finished races.
 */
#include "menu/pvp/rooms/start/room_content.h"

#include "common/text/ui_text_content.h"
#include "data/config/pvp_queries.h"
#include "engine/core/log.h"
#include "menu/downloads/open.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "net/download/download_bundle_helper.h"
#include "net/store/garage/cars.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_feedback.h"

namespace menu::RoomContent {

List<String> Missing(const Lobby& room) {
    return DownloadBundleHelper::FilterMissingBundles(DownloadBundleHelper::GetRequiredBundleNames(
        room.MapId(), room.RaceId(), DataManagerStatic::CarDataEquip()->Id));
}

bool OfferMissing(const Lobby& room, Action<> goOn) {
    return OfferDownload(Missing(room), std::move(goOn));
}

void FetchMissing(const Lobby& room) {
    const auto missing = Missing(room);
    if (missing.IsEmpty()) return;
    Log::Info("[CheckDownloadBundle] Missing bundles, showing download popup");
    const auto closePopup = [](List<String>) { CloseLayer(LayerType::PopupDownloadResourcesLayer); };
    DownloadBundleHelper::ShowDownloadPopup(missing, {}, closePopup, {}, true);
}

// A negative id means that nothing definite has been picked. Without a map the check passes at
// once; with a map but no race, one open race is enough. After 10 finished races, a race with
// MatchesToUnlock 10 is open and one with 11 is not.
bool IsMapAndRaceUnlocked(const LobbySettingData& settings, int finishedRaces) {
    if (settings.MapId < 0) return true;
    const auto isOpen = [=](const Shared<RacePvPInfo>& race) { return finishedRaces >= race->MatchesToUnlock; };
    const auto map = ConfigData::GetMapPvPInfoById(settings.MapId);
    if (settings.RaceId < 0) return map && map->RacePvPInfos.Values().Any(isOpen);

    // A race that the configuration does not list counts as unlocked.
    const auto race = map ? map->RacePvPInfos.GetOrDefault(settings.RaceId) : nullptr;
    return !race || isOpen(race);
}

void ShowUnlockWarning() {
    const auto text = UITextContent::GetI2("ui_pvp_popup_feedback_mapunlocked_2");
    ShowPopupFeedback(text.empty() ? "Bạn chưa mở khóa bản đồ này !" : text);
}

}  // namespace menu::RoomContent
