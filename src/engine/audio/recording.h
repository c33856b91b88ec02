#pragma once

#include <functional>

#include "engine/audio/vorbis_stream.h"

namespace engine {

/// What a playback needs of a clip. The samples stay where they are stored until a device plays them.
struct Recording {
    float Seconds = 0;
    std::function<Samples()> Read;
    std::function<std::shared_ptr<VorbisStream>()> Stream;  ///< Music has this in place of `Read`.
};

}  // namespace engine
