/*
 * Drives a season's countdown text from a placeholder through the time left to the handover. When
 * the time is up, the store is polled each frame until its season id differs from the finished
 * one. The same token goes to both stages.
 */
#include "menu/pvp/season/season_countdown.h"

#include "common/text/ui_text_content.h"
#include "engine/tasks/wait.h"
#include "net/store/progress/rank.h"
#include "services/time/countdowns.h"

namespace menu {
namespace {

// Calls back without waiting a frame if the store already holds another season.
Task<> AwaitNextSeason(int seasonId, Action<> onNext, CancellationToken token) {
    while (DataManagerStatic::GetPVPSeasonId() == seasonId) co_await NextFrame(token);
    onNext();
}

}  // namespace

void CountSeasonDown(Weak<Text> text, const Shared<PVPSeasonInfo>& season, Action<> onNext, CancellationToken token) {
    text->SetText("---------");
    if (!season) return;
    const auto show = [text](std::string timeLeft) {
        text->SetText(UITextContent::GetI2("ui_rank_seasontime") + " " + timeLeft);
    };
    // The id is copied now, because the wait that needs it starts long after the season reference
    // has gone.
    TUtilitis::CountDownTask(
        TUtilitis::ToDateTimeSeason(season->EndTime), Bind(text, show),
        [=, id = season->SeasonID] { AwaitNextSeason(id, onNext, token); }, token,
        TUtilitis::TimeDisplayFormat::LessStandard);
}

}  // namespace menu
