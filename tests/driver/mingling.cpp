// What players do with each other, by taps: a tap for each command, so that a conductor can have several of them tap in
// the same moment.

#include <algorithm>
#include <array>
#include <random>

#include <fmt/core.h>

#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/screen_reader.h"
#include "engine/scene/scene.h"
#include "race/session/game_play_manager.h"
#include "race/session/race_scenes.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "social/chat_lite_net_lib_manager.h"
#include "tests/driver/controls.h"
#include "tests/driver/crowd.h"
#include "tests/driver/lobby_commands.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/script.h"
#include "tests/driver/scripted_player.h"
#include "ui/layers/layer_manager.h"

namespace driver {
namespace {

/// How much players like to tap a control, by its name, when it is in reach. They tap no others.
struct Habit {
    std::string_view Control;
    // A weight against the others in reach, not a percentage. With PvpButton (12), Friends (10)
    // and Market (4) in reach, PvpButton is tapped in 12 of 26 cases.
    int Appeal;
};

constexpr Habit Habits[]{
    // From the home.
    {"PvpButton", 12},
    {"MoreButton", 7},
    {"ChatPreview", 3},
    {"Friends", 10},
    {"Market", 4},
    {"Showroom", 1},
    {"BackButton", 1},
    {"CloseButton", 6},
    {"CloseArea", 1},
    // Questions and notices.
    {"OkButton", 20},
    {"CancelButton", 8},
    // Rooms.
    {"LobbyTab", 10},
    {"JoinButton", 30},
    {"QuickJoinButton", 6},
    {"CreateRoomButton", 5},
    {"ReadyButton", 8},
    {"UnReadyButton", 6},
    {"StartGameButton", 3},
    {"AddBotButton", 2},
    {"BotInRoom", 1},
    {"ClientInRoom", 2},
    {"KickClientButton", 3},
    {"MuteButton", 2},
    {"AddClientButton", 3},
    {"FriendTabToggle", 2},
    {"WorldTabToggle", 8},
    {"InviteButton", 10},
    {"InviteAllButton", 2},
    {"EditRoomNameButton", 3},
    {"InputRoomNameField", 8},
    {"SettingRoomButton", 2},
    {"PublicRoomToggle", 3},
    {"PrivateRoomToggle", 1},
    {"SaveButton", 6},
    {"QuitRoomButton", 4},
    // Ranked searches.
    {"PlayRankButton", 2},
    {"FindMatchButton", 6},
    {"ExitButton", 3},
    // Chat.
    {"InputField", 5},
    {"SendButton", 8},
    {"World", 2},
    // Friends.
    {"FriendsTab", 3},
    {"RequestsTab", 5},
    {"SearchTab", 9},
    {"Search", 9},
    {"SearchButton", 10},
    {"AddFriend", 30},
    {"Pendding", 8},
    {"Accept", 12},
    {"Decline", 8},
    {"Chat", 4},
    {"Portrait", 1},
    {"Avatar", 1},
    {"Profile", 3},
    {"UnfriendButton", 3},
    {"BlockButton", 2},
    {"Block", 2},
    {"Blocked", 3},
    {"UnBlock", 8},
    // The market.
    {"PurchaseTab", 3},
    {"CarsButton", 5},
    {"PartsButton", 5},
    {"ListingCell", 8},
    {"BuyButton", 8},
    {"ConfirmButton", 16},
    {"KeepButton", 10},
    {"SellTab", 5},
    {"SellSlot", 10},
    {"InventoryCell", 8},
    {"PriceField", 6},
    {"ListButton", 8},
    {"UnlistButton", 6},
    // Races.
    {"PauseButton", 1},
    {"LeaveButton", 4},
    {"ResumeButton", 4},
};

/// What leads on after a race, or ends a question that somebody else has asked.
constexpr std::string_view WaysOn[]{"ResumeButton",    "TapToContinueBtn", "TabToContinuteButton",
                                    "FlipCardsButton", "ClaimButton",      "ContinueBtn",
                                    "CutSceneLayer",   "ButtonNoThanks",   "CancelButton"};

// The order of the checks decides. A toggle that is already on gets 0, even if it is listed. Next
// come the ways on, with 30, so ResumeButton never falls back to the 4 of its habit. CancelButton
// is in both lists: it has 30 when calm and its habit's 8 otherwise. When calm, all else gets 0.
int AppealOf(const Control& control, bool isCalm) {
    if (const auto toggle = control.Find<Toggle>(); toggle && toggle->IsOn()) return 0;
    constexpr int Urgent = 30;
    if (std::ranges::count(WaysOn, control.Name()) > 0 && (isCalm || control.Name() != "CancelButton")) return Urgent;
    const auto* const habit = std::ranges::find(Habits, control.Name(), &Habit::Control);
    return isCalm || habit == std::end(Habits) ? 0 : habit->Appeal;
}

// IsAwaited keeps the handler from being registered twice; HasCome holds a loss until the next
// command tells of it.
struct CutOff {
    bool IsAwaited = false;
    bool HasCome = false;
};

/// Tells once that the matchmaking server has been lost.
void TellOfCutOff() {
    auto& cutOff = Global<CutOff>();
    if (!std::exchange(cutOff.IsAwaited, true))
        MultiplayEventManager::OnDisconnectedToServer += [] { Global<CutOff>().HasCome = true; };
    // Reading the flag also clears it, so several losses between two calls give one line. Losses
    // before the first call are not seen, as nothing listens until then.
    if (std::exchange(cutOff.HasCome, false)) fmt::print("{}\n", HasBeenCutOff);
}

bool IsRacing() {
    const auto race = GamePlayManager::Instance();
    return race && race->IsCompleteInit;
}

// The field's name picks the list, and the remainder picks the entry: 7 with the five chat words
// leaves 2, which is "Wait for me". Any field other than PriceField and Search gets chat words, a
// room's name included.
void TypeSomething(Driver& driver, const InputField& field, std::size_t dice) {
    static constexpr std::array names{"Racer", "Racer", "No1"};
    static constexpr std::array words{"Hello", "Who races?", "Wait for me", "Ready", "One more"};
    static constexpr std::array prices{"3", "20", "321"};
    driver.Type(field.Name() == "PriceField" ? prices[dice % prices.size()]
                : field.Name() == "Search"   ? names[dice % names.size()]
                                             : words[dice % words.size()]);
}

/// Prints what it has tapped.
void Mingle(Driver& driver, Words& words) {
    TellOfCutOff();
    // The script gives the seed, so the same number with the same controls in reach leads to the
    // same tap in the same build.
    std::mt19937_64 dice(static_cast<std::uint64_t>(words.Number()));
    const bool isCalm = !words.IsEmpty() && words.Text() == "calm";
    // Taps alone do not drive a car. The player is added once per race, as later calls find it in
    // the scene.
    if (IsRacing() && !Scenes::Find<ScriptedPlayer>()) ScriptedPlayer::Join();

    const auto controls = ControlsInReach();
    std::vector<int> appeals;
    for (const auto& control : controls) {
        // A long list is no more appealing than a short one.
        const auto namesakes = std::ranges::count_if(
            controls, [&](const auto& other) { return other.Control->Name() == control.Control->Name(); });
        // The weights are whole numbers, so they are scaled up before they are shared out: an
        // appeal of 1 among 7 namesakes gives 60 / 7 = 8, where 1 / 7 would be 0 and rule them
        // out. Three JoinButtons get 30 * 60 / 3 = 600 each, together as much as a single one.
        constexpr int Precision = 60;
        appeals.push_back(AppealOf(*control.Control, isCalm) * Precision / static_cast<int>(namesakes));
    }
    // Also true when no control is in reach. It has to come before the draw below, which needs at
    // least one weight above zero and a control to pick.
    if (std::ranges::all_of(appeals, [](int appeal) { return appeal == 0; })) {
        // What leads on is not always a control.
        for (const auto way : WaysOn) {
            // Tried in the order of the list; the first that can be pressed is tapped, and the
            // command ends.
            if (const auto place = ScreenReader::PressPoint(Driver::Visible(way))) return driver.Hold(*place, 0);
        }
        // A screen on which nothing can be done with others.
        if (isCalm || IsRacing() || !LayerManager::Instance() || Driver::Visible("LoadingScreen")) return;
        fmt::print("presses the back key\n");
        return driver.PressBack();
    }
    // The weights were added in the order of the controls, so the number drawn is the index of the
    // control.
    const auto& [control, place] =
        controls[std::discrete_distribution<std::size_t>(appeals.begin(), appeals.end())(dice)];
    fmt::print("taps {}\n", control->Name());
    // Looked up before the tap, since the tap may change what is on the screen.
    const auto field = control->Find<InputField>();
    driver.Hold(place, 0);
    constexpr int tapsForOneDouble = 8;
    // About one tap in eight is doubled, up to half a second later and at the same place, whatever
    // lies there by then. Input fields are left out because typing follows. When calm or on a
    // field, no number is drawn for this.
    if (!isCalm && !field && dice() % tapsForOneDouble == 0) {
        fmt::print("taps twice\n");
        driver.RunSeconds(std::uniform_real_distribution(0.0, 0.5)(dice));
        return driver.Hold(place, 0);
    }
    if (field) TypeSomething(driver, *field, dice());
}

Json Whereabouts() {
    const auto manager = LayerManager::Instance();
    const auto layers = manager ? manager->GetShowingLayerType() : List<LayerType>();
    const auto room = MultiplayData::CurrentLobbyRoomData();
    Json found;
    // Without a layer manager, or while loading, the player counts as racing too. This goes before
    // the search, so a FindMatchLayer is reported only when none of the three holds.
    const bool isRacing = !manager || Scenes::Named("GamePlay") || Driver::Visible("LoadingScreen");
    found.Set("Race", isRacing                                     ? "is still racing"
                      : layers.Contains(LayerType::FindMatchLayer) ? "is still searching"
                                                                   : "");
    found.Set("IsInRoom", layers.Contains(LayerType::LobbyRoomLayer));
    // The chat connection counts only while the menu scene is loaded; anywhere else this is true
    // without asking.
    found.Set("IsInTouch", !Scenes::Named(RaceScenes::Menu) || social::ChatLiteNetLibManager::IsConnectedServer());
    found.Set("Room", room ? DescribeRoom(*room) : "");
    return found;
}

/// Presses the back key, and says yes to whatever asks.
void WalkHome(Driver& driver, Words&) {
    // Bounds the walk: 20 steps with 1.5 seconds after each make about 30 seconds before it fails.
    constexpr int MostSteps = 20;
    for (int step = 0; step < MostSteps; ++step) {
        // The button must also be in reach, since IsInMenu looks only at the layers and would not
        // notice something else that covers the home.
        if (IsInMenu() && ScreenReader::PressPoint(Driver::Visible("PvpButton"))) return;
        // A notice may lie over the question.
        const auto yes = ScreenReader::PressPoint(Driver::Visible("OkButton"));
        // The back key is also the answer when an OkButton is visible but cannot be pressed.
        yes ? driver.Hold(*yes, 0) : driver.PressBack();
        driver.RunSeconds(1.5);
    }
    throw Failure("No way leads home");
}

const CommandSet minglingCommands{
    {"mingle", "DICE [calm]", "tap once, as players do who are after each other, or only what leads on", Mingle},
    {"walk-home", "", "from any screen of the menu, by the back key", WalkHome},
    {"print-whereabouts", "", "what the game takes the player to be doing online, as JSON",
     [](Driver&, Words&) { fmt::print("{}\n", Whereabouts().ToString()); }},
};

}  // namespace
}  // namespace driver
