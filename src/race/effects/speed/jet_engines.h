#pragma once

#include <vector>

#include "common/loops/game_loop.h"
#include "engine/core/asset.h"
#include "engine/effects/particle_system.h"
#include "engine/math/color.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/component.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"
#include "race/vehicle/car_events.h"
#include "race/vehicle/rev/rev.h"

namespace race {

enum class JetEngineType { Nitro, Booster };
DESCRIBED_ENUM(JetEngineType);

struct JetEngineData {
    DESCRIBED(JetEngineData);

    JetEngineType EngineType{};
    Color color;
    Color color1;
    Color glowColor;
};

/// The colours of each kind of jet.
class JetEngineDataAsset : public Asset {
public:
    DESCRIBED(JetEngineDataAsset);

    std::vector<JetEngineData> JetEngineDataDictionary;
};

/// One jet's flame and glow, as long as its power from 0 to 1. Until `StopRev` it follows the revving; after that it
/// burns when it is told to.
class JetEngineEffect : public Component, public INode, public IRevEffect {
public:
    DESCRIBED(JetEngineEffect);

    void PowerUp(bool powerUp) { _isPoweringUp = powerUp; }
    void SetRevving(bool isRevving) override { PowerUp(isRevving); }
    void StopRev();
    /// During the rev only a booster jet answers.
    void SetVisual(bool enable);
    void SetJetPower(float power);
    void SetUpJetEngine(Color color, Color color1, Color glowColor);
    void ActiveJetEngine();
    void DeactivateJetEngine();
    void Process(float dt) override;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    Routine BurnOut();

    JetEngineType _engineType{};
    Weak<JetEngineDataAsset> _jetEngineData;
    Weak<MeshRenderer> _jetEngineMeshRenderer;
    Weak<ParticleSystem> _glowEffect;
    // The colours during the rev.
    Color _color;
    Color _color1;
    Color _glowColor;
    float _prewarmDuration = 0.3f;
    float _currentPower = 0;
    bool _usingRev = true;
    bool _isPoweringUp = false;
};

/// Switches all of a car's jets together. They burn while any source holds them on.
class JetFrameEffect : public BaseCarEffect {
public:
    DESCRIBED(JetFrameEffect);

    /// Replaces those that it had.
    void AddJetEngine(std::vector<Weak<JetEngineEffect>> jetEngine) { _jetEngines = std::move(jetEngine); }
    void SetVisualJetFlame(bool enable);

private:
    void Listen(CarEvents& car) override;
    void EndRev();
    void ShowFlames();

    std::vector<Weak<JetEngineEffect>> _jetEngines;
    int _useJetFlameCount = 0;
};

}  // namespace race
