#pragma once

#include <span>

#include "race/vehicle/body/springs.h"

namespace race {

/// A part of a body that the body ticks.
class IVirtualPhysic {
public:
    virtual void Tick(float deltaTime) = 0;

protected:
    ~IVirtualPhysic() = default;
};

/// The place from which one spring holds the body up. It is not the wheel that is drawn.
class VirtualWheel : public Component, public IVirtualPhysic {
public:
    DESCRIBED(VirtualWheel);

    static bool AnyOnGround(std::span<const Weak<VirtualWheel>> wheels);

    bool OnGround() const { return Spring->OnGround; }
    void Tick(float deltaTime) override { Spring->Tick(deltaTime); }

    Weak<BaseSpring> Spring;  ///< The copy that belongs to this wheel.

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenDestroyed() override { Destroy(Spring); }

    Weak<BaseSpring> _spring;  ///< The one to copy. Without it the wheel gets a `NonRaycastSpring`.
    Weak<BaseCarController> _controller;
};

}  // namespace race
