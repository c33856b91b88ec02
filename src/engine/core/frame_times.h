#pragma once

#include <chrono>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace engine {

/// Where a frame's time goes: by phase, and by the type of the components that are called. Nothing is measured until
/// somebody watches.
class FrameTimes {
public:
    struct Cost {
        std::string Name;
        double Milliseconds = 0;  ///< Of a frame, on average.
    };
    struct Report {
        std::vector<Cost> Phases;      ///< In their order. A race steps its physics inside "EachFrame".
        std::vector<Cost> Components;  ///< The dearest first. Their time is part of the phases'.
    };

    static void Watch(bool on);
    /// Since the last report, or since the watch began.
    static Report Take();

    /// For the engine's loop only.
    template <class Work>
    static void InPhase(std::string_view name, Work work) {
        Measured(work, [&](auto time) { AddPhase(name, time); });
    }
    template <class Component, class Work>
    static void InComponent(const Component& component, Work work) {
        if (!_isWatched) return work();
        const auto& type = typeid(component);  // The work may destroy it.
        Measured(work, [&](auto time) { AddComponent(type, time); });
    }
    static void EndFrame();

private:
    using Clock = std::chrono::steady_clock;

    template <class Work, class Add>
    static void Measured(Work& work, Add add) {
        if (!_isWatched) return work();
        const auto began = Clock::now();
        work();
        add(Clock::now() - began);
    }
    static void AddPhase(std::string_view name, Clock::duration time);
    static void AddComponent(const std::type_info& type, Clock::duration time);

    static inline bool _isWatched = false;
};

}  // namespace engine
