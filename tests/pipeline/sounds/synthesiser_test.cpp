/*
 * Synthesises sounds from short YAML recipes and measures the samples instead of comparing them
 * with stored audio. StrengthOf picks out one frequency at one moment, which lets a test check
 * pitch, timing and level together, while Measure supplies loudness, peak and the seam of a loop.
 * The last test runs the recipes under the content folder through the same two steps and holds
 * them to common limits.
 */
#include "pipeline/sounds/synthesiser.h"

#include <cmath>
#include <complex>
#include <filesystem>
#include <fstream>
#include <numbers>
#include <numeric>
#include <sstream>

#include <gmock/gmock.h>

#include "pipeline/core/yaml.h"
#include "pipeline/sounds/measures.h"

namespace pipeline {
namespace {

Samples SoundOf(std::string_view recipe) {
    return Synthesise(ParseYaml(recipe, "test.sounds.yaml"));
}

/// The amplitude of one frequency in the twentieth of a second from `start`, with full scale at 1.
double StrengthOf(const Samples& samples, double hertz, double start = 0) {
    // In a twentieth of a second a multiple of 20 Hz completes whole cycles, 22 of them at 440 Hz,
    // so such tones do not leak into one another's result.
    const int frames = samples.Rate / 20;
    std::complex<double> sum;
    for (int frame = 0; frame < frames; ++frame) {
        // Reads the first channel alone. A window that reaches past the end of the sound makes
        // `at` throw.
        const double value = samples.Values.at((std::lround(start * samples.Rate) + frame) * samples.Channels);
        sum += value * std::polar(1.0, 2 * std::numbers::pi * hertz * frame / samples.Rate);
    }
    // A sine of amplitude a sums to a * frames / 2, hence the factor 2 / frames. Dividing by 32768
    // brings 16-bit samples to a full scale of 1.
    return 2 * std::abs(sum) / frames / 32768;
}

TEST(SynthesiserTest, PlaysNotesAtTheirPitchTimeAndLoudness) {
    // A4 sounds from 0.1 to 0.4 and A5 from 0.6 to 0.9. The window at 0 is therefore silent, and
    // 0.2 and 0.7 both lie 0.1 into their note.
    const auto sound = SoundOf("{loudness: -23, layers: [{notes: [A4, A5], at: 0.1, every: 0.5, length: 0.3}]}");
    EXPECT_EQ(StrengthOf(sound, 440, 0), 0);
    EXPECT_GT(StrengthOf(sound, 440, 0.2), 0.05);
    EXPECT_NEAR(StrengthOf(sound, 880, 0.7), StrengthOf(sound, 440, 0.2), 0.002);
    EXPECT_NEAR(std::midpoint(Measure(sound).Loudness, Measure(sound).OnPhone), -23, 0.1);
    EXPECT_NEAR(sound.Seconds(), 0.92, 0.002);
}

TEST(SynthesiserTest, SweepsFiltersAndEchoes) {
    const auto sweep = SoundOf("layers: [{pitch: [200, 800], length: 4}]");
    // The geometric mean of 200 and 800 is 400. The window from 1.975 to 2.025 is centred on the
    // middle of the 4 seconds.
    EXPECT_GT(StrengthOf(sweep, 400, 1.975), 0.12) << "half way is the geometric mean";

    const auto saw = SoundOf("layers: [{wave: saw, pitch: 200, length: 0.3}]");
    const auto dull = SoundOf("layers: [{wave: saw, pitch: 200, length: 0.3, lowpass: 500}]");
    // The tenth harmonic of a saw has a tenth of the fundamental's strength. The lowpass lies two
    // octaves below 2000 Hz and weakens it by another (2000 / 500)² = 16.
    EXPECT_NEAR(StrengthOf(saw, 2000, 0.1) / StrengthOf(saw, 200, 0.1), 0.1, 0.003);
    EXPECT_NEAR(StrengthOf(dull, 2000, 0.1) / StrengthOf(dull, 200, 0.1), 0.1 / 16, 0.0005);

    const auto echoed = SoundOf("{echo: {time: 0.5, mix: 0.4}, layers: [{pitch: 200, length: 0.2}]}");
    // The layer ends at 0.2, so at 0.6 nothing but the echo sounds, 0.1 into its copy of the note.
    EXPECT_NEAR(StrengthOf(echoed, 200, 0.6) / StrengthOf(echoed, 200, 0.1), 0.4, 0.01);
}

TEST(SynthesiserTest, LoopsHaveNoSeam) {
    const auto loop = SoundOf(R"({loop: 0.37, reverb: 0.3, layers: [
        {pitch: 101.7, fm: 1, fmRatio: 1.41, vibrato: {rate: 7, depth: 1}, tremolo: {rate: 4, depth: 0.5}},
        {wave: noise, lowpass: 80}, {pitch: 333, at: 0.3, attack: 0.05, decay: 0.5}]})");
    // 0.37 s at 44100 frames a second. The pitches do not complete whole cycles in that time, and
    // the last layer is still decaying when the loop ends.
    EXPECT_EQ(loop.FrameCount(), 16317);
    EXPECT_LE(Measure(loop).Seam, 1);

