#pragma once

#include <vector>

#include "common/geometry/directional_point.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// Where a car is put back when it comes to grief within a stretch of the track.
class RespawnPoint : public Component {
public:
    DESCRIBED(RespawnPoint);

    /// Those that are switched on, in the order in which they were.
    static const std::vector<Weak<RespawnPoint>>& All();
    /// Empties `All`.
    static void ManualReload();

    DirectionalPoint GetPoint() const;

    Vector2 Range;  ///< The stretch, as distances along the path. It may wrap past the start.

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
};

}  // namespace race
