#pragma once

#include <string>

#include "common/events/ordered_event.h"
#include "engine/core/event.h"
#include "engine/math/vector.h"
#include "race/basics/ability.h"
#include "race/basics/car_enums.h"

namespace engine {
class Material;
class Sprite;
}  // namespace engine

namespace race {

class RocketBrainExtend;
class ShieldAttachment;

/// All that happens to a car, for the effects, sounds, cameras, HUD, results and network relay to listen to.
struct CarEvents {
    using CarHandle = Weak<BaseCarController>;

    // The race. Results are tracked at priority 9, and the relay hears last, at 10.
    OrderedEvent<> OnStartRacing;
    OrderedEvent<> OnFinish;
    Event<> OnStateChange;
    Event<> OnEliminated;
    Event<> OnRespawn;
    Event<> OnStartDriftEndGame;
    Event<int> OnChangeLap;                   ///< The new lap.
    Event<float> OnCarBlinkSuccess;           ///< The distance jumped.
    Event<CarHandle> OnRocketHit_RocketMode;  ///< The attacker.
    Event<bool> OnRankChange;
    Event<int> OnPassesACheckPoint;

    // What the relay of an online race sends on.
    Event<> OnHeraldUseNitro;
    Event<> OnHeraldReceiveMisteryBox;
    Event<> OnHeraldUseAbility;
    Event<> OnHeraldUseSkill;
    Event<int> OnHeraldSendEmote;
    Event<int, int> OnHeraldReceiveAbility;                      ///< Identity and level.
    Event<CarHandle, MultiplayerInteractType> OnHeraldInteract;  ///< With the hazard's owner.
    Event<CarHandle> OnHeraldHitSpike;                           ///< The car that dropped it.
    Event<float> OnHeraldApplyRev;                               ///< The nitro in the tank.

    // Contact with the track.
    Event<bool> OnEnterBoundary;
    Event<bool> OnLeaveBoundary;
    Event<bool> OnEnterRoad;
    Event<bool> OnLeaveRoad;
    Event<bool> OnExcludeGroundLayer;
    Event<> OnEnterPavement;
    Event<> OnExitPavement;
    Event<> OnExitGhost;

    // Hits and their outcome. The car that is passed is the other one.
    Event<CarHandle> OnOilInteractCar;
    Event<CarHandle> OnRocketInteractCar;
    Event<CarHandle> OnBzkInteractCar;
    Event<CarHandle> OnSpikeInteractCar;
    Event<CarHandle> OnElectricStormInteractCar;
    Event<CarHandle> OnStealNitroInteractCar;
    Event<CarHandle> OnShockWaveInteractCar;
    Event<CarHandle> OnMagnetoInteractCar;
    Event<CarHandle> OnMagnetInteractCar;
    Event<CarHandle> OnRadarInteractCar;
    Event<CarHandle> OnHitByARocket;
    Event<CarHandle> OnImpactOtherCar;
    Event<> OnInteractedByOtherCarItem;
    Event<> OnCarBlink;
    Event<> OnShiedCarSuccessInterception;
    Event<> OnImpactLeft;
    Event<> OnImpactRight;
    Event<float> OnCollisionNitroTank;  ///< What the pickup holds.
    Event<VehicleImpactZone> OnImpact;

