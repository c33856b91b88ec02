#pragma once

#include "common/loops/game_loop.h"
#include "engine/render/camera.h"
#include "race/camera/motion/spinners.h"
#include "race/layer.h"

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
