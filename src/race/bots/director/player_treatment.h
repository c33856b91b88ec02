#pragma once

#include "engine/scene/component.h"
#include "race/bots/brain/shared_attributes.h"

namespace race {

class Director;

/// Works out from the profile whom the bots turn on in the present phase. The director applies it.
class DirectorBotsSpecialBehaviourHandler : public Component {
public:
    DESCRIBED(DirectorBotsSpecialBehaviourHandler);

    void Initialize();
    void OnRaceChangeBotsBehaviour(RaceBehaviourState state);

    bool IgnorePlayer = false;
    bool AggressiveAgainstPlayer = false;
    bool AggressiveAgainstTop2 = false;
    // The order in which the profile's bands take the race through the phases.
    RaceBehaviourState FirstState = RaceBehaviourState::CHAOS;
    RaceBehaviourState SecondState = RaceBehaviourState::ORDER;
    RaceBehaviourState FinalState = RaceBehaviourState::BREAKTHROUGH;

private:
    void WhenDisabled() override;

    Weak<Director> RaceLevelDirector;
};

/// Counts the rockets and magnets that hit the player in each phase, and tells the brains when that has been enough.
class DirectorPlayerItemInteractedControl : public Component {
public:
    DESCRIBED(DirectorPlayerItemInteractedControl);

    void Initialize();
    void ResetStats();

    bool AllowedToAttackPlayerWithRocket() const { return RocketHitThisStateCounter < MaxRocketAllowedToHit; }
    bool AllowedToAffectPlayerWithMagnet() const { return MagnetAffectedThisStateCounter < MaxMagnetAllowedToAffect; }

private:
    void WhenDisabled() override;
    void OnPlayerHitByARocket();
    void OnPlayerAffectedByMagnet();

    Weak<Director> RaceLevelDirector;
    Weak<BaseCarController> playerCar;
    int RocketHitThisStateCounter = 0;
    int MagnetAffectedThisStateCounter = 0;
    int MaxRocketAllowedToHit = 1;
    int MaxMagnetAllowedToAffect = 1;
};

}  // namespace race
