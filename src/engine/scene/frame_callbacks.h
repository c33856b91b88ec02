#pragma once

#include <array>
#include <vector>

#include "engine/scene/component.h"

namespace engine {

enum class FrameCallback { PhysicsStep, Frame, Late };

/// The running components, in the order in which they were enabled: those that wait for their start, and those that
/// each per-frame callback reaches. Those that are hidden are passed over. For the engine only.
class FrameCallbacks {
public:
    void Join(Component& component);
    void Leave(Component& component);
    void LeaveForGood(Component& component, FrameCallback callback);

    /// Starts those that wait for it, then makes one pass. Who joins during the pass is left for the next.
    void Run(FrameCallback callback);
    /// Drops the places of those that have left. Only between frames.
    void CloseGaps();

private:
    struct CallList {
        std::vector<Component*> Components;  ///< Null where one has left.
        bool HasGaps = false;
    };

    void RunStarts();
    void Enlist(Component& component);
    void Delist(Component& component, std::size_t list);

    template <void (Component::*callback)()>
    static void Pass(const CallList& list, std::string_view name);

    std::vector<Weak<Component>> _unstarted;
    std::size_t _nextUnstarted = 0;
    std::array<CallList, 3> _lists;
};

}  // namespace engine
