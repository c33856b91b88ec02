#pragma once

#include <vector>

/// Where the sound goes. Until the program opens an output, no device is touched and sources play in silence. The
/// output closes with the engine.
namespace engine::SoundOutput {

/// False, with a note in the log and no error, when the machine has no sound card.
bool OpenSpeakers();

/// Makes the sound come out of `Record`, for tests and tools. Throws when the sound library cannot do that.
void OpenLoopback();

inline constexpr int RecordingRate = 44100;

/// Mixes the next seconds of the loopback output: left and right by turns. Call it after each frame, with that frame's
/// length.
std::vector<float> Record(double seconds);

bool IsOpen();

}  // namespace engine::SoundOutput
