#include "race/items/field/field_hazard.h"

#include "common/components/updater.h"
#include "common/pools/pool.h"
#include "common/time/delays.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/physics/collider.h"
#include "engine/scene/transform.h"
#include "race/items/item_hits.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(FieldHazard, FIELD(_collider), FIELD(_hitAttachment));

void FieldHazard::Deploy(Weak<BaseCarController> owner) {
    SetOwner(owner);
    GetObject()->SetActive(true);
}

void FieldHazard::SetOwner(Weak<BaseCarController> owner) {
    _owner = owner;
    _excludeCars.assign(1, owner);
    if (owner) owner->AddMultiplayInteractItem(_type, this);
}

void FieldHazard::Interact(Weak<BaseCarController> vehicle) {
    if (!IsExcluded(vehicle)) HitOrReport(*this, vehicle, _owner, _type);
}

void FieldHazard::MultiplayerInteract(Weak<BaseCarController> vehicle) {
    _excludeCars.push_back(vehicle);
    _hitAttachment->AttachInstance(vehicle, _owner);
    if (_owner && _notice) ((*_owner).*_notice).Raise(vehicle);
}

void FieldHazard::WhenCreated() {
    _localScale = GetTransform()->LocalScale();
}

void FieldHazard::WhenEnabled() {
    JoinLoop();
    _timer = 0;
    GetTransform()->SetLocalScale(_localScale);
    Begin();
}

void FieldHazard::WhenDisabled() {
    Tweens::Kill(GetTransform());
    if (_owner && GameStatic::Network() == GameMode::PvP) StayListed();
    if (Pool::IsReleasedPool(Weak(this))) Pool::ReturnToPool(Weak(this));
}

void FieldHazard::StayListed() {
    constexpr float seconds = 1;
    Helper::Delay(Updater::Instance(), seconds, [hazard = Weak(this), owner = _owner, type = _type] {
        const bool isOutAgain = hazard && hazard->GetObject()->IsActiveSelf() && hazard->_owner == owner;
        if (owner && !isOutAgain) owner->RemoveMultiplayInteractItem(type, hazard);
    });
}

float DropDistance(const BaseCarController& car, Vector3 position, float lead) {
    return car.DistanceOnPath() - Distance(car.GetTransform()->Position(), position) + lead;
}

}  // namespace race
