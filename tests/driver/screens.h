#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "tests/driver/driver.h"
#include "ui/layers/layer_type.h"

namespace driver {

/// How a screen comes into view, filled with real data, for a player who owns some of everything.
struct ScreenOpener {
    LayerType Screen = LayerType::None;
    void (*Open)() = nullptr;
    std::string_view
        Until;  ///< What shows once the picture can be taken. By default that is the opening animation's end.
};

/// A static one of these adds a feature's screens to those that are shown.
class ScreenSet {
public:
    ScreenSet(std::initializer_list<ScreenOpener> screens);
};

/// Where a finger is that many units from the middle of the screen, right and up, to open what appears beside a finger.
Vector2 FingerAt(Vector2 fromMiddle);

/// The layer types of all of them, in their order.
std::vector<std::string> NamesOfScreens();

struct ScreensReport {
    /// On one line.
    std::string ToJson() const;

    std::vector<std::string> Shown;
    std::vector<std::string> Missing;  ///< Those that nobody has added, or that did not come into view.
    std::vector<std::string> Errors;
};

struct ScreensOptions {
    std::filesystem::path Folder;    ///< Gets NAME.png for each. Empty: no pictures.
    std::vector<std::string> Names;  ///< Of layer types. Empty: all.
    int Language = 0;                ///< Its index among the configured ones.
};

/// Begins with the account that is behind the screens. It need not agree with the server: what a screen needs besides,
/// only the device gets.
void BeginForScreens(Driver& driver);

/// Starts the game with an account of its own, opens one screen after the other in the menu scene, and looks each over
/// as `Onlooker` does.
ScreensReport ShowScreens(Driver& driver, const ScreensOptions& options);

}  // namespace driver
