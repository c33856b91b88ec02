#pragma once

#include "data/records/record.h"
#include "data/records/values/vectors.h"

namespace data {

/// A car's four stats. It also holds a level's bonus, an owned car's rolls, or a remote override.
struct CarBaseIndex {
    DESCRIBED(CarBaseIndex);

    float Speed{};
    float Acceleration{};
    float Nitro{};
    float Durable{};

    Shared<CarBaseIndex> Clone() const { return New<CarBaseIndex>(*this); }
    CarBaseIndex operator+(const CarBaseIndex& other) const;
};

/// The ranges, from x to y, in which the maximum stats of one quality are rolled.
struct BaseCarMaxIndex {
    DESCRIBED(BaseCarMaxIndex);

    Vector2D Speed{};
    Vector2D Acceleration{};
    Vector2D Durable{};
    Vector2D Nitro{};
};

}  // namespace data
