/*
 * Averages device and frame times over a window to judge whether the graphics device limits the
 * frame rate, and flushes graphics commands on certain chips. EachFrame hands the probe's time to
 * AddFrame, which publishes its figures only when a window closes and then starts a new one. The
 * singleton instance switches the probe's timing on and off with itself.
 */
#include "spare/race/effects/rendering/device_checks.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/render/device_probe.h"
#include "engine/tasks/wait.h"

namespace race {

DESCRIBE(GpuBoundChecker, FIELD(updateInterval), FIELD(gpuBoundThreshold));
DESCRIBE(FixGLClear, FIELD(_deviceName), METHOD(Stop));

namespace {

Routine FlushEachFrame() {
    while (true) {
        co_await EndOfFrame();
        DeviceProbe::Flush();
    }
}

}  // namespace

void GpuBoundChecker::AddFrame(float gpuMilliseconds, float frameSeconds) {
    constexpr float MillisecondsASecond = 1000;
    ++_window.frameCount;
    _window.accumulatedGPUTime += gpuMilliseconds;
    _window.timeSinceLastUpdate += frameSeconds;
    // The second test matters when the interval is 0 and time stands still: the divisions below
    // could then become 0 / 0.
    if (_window.timeSinceLastUpdate < updateInterval || _window.timeSinceLastUpdate == 0) return;

    const auto frames = static_cast<float>(_window.frameCount);
    averageGPUTime = _window.accumulatedGPUTime / frames;
    averageCPUTime = _window.timeSinceLastUpdate * MillisecondsASecond / frames;
    _fps = MillisecondsASecond / (averageGPUTime + averageCPUTime);
    gpuUtilization = averageGPUTime / (averageGPUTime + averageCPUTime);
    IsGpuBound = gpuUtilization > gpuBoundThreshold;
    _window = {};
}

void GpuBoundChecker::WhenEnabled() {
    // A duplicate must not touch the timing that the one instance relies on.
    if (IsInstance()) DeviceProbe::SetTimesFrames(true);
}

void GpuBoundChecker::WhenDisabled() {
    if (IsInstance()) DeviceProbe::SetTimesFrames(false);
}

void GpuBoundChecker::EachFrame() {
    constexpr float NanosecondsAMillisecond = 1e6f;
    AddFrame(static_cast<float>(DeviceProbe::GpuFrameTime()) / NanosecondsAMillisecond, Time::UnscaledDelta());
}

void FixGLClear::WhenStarted() {
    const std::string device = DeviceProbe::DeviceName();
    // A chip's name may stand anywhere within the device's name.
    if (std::ranges::none_of(_deviceName, [&](const auto& chip) { return device.find(chip) != std::string::npos; }))
        return Destroy(this);
    StartRoutine(FlushEachFrame());
}

}  // namespace race
