#pragma once

#include "common/loops/game_loop.h"

namespace common {

/// Runs two sets of nodes on alternate passes of `GameLoop`, the odd set first: for work that can do with every second
/// frame. A node gets the time of one frame, not of two. One that throws ends its set's turn.
class DiscreteUpdater : public Component, public INode {
public:
    DESCRIBED(DiscreteUpdater);

    /// A larger set is not run.
    static constexpr std::size_t MaxNodes = 500;

    // A node is in a set at most once. Changes count from the set's next turn.
    static void AddEven(Weak<INode> node);
    static void AddOdd(Weak<INode> node);
    static void RemoveEven(Weak<INode> node);
    static void RemoveOdd(Weak<INode> node);
    static void ClearData();

    void Process(float dt) override;

private:
    void WhenEnabled() override { GameLoop::Add(this); }
    void WhenDisabled() override { GameLoop::Remove(this); }
    void WhenDestroyed() override { ClearData(); }

    bool _isOddTick = false;
};

}  // namespace common
