#pragma once

#include "common/components/movers.h"
#include "common/components/singleton.h"
#include "race/layer.h"

// Speeds are in degrees a second of game time.

namespace race {

void SpinForOneFrame(Transform& transform, Vector3 speed, MoveSpace space);

class WindmillRotate : public Component {
public:
    DESCRIBED(WindmillRotate);

    enum class Direction { Clockwise, CounterClockwise };

    Weak<Transform> Target;
    MoveSpace Space = MoveSpace::World;
    Vector3 RotateSpeed;  ///< Reversed when it turns clockwise.

private:
    void EachFrame() override;

    Direction _direction = Direction::Clockwise;
};
DESCRIBED_ENUM(WindmillRotate::Direction);

/// Spins the pivot of the camera that circles the car.
class FinishRotateCamera : public SingleInstance<FinishRotateCamera> {
public:
    DESCRIBED(FinishRotateCamera);

    void SetRotateSpeed(int value) { _speed = value; }

    MoveSpace Space = MoveSpace::World;

private:
    void WhenCreated() override { Current() = this; }
    void WhenDisabled() override { Current() = nullptr; }
    void EachFrame() override;

    int _speed = 0;
};

}  // namespace race
