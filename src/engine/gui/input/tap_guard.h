#pragma once

#include <optional>

#include "engine/core/weak.h"
#include "engine/math/vector.h"

namespace engine {

class SceneObject;

/// Tells a tap that the player means from one that something has opened or closed under: the second one of a double
/// tap, or one that was on its way already.
class TapGuard {
public:
    /// Whether a tap there counts.
    bool Takes(Vector2 place, const Weak<SceneObject>& target) const;
    /// The same for one that has begun.
    bool Accept(Vector2 place, const Weak<SceneObject>& target);
    /// A finger has left, whether its tap counted or not.
    void EndTouch();

    /// See `PointerRouter::IgnoreSecondTap`.
    void NoteChange(float unseenSeconds, const Weak<SceneObject>& changed = nullptr);
    /// See `PointerRouter::IgnoreSecondTapThere`.
    void NoteNewUse();
    void BeginFrame();

private:
    struct Tap {
        Vector2 Place;
        Weak<SceneObject> Target;
    };

    Tap _lastTap;
    Tap _tapBefore;  ///< The last one before the change.
    /// Absent until the frame that shows the change is over, however long that takes. At first, long ago.
    std::optional<float> _changedAt = -1.0f;
    float _touchedAt = -1;  ///< When the last finger left.
    float _unseenSeconds = 0;
    Weak<SceneObject> _changed;  ///< Where nothing counts in those seconds; everywhere if it is empty.
};

}  // namespace engine
