#pragma once

#include <string>
#include <vector>

#include "app/layer.h"
#include "engine/core/described.h"
#include "engine/math/vector.h"

namespace driver {

using namespace app;

/// What a screen offers to somebody who comes to it. Names stand for what they name, and a list's first item for all.
struct Look {
    DESCRIBED(Look);
    bool operator==(const Look&) const = default;

    /// The layer on top, and the one at the bottom if that is another.
    std::string Screen() const;

    std::vector<std::string> Stack;       ///< The first layer of each entry, the bottom first.
    std::vector<std::string> Controls;    ///< Those in reach, sorted.
    std::vector<std::string> Currencies;  ///< Whose amounts show, sorted.
    std::string Tab;                      ///< The one that is lit, if the bar shows.
    std::string RaceMode;
    std::string Back;  ///< What the back key does.
};

/// A tap, for a script and for the same game once more.
struct Step {
    DESCRIBED(Step);

    Vector2 Place() const { return {X, Y}; }

    std::string Target;
    float X = 0;  ///< In pixels, as is the next.
    float Y = 0;
};

/// What has come of a step.
struct Sight {
    DESCRIBED(Sight);

    Step Last;
    std::string Control;  ///< Its name, as in a `Look`.
    driver::Look Look;    ///< Empty when the game has left the menu.
    std::string Exit;     ///< The scene that it leaves the menu for.
    bool IsSame = false;  ///< The same can be done as before.
    bool IsDead = false;  ///< Not even the picture has changed.
    std::vector<std::string> Errors;
    std::vector<std::string> Troubles;  ///< What the same tap has come to when something went wrong around it.
};

}  // namespace driver
