#include "spare/race/items/field/oil_drop.h"

#include "common/components/game_layers.h"
#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/physics/collision.h"

namespace race {

DESCRIBE(OilDrop, FIELD(_trapCollider), FIELD(_trapRig), FIELD(_oilPuddle));

void OilDrop::SetTrapActive(bool isActive) {
    _trapCollider->SetEnabled(isActive);
    _trapRig->UseGravity = isActive;
    GetObject()->SetActive(isActive);
}

void OilDrop::WhenCollisionEntered(const Collision& collision) {
    const int layer = collision.Other->GetObject()->Layer();
    if (!IsActiveAndEnabled() || (layer != GameLayers::Road && layer != GameLayers::OutOfBounds)) return;

    const auto contact = collision.Contacts.front();
    SetTrapActive(false);
    if (layer != GameLayers::Road) return;

    const auto slick = Pool::GetFromPool(_oilPuddle);
    slick->GetTransform()->SetPositionAndRotation(contact.Point, FromToRotation(Vectors::Up, contact.Normal));
    slick->Deploy(_myCar);
}

}  // namespace race
