#pragma once

#include <cstdint>
#include <string>

namespace engine {

/// What can be asked of the graphics device itself. None of it starts the device.
namespace DeviceProbe {

/// Empty while there is no device.
std::string DeviceName();
/// Hands the device the commands that are still queued.
void Flush();

/// While this is on, drawn frames are timed on a device that has a timer.
void SetTimesFrames(bool times);
/// The device's nanoseconds for the last timed frame that it has finished; 0 without one.
std::uint32_t GpuFrameTime();

// The drawing of a frame lies between these.
void BeginFrame();
void EndFrame();

}  // namespace DeviceProbe

}  // namespace engine
