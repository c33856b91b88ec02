/*
 * Keeps the lists of nodes in one `Global` and walks them once per unpaused frame. Additions and
 * removals of ordinary nodes wait in lists of their own, which `Process` merges before and after
 * the walk, so a node may ask for either while it runs. Late nodes have no waiting lists and
 * change at once.
 */
#include "common/loops/game_loop.h"

#include <algorithm>

#include "common/loops/discrete_updater.h"
#include "common/time/time_system.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace common {
namespace {

struct LoopNodes {
    GameLoop::NodeList Nodes;
    GameLoop::NodeList LateNodes;
    GameLoop::NodeList AddNodes;
    GameLoop::NodeList RemoveNodes;
    Weak<GameLoopUpdater> Updater;
};

bool HoldsNode(const GameLoop::NodeList& nodes, Weak<INode> node) {
    return std::ranges::find(nodes, node) != nodes.end();
}

bool EraseNode(GameLoop::NodeList& nodes, Weak<INode> node) {
    const auto found = std::ranges::find(nodes, node);
    if (found == nodes.end()) return false;
    nodes.erase(found);
    return true;
}

// Walks by index and copies each node, because a late node may change the list while it runs,
// which would invalidate an iterator or a reference. `skipped` is read afresh for each node, so
// one removed earlier in the same pass no longer runs.
void RunNodes(const GameLoop::NodeList& nodes, const GameLoop::NodeList& skipped, float dt) {
    for (std::size_t index = 0; index < nodes.size(); ++index) {
        const auto node = nodes[index];
        if (!node || HoldsNode(skipped, node)) continue;

        const auto count = nodes.size();
        const INode& running = *node;
        // Taken before the call, since the node may be destroyed by its own `Process` and the log
        // still needs its type.
        const auto& type = typeid(running);
        try {
            node->Process(dt);
        } catch (...) {
            Log::Exception(TypeName(type) + ".Process");
        }
        if (nodes.size() != count) Log::Error("Node list change when processing ({})", TypeName(type));
    }
}

void DropDestroyedNodes(GameLoop::NodeList& nodes) {
    std::erase_if(nodes, [](Weak<INode> node) { return !node; });
}

}  // namespace

void GameLoop::Add(Weak<INode> node) {
    auto& waiting = Global<LoopNodes>().AddNodes;
    if (!HoldsNode(waiting, node)) waiting.push_back(node);
}

bool GameLoop::Remove(Weak<INode> node) {
    auto& waiting = Global<LoopNodes>().RemoveNodes;
    if (HoldsNode(waiting, node)) return false;
    waiting.push_back(node);
    return true;
}

void GameLoop::AddLate(Weak<INode> node) {
    Global<LoopNodes>().LateNodes.push_back(node);
}

bool GameLoop::RemoveLate(Weak<INode> node) {
    return EraseNode(Global<LoopNodes>().LateNodes, node);
}

// The order settles mixed requests. A running node that is removed and added again before the pass
// is listed twice, skipped, loses one entry and runs from the following pass. One that is added
// and then removed never runs.
void GameLoop::Process(float dt) {
    auto& loop = Global<LoopNodes>();
    loop.Nodes.insert(loop.Nodes.end(), loop.AddNodes.begin(), loop.AddNodes.end());
    loop.AddNodes.clear();

    RunNodes(loop.Nodes, loop.RemoveNodes, dt);

    for (const auto node : loop.RemoveNodes) EraseNode(loop.Nodes, node);
    loop.RemoveNodes.clear();
    DropDestroyedNodes(loop.Nodes);
    DropDestroyedNodes(loop.LateNodes);

    // Nothing to skip here: `RemoveLate` has already erased the node.
    RunNodes(loop.LateNodes, {}, dt);
}

const GameLoop::NodeList& GameLoop::GetNodes() {
    return Global<LoopNodes>().Nodes;
}

const GameLoop::NodeList& GameLoop::GetLateNodes() {
    return Global<LoopNodes>().LateNodes;
}

void GameLoop::ClearCache() {
    auto& loop = Global<LoopNodes>();
    for (auto* nodes : {&loop.Nodes, &loop.LateNodes, &loop.AddNodes, &loop.RemoveNodes}) nodes->clear();
}

DESCRIBE(GameLoopUpdater);

Weak<GameLoopUpdater> GameLoopUpdater::Instance() {
    return Global<LoopNodes>().Updater;
}

void GameLoopUpdater::WhenCreated() {
    GameLoop::ClearCache();
    DiscreteUpdater::ClearData();
    Global<LoopNodes>().Updater = this;
}

void GameLoopUpdater::EachFrame() {
    // During a pause the waiting additions and removals stay waiting too.
    if (!TimeSystem::IsPause()) GameLoop::Process(Time::Delta());
}

void GameLoopUpdater::WhenDestroyed() {
    GameLoop::ClearCache();
    Global<LoopNodes>().Updater = nullptr;
}

}  // namespace common
