#pragma once

#include <vector>

#include "engine/scene/transform.h"
#include "race/vehicle/player.h"

namespace race {

class BaseCarMachine;

/// Moves its object by an offset that changes every frame, taking the last one back first.
class TransformOffset : public Component {
public:
    DESCRIBED(TransformOffset);

protected:
    void EachFrame() override;

    virtual Vector3 NextTranslate() const = 0;
    /// Euler degrees.
    virtual Vector3 NextRotate() const = 0;

private:
    Vector3 _lastTranslate;
    Vector3 _lastRotate;
};

struct NoiseParams {
    DESCRIBED(NoiseParams);

    float GetValueAt(float time, float timeOffset) const;

    float Frequency = 0;
    float Amplitude = 0;    ///< From the lowest value to the highest.
    bool Constant = false;  ///< A cosine in place of noise.
};

/// Sways by sums of noise channels.
class TransformNoise : public TransformOffset {
public:
    DESCRIBED(TransformNoise);

    float Weight = 1;

private:
    Vector3 NextTranslate() const override;
    Vector3 NextRotate() const override;

    std::vector<NoiseParams> _positionNoiseX;
    std::vector<NoiseParams> _positionNoiseY;
    std::vector<NoiseParams> _positionNoiseZ;
    std::vector<NoiseParams> _orientationNoiseX;
    std::vector<NoiseParams> _orientationNoiseY;
    std::vector<NoiseParams> _orientationNoiseZ;
};

/// Makes a noise grow with the speed of the player's car. It is disabled until `Init`.
class CarNoiseObserver : public CarDependant {
public:
    DESCRIBED(CarNoiseObserver);

    void Init(Weak<BaseCarController> player) override;

private:
    void EachFrame() override;

    Weak<TransformNoise> _noise;
    Weak<BaseCarMachine> _machine;
};

}  // namespace race
