#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/math/curve.h"
#include "race/basics/car_enums.h"
#include "race/layer.h"

namespace race {

/// How the dial looks in one rev state.
struct RevStateVisual {
    DESCRIBED(RevStateVisual);

    TermKey Message;
    Color Tint = Colors::White;  ///< Of the message and the needle's trail.
    CornerColors NumberGradient;
    Color NumberGlow = Colors::Black;
    Weak<Sprite> GlowRing;  ///< Without one, the ring is hidden.
};

/// Draws the rev gauge: its three zones, the needle and the read-out. It turns clockwise from the left.
class RevDial : public Component {
public:
    DESCRIBED(RevDial);

    static constexpr float TotalRPM = 8;

    /// Each is a range of revs.
    void ShowZones(Vector2 yellow, Vector2 green, Vector2 red) const;
    /// Call it each frame: the needle trembles at rest, and against the limiter at `maxValue`.
    void ShowValue(float value, float maxValue);
    /// Without the message, which tells the player to rev until there is something to say.
    void ShowColors(RevState state) const;
    void ShowState(RevState state) const;

private:
    const RevStateVisual& VisualOf(RevState state) const;
    void ShowZone(Weak<Image> arc, Vector2 range, Weak<Transform> limit) const;
    float Span() const { return _pointerAngleRange.y - _pointerAngleRange.x; }
    float Tremble(float speed);

    Weak<Text> _message;
    Weak<Text> revCount;
    // Each arc fills anticlockwise from the right, and carries its limit at the end of the fill.
    Weak<Image> yellowArc;
    Weak<Image> greenArc;
    Weak<Image> redArc;
    Weak<Transform> greenDynamicLimitUI;
    Weak<Transform> redDynamicLimitUI;
    Weak<Transform> _pointerRoot;
    Weak<Image> _pointerTrail;
    Weak<Image> revGlowOutSideImage;
    Vector2 _pointerAngleRange{4, 176};  ///< Degrees from the left, at no revs and at `TotalRPM`.
    Curve pointerShakingAnimCurve;       ///< Degrees; it repeats.
    RevStateVisual _normal;
    RevStateVisual _perfect;
    RevStateVisual _over;

    float revCurveTimer = 0;
};

}  // namespace race
