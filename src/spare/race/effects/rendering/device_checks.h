#pragma once

#include <string>
#include <vector>

#include "common/components/singleton.h"
#include "engine/tasks/routine.h"
#include "race/layer.h"

namespace race {

/// Tells whether the graphics device is what holds the frame rate down. Its figures are those of the last finished
/// window; a device without a timer counts as taking no time.
class GpuBoundChecker : public MonoSingleton<GpuBoundChecker> {
public:
    DESCRIBED(GpuBoundChecker);

    /// Adds one frame to the running window.
    void AddFrame(float gpuMilliseconds, float frameSeconds);
    float FPS() const { return _fps; }

    // In milliseconds.
    float averageGPUTime = 0;
    float averageCPUTime = 0;
    float gpuUtilization = 0;  ///< The device's share of the two.
    bool IsGpuBound = false;

private:
    struct MeasuringWindow {
        int frameCount = 0;
        float accumulatedGPUTime = 0;
        float timeSinceLastUpdate = 0;
    };

    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    float updateInterval = 0.5f;  ///< Real seconds.
    float gpuBoundThreshold = 0.2f;

    MeasuringWindow _window;
    float _fps = 0;
};

/// Flushes the graphics commands at the end of each frame, on the chips that need it. Elsewhere it removes itself.
class FixGLClear : public Component {
public:
    DESCRIBED(FixGLClear);

    void Stop() { StopRoutines(); }

private:
    void WhenStarted() override;

    std::vector<std::string> _deviceName{"MSM8917", "MSM8953", "SDM450", "SDM632", "QM215", "SDM439"};
};

}  // namespace race
