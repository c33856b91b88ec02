#pragma once

#include "race/layer.h"

/// Components that only the gallery scenes use.
namespace gallery {
using namespace race;
}
