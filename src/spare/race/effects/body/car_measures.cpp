/*
 * Passes measures of a car to its other effects through the car's blackboard. Scales are written
 * when their maker is enabled and read once when the obstacle collider starts, so a later change
 * doesn't reach a collider that has already started. The mesh for leaking nitro is published the
 * same way.
 */
#include "spare/race/effects/body/car_measures.h"

#include "common/components/hierarchy.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "race/blackboard/blackboard_keys.h"

namespace race {

DESCRIBE(ScaleMaker, FIELD(_shieldScale), FIELD(_obstacleScale), FIELD(_colliderTrans).Optional());
DESCRIBE(ObstacleColliderScale);
DESCRIBE(StealNitroLeakCollider, FIELD(_meshFilter).Optional());
DESCRIBE_ENUM(PredefinePositionType, TailLight, Muffler, Center);
DESCRIBE(PredefinePosition, FIELD(Type), FIELD(Transform));
DESCRIBE(CarPositionDefiner, FIELD(PredefinePositions));

void ScaleMaker::WhenEnabled() {
    if (!_controller) return;
    _controller->Data().SetValue(BlackboardKeys::CarShieldScale, _shieldScale);
    _controller->Data().SetValue(BlackboardKeys::CarObstacleScale, _obstacleScale);
    // Returns here when there is a collider, so the warning below, that the car's setup lacks one,
    // is logged only without it.
    if (_colliderTrans) return _colliderTrans->SetLocalScale(_shieldScale);
    Log::Warning("Xe setup thiếu collider, cần setup lại ạ! - {}", _controller->Name());
}

void ObstacleColliderScale::WhenStarted() {
    if (!_controller) return;
    // Without a published value the object keeps the scale it has.
    if (const auto scale = _controller->Data().TryGetValue(BlackboardKeys::CarObstacleScale))
        GetTransform()->SetLocalScale(*scale);
}

void StealNitroLeakCollider::WhenEnabled() {
    // Tries both spellings in this order. A mesh that is assigned or already found ends the
    // search.
    for (const auto* name : {"Collider", "collider"}) {
        if (_meshFilter) break;
        if (const auto found = Helper::FindTransformInChildrenWithName(GetObject()->Root(), name))
            _meshFilter = found->Find<MeshRenderer>();
    }
    if (!_meshFilter) Log::Error("{} doesn't have collider mesh filter", _controller->BodyTrans->Parent()->Name());
    // The key is set even when no mesh was found, then to null.
    _controller->Data().SetValue(BlackboardKeys::CarNitroStealLeakCollider,
                                 _meshFilter ? _meshFilter->SharedMesh() : nullptr);
}

}  // namespace race
