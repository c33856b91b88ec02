#pragma once

#include "data/layer.h"

/// A layer sees the names of the layers below it without qualification.
namespace standin {
using namespace data;
}
