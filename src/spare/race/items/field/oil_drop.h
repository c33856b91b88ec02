#pragma once

#include "engine/physics/collider.h"
#include "engine/physics/collision.h"
#include "race/items/field/oil_slick.h"

namespace race {

/// A thrown canister that becomes a slick where it meets the road.
class OilDrop : public Component {
public:
    DESCRIBED(OilDrop);

    void SetCarController(Weak<BaseCarController> myCar) { _myCar = myCar; }
    void SetTrapActive(bool isActive);
    void WhenCollisionEntered(const Collision& collision) override;

private:
    Weak<Collider> _trapCollider;
    Weak<Rigidbody> _trapRig;
    Weak<OilPuddle> _oilPuddle;
    Weak<BaseCarController> _myCar;
};

}  // namespace race
