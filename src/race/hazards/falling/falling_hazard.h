#pragma once

#include <optional>
#include <vector>

#include "common/geometry/directional_point.h"
#include "engine/audio/audio_source.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/renderer.h"
#include "race/hazards/trigger_point.h"

namespace race {

/// Hangs over the road. The car that fires its trigger point puts its warning up, and makes it drop by coming close.
class FallingHazard : public Component {
public:
    DESCRIBED(FallingHazard);

    bool IsOnGround() const { return onGround; }
    void WhenCollisionEntered(const Collision& collision) override;

protected:
    void WhenCreated() override;
    /// Looks for the road below, and says what it has found.
    void GetGroundPoint();
    void PlayOnce(Weak<AudioClip> clip) const;
    /// Keeps the body where it has landed.
    void Pin(bool isKinematic) const;

    virtual void WhenArmed() {}
    virtual void WhenDropped() = 0;
    virtual void WhenLanded() = 0;

    float fallingForce = 0;  ///< The speed with which it starts down.
    float rayDistance = 30;
    float _landingDistance = 0.2f;
    Weak<Rigidbody> rigidbody;
    Weak<SceneObject> noticeBoard;
    Weak<AudioSource> audioSource;
    std::optional<Vector3> groundPos;
    DirectionalPoint projecter;  ///< The centre line beside the board.

private:
    void EachFrame() override;
    void OnDisplayObstacle();
    void OnInteract(bool isInteracted, Vector3 position, Weak<Transform> car);
    void OnHideObstacle();
    void Drop();
    void Land();

    int lapActive = 0;
    int lapDisable = 0;
    float distanceToAction = 0;
    Weak<TriggerPoint> triggerPoint;
    std::vector<Weak<Renderer>> meshRenderers;  ///< These and the next are switched on when its lap comes.
    std::vector<Weak<Collider>> colliders;

    Weak<Transform> targetTrans;
    float right = 0;  ///< Of the board, from the centre line.
    bool isFalling = false;
    bool onGround = false;
};

}  // namespace race