    // Items and skills.
    Event<> OnReceiveMisteryBox;
    Event<> OnUseAbility;
    Event<> OnGetClockItem;
    Event<> OnInterruptAbility;
    Event<> OnUseSkill;
    Event<> OnPlayerStartThunderBoltSkill;
    Event<> OnPlayerEndThunderBoltSkill;
    Event<> OnPlayerStartFictionSkill;
    Event<> OnPlayerEndFictionSkill;
    Event<> OnLockSkillButton;
    Event<> OnUnLockSkillButton;
    Event<> OnShieldDefend;
    Event<> OnShieldDisable;
    Event<> OnDestroyShield;
    Event<> OnDropOil;
    Event<> OnDropSpike;
    Event<> OnGetOilLowSpeed;
    Event<> OnGetOilHighSpeed;
    Event<> OnRocketSetup;
    Event<> OnLaunchRocket;
    Event<> OnTurnOnBzkPos;
    Event<> OnTurnOffBzkPos;
    Event<> OnStartBlink;
    Event<bool> OnReceiveAbility;
    Event<bool> OnPlayerFictionSkillVFX;
    Event<bool> OnPlayerUsedAllItems;
    Event<bool> OnChangeInvisible;
    Event<Weak<Sprite>, bool, Ability::Identity> OnRollingAbility;  ///< True for the face that stays.
    Event<int, float> OnChangUsageAbility;
    Event<Weak<Sprite>> OnAbilityChange;
    Event<Shared<Ability>> OnReceiveSpecificallyBox;
    Event<std::string> OnCarGetMysteryBox;
    Event<Weak<ShieldAttachment>> OnActiveShield;
    Event<Weak<RocketBrainExtend>> OnPlayCarBecomingRocketTarget;

    // Nitro and the start rev.
    Event<> OnPlayerUseNitro;
    Event<> OnStopUseNitro;
    Event<> OnReceviedNitro;
    Event<> OnInterruptNitro;
    Event<> OnRevEnd;
    Event<RevState> OnRevStateChange;
    Event<RevState> OnRevStop;

    // The body's animation.
    Event<VehicleAnimation> PlayAnimation;
    Event<VehicleAnimation> PlayAnimationNew;
    Event<Ability::Identity, float, bool> OnPlayAbilityAnim;  ///< For so many seconds; true to the right.
    Event<Vector3, float> OnStartDrift;  ///< The park point's Euler angles, and the seconds to reach it.
    Event<bool> OnPlayRollAnim;
    Event<> OnPlayBrakeStart;
    Event<> OnPlayBrakeStop;
    Event<float, float> OnTiltAnim;

    // Effects, sounds and the camera.
    Event<bool> OnCarHitInFront;
    Event<bool> OnCarHitInBack;
    Event<bool> OnCarHitInSide;
    Event<bool> OnPlayNitroSoundStart;
    Event<bool> OnPlayNitroSoundLoop;
    Event<bool> OnDriftVFX;
    Event<bool> OnPlayBoosterVfx;
    Event<bool> OnPlayNitroVFXSFX;
    Event<bool> OnPlayNitroSFX;
    Event<bool> OnPlayCarBecomeInvisible;
    Event<bool> OnPlayJetFrameVFX;
    Event<> OnPlayNitroEnd;
    Event<> OnQuickCollideEffectRightPlay;
    Event<> OnQuickCollideEffectLeftPlay;
    Event<> OnForceStopNitroVFX;
    Event<> OnShakeCam;
    Event<> OnPlayBoosterSfx;
    Event<float> OnPlayFlickerEffect;
    Event<float> OnPlayCollectNitro;
    Event<bool, int> OnPlayStormEffect;
    Event<float, Weak<Material>> OnPlayBlinkVFXSFX;

    // These carry whoever asks.
    Event<Weak<Object>> OnPlayStarFieldBlue;
    Event<Weak<Object>> OnPlayStarFieldPurple;
    Event<Weak<Object>> OnPlayStarFieldYello;
    Event<Weak<Object>> OnPlaySpeedLine;
    Event<Weak<Object>> OnStopSpeedLine;

    // Colliders and wheels.
    Event<int> OnPlayChangePhysicMode;  ///< The layer.
    Event<> ResetPhysicMode;
    Event<> OnResetMaxDistanceWheel;
    Event<float> OnChangeMaxDistanceWheel;
    Event<float> OnChangeOffsetWheel;

    // Chat, by the emote's number.
    Event<int> SendEmote;
    Event<int> ReceiveEmote;
};

}  // namespace race
