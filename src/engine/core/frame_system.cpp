/*
 * Keeps a list of systems for each frame phase: constructing a system enters it, destroying it
 * removes it, and running a phase times one list and calls its members in order of registration.
 */
#include "engine/core/frame_system.h"

#include <array>
#include <vector>

#include "engine/core/frame_times.h"
#include "engine/core/global.h"
#include "engine/core/log.h"

namespace engine {

namespace {

// Indexed by FramePhase, so the order must follow the enum: Physics is 3 and finds the fourth
// name.
constexpr std::array<std::string_view, static_cast<std::size_t>(FramePhase::Count)> PhaseNames{
    "Window",  "Input",     "Pointer events", "Physics", "Tweens", "Animators",
    "Cameras", "Particles", "Layout",         "Sound",   "Drawing"};

struct SystemsByPhase {
    std::vector<FrameSystem*>& In(FramePhase phase) { return Phases.at(static_cast<std::size_t>(phase)); }

    std::array<std::vector<FrameSystem*>, static_cast<std::size_t>(FramePhase::Count)> Phases;
};

}  // namespace

FrameSystem::FrameSystem(std::initializer_list<FramePhase> phases) {
    // Asking for the lists here makes them before the derived system's own Global is registered,
    // so a reset destroys them after it.
    auto& systems = Global<SystemsByPhase>();
    for (const auto phase : phases) systems.In(phase).push_back(this);
}

FrameSystem::~FrameSystem() {
    for (auto& systems : Global<SystemsByPhase>().Phases) std::erase(systems, this);
}

void FrameSystem::RunPhase(FramePhase phase) {
    const auto& systems = Global<SystemsByPhase>().In(phase);
    FrameTimes::InPhase(PhaseNames.at(static_cast<std::size_t>(phase)), [&] {
        for (std::size_t index = 0; index < systems.size(); ++index) {  // A system may bring another into being.
            Guarded("Engine system", [&] { systems[index]->Run(phase); });
        }
    });
}

}  // namespace engine
