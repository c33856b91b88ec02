#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/core/event.h"
#include "engine/core/log.h"
#include "engine/scene/scene_object.h"
#include "engine/tasks/wait.h"

namespace engine {

class Collider;
struct Collision;

/// A behaviour on a scene object. It runs while it is enabled and its object is active in the hierarchy. Whatever a
/// callback throws is logged and the frame goes on; any callback may disable, deactivate or destroy anything.
class Component : public SceneMember {
public:
    DESCRIBED(Component);

    const std::string& Name() const override;
    void SetName(std::string name) override { GetObject()->SetName(std::move(name)); }

    void SetEnabled(bool enabled);
    bool IsEnabled() const { return _enabled; }
    bool IsActiveAndEnabled() const { return _enabled && IsObjectActive(); }

    /// Runs the routine to its first wait. It ends silently when the object is deactivated or destroyed, but survives
    /// the disabling of this component. On an inactive object nothing starts.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines() { _routines.StopAll(); }

    /// Cancelled once this component has been destroyed.
    CancellationToken DestructionToken() const { return CancellationToken::OnDestructionOf(*this); }

    // The physics world calls these, on the collider's object and on its body's, also for a disabled component.
    virtual void WhenTriggerEntered(Weak<Collider> /*other*/) {}
    virtual void WhileInTrigger(Weak<Collider> /*other*/) {}
    virtual void WhenTriggerExited(Weak<Collider> /*other*/) {}
    virtual void WhenCollisionEntered(const Collision&) {}
    virtual void WhileColliding(const Collision&) {}
    virtual void WhenCollisionExited(const Collision&) {}

protected:
    /// Once, at the object's first activation, also for a disabled component. Described fields are filled by then.
    virtual void WhenCreated() {}
    virtual void WhenEnabled() {}
    /// Once, just before the first frame callback.
    virtual void WhenStarted() {}
    /// When a deactivation is the cause, the object already reads inactive.
    virtual void WhenDisabled() {}
    /// After `WhenDisabled`, and only if `WhenCreated` has run. Handles to the object are still true.
    virtual void WhenDestroyed() {}

    // These reach the components of active objects.
    virtual void WhenPaused(bool /*paused*/) {}
    virtual void WhenFocused(bool /*focused*/) {}
    virtual void WhenQuit() {}

    /// This object or one above it has got another parent.
    virtual void WhenReparented() {}
    /// A child has come, gone, changed places or been switched on or off.
    virtual void WhenChildrenChanged() {}
    virtual void WhenLayerChanged() {}

private:
    friend class Engine;
    friend class FrameCallbacks;
    friend class SceneObject;

    // Override these like the others. They are private because the versions here take the component off the frame's
    // list, which is how one without a per-frame callback comes to cost nothing; so an override must not call them.
    virtual void EachPhysicsStep();
    virtual void EachFrame();
    virtual void LateInFrame();

    bool IsObjectActive() const;
    /// Runs whichever of the creation, enabling and disabling callbacks the flags now call for.
    void Synchronise();
    void SayGoodbye();
    void End();
    void TearDown() override;

    template <class Callback>
    void Call(std::string_view callbackName, Callback callback) {
        try {
            callback();
        } catch (...) {
            LogFailure(callbackName);
        }
    }
    void LogFailure(std::string_view callbackName) const;

    static constexpr int NotListed = -1;
    static constexpr int NeverListed = -2;

    std::array<int, 3> _listPlaces{NotListed, NotListed, NotListed};  ///< By `FrameCallback`.
    bool _enabled = true;
    bool _created = false;
    bool _started = false;
    bool _running = false;
    bool _dying = false;
    RoutineHost _routines;
};

template <class Callback>
void SceneObject::Tell(std::string_view callbackName, Callback callback) {
    for (std::size_t index = 0; index < _components.size() && IsAlive(); ++index) {
        Component& component = *_components[index];
        if (component._created) component.Call(callbackName, [&] { callback(component); });
        if (!component.IsAlive()) --index;  // It destroyed itself, and the next has moved into its place.
    }
}

}  // namespace engine
