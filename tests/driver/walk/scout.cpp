/*
 * Tries out taps in copies of the process, so that each begins at the same moment of one game. The
 * scout's constructor brings that game to its starting point. A run makes a copy that follows the
 * errand's way, and from there further copies for each control and each trouble. In a copy, an
 * `Excursion` taps, waits until the screen has settled and compares it with the look before. Since
 * a copy's memory is its own, what it has seen comes back as JSON text, and no text at all means a
 * crash.
 */
#include "tests/driver/walk/scout.h"

#include <algorithm>
#include <bit>
#include <set>
#include <sstream>

#include <fmt/format.h>

#include "engine/core/application.h"
#include "engine/core/describe.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/graphic.h"
#include "engine/gui/graphics/visible_graphics.h"
#include "engine/gui/layout/layout.h"
#include "engine/gui/screen_reader.h"
#include "engine/json/json_convert.h"
#include "engine/net/bad_network.h"
#include "engine/net/link.h"
#include "engine/platform/device.h"
#include "engine/platform/screen.h"
#include "engine/scene/scene.h"
#include "engine/text/strings.h"
#include "menu/loading/loading_manager.h"
#include "menu/shared/live_values/update_text.h"
#include "menu/shell/bars/bottom_bar.h"
#include "net/api/connection.h"
#include "race/session/race_manager.h"
#include "services/events/loading_events.h"
#include "services/race/game_static.h"
#include "services/user/load_scene_data.h"
#include "standin/game_server.h"
#include "tests/driver/controls.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/script.h"
#include "tests/driver/walk/process.h"
#include "ui/layers/layer_manager.h"

