#pragma once

#include "common/stats/stat_fields.h"
#include "race/bots/brain/utility_car_ai.h"

namespace race {

/// Holds the modifier through which steering could cost a bot speed. It costs none.
class SteerAction : public SubBehaviour {
public:
    DESCRIBED(SteerAction);

    void WakeUp() override;
    void Sleep() override;

private:
    Weak<UtilityCarAI> _brain;
    FloatModifier SteerDebuff{"steer debuff", FloatStatModify::Multiply, 1};
};

/// Fires the nitro when the tank holds enough.
class BurnNitroAction : public SubBehaviour {
public:
    DESCRIBED(BurnNitroAction);

    void Tick() override;
    bool BurnNitroCondition() const;
    void StartBurnNitro();

private:
    Weak<UtilityCarAI> _brain;
    float _activeNitroThreshold = 50;
    Weak<Attachment> _nitroAttachment;
    bool _dontUseNitroWhenFallback = false;  ///< Saves it while `SpeedAdjustor` wants the bot behind the player.
};

/// Gives a bot the outcome of the start rev, which it does not play.
class RevResolver : public SubBehaviour {
public:
    DESCRIBED(RevResolver);

    void WakeUp() override;
    void Sleep() override;

    void ResolvePerfect() { PerfectResult->AttachInstance(Brain->Target()); }
    void ResolveOver() { OverResult->AttachInstance(Brain->Target()); }
    /// Adds to the tank, and fires it.
    void Resolve(float amount);

    Weak<UtilityCarAI> Brain;
    RevState Result = RevState::Normal;  ///< Applied at the start signal.
    Weak<Attachment> PerfectResult;
    Weak<Attachment> OverResult;
    Weak<Attachment> Nitro;

private:
    void ResolveResult();
};

}  // namespace race
