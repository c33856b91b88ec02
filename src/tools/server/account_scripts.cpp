#include "data/records/cars/car_data.h"
#include "data/records/cars/car_messages.h"
#include "data/records/combat/combat_info.h"
#include "data/records/player/player_data.h"
#include "data/records/player/profile_requests.h"
#include "data/records/race/achievement.h"
#include "data/records/race/race_result.h"
#include "engine/core/log.h"
#include "engine/math/random.h"
#include "engine/tasks/wait.h"
#include "net/api/car_calls.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/progress/race_results.h"
#include "net/store/social/profile.h"
#include "tools/server/developer_operations.h"

namespace net::DataManagerStatic {
namespace {

constexpr int Map = 29;
constexpr int Laps = 2;

List<Shared<AchivementResult>> Achievements(std::initializer_list<AchivementResult> results, bool isWin) {
    auto achievements = List<Shared<AchivementResult>>::New();
    for (const auto& result : results) achievements.Add(New<AchivementResult>(result));
    achievements.Add(New<AchivementResult>({isWin ? "FIRST_PLACE" : "SECOND_PLACE", 1}));
    return achievements;
}

List<Shared<ItemUsedInGame>> ItemsUsed(const Dictionary<int, int>& counts) {
    auto items = List<Shared<ItemUsedInGame>>::New();
    for (const auto& [item, count] : counts) items.Add(New<ItemUsedInGame>({item, count}));
    return items;
}

Shared<UpdateRaceResultRequestPvP> OnlineResult(bool isWin) {
    const Dictionary<int, int> items{{7, 9}, {4, 1}, {6, 1}, {-1, 5}};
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
        {.MapIndex = Map,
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
    if (!player) return {};
    return player->CarDatas.Where([](const auto& car) { return car->Quality == Quality::Legendary; });
}

/// Changes the car now and then, since the profile counts the races of each.
struct CarChanges {
    List<Shared<CarData>> Cars;
    int RacesWithEach = 1;
};

template <class Report>
Task<> ReportRaces(int count, Report report, CarChanges changes) {
    constexpr float PauseSeconds = 0.5F;
    for (int race = 0; race < count; ++race) {
        co_await report();
        co_await WaitSeconds(PauseSeconds);
        if (race % changes.RacesWithEach != 0) continue;
        const auto& cars = changes.Cars;
        co_await EquipCar(cars.IsEmpty() ? String() : cars[Random::Range(0, cars.Count())]->InstanceID);
    }
}

/// The result is made anew for each report, because the store may keep parts of it.
Task<> ReportOnlineRaces(int count, bool isWin, CarChanges changes) {
    return ReportRaces(count, [isWin] { return UpdateRaceResultPvP(OnlineResult(isWin)); }, std::move(changes));
}

Task<> ReportCampaignRaces(int count, bool isWin, CarChanges changes) {
    return ReportRaces(count, [isWin] { return UpdateRaceResult(CampaignResult(isWin)); }, std::move(changes));
}

}  // namespace

Task<> SetProfilePvPStat(int matchsPlayed, int wins) {
    const CarChanges changes{PlayerData() ? PlayerData()->CarDatas : nullptr, 5};
    co_await ReportOnlineRaces(wins, true, changes);
    co_await ReportOnlineRaces(matchsPlayed - wins, false, changes);
    Log::Info("Edit Successful Profile PvP Stat: {} - {}", matchsPlayed, wins);
}

Task<> SetProfilePvEStat(int matchsPlayed, int wins) {
    const CarChanges changes{LegendaryCars(), 7};
    co_await ReportCampaignRaces(wins, true, changes);
    co_await ReportCampaignRaces(matchsPlayed - wins, false, changes);
    Log::Info("Edit Successful Profile PvE Stat: {} - {}", matchsPlayed, wins);
}

Task<> SetAvatarFrameRegion() {
    constexpr float PauseSeconds = 2;
    const struct {
        ProfileDecorateType Kind;
        int First;
        int Last;
    } ranges[] = {{ProfileDecorateType::Avatar, 2, 26},
                  {ProfileDecorateType::Border, 15, 18},
                  {ProfileDecorateType::Region, 2, 127}};
    for (const auto& range : ranges) {
        co_await BuyNewDecorateItem(
            New<BuyDecorateItemRequest>({.decorateType = range.Kind,
                                         .priceType = PriceType::Gold,
                                         .itemId = Random::Range(range.First, range.Last + 1)}));
        co_await WaitSeconds(PauseSeconds);
    }
    Log::Info("Edit Successful Avatar Frame Region");
}

Task<> UpgradeAllLegendaryCars() {
    constexpr float PauseSeconds = 0.2F;
    for (const auto& car : LegendaryCars()) {
        for (int level = 2; level <= 5; ++level) {
            co_await ApiManager::UpgradeCar(New<UpgradeCarRequest>(
                {.CarInstanceId = car->InstanceID, .LevelUpgrade = level, .PriceType = PriceType::Cash}));
            co_await WaitSeconds(PauseSeconds);
        }
    }
    Log::Info("Edit Successful Upgrade All Cars");
}

}  // namespace net::DataManagerStatic
