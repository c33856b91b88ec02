#pragma once

#include "common/loops/game_loop.h"
#include "race/loop/game_core.h"

namespace race {

/// Decides which steps of `GameCore` a frame takes.
class ICoreUpdater {
public:
    virtual ~ICoreUpdater() = default;

    /// Once a frame, with the frame's time.
    virtual void Process(float dt) = 0;
};

/// Runs the driver in force once a frame, unless the game is paused.
class GameCoreUpdater : public Component, public INode {
public:
    DESCRIBED(GameCoreUpdater);

    /// It stays in force across scenes. Until there is one, nothing is stepped.
    static void SetUpdater(Shared<ICoreUpdater> updater);

    void Process(float dt) override;

private:
    void WhenEnabled() override { GameLoop::Add(this); }
    void WhenDisabled() override { GameLoop::Remove(this); }
};

/// The driver of a local race: cuts the frame into whole steps and a remainder.
class LocalUpdater final : public ICoreUpdater {
public:
    static constexpr float MaxTimestep = 0.025f;

    static Shared<LocalUpdater> Instance();
    /// Makes it the driver in force.
    static void Init() { GameCoreUpdater::SetUpdater(Instance()); }

    void Process(float dt) override;
};

/// Advances the physics world at the end of each step. While it is switched on, the engine takes no steps of its own.
class PhysicUpdater : public Component, public ICore {
public:
    DESCRIBED(PhysicUpdater);

    void TickUpdate(float dt) override;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
};

}  // namespace race
