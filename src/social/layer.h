#pragma once

#include "ui/layer.h"

/// A layer sees the names of the layers below it without qualification.
namespace social {
using namespace ui;
}
