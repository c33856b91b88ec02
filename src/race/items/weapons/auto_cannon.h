#pragma once

#include <vector>

#include "engine/animation/clip_player.h"
#include "engine/audio/audio_source.h"
#include "engine/effects/particle_system.h"
#include "race/hazards/trigger_point.h"

namespace race {

class FlipRocketAttachment;

enum class CannonStyle { StandAlone, WithCastle };
DESCRIBED_ENUM(CannonStyle);
enum class CannonBehaviour { LoopAttack, HideAfterAttack };
DESCRIBED_ENUM(CannonBehaviour);
enum class CannonState { Hidden, ShowedUp, Rotating, Shooting, Idling };

/// A cannon beside the track. Once woken it turns to its first spot, and lobs a shell at each; a blast flips cars.
class AutoCannonController : public Component {
public:
    DESCRIBED(AutoCannonController);

    struct Ballistic {
        float Speed = 0;
        float FlightTime = 0;
    };
    /// Both are 0 for a target that is too high for the angle, which is in degrees.
    static Ballistic CalculateBallistic(Vector3 origin, Vector3 target, float angle);

    CannonState CurrentState = CannonState::Hidden;

private:
    void WhenCreated() override;
    void EachFrame() override;

    void StartFunctioning();
    void ResetState();
    void StartRotating();
    void ShowUp() { MoveBody(CannonShowPoint, ModelShowScale); }
    void Hide() { MoveBody(CannonHidePoint, ModelHideScale); }
    void MoveBody(Vector3 to, float scale);
    void Aim();
    void Idle();
    void Shoot();
    Routine BulletMovement(std::size_t spot);
    Routine SpawnExplosion(Vector3 pos);
    void FlipCarsAround(Vector3 centre);
    void SetIndicator(std::size_t spot, bool isOn);
    void ActiveAllIndicators();

    CannonStyle CannonType = CannonStyle::StandAlone;
    CannonBehaviour CannonAttackType = CannonBehaviour::LoopAttack;
    Weak<Transform> CannonBody;
    Weak<Transform> CannonBarrel;      ///< Tilts about its x.
    Weak<Transform> CannonBarrelRoot;  ///< The turret.
    Weak<ClipPlayer> BodyShootAnimation;
    Weak<ClipPlayer> BarrelShootAnimation;
    Weak<FlipRocketAttachment> flipCarAttachment;
    Weak<race::TriggerPoint> TriggerPoint;
    float AttackDelay = 1;  ///< Seconds between facing the first spot and the first volley.
    float AttackRate = 1;   ///< Seconds between volleys.
    Weak<SceneObject> CannonBulletTemplate;
    Weak<SceneObject> ExplosionEffect;
    /// The first child of each is its danger sign. The second is scaled to the blast, and holds the ring's particles.
    std::vector<Weak<Transform>> TargetPoints;
    Weak<Transform> BulletSpawner;
    Weak<ParticleSystem> ShootVFX;
    float ExplosionRadius = 5;
    float ShootAngle = 45;
    float BulletSpeed = 5;              ///< How many times faster than a real shell it flies its arc.
    float VerticalRotationSpeed = 5;    ///< The share of the remaining tilt, a second.
    float HorizontalRotationSpeed = 5;  ///< Degrees a second.

    // The body's rise out of a castle.
    Vector3 CannonShowPoint;
    Vector3 CannonHidePoint;
    float ModelShowScale = 0.5f;
    float ModelHideScale = 0.5f;
    float ShowUpDuration = 1;

    Weak<AudioSource> CannonAudioSource;
    Weak<AudioClip> ShowUpSoundFX;
    Weak<AudioClip> ShootSoundFX;

    std::vector<Weak<SceneObject>> warningIndicators;
    std::vector<Weak<ParticleSystem>> targetIndicators;
    std::vector<Weak<SceneObject>> bulletPool;
    std::vector<Weak<SceneObject>> explosionPool;
    std::vector<Weak<Collider>> _caught;
    float _timer = 0;
    bool facingTarget = false;
    bool indicatorsOn = false;
    std::size_t bulletExploded = 0;
};

}  // namespace race
