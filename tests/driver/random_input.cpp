/*
 * Plays the game with random input drawn from the driver's seed, and then checks that the game can
 * still go on. A `RandomPlayer` repeats one round until its time is up: it acts, gives a new
 * screen time to be judged, checks the log and looks for progress, and it relaunches a game that
 * has quit. Amid trouble it also sleeps, delays the server's answers and has calls refused.
 * `Reconcile` is the counterpart for afterwards: it brings the network back and compares game and
 * server, before and after a restart.
 */
#include "tests/driver/random_input.h"

#include <algorithm>
#include <array>
#include <map>
#include <random>
#include <set>

#include <fmt/format.h>

#include "data/records/api/api_list.h"
#include "data/records/player/player_data.h"
#include "engine/core/application.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/gui/screen_reader.h"
#include "engine/platform/device.h"
#include "engine/platform/input.h"
#include "engine/platform/screen.h"
#include "engine/scene/scene.h"
#include "engine/text/strings.h"
#include "net/offline/pending_calls.h"
#include "net/store/player.h"
#include "race/session/race_manager.h"
#include "standin/game_server.h"
#include "tests/driver/account.h"
#include "tests/driver/controls.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/onlooker.h"
#include "tests/driver/script.h"
#include "ui/layers/layer_manager.h"

namespace driver {
namespace {

// Counted over rounds in which no race runs and the showing layers stay the same.
constexpr double StuckAfterSeconds = 240;
constexpr float LongestPauseInDoubleTap = 0.5f;

class RandomPlayer {
public:
    RandomPlayer(Driver& driver, Surroundings surroundings)
        : _driver(driver), _dice(driver.Options().Seed), _surroundings(surroundings) {
        // Errors that a lost network brings. An online race loses its server at once, on the virtual clock.
        for (const auto* const loss :
             {"DISCONNECTED", "Ping failed", "Reconnect failed", "GetPVPLeaderBoardResponse is fail"})
            _driver.AllowError(loss);
        if (_surroundings == Surroundings::Troubled) {  // For as long as an answer takes.
            for (const auto* const cover : {"ResponseLoading", "LoadingBg/Shade", "LoadingScreen"})
                _driver.AllowError(fmt::format("{} keeps everything from being tapped", cover));
        }
        _driver.Watch();
    }

    // Good for one call, since the report is moved out at the end. The last round is played to its
    // end, so the time can run over, and a relaunch isn't counted in it.
    RandomPlay Play(double seconds) {
        if (_surroundings == Surroundings::Troubled)
            _driver.Calls().Set({.UsualSeconds = Between(0, 0.6f), .RareSeconds = Between(2, 15)});
        for (double played = 0; played < seconds;) {
            const double began = Time::PreciseUnscaledNow();
            Act();
            LookAround();
            _driver.CheckLog();
            const double took = Time::PreciseUnscaledNow() - began;
            played += took;
            WatchProgress(took);
            if (Application::IsQuitting()) Relaunch();
        }
        // Ends the delays and the refusal, which would otherwise outlast this player and disturb
        // what the driver does next.
        if (_surroundings == Surroundings::Troubled) {
            _driver.Calls().Set({});
            LetPass();
        }
        return std::move(_play);
    }

private:
    struct Action {
        std::string_view Name;
        int Weight;
        void (RandomPlayer::*Run)();
    };

