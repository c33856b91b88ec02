#include "engine/gui/input/tap_guard.h"

#include <algorithm>

#include "engine/core/frame_time.h"
#include "engine/platform/screen.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

/// From finger up to finger down again. Whoever takes longer means it.
constexpr float SlowestSecondTap = 0.6f;

/// Where the last tap was, what has come to lie there is left alone for at least so long, however late it came.
constexpr float ShortestLook = 0.3f;

/// How far apart the two taps can be: a share of the screen's longer side, about as wide as a finger.
constexpr float SecondTapReach = 1.0f / 16;

}  // namespace

bool TapGuard::Takes(Vector2 place, const Weak<SceneObject>& target) const {
    const float age = _changedAt ? Time::UnscaledNow() - *_changedAt : 0;
    if (age >= SlowestSecondTap) return true;
    if (age < _unseenSeconds && (!_changed || (target && target->IsWithin(_changed)))) return false;
    const bool isSecondTap = Time::UnscaledNow() - _touchedAt < SlowestSecondTap;
    if (age >= ShortestLook && !isSecondTap) return true;

    const float longerSide = std::max(Screen::Size().x, Screen::Size().y);
    return target == _tapBefore.Target || Distance(place, _tapBefore.Place) > SecondTapReach * longerSide;
}

bool TapGuard::Accept(Vector2 place, const Weak<SceneObject>& target) {
    const bool isTaken = Takes(place, target);
    if (isTaken) _lastTap = {place, target};
    return isTaken;
}

void TapGuard::EndTouch() {
    _touchedAt = Time::UnscaledNow();
}

void TapGuard::NoteChange(float unseenSeconds, const Weak<SceneObject>& changed) {
    _tapBefore = _lastTap;
    _changedAt.reset();
    _unseenSeconds = unseenSeconds;
    _changed = changed;
}

void TapGuard::NoteNewUse() {
    NoteChange(0);
    _tapBefore.Target = nullptr;
}

void TapGuard::BeginFrame() {
    if (!_changedAt) _changedAt = Time::UnscaledNow();
}

}  // namespace engine
