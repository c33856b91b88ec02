#pragma once

#include <string>

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

/// A component that its owner wakes, ticks and puts to sleep.
class SubBehaviour : public Component {
public:
    DESCRIBED(SubBehaviour);

    virtual void WakeUp() {}
    virtual void Tick() {}
    virtual void Sleep() {}

protected:
    SubBehaviour() = default;
};

/// A plain part of a `PolyBehaviour`.
class ChildBehaviour {
public:
    DESCRIBED(ChildBehaviour);

    virtual ~ChildBehaviour() = default;

    bool IsEnabled() const { return _enable; }
    /// Calls `OnEnable` or `OnDisable`, even when nothing changes.
    void SetEnabled(bool enable);

    virtual void OnEnable() {}
    virtual void Tick() {}
    virtual void OnDisable() {}

    std::string name;

private:
    bool _enable = false;
};

class Logger : public ChildBehaviour {
public:
    DESCRIBED(Logger);

    void OnEnable() override { Log::Info("enable"); }
    void OnDisable() override { Log::Info("disable"); }
};

class Counter : public ChildBehaviour {
public:
    DESCRIBED(Counter);

    void OnEnable() override { Timer = 0; }
    void Tick() override;

    float Timer = 0;  ///< Scaled seconds since it was switched on.
};

}  // namespace common
