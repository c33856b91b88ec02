#pragma once

#include "common/time/pace.h"
#include "data/layer.h"

namespace data {

/// How often one player may speak to the others. What comes sooner reaches nobody, so a device leaves a margin in
/// seconds: messages can arrive closer together than they were sent.
inline Pace SpeechPace(double margin = 0) {
    return {5, 5 + margin};
}

}  // namespace data
