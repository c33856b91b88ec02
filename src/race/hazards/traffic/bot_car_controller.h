#pragma once

#include "engine/audio/audio_source.h"
#include "race/hazards/lap_watch.h"
#include "race/hazards/traffic/road_vehicle.h"

namespace race {

/// Traffic: keeps its lane and its speed from its lap on, until a car hits it.
class BotCarController : public RoadVehicle {
public:
    DESCRIBED(BotCarController);

    void Process(float dt) override;
    void Interact(Weak<BaseCarController> vehicle) override;
    float TravelDistance() const override { return _traveledDistance.value_or(0); }

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void JoinRace();
    void StartMove() { _isRevEnd = true; }
    bool IsSounding() const;
    /// Starts the driving loop whenever the car comes within earshot.
    void SoundWhereHeard();
    void SetLapActive(int lap);

    /// Unless it is given, it is where the object stands, and so is `_offset`.
    std::optional<float> _traveledDistance;
    float _speed = 0;
    float _offset = 0;
    float _height = 0;
    int _moveDirection = 0;  ///< Other than 0 is against the race.
    int _lapActive = 0;
    int _lapDisable = 2;
    bool _useLifetime = false;
    float _lifetime = 10;  ///< Seconds of driving.
    Weak<AudioClip> _audioClip;

    Shared<LapWatch> _laps = New<LapWatch>();
    Weak<AudioSource> _audioSource;  ///< Lent by the sound manager while the car sounds.
    float _timer = 0;
    bool _isInteracted = false;
    bool _isRevEnd = false;
};

}  // namespace race
