#pragma once

#include <vector>

#include "engine/effects/effect_renderer.h"
#include "engine/math/curve.h"
#include "engine/math/gradient.h"

namespace engine {

/// What trails and lines share: a band through points. Its curves and its texture's u run from 0 at its start to 1.
class RibbonRenderer : public EffectRenderer {
public:
    DESCRIBED(RibbonRenderer);

    Bounds WorldBounds() const override;

    float Width = 1;   ///< In world units, whatever the object's scale.
    Curve WidthAlong;  ///< Multiplies the width.
    Gradient Tint;
    bool Flat = false;  ///< It lies across its object's up axis, as a skid mark does, and does not face the camera.

protected:
    struct Knot {
        Vector3 Position;
        Vector3 Up;
        float Along = 0;
        bool IsJoined = true;  ///< To the knot before it.
    };

    RibbonRenderer() : EffectRenderer("fx/ribbon") {}

    /// Fills an empty list, in world space.
    virtual void ListKnots(std::vector<Knot>& knots) const = 0;

private:
    void Build(DrawList& list, const DrawState& state, const View& view) override;
    const std::vector<Knot>& Knots() const;

    mutable std::vector<Knot> _knots;  ///< Kept for its memory only.
};

}  // namespace engine