    Samples cut = loop;
    // Cutting off the end makes the loop jump, which proves that the measure notices a seam at
    // all.
    cut.Values.resize(16000);
    EXPECT_GT(Measure(cut).Seam, 3);
}

TEST(SynthesiserTest, SequencerRepeatsTransposesAndRests) {
    // At tempo 120 a bar of 16 steps lasts 2 s, so the four bars of the tune take 8 s. The chord
    // enters after 4 steps, at 0.5 s. The second bar rests, and the fourth, from 6 s, plays an
    // octave lower, which turns 440 into 220. The drum's `o` falls on step 8, at 7 s, and is
    // softer than the `x` at 6 s.
    const auto music = SoundOf(R"({tempo: 120, tracks: {
        tune: {patterns: {a: ".:4 A4+E5:12"}, play: "a _ a-12*2"},
        drum: {pitch: 3000, length: 0.1, patterns: {a: "x... .... o... ...."}, play: a}}})");
    EXPECT_EQ(music.Seconds(), 8);
    const double full = StrengthOf(music, 440, 0.6);
    EXPECT_GT(full, 0.05);
    EXPECT_NEAR(StrengthOf(music, 659.3, 0.6) / full, 1, 0.05);
    EXPECT_LT(StrengthOf(music, 440, 2.6), 0.001);
    EXPECT_NEAR(StrengthOf(music, 220, 6.6) / full, 1, 0.05);
    EXPECT_NEAR(StrengthOf(music, 3000, 7.02) / StrengthOf(music, 3000, 6.02), 0.45, 0.02);
}

TEST(SynthesiserTest, FaultsNameTheirPlace) {
    // The pattern has 15 steps where a bar has 16. The tracks of 3 and 4 bars clash, whereas the
    // drum's single bar above repeats evenly within 4.
    const std::pair<const char*, const char*> rows[] = {
        {"layers:\n- {pitch: 440, lenght: 1}", "test.sounds.yaml:2"},
        {"layers: [{pitch: H4, length: 1}]", "number"},
        {"layers: [{pitch: 440}]", "needs a length"},
        {"layers: [{pitch: 440, length: -1}]", "from 0 to 60"},
        {"{loop: 1, layers: [{pitch: [440, 880]}]}", "cannot sweep"},
        {"{tempo: 90, tracks: {t: {patterns: {a: 'C4:15'}, play: a}}}", "15 steps"},
        {"{tempo: 90, tracks: {t: {play: '_*3'}, u: {play: '_*4'}}}", "3 bars do not fit"},
    };
    for (const auto& [recipe, message] : rows) {
        EXPECT_THAT([&] { SoundOf(recipe); }, testing::ThrowsMessage<ContentError>(testing::HasSubstr(message)));
    }
}

TEST(SynthesiserTest, TheGamesSoundsAreClean) {
    int count = 0;
    // The path is relative, so the test depends on being run from the folder that holds `content`.
    for (const auto& file : std::filesystem::recursive_directory_iterator("content")) {
        if (!file.path().string().ends_with(".sounds.yaml")) continue;

        std::ostringstream text;
        text << std::ifstream(file.path()).rdbuf();
        const Node recipes = ParseYaml(text.str(), file.path());
        for (const Node& recipe : recipes.Members()) {
            SCOPED_TRACE(recipe.Key());
            const Samples samples = Synthesise(recipe);
            const SoundMeasures measures = Measure(samples);
            EXPECT_LE(measures.Peak, -0.9f);
            EXPECT_THAT(measures.Loudness, testing::AllOf(testing::Gt(-32), testing::Lt(-8)));
            EXPECT_LT(measures.Loudness - measures.OnPhone, 10) << "a phone's speaker leaves too little of it";
            EXPECT_LE(measures.Seam, 1.5f);
            ++count;
        }
    }
    // Without this the test would also pass when no recipe was found.
    EXPECT_GT(count, 0);
}

}  // namespace
}  // namespace pipeline
