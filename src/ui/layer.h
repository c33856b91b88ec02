#pragma once

#include "net/layer.h"

/// A layer sees the names of the layers below it without qualification.
namespace ui {
using namespace net;
}