    // Picks an action evenly and keeps it with a chance of its weight in 35, or else picks again.
    // So "tap" is kept one time in seven. The calm weights add up to 87, which gives "tap a
    // control" 35 of 87 actions, about 40%. A weight above 35 would have no further effect.
    void Act() {
        static constexpr std::array<Action, 12> actions{{
            {"wait", 15, &RandomPlayer::Idle},
            {"tap", 5, &RandomPlayer::TapAnywhere},
            {"tap a control", 35, &RandomPlayer::TapControl},
            {"tap two controls at once", 4, &RandomPlayer::TapTwoControls},
            {"drag", 12, &RandomPlayer::Drag},
            {"type", 4, &RandomPlayer::Type},
            {"back", 3, &RandomPlayer::Back},
            {"pause", 2, &RandomPlayer::Pause},
            {"resize", 3, &RandomPlayer::Resize},
            {"switch the network", 4, &RandomPlayer::SwitchNetwork},
            {"sleep", 3, &RandomPlayer::Sleep},
            {"change the server's mood", 4, &RandomPlayer::ChangeServersMood},
        }};
        // Cuts the last two entries off the table when calm, so the actions for trouble must stay
        // at its end.
        constexpr int onlyAmidTrouble = 2;
        const auto count = actions.size() - (_surroundings == Surroundings::Troubled ? 0 : onlyAmidTrouble);
        for (;;) {
            const auto& action = actions[Below(count)];
            if (Between(0, 35) >= action.Weight) continue;

            Log::Debug("Random input: {}", action.Name);
            return (this->*action.Run)();
        }
    }

    /// Leaves a screen alone until it has been judged, the first time that it offers just these controls.
    void LookAround() {
        std::set<std::string> offered;
        for (const auto& control : ControlsInView()) offered.insert(control->Name());
        // `second` is true only when this set of names is new, so a screen seen before costs no
        // more time.
        if (_judged.insert(std::move(offered)).second) _driver.RunSeconds(Onlooker::SecondsToJudge);
    }

    void Idle() { _driver.RunSeconds(Between(0, 2)); }
    void TapAnywhere() { _driver.Hold(AnyPlace(), 0); }
    void Back() { _driver.PressBack(); }

    void TapControl() {
        const auto place = AnyControl();
        _driver.Hold(place, 0);
        if (Below(2) == 0) return;

        // Some fingers tap twice, and hit what the first tap has opened.
        _driver.RunSeconds(Between(0, LongestPauseInDoubleTap));
        _driver.Hold(place, 0);
    }

    // The first pick raises its control's tap count, so the second tends to fall on another one.
    // The second finger goes down before the first and leaves after it, so the whole tap happens
    // under it.
    void TapTwoControls() {
        constexpr int secondFinger = 1;
        const auto place = AnyControl();
        const auto other = AnyControl();
        Input::PostPointerDown(other, secondFinger);
        _driver.Hold(place, 0);
        Input::PostPointerUp(other, secondFinger);
        _driver.RunFrames();
    }

    void Drag() {
        // Rolled in statements of their own, because the order in which a call's arguments are
        // evaluated isn't fixed, and a seed should give the same drag again.
        const auto from = AnyPlace();
        const auto to = AnyPlace();
        _driver.Drag(from, to, Between(0, 1));
    }

    /// Types a text. Nothing happens unless a field is being edited.
    void Type() {
        static constexpr std::array texts{"turbo", "7",  "<b>Zoë</b> {0}",
                                          "1001",  "  ", "a rather long sentence, typed in haste"};
        _driver.Type(texts[Below(texts.size())]);
        if (Below(2) == 0) _driver.PressKey(Key::Return);
    }

    /// Pauses the game while a finger is down, which the system then takes away.
    void Pause() {
        // The frames in between let the game see the press before it is taken away. Focus goes
        // before the pause and comes back after it.
        Input::PostPointerDown(AnyPlace());
        _driver.RunFrames();
        Input::PostReleaseAll();
        Application::SetFocused(false);
        Application::SetPaused(true);
        Idle();
        Application::SetPaused(false);
        Application::SetFocused(true);
    }

    void Resize() {
        static constexpr std::array sizes{"540x960", "443x960", "1080x2400", "768x1024", "960x540", "90x160"};
        const auto* const size = sizes[Below(sizes.size())];
        // Set for each size, so that the inset of the tall screen doesn't stay on for the next
        // one. The `string_view` makes this compare the text and not two pointers.
        Screen::SetSafeInsets(0, 0, 0, size == std::string_view("1080x2400") ? 110 : 0);
        ResizeScreen(size);
        _driver.RunFrames();
    }

