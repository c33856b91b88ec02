#include "engine/render/device_probe.h"

#include <string_view>
#include <utility>

#include "engine/core/global.h"
#include "engine/render/gl/gl_device.h"

namespace engine {

namespace {

constexpr std::string_view TimerExtension = "GL_EXT_disjoint_timer_query";
constexpr GLenum TimeElapsedQuery = 0x88BF;

/// One query is out at a time, so that nothing ever waits for the device.
struct FrameTimer {
    bool IsWanted = false;
    bool IsRunning = false;
    bool IsPending = false;
    GLuint Query = 0;  ///< It goes with the context.
    GLuint Nanoseconds = 0;
};

std::string_view DeviceText(GLenum name) {
    return GlDevice::Running() ? reinterpret_cast<const char*>(glGetString(name)) : "";
}

}  // namespace

std::string DeviceProbe::DeviceName() {
    return std::string(DeviceText(GL_RENDERER));
}

void DeviceProbe::Flush() {
    if (GlDevice::Running()) glFlush();
}

void DeviceProbe::SetTimesFrames(bool times) {
    Global<FrameTimer>().IsWanted = times;
}

std::uint32_t DeviceProbe::GpuFrameTime() {
    return Global<FrameTimer>().Nanoseconds;
}

void DeviceProbe::BeginFrame() {
    auto& timer = Global<FrameTimer>();
    if (!timer.IsWanted) return;
    if (timer.Query == 0) {
        if (DeviceText(GL_EXTENSIONS).find(TimerExtension) == std::string_view::npos) return;
        glGenQueries(1, &timer.Query);
    }
    if (timer.IsPending) {
        GLuint isReady = GL_FALSE;
        glGetQueryObjectuiv(timer.Query, GL_QUERY_RESULT_AVAILABLE, &isReady);
        if (!isReady) return;
        glGetQueryObjectuiv(timer.Query, GL_QUERY_RESULT, &timer.Nanoseconds);
    }
    glBeginQuery(TimeElapsedQuery, timer.Query);
    timer.IsRunning = timer.IsPending = true;
}

void DeviceProbe::EndFrame() {
    if (std::exchange(Global<FrameTimer>().IsRunning, false)) glEndQuery(TimeElapsedQuery);
}

}  // namespace engine
