/*
 * Turns the profile's settings for the present phase into flags and limits. Both components
 * subscribe to the director's phase change when initialized and recompute on each one. The first
 * works out whom the bots should go for or leave alone, which the director reads in its ranking
 * pass; the second loads the limits on rockets and magnets and counts the player's hits from 0
 * again. `Initialize` needs a director that already has its profile and bots.
 */
#include "race/bots/director/player_treatment.h"

#include "engine/core/describe.h"
#include "race/bots/brain/utility_car_ai.h"
#include "race/bots/director/director.h"
#include "race/bots/settings/bot_behaviour_profile.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(DirectorBotsSpecialBehaviourHandler, FIELD(RaceLevelDirector));
DESCRIBE(DirectorPlayerItemInteractedControl, FIELD(RaceLevelDirector));

void DirectorBotsSpecialBehaviourHandler::Initialize() {
    using enum RaceBehaviourState;
    if (const auto profile = RaceLevelDirector->ThisLevelBehaviourProfile()) {
        // A phase is first when its band starts at 0 and final when its band ends at 100;
        // BREAKTHROUGH is the fallback for both. The bands ORDER 0 to 30, CHAOS 30 to 70 and
        // BREAKTHROUGH 70 to 100 give the order ORDER, CHAOS, BREAKTHROUGH.
        FirstState = profile->ChaosState.x == 0 ? CHAOS : profile->OrderState.x == 0 ? ORDER : BREAKTHROUGH;
        FinalState = profile->ChaosState.y == 100 ? CHAOS : profile->OrderState.y == 100 ? ORDER : BREAKTHROUGH;
        for (const auto state : {BREAKTHROUGH, ORDER, CHAOS}) {
            // If one phase is both first and final, two are left and the later in this list wins.
            if (state != FirstState && state != FinalState) SecondState = state;
        }
    }
    RaceLevelDirector->OnChangeBotBehaviourState += Bind(this, &DescribedType::OnRaceChangeBotsBehaviour);
}

void DirectorBotsSpecialBehaviourHandler::OnRaceChangeBotsBehaviour(RaceBehaviourState state) {
    const auto& profile = *RaceLevelDirector->ThisLevelBehaviourProfile();
    const auto isIn = [&](OrderdBehaviourState phase) {
        // The profile names a phase by its place in the race, not by its state. The value is used
        // as an index, and `at` throws for anything but 0, 1 or 2.
        return state == std::array{FirstState, SecondState, FinalState}.at(static_cast<std::size_t>(phase));
    };
    // Worked out anew on each change, so a flag drops again when its phase ends. Until the first
    // change both stay false.
    AggressiveAgainstPlayer = profile.AggressiveAgainstPlayer && isIn(profile.StateTriggerAggressivePlayer);
    AggressiveAgainstTop2 = profile.AggressiveAgainstTop2 && isIn(profile.StateTriggerAggressiveTop2);
    switch (state) {
        case RaceBehaviourState::CHAOS: IgnorePlayer = profile.IgnorePlayerStateCHAOS; break;
        case RaceBehaviourState::ORDER: IgnorePlayer = profile.IgnorePlayerStateORDER; break;
        case RaceBehaviourState::BREAKTHROUGH: IgnorePlayer = profile.IgnorePlayerStateBREAKTHROUGH; break;
        case RaceBehaviourState::NONE: break;
    }
}

void DirectorBotsSpecialBehaviourHandler::WhenDisabled() {
    if (RaceLevelDirector)
        RaceLevelDirector->OnChangeBotBehaviourState -= Bind(this, &DescribedType::OnRaceChangeBotsBehaviour);
}

void DirectorPlayerItemInteractedControl::Initialize() {
    playerCar = Player::CurrentCar();
    playerCar->OnHitByARocket += Bind(this, &DescribedType::OnPlayerHitByARocket);
    playerCar->OnMagnetInteractCar += Bind(this, &DescribedType::OnPlayerAffectedByMagnet);
    RaceLevelDirector->OnChangeBotBehaviourState += Bind(this, &DescribedType::ResetStats);
    // Loads the limits of the phase the race starts in, without waiting for a change.
    ResetStats();
}

void DirectorPlayerItemInteractedControl::ResetStats() {
    const auto& profile = *RaceLevelDirector->ThisLevelBehaviourProfile();
    const auto limit = [this](int rockets, int magnets) {
        MaxRocketAllowedToHit = rockets;
        MaxMagnetAllowedToAffect = magnets;
    };
    switch (RaceLevelDirector->CurrentBehaviourState()) {
        using enum RaceBehaviourState;
        case CHAOS: limit(profile.ChaosLimitRocketInteract, profile.ChaosLimitMagnetInteract); break;
        case ORDER: limit(profile.OrderLimitRocketInteract, profile.OrderLimitMagnetInteract); break;
        case BREAKTHROUGH:
            limit(profile.BreakthroughLimitRocketInteract, profile.BreakthroughLimitMagnetInteract);
            break;
        // NONE keeps the limits already held, which are 1 and 1 at first; the counters still go
        // back to 0.
        case NONE: break;
    }
    RocketHitThisStateCounter = MagnetAffectedThisStateCounter = 0;
    for (const auto& bot : RaceLevelDirector->Bots) {
        bot->PlayerReachedEnoughRocketHit = bot->PlayerReachedEnoughMagnetAffected = true;
    }
}

void DirectorPlayerItemInteractedControl::WhenDisabled() {
    if (!playerCar || !RaceLevelDirector) {
        return Log::Warning(
            "DirectorPlayerItemInteractedControl: Failed to unsubscribe events, playerCar or RaceLevelDirector might "
            "be null.");
    }
    playerCar->OnHitByARocket -= Bind(this, &DescribedType::OnPlayerHitByARocket);
    playerCar->OnMagnetInteractCar -= Bind(this, &DescribedType::OnPlayerAffectedByMagnet);
    RaceLevelDirector->OnChangeBotBehaviourState -= Bind(this, &DescribedType::ResetStats);
}

void DirectorPlayerItemInteractedControl::OnPlayerHitByARocket() {
    ++RocketHitThisStateCounter;
    for (const auto& bot : RaceLevelDirector->Bots)
        bot->PlayerReachedEnoughRocketHit = AllowedToAttackPlayerWithRocket();
}

void DirectorPlayerItemInteractedControl::OnPlayerAffectedByMagnet() {
    ++MagnetAffectedThisStateCounter;
    for (const auto& bot : RaceLevelDirector->Bots)
        bot->PlayerReachedEnoughMagnetAffected = AllowedToAffectPlayerWithMagnet();
}

}  // namespace race