namespace driver {

DESCRIBE(Look, FIELD(Stack), FIELD(Controls), FIELD(Currencies), FIELD(Tab), FIELD(RaceMode), FIELD(Back));
DESCRIBE(Step, FIELD(Target), FIELD(X), FIELD(Y));
DESCRIBE(Errand, FIELD(Way), FIELD(Controls), FIELD(Lists));
DESCRIBE(Sight, FIELD(Last), FIELD(Control), FIELD(Look), FIELD(Exit), FIELD(IsSame), FIELD(IsDead), FIELD(Errors),
         FIELD(Troubles));

// The stack runs from the lowest layer to the top one. {"GarageLayer", "PopupOkLayer"} gives
// "PopupOkLayer over GarageLayer"; layers between the two ends are left out.
std::string Look::Screen() const {
    if (Stack.empty()) return "no screen";
    return Stack.size() == 1 ? Stack.front() : fmt::format("{} over {}", Stack.back(), Stack.front());
}

/// What happens around a tap.
struct Trouble {
    std::string_view Name;
    double SecondsForCall = 0;
    double SecondsLost = 0;    ///< Nothing gets through the UDP links for so long after the tap.
    bool PressesBack = false;  ///< Soon after it.
};

namespace {

constexpr Trouble Troubles[]{
    {.Name = "with slow calls", .SecondsForCall = 3},
    {.Name = "with links that are lost", .SecondsForCall = 0.5, .SecondsLost = 8},
    {.Name = "with the back key after it", .SecondsForCall = 0.7, .PressesBack = true},
};

constexpr double SecondsBetweenLooks = 0.25;
constexpr double SecondsToAnswer = 0.6;  // What has changed nothing by then is dead.
// The first look has nothing to be the same as, so a calm screen takes four looks, or one second.
constexpr int LooksToSettle = 3;         // So many in a row are the same. By then each tap counts (`TapGuard`).
// At 0.25 s each, waiting ends after 6 s, settled or not.
constexpr int MostLooks = 24;

std::string WithoutNumber(const std::string& name) {
    // "Slot (12)" becomes "Slot". A name made only of these characters becomes empty, as `npos +
    // 1` is 0.
    return name.substr(0, name.find_last_not_of("0123456789 ()_") + 1);
}

/// The same for all items of a list. A race can begin with another car or once more, and each has a button of its own
/// in one place.
std::string NameOf(const Weak<Control>& control) {
    // "EquipAndPlay" and "Replay" both become "Play".
    const auto own = Strings::Replace(Strings::Replace(control->Name(), "EquipAnd", ""), "Replay", "Play");
    std::vector<std::string> names{WithoutNumber(own)};
    // Climbs up to the object that holds the layer, whose name becomes the first of the path.
    for (auto object = control->GetObject(); object && !object->Find<LayerBase>(); object = object->Parent()) {
        if (object->Parent()) names.insert(names.begin(), WithoutNumber(object->Parent()->Name()));
    }
    constexpr std::size_t most = 3;  // The layer and the end of the path tell them apart.
    // Keeps the first name and the last two: "ShopCashLayer/Body/List/Item/Buy" becomes
    // "ShopCashLayer/Item/Buy".
    if (names.size() > most) names.erase(names.begin() + 1, names.end() - 2);
    return Strings::Join("/", names);
}

/// Others are dragged or typed into, or are tabs in which the player is already.
bool IsForTaps(const Weak<Control>& control) {
    if (const auto toggle = control.As<Toggle>(); toggle && toggle->IsOn() && toggle->Group()) return false;
    return !control.As<TrackControl>() && !control.As<InputField>();
}

/// By which a script finds this control and no other, or else its place.
std::string TargetFor(const Weak<SceneObject>& control, Vector2 place) {
    std::string target = control->Name();
    for (auto parent = control->Parent(); parent; parent = parent->Parent()) {
        // The path grows upward, from "Buy" to "Item/Buy", until the driver finds this very object
        // by it. Once a name with a blank is in it, no longer path will do either, and the place
        // is used.
        if (!Strings::Contains(target, " ") && Driver::Visible(target) == control) return target;
        target = parent->Name() + "/" + target;
    }
    // As shares of the screen: 480 by 270 on a screen of 1920 by 1080 gives "0.250,0.250".
    const auto share = place / Screen::Size();
    return fmt::format("{:.3f},{:.3f}", share.x, share.y);
}

std::vector<std::string> Sorted(std::set<std::string> names) {
    return {names.begin(), names.end()};
}

std::vector<std::string> StackInView() {
    std::vector<std::string> stack;
    const auto manager = LayerManager::Instance();
    // A race counts as this one screen, whatever layers there are.
    if (race::RaceManager::Instance()) return {"RaceResultsLayer"};
    if (!manager) return stack;
    // Each entry goes in at the front, which turns the order round: the top layer ends up last,
    // where `Screen` and `WhatBackDoes` expect it.
    for (const auto& entry : manager->GetShowedLayerStack())
        stack.insert(stack.begin(), EnumName(entry->LayerTypes.First()));
    return stack;
}

VisibleGraphics Drawn() {
    Layout::Flush();
    VisibleGraphics visible;
    visible.Collect(VisibleGraphics::Purpose::Drawing);
    return visible;
}

Look TakeLook() {
    Look look{.Stack = StackInView(), .RaceMode = EnumName(GameStatic::Network())};
    std::set<std::string> controls;
    for (const auto& [control, place] : ControlsInReach()) {
        // Items of a list share a name and so count once. A list that has grown from two items to
        // three looks the same.
        controls.insert(NameOf(control));
        // A bar beneath a popup tells nothing.
        const auto bar = control->FindInParents<menu::BottomBarUIControll>();
        if (bar) look.Tab = EnumName(bar->GetBottomBarTabOn());
    }
    look.Controls = Sorted(controls);

    std::set<std::string> currencies;
    const auto drawn = Drawn();
    for (const auto& sheet : drawn.Sheets()) {
        for (const auto& item : drawn.ItemsOf(sheet)) {
            const bool isAmount = !!item.Source->Find<menu::UpdateTextCurrency>();
            // The name of the object around the amount, not the amount itself, so a look doesn't
            // change when money is spent.
            if (isAmount) currencies.insert(item.Source->GetObject()->Parent()->Name());
        }
    }
    look.Currencies = Sorted(currencies);
    return look;
}

/// Of all that is drawn. Two pictures with the same number look the same.
std::size_t PictureNumber() {
    const auto visible = Drawn();
    std::size_t number = 0;
    const auto add = [&](const auto& value) {
        const std::string_view bytes(reinterpret_cast<const char*>(&value), sizeof value);
        // The rotation makes the order count. With XOR alone, two equal values would cancel each
        // other out.
        number = std::rotl(number, 5) ^ std::hash<std::string_view>()(bytes);
    };
    for (const auto& sheet : visible.Sheets()) {
        for (const auto& item : visible.ItemsOf(sheet)) {
            add(item.ToSheet);
            add(item.Tint);
            for (const auto& vertex : item.Source->CurrentMesh().Vertices()) add(vertex);
        }
    }
    return number;
}

/// The calls and the UDP links.
void Slow(Driver& driver, double secondsForCall) {
    driver.Calls().Set({.UsualSeconds = secondsForCall});
    // The links get half of it: with 3 s for a call, their delay is 1.5 s.
    Link::SetConditionsOfAll({.DelaySeconds = secondsForCall / 2});
}

/// Goes on in a copy, and sees what comes of it.
class Excursion : public Tracked {
public:
    explicit Excursion(Driver& driver) : _driver(driver) {
        // Takes over the event that loads scenes, so a tap that leads out of the menu is noted
        // instead of followed. Make an excursion only within a copy, or the scout's own game would
        // lose its way to load.
        EventManager::LoadNewScene.Set(Bind(this, &Excursion::Leave));
    }