    void SwitchNetwork() {
        // Doesn't look at the present state, so about half of the switches change nothing.
        Device::SetNetworkReachability(Below(2) == 0 ? Reachability::None : Reachability::Lan);
        _driver.RunFrames();
    }

    /// For a moment, or for hours.
    void Sleep() {
        constexpr float hour = 3600;
        // Seven sleeps in eight last 1 to 8 seconds, and the others 1800 to 36000.
        _driver.Sleep(Below(8) > 0 ? Between(1, 8) : Between(0.5f, 10) * hour);
    }

    /// It answers, or is away, or refuses what a game asks for when time has passed.
    void ChangeServersMood() {
        constexpr int fault = 500, badGateway = 502;
        static constexpr std::array routes{
            ApiList::GetPVPSeasonInfo, ApiList::GetPVPLeaderBoard,       ApiList::GetQuestsData,
            ApiList::GetPlayerData,    ApiList::UpdateBattleChestStatus, ApiList::OpenNowBattleChest,
            ApiList::GetMails,         ApiList::ClaimDailyGift,          ApiList::GetUnclaimedMarketSellBill};
        // At most one refusal stands at a time: this action sets one, and the next time it lifts
        // it.
        if (!_refusedRoute.empty()) return LetPass();
        _refusedRoute = Below(3) == 0 ? "api/" : routes[Below(routes.size())];
        _driver.Calls().Refuse(_refusedRoute, Below(2) == 0 ? fault : badGateway);
        Log::Debug("Random input: {} is refused", _refusedRoute);
    }

    // The exchange hands over the old route and clears the member in one step, so that
    // `ChangeServersMood` is free to choose again.
    void LetPass() { _driver.Calls().Refuse(std::exchange(_refusedRoute, ""), 0); }

    // The tap counts, the judged screens and a standing refusal carry over into the new run.
    void Relaunch() {
        _driver.Restart();
        StartGame();
    }

    void WatchProgress(double seconds) {
        const auto race = RaceManager::Instance();
        // A delta of 0 means that time stands still, so a paused race doesn't count as progress.
        const bool isRacing = race && race->CurrentState == RaceManager::State::Race && Time::Delta() > 0;
        // `_lastRace` changes only while a race runs. A race is thus counted once, even after a
        // pause, and not at all if it is left during the countdown.
        if (isRacing && std::exchange(_lastRace, race) != race) ++_play.Races;

        const auto menu = LayerManager::Instance();
        // Without a menu the old list stays, so that leaving the menu isn't itself taken for
        // progress.
        const auto layers = menu ? menu->GetShowingLayerType().Select(&EnumName<LayerType>).Items() : _lastLayers;
        const bool isElsewhere = std::exchange(_lastLayers, layers) != layers;
        for (const auto& layer : Scenes::FindAll<LayerBase>()) {
            if (layer->IsActive()) _play.Layers.insert(layer->Name());
        }

        _secondsStuck = isRacing || isElsewhere ? 0 : _secondsStuck + seconds;
        if (_secondsStuck > StuckAfterSeconds)
            throw Failure("The game is stuck. The screen reads: " + Strings::Join(" | ", ScreenReader::VisibleTexts()));
    }

    /// Where a press reaches a control, or any place when there is none.
    Vector2 AnyControl() {
        auto controls = ControlsInView();
        std::ranges::shuffle(controls, _dice);
        // The way out comes last, or many a screen would close before anything on it has been tried.
        std::ranges::stable_sort(controls, {}, [&](const auto& control) {
            // An untried "Close" scores 1, and so comes after all untried controls but level with
            // one that has been tapped once.
            return _taps[control->GetObject()->Path()] + (IsWayOut(control->Name()) ? 1 : 0);
        });
        for (const auto& control : controls) {
            if (const auto place = ScreenReader::PressPoint(control->GetObject())) {
                Log::Debug("Random input: aiming at {}", control->Name());
                // Counts only a control that can be reached. One that is covered keeps its low
                // score and is tried early once it is free.
                ++_taps[control->GetObject()->Path()];
                return *place;
            }
        }
        return AnyPlace();
    }

