#pragma once

#include <functional>

#include "engine/audio/wav.h"

namespace engine {

/// What a playback needs of a clip. The samples stay where they are stored until a device plays them.
struct Recording {
    float Seconds = 0;
    std::function<Samples()> Read;
};

}  // namespace engine
