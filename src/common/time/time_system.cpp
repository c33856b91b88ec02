/*
 * Keeps one global time scale and pause flag and passes them to the engine's clock. Setters only
 * change the stored state; `TimeSystemBehaviour` applies it each frame, calling `Update` to work
 * out the scale and then `Apply` to set it. The pause is kept apart from the modifiers, so
 * resuming brings back whatever scale they give.
 */
#include "common/time/time_system.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace common {
namespace {

struct GameTime {
    ModifiableStat<float> Scale{1.0f};
    bool IsPause = false;
    Weak<TimeSystemBehaviour> Behaviour;
};

void SetEngineScale(float scale) {
    Time::SetScale(scale);
    // At scale 0.5 the step is 0.01 scaled seconds, which is 0.02 real ones, so there are still 50
    // steps in a real second.
    Time::SetPhysicsStep(scale * TimeSystem::DefaultFixedDeltaTime);
}

}  // namespace

bool TimeSystem::IsPause() {
    return Global<GameTime>().IsPause;
}

void TimeSystem::SetIsPause(bool isPause) {
    Global<GameTime>().IsPause = isPause;
}

void TimeSystem::Pause() {
    if (IsPause()) Log::Info("Time system is already paused");
    SetIsPause(true);
}

void TimeSystem::Resume() {
    if (!IsPause()) Log::Info("Time system is already resumed");
    SetIsPause(false);
}

float TimeSystem::TimeScale() {
    return Global<GameTime>().Scale.FinalStat();
}

bool TimeSystem::AddUniqueModify(const Shared<StatModify<float>>& timeScaler) {
    auto& scale = Global<GameTime>().Scale;
    if (scale.Contain(timeScaler)) return false;
    scale.AddModify(timeScaler);
    return true;
}

bool TimeSystem::RemoveModify(const Shared<StatModify<float>>& timeScaler) {
    return Global<GameTime>().Scale.RemoveModify(timeScaler);
}

void TimeSystem::Reset() {
    Global<GameTime>().Scale.Clear();
    SetIsPause(false);
}

void TimeSystem::Update() {
    Global<GameTime>().Scale.Update();
}

void TimeSystem::Apply() {
    // Bypasses `SetEngineScale`, which would also set the physics step to zero.
    if (IsPause()) return Time::SetScale(0);
    SetEngineScale(TimeScale());
}

void TimeSystem::Dispose() {
    SetEngineScale(1);
}

DESCRIBE(TimeSystemBehaviour);

void TimeSystemBehaviour::WhenCreated() {
    auto& live = Global<GameTime>().Behaviour;
    // The first behaviour keeps its place; a later one returns before it can replace it.
    if (live) return SetEnabled(false);
    live = this;
}

void TimeSystemBehaviour::EachFrame() {
    TimeSystem::Update();
    TimeSystem::Apply();
}

DESCRIBE(TimeSystemObject, METHOD(Pause), METHOD(Resume));

}  // namespace common
