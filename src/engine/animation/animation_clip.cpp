/*
 * Reads the events of a clip, turns positions into times and calls the methods that events name.
 * Positions count in clip lengths, so both TimeAt and RaiseEvents rest on Length, which is never
 * zero. A due event goes to each component that has the method, with its argument loaded anew for
 * that component.
 */
#include "engine/animation/animation_clip.h"

#include <algorithm>
#include <cmath>

#include "engine/content/load_value.h"
#include "engine/core/describe.h"
#include "engine/scene/component.h"

namespace engine {

DESCRIBE(AnimationClip, FIELD(_length), FIELD(_loop), FIELD(_tracks), FIELD(_events), FIELD(_travel));

namespace {

void CallForEvent(Component& component, const MethodInfo& method, const Node& argument) {
    if (method.Parameters.size() > 1) argument.Fail("a clip's event passes one argument at most");

    std::shared_ptr<void> value;
    if (!method.Parameters.empty()) {
        value = method.Parameters[0]->Create();
        LoadValue(argument, *method.Parameters[0], value.get(), {.Owner = component.GetObject()});
    }
    const void* const address = value.get();
    method.Invoke(component, &address);
}

void RaiseClipEvent(SceneObject& object, const ClipEvent& event) {
    bool isHeard = false;
    object.Tell("Clip event", [&](Component& component) {
        const MethodInfo* const method = component.Class().FindMethod(event.Method);
        if (!method) return;

        isHeard = true;
        CallForEvent(component, *method, event.Argument);
    });
    if (!isHeard) Log::Error("No component of {} has the method {} that a clip calls", object.Path(), event.Method);
}

}  // namespace

void ReadContent(const Node& node, ClipEvent& event) {
    const Node* const argument = node.Find("with");
    // Catches stray keys by count: with 'at', 'call' and a misspelt 'with' there are three members
    // where two are allowed.
    if (node.Members().size() > (argument ? 3U : 2U)) node.Fail("an event has only 'at', 'call' and 'with'");
    event = {node.At("at").Float(), node.At("call").Text(),
             argument ? *argument : Node(Node::Kind::Null, node.Where())};
}

float AnimationClip::Length() const {
    if (_length > 0) return _length;

    float length = 0;
    // Needs at least one key in each track, with the latest one last.
    for (const ClipTrack& track : Tracks()) length = std::max(length, track.Keys.back().Time);
    for (const ClipEvent& event : _events) length = std::max(length, event.Time);
    return length > 0 ? length : 1;
}

float AnimationClip::TimeAt(double position) const {
    // For a length of 4 seconds, position 2.25 gives 1 second when looping and 4 when not.
    return static_cast<float>(_loop ? position - std::floor(position) : std::clamp(position, 0.0, 1.0)) * Length();
}

void AnimationClip::RaiseEvents(Weak<SceneObject> object, double from, double to) const {
    for (const ClipEvent& event : _events) {
        const double first = event.Time / Length();
        // Finds the first repeat at or after `from`: an event at 0.25 with `from` 3.1 gives 3.25.
        // However many loops the step spans, an event is raised once at most.
        const double next = _loop ? first + std::max(std::ceil(from - first), 0.0) : first;
        const bool isDue = !_loop && first >= 1 ? from < 1 && to >= 1 : from <= next && next < to;
        if (isDue && object) RaiseClipEvent(*object, event);
    }
}

}  // namespace engine
