#pragma once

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

private:
    std::string _name;
};

}  // namespace engine
