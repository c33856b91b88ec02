#pragma once

#include <algorithm>

#include "common/layer.h"
#include "engine/math/random.h"

namespace common {

/// For whoever asks a server again and again: each pause is longer than the one before, up to a limit, and no two games
/// that began together stay in step.
class GrowingPause {
public:
    /// In seconds.
    GrowingPause(float first, float longest) : _pause(first), _longest(longest) {}

    float Next() {
        constexpr float ShortestShare = 0.3f;
        const float pause = _pause * Random::Range(ShortestShare, 1.0f);
        _pause = std::min(2 * _pause, _longest);
        return pause;
    }

private:
    float _pause;
    float _longest;
};

}  // namespace common
