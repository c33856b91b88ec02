#pragma once

#include "menu/layer.h"

/// A layer sees the names of the layers below it without qualification.
namespace tools {
using namespace menu;
}
