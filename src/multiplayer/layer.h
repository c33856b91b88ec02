#pragma once

#include "race/layer.h"

/// A layer sees the names of the layers below it without qualification.
namespace multiplayer {
using namespace race;
}
