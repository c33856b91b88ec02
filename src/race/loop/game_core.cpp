/*
 * Keeps the simulation's nodes and routines in one global state and steps them in a fixed order:
 * nodes, routines, late nodes. The nodes are held weakly, the routines are shared. The lists are
 * walked by index from the end, so whatever is appended during a walk lies beyond it and waits.
 * Removing a node or stopping a routine only marks it; the nodes' gaps are closed before a walk
 * and the finished routines dropped after it.
 */
#include "race/loop/game_core.h"

#include <algorithm>
#include <vector>

#include "engine/core/global.h"

namespace race {

namespace {

using CoreNodes = std::vector<Weak<ICore>>;

/// Whoever leaves only empties its place, so that a pass under way keeps its indices. The next pass closes the gaps.
struct CoreState {
    CoreNodes Nodes;
    CoreNodes LateNodes;
    std::vector<Shared<TickCoroutine>> Routines;
    float DeltaTime = 0;
};

CoreState& Core() {
    return Global<CoreState>();
}

bool RemoveCoreNode(CoreNodes& nodes, Weak<ICore> node) {
    const auto found = std::ranges::find(nodes, node);
    if (found == nodes.end()) return false;

    *found = nullptr;
    return true;
}

template <class Tick>
void PassOver(CoreNodes& nodes, Tick tick) {
    // This has to come before the loop, as erasing shifts the indices. It also drops nodes that
    // were destroyed without being removed.
    std::erase_if(nodes, [](Weak<ICore> node) { return !node; });
    // The size is read once: with three nodes the order is 2, 1, 0, and one added meanwhile lands
    // at index 3, out of reach. Iterators would not do, since an addition may reallocate the
    // vector.
    for (auto index = nodes.size(); index-- > 0;) {
        if (const auto node = nodes[index]) tick(*node);
    }
}

void AdvanceRoutines(std::vector<Shared<TickCoroutine>>& routines) {
    for (auto index = routines.size(); index-- > 0;) {
        // A copy and not a reference, because the routine may start another one and thereby move
        // the vector's contents.
        const auto routine = routines[index];
        // `IsActive` must be asked first: it is false once the owner has gone, and only then may
        // the owner be dereferenced.
        if (!routine->IsActive() || !routine->Owner()->IsActiveAndEnabled()) continue;

        try {
            routine->Advance();
        } catch (...) {
            // Asked for anew, because the failing step may have destroyed the owner.
            const auto owner = routine->Owner();
            Log::Error("Exception in coroutine for {}: {}", owner ? owner->Name() : "",
                       MessageOf(std::current_exception()));
        }
    }
    std::erase_if(routines, [](const auto& routine) { return !routine->IsActive(); });
}

}  // namespace

void GameCore::Add(Weak<ICore> node) {
    Core().Nodes.push_back(node);
}

void GameCore::AddLate(Weak<ICore> node) {
    Core().LateNodes.push_back(node);
}

bool GameCore::Remove(Weak<ICore> node) {
    return RemoveCoreNode(Core().Nodes, node);
}

bool GameCore::RemoveLate(Weak<ICore> node) {
    return RemoveCoreNode(Core().LateNodes, node);
}

void GameCore::Process(float dt) {
    auto& core = Core();
    core.DeltaTime = dt;
    PassOver(core.Nodes, [dt](ICore& node) { Guarded("Simulation node", [&] { node.TickUpdate(dt); }); });
    // Runs after the nodes, so the routines see what this step has already changed.
    AdvanceRoutines(core.Routines);
    try {
        // The first error skips the late nodes that are left, and also the rest of the frame's
        // steps in `LocalUpdater::Process`.
        PassOver(core.LateNodes, [dt](ICore& node) { node.TickUpdate(dt); });
    } catch (...) {
        Log::Exception("Late simulation node");
        throw;
    }
}

float GameCore::DeltaTime() {
    return Core().DeltaTime;
}

// The value holds only until the next `Process`, which writes its own.
void GameCore::SetDeltaTime(float dt) {
    Core().DeltaTime = dt;
}

Shared<TickCoroutine> GameCore::StartTickCoroutine(Weak<Component> owner, TickRoutine routine) {
    if (!owner) {
        Log::Error("Cannot start a tick routine on a missing owner");
        return nullptr;
    }

    const auto coroutine = New<TickCoroutine>(owner, std::move(routine));
    // Taken before the first step, which may destroy the owner.
    const std::string ownerName = owner->Name();
    try {
        coroutine->Advance();
    } catch (...) {
        Log::Error("Exception in the first step of a tick routine of {}: {}", ownerName,
                   MessageOf(std::current_exception()));
    }
    // A routine that ends in its first step never enters the list. One started by a node is
    // advanced again later in the same `Process`; one started by another routine waits for the
    // next.
    if (coroutine->IsActive()) Core().Routines.push_back(coroutine);
    return coroutine;
}

void GameCore::StopTickCoroutine(Weak<Component> owner, const Shared<TickCoroutine>& coroutine) {
    if (coroutine && coroutine->Owner() == owner) coroutine->Stop();
}

void GameCore::StopAllTickCoroutine(Weak<Component> owner) {
    for (const auto& coroutine : Core().Routines) StopTickCoroutine(owner, coroutine);
}

void GameCore::ManualReload() {
    auto& core = Core();
    std::ranges::fill(core.Nodes, nullptr);
    std::ranges::fill(core.LateNodes, nullptr);
    // The stopped routines stay in the list until the next `AdvanceRoutines`, so this may be
    // called from within a routine without shifting the indices.
    for (const auto& coroutine : core.Routines) coroutine->Stop();
}

}  // namespace race
