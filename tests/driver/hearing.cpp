#include "tests/driver/hearing.h"

#include <algorithm>
#include <cmath>

#include <fmt/core.h>

#include "engine/audio/sound_output.h"
#include "engine/audio/wav.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/platform/files.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

constexpr int Rate = SoundOutput::RecordingRate;

const CommandSet hearingCommands{
    {"listen", "", "hear what the game plays from now on, in place of what was heard before",
     [](Driver&, Words&) { Global<Hearing>().Take(); }},
    {"heard", "[FILE]", "print how loud it has been, and keep it as a WAV file",
     [](Driver&, Words& words) {
         const auto heard = Global<Hearing>().Take(words.IsEmpty() ? "" : words.Text());
         fmt::print("{}\n", heard.ToString());
     }},
};

Bytes ToWav(const std::vector<float>& stereo) {
    Samples samples{.Rate = Rate, .Channels = 2};
    for (const float value : stereo)
        samples.Values.push_back(static_cast<std::int16_t>(std::lround(std::clamp(value, -1.0f, 1.0f) * 32767)));
    return EncodeWav(samples);
}

}  // namespace

std::string Heard::ToString() const {
    return fmt::format("{:.1f} s at {:.1f} LUFS, on a phone {:.1f}, with a peak of {:.1f} dB", Seconds, Loudness,
                       OnPhone, Peak);
}

Hearing::Hearing() : FrameSystem({FramePhase::Drawing}) {
    SoundOutput::OpenLoopback();
}

void Hearing::Run(FramePhase) {
    const auto heard = SoundOutput::Record(Time::UnscaledDelta());
    _stereo.insert(_stereo.end(), heard.begin(), heard.end());
}

Heard Hearing::Take(const std::filesystem::path& file) {
    if (!file.empty()) Files::Write(file, ToWav(_stereo));

    LoudnessMeter loudness(Rate), onPhone(Rate, LoudnessMeter::Speakers::Phone);
    float peak = 1e-5f;
    for (std::size_t at = 0; at < _stereo.size(); at += 2) {
        const float left = _stereo[at], right = _stereo[at + 1];
        loudness.Add(left, right);
        onPhone.Add(left, right);
        peak = std::max({peak, std::abs(left), std::abs(right)});
    }
    const double seconds = static_cast<double>(_stereo.size() / 2) / Rate;
    _stereo.clear();
    return {.Seconds = seconds,
            .Loudness = loudness.Overall(),
            .OnPhone = onPhone.Overall(),
            .Peak = 20 * std::log10(peak)};
}

}  // namespace driver
