/*
 * Measures time in two ways over one shared `Stopwatches` state: named watches on the engine's
 * unscaled clock, and a single code timer on the steady clock. A named watch runs from `Start`
 * until its first `End`, and can be read at any point between or after.
 */
#include "common/time/stopwatches.h"

#include <chrono>
#include <map>
#include <optional>

#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/platform/device.h"
#include "engine/text/format.h"

namespace common {
namespace {

struct Stopwatches {
    struct Watch {
        double Start = 0;
        // Empty while the watch is running.
        std::optional<double> End;
    };

    std::map<std::string, Watch> ByKey;
    std::chrono::steady_clock::time_point CodeStart = std::chrono::steady_clock::now();
};

}  // namespace

void TimeTracker::Start(const std::string& key) {
    // Replaces the whole entry, which also clears an earlier `End`.
    Global<Stopwatches>().ByKey[key] = {.Start = Time::PreciseUnscaledNow()};
}

void TimeTracker::End(const std::string& key) {
    auto& watches = Global<Stopwatches>().ByKey;
    const auto found = watches.find(key);
    // Only the first `End` counts; a later one, or one for an unknown key, changes nothing.
    if (found != watches.end() && !found->second.End) found->second.End = Time::PreciseUnscaledNow();
}

float TimeTracker::Get(const std::string& key) {
    const auto& watches = Global<Stopwatches>().ByKey;
    const auto found = watches.find(key);
    if (found == watches.end()) return -1;
    // A running watch is read against the present time. The subtraction is done in double and
    // narrowed afterwards, so that a small difference between large times keeps its precision.
    return static_cast<float>(found->second.End.value_or(Time::PreciseUnscaledNow()) - found->second.Start);
}

void TimeTracker::Reset(const std::string& key) {
    Global<Stopwatches>().ByKey.erase(key);
}

void TimeTracker::Clear() {
    Global<Stopwatches>().ByKey.clear();
}

void CodeExecutionTimer::Start(std::string_view classWatch, std::string_view methodWatch) {
    Log::Info("[CodeExecutionTimer] Star watch started at {} - {} - {}", ToText(Device::LocalNow()), classWatch,
              methodWatch);
    // Taken after the log call, so that writing the message is not measured.
    Global<Stopwatches>().CodeStart = std::chrono::steady_clock::now();
}

void CodeExecutionTimer::StopAndLogTime(std::string_view classWatch, std::string_view methodWatch) {
    const auto start = Global<Stopwatches>().CodeStart;
    // Read before the log call for the same reason, and rounded down to whole milliseconds: 1.9 ms
    // is logged as 1. The start is left as it was, so a second stop measures from the same point.
    const auto elapsed = std::chrono::floor<std::chrono::milliseconds>(std::chrono::steady_clock::now() - start);
    Log::Info("[CodeExecutionTimer] Stop watch ended at {} - {} - {} \n Time elapsed: {}", ToText(Device::LocalNow()),
              classWatch, methodWatch, elapsed.count());
}

}  // namespace common
