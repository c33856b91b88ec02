#pragma once

#include <vector>

#include "race/bots/brain/utility_action.h"

namespace race {

/// Chooses one of the brain's targets and, while it is alongside, bumps it in turns of a few hits.
class RammingAction : public UtilityDependant {
public:
    using UtilityDependant::UtilityDependant;

    std::string_view ActionName() const override { return "ATTACKING"; }
    float CalculateScore() override;
    void Enter() override { _timer = 0; }
    void Tick() override;
    void Exit() override { _timer = 0; }

    Weak<BaseCarController> CurrentOpponentCar;

private:
    void Initialize();
    void UpdateBotTargetsOpponents();
    void BeginAttack();
    float PriorityDecider() const;

    bool FollowsLeaderRule() const;
    void FindOpponent();
    void FindIfThereBetterOpponent();
    /// Takes the nearest target within `range`, if there is one.
    void DecideOpponentToRam(float range);
    void FindBetterOpponentToRam() { DecideOpponentToRam(DistanceTo(CurrentOpponentCar)); }
    void TargetOnTopTarget();
    void FindNewTopOpponent();
    Weak<BaseCarController> TopTarget() const;
    bool MayAttackPlayerWithin(float range) const;
    /// In a straight line.
    float DistanceTo(Weak<BaseCarController> other) const;

    bool IsOpponentInRange() const;
    bool IsOpponentInRangeToRam() const;
    /// The offset that the opponent is heading for.
    float OpponentOffset() const;
    void UpdateOffsetForRammingOpponent();
    void DropOpponent();
    void OnRammingOtherCar(Weak<BaseCarController> car);

    Weak<BaseCarController> myCar;
    std::vector<Weak<UtilityCarAI>> competitorsBrain;  ///< Of the targets that are other bots.
    WarmUp _warmUp;
    float currentAttackTurnDuration = 1;
    int maxRammingTimesPerTurn = 3;
    float cooldownPerRamTurn = 1;
    int rammingCounter = 0;
    int _framecounter = 0;        ///< How often the brain has thought since the last search.
    float _timer = 0;             ///< Seconds spent on this opponent.
    float _rammingTurnTimer = 0;  ///< Left for the next hit to count.
    float _rammingCooldownTimer = 0;
};

}  // namespace race
