#pragma once

namespace engine {}

/// A layer sees the names of the layers below it without qualification.
namespace common {
using namespace engine;
}
