#pragma once

#include <string>

#include "ui/layer.h"

// What the settings screens call the game's two versions.
namespace ui {

std::string DataVersionText();
/// With the version code, as in "Version 1.2.3(45)".
std::string GameVersionText();

}  // namespace ui
