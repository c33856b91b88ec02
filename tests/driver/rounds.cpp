/*
 * Plays one game through repeated rounds of menu screens, a campaign race, an online race and the
 * showroom, disturbing its network on the way, and takes a census after each. The rounds only send
 * text commands through the conductor; the command set further down supplies some of these, such
 * as `home`, `stage` and `wait-end`. The server, the account and the first showroom visit are set
 * up once, and the game then runs on from round to round. All choices come from one generator
 * seeded by the conductor, so an added or removed draw shifts every later choice.
 */
#include "tests/driver/rounds.h"

#include <array>
#include <random>

#include <fmt/core.h>

#include "menu/shell/open.h"
#include "race/session/game_play_manager.h"
#include "race/vehicle/base_car_controller.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/script.h"
#include "ui/layers/layer_manager.h"

namespace driver {
namespace {

// Holds a reference to the conductor, which therefore has to outlive it. Constructing one already
// launches the game and plays through the first showroom visit, so that each round can begin at
// home.
class Rounds {
public:
    explicit Rounds(Conductor& conductor) : _conductor(conductor), _dice(conductor.Seed()) {
        _conductor.StartServer();
        _conductor.AddPlayer(Player);
        _conductor.GiveAccount(Player, {.Level = 30,
                                        .Gold = 5000,
                                        .ShowRoomMoney = 9000,
                                        .Cars = {102, 201},
                                        .Parts = 20,
                                        .Maps = 1,
                                        .OnlineRaces = 20});
        // The links are broken on purpose here, so these messages in the log must not count as
        // failures. They are allowed before the launch, ahead of anything that could log them.
        for (const auto* const loss : {"DISCONNECTED BY TIMEOUT", "Ping failed", "Reconnect failed", "Return Menu"})
            Do(fmt::format("allow-error \"{}\"", loss));
        Do("launch-menu");
        // The first visit is made here because it asks for the looks, and VisitShowRoom does not
        // expect that question.
        EnterShowRoom();
        Do("tap OkButton");  // The player's looks are chosen once.
        Do("wait-gone OkButton");
        LeaveShowRoom();
    }

    Census Play() {
        VisitScreens();
        RaceInTheCampaign();
        RaceOnline();
        VisitShowRoom();
        // Disturb ends with `online`, but a slowed network lasts until the next disturbance. It is
        // reset here so that the census is taken on a plain link.
        Do("network 0 0 0");
        return Census::Read(Do("census"));
    }

private:
    static constexpr const char* Player = "Ann";

    std::string Do(std::string_view command) { return _conductor.Do(Player, command); }
    // Gives 0 to count - 1, so count must be above zero. Each call uses up one draw.
    int Below(int count) { return static_cast<int>(_dice() % count); }

    void VisitScreens() {
        // Not those that `open` fills with players whom the server does not know.
        static constexpr std::array screens{"ShopCashLayer", "GarageLayer",  "WorkShopLayer",
                                            "MarketLayer",   "ProfileLayer", "MailBoxLayer"};
        // The draws are independent, so the same screen can come up more than once in a round.
        for (int visit = 0; visit < 3; ++visit) {
            Do(fmt::format("open {}", screens[Below(screens.size())]));
            Disturb();
        }
        Do("home");
    }

    void RaceInTheCampaign() {
        // Map 0 with one of its levels 0 to 3, as both numbers count from 0.
        Do(fmt::format("stage 0 {}", Below(4)));
        Do("play");
        Do("wait-start");
        Disturb();
        Do("wait-finish");
        Disturb();
        Do("read-results");
        Do("home");
    }

    void RaceOnline() {
        Do("tap PvpButton");
        Do("tap PlayRankButton");
        Do("wait FindMatchButton");
        Do("seconds 1");
        Do("tap FindMatchButton");
        Do("wait-scene GamePlay 60");
        Do("wait-race");
        Do("play");
        Do("wait-start");
        Disturb();
        constexpr int lostRaces = 5;
        // Below(5) gives 0 to 4, so about one race in five is abandoned to a long blackout. The
        // others are driven to their end.
        if (Below(lostRaces) == 0) {
            Do("blackout 40");
        } else {
            // Not `wait-finish`, since the disturbance may already have cost the connection and
            // ended the race without a finish.
            Do("wait-end");
            Do("seconds 65");  // Nobody can leave before the results, which wait a minute for the others at most.
        }
        Do("home");
    }

