/*
 * Drives a component's life from a few flags. Synchronise compares them with the object's state
 * and runs the creation, enabling and disabling callbacks that are due, joining or leaving the
 * frame lists on the way. TearDown removes a single component: SayGoodbye runs the last callbacks
 * while handles still hold, and End then takes away its identity.
 */
#include "engine/scene/component.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/frame_callbacks.h"

namespace engine {

DESCRIBE(Component, FIELD(_enabled), METHOD(SetEnabled));

const std::string& Component::Name() const {
    return GetObject() ? GetObject()->Name() : Object::Name();
}

void Component::SetEnabled(bool enabled) {
    _enabled = enabled;
    // Before creation only the flag changes, and the first Synchronise reads it.
    if (_created) Synchronise();
}

RoutineHandle Component::StartRoutine(Routine routine) {
    return IsObjectActive() && !_dying ? _routines.Start(std::move(routine)) : RoutineHandle();
}

bool Component::IsObjectActive() const {
    return IsAlive() && GetObject() && GetObject()->IsActiveInHierarchy();
}

void Component::Synchronise() {
    if (!IsObjectActive()) {
        StopRoutines();
    } else if (!_created && !_dying) {
        // Set before the callback, so that a nested Synchronise can't create it twice.
        _created = true;
        Call("WhenCreated", [this] { WhenCreated(); });
    }

    const bool shouldRun = IsActiveAndEnabled() && !_dying;
    // Storing the new state first lets a callback switch the component again, and a repeated call
    // finds nothing to do.
    if (std::exchange(_running, shouldRun) == shouldRun) return;

    if (shouldRun) {
        Global<FrameCallbacks>().Join(*this);
        Call("WhenEnabled", [this] { WhenEnabled(); });
    } else {
        Global<FrameCallbacks>().Leave(*this);
        Call("WhenDisabled", [this] { WhenDisabled(); });
    }
}

void Component::SayGoodbye() {
    // From here on the flag bars creation, new routines and running, so Synchronise can only
    // disable.
    if (std::exchange(_dying, true)) return;

    Synchronise();
    StopRoutines();
    if (_created) Call("WhenDestroyed", [this] { WhenDestroyed(); });
}

void Component::End() {
    Object::SetName(Name());  // A task that outlives it names it in its messages.
    if (std::exchange(_running, false)) Global<FrameCallbacks>().Leave(*this);
    EndIdentity();
    StopRoutines();
}

void Component::TearDown() {
    if (_dying) return;

    auto& components = GetObject()->_components;
    if (components.front().get() == this) throw InvalidOperationError("A transform goes only with its object");

    SayGoodbye();
    if (!IsAlive()) return;  // A callback has destroyed the whole object.

    End();
    // Looked up only now, as the callbacks may have added or removed components.
    const auto place = std::ranges::find(components, this, &std::shared_ptr<Component>::get);
    Bury(std::move(*place));
    components.erase(place);
}

void Component::EachPhysicsStep() {
    // Reached when there is no override, so the component drops off this list after one call.
    Global<FrameCallbacks>().LeaveForGood(*this, FrameCallback::PhysicsStep);
}

void Component::EachFrame() {
    Global<FrameCallbacks>().LeaveForGood(*this, FrameCallback::Frame);
}

void Component::LateInFrame() {
    Global<FrameCallbacks>().LeaveForGood(*this, FrameCallback::Late);
}

void Component::LogFailure(std::string_view callbackName) const {
    const std::string where = GetObject() ? GetObject()->Path() : Name();
    Log::Exception(fmt::format("{}::{} on '{}'", TypeName(typeid(*this)), callbackName, where));
}

}  // namespace engine
