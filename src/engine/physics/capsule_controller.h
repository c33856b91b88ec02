#pragma once

#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"

namespace engine {

/// Walks an upright figure through the world's colliders. It slides along walls, climbs steps, and falls to the ground
/// below; over no ground at all it stays at its height. It is no body: nothing pushes it, and it pushes nothing.
class CapsuleController : public Component {
public:
    DESCRIBED(CapsuleController);

    /// Walks by an offset in the world, of which only the part along the ground counts. Call it once in a frame, also
    /// while the figure stands still.
    void Move(Vector3 offset);
    /// How the last `Move` really went, in metres a second; zero when no frame has moved it since.
    Vector3 Velocity() const;
    bool IsGrounded() const { return _isGrounded; }

    // Its object is at the feet. Lengths are metres in the world.
    float Radius = 0.3f;
    float Height = 1.8f;
    float StepHeight = 0.35f;  ///< What is lower is walked over.
    LayerMask Obstacles = ~LayerMask::Of({Layers::IgnoreRaycast});

private:
    void PushOutOfWalls(Vector3& feet) const;
    void FollowGround(Vector3& feet);

    Vector3 _velocity;
    float _fallSpeed = 0;
    bool _isGrounded = false;
    int _lastMove = -1;  ///< The frame of the last `Move`.
};

}  // namespace engine
