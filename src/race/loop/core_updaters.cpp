/*
 * Splits each frame's time into simulation steps. The frame callback hands its time to the driver
 * in force, which calls `GameCore::Process` once or several times, and a late node then moves the
 * physics world by the same step.
 */
#include "race/loop/core_updaters.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/engine.h"

namespace race {

DESCRIBE(GameCoreUpdater);
DESCRIBE(PhysicUpdater);

namespace {

struct CoreDrivers {
    Shared<LocalUpdater> Local = New<LocalUpdater>();
    Shared<ICoreUpdater> InForce;
};

}  // namespace

void GameCoreUpdater::SetUpdater(Shared<ICoreUpdater> updater) {
    Global<CoreDrivers>().InForce = std::move(updater);
}

void GameCoreUpdater::Process(float dt) {
    // The local copy holds the driver for the whole call, even if a node puts another one in force
    // meanwhile.
    if (const auto updater = Global<CoreDrivers>().InForce) updater->Process(dt);
}

Shared<LocalUpdater> LocalUpdater::Instance() {
    return Global<CoreDrivers>().Local;
}

void LocalUpdater::Process(float dt) {
    // A frame of 0.06 s becomes steps of 0.025, 0.025 and about 0.01. A frame of exactly 0.025 s
    // skips the loop and is one step, and a frame of 0 still makes one call.
    for (; dt > MaxTimestep; dt -= MaxTimestep) GameCore::Process(MaxTimestep);
    GameCore::Process(dt);
}

void PhysicUpdater::TickUpdate(float dt) {
    if (dt != 0) Engine::StepPhysics(dt);
}

void PhysicUpdater::WhenEnabled() {
    Engine::SetAutomaticPhysics(false);
    GameCore::AddLate(this);
}

void PhysicUpdater::WhenDisabled() {
    GameCore::RemoveLate(this);
    Engine::SetAutomaticPhysics(true);
}

}  // namespace race
