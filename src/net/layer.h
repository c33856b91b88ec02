#pragma once

#include "services/layer.h"

/// A layer sees the names of the layers below it without qualification.
namespace net {
using namespace services;
}
