/*
 * Adds up time by phase and by component type, then turns the sums into averages per frame. The
 * measuring templates feed the two Add methods, EndFrame counts the frames to divide by, and Take
 * builds the report and starts a new count. All of it lives in one Global ledger.
 */
#include "engine/core/frame_times.h"

#include <algorithm>
#include <typeindex>
#include <unordered_map>
#include <utility>

#include "engine/core/global.h"
#include "engine/core/type_name.h"

namespace engine {
namespace {

using Duration = std::chrono::steady_clock::duration;

struct Ledger {
    // Names are views, so their text must outlive the ledger's entries. A vector keeps phases in
    // the order first measured.
    std::vector<std::pair<std::string_view, Duration>> Phases;
    std::unordered_map<std::type_index, std::pair<const std::type_info*, Duration>> Components;
    int Frames = 0;
};

}  // namespace

void FrameTimes::Watch(bool on) {
    _isWatched = on;
    Global<Ledger>() = {};
}

void FrameTimes::EndFrame() {
    if (_isWatched) ++Global<Ledger>().Frames;
}

void FrameTimes::AddPhase(std::string_view name, Clock::duration time) {
    auto& phases = Global<Ledger>().Phases;
    const auto known = std::ranges::find(phases, name, &std::pair<std::string_view, Duration>::first);
    if (known == phases.end()) {
        phases.emplace_back(name, time);
    } else {
        known->second += time;
    }
}

void FrameTimes::AddComponent(const std::type_info& type, Clock::duration time) {
    auto& entry = Global<Ledger>().Components.try_emplace(type, &type, Duration()).first->second;
    entry.second += time;
}

FrameTimes::Report FrameTimes::Take() {
    const auto ledger = std::exchange(Global<Ledger>(), {});
    const auto perFrame = [&](Duration time) {
        // 30 ms over 10 frames give 3; the floor of 1 avoids dividing by zero before a frame has
        // ended.
        return std::chrono::duration<double, std::milli>(time).count() / std::max(ledger.Frames, 1);
    };
    Report report;
    for (const auto& [name, time] : ledger.Phases) report.Phases.push_back({std::string(name), perFrame(time)});
    for (const auto& [_, entry] : ledger.Components)
        report.Components.push_back({TypeName(*entry.first), perFrame(entry.second)});
    std::ranges::sort(report.Components, std::greater(), &Cost::Milliseconds);
    return report;
}

}  // namespace engine
