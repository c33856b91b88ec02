#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

#include "engine/audio/loudness_meter.h"
#include "engine/core/frame_system.h"
#include "tests/driver/driver.h"

namespace driver {

/// What a player has heard for a while.
struct Heard {
    /// On one line.
    std::string ToString() const;

    double Seconds = 0;
    float Loudness = 0;  ///< In LUFS, as are the next.
    float OnPhone = 0;   ///< What a phone's speaker leaves of it.
    float Peak = 0;      ///< In dB, with full scale at 0.
};

/// Hears all that the game plays, as `Global<Hearing>()`, from the first use on.
class Hearing : public FrameSystem {
public:
    Hearing();

    /// What has come since the last call. A `file` gets it as WAV.
    Heard Take(const std::filesystem::path& file = {});

private:
    void Run(FramePhase) override;

    std::vector<float> _stereo;
};

}  // namespace driver
