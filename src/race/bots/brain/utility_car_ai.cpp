/*
 * Picks and runs a bot's actions, and turns the offset that they share into steering. In a pass
 * that Process does not cut short, the bids are compared, a new winner replaces the old one, the
 * temperament points move on, and the winner ticks before the sub-behaviours. Actions and impacts
 * meet in TargetOffset, which Race reads to steer. Enabling the brain wakes its sub-behaviours and
 * puts it into the updater; disabling undoes both and sets the car's IsAutoDrive again.
 */
#include "race/bots/brain/utility_car_ai.h"

#include "common/loops/discrete_updater.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/blackboard/game_world.h"
#include "race/bots/brain/avoid_obstacle_action.h"
#include "race/bots/brain/driving_actions.h"
#include "race/bots/brain/pickup_action.h"
#include "race/bots/brain/ramming_action.h"
#include "race/bots/settings/bot_behaviour_profile.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(UtilityCarAI, FIELD(FocusPoint), FIELD(FocusRate), FIELD(AggroPoint), FIELD(AggroRate), FIELD(SteerStrength),
         FIELD(AvoidSearchDistanceRange), FIELD(ItemSearchDistanceRange), FIELD(LaneChangeInterval),
         FIELD(LaneOffsetChangeRange), FIELD(LaneChangingSpeed), FIELD(FocusOnPlayer), FIELD(OnlyAttackGroupLeader),
         FIELD(TargetOpponentSearchRange), FIELD(AttackingDurationRange), FIELD(RammingCounterEachTurn),
         FIELD(CooldownEachRamTurn), FIELD(RammingSpeed), FIELD(_subBehaviours));

void UtilityCarAI::Process(float) {
    if (!_target) return;  // It was switched off during this turn of the updater.
    const auto state = _target->CurrentState;
    // The current action gets no Exit here, so if it wins again afterwards it carries on without a
    // new Enter.
    if (state == RacerState::Idle || state == RacerState::Rev || state == RacerState::Finish) return;

    EvaluateActions();
    UpdateAttributes();
    if (_currentAction) _currentAction->Tick();
    _target->IsAutoDrive = false;
    // By index, since a sub-behaviour may add or remove others.
    for (int index = 0; index < _subBehaviours.Count(); ++index) _subBehaviours[index]->Tick();
}

bool UtilityCarAI::IsCOBBehaviour() const {
    return BotStatsAndBehaviourMethod &&
           BotStatsAndBehaviourMethod->BotsBehaviourMethod == BotBehaviourMethods::ChaosOrderBreakthrough;
}

void UtilityCarAI::Race() {
    constexpr float LookAhead = 10;
    const auto& car = *_target;
    const auto& pose = *car.GetTransform();
    const auto point = car.Path()->GetDirectionalPointAtDistance(car.DistanceOnPath() + LookAhead);
    const Vector3 toTarget = Normalized(point.Position + point.Right() * TargetOffset - pose.Position());
    // The heading lies halfway between the way to the target point and the path's tangent, which
    // softens the return to the offset. Its dot product with the car's right is positive when the
    // car must turn right: 0.1 at a strength of 4 steers by 0.4.
    car.Machine->SetControl(SteerStrength * Dot(Slerp(toTarget, point.Tangent, 0.5f), pose.Right()), 1);
}

void UtilityCarAI::RefreshOffset() {
    constexpr float Reach = 16;
    const auto& pose = *_target->GetTransform();
    const auto& beside = _target->Projector();
    // A car that is turned to the right has its own right pointing partly backwards, so the second
    // product is negative and the offset grows. At offset 2 with a product of -0.25, the aim is 2
    // + 16 * 0.25 = 6.
    AimAt(Dot(pose.Position() - beside.Position, beside.Right()) - Reach * Dot(pose.Right(), beside.Tangent));
}

void UtilityCarAI::ChangeOffsetAfterImpact(VehicleImpactZone impactZone) {
    constexpr float Veer = 5;
    switch (impactZone) {
        using enum VehicleImpactZone;
        case FrontLeft:
        case Left:
        // Counted from where the car is, not from where it was aiming. A hit on the left at offset
        // 9 asks for 14, which AimAt cuts to 12.
        case BackLeft: return AimAt(_target->Offset() + Veer);
        case FrontRight:
        case Right:
        case BackRight: return AimAt(_target->Offset() - Veer);
        default: throw RangeError("impactZone");
    }
}

void UtilityCarAI::AddSubBehaviour(Weak<SubBehaviour> behaviour) {
    if (_subBehaviours.Contains(behaviour)) return Log::Info("Duplicate sub behaviour is not allowed");

    _subBehaviours.Add(behaviour);
    // While the brain is disabled the behaviour just joins the list, and WhenEnabled wakes it
    // later.
    if (IsActiveAndEnabled()) behaviour->WakeUp();
}

