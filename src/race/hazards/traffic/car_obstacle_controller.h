#pragma once

#include "common/components/game_layers.h"
#include "engine/platform/key.h"
#include "race/audio/bot_car_audio.h"
#include "race/hazards/traffic/lamps.h"
#include "race/hazards/traffic/road_vehicle.h"
#include "race/hazards/trigger_point.h"

namespace race {

/// The step of a vehicle's run.
enum class CarBotState { None, Start, ActionFirst, ActionSecond, ActionThird, End };

/// A vehicle with a manoeuvre, which it runs once in a race. Its trigger point shows it, starts it and hides it; it
/// acts when the car that started it has come close.
class CarObstacleController : public RoadVehicle {
public:
    DESCRIBED(CarObstacleController);

    /// Degrees a second that carry it to the target on a circular arc.
    static float CalculateAngularSpeed(const Transform& master, Vector3 targetPosition, float moveSpeed);

    void Process(float dt) override;
    void Interact(Weak<BaseCarController> vehicle) override;
    float TravelDistance() const override { return TraveledDistance; }

    /// Along the path; a negative one counts back from its end. Unless it is given, it is where the object stands, and
    /// so is `Offset`.
    float TraveledDistance = Unplaced;
    float Offset = 0;
    float Height = 0;
    float ForwardSpeed = 0;
    int MoveDirection = 0;  ///< Other than 0 is against the race.
    CarBotState State = CarBotState::None;
    bool IsInteracted = false;
    bool IsAction = false;

protected:
    static constexpr float Unplaced = Math::Infinity;

    /// Always false for players: the test keys are for developers.
    static bool IsTestKeyDown(Key key);

    void WhenCreated() override;
    void WhenEnabled() override { GameLoop::Add(this); }
    void WhenStarted() override { SetRotateToRoad(); }
    void WhenDisabled() override { GameLoop::Remove(this); }
    void HideObstacle() override;
    /// The trigger point has fired.
    virtual void OnStart() = 0;

    /// So many metres further along the path.
    DirectionalPoint PointAhead(float distance) const;
    /// One step along the path.
    void Move(float dt);
    /// Goes on to a step of the manoeuvre, which leads to that point.
    void HeadFor(CarBotState state, Vector3 target, float speed);
    /// One step straight on. True when it is then within `reach` of its point, or has missed that and gone past.
    bool DriveOn(float speed, float reach, float dt);
    /// Turns towards its point, at the rate of the arc times `haste`.
    void RotaToTarget(float dt, float haste = 1);
    /// Keeps it on the ground.
    void FollowTheRoad(float dt);
    void FlashingLight(const Lamps& lamps, float dt) { _blinker.FlashingLight(lamps, dt); }
    void TurnOnNoticeBoard(Vector3 pos, Quaternion rot);

    float DistanceToAction = 0;
    Weak<race::TriggerPoint> TriggerPoint;
    Weak<Transform> NoticeBoard;
    Lamps LightRenderers;
    Weak<BotCarAudio> Audio;
    bool _isContinueAction = false;  ///< A touch does not end its run.
    Vector3 _targetAction;           ///< The point that it heads for.

private:
    void SetRotateToRoad();

    int LapActive = 0;
    int LapDisable = 0;
    LayerMask Mask = GameLayers::RoadMask;
    float _smoothSpeed = 2.5f;  ///< At which it takes the slope of the ground.

    Weak<Transform> TargetCarTrans;
    LampBlinker _blinker;
    float _angularVelocity = 0;
};

}  // namespace race
