// What a race leaves behind: in the account, and on the campaign's map.

#include <algorithm>
#include <vector>

#include <fmt/format.h>

#include "data/records/campaign/campaign_progress.h"
#include "data/records/player/player_data.h"
#include "engine/core/global.h"
#include "engine/gui/graphics/image.h"
#include "engine/scene/scene.h"
#include "menu/campaign/campaign_helper.h"
#include "menu/campaign/campaign_horizontal_layer.h"
#include "menu/campaign/map/match_item.h"
#include "net/store/player.h"
#include "net/store/progress/campaign.h"
#include "net/store/progress/rank.h"
#include "race/results/race_kind.h"
#include "race/results/screen/end_game_ui.h"
#include "race/results/screen/reward_end_game.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "tests/driver/truths/race_standing.h"
#include "tests/driver/truths/reading.h"

namespace driver {
namespace {

/// What a race can pay.
struct Holdings {
    bool operator==(const Holdings&) const = default;

    std::int64_t Cash = 0;
    std::int64_t Gold = 0;
    std::int64_t Exp = 0;
};

/// The last race: what the player had before it, and how it went.
struct LastRace {
    Weak<RaceManager> Race;  ///< Absent once its scene has closed.
    Holdings Before;
    int RankScoreBefore = 0;
    int Season = 0;         ///< The ranked one, which may end on the way.
    CampaignStage Stage;    ///< None when it was no stage of the map.
    float BestSeconds = 0;  ///< Of the races that were won, this one included; 0 for none.
    int Stars = 0;
    bool HasResults = false;
};

// A place on the podium is a win here, not just the first. Without progress, or with a value below
// 1, nothing was won.
bool IsWon(const Shared<MatchProcessData>& progress) {
    return progress && progress->RaceResultValue >= 1 && progress->RaceResultValue <= PodiumPlaces;
}

// The player must have been loaded; Remember checks that before it calls this.
Holdings HoldingsOfPlayer() {
    const auto player = DataManagerStatic::PlayerData();
    return {player->Cash, player->Gold, player->Exp};
}

void NoteResults(LastRace& last) {
    const auto& results = EndGameUiData::Current();
    const auto own = results.RaceStandingItemDatas.Find(&RaceStandingItemData::IsPlayer);
    last.HasResults = true;
    // A race without qualification still has results, but leaves the earlier best time and stars
    // as they were.
    if (!own.Qualified) return;

    // 0 stands for no win so far, and the minimum would keep it forever, so the first win is taken
    // as it is. After that the lower time stays: 80.5 and 75.2 give 75.2.
    last.BestSeconds = last.BestSeconds > 0 ? std::min(last.BestSeconds, own.Time) : own.Time;
    // Each threshold that the score reaches is a star: with thresholds of 100, 200 and 300, a
    // score of 250 earns two. Fewer stars than before take none away.
    last.Stars = std::max(last.Stars, results.ListPointStar.Count([&](int points) { return own.Score >= points; }));
}

/// The account keeps the stages in the order in which they were raced, and only tests jump ahead.
bool IsInTurn(const CampaignStage& stage) {
    // The next stage may be one past the last that is kept, or the first of a map not yet begun.
    // With two maps kept and four stages in the second, {1, 4} and {2, 0} are in turn, but {1, 5}
    // and {2, 1} are not.
    const auto maps = DataManagerStatic::CampaignProcess();
    return !stage.IsNonLinear() && stage.Map >= 0 && stage.Map <= maps.Count() &&
           stage.Level <= (stage.Map < maps.Count() ? maps[stage.Map]->MatchProcessData.Count() : 0);
}

/// Every truth here looks at it, and so keeps it up to date.
const LastRace& Remember() {
    auto& last = Global<LastRace>();
    const auto car = RaceInView() ? Player::CurrentCar() : nullptr;
    // Once the race has closed, the last record stays as it is, and the truths about the map rely
    // on that.
    if (!car || !DataManagerStatic::PlayerData()) return last;

    // Until the car finishes, each look replaces the whole record. Before thus ends up as what the
    // player had at the last look ahead of the finish, and HasResults is false again for a new
    // race.
    if (!car->FinishedRace()) {
        const auto progress = CampaignHelper::FindProgress(GameStatic::Stage());
        last = {.Race = RaceManager::Instance(),
                .Before = HoldingsOfPlayer(),
                .RankScoreBefore = DataManagerStatic::PlayerRankScore(),
                .Season = DataManagerStatic::GetPVPSeasonId(),
                .Stage = IsInTurn(GameStatic::Stage()) ? GameStatic::Stage() : CampaignStage(),
                .BestSeconds = IsWon(progress) ? progress->RaceTime : 0,
                .Stars = progress ? progress->TotalMissionComplete : 0};
    } else if (last.Race != RaceManager::Instance()) {
        // What the player had before is unknown then. The empty record has no race and no results,
        // which keeps the truths that use it silent.
        last = {};  // It was over before the first look.
    } else if (!last.HasResults && ResultsInView()) {
        NoteResults(last);
    }
    return last;
}

std::string Rewards() {
    const auto& last = Remember();
    const auto results = last.Race ? ResultsInView() : nullptr;
    // The numbers on the page may still be moving, and would differ from the account until they
    // come to rest.
    if (!results || !AreAtRest(*results)) return "";

    Holdings shown;
    const auto page = results->FindInParents<EndGameUi>();
    for (const auto& item : page->FindInChildren<RewardEndGame>()->FindAllInChildren<ItemRewardEndgame>()) {
        const auto quantity = NumbersIn(Read(*item, "QuantityText"));
        const auto& data = item->Data();
        // Rewards of other types have no place in Holdings and are passed over, as is an item that
        // shows no number.
        if (quantity.empty() || (data.Type != RewardType::Exp && data.Type != RewardType::Currency)) continue;
        // Any currency but cash is added to the gold.
        const bool isCash = data.ItemID == static_cast<int>(CurrencyId::Cash);
        (data.Type == RewardType::Exp ? shown.Exp : isCash ? shown.Cash : shown.Gold) += quantity[0];
    }
    const auto now = HoldingsOfPlayer();
    // With 500 cash before and 620 now, the items have to show 120 in all, however many share it.
    // Whatever else changes these sums after the finish counts as gained too.
    const Holdings gained{now.Cash - last.Before.Cash, now.Gold - last.Before.Gold, now.Exp - last.Before.Exp};
    const auto name = [](const Holdings& sum) {
        return fmt::format("{} cash, {} gold and {} exp", sum.Cash, sum.Gold, sum.Exp);
    };
    return shown == gained ? "" : fmt::format("{} are shown, {} gained", name(shown), name(gained));
}

std::string RankPoints() {
    const auto& last = Remember();
    // A new season may start from another score, so the one remembered is of use only within its
    // own season.
    const bool isSameSeason = last.Season == DataManagerStatic::GetPVPSeasonId() && !DataManagerStatic::IsSeasonOver();
    const auto results = last.Race && RaceKind::IsRanked() && isSameSeason ? ResultsInView() : nullptr;
    if (!results) return "";

    for (const auto& item : results->FindAllInChildren<RaceStandingItem>()) {
        const auto ranks = Read(*item, "ScoreText");
        const auto points = NumbersIn(Read(*item, "TimeText"));
        if (!item->Data().IsPlayer || ranks.empty() || points.empty()) continue;

        // The sign is taken from the text and the size from its number, so "-15" gives -15.
        const int place = NumbersIn(ranks).at(0) * (ranks.starts_with('-') ? -1 : 1);
        // A score does not fall below 0: 10 with 3 points and -15 for the place would be -2, and 0
        // is expected.
        const int expected = std::max(0, last.RankScoreBefore + points[0] + place);
        const int score = DataManagerStatic::PlayerRankScore();
        if (score != expected)
            return fmt::format("{} with {} and {} makes {}, not {}", last.RankScoreBefore, points[0], ranks, expected,
                               score);
    }
    return "";
}

/// The stages that the map shows.
std::vector<Weak<MatchItem>> Stages() {
    // During a race there is no map to judge, so the list is empty.
    const auto map = RaceManager::Instance() ? nullptr : Scenes::Find<CampaignHorizontalLayer>();
    auto stages = map ? map->FindAllInChildren<MatchItem>() : std::vector<Weak<MatchItem>>();
    // Items that have no stage yet are dropped, because StageOf and the truths read Data() without
    // asking.
    std::erase_if(stages, [](const auto& stage) { return !stage->Data(); });
    return stages;
}

CampaignStage StageOf(const MatchItem& item) {
    return {item.Data()->MapIndex, item.Data()->MatchIndex};
}

int SecondsOn(const MatchItem& item) {
    const auto numbers = NumbersIn(item.FindDescendant("Time")->Find<Text>()->PlainText());
    // "1:23" gives 83. A text without exactly two numbers counts as no time, which is 0.
    return numbers.size() == 2 ? numbers[0] * 60 + numbers[1] : 0;
}

std::string LostStages() {
    Weak<Sprite> wonLook;
    const auto look = [](const MatchItem& item) {
        return item.FindDescendant("RootImage")->Find<Image>()->GetSprite();
    };
    const auto stages = Stages();
    for (const auto& stage : stages) {
        // A first pass finds the look of a won stage, since that stage may come after a lost one
        // on the map. When none was won, only the times are checked.
        if (IsWon(CampaignHelper::FindProgress(StageOf(*stage)))) wonLook = look(*stage);
    }
    for (const auto& stage : stages) {
        const auto progress = CampaignHelper::FindProgress(StageOf(*stage));
        // Leaves the stages that were raced and ended off the podium; those never raced have no
        // progress.
        if (!progress || progress->RaceResultValue <= PodiumPlaces) continue;
        if (SecondsOn(*stage) != 0)
            return fmt::format("stage {} has a best time of {} s", stage->Data()->MatchIndexDisplay, SecondsOn(*stage));
        if (wonLook && look(*stage) == wonLook)
            return fmt::format("stage {} looks like one that was won", stage->Data()->MatchIndexDisplay);
    }
    return "";
}

// Null until the results have been seen and the map shows the stage. A stage raced out of turn was
// remembered as none, so it is not found either.
Weak<MatchItem> RacedStage() {
    const auto& last = Remember();
    const auto stages = last.HasResults ? Stages() : std::vector<Weak<MatchItem>>();
    const auto found = std::ranges::find(stages, last.Stage, [](const auto& stage) { return StageOf(*stage); });
    return found == stages.end() ? nullptr : *found;
}

std::string BestTime() {
    const auto stage = RacedStage();
    // The map shows whole seconds, so the fraction is cut off: 83.9 becomes 83.
    const int best = static_cast<int>(Remember().BestSeconds);
    // With no stage to look at, or no win, the value is compared with itself and the truth holds.
    const int shown = stage && best > 0 ? SecondsOn(*stage) : best;
    return shown == best
               ? ""
               : fmt::format("{} s are {} than the best win's {} s", shown, shown < best ? "less" : "more", best);
}

std::string Stars() {
    const auto stage = RacedStage();
    if (!stage) return "";

    const auto stars = stage->FindDescendant("Stars");
    // IsActiveSelf tells nothing about the parent, so stars under a hidden parent would still be
    // counted without this check.
    const auto shown = !stars->IsActiveSelf() ? 0
                                              : std::ranges::count_if(stars->Children(), &SceneObject::IsActiveSelf,
                                                                      &Weak<SceneObject>::operator*);
    return shown == Remember().Stars ? "" : fmt::format("{} of the {} that were earned", shown, Remember().Stars);
}

// Each check gives an empty text while its truth holds or cannot be judged, and otherwise says
// what is wrong.
const TruthSet aftermathTruths{
    {"The account gains what the results show.", Rewards, 3},  // An advert has them count up.
    {"The rank gains what the results show.", RankPoints},
    {"A stage that was never won has no best time and does not look won.", LostStages},
    {"The map shows the best time of the stage that was raced.", BestTime},
    {"The map shows the stars of the stage that was raced.", Stars, 10},  // They come one by one.
};

}  // namespace
}  // namespace driver