    void Go(const std::vector<Step>& way) {
        for (const auto& step : way) {
            // Steps go by place, which is right only on the screen that the step before has led
            // to. So each must settle before the next.
            Tap(step.Place());
            Settle();
        }
    }

    void Tap(Vector2 place) {
        _driver.Hold(place, 0);
        // The wait is the same after every tap, so that `Run` can compare pictures from the same
        // moment.
        _driver.RunSeconds(SecondsToAnswer);
    }

    /// Until what can be done stays the same.
    void Settle() {
        std::pair<std::vector<std::string>, std::vector<std::string>> last;
        int same = 0;
        for (int look = 0; look < MostLooks && same < LooksToSettle && !HasLeft(); ++look) {
            _driver.RunSeconds(SecondsBetweenLooks);
            std::set<std::string> names;
            // Full paths keep the numbers that `NameOf` drops, so a list that is still filling up
            // counts as a change.
            for (const auto& [control, place] : ControlsInReach()) names.insert(control->GetObject()->Path());
            auto now = std::pair(StackInView(), Sorted(names));
            // An empty screen or a call under way sets the count back to zero, even if nothing has
            // changed since the last look.
            const bool isLoading = now.first.empty() || now.second.empty() || net::ApiManager::AreCallsUnderWay();
            same = now == last && !isLoading ? same + 1 : 0;
            last = std::move(now);
        }
    }

    bool HasLeft() const { return !_exit.empty() || Application::IsQuitting(); }

    /// Comes after the last tap. `before` is the look ahead of it.
    Sight Finish(const Look& before = {}) {
        Sight sight;
        if (HasLeft()) {
            sight.Exit = _exit.empty() ? "quit" : _exit;
        } else {
            sight.Look = TakeLook();
            // Compared before `Back` is filled in, since `before` comes without it and would
            // differ from then on.
            sight.IsSame = sight.Look == before;
            // The back key changes the game, so it comes after the look has been taken. What it
            // breaks still gets into the errors below.
            if (!sight.IsSame) sight.Look.Back = WhatBackDoes(sight.Look);
        }
        sight.Errors = _driver.TakeErrors();
        return sight;
    }

private:
    /// Only the way back from a race is still part of the walk.
    void Leave(const Shared<LoadSceneData>& data) {
        // Called in a race, this passes the scene on to be loaded. Elsewhere the name of the scene
        // ends the excursion.
        if (race::RaceManager::Instance()) return menu::LoadingManager::Instance()->LoadNewSceneAsync(data);
        _exit = data->SceneName.Str();
    }

    std::string WhatBackDoes(const Look& before) {
        _driver.PressBack();
        _driver.RunSeconds(SecondsToAnswer);
        Settle();
        if (HasLeft()) return "leaves for " + (_exit.empty() ? "good" : _exit);

        const auto now = TakeLook();
        // With the same layers, the rest of the look decides: another tab, for example, "changes
        // the screen".
        if (now.Stack == before.Stack) return now == before ? "nothing" : "changes the screen";
        // From {"GarageLayer", "PopupOkLayer"}, being left with {"GarageLayer"} is "closes it".
        // Any other stack is named in full.
        auto beneath = before.Stack;
        if (!beneath.empty()) beneath.pop_back();
        if (now.Stack == beneath) return "closes it";
        return "leads to " + Strings::Join(", ", now.Stack);
    }

