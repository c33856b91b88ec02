/*
 * Supplies what the wheels show: smoke templates picked by configuration, the ground contact under
 * a wheel, and the return of used skid marks to their pool. A wheel makes its rev smoke from the
 * factory's template when it starts, and a disconnected mark counts itself down frame by frame.
 */
#include "race/effects/wheels/wheel_effect.h"

#include "common/components/game_layers.h"
#include "common/pools/pool.h"
#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/transform.h"
#include "services/remote/remote_config.h"

namespace race {

DESCRIBE(SmokeFactory, FIELD(_driftSmokeOpaque), FIELD(_driftSmokeTransparent), FIELD(_revSmokeOpaque),
         FIELD(_revSmokeTransparent), FIELD(_stylizedSmoke));
DESCRIBE(WheelEffect, FIELD(_suspensionDistance), FIELD(_radius));
DESCRIBE(Skid, FIELD(_skidTrail));

Weak<SmokeFactory> SmokeFactory::Load() {
    return Content::Load<SmokeFactory>("SmokeFactory");
}

bool SmokeFactory::IsOpaque() const {
    // Only the value 1 selects transparent smoke, and only while the stylized flag is off.
    return _stylizedSmoke || FirebaseManager::GetRemoteConfigIntValue("smoke_effect") != 1;
}

void WheelEffect::PlayBackwardSmoke(bool isActive) {
    // A call that comes before WhenStarted has made the smoke does nothing.
    if (_revSmokeVfx) isActive ? _revSmokeVfx->Play() : _revSmokeVfx->Stop();
}

std::optional<RayHit> WheelEffect::Hit() const {
    return Physics::Raycast({GetTransform()->Position(), -GetTransform()->Up()}, _radius + _suspensionDistance,
                            {GameLayers::WheelGroundMask});
}

void WheelEffect::WhenStarted() {
    _revSmokeVfx = Instantiate(SmokeFactory::Load()->GetRevSmoke(), this);
}

void Skid::EachFrame() {
    // Zero means that no countdown is running, so a mark is handed back once per Disconnect.
    if (_secondsToPool <= 0) return;
    _secondsToPool -= Time::Delta();
    if (_secondsToPool <= 0 && Pool::IsReleasedPool(this)) Pool::ReturnToPool(this);
}

}  // namespace race
