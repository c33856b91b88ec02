#pragma once

#include <vector>

#include "engine/core/weak.h"
#include "race/layer.h"

namespace race {

class CarAudioController;

/// How the cars' sounds are found and silenced in one kind of race.
class AudioStrategy {
public:
    virtual ~AudioStrategy() = default;

    /// Silences the cars, or lets them be heard again. Other sounds go on.
    virtual void Setup(bool isActive) = 0;
    /// Whether the cars are there.
    virtual bool PreSetupCondition() const = 0;
    virtual void FindAudioController(std::vector<Weak<CarAudioController>>& listAudioController) = 0;
};

/// For a race on this device alone, the tutorial's included.
class PvEAudio : public AudioStrategy {
public:
    void Setup(bool isActive) override;
    bool PreSetupCondition() const override;
    /// In the order of the race's cars.
    void FindAudioController(std::vector<Weak<CarAudioController>>& listAudioController) override;

private:
    std::vector<Weak<CarAudioController>> _listAudioController;
};

/// Online the cars are always heard.
class PvPAudio : public AudioStrategy {
public:
    void Setup(bool /*isActive*/) override {}
    bool PreSetupCondition() const override { return true; }
    void FindAudioController(std::vector<Weak<CarAudioController>>& /*listAudioController*/) override {}
};

}  // namespace race
