#pragma once

#include "common/components/movers.h"
#include "common/components/singleton.h"
#include "common/loops/game_loop.h"
#include "race/layer.h"

// Speeds are in degrees a second of game time.

namespace engine {
class Camera;
}

namespace race {

/// Spins a transform, by default its own, about that transform's axes.
class Rotate : public Component {
public:
    DESCRIBED(Rotate);

private:
    void EachFrame() override;

    Weak<Transform> _transform;
    Vector3 _rotateSpeed;
};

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

/// Turns its object's forward axis to the main camera in every second frame.
class Billboard : public Component, public INode {
public:
    DESCRIBED(Billboard);

    void Process(float dt) override;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    bool _useWithShader = false;  ///< The material turns it, so the object is kept unturned.
    Weak<Camera> _camera;
};

}  // namespace race
