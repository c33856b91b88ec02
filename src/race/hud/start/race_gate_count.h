#pragma once

#include <vector>

#include "engine/math/color.h"
#include "engine/render/material.h"
#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

class LedTV;
class RaceGate;

/// One lamp of the gate.
struct TrafficLight {
    DESCRIBED(TrafficLight);

    enum class LightType { None, Red, Yellow, Green };

    int Index = 0;  ///< Of its renderer.
    LightType TypeLight = LightType::None;
    Weak<Material> LightMaterial;
};
DESCRIBED_ENUM(TrafficLight::LightType);

/// Counts the start down on the gate's board and lamps, then announces each lap and the finish.
class RaceGateCount : public Component {
public:
    DESCRIBED(RaceGateCount);

    void StartCountDown();
    /// `lap` is the one that the player has just begun.
    void OnPlayerPassGate(int lap);
    void SetColorLight(TrafficLight::LightType type) const;

private:
    void WhenEnabled() override;
    void WhenStarted() override;
    void WhenDisabled() override;
    Routine CountDown();
    void ShowLap(int lap, bool isAnimated) const;
    void ShowFinish() const;

    Weak<RaceGate> _raceGate;
    Weak<LedTV> _ledTV;
    Color greenTextColor = Colors::Green;
    Color redTextColor = Colors::Red;
    std::vector<TrafficLight> lights;
    std::vector<Weak<Renderer>> _lightMeshs;

    bool _hasCounted = false;
};

}  // namespace race
