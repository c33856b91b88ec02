#pragma once

#include "race/layer.h"

namespace race {

/// A component that drives an obstacle along the path.
class ITravellingObstacle {
public:
    /// Metres along the path.
    virtual float TravelDistance() const = 0;

protected:
    ~ITravellingObstacle() = default;
};

}  // namespace race
