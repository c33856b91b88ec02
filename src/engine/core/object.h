#pragma once

#include <memory>
#include <string>
#include <utility>

#include "engine/core/described.h"
#include "engine/core/tracked.h"
#include "engine/core/weak.h"

namespace engine {

/// Whatever the engine owns and content can refer to: a scene object, a component or an asset. Game code holds it by a
/// `Weak` handle. Its memory outlives its destruction until the end of the frame, and for as long as one of its tasks
/// waits, so code that is running on it never has the ground taken away.
class Object : public Tracked {
public:
    DESCRIBED(Object);

    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    /// A component has the name of its scene object.
    virtual const std::string& Name() const { return _name; }
    virtual void SetName(std::string name) { _name = std::move(name); }

    /// The description of the object's own class. Throws when that class has none.
    const ClassInfo& Class() const;

protected:
    /// For `TearDown`: takes over the owner's reference and keeps the memory until the frame ends.
    static void Bury(std::shared_ptr<Object> object);

private:
    friend void DestroyNow(Weak<Object> object);

    /// Says goodbye, ends the identity and has the owner let go.
    virtual void TearDown() = 0;

    std::string _name;
};

/// Destroys an object at the end of this frame, or of the first frame after a delay in scaled seconds. A scene object
/// takes its components and children with it. An absent object is ignored.
void Destroy(Weak<Object> object, float delaySeconds = 0);

/// Destroys an object inside the call.
void DestroyNow(Weak<Object> object);

/// For the engine, when a frame ends: carries out `Destroy`, and frees what has been destroyed.
void FinishDestruction();

}  // namespace engine