void UtilityCarAI::RemoveSubBehaviour(Weak<SubBehaviour> behaviour) {
    if (RemoveSubBehaviourWithoutNotify(behaviour)) behaviour->Sleep();
}

void UtilityCarAI::SetTargetOpponents(CarList targets) {
    TargetOpponents = std::move(targets);
    OnChangeTargetOpponents.Raise();
}

void UtilityCarAI::SetTargetOpponentsTargetOnPlayer() {
    // This edits the list in place. For a grouped bot that list is also the group's Members, so
    // give the bot a list of its own first if the group is to survive.
    TargetOpponents.Clear();
    TargetOpponents.Add(Player::CurrentCar());
    OnChangeTargetOpponents.Raise();
}

void UtilityCarAI::SetTargetOpponentsIgnorePlayer() {
    TargetOpponents.Remove(Player::CurrentCar());
    OnChangeTargetOpponents.Raise();
}

void UtilityCarAI::UpdateUseItemsPermission() {
    // A bot in rank 3 is limited while the player is in rank 4. In other ranks both permissions
    // are granted, whatever the two flags say.
    const bool isLimited = PlayerRank == MyRank + 1;
    AllowToUseRocketAgainstPlayer = !isLimited || PlayerReachedEnoughRocketHit;
    AllowToUseMagnetAgainstPlayer = !isLimited || PlayerReachedEnoughMagnetAffected;
}

void UtilityCarAI::WhenCreated() {
    const auto whileIdle = Bind(this, [this] {
        return _target->CurrentState == RacerState::Idle ? UtilityAICarSharedAttributes::UTMOST_URGENT_PRIORITY : 0;
    });
    // The order decides ties, since EvaluateActions replaces the leader only for a strictly higher
    // bid. If RaceAction and RammingAction bid the same, RaceAction wins.
    _actions = {UtilityAction::Builder("Idle").WithConsiderations({whileIdle}).Build(),
                New<RaceAction>(this),
                New<RevAction>(this),
                New<PickupAction>(this),
                New<AvoidObstacleAction>(this),
                New<RammingAction>(this),
                New<RecklessDrivingAction>(this)};
}

void UtilityCarAI::WhenEnabled() {
    OtherVehicles = GameWorldBlackboard::GetVehicleList();
    OtherVehicles.Remove(_target);
    _target->OnImpact += Bind(this, &UtilityCarAI::ChangeOffsetAfterImpact);
    if (const auto name = _target->Data().TryGetValue(BlackboardKeys::Name)) SetName(Name() + "-" + *name);
    for (const auto& behaviour : _subBehaviours) behaviour->WakeUp();
    DiscreteUpdater::AddOdd(this);
}

void UtilityCarAI::WhenDisabled() {
    // The car may be gone before its brain is disabled, but the sub-behaviours and the updater
    // must still be released.
    if (_target) {
        _target->OnImpact -= Bind(this, &UtilityCarAI::ChangeOffsetAfterImpact);
        _target->IsAutoDrive = true;
    }
    for (const auto& behaviour : _subBehaviours) {
        if (behaviour) behaviour->Sleep();
    }
    DiscreteUpdater::RemoveOdd(this);
}

void UtilityCarAI::EvaluateActions() {
    Shared<IAction> winner;
    float best = std::numeric_limits<float>::lowest();
    for (const auto& action : _actions) {
        if (const float score = action->CalculateScore(); score > best) {
            best = score;
            winner = action;
        }
    }
    if (winner == _currentAction) return;

    // The old action leaves before the new one enters, so what Exit resets cannot undo what Enter
    // sets up in the shared fields.
    if (_currentAction) _currentAction->Exit();
    if (winner) winner->Enter();
    _currentAction = winner;
}

void UtilityCarAI::UpdateAttributes() {
    constexpr float LargestStep = 50;
    // The clamp keeps one long frame from moving a point by more than 50. At a rate of 10, a frame
    // of 0.02 seconds adds 0.2.
    FocusPoint += Math::Clamp(FocusRate * Time::Delta(), -LargestStep, LargestStep);
    AggroPoint += Math::Clamp(AggroRate * Time::Delta(), -LargestStep, LargestStep);
}

void UtilityCarAI::AimAt(float offset) {
    // Slightly inside LaneMaxOffset. GlideTo writes TargetOffset directly, so this limit does not
    // hold for its callers.
    constexpr float Limit = 12;
    TargetOffset = Math::Clamp(offset, -Limit, Limit);
}

}  // namespace race
