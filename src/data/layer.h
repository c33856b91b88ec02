#pragma once

#include "common/layer.h"

/// A layer sees the names of the layers below it without qualification.
namespace data {
using namespace common;
}
