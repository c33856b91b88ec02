#pragma once

#include "engine/effects/ribbon_renderer.h"

namespace engine {

/// A band that starts at its object and runs back over the way it came. Disabling it clears it.
class TrailRenderer : public RibbonRenderer {
public:
    DESCRIBED(TrailRenderer);

    /// Call it after moving the object by a jump, or the trail will span the jump.
    void Clear() { _marks.clear(); }
    int PointCount() const { return static_cast<int>(_marks.size()); }

    float Lifetime = 1;        ///< Seconds of game time. A change applies to what has already been laid.
    float MinDistance = 0.5f;  ///< Between points.
    bool Emitting = true;      ///< While false it leaves a gap.

private:
    struct Mark {
        Vector3 Position;
        Vector3 Up;
        float Age = 0;
        bool StartsStroke = false;
    };

    void WhenEnabled() override;
    void WhenDisabled() override;
    bool Step() override;
    void ListKnots(std::vector<Knot>& knots) const override;

    void DropExpired();
    void Extend();

    std::vector<Mark> _marks;  ///< Oldest first. While it emits, the last one moves with the object.
    bool _wasEmitting = false;
};

}  // namespace engine
