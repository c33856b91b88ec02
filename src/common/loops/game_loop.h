#pragma once

#include <vector>

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

/// Per-frame work that stops while the game is paused. The class must also be a component or another `Tracked`.
class INode {
public:
    /// `dt` is the frame's scaled time.
    virtual void Process(float dt) = 0;

protected:
    ~INode() = default;
};

/// Runs its nodes once a frame, then its late nodes. One that throws is logged, and one that has been destroyed drops
/// out by itself. A pass allocates nothing.
namespace GameLoop {

using NodeList = std::vector<Weak<INode>>;

/// The node first runs in the next pass. One that is already running then runs twice a pass.
void Add(Weak<INode> node);
/// The node is skipped from now on, and taken out after the next pass. False when it is already waiting for that.
bool Remove(Weak<INode> node);

// Late nodes join and leave at once.
void AddLate(Weak<INode> node);
bool RemoveLate(Weak<INode> node);

/// One pass; `GameLoopUpdater` calls it.
void Process(float dt);

const NodeList& GetNodes();
const NodeList& GetLateNodes();

/// Forgets every node, the waiting ones too.
void ClearCache();
inline void ManualReload() {
    ClearCache();
}

}  // namespace GameLoop

/// Drives `GameLoop`. Its creation empties the loops, so it must come before any node in its scene.
class GameLoopUpdater : public Component {
public:
    DESCRIBED(GameLoopUpdater);

    static Weak<GameLoopUpdater> Instance();

private:
    void WhenCreated() override;
    void EachFrame() override;
    void WhenDestroyed() override;
};

}  // namespace common