    void EnterShowRoom() {
        Do("tap MoreButton");
        Do("seconds 1");
        Do("tap Showroom");
        Do("wait RankingButton 60");
        Do("wait-gone LoadingScreen");
        Do("seconds 1");
    }

    void VisitShowRoom() {
        EnterShowRoom();
        Do("walk 0.5 1 3");
        Disturb();
        LeaveShowRoom();
    }

    void LeaveShowRoom() {
        Do("seconds 1");
        Do("tap BackButton");
        Do("wait ProfileBlock 60");
        // The profile block can be there while the loading screen still covers it, so both are
        // waited for.
        Do("wait-gone LoadingScreen");
    }

    /// Makes something go wrong. Some of it is over at once, and some goes on until the next time.
    void Disturb() {
        static constexpr std::array disturbances{"seconds 1", "network 0 0 0", "network 80 40 5", "blackout 3",
                                                 "offline"};
        // One disturbance, four seconds for it to take effect, then back online. That last step
        // undoes `offline`, which would otherwise cut off whatever the round does next.
        Do(disturbances[Below(disturbances.size())]);
        Do("seconds 4");
        Do("online");
    }

    Conductor& _conductor;
    std::mt19937_64 _dice;
};

/// Residents ask for friendship as soon as the home is on top.
void DeclineRequests(Driver& driver) {
    constexpr const char* decline = "PopupOkLayer/CancelButton";
    driver.RunSeconds(1);
    // Another request may follow the one declined, so this goes on until a second has passed
    // without one on top.
    while (Driver::Visible(decline)) {
        driver.Tap(decline);
        driver.RunSeconds(1);
    }
}

/// A lost race has led to the menu by itself. After an online one, the menu opens on the screen from which it was
/// begun.
void GoHome(Driver& driver, Words&) {
    constexpr double secondsToOpen = 5;
    // After a lost race there may be no race left to leave, and then only the menu is waited for.
    if (GamePlayManager::Instance()) ReturnToMenu(driver);
    driver.WaitUntil("the menu", [] { return LayerManager::Instance() && !Driver::Visible("LoadingScreen"); });
    // The menu may still be opening the screen the race was begun from. Going to the home earlier
    // could let that screen come up over it.
    driver.RunSeconds(secondsToOpen);
    ShowMainPvpLayer();
    driver.WaitUntil("the home", IsInMenu);
    DeclineRequests(driver);
}

void WaitForEnd(Driver& driver, Words&) {
    constexpr double longestRace = 600;
    // The race is fetched anew at each check, because it can disappear while waiting. Its absence
    // counts as the end, just as the player's finish does.
    const auto isOver = [] {
        const auto race = GamePlayManager::Instance();
        return !race || race->CurrentPlayerCar->FinishedRace();
    };
    driver.WaitUntil("the race's end", isOver, longestRace);
}

const CommandSet roundCommands{
    {"home", "", "return to the home from a race or from a screen", GoHome},
    {"stage", "MAP LEVEL", "enter a campaign stage from the menu, both from 0",
     [](Driver& driver, Words& words) {
         // The map is read in a statement of its own because C++ leaves the order of evaluating
         // arguments open. Two reads within one call could swap map and level.
         const int map = static_cast<int>(words.Number());
         EnterRaceFromMenu(driver, map, static_cast<int>(words.Number()));
     }},
    {"wait-end", "", "until the player's finish, or a lost connection has ended the race", WaitForEnd},
    {"census", "", "what the process holds", [](Driver&, Words&) { fmt::print("{}\n", Census::Take().ToString()); }},
};

}  // namespace

// Setup happens once, even for a count of 0. The callback runs between rounds, so the next one
// waits until it returns.
void PlayRounds(Conductor& conductor, int count, const std::function<void(const Census&)>& onRound) {
    Rounds rounds(conductor);
    for (int round = 0; round < count; ++round) onRound(rounds.Play());
}

}  // namespace driver
