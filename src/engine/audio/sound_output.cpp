/*
 * Opens and closes the output by handing devices to the global SoundSystem, which owns them.
 * Whether an output is open is read from there, so no state is kept here.
 */
#include "engine/audio/sound_output.h"

#include <cmath>

#include "engine/audio/sound_system.h"
#include "engine/core/global.h"
#include "engine/core/log.h"

namespace engine {

bool SoundOutput::OpenSpeakers() {
    Global<SoundSystem>().SetDevice(nullptr);  // The library has one current device, so the old one goes first.
    Global<SoundSystem>().SetDevice(SoundDevice::OpenSpeakers());
    if (!IsOpen()) Log::Info("No sound device was found; the game runs silently");
    return IsOpen();
}

void SoundOutput::OpenLoopback() {
    Global<SoundSystem>().SetDevice(nullptr);
    Global<SoundSystem>().SetDevice(SoundDevice::OpenLoopback(RecordingRate));
    if (!IsOpen()) throw InvalidOperationError("The sound library has no loopback device");
}

std::vector<float> SoundOutput::Record(double seconds) {
    // Starts as zeros, so without an output the result is silence of the right length. A sixtieth
    // of a second gives 735 frames, or 1470 floats.
    std::vector<float> stereo(2 * static_cast<std::size_t>(std::lround(seconds * RecordingRate)));
    if (IsOpen()) Global<SoundSystem>().Device()->Render(stereo);
    return stereo;
}

bool SoundOutput::IsOpen() {
    return Global<SoundSystem>().Device() != nullptr;
}

}  // namespace engine
