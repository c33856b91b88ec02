#include "race/items/field/oil_slick.h"

#include "common/events/static_event_broker.h"
#include "common/pools/pool.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/transform.h"
#include "race/blackboard/game_world.h"
#include "race/items/hits/field_hits.h"
#include "race/track/road_below.h"

namespace race {

DESCRIBE(OilPuddle, FIELD(_duration));
DESCRIBE(OilSpawner, FIELD(_oilPuddle));

void OilPuddle::Interact(Weak<BaseCarController> vehicle) {
    if (!vehicle->FindAttachment<OilSkid>()) FieldHazard::Interact(vehicle);
}

void OilPuddle::Vacuum(Weak<Transform>) {
    constexpr float shrinkSeconds = 0.5f;
    _collider->SetEnabled(false);
    Tweens::Scale(GetTransform(), 0.0f, shrinkSeconds).OnComplete(Bind(this, [this] { Remove(); }));
}

void OilPuddle::WhenCreated() {
    FieldHazard::WhenCreated();
    if (const auto sphere = _collider.As<SphereCollider>()) _radiusOriginal = sphere->Radius();
}

void OilPuddle::Begin() {
    const auto tuning = _owner ? _owner->Data().TryGetValue(BlackboardKeys::OilAttributes) : std::nullopt;
    if (_owner && !tuning) Log::Error("{} Oil Attributes not found", _owner->Name());

    const float size = tuning ? tuning->RadiusActive : 1;
    _lifeTime = tuning ? tuning->TimeActive : _duration;
    GetTransform()->SetLocalScale(_localScale * Vector3(size, 1, size));
    if (const auto sphere = _collider.As<SphereCollider>())
        sphere->SetRadius(_radiusOriginal * (tuning ? size / 2 : 1.25f));
    _collider->SetEnabled(true);
}

void OilPuddle::Tick(float dt) {
    if ((_timer += dt) > _lifeTime) Remove();
}

void OilSpawner::Act() {
    constexpr float reach = 7;
    _target->OnDropOil.Raise();
    const auto road = RoadBelow(_target->OilHolderPos->Position(), reach);
    if (!road) return Log::Warning("There are no road below to spawn oil");

    const auto look = _target->Data().TryGetValue(BlackboardKeys::OilVisualAttributes);
    GameWorld::Data().SetValue(BlackboardKeys::OilDistanceOnPath, DropDistance(*_target, road->Point, 1));
    const auto slick = Pool::GetFromPool(look ? look->OilPuddle : _oilPuddle);
    slick->GetTransform()->SetPositionAndRotation(road->Point, _target->Projector().Rotation());
    slick->Deploy(_target);
    Broker().OnItemSpawnInScene.Raise(slick);
}

}  // namespace race
