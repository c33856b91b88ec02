/*
 * Makes a bot pick a rival and ram it in timed turns. `CalculateScore` sets things up on its first
 * call, looks for a rival every few passes, and bids once one is close. `Tick` then steers at the
 * rival until the turn's time is up, while the impact handler counts hits and starts a cooldown.
 * `CurrentOpponentCar` links them: while it is null there is no bid and the search goes on.
 */
#include "race/bots/brain/ramming_action.h"

#include "engine/core/frame_time.h"
#include "race/bots/brain/utility_car_ai.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/driving/virtual_auto_drive.h"
#include "race/vehicle/player.h"

namespace race {

using namespace UtilityAICarSharedAttributes;

float RammingAction::CalculateScore() {
    constexpr int PassesPerSearch = 3;
    constexpr int PassesPerReview = 10;
    // `myCar` also marks that the set-up is done, so the event handlers are bound once.
    if (!myCar) Initialize();
    if (!_warmUp.IsOver()) return 0;

    // Without a rival the search runs on every third pass, with one the review on every tenth. The
    // count is not reset when a rival is dropped, so a drop at 7 leads to a search on the very
    // next pass.
    if (++_framecounter >= (CurrentOpponentCar ? PassesPerReview : PassesPerSearch)) {
        _framecounter = 0;
        CurrentOpponentCar ? FindIfThereBetterOpponent() : FindOpponent();
    }
    return PriorityDecider();
}

void RammingAction::Tick() {
    _brain->Race();
    if (_timer >= currentAttackTurnDuration) {
        DropOpponent();
    } else if (_rammingCooldownTimer > 0) {
        _rammingCooldownTimer = std::max(0.0f, _rammingCooldownTimer - Time::Delta());
        // Leaves before `_timer` grows, so cooldowns do not use up the attack: a 5 second turn
        // with a 2 second cooldown lasts 7.
        return;
    } else {
        _rammingTurnTimer = std::max(0.0f, _rammingTurnTimer - Time::Delta());
        UpdateOffsetForRammingOpponent();
    }
    _timer += Time::Delta();
}

void RammingAction::Initialize() {
    myCar = _brain->Target();
    UpdateBotTargetsOpponents();
    myCar->OnImpactOtherCar += Bind(this, &RammingAction::OnRammingOtherCar);
    _brain->OnChangeBehaviourState += Bind(this, &RammingAction::UpdateBotTargetsOpponents);
    _brain->OnChangeTargetOpponents += Bind(this, &RammingAction::UpdateBotTargetsOpponents);
}

// Rebuilt on each change of state or opponents. The player is left out because the searches deal
// with it separately, and cars without a `UtilityCarAI` are not listed.
void RammingAction::UpdateBotTargetsOpponents() {
    competitorsBrain.clear();
    for (const auto& car : _brain->TargetOpponents.Items()) {
        if (!car || car == myCar || car == Player::CurrentCar()) continue;
        if (const auto brain = car->FindAttachment<UtilityCarAI>()) competitorsBrain.push_back(brain);
    }
}

void RammingAction::BeginAttack() {
    _timer = _rammingTurnTimer = _rammingCooldownTimer = 0;
    cooldownPerRamTurn = RandomIn(_brain->CooldownEachRamTurn + Vector2(0, 0.25f));
    currentAttackTurnDuration = RandomIn(_brain->AttackingDurationRange);
    // Truncation would all but rule out the upper bound, so it is raised by 1 first: a range of 2
    // to 4 becomes 2 to 5 and yields 2, 3 or 4.
    maxRammingTimesPerTurn = Math::TruncateToInt(RandomIn(_brain->RammingCounterEachTurn + Vector2(0, 1)));
}

float RammingAction::PriorityDecider() const {
    // The null test must precede the range test, which dereferences the opponent. A rival out of
    // ramming range bids 0 but is not dropped here.
    if (!_brain->IsCOBBehaviour() || !CurrentOpponentCar || !IsOpponentInRangeToRam()) return 0;

    switch (_brain->BehaviourConfig->CurrentBehaviourState) {
        case RaceBehaviourState::CHAOS: return URGENT_PRIORITY;
        case RaceBehaviourState::BREAKTHROUGH: return HIGH_PRIORITY;
        case RaceBehaviourState::ORDER:
            return _brain->GroupStatus == BotGroupStatus::Grouped ? HIGH_PRIORITY : LOW_PRIORITY;
        default: return 0;
    }
}

bool RammingAction::FollowsLeaderRule() const {
    return _brain->BehaviourConfig->CurrentBehaviourState == RaceBehaviourState::ORDER && _brain->OnlyAttackGroupLeader;
}

void RammingAction::FindOpponent() {
    FollowsLeaderRule() ? TargetOnTopTarget() : DecideOpponentToRam(_brain->TargetOpponentSearchRange);
    // Only a new search starts a fresh turn here. When `FindNewTopOpponent` swaps the rival during
    // a review, the timers of the running turn carry on.
    if (CurrentOpponentCar) BeginAttack();
}

void RammingAction::FindIfThereBetterOpponent() {
    FollowsLeaderRule() ? FindNewTopOpponent() : FindBetterOpponentToRam();
}

void RammingAction::DecideOpponentToRam(float range) {
    // The player has the first claim, but a bot that is after the player already may turn on a nearer car.
    if (CurrentOpponentCar != Player::CurrentCar() && MayAttackPlayerWithin(range)) {
        CurrentOpponentCar = Player::CurrentCar();
        if (_brain->FocusOnPlayer) return;
        // From here a bot must be nearer than the player to take its place: with the player at 20
        // m, a bot at 25 m is passed over and one at 12 m is chosen.
        range = DistanceTo(CurrentOpponentCar);
    }
    for (const auto& brain : competitorsBrain) {
        // A brain that no longer exists counts as infinitely far, so the next line skips it.
        const float distance = brain ? DistanceTo(brain->Target()) : Math::Infinity;
        if (distance >= range) continue;
        CurrentOpponentCar = brain->Target();
        range = distance;
    }
}

void RammingAction::TargetOnTopTarget() {
    if (MayAttackPlayerWithin(_brain->TargetOpponentSearchRange)) {
        CurrentOpponentCar = Player::CurrentCar();
        // Without `FocusOnPlayer` the player is just a first choice, which the top opponent can
        // still replace below.
        if (_brain->FocusOnPlayer) return;
    }
    FindNewTopOpponent();
}

void RammingAction::FindNewTopOpponent() {
    const auto top = TopTarget();
    if (!top || top == CurrentOpponentCar || top == myCar) return;

    // A top opponent out of range clears the target rather than leaving a lesser one, which brings
    // back the quicker search rhythm.
    CurrentOpponentCar = DistanceTo(top) <= _brain->TargetOpponentSearchRange ? top : nullptr;
}

Weak<BaseCarController> RammingAction::TopTarget() const {
    // The ranking must be reloaded before the first entry is taken. An empty list gives null,
    // which `FindNewTopOpponent` checks for.
    ReloadCompetitorsRanking(_brain->TargetOpponents);
    return _brain->TargetOpponents.FirstOrDefault();
}

bool RammingAction::MayAttackPlayerWithin(float range) const {
    const auto player = Player::CurrentCar();
    // With no player car the distance is infinite, so the range test fails.
    return DistanceTo(player) <= range && _brain->TargetOpponents.Contains(player);
}

float RammingAction::DistanceTo(Weak<BaseCarController> other) const {
    return other ? Distance(Car().GetTransform()->Position(), other->GetTransform()->Position()) : Math::Infinity;
}

bool RammingAction::IsOpponentInRange() const {
    // Bots keep a fight up only where the player can see it.
    const float range = _brain->TargetOpponentSearchRange;
    // The rival gets half as much room again as the search allows, so one found near the limit is
    // not lost at once. With a search range of 20, it is dropped beyond a gap of 30, or when the
    // player is more than 20 away.
    return PathGap(Car(), *CurrentOpponentCar) <= 1.5f * range && DistanceTo(Player::CurrentCar()) <= range;
}

bool RammingAction::IsOpponentInRangeToRam() const {
    constexpr float Alongside = 5;
    // Much tighter than `IsOpponentInRange`: a rival at a gap of 6 draws no bid until it comes
    // within 5.
    return PathGap(Car(), *CurrentOpponentCar) <= Alongside;
}

// Prefers the offset the opponent is steering for over the one it has now, so the bot aims at
// where the rival is going. The present offset serves when no controller is found.
float RammingAction::OpponentOffset() const {
    const auto& opponent = *CurrentOpponentCar;
    if (opponent.IsAutoDrive && opponent.playerAutoDrive) return opponent.playerAutoDrive->TargetOffset();
    if (opponent.playerLaneControl) return opponent.playerLaneControl->TargetOffset();

    const auto brain = opponent.FindAttachment<UtilityCarAI>();
    return brain ? brain->TargetOffset : opponent.Offset();
}

void RammingAction::UpdateOffsetForRammingOpponent() {
    constexpr float Beyond = 3;
    if (!CurrentOpponentCar || !IsOpponentInRange()) return DropOpponent();

    const float offset = OpponentOffset();
    // Aims past the rival on the side away from the middle, so the bot keeps pressing it outwards:
    // a rival at 4 gives a target of 7, and one at -4 gives -7.
    GlideTo(offset + Math::Sign(offset) * Beyond, _brain->RammingSpeed);
}

void RammingAction::DropOpponent() {
    CurrentOpponentCar = nullptr;
    _timer = 0;
}

void RammingAction::OnRammingOtherCar(Weak<BaseCarController> car) {
    constexpr float SecondsForNextHit = 1;
    // Contacts with other cars, and those during a cooldown, do not count as hits.
    if (!CurrentOpponentCar || car != CurrentOpponentCar || _rammingCooldownTimer > 0) return;
    if (rammingCounter > 0 && _rammingTurnTimer <= 0) return;

    // Adds to the time left instead of resetting it, so two quick hits leave nearly two seconds
    // for the third.
    _rammingTurnTimer += SecondsForNextHit;
    // With a maximum of 3, the first two hits return here, and the third clears the count and
    // starts the cooldown.
    if (++rammingCounter < maxRammingTimesPerTurn) return;

    rammingCounter = 0;
    _rammingTurnTimer = 0;
    _rammingCooldownTimer = cooldownPerRamTurn;
}

}  // namespace race
