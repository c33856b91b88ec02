/*
 * Opens the game's screens one by one, looks at each in its usual size and on a long phone, and
 * collects what was shown, what is missing and which errors came up. Static ScreenSet objects in
 * other files fill a shared list of openers before any of this runs. ShowScreens walks the layer
 * types, finds the opener by name, and shows, checks and closes each screen before the next. The
 * `open` command goes through the same lookup and the same waiting, but leaves the screen open.
 */
#include "tests/driver/screens.h"

#include <algorithm>

#include "engine/content/spelling.h"
#include "engine/gui/canvas.h"
#include "engine/gui/screen_reader.h"
#include "engine/json/json.h"
#include "engine/platform/screen.h"
#include "services/user/user_data.h"
#include "tests/driver/account.h"
#include "tests/driver/blemishes.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/onlooker.h"
#include "tests/driver/script.h"
#include "ui/layers/layer_manager.h"

namespace driver {
namespace {

constexpr double SecondsToOpen = 1.5;  // Long enough for the onlooker, too.
constexpr double SecondsToSettle = 0.3;
constexpr double SecondsToClose = 1.2;  // The car that a reward held comes a second later.

constexpr int PhoneWidth = 1080;
constexpr int PhoneHeight = 2400;
constexpr int PhoneNotch = 110;

// A local static is built on first use. The static ScreenSets of other files can therefore add to
// it in whatever order they are initialized.
std::vector<ScreenOpener>& AllScreens() {
    static std::vector<ScreenOpener> screens;
    return screens;
}

// A layer that exists is not enough: it must also have some visible area.
bool IsInView(LayerType screen) {
    const auto layer = LayerManager::Instance()->GetLayer(screen);
    return layer && ScreenReader::VisibleArea(layer->GetObject());
}

// Null for a name without an opener, and the first one added if there are several. The pointer
// leads into the list, so it holds only while nothing is added.
const ScreenOpener* FindScreen(std::string_view name) {
    const auto nameOf = [](const ScreenOpener& screen) { return EnumName(screen.Screen); };
    const auto found = std::ranges::find(AllScreens(), name, nameOf);
    return found == AllScreens().end() ? nullptr : &*found;
}

// Waits in three steps: up to 10 seconds for the layer to be visible, then for the screen's own
// `Until` if it has one, then for the opening animation.
void Show(Driver& driver, const ScreenOpener& screen) {
    screen.Open();
    driver.WaitUntil("the screen", [&] { return IsInView(screen.Screen); }, 10);
    if (!screen.Until.empty()) driver.WaitUntil(screen.Until, [&] { return !!Driver::Visible(screen.Until); });
    driver.RunSeconds(SecondsToOpen);
}

/// A long phone with a notch. What is wrong with the layout there is an error; `picture` may be empty.
void TryOnPhone(Driver& driver, const std::filesystem::path& picture) {
    // Kept to restore the size afterwards, since the next screen is pictured in it.
    const Vector2 usual = Screen::Size();
    Screen::SetSafeInsets(0, 0, 0, PhoneNotch);
    Screen::Resize(PhoneWidth, PhoneHeight);
    driver.RunSeconds(SecondsToSettle);
    // Both searches have to run while the phone's size and notch are in force, and after the
    // layout has settled.
    for (const auto& blemish : FindBlemishesOfLayout()) Report(blemish);
    for (const auto& blemish : FindSmallControls()) Report(blemish);
    if (!picture.empty()) Driver::Screenshot(picture);

    Screen::SetSafeInsets(0, 0, 0, 0);
    Screen::Resize(static_cast<int>(usual.x), static_cast<int>(usual.y));
    // Lets the game run with the old size again before anything else looks at it.
    driver.RunFrames();
}

/// Closes every screen. Closing one can open the next.
void CloseAll(Driver& driver) {
    const auto layers = LayerManager::Instance();
    do {
        layers->HideAllLayer(false);
        // Waits before the check, so that a screen opened by the closing of another is seen by the
        // condition and closed in the next turn.
        driver.RunSeconds(SecondsToClose);
    } while (layers->IsStackShowing() || !layers->GetLayerBaseShowing().empty());
}

const CommandSet screenCommands{
    {"open", "SCREEN", "open a screen of the menus, as for its picture",
     [](Driver& driver, Words& words) {
         const auto name = words.Text();
         const auto* const screen = FindScreen(name);
         if (!screen) throw Failure("nobody has added the screen " + name);
         Show(driver, *screen);
     }},
};

Json ListOf(const std::vector<std::string>& texts) {
    return Json::Items(texts.begin(), texts.end());
}

}  // namespace

// The object itself keeps nothing; it exists for what its constructor appends.
ScreenSet::ScreenSet(std::initializer_list<ScreenOpener> screens) {
    AllScreens().insert(AllScreens().end(), screens);
}

Vector2 FingerAt(Vector2 fromMiddle) {
    // Units are scaled by height alone, in both directions. On a screen twice as high as the
    // reference, 100 units to the right are 200 pixels.
    return Screen::Size() / 2.0f + fromMiddle * (Screen::Size().y / Canvas::ReferenceHeight);
}

std::vector<std::string> NamesOfScreens() {
    std::vector<std::string> names;
    // Goes by the enumeration and not by the list, whose order depends on which static was
    // initialized first.
    for (const auto type : EnumValues<LayerType>()) {
        const auto name = EnumName(type);
        if (FindScreen(name)) names.push_back(name);
    }
    return names;
}

std::string ScreensReport::ToJson() const {
    return Json(Json::Members{{"shown", ListOf(Shown)}, {"missing", ListOf(Missing)}, {"errors", ListOf(Errors)}})
        .ToString();
}

void BeginForScreens(Driver& driver) {
    BeginWithAccount(
        driver, {.Level = 30, .Cash = 250'000, .Gold = 4'800, .Cars = {102, 201, 202, 301}, .Parts = 40, .Maps = 2});
    driver.AllowError(std::string(AgreementTruth));  // What the screens need, only the device gets.
}

ScreensReport ShowScreens(Driver& driver, const ScreensOptions& options) {
    // Names are checked before the launch, so a misspelt one fails at once, with a hint at a
    // similar one.
    for (const auto& name : options.Names) {
        if (FindScreen(name)) continue;
        const auto names = NamesOfScreens();
        // These are views into `names`, which has to stay alive until the hint is made.
        const std::vector<std::string_view> known(names.begin(), names.end());
        throw Failure(fmt::format("tests/driver/screens has no '{}'{}", name, SpellingHint(name, known)));
    }
    BeginForScreens(driver);
    LaunchIntoMenu(driver);
    UserData::SetLanguageIndex(options.Language);
    Onlooker::Join();

    ScreensReport report;
    // Takes the errors gathered so far and puts the screen's name before them. Calling it after
    // each screen keeps them from being blamed on the next.
    const auto noteErrors = [&](std::string_view name) {
        for (const auto& error : driver.TakeErrors()) report.Errors.push_back(fmt::format("{}: {}", name, error));
    };
    for (const auto type : EnumValues<LayerType>()) {
        const auto name = EnumName(type);
        // No names means all. Wanted screens come in the order of the layer types, whatever the
        // order of the names.
        const bool isWanted = options.Names.empty() || std::ranges::count(options.Names, name) > 0;
        if (type == LayerType::None || !isWanted) continue;

        const auto* const screen = FindScreen(name);
        if (!screen) {
            report.Missing.push_back(name);
            continue;
        }
        try {
            // Popups look as they do over the home.
            if (!options.Folder.empty()) Show(driver, *FindScreen(EnumName(LayerType::MainPvPLayer)));
            Show(driver, *screen);
            // GarageLayer gives GarageLayer.png and GarageLayer_phone.png. Without a folder the
            // path stays empty, which tells TryOnPhone to take no picture.
            const auto picture = [&](std::string_view suffix) {
                return options.Folder.empty() ? options.Folder : options.Folder / fmt::format("{}{}.png", name, suffix);
            };
            if (!options.Folder.empty()) Driver::Screenshot(picture(""));
            TryOnPhone(driver, picture("_phone"));
            // Reached only after the phone's turn, so a screen that throws on the way is listed as
            // missing and never as both.
            report.Shown.push_back(name);
        } catch (const std::exception& error) {
            // One screen that fails does not end the run: it is noted with its reason, and the
            // loop goes on.
            report.Missing.push_back(name);
            report.Errors.push_back(fmt::format("{}: {}", name, error.what()));
        }
        // Outside the try, so that a failed screen is closed too. Errors logged while closing
        // still count for this screen.
        CloseAll(driver);
        noteErrors(name);
    }
    return report;
}

}  // namespace driver
