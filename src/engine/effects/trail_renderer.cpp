/*
 * Records the object's path as marks that age each step, and lists them newest first for the
 * ribbon to draw. A step ages the marks, extends the head, then trims the tail.
 */
#include "engine/effects/trail_renderer.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(TrailRenderer, FIELD(Lifetime), FIELD(MinDistance), FIELD(Emitting), METHOD(Clear));

void TrailRenderer::WhenEnabled() {
    constexpr int UsualPoints = 160;
    _marks.reserve(UsualPoints);
    Renderer::WhenEnabled();
    Wake();
}

void TrailRenderer::WhenDisabled() {
    Renderer::WhenDisabled();
    Clear();
}

bool TrailRenderer::Step() {
    for (Mark& mark : _marks) mark.Age += Time::Delta();
    if (Emitting) Extend();
    // Updated after `Extend`, which needs the value of the step before to know whether a new
    // stroke begins.
    _wasEmitting = Emitting;
    DropExpired();
    return true;
}

void TrailRenderer::Extend() {
    const Transform& pose = *GetTransform();
    Mark here{.Position = pose.Position(), .Up = pose.Up(), .StartsStroke = _marks.empty() || !_wasEmitting};
    if (!here.StartsStroke) {
        const Mark& head = _marks.back();
        if (Approximately(head.Position, here.Position)) return;

        // The head is provisional until it is `MinDistance` from the mark before it. At 0.5, with
        // marks at 0 and 0.3 and the object at 0.4, the one at 0.3 gives way to 0.4.
        const bool isHeadSettled = head.StartsStroke || _marks.size() < 2 ||
                                   Distance(_marks[_marks.size() - 2].Position, head.Position) >= MinDistance;
        if (!isHeadSettled) _marks.pop_back();
    }
    _marks.push_back(here);
}

void TrailRenderer::DropExpired() {
    auto oldest = std::ranges::find_if(_marks, [&](const Mark& mark) { return mark.Age <= Lifetime; });
    if (oldest != _marks.begin() && oldest != _marks.end() && !oldest->StartsStroke) {
        // The tail slides to where the trail is exactly its lifetime old, so that it does not shorten in jerks.
        const Mark& next = *oldest;
        // Stepping back keeps the expired mark from being erased. With a lifetime of 1 and ages of
        // 1.2 and 0.8, it moves halfway to the next.
        Mark& tail = *--oldest;
        tail.Position = Lerp(tail.Position, next.Position, Math::InverseLerp(tail.Age, next.Age, Lifetime));
        tail.Age = Lifetime;
    }
    _marks.erase(_marks.begin(), oldest);
}

void TrailRenderer::ListKnots(std::vector<Knot>& knots) const {
    knots.reserve(_marks.capacity());
    bool isJoined = false;
    for (auto mark = _marks.rbegin(); mark != _marks.rend(); ++mark) {
        knots.push_back({mark->Position, mark->Up, Math::InverseLerp(0, Lifetime, mark->Age), isJoined});
        // The list runs backwards, so a mark that starts a stroke parts from the knot listed after
        // it.
        isJoined = !mark->StartsStroke;
    }
}

}  // namespace engine
