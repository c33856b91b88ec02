#pragma once

#include <array>
#include <limits>
#include <vector>

#include "common/components/composite_behaviours.h"
#include "common/loops/game_loop.h"
#include "race/basics/car_enums.h"
#include "race/bots/brain/shared_attributes.h"
#include "race/bots/brain/utility_action.h"
#include "race/vehicle/attachments/attachment.h"

namespace race {

class BotStatsAndBehaviourMethods;
class LaneObject;

/// A bot's driver. On every second frame it lets the action that bids highest steer, then ticks its sub-behaviours.
/// Actions count one frame's time a pass, so their seconds last twice as long as the game's.
class UtilityCarAI : public Attachment, public INode {
public:
    DESCRIBED(UtilityCarAI);

    static constexpr int LaneCount = 39;
    static constexpr float LaneMaxOffset = 12.5f;

    /// The nearest things ahead in one lane.
    struct LaneInfo {
        Weak<BaseCarController> Competitor;
        float CompetitorDistance = std::numeric_limits<float>::max();
        Weak<LaneObject> Obstacle;
        float ObstacleDistance = std::numeric_limits<float>::max();
    };

    static constexpr std::array<float, LaneCount> LaneOffsets = [] {
        constexpr int Middle = LaneCount / 2;
        std::array<float, LaneCount> offsets{};
        for (int lane = 0; lane < LaneCount; ++lane) {
            offsets[lane] = static_cast<float>(lane - Middle) * (2 * LaneMaxOffset / LaneCount);
        }
        return offsets;
    }();

    void Process(float dt) override;
    /// Empty before the first pass.
    std::string_view CurrentActionName() const { return _currentAction ? _currentAction->ActionName() : ""; }
    /// Whether the race goes through the phases of `RaceBehaviourState`.
    bool IsCOBBehaviour() const;

    /// Steers towards `TargetOffset` at full throttle.
    void Race();
    /// Aims for the offset that the car is heading for.
    void RefreshOffset();
    /// Veers away from the side that was hit. Throws `RangeError` for the front and the back.
    void ChangeOffsetAfterImpact(VehicleImpactZone impactZone);

    void AddSubBehaviour(Weak<SubBehaviour> behaviour);
    void RemoveSubBehaviour(Weak<SubBehaviour> behaviour);
    /// Does not put it to sleep.
    bool RemoveSubBehaviourWithoutNotify(Weak<SubBehaviour> behaviour) { return _subBehaviours.Remove(behaviour); }
    template <class T>
    Weak<T> TryGetSubBehaviour() const {
        return _subBehaviours.Find(&Weak<SubBehaviour>::Is<T>).template As<T>();
    }

    /// Keeps the list itself, so the next two change it for all who share it.
    void SetTargetOpponents(CarList targets);
    void SetTargetOpponentsTargetOnPlayer();
    void SetTargetOpponentsIgnorePlayer();
    /// The limits on hitting the player bind only the bot that is right ahead of the player.
    void UpdateUseItemsPermission();

    // Temperament. Only the signs of the points count; the rates are per second.
    float FocusPoint = 0;
    float FocusRate = 0;
    float AggroPoint = 0;
    float AggroRate = 0;

    // Driving. A pair is a range to draw from; distances are in metres and times in seconds.
    float SteerStrength = 4;
    float AvoidSearchDistanceRange = 40;
    Vector2 ItemSearchDistanceRange{0, 40};
    Vector2 LaneChangeInterval{0.5f, 2.5f};
    Vector2 LaneOffsetChangeRange{2, 8};
    Vector2 LaneChangingSpeed{2, 5};

    // Ramming.
    bool FocusOnPlayer = false;         ///< Attacks the player at every chance.
    bool OnlyAttackGroupLeader = true;  ///< Holds in the state `ORDER`.
    float TargetOpponentSearchRange = 15;
    Vector2 AttackingDurationRange{4, 8};  ///< How long it stays with one opponent.
    Vector2 RammingCounterEachTurn{3, 5};  ///< Hits before a cooldown.
    Vector2 CooldownEachRamTurn{1, 3};
    float RammingSpeed = 10;

    // What the actions share.
    float TargetOffset = 0;  ///< Positive to the right of the centre line.
    CarList OtherVehicles;
    std::array<bool, LaneCount> ValidOffset{};  ///< Whether each lane is free.
    std::array<LaneInfo, LaneCount> LaneInfos;

    // What the director sets.
    Shared<BotBehaviourStates> BehaviourConfig = New<BotBehaviourStates>();
    Weak<BotStatsAndBehaviourMethods> BotStatsAndBehaviourMethod;
    CarList TargetOpponents = CarList::New();  ///< May hold the bot's own car.
    BotGroupStatus GroupStatus = BotGroupStatus::Solo;
    int MyRank = 0;  ///< From 1, as is the next.
    int PlayerRank = 0;
    bool PlayerReachedEnoughRocketHit = true;  ///< True while the player may still be hit, as is the next.
    bool PlayerReachedEnoughMagnetAffected = true;
    bool AllowToUseRocketAgainstPlayer = true;
    bool AllowToUseMagnetAgainstPlayer = true;

    Event<RaceBehaviourState> OnChangeBehaviourState;
    Event<> OnChangeTargetOpponents;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    void EvaluateActions();
    void UpdateAttributes();
    void AimAt(float offset);

    List<Weak<SubBehaviour>> _subBehaviours;
    std::vector<Shared<IAction>> _actions;  ///< The earlier wins a tie.
    Shared<IAction> _currentAction;
};

}  // namespace race
