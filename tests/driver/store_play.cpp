/*
 * Earns and spends through the player's store without running a race. PlayInStore picks a random
 * deed for each round, and the deed sends its request and runs the game until the task is done.
 * Some frames then pass so that the device can save. Earnings puts a player into one line of fixed
 * order, so that two copies can be compared as text. The commands add a network that comes and
 * goes, and a sudden end of the process.
 */
#include "tests/driver/store_play.h"

#include <csignal>

#include <fmt/core.h>

#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_messages.h"
#include "data/records/combat/combat_info.h"
#include "data/records/race/race_result.h"
#include "data/records/shop/energy.h"
#include "data/rules/race/race_rewards.h"
#include "engine/core/frame_system.h"
#include "engine/core/global.h"
#include "engine/math/random.h"
#include "engine/platform/device.h"
#include "menu/shared/events/bar_events.h"
#include "net/store/account/account.h"
#include "net/store/economy/energy.h"
#include "net/store/garage/cars.h"
#include "net/store/garage/garage.h"
#include "net/store/player.h"
#include "net/store/progress/race_results.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

namespace Store = DataManagerStatic;

/// By then the queue, the campaign and the player are on disk.
constexpr int FramesUntilSaved = 10;

// Runs the game until the task is done and only then reads its result, so a deed never goes on
// with half an answer.
template <class T>
T Await(Driver& driver, Task<T> task) {
    driver.WaitUntil("the store", [&] { return task.IsDone(); }, 120);
    return task.Result();
}

/// The first stage that is not won yet, or else the very first.
std::pair<int, int> NextStage() {
    for (int map = 0; map < ConfigData::GetTotalMap(); ++map) {
        for (int level = 0; level < ConfigData::GetMaxMatchOnMap(map); ++level) {
            // Only first place counts, so a stage that was finished second is raced again. With
            // places 1, 1 and 2 on the first map, this gives {0, 2}.
            if (Rules::BestPlaceSoFar(*Store::PlayerData(), map, level) != 1) return {map, level};
        }
    }
    // Both numbers are 0 here, which is the first stage of the first map.
    return {};
}

void WinRace(Driver& driver) {
    const auto [map, level] = NextStage();
    // The energy is spent before the result is reported, in the order of a real race, and both
    // requests name the same stage.
    Await(driver, Store::ConsumeEnergy(New<ConsumeEnergyRequest>({.MapIndex = map, .RaceIndex = level})));
    const auto race = New<RaceInfo>({.MapIndex = map,
                                     .LevelIndex = level,
                                     .RaceResultValue = 1,
                                     .RaceTime = 71.3f,
                                     .RaceDistance = 3.1f,
                                     .HasWonLevel = true,
                                     .NumberOfLaps = 2});
    const auto report = New<UpdateRaceResultRequest>({.RaceInfo = race, .Qualified = true});
    Await(driver, Store::UpdateRaceResult(report));
    // The counters wait for icons, which only the menu lets fly.
    for (const auto currency : {CurrencyId::Cash, CurrencyId::Gold}) EventManager::OnChangeTextOf(currency).Raise();
}

void UpgradeCar(Driver& driver) {
    const auto car = Store::CarDataEquip();
    // Asks for the level after the present one: a car at level 3 sends 4. The answer is not looked
    // at, so a refusal ends the round like a success.
    Await(driver, Store::UpgradeCar(New<UpgradeCarRequest>({car->InstanceID, car->Level + 1, PriceType::Cash})));
}

void BuyCar(Driver& driver) {
    Await(driver, Store::OnBuyCarPack(New<BuyCarPackRequest>({102, PriceType::Cash})));
}

void PrintEarnings(std::string_view place, const Shared<data::PlayerData>& player) {
    fmt::print("{} {}\n", place, player ? Earnings(*player) : "nothing");
    // A later SIGKILL would lose whatever still sits in the buffer, so each line is pushed out at
    // once.
    std::fflush(stdout);
}

void PlayAndPrint(Driver& driver, Words& words) {
    const int rounds = static_cast<int>(words.Number());
    const bool isMoving = !words.IsEmpty() && words.Text() == "moving";
    for (int round = 0; round < rounds; ++round) {
        // The upper bound is exclusive, so this is 0 or 1 and the network is gone in about half of
        // the rounds. The last setting stays when the command ends.
        if (isMoving) Device::SetNetworkReachability(Random::Range(0, 2) == 0 ? Reachability::None : Reachability::Lan);
        PlayInStore(driver, 1);
        PrintEarnings("saved", Store::PlayerData());
    }
}

/// Leaves the game no time to save anything.
class SuddenDeath : public FrameSystem {
public:
    SuddenDeath() : FrameSystem({FramePhase::Window}) {}

    // At 0 the next run kills the game, so whoever first asks for this system must set the number
    // straight away, as die-in does.
    int FramesLeft = 0;

private:
    void Run(FramePhase) override {
        // Compares before it counts down: with 2, two runs pass and the third kills. SIGKILL
        // cannot be caught, so no destructor or exit handler gets to run.
        if (FramesLeft-- == 0) std::raise(SIGKILL);
    }
};

const CommandSet storeCommands{
    {"play-store", "ROUNDS [moving]", "earn and spend, and print what is saved; moving, the network comes and goes",
     PlayAndPrint},
    {"print-player", "", "what the device has of the player, and what the server has",
     [](Driver& driver, Words&) {
         // Printed before the server is asked, so it shows what the device held without that
         // answer.
         PrintEarnings("device", Store::PlayerData());
         PrintEarnings("server", Await(driver, Store::GetPlayerDataAsync()));
     }},
    {"die-in", "FRAMES", "have the game killed in that frame from now",
     [](Driver&, Words& words) { Global<SuddenDeath>().FramesLeft = static_cast<int>(words.Number()); }},
};

}  // namespace

void PlayInStore(Driver& driver, int rounds) {
    for (int round = 0; round < rounds; ++round) {
        // WinRace stands here twice, so two rounds in four earn and the others spend, on average.
        constexpr void (*Deeds[])(Driver&){WinRace, WinRace, UpgradeCar, BuyCar};
        Deeds[Random::Range(0, static_cast<int>(std::size(Deeds)))](driver);
        driver.RunFrames(FramesUntilSaved);
    }
}

// The levels are summed over all cars, so an upgrade of any of them changes the line. Cars of
// level 3 and 5 give "cars 2 levels 8".
std::string Earnings(const data::PlayerData& player) {
    return fmt::format("account {} races {} cash {} gold {} cars {} levels {}", player.AccountId.Str(),
                       player.TotalRaceFinished, player.Cash, player.Gold, player.CarDatas.Count(),
                       player.CarDatas.Sum(&CarData::Level));
}

}  // namespace driver
