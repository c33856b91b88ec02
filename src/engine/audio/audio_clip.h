#pragma once

#include <memory>

#include "engine/core/asset.h"

namespace engine {

struct Recording;
struct Samples;

/// A recorded sound: a WAV or Ogg Vorbis file, or a recipe of a `.sounds.yaml` file.
class AudioClip : public Asset {
public:
    DESCRIBED(AudioClip);

    explicit AudioClip(Samples samples);
    explicit AudioClip(Recording recording);

    /// In seconds, at pitch 1.
    float Length() const;
    const std::shared_ptr<const Recording>& GetRecording() const { return _recording; }

private:
    std::shared_ptr<const Recording> _recording;
};

}  // namespace engine
