#pragma once

#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/rev/rev_settings.h"

namespace race {

/// Shows that the engine is being revved: a wheel's smoke, a jet's flame.
class IRevEffect {
public:
    virtual void SetRevving(bool isRevving) = 0;

protected:
    ~IRevEffect() = default;
};

/// The minigame before the start: holding the needle in the green zone fills the tank, which is fired at the start.
class Rev : public Component {
public:
    DESCRIBED(Rev);

    void HoldRev() { IsRevving = true; }
    void ReleaseRev() { IsRevving = false; }
    void SetStartRev(bool startRev) { StartRev = startRev; }
    /// Ends the minigame over the next frames, fires the boost and switches the component off.
    void Apply();
    /// The result of another player's car or of a bot, from the relay.
    void RpcApplyRev(float value);
    void ApplyPerfectRevFOV();

    RevState GetState() const;
    float MaxRev() const { return _gauge.MaxRev; }
    float PerfectThreshold() const { return _perfectThreshold; }
    float OverThreshold() const { return _overThreshold; }
    /// It shrinks from below while it pays.
    Vector2 GetCurrentRevGreenrangeValue() const { return _gauge.Green; }

    void PlayJetEffect(bool play);
    /// Adds to the effects that were below the car when it was switched on.
    void InjectJetEngine(std::vector<Weak<IRevEffect>> jets) { _jetEngineEffects = std::move(jets); }

    float Value = 0;
    bool IsRevving = false;
    bool StartRev = false;               ///< The rev phase has begun.
    bool StopControllingEffect = false;  ///< When set, the effects follow `IsRevving` by themselves.
    Event<float> OnRevValue;             ///< Each frame of the minigame, for the engine's sound.
    Event<> OnApply;

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;

    bool IsPlayed() const;
    void Rise(float speed);
    void FireResult();

    Weak<BaseCarController> _controller;
    Weak<StartRevRemoveConfig> startRevRemoveConfig;
    Weak<Attachment> _nitroAttachment;
    Weak<Attachment> _cameraFovAttachment;
    float _decreaseGreenRangeSpeed = 4;
    float _perfectThreshold = 3;
    float _overThreshold = 5;

    RevGauge _gauge;
    float _bonusNitro = 0;
    float _revDecreaseSpeed = 3;
    bool _minigameActive = false;
    RevState _previousState = RevState::Normal;
    std::vector<Weak<IRevEffect>> _wheelEffects;
    std::vector<Weak<IRevEffect>> _jetEngineEffects;
};

/// Switches on the gauge's numerals, from 0 to the player's car's greatest rev.
class RpmUI : public Component {
public:
    DESCRIBED(RpmUI);

private:
    void WhenStarted() override;

    List<Weak<SceneObject>> NumbersUI;
    Weak<StartRevRemoveConfig> startRevRemoveConfig;
};

}  // namespace race
