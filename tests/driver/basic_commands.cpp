/*
 * Gives a test script its everyday commands: scenes, waiting, touches and keys, the state of the
 * device, checks and printouts. A command is a table row that ties a name and its help to a
 * function, which takes its arguments from the Words it is handed and acts through the Driver or
 * the engine's static calls. Arguments are used up as they are read, so the reading order in the
 * code is the order in the script. Nothing is remembered here between commands.
 */
#include <fmt/core.h>

#include "engine/content/scene_loading.h"
#include "engine/content/terms.h"
#include "engine/core/application.h"
#include "engine/gui/screen_reader.h"
#include "engine/platform/device.h"
#include "engine/platform/screen.h"
#include "engine/scene/transform.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

/// "0.25", "0" or "1", but nothing that could be half of an amount such as "9,000".
std::optional<float> ParseShare(std::string_view text) {
    const auto number = ParseNumber<float>(text);
    // The script word "1,000" splits into "1" and "000"; the first passes as a share, but the
    // second has three characters and no point, so NextPlace takes the whole word for a target.
    const bool isShare = text.size() == 1 || Strings::Contains(text, ".");
    return isShare && number && *number >= 0 && *number <= 1 ? number : std::nullopt;
}

/// A target, or "x,y" as shares of the screen from its bottom left.
Vector2 NextPlace(Driver& driver, Words& words) {
    const auto word = words.Text();
    const auto halves = Strings::Split(word, ",");
    const auto x = halves.size() == 2 ? ParseShare(halves[0]) : std::nullopt;
    const auto y = halves.size() == 2 ? ParseShare(halves[1]) : std::nullopt;
    // Both halves have to be shares, or the word goes to PlaceOf whole. On a screen of 1000 by
    // 800, "0.5,0.25" gives (500, 200).
    return x && y ? Vector2(*x, *y) * Screen::Size() : driver.PlaceOf(word);
}

// The subject comes first in the script and the timeout after it, so they are read in that order.
// The condition is a plain function pointer: a lambda passed here cannot capture, and gets the
// subject as its argument instead.
void WaitForSubject(Driver& driver, Words& words, bool (*holds)(std::string_view), std::string_view outcome) {
    const auto subject = words.Text();
    const auto timeout = words.NumberOr(Driver::DefaultTimeout);
    driver.WaitUntil(fmt::format("'{}' {}", subject, outcome), [&] { return holds(subject); }, timeout);
}

void ExpectShown(Driver& driver, Words& words, bool shown) {
    const auto text = words.Text();
    // The timeout of 0 makes this a check of the present moment, where the wait commands give the
    // screen time to change.
    driver.WaitUntil(
        fmt::format("'{}' {} show", text, shown ? "to" : "not to"), [&] { return Driver::Shows(text) == shown; }, 0);
}

void PrintTree(Weak<SceneObject> object, int depth) {
    std::vector<std::string> components;
    // Counting starts at 1, so the component at index 0 is left out of the printout.
    for (int index = 1; index < object->ComponentCount(); ++index) {
        const Component& component = *object->ComponentAt(index);
        components.push_back(TypeName(typeid(component)) + (component.IsEnabled() ? "" : " (off)"));
    }
    // The first field pads an empty string to twice the depth, so an object at depth 2 is indented
    // by four spaces.
    fmt::print("{:{}}{}{}  {}\n", "", depth * 2, object->Name(), object->IsActiveSelf() ? "" : " (off)",
               Strings::Join(", ", components));
    for (const auto& child : object->Children()) PrintTree(child, depth + 1);
}

void PrintTrees(Driver&, Words& words) {
    // A name also finds inactive objects, and each match starts a tree of its own at depth 0; one
    // that lies below another match is therefore printed in both.
    const auto roots = words.IsEmpty() ? Scenes::Roots() : Scenes::FindAllByName(words.Text(), Inactive::Include);
    for (const auto& root : roots) PrintTree(root, 0);
}

void LoadScene(Driver& driver, Words& words, LoadMode mode) {
    Scenes::Load(words.Text(), mode);
    driver.RunFrames();
}

void Go(Driver& driver, Words& words) {
    while (!words.IsEmpty()) {
        // The place is looked up within the loop, after the previous tap and its second of
        // waiting, so a target may be one that the previous tap brings up.
        driver.Hold(NextPlace(driver, words), 0);
        driver.RunSeconds(1);
    }
}

void Hold(Driver& driver, Words& words) {
    // Read in a statement of its own: C++ does not fix the order in which arguments are evaluated,
    // so reading both words inside the call could take the seconds first.
    const auto place = NextPlace(driver, words);
    driver.Hold(place, words.Number());
}

void Drag(Driver& driver, Words& words) {
    constexpr double usualSeconds = 0.3;
    // Both places are found before the finger goes down, so the second has to be there already
    // when the drag begins.
    const auto from = NextPlace(driver, words);
    const auto to = NextPlace(driver, words);
    driver.Drag(from, to, words.NumberOr(usualSeconds));
}

void ScrollTo(Driver& driver, Words& words) {
    constexpr int mostDrags = 40;
    const auto target = words.Text();
    // Being visible is not enough: the target also needs a point that a press would reach, or the
    // drags go on.
    const auto isWithinReach = [&] {
        const auto object = Driver::Visible(target);
        return object && ScreenReader::PressPoint(object);
    };
    for (int drag = 0; drag < mostDrags && !isWithinReach(); ++drag) {
        // The finger goes from 0.4 to 0.6 of the height, counted from the bottom, which moves a
        // list on towards its end. Nothing scrolls back, so a target above the visible part is not
        // looked for there.
        driver.Drag(Vector2(0.5f, 0.4f) * Screen::Size(), Vector2(0.5f, 0.6f) * Screen::Size(), 0.6);
        driver.RunSeconds(0.5);
    }
    driver.PlaceOf(target, 0);
}

