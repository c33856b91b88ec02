#pragma once

#include "data/records/record.h"

namespace data {

/// What an A/B test has assigned.
struct ABConfig {
    DESCRIBED(ABConfig);

    int CamViewIndex{};  ///< The race camera.
};

}  // namespace data
