#pragma once

#include "common/components/singleton.h"

namespace common {

/// Marks the scene's object of debugging aids.
class DebugController : public MonoSingleton<DebugController> {
public:
    DESCRIBED(DebugController);
};

}  // namespace common
