/*
 * Runs the ranked section of the PvP menu. Showing the section fills the rank panel, hands the
 * stored map and race to the chooser and animates the points from the earlier score to the present
 * one. The chooser writes a new choice straight into the current rank lobby data, from which
 * SetupData reads it back. The play button goes on to the car screen once no bundle for the chosen
 * race and the equipped car is missing.
 */
#include "menu/pvp/rank/rank_menu_panel.h"

#include "common/text/ui_text_content.h"
#include "data/config/rank_queries.h"
#include "data/display/names.h"
#include "data/records/player/player_data.h"
#include "data/records/rank/player_rank.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/downloads/open.h"
#include "menu/pvp/season/season_countdown.h"
#include "menu/tuning/open.h"
#include "net/download/download_bundle_helper.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/progress/rank.h"
#include "services/cache/menu_entry.h"
#include "services/multiplayer/multiplay_data.h"

namespace menu {
namespace {

constexpr float SecondsToCountPoints = 1;

// Null without player data, and the data's own rank may be null too, so callers test the result.
Shared<PVPRankData> RankOfPlayer() {
    return DataManagerStatic::PlayerData() ? DataManagerStatic::PlayerData()->PvPRankData : nullptr;
}

}  // namespace

DESCRIBE(PVPRankPanelInfo, FIELD(rankIconSO), FIELD(seasonTimeLeftTxt), FIELD(seasonTxt), FIELD(rankPointTxt),
         FIELD(preRankIcon), FIELD(preRankName), FIELD(currentRankIcon), FIELD(currentRankName), FIELD(bestRankIcon),
         FIELD(bestRankName));
DESCRIBE(PVPRankSettingPanel, FIELD(settingChooseMapPanel));
DESCRIBE(RankMenuPanel, FIELD(rankPanelInfo), FIELD(rankSettingPanel), FIELD(playRankButton),
         FIELD(upgradeRankPointAnimation), METHOD(OnPlayRankButtonClick));

void PVPRankPanelInfo::SetupData() {
    // Not awaited: the ranks are shown without waiting for the season.
    SetupTitle();
    SetupPreviousRank();
    SetupCurrentRank();
    SetupBestRank();
}

Task<> PVPRankPanelInfo::SetupTitle() {
    const auto token = _countdown.Restart();
    const auto season = co_await DataManagerStatic::GetPVPSeasonInfo(false);
    // WhenDestroyed cancels the token, so a panel that went away while the season loaded stops
    // here before touching its texts.
    token.ThrowIfCancelled();
    seasonTxt->SetText(
        UITextContent::StringFormat(UITextContent::GetI2("ui_ranking_season"), season ? season->SeasonID : 0));
    CountSeasonDown(seasonTimeLeftTxt, season, Bind(this, &PVPRankPanelInfo::SetupData), token);
}

void PVPRankPanelInfo::SetupPreviousRank() {
    // In season 5 this looks for the entry of season 4.
    const int lastSeason = DataManagerStatic::GetPVPSeasonId() - 1;
    const auto best =
        RankOfPlayer()
            ? RankOfPlayer()->BestRankScore.Find([=](const auto& entry) { return entry->SeasonID == lastSeason; })
            : nullptr;
    // A score of 0 counts as no rank, like a missing entry, and shows dots.
    ShowRank(preRankIcon, preRankName, best && best->Score > 0 ? std::optional(best->Score) : std::nullopt);
}

void PVPRankPanelInfo::SetupCurrentRank() {
    const int points = DataManagerStatic::PlayerRankScore();
    ShowRank(currentRankIcon, currentRankName, points);
    rankPointTxt->SetText(ToText(points, "N0"));
}

void PVPRankPanelInfo::SetupBestRank() {
    // Stays empty with fewer than two entries. Scores of 900 and 1200 give 1200.
    std::optional<int> best;
    // A single season's is the current rank.
    if (const auto rank = RankOfPlayer(); rank && rank->BestRankScore.Count() > 1)
        best = rank->BestRankScore.OrderByDescending(&PVPBestRankScore::Score).First()->Score;
    ShowRank(bestRankIcon, bestRankName, best);
}

void PVPRankPanelInfo::ShowRank(Weak<Image> icon, Weak<Text> name, std::optional<int> score) const {
    icon->SetEnabled(score.has_value());
    if (!score) return name->SetText("...");
    const int rankId = ConfigData::GetRankIdByScore(*score);
    rankIconSO->SetupRankIcon(icon, rankId);
    const auto rank = ConfigData::GetRankTypeConverterById(rankId);
    // A score whose rank isn't in the config leaves the name empty rather than dotted.
    name->SetText(rank ? TUtilitis::GetRankName(rank) : std::string());
}

void PVPRankSettingPanel::WhenCreated() {
    settingChooseMapPanel->OnSelectRace = &PVPRankSettingPanel::OnSelectRace;
}

void PVPRankSettingPanel::SetupData() {
    const auto room = MultiplayData::CurrentRankLobbyRoomData();
    settingChooseMapPanel->SetupPanel(room->MapId(), room->RaceId());
}

// Static, because it needs nothing of the panel: the choice goes to the shared lobby data.
void PVPRankSettingPanel::OnSelectRace(int mapId, int raceId) {
    Log::Info("OnSelect Map Rank: {} - {}", mapId, raceId);
    MultiplayData::CurrentRankLobbyRoomData()->ChangeMap(mapId, raceId);
}

void RankMenuPanel::SetActive(bool isOn) {
    PvpSectionPanel::SetActive(isOn);
    // Hiding needs no refresh, as the panels are filled anew at the next showing.
    if (!isOn) return;
    rankPanelInfo->SetupData();
    rankSettingPanel->SetupData();
    upgradeRankPointAnimation->Active(MenuEntry::Current().RankScoreBefore, DataManagerStatic::PlayerRankScore(),
                                      SecondsToCountPoints);
}

Task<> RankMenuPanel::OnPlayRankButtonClick() {
    const auto missing = DownloadBundleHelper::FilterMissingBundles(GetBundleNames());
    if (missing.IsEmpty()) {
        const auto car = DataManagerStatic::CarDataEquip();
        co_await ShowUpgradeCarLayer({.CarInstanceId = car->InstanceID}, {});
    } else {
        // The popup gets this method as its callback, so the bundles are checked again before the
        // car screen opens.
        co_await DownloadBundleHelper::ShowDownloadPopup(missing, Bind(this, &RankMenuPanel::OnPlayRankButtonClick), {},
                                                         {}, false);
    }
}

List<String> RankMenuPanel::GetBundleNames() const {
    const auto maps = rankSettingPanel->SettingChooseMapPanel();
    // Needs an equipped car, whose id decides the bundles together with the map and race.
    return DownloadBundleHelper::GetRequiredBundleNames(maps->MapId(), maps->RaceId(),
                                                        DataManagerStatic::CarDataEquip()->Id);
}

}  // namespace menu