void Resize(Driver& driver, Words& words) {
    ResizeScreen(words.Text());
    driver.RunFrames();
}

const CommandSet basicCommands{
    {"start", "", "start the game as a player would", [](Driver&, Words&) { StartGame(); }},
    {"restart", "", "quit, and get ready again on the same data", [](Driver& driver, Words&) { driver.Restart(); }},
    {"load", "SCENE", "load a scene alone",
     [](Driver& driver, Words& words) { LoadScene(driver, words, LoadMode::Single); }},
    {"add", "SCENE", "load a scene beside the others",
     [](Driver& driver, Words& words) { LoadScene(driver, words, LoadMode::Additive); }},

    {"frames", "COUNT", "let frames pass",
     [](Driver& driver, Words& words) { driver.RunFrames(static_cast<int>(words.Number())); }},
    {"seconds", "COUNT", "let time pass", [](Driver& driver, Words& words) { driver.RunSeconds(words.Number()); }},
    {"wait", "TARGET [TIMEOUT]", "until it shows",
     [](Driver& driver, Words& words) {
         WaitForSubject(driver, words, [](std::string_view target) { return !!Driver::Visible(target); }, "to show");
     }},
    {"wait-gone", "TARGET [TIMEOUT]", "until it shows no more",
     [](Driver& driver, Words& words) {
         WaitForSubject(driver, words, [](std::string_view target) { return !Driver::Visible(target); }, "to go");
     }},
    {"wait-text", "TEXT [TIMEOUT]", "until a visible text contains it",
     [](Driver& driver, Words& words) { WaitForSubject(driver, words, Driver::Shows, "to show"); }},
    {"wait-object", "NAME [TIMEOUT]", "until such an object is active, drawn or not",
     [](Driver& driver, Words& words) {
         WaitForSubject(
             driver, words, [](std::string_view name) { return !!Scenes::FindByName(name); }, "to be active");
     }},
    {"wait-scene", "SCENE [TIMEOUT]", "until it is loaded",
     [](Driver& driver, Words& words) {
         WaitForSubject(driver, words, [](std::string_view name) { return !!Scenes::Named(name); }, "to be loaded");
     }},

    {"tap", "PLACE", "tap, once it is within reach",
     [](Driver& driver, Words& words) { driver.Hold(NextPlace(driver, words), 0); }},
    {"go", "PLACE...", "tap them one after the other, a second apart", Go},
    {"hold", "PLACE SECONDS", "keep a finger down", Hold},
    {"drag", "PLACE PLACE [SECONDS]", "move a finger from one to the other", Drag},
    {"fingers", "COUNT", "touch the screen with so many at once",
     [](Driver& driver, Words& words) { driver.TouchWith(static_cast<int>(words.Number())); }},
    {"scroll-to", "TARGET", "drag the middle of the screen up until it is within reach", ScrollTo},
    {"back", "", "press the back key", [](Driver& driver, Words&) { driver.PressBack(); }},
    {"key", "NAME", "press a key, such as F12",
     [](Driver& driver, Words& words) {
         const auto name = words.Text();
         const auto key = ParseEnum<Key>(name);
         // ParseEnum gives nothing for an unknown name, and the failure names the misspelt key
         // instead of letting the script go on without the press.
         if (!key) throw Failure("There is no key " + name);
         driver.PressKey(*key);
     }},
    {"type", "TEXT", "type into the field that is edited",
     [](Driver& driver, Words& words) { driver.Type(words.Text()); }},

    {"offline", "", "take the network away",
     [](Driver&, Words&) { Device::SetNetworkReachability(Reachability::None); }},
    {"online", "", "bring it back", [](Driver&, Words&) { Device::SetNetworkReachability(Reachability::Lan); }},
    {"pause", "", "send the game to the background", [](Driver&, Words&) { Application::SetPaused(true); }},
    {"resume", "", "bring it back", [](Driver&, Words&) { Application::SetPaused(false); }},
    {"resize", "WxH", "change the screen", Resize},
    {"notch", "PIXELS", "cover so much of its top",
     [](Driver&, Words& words) { Screen::SetSafeInsets(0, 0, 0, static_cast<int>(words.Number())); }},
    {"language", "NAME", "read the texts in it from now on, such as Portuguese",
     [](Driver&, Words& words) { Terms::SetLanguage(words.Text()); }},

    {"expect", "TEXT", "a visible text contains it now",
     [](Driver& driver, Words& words) { ExpectShown(driver, words, true); }},
    {"expect-no", "TEXT", "none does", [](Driver& driver, Words& words) { ExpectShown(driver, words, false); }},
    {"expect-error", "TEXT", "an error with it will be logged",
     [](Driver& driver, Words& words) { driver.ExpectError(words.Text()); }},
    {"allow-error", "TEXT", "an error with it may be logged",
     [](Driver& driver, Words& words) { driver.AllowError(words.Text()); }},

    {"tree", "[NAME]", "print the objects and their components", PrintTrees},
    {"texts", "", "print the visible texts",
     [](Driver&, Words&) { fmt::print("{}\n", Strings::Join("\n", ScreenReader::VisibleTexts())); }},
    {"screenshot", "FILE", "save the screen as a PNG", [](Driver&, Words& words) { Driver::Screenshot(words.Text()); }},
};

}  // namespace
}  // namespace driver