    Driver& _driver;
    std::string _exit;
};

}  // namespace

Scout::Scout(const Walker& walker, const WalkOptions& options)
    : _driver({.Game = {.DataFolder = "."}, .FramesPerSecond = 15, .CanBeCopied = true}),
      _isTroubled(options.IsTroubled) {
    BeginWithAccount(_driver, walker.Wishes);
    LaunchIntoMenu(_driver);
    _driver.RunSeconds(5);
    std::istringstream way(walker.Way);
    RunScript(_driver, way, walker.Name);
    // Bad conditions begin only here, so that the launch and the walker's script still have the
    // usual network.
    if (options.IsOffline) {
        Device::SetNetworkReachability(Reachability::None);
        _driver.RunSeconds(2);
    }
    if (options.SecondsForCall > 0) Slow(_driver, options.SecondsForCall);
    _driver.CheckLog();
}

// Leaves the network slow and the game elsewhere, so it has to run in a copy. Gives the errors in
// one text, empty when there were none.
std::string Scout::TapInTrouble(const Trouble& trouble, Vector2 place) {
    // What any lost line brings.
    for (const auto* const loss : {"DISCONNECTED", "Ping failed", "Reconnect failed"}) _driver.AllowError(loss);
    Slow(_driver, trouble.SecondsForCall);
    _driver.Hold(place, 0);
    if (trouble.SecondsLost > 0) {
        // The links get back the delay that `Slow` has given them, not a perfect line.
        const auto usual = Link::SetConditionsOfAll({.IsBlackout = true});
        _driver.RunSeconds(trouble.SecondsLost);
        Link::SetConditionsOfAll(usual);
    }
    if (trouble.PressesBack) {
        _driver.RunSeconds(0.3);
        _driver.PressBack();
    }
    // The onlooker tells of a loading screen that stays, and of a menu that is dead.
    constexpr int longestSeconds = 75;
    // Ends after five calm seconds in a row; a busy one starts the count again. The limit has to
    // stay above the 60 s that the truth about the loading screen allows, or a screen that stays
    // could not be reported here.
    for (int calm = 0, second = 0; calm < 5 && second < longestSeconds; ++second) {
        _driver.RunSeconds(1);
        const bool isBusy = net::ApiManager::AreCallsUnderWay() || ControlsInReach().empty();
        calm = isBusy ? 0 : calm + 1;
    }
    return Strings::Join("; ", _driver.TakeErrors());
}

Sight Scout::LookAtStart() {
    // Compared with an empty look, so the back key is tried here, too. Unlike in `Run`, a crash of
    // the copy throws, by `value()`.
    return FromJson<Sight>(InCopy([&] { return ToJson(Excursion(_driver).Finish()); }).value());
}

std::vector<Sight> Scout::Run(const Errand& errand) {
    const auto text = InCopy([&] {
        Excursion excursion(_driver);
        excursion.Go(errand.Way);
        const auto before = TakeLook();
        // What the screen shows when a tap hits nothing. Whatever moves by itself moves here as
        // well, so a control whose picture equals this one has done nothing. If this copy crashes,
        // no picture equals it and no control counts as dead.
        const auto idle = InCopy([&] {
            excursion.Tap({-1, -1});
            return fmt::format("{}", PictureNumber());
        });

        std::vector<Sight> sights;
        std::set<std::string> tried;
        for (const auto& [control, place] : ControlsInReach()) {
            const auto name = NameOf(control);
            const bool isFirst = tried.insert(name).second;
            // The first control of a name is tapped if `Controls` has the name, each further one
            // if `Lists` has it. Of three items called "Shop/List/Item", `Lists` thus decides
            // about the second and the third.
            if (std::ranges::count(isFirst ? errand.Controls : errand.Lists, name) == 0) continue;
            if (!IsForTaps(control)) continue;

            const auto outcome = InCopy([&] {
                excursion.Tap(place);
                // A tap that has left the menu isn't dead, even if the picture is still the same.
                const bool isDead = !excursion.HasLeft() && fmt::format("{}", PictureNumber()) == idle;
                if (!isDead) excursion.Settle();
                auto sight = excursion.Finish(before);
                sight.IsDead = isDead;
                return ToJson(sight);
            });
            auto& sight = sights.emplace_back(outcome ? FromJson<Sight>(*outcome) : Sight{.Exit = "a crash"});
            sight.Control = name;
            // The place lets a later errand repeat the step through `Go`; the target is the form
            // for scripts.
            sight.Last = {TargetFor(control->GetObject(), place), place.x, place.y};
            if (!_isTroubled) continue;
            for (const auto& trouble : Troubles) {
                // Copied from the moment before the tap, so neither the plain tap nor an earlier
                // trouble has left a trace.
                const auto complaint = InCopy([&] { return TapInTrouble(trouble, place); }).value_or("a crash");
                if (!complaint.empty()) sight.Troubles.push_back(fmt::format("{}: {}", trouble.Name, complaint));
            }
        }
        return ToJson(sights);
    });
    // If the way itself crashes, a single sight without a control stands for the whole errand.
    return text ? FromJson<std::vector<Sight>>(*text) : std::vector<Sight>{{.Exit = "a crash"}};
}

}  // namespace driver
