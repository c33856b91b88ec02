/*
 * Fires a pooled shell at the car's aim point, flies it along the road until it bursts, and keeps
 * the HUD mark on that aim point. The spawner gives the shell its car, direction, speed and place
 * before activating it, because the shell's activation reads them. From then on each tick moves
 * the shell first and then tests range, ground and road edge, any of which may burst it. The mark
 * works apart from the shells and is switched on and off by the car's events.
 */
#include "race/items/weapons/bazooka.h"

#include "common/pools/pool.h"
#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/gui/graphics/image.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/hits/weapon_hits.h"
#include "race/track/race_path_extension.h"
#include "race/track/road_below.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(BzkRocket, FIELD(flipCarByRocket), FIELD(desiredDistanceFromGround), FIELD(maxRange));
DESCRIBE(BzkSpawner, FIELD(_rocket), FIELD(speedBzk));
DESCRIBE(BzkPos, FIELD(hitPositionImage));

void BzkRocket::SetDirection(Vector3 dir, float spd) {
    moveDirection = dir;
    speed = spd;
}

void BzkRocket::MultiplayerInteract(Weak<BaseCarController> vehicle) {
    flipCarByRocket->AttachInstance(vehicle, MyCar);
    MyCar->OnBzkInteractCar.Raise(vehicle);
}

// A check may burst the shell, so the later ones run only if it is still whole. Otherwise a spent
// shell would be set back on the road.
void BzkRocket::TickUpdate(float dt) {
    if (_hasExploded || !MyCar) return;

    GetTransform()->Translate(moveDirection * (speed * dt));
    CheckRange();
    if (!_hasExploded) MaintainDistanceFromGround();
    if (!_hasExploded) CheckOutRoad(speed * dt);
}

// The blast is centred on the thing touched, not on the shell, so that thing's own position has no
// distance to the centre.
void BzkRocket::WhenTriggerEntered(Weak<Collider> other) {
    if (IsSetOffBy(other)) Explode(other->GetTransform()->Position());
}

// The base comes first, since it clears the exploded state of a shell that has been used before.
// The car's place on the track seeds the search that CheckOutRoad carries on from tick to tick.
void BzkRocket::WhenEnabled() {
    Projectile::WhenEnabled();
    GameCore::Add(this);
    if (const auto look = MyCar->Data().TryGetValue(BlackboardKeys::BazookaVisualAttributes))
        _explosion = look->ExplosionVFX;
    if (const auto tuning = MyCar->Data().TryGetValue(BlackboardKeys::BazookaAttributes))
        maxRange = tuning->RadiusActive;
    _distanceVariable = MyCar->DistanceOnPath();
    GetTransform()->SetRotation(LookRotation(moveDirection));
    Helper::Delay(this, _config->LifeTime, [this] { Remove(); });
}

void BzkRocket::WhenDisabled() {
    GameCore::Remove(this);
    Projectile::WhenDisabled();
}

void BzkRocket::Explode(Vector3 position) {
    if (Burst(position)) ExplodeToCar(position);
}

// The range is measured from the launcher's present place, so a car that drives after its shell
// lengthens the shell's reach. The burst is put on the road below when there is one.
void BzkRocket::CheckRange() {
    const Vector3 position = GetTransform()->Position();
    if (Distance(MyCar->BzkModelTrans->Position(), position) <= maxRange) return;

    const auto ground = RoadBelow(position, Math::Infinity);
    Explode(ground ? ground->Point : position);
}

// The height of the car, not of the shell, picks the mode: above 2 the shell keeps its straight
// line and bursts within 0.6 of the road, else it is set at the desired height on each tick. With
// no road under the car the last mode stays.
void BzkRocket::MaintainDistanceFromGround() {
    constexpr float airborneHeight = 2;
    constexpr float burstHeight = 0.6f;
    if (const auto underCar = RoadBelow(MyCar->BzkModelTrans->Position(), Math::Infinity))
        isFly = underCar->Distance > airborneHeight;

    const auto ground = RoadBelow(GetTransform()->Position(), Math::Infinity);
    if (!ground) return;

    if (!isFly) return GetTransform()->SetPosition(ground->Point + Vectors::Up * desiredDistanceFromGround);
    if (ground->Distance < burstHeight) Explode(GetTransform()->Position());
}

void BzkRocket::CheckOutRoad(float travelled) {
    constexpr float roadHalfWidth = 15;
    const auto& path = *MyCar->Path();
    const Vector3 position = GetTransform()->Position();
    // The search covers only the stretch the shell can have reached. At 240 m/s and a tick of 1/60
    // s it travels 4, so the window is 19 to either side of the last distance.
    const float window = travelled + roadHalfWidth;
    _distanceVariable = RacePathExtension::GetClosestDistanceAlongPath(path, position, _distanceVariable - window,
                                                                       _distanceVariable + window);

    const Vector3 centre = path.GetPointAtDistance(_distanceVariable);
    // Taking the centre's height leaves only the sideways distance, so a shell high above the road
    // doesn't count as off it.
    const Vector3 level{position.x, centre.y, position.z};
    if (Distance(level, centre) > roadHalfWidth) Explode(level + Vectors::Up * 0.5f);
}

void BzkSpawner::WhenEnabled() {
    // The count includes this one, so more than one means that another shot is under way.
    if (_target->Attachments().Count(&Weak<Attachment>::Is<BzkSpawner>) > 1) return Detach();

    StartRoutine(FireBzk());
}

Routine BzkSpawner::FireBzk() {
    constexpr Vector3 muzzleLift{0, 0.35f, 0};
    const auto look = _target->Data().TryGetValue(BlackboardKeys::BazookaVisualAttributes);
    const float bonus = _target->Data().GetValue(BlackboardKeys::BazookaAttributes).MoveSpeed;
    co_await WaitFrames(2);

    if (const auto launcher = _target->BzkModelTrans) {
        const auto shell = Pool::GetFromPool(look ? look->BzkRocketVFX : _rocket);
        shell->MyCar = _target;
        // The bonus is a percentage: 20 on a base speed of 200 gives 240.
        shell->SetDirection(Normalized(_target->BzkModelRangeTrans->Position() - launcher->Position()),
                            speedBzk * (1 + bonus / 100));
        shell->GetTransform()->SetPosition(launcher->Position() + muzzleLift);
        shell->GetObject()->SetActive(true);
    }
    co_await NextFrame();
    Detach();
}

void BzkPos::AddBzkPos() {
    hitPositionImage->SetEnabled(true);
}

void BzkPos::RemoveBzkPos() {
    hitPositionImage->SetEnabled(false);
}

void BzkPos::LateInFrame() {
    // Binding happens before the test for a shown image, as it is these events that show it.
    if (!_target && (_target = Player::CurrentCar())) {
        _target->OnTurnOnBzkPos += Bind(this, &BzkPos::AddBzkPos);
        _target->OnTurnOffBzkPos += Bind(this, &BzkPos::RemoveBzkPos);
    }
    const auto camera = Camera::Main();
    if (!_target || !camera || !hitPositionImage->IsEnabled()) return;

    // Outside the race state the mark keeps its last height, while its x still follows the real
    // aim point.
    if (_target->CurrentState == RacerState::Race)
        fixBazookaPosFake = camera->WorldToScreenPoint(_target->BzkModelRangeTransFake->Position());
    const float x = camera->WorldToScreenPoint(_target->BzkModelRangeTrans->Position()).x;
    hitPositionImage->GetTransform()->SetPosition({x, fixBazookaPosFake.y, 0});
}

}  // namespace race
