#pragma once

#include <string>
#include <vector>

#include "app/layer.h"
#include "engine/gui/graphics/visible_graphics.h"

namespace driver {

using namespace app;

/// Something wrong with the screen as it stands. One that moves may have some for a moment.
struct Blemish {
    std::string What;    ///< With the object's path. It stays the same for as long as the blemish lasts.
    std::string Detail;  ///< May change meanwhile, as a running clock does.
};

/// Where the lines of an item that is a text show on its sheet, from the baseline to the top of the capitals.
std::vector<Rect> LinesOf(const VisibleGraphics::Item& item);

/// Texts that do not fit, are a term's key or lie across each other, and pictures that are missing.
std::vector<Blemish> FindBlemishesToSee(const VisibleGraphics& visible);

/// Visible controls that no press can reach, though nothing is seen to cover them, and whatever keeps all of them from
/// being pressed.
std::vector<Blemish> FindBlemishesToTouch();

/// Texts and controls that lie under something else of the same picture or under the notch, and controls that are
/// partly beyond the screen. Only for a screen that stands still, as is the next.
std::vector<Blemish> FindBlemishesOfLayout();

/// Controls that are too small for a thumb. A short screen leaves some of them less room than they should have.
std::vector<Blemish> FindSmallControls();

/// Logs it as an error.
void Report(const Blemish& blemish);

}  // namespace driver
