/*
 * Runs two global sets of nodes on alternating ticks, so a node in one set has its turn at every
 * second `Process`. Joining and leaving change the sets at once, while a running tick works from a
 * snapshot.
 */
#include "common/loops/discrete_updater.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace common {
namespace {

struct DiscreteSets {
    // Reserved once, so that snapshots up to the limit need no allocation.
    DiscreteSets() { CurrentNodes.reserve(DiscreteUpdater::MaxNodes); }

    GameLoop::NodeList EvenNodes;
    GameLoop::NodeList OddNodes;
    GameLoop::NodeList CurrentNodes;  ///< The snapshot of the set that is being run.
};

void JoinSet(GameLoop::NodeList& set, Weak<INode> node) {
    if (std::ranges::find(set, node) == set.end()) set.push_back(node);
}

}  // namespace

DESCRIBE(DiscreteUpdater);

void DiscreteUpdater::AddEven(Weak<INode> node) {
    JoinSet(Global<DiscreteSets>().EvenNodes, node);
}

void DiscreteUpdater::AddOdd(Weak<INode> node) {
    JoinSet(Global<DiscreteSets>().OddNodes, node);
}

void DiscreteUpdater::RemoveEven(Weak<INode> node) {
    std::erase(Global<DiscreteSets>().EvenNodes, node);
}

void DiscreteUpdater::RemoveOdd(Weak<INode> node) {
    std::erase(Global<DiscreteSets>().OddNodes, node);
}

void DiscreteUpdater::ClearData() {
    Global<DiscreteSets>().EvenNodes.clear();
    Global<DiscreteSets>().OddNodes.clear();
}

void DiscreteUpdater::Process(float dt) {
    _isOddTick = !_isOddTick;
    auto& sets = Global<DiscreteSets>();
    auto& set = _isOddTick ? sets.OddNodes : sets.EvenNodes;
    // Destroyed nodes go first, so they don't count towards the limit.
    std::erase_if(set, [](Weak<INode> node) { return !node; });
    // Over the limit, the whole set misses this tick.
    if (set.size() > MaxNodes) return Log::Error("Too many nodes in DiscreteUpdater");

    // A node may add or remove nodes while it runs; looping over the set itself would then break.
    // A node removed during the tick can still get its turn.
    sets.CurrentNodes = set;
    for (const auto node : sets.CurrentNodes) {
        if (node) node->Process(dt);
    }
}

}  // namespace common
