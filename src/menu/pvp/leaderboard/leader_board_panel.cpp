/*
 * Opens the leaderboard section with its contents hidden, fills the title, the rank progress and
 * the country's list, and shows the contents once that list reports that it has something to show.
 * The same layout routine is handed to the title as the callback for the season's end, so the
 * section is then laid out afresh. A tab acts when it is switched on and has the list fill itself
 * for its section.
 */
#include "menu/pvp/leaderboard/leader_board_panel.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "menu/pvp/season/season_countdown.h"
#include "net/store/progress/rank.h"
#include "ui/basics/widget_tools.h"

namespace menu {
namespace {

/// The text for a season without the place of its number.
std::string SeasonLabel() {
    constexpr std::string_view number = "{0}";
    const auto text = UITextContent::GetI2("ui_ranking_season");
    // Cuts the last three characters without looking at them, so the text has to end in the
    // placeholder: "SEASON {0}" becomes "SEASON ".
    return text.size() > number.size() ? text.substr(0, text.size() - number.size()) : "SEASON";
}

}  // namespace

DESCRIBE(PvPLeaderBoard_Title, FIELD(seasonTxt), FIELD(seasonNumberTxt), FIELD(seasonTimeLeftTxt));
DESCRIBE(LeaderBoardPanel, FIELD(rankLeaderBoardTitle), FIELD(processPanel), FIELD(dataController), FIELD(regionTab),
         FIELD(worldTab), FIELD(canvasGroup), METHOD(OnRegionTabClick), METHOD(OnWorldTabClick));

Task<> PvPLeaderBoard_Title::SetSeasonInfo(Action<> onNext) {
    const auto token = _countdown.Restart();
    seasonTxt->SetText(SeasonLabel());
    const auto season = co_await DataManagerStatic::GetPVPSeasonInfo(false);
    // A newer call or the title's destruction cancels the token during the wait, and the texts
    // below are then left alone.
    token.ThrowIfCancelled();
    seasonNumberTxt->SetText(fmt::format("{:02}", season ? season->SeasonID : 0));
    CountSeasonDown(seasonTimeLeftTxt, season, std::move(onNext), token);
}

void LeaderBoardPanel::SetActive(bool isOn) {
    PvpSectionPanel::SetActive(isOn);
    if (isOn) InitLayout();
}

void LeaderBoardPanel::SetShow(bool isOn) const {
    TUtilitis::SetActive(canvasGroup, isOn);
}

Task<> LeaderBoardPanel::InitLayout() {
    SetShow(false);
    rankLeaderBoardTitle->SetSeasonInfo(Bind(this, &LeaderBoardPanel::InitLayout));
    regionTab->SetIsOnWithoutNotify(true);
    worldTab->SetIsOnWithoutNotify(false);
    processPanel->SetupData();
    const bool isFilled = co_await dataController->SetupData(PVPLeaderBoardSection::Country);
    if (IsAlive()) SetShow(isFilled);
}

void LeaderBoardPanel::OnRegionTabClick(bool isOn) {
    if (isOn) dataController->SetupData(PVPLeaderBoardSection::Country);
}

void LeaderBoardPanel::OnWorldTabClick(bool isOn) {
    if (isOn) dataController->SetupData(PVPLeaderBoardSection::World);
}

}  // namespace menu
