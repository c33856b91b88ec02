/*
 * Compares vectors by the distance between them, with the tolerance itself still accepted, and
 * shows the actual vector on failure.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/math/vector.h"

namespace test {

inline testing::AssertionResult Near(engine::Vector3 actual, engine::Vector3 expected, float tolerance = 1e-3f) {
    if (engine::Distance(actual, expected) <= tolerance) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "it is " << actual.x << ", " << actual.y << ", " << actual.z;
}

}  // namespace test
