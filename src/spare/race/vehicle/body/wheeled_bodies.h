#pragma once

#include "race/vehicle/body/virtual_wheel.h"

namespace race {

/// A body on wheels that integrates by itself, and ticks every `IVirtualPhysic` below it.
class WheeledBody : public VirtualBody {
public:
    DESCRIBED(WheeledBody);

    const std::vector<Weak<VirtualWheel>>& Wheels() const { return _wheels; }

    bool OnGround = false;

protected:
    void WhenCreated() override { _childPhysic = FindAllInChildren<IVirtualPhysic>(); }
    void TickChildren(float deltaTime);

private:
    std::vector<Weak<VirtualWheel>> _wheels;
    std::vector<Weak<IVirtualPhysic>> _childPhysic;
};

/// Limits each force, and has its drags along its own axes.
class VehicleBody : public WheeledBody {
public:
    DESCRIBED(VehicleBody);

    float SidewaysDrag() const { return _sidewaysDrag; }
    void TickUpdate(float deltaTime) override;

private:
    void UpdateVelocity(float deltaTime) override;

    float _sidewaysDrag = 100;
    float _maxForce = 20;
};

/// Moves by the velocities of the tick before, and has its drag in the ground plane.
class VirtualCarBody : public WheeledBody {
public:
    DESCRIBED(VirtualCarBody);

    void TickUpdate(float deltaTime) override;

    float DriftDrag = 100;

private:
    void UpdateVelocity(float deltaTime) override;
};

}  // namespace race
