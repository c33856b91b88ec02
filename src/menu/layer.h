#pragma once

#include "race/layer.h"
#include "social/layer.h"

/// A layer sees the names of the layers below it without qualification.
namespace menu {
using namespace race;
using namespace social;
}  // namespace menu
