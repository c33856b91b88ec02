#pragma once

#include "engine/audio/wav.h"
#include "pipeline/layer.h"

namespace pipeline {

/// As an Ogg Vorbis file, which takes about a tenth of the room. The same samples always give the same bytes.
Bytes EncodeVorbis(const Samples& samples);

}  // namespace pipeline
