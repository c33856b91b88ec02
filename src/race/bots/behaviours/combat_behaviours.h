#pragma once

#include "race/bots/brain/utility_car_ai.h"

namespace race {

/// Uses the car's item after a random delay. It does not aim.
class UseItemAction : public SubBehaviour {
public:
    DESCRIBED(UseItemAction);

    /// When a delay is drawn, besides after each use.
    enum class RandomLogic { OnStart, OnFirstReceivingItem, OnReceivingItem };

    void WakeUp() override;
    void Tick() override;
    void Sleep() override;
    /// Whether the car holds an item that the director's limits let it use.
    bool AllowToUseItem();
    float Timer() const { return _timer; }

    Weak<UtilityCarAI> Brain;
    Vector2 DelayUsageRange{1, 3};
    RandomLogic RandomDelayUsageWhen = RandomLogic::OnReceivingItem;

private:
    void RandomDelay();
    void RandomOnce();

    float _timer = 0;
};
DESCRIBED_ENUM(UseItemAction::RandomLogic);

/// Presses the skill button at random intervals.
class CastSkillAction : public SubBehaviour {
public:
    DESCRIBED(CastSkillAction);

    void WakeUp() override { RandomDelay(); }
    void Tick() override;
    float Timer() const { return _timer; }

    Weak<UtilityCarAI> Brain;
    Vector2 DelayUsageRange{10, 20};

private:
    void RandomDelay();

    float _timer = 0;
};

}  // namespace race
