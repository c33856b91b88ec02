#pragma once

#include "race/items/weapons/projectile.h"
#include "race/loop/game_core.h"

namespace engine {
class Image;
}  // namespace engine

namespace race {

class BazookaFlipAttachment;

/// A bazooka's shell. It flies straight and hugs the road, until it touches something, passes its range or leaves the
/// road. One that is fired in mid-air flies on to the ground.
class BzkRocket : public Projectile, public ICore {
public:
    DESCRIBED(BzkRocket);

    BzkRocket() : Projectile(MultiplayerInteractType::Bazooka, Ability::Identity::Bazooka) {}

    /// Before it is activated.
    void SetDirection(Vector3 dir, float spd);
    void MultiplayerInteract(Weak<BaseCarController> vehicle) override;
    void TickUpdate(float dt) override;
    void WhenTriggerEntered(Weak<Collider> other) override;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void Explode(Vector3 position);
    void CheckRange();
    void MaintainDistanceFromGround();
    void CheckOutRoad(float travelled);

    Weak<BazookaFlipAttachment> flipCarByRocket;
    float desiredDistanceFromGround = 1;
    float maxRange = 150;  ///< From where the launcher is now; the tuning replaces it.

    Vector3 moveDirection;
    float speed = 0;
    float _distanceVariable = 0;  ///< Along the track.
    bool isFly = false;
};

/// Fires one shell at the car's aim point, over three frames. A second shot meanwhile is lost.
class BzkSpawner : public Attachment, public IPositiveAttachment, public IAttackAttachment {
public:
    DESCRIBED(BzkSpawner);

private:
    void WhenEnabled() override;
    void WhenDisabled() override { StopRoutines(); }
    Routine FireBzk();

    Weak<BzkRocket> _rocket;  ///< Unless the item's level has its own.
    float speedBzk = 200;     ///< In m/s, without the bonus of the item's level.
};

/// The HUD's mark of where the player's bazooka points.
class BzkPos : public Component {
public:
    DESCRIBED(BzkPos);

    Weak<BaseCarController> Target() const { return _target; }
    void AddBzkPos();
    void RemoveBzkPos();

private:
    void LateInFrame() override;

    Weak<Image> hitPositionImage;
    Weak<BaseCarController> _target;
    Vector3 fixBazookaPosFake;  ///< On the screen; it gives the mark its height.
};

}  // namespace race
