/*
 * Runs scripts that fill a player's profile through the game's own calls: race results,
 * decorations and car upgrades. The two race scripts share ReportRaces, which sends made-up
 * results one by one, refreshes the currency counters and changes the equipped car at intervals.
 * Each script sends its requests in sequence with a pause after each, and gathers the replies in
 * an Outcome. A refusal does not stop a script, and the code returned is OK if at least one step
 * succeeded.
 */
#include <algorithm>

#include "data/config/campaign_queries.h"
#include "data/records/cars/car_data.h"
#include "data/records/cars/car_messages.h"
#include "data/records/combat/combat_info.h"
#include "data/records/player/player_data.h"
#include "data/records/player/profile_requests.h"
#include "data/records/race/achievement.h"
#include "data/records/race/race_result.h"
#include "data/rules/economy/currencies.h"
#include "engine/core/log.h"
#include "engine/math/random.h"
#include "engine/tasks/wait.h"
#include "menu/shared/events/bar_events.h"
#include "net/api/car_calls.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/progress/race_results.h"
#include "net/store/social/profile.h"
#include "tools/server/developer_operations.h"

namespace net::DataManagerStatic {
namespace {

// OnlineResult uses this index as it stands, while CampaignResult lowers it to the last map there
// is.
constexpr int Map = 29;
constexpr int Laps = 2;

List<Shared<AchivementResult>> Achievements(std::initializer_list<AchivementResult> results, bool isWin) {
    auto achievements = List<Shared<AchivementResult>>::New();
    // Copies each entry into an object of its own, since the array behind an initializer list does
    // not outlive the call.
    for (const auto& result : results) achievements.Add(New<AchivementResult>(result));
    achievements.Add(New<AchivementResult>({isWin ? "FIRST_PLACE" : "SECOND_PLACE", 1}));
    return achievements;
}

List<Shared<ItemUsedInGame>> ItemsUsed(const Dictionary<int, int>& counts) {
    auto items = List<Shared<ItemUsedInGame>>::New();
    // Each pair becomes one entry, so {7, 9} reads as item 7 with a count of 9.
    for (const auto& [item, count] : counts) items.Add(New<ItemUsedInGame>({item, count}));
    return items;
}

Shared<UpdateRaceResultRequestPvP> OnlineResult(bool isWin) {
    const Dictionary<int, int> items{{7, 9}, {4, 1}, {6, 1}, {-1, 5}};
    // Goes into both RaceResultValue and FinishPosition, which have to agree. Achievements derives
    // its last entry from the same `isWin`.
    const int place = isWin ? 1 : 2;
    const auto race = New<RaceInfo>({.MapIndex = Map,
                                     .LevelIndex = 1,
                                     .RaceResultValue = place,
                                     .RaceTime = 108.5118F,
                                     .RaceDistance = 4.87231064F,
                                     .ItemsUsedInGame = ItemsUsed(items),
                                     .DriftValue = 982.711243F,
                                     .KnockDownEnemyWithItem = items,
                                     .CarCrashCount = 1,
                                     .KnockDownNonStopCount = 5,
                                     .AchivementResults = Achievements({{"NITRO", 15.3999929F},
                                                                        {"DRIFTED", 982.711243F},
                                                                        {"ITEM_USED", 11},
                                                                        {"DOMINATING", 1},
                                                                        {"COLLISION", 1},
                                                                        {"TOO_FAST", 2},
                                                                        {"INCREDIBLE", 1},
                                                                        {"TOO_FURIOUS", 1}},
                                                                       isWin),
                                     .NumberOfLaps = Laps});
    return New<UpdateRaceResultRequestPvP>({.Qualified = true, .RaceInfo = race, .FinishPosition = place});
}

Shared<UpdateRaceResultRequest> CampaignResult(bool isWin) {
    const Dictionary<int, int> items{{6, 2}, {-1, 5}};
    const auto race = New<RaceInfo>(
        {.MapIndex = std::min(Map, ConfigData::GetTotalMap() - 1),
         .LevelIndex = 3,
         .RaceResultValue = isWin ? 1 : 2,
         .RaceTime = 74.53562F,
         .RaceDistance = 3.47081041F,
         .ItemsUsedInGame = ItemsUsed(items),
         .DriftValue = 1269.443F,
         .KnockDownEnemyWithItem = items,
         .CarCrashCount = 1,
         .KnockDownNonStopCount = 2,
         .AchivementResults = Achievements(
             {{"NITRO", 13.9334335F}, {"DRIFTED", 1269.443F}, {"COLLISION", 1}, {"ITEM_USED", 2}, {"TOO_FAST", 2}},
             isWin),
         .HasWonLevel = true,
         .NumberOfLaps = Laps});
    return New<UpdateRaceResultRequest>({.RaceInfo = race, .Qualified = true});
}

List<Shared<CarData>> LegendaryCars() {
    const auto player = PlayerData();
    // Before the player's data is there, the result is an empty list, so the upgrade script then
    // does nothing.
    if (!player) return {};
    return player->CarDatas.Where([](const auto& car) { return car->Quality == Quality::Legendary; });
}

/// Changes the car now and then, since the profile counts the races of each.
struct CarChanges {
    // The cars to draw from at random; a car may be drawn twice in a row.
    List<Shared<CarData>> Cars;
    // Used as a divisor, so it must not be 0.
    int RacesWithEach = 1;
};

/// A script goes on after a refusal, and has worked if any of its steps has.
class Outcome {
public:
    template <class Reply>
    void Note(const Reply& reply) {
        // A missing reply counts as NotFound, so it is a refusal like any other.
        const auto code = reply ? reply->returnCode : ReturnCode::NotFound;
        if (code == ReturnCode::OK) {
            _hasWorked = true;
        } else {
            // Keeps the latest refusal only. Code() returns it when no step has succeeded.
            _refusal = code;  // Also when the call waits on the device for a better day.
        }
    }
    ReturnCode Code() const { return _hasWorked ? ReturnCode::OK : _refusal; }

private:
    bool _hasWorked = false;
    // Starts as OK, so a script that had nothing to do also reports OK.
    ReturnCode _refusal = ReturnCode::OK;
};

/// Has the counters show what a race has earned. They wait for icons that fly there, and after these races none do.
void ShowEarnings() {
    for (const auto& currency : Rules::Currencies) EventManager::OnChangeTextOf(currency.Id).Raise();
}

/// First the wins, then the others. `report` makes each result anew, because the store may keep parts of it.
template <class Report>
Task<ReturnCode> ReportRaces(int races, int wins, Report report, CarChanges changes) {
    constexpr float PauseSeconds = 0.5F;
    Outcome outcome;
    // `wins` above `races` raises the total: 3 races with 5 wins send 5 results, all won. With 10
    // races and 4 wins, races 0 to 3 are won and 4 to 9 are lost.
    for (int race = 0; race < std::max(races, wins); ++race) {
        const bool isWin = race < wins;
        // Waits for each reply before the next race, so results arrive in order and the counters
        // below are raised after the reply. `report` and `changes` are taken by value, because
        // they must live on across these waits.
        outcome.Note(co_await report(isWin));
        ShowEarnings();
        co_await WaitSeconds(PauseSeconds);
        // Wins and losses are counted separately, each from 0. With 7 wins and 5 races for each
        // car, the car changes after wins 0 and 5, then after race 7, the first loss. The change
        // follows the report, so race 0 is sent before any car is equipped here.
        if ((isWin ? race : race - wins) % changes.RacesWithEach != 0) continue;
        const auto& cars = changes.Cars;
        // With no cars to choose from, the call gets an empty ID. Its reply is not noted, so a
        // failed change of car does not affect the outcome.
        co_await EquipCar(cars.IsEmpty() ? String() : cars[Random::Range(0, cars.Count())]->InstanceID);
    }
    co_return outcome.Code();
}

}  // namespace

Task<ReturnCode> SetProfilePvPStat(int matchsPlayed, int wins) {
    const auto code =
        co_await ReportRaces(matchsPlayed, wins, [](bool isWin) { return UpdateRaceResultPvP(OnlineResult(isWin)); },
                             {PlayerData() ? PlayerData()->CarDatas : nullptr, 5});
    Log::Info("Edit Successful Profile PvP Stat: {} - {}", matchsPlayed, wins);
    co_return code;
}

Task<ReturnCode> SetProfilePvEStat(int matchsPlayed, int wins) {
    // Draws from the legendary cars alone and changes after every seventh race.
    const auto code = co_await ReportRaces(
        matchsPlayed, wins, [](bool isWin) { return UpdateRaceResult(CampaignResult(isWin)); }, {LegendaryCars(), 7});
    Log::Info("Edit Successful Profile PvE Stat: {} - {}", matchsPlayed, wins);
    co_return code;
}

Task<ReturnCode> SetAvatarFrameRegion() {
    constexpr float PauseSeconds = 2;
    const struct {
        ProfileDecorateType Kind;
        int First;
        int Last;
    } ranges[] = {{ProfileDecorateType::Avatar, 2, 26},
                  {ProfileDecorateType::Border, 15, 18},
                  {ProfileDecorateType::Region, 2, 127}};
    Outcome outcome;
    for (const auto& range : ranges) {
        // Asks for one random item of each kind. Range leaves out its upper end, hence the + 1:
        // borders come from 15 to 18. The item may be one that the player already has, as nothing
        // here checks for that.
        const auto request = New<BuyDecorateItemRequest>({.decorateType = range.Kind,
                                                          .priceType = PriceType::Gold,
                                                          .itemId = Random::Range(range.First, range.Last + 1)});
        outcome.Note(co_await BuyNewDecorateItem(request));
        co_await WaitSeconds(PauseSeconds);
    }
    Log::Info("Edit Successful Avatar Frame Region");
    co_return outcome.Code();
}

Task<ReturnCode> UpgradeAllLegendaryCars() {
    constexpr float PauseSeconds = 0.2F;
    Outcome outcome;
    for (const auto& car : LegendaryCars()) {
        // Asks for every level in ascending order, whatever level the car has now, and goes on
        // after a refusal. Each car takes four requests, so three cars make 12 and spend at least
        // 2.4 s on pauses.
        for (int level = 2; level <= 5; ++level) {
            const auto request = New<UpgradeCarRequest>(
                {.CarInstanceId = car->InstanceID, .LevelUpgrade = level, .PriceType = PriceType::Cash});
            outcome.Note(co_await ApiManager::UpgradeCar(request));
            co_await WaitSeconds(PauseSeconds);
        }
    }
    Log::Info("Edit Successful Upgrade All Cars");
    co_return outcome.Code();
}

}  // namespace net::DataManagerStatic
