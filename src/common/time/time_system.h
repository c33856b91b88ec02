#pragma once

#include "common/stats/modifiable_stat.h"
#include "engine/core/asset.h"
#include "engine/scene/component.h"

namespace common {

/// The game's time scale and pause. Anyone may slow time with a modifier of their own, without knowing of the others.
/// Changes outlive scenes, and reach the engine's clock in the next frame of a `TimeSystemBehaviour`.
namespace TimeSystem {

/// The physics step at scale 1, in seconds.
constexpr float DefaultFixedDeltaTime = 0.02f;

bool IsPause();
void SetIsPause(bool isPause);
void Pause();
void Resume();

/// As of the last `Update`; 0 before the first.
float TimeScale();
/// False when the modifier is already there.
bool AddUniqueModify(const Shared<StatModify<float>>& timeScaler);
bool RemoveModify(const Shared<StatModify<float>>& timeScaler);

/// Removes every modifier and ends the pause.
void Reset();
inline void ManualReload() {
    Reset();
}

void Update();
/// Sets the engine's scale, and its physics step so that there are as many steps in a real second at any scale.
void Apply();
/// Puts the engine's clock back to normal.
void Dispose();

}  // namespace TimeSystem

/// Applies `TimeSystem` once a frame. A second one switches itself off.
class TimeSystemBehaviour : public Component {
public:
    DESCRIBED(TimeSystemBehaviour);

private:
    void WhenCreated() override;
    void EachFrame() override;
    void WhenDestroyed() override { TimeSystem::Dispose(); }
};

/// Lets content pause and resume the game.
class TimeSystemObject : public Asset {
public:
    DESCRIBED(TimeSystemObject);

    void Pause() { TimeSystem::Pause(); }
    void Resume() { TimeSystem::Resume(); }
};

}  // namespace common