    static bool IsWayOut(std::string_view control) {
        static constexpr std::array words{"Close", "Back", "Exit", "Dim"};
        return std::ranges::any_of(words, [&](const char* word) { return Strings::Contains(control, word); });
    }

    // The braces roll x before y. Rolls of 0.5 and 0.25 on a screen of 540x960 give the place
    // (270, 240).
    Vector2 AnyPlace() { return Vector2{Between(0, 1), Between(0, 1)} * Screen::Size(); }
    float Between(float low, float high) { return std::uniform_real_distribution(low, high)(_dice); }
    // From 0 up to `count` - 1. The count must not be 0, as it divides.
    std::size_t Below(std::size_t count) { return _dice() % count; }

    Driver& _driver;
    std::mt19937_64 _dice;  ///< Not the game's, whose own rolls it must not disturb.
    Weak<RaceManager> _lastRace;
    RandomPlay _play;
    std::map<std::string, int> _taps;  ///< By the control's path.
    std::set<std::set<std::string>> _judged;
    std::vector<std::string> _lastLayers;
    const Surroundings _surroundings;
    std::string _refusedRoute;
    double _secondsStuck = 0;
};

const CommandSet randomCommands{
    {"random-input", "SECONDS [troubled]",
     "taps, drags, typing, back keys, pauses, resizes and network drops, by the seed; troubled, also sleeps and a "
     "server "
     "that refuses",
     [](Driver& driver, Words& words) {
         const double seconds = words.Number();
         // Another word than "troubled", or none, means calm.
         const bool isTroubled = !words.IsEmpty() && words.Text() == "troubled";
         const auto play = PlayAtRandom(driver, seconds, isTroubled ? Surroundings::Troubled : Surroundings::Calm);
         fmt::print("{} races, {} layers: {}\n", play.Races, play.Layers.size(), fmt::join(play.Layers, ", "));
         std::fflush(stdout);
     }},
    {"reconcile", "", "bring the network back, and fail unless the player can go on, and game and server agree",
     [](Driver& driver, Words&) { Reconcile(driver); }},
};

/// The account of a first start without a network is unknown to the server until the next start.
bool IsKnownToServer(Driver& driver) {
    const auto player = DataManagerStatic::PlayerData();
    return player && driver.Server().Store().Load(player->AccountId);
}

// The calls kept back while offline must reach the server first, or it would lack what the game
// already has.
void ExpectAgreementAfterReplay(Driver& driver) {
    constexpr double longestReplay = 60;
    const auto replay = LocalDatabaseManager::SendLocalData2();
    driver.WaitUntil("the calls that wait", [&] { return replay.IsDone(); }, longestReplay);
    ExpectAgreement(driver);
}

}  // namespace

void Reconcile(Driver& driver) {
    constexpr double secondsToSettle = 25;
    Device::SetNetworkReachability(Reachability::Lan);
    driver.RunSeconds(secondsToSettle);
    driver.WaitUntil("something that can be pressed", [] {
        // The finish waits for a tap anywhere. A road that takes no more than the steering finger leads nowhere.
        const auto middle = PointerRouter::FindPressTarget(Screen::Size() / 2.0f);
        if (middle && middle->Find<IClickHandler>()) return true;
        return std::ranges::any_of(ControlsInView(), [](const auto& control) {
            return ScreenReader::PressPoint(control->GetObject()).has_value();
        });
    });
    // A player the server doesn't know yet is compared only after the restart below, where the
    // check is no longer optional.
    if (IsKnownToServer(driver)) ExpectAgreementAfterReplay(driver);

    driver.Restart();
    LaunchIntoMenu(driver);
    ExpectAgreementAfterReplay(driver);
}

// Each call starts the dice again from the driver's seed, with empty tap counts.
RandomPlay PlayAtRandom(Driver& driver, double seconds, Surroundings surroundings) {
    return RandomPlayer(driver, surroundings).Play(seconds);
}

}  // namespace driver
