#pragma once

#include <memory>

#include "engine/core/asset.h"

namespace engine {

struct Samples;

/// A recorded sound: a WAV file, or a recipe of a `.sounds.yaml` file.
class AudioClip : public Asset {
public:
    DESCRIBED(AudioClip);

    explicit AudioClip(Samples samples);

    /// In seconds, at pitch 1.
    float Length() const;
    const std::shared_ptr<const Samples>& GetSamples() const { return _samples; }

private:
    std::shared_ptr<const Samples> _samples;
};

}  // namespace engine
