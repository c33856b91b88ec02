/*
 * Plays a generated sine tone through audio sources and checks both their state and the sound that
 * comes out. State tests need no device, while output tests open a loopback, run frames and record
 * what was mixed in them. Loudness is compared with a level measured in the fixture's constructor,
 * and pitch is found by counting waves. Later tests cover sounds from content, streamed music, a
 * loudness meter and the reading of damaged wave data.
 */
#include <cmath>
#include <numbers>

#include "engine/audio/audio_listener.h"
#include "engine/audio/loudness_meter.h"
#include "engine/audio/recording.h"
#include "engine/audio/sound_output.h"
#include "engine/audio/wav.h"
#include "engine/core/frame_time.h"
#include "pipeline/sounds/vorbis_encoder.h"
#include "spare/engine/animation/sound_tweens.h"
#include "tests/support/content/content_test.h"

namespace engine {
namespace {

constexpr int ToneHertz = 441;

// A clip of one second holds exactly 441 waves, so it loops without a jump at the seam. The peak
// of 8000 is about a quarter of the 16-bit range, which leaves room for doubling the level.
Weak<AudioClip> ToneClip(double seconds) {
    Samples samples;
    for (int frame = 0; frame < seconds * samples.Rate; ++frame) {
        const double angle = 2 * std::numbers::pi * ToneHertz * frame / samples.Rate;
        samples.Values.push_back(static_cast<std::int16_t>(8000 * std::sin(angle)));
    }
    return Asset::Create<AudioClip>(std::move(samples));
}

class SoundTest : public test::EngineTest {
protected:
    SoundTest() {
        FrameSeconds = 0.05;
        Source->SetClip(ToneClip(1));
    }

    // Fully spatial, with 100 units between the two distances, so linear roll-off loses a
    // hundredth per unit. It resets the blend to 1, so a test that wants another must set it
    // afterwards.
    void PlaceSource(Vector3 position) {
        Source->SetSpatialBlend(1);
        Source->SetMinDistance(10);
        Source->SetMaxDistance(110);
        Source->GetTransform()->SetPosition(position);
    }

    Weak<AudioListener> Listener = Spawn<AudioListener>();
    Weak<AudioSource> Source = Spawn<AudioSource>();
};

TEST_F(SoundTest, KeepsRealTimeWithoutADevice) {
    Time::SetScale(0);
    Source->SetPitch(2);
    Source->Play();
    // Six frames of 0.05 s run, but the first does not count: 5 * 0.05 * 2 = 0.5. The time scale
    // of 0 has no effect.
    RunSeconds(0.3);
    EXPECT_NEAR(Source->Position(), 0.5f, 1e-4f) << "it starts at the end of its first frame";

    Source->Pause();
    RunSeconds(2);
    EXPECT_FALSE(Source->IsPlaying() || Source->IsVirtual());
    Source->Resume();
    // Four more frames at double pitch add 0.4 and reach 0.9 of the one-second clip; the two after
    // them pass its end.
    RunSeconds(0.2);
    EXPECT_TRUE(Source->IsPlaying());
    RunSeconds(0.1);
    EXPECT_FALSE(Source->IsPlaying());
    EXPECT_TRUE(Source->IsVirtual());
    EXPECT_FALSE(SoundOutput::IsOpen());
}

TEST_F(SoundTest, IsVirtualOutOfRangeButNotInTheFrameOfTheCall) {
    PlaceSource({0, 0, 111});
    // Without looping, the one-second clip would end during the three seconds below.
    Source->SetLooping(true);
    Source->Play();
    EXPECT_FALSE(Source->IsVirtual());
    RunSeconds(3);
    EXPECT_TRUE(Source->IsVirtual() && Source->IsPlaying());

    // The distance shrinks from 111 to 109, just inside the maximum of 110.
    Listener->GetTransform()->SetPosition({0, 0, 2});
    RunFrames();
    EXPECT_FALSE(Source->IsVirtual());
}

TEST_F(SoundTest, TheLeastImportantGivesWay) {
    Source->SetPriority(200);
    Source->Play();
    const auto crowd = Spawn<AudioSource>();
    // The short clips crowd out the source with priority 200, which becomes virtual. They last 0.2
    // s, so after another 0.3 s it has its place back, well before its own clip ends.
    for (int count = 0; count < 60; ++count) crowd->PlayOneShot(ToneClip(0.2));
    RunFrames(2);
    EXPECT_TRUE(Source->IsVirtual());
    RunSeconds(0.3);
    EXPECT_FALSE(Source->IsVirtual());
}

TEST_F(SoundTest, FollowsItsObject) {
    Source->SetPlayOnEnable(true);
    Source->GetObject()->SetActive(false);
    Source->Play();
    EXPECT_FALSE(Source->IsPlaying());
    Source->GetObject()->SetActive(true);
    EXPECT_TRUE(Source->IsPlaying());
    Source->SetEnabled(false);
    EXPECT_FALSE(Source->IsPlaying());
}

TEST_F(SoundTest, AMissingSoundCardIsNoError) {
    Source->SetMuted(true);  // This machine may have one.
    const bool hasCard = SoundOutput::OpenSpeakers();
    // Both outcomes pass: without a card there is exactly one message, and the source counts as
    // playing either way.
    EXPECT_EQ(Errors.CountMessages("runs silently"), hasCard ? 0 : 1);
    Source->Play();
    RunFrames(3);
    EXPECT_TRUE(Source->IsPlaying());
}

class SoundOutputTest : public SoundTest {
protected:
    struct Heard {
        float Left = 0, Right = 0;  ///< Root mean square.
        float Hertz = 0;
    };

    // The order matters: the loopback must be open and the tone looping before the reference level
    // is measured. A test that changes the source compares with this untouched state.
    SoundOutputTest() {
        SoundOutput::OpenLoopback();
        Source->SetLooping(true);
        Source->Play();
        FullLevel = Listen().Left;
    }

    /// Lets a change settle for one frame, then measures the next four.
    Heard Listen() {
        std::vector<float> stereo;
        // The first frame is recorded too, but dropped, so that its samples do not end up in the
        // measurement.
        for (int frame = 0; frame < 5; ++frame) {
            RunFrames();
            const auto part = SoundOutput::Record(FrameSeconds);
            if (frame > 0) stereo.insert(stereo.end(), part.begin(), part.end());
        }

        Heard sums;
        // Steps through left and right pairs, starting at the second so that there is a previous
        // left sample. A wave is counted where the left side rises through zero.
        for (std::size_t at = 2; at < stereo.size(); at += 2) {
            sums.Left += stereo[at] * stereo[at];
            sums.Right += stereo[at + 1] * stereo[at + 1];
            sums.Hertz += stereo[at - 2] < 0 && stereo[at] >= 0 ? 1 : 0;
        }
        const auto frames = static_cast<float>(stereo.size()) / 2;
        // Four frames of 0.05 s make the 0.2 s here, so the two must change together. One wave
        // more or less shifts the result by 5 Hz, which is why tests allow about 6.
        return {std::sqrt(sums.Left / frames), std::sqrt(sums.Right / frames), sums.Hertz / 0.2f};
    }

    float Level() { return Listen().Left / FullLevel; }

    float FullLevel = 0;
};

TEST_F(SoundOutputTest, PitchOfSourceAndGroupsMultiply) {
    EXPECT_GT(FullLevel, 0.08f);
    EXPECT_NEAR(Listen().Hertz, ToneHertz, 6);
    Source->SetPitch(3);
    EXPECT_NEAR(Listen().Hertz, 3 * ToneHertz, 6);

    Source->SetOutput(Asset::Create<AudioMixerGroup>());
    Source->Output()->SetPitch(0.5f);
    EXPECT_NEAR(Listen().Hertz, 1.5 * ToneHertz, 6);
}

TEST_F(SoundOutputTest, LevelsOfSourceAndGroupsMultiply) {
    const auto master = Asset::Create<AudioMixerGroup>();
    const auto effects = Asset::Create<AudioMixerGroup>();
    effects->SetParent(master);
    // A group that became its own ancestor would make the chain of levels endless, so the loop is
    // refused.
    EXPECT_THROW(master->SetParent(effects), ArgumentError);
    Source->SetOutput(effects);

    // Decibels multiply as factors: 6.02 dB doubles, -20 dB takes a tenth, giving 0.2, and half
    // the volume gives 0.1. At -100 dB the result is exactly zero, not merely small.
    master->SetLevel(6.02f);
    EXPECT_NEAR(Level(), 2, 0.02f);
    effects->SetLevel(-20);
    EXPECT_NEAR(Level(), 0.2f, 0.005f);
    Tweens::Volume(Source, 0.5f, 0);
    EXPECT_NEAR(Level(), 0.1f, 0.005f);
    effects->SetLevel(-100);
    EXPECT_EQ(Level(), 0);
}

TEST_F(SoundOutputTest, AStereoSoundIsAsLoudAsAMonoOneAndKeepsItsSides) {
    Samples stereo{.Channels = 2};
    // Each mono value becomes a left sample with a silent right one, so any leak between the sides
    // would show on the right.
    for (const auto value : Source->Clip()->GetRecording()->Read().Values)
        stereo.Values.insert(stereo.Values.end(), {value, 0});
    Source->SetClip(Asset::Create<AudioClip>(std::move(stereo)));
    Source->Play();
    const Heard heard = Listen();
    EXPECT_NEAR(heard.Left / FullLevel, 1, 0.02f);
    EXPECT_EQ(heard.Right, 0);
}

TEST_F(SoundOutputTest, RepeatedSoundsVaryAsMuchAsTheirSourceAllows) {
    Source->SetVariation(2);
    float lowest = 1000, highest = 0, quietest = 10, loudest = 0;
    for (int time = 0; time < 10; ++time) {
        Source->Play();
        const Heard heard = Listen();
        lowest = std::min(lowest, heard.Hertz), highest = std::max(highest, heard.Hertz);
        quietest = std::min(quietest, heard.Left), loudest = std::max(loudest, heard.Left);
    }
    // Two semitones either way from 441 Hz are about 393 and 495; the bounds add room for the 5 Hz
    // counting step. Ten plays must land on both sides of the plain pitch.
    EXPECT_THAT(lowest, testing::AllOf(testing::Ge(388), testing::Lt(ToneHertz)));
    EXPECT_THAT(highest, testing::AllOf(testing::Le(501), testing::Gt(ToneHertz)));
    EXPECT_GT(loudest / quietest, 1.2f);
    EXPECT_LT(loudest / quietest, 1.6f);
}

TEST_F(SoundOutputTest, TooManyLoudSoundsAreHeldBelowFullScale) {
    // With the looping tone, 21 copies at about 0.24 of full scale would add up to roughly five.
    // The peak must stay within 1 yet above 0.8, so the mix is held back without becoming quiet.
    for (int copy = 0; copy < 20; ++copy) Source->PlayOneShot(Source->Clip());
    float peak = 0;
    for (int frame = 0; frame < 10; ++frame) {
        RunFrames();
        peak = std::max(peak, std::ranges::max(SoundOutput::Record(FrameSeconds)));
    }
    EXPECT_THAT(peak, testing::AllOf(testing::Gt(0.8f), testing::Le(1)));
}

TEST_F(SoundOutputTest, RollsOffWithDistance) {
    // Logarithmic is 10 / distance, so 40 gives 0.25, but 100 expects half of its 0.1 because the
    // sound fades out towards 110. Linear at 35 has lost 25 of 100. With a blend of 0.7, the
    // remaining 0.3 ignores distance.
    const struct {
        RollOff Kind;
        float Distance, Blend, Expected;
    } rows[] = {
        {RollOff::Logarithmic, 5, 1, 1},   {RollOff::Logarithmic, 40, 1, 0.25f}, {RollOff::Logarithmic, 100, 1, 0.05f},
        {RollOff::Logarithmic, 120, 1, 0}, {RollOff::Linear, 35, 1, 0.75f},      {RollOff::Linear, 120, 0.7f, 0.3f},
    };
    for (const auto& row : rows) {
        PlaceSource({0, 0, row.Distance});
        Source->SetRollOff(row.Kind);
        Source->SetSpatialBlend(row.Blend);
        EXPECT_NEAR(Level(), row.Expected, 0.01f) << row.Distance;
    }
}

TEST_F(SoundOutputTest, ComesFromItsSideOfTheListener) {
    PlaceSource({20, 0, 0});
    const Heard onTheRight = Listen();
    EXPECT_GT(onTheRight.Right, 3 * onTheRight.Left);
    Listener->GetTransform()->SetEulerAngles({0, 180, 0});
    const Heard onTheLeft = Listen();
    EXPECT_GT(onTheLeft.Left, 3 * onTheLeft.Right);
}

TEST_F(SoundOutputTest, OneShotsOverlapPauseAndEnd) {
    Source->Stop();
    const auto clip = ToneClip(0.6);
    Source->PlayOneShot(clip);
    Source->PlayOneShot(clip, 0.5f);
    EXPECT_NEAR(Level(), 1.5f, 0.02f);
    Source->Pause();
    EXPECT_EQ(Level(), 0);
    Source->Resume();
    EXPECT_NEAR(Level(), 1.5f, 0.02f);
    // Two measurements of 0.25 s have used 0.5 of the 0.6 s; the pause used nothing. Of the two
    // frames left, the first is dropped, so one in four sounds, and the root of a quarter is a
    // half.
    EXPECT_NEAR(Level(), 1.5f / 2, 0.05f) << "a quarter of this measurement is left of them";
    EXPECT_EQ(Level(), 0);
}

using SoundContentTest = test::ContentTest;

TEST_F(SoundContentTest, ARecipePlaysThroughAMixerFromContent) {
    AddContent({{"test.sounds.yaml", "test_hum: {loop: 0.5, layers: [{pitch: 200}]}"},
                {"test_broken.wav", "RIFF1234WAVEfmt "}});
    AddAssets(R"(
test/Main: {AudioMixerGroup: {level: -6}}
test/Effects: {AudioMixerGroup: {parent: test/Main}}
test_mixer: {AudioMixer: {groups: [test/Main, test/Effects]}}
)");
    SoundOutput::OpenLoopback();
    LoadObjects("{name: Hum, AudioSource: {clip: test_hum, output: test/Effects, loop: true, playOnEnable: true}}");
    const auto peak = [&] {
        RunFrames();
        // The first stretch is thrown away so that the peak comes from sound after the change has
        // settled.
        SoundOutput::Record(0.05);
        return std::ranges::max(SoundOutput::Record(0.05));
    };
    const float before = peak();
    EXPECT_GT(before, 0.04f);
    // Lowering the parent group from -6 to -26 dB takes 20 dB off its child's sound, a tenth of
    // the peak.
    Content::Load<AudioMixer>("test_mixer")->Group("Main")->SetLevel(-26);
    EXPECT_NEAR(peak() / before, 0.1f, 0.005f);
    EXPECT_THROW(Content::Load<AudioClip>("test_broken"), FormatError);
}

TEST_F(SoundContentTest, TheGalleryIsHeardWithoutClipping) {
    SoundOutput::OpenLoopback();
    Await(Scenes::LoadAsync("MotionGallery"));
    float peak = 0;
    // Records on each call while waiting, so the peak covers the time up to the landing and not
    // just its last frame.
    const auto hasLanded = [&] {
        peak = std::max(peak, std::ranges::max(SoundOutput::Record(FrameSeconds)));
        return Named<AudioSource>("Hopper")->IsPlaying();
    };
    EXPECT_TRUE(RunUntil(hasLanded, 2));
    EXPECT_GT(Named<Transform>("Engine")->Position().x, 10);
    EXPECT_THAT(peak, testing::AllOf(testing::Gt(0.1f), testing::Lt(1)));
}

TEST_F(SoundOutputTest, MusicIsDecodedAsItPlaysAndLoopsWithoutAGap) {
    constexpr int musicHertz = 2 * ToneHertz;  // Not what the channel has played before.
    Samples tone;
    for (int frame = 0; frame < tone.Rate; ++frame)
        tone.Values.push_back(
            static_cast<std::int16_t>(8000 * std::sin(2 * std::numbers::pi * musicHertz * frame / tone.Rate)));
    const Bytes file = pipeline::EncodeVorbis(tone);
    // Compares bytes with a count of two-byte samples, so the file must be under half the raw
    // size.
    EXPECT_LT(file.size(), tone.Values.size());
    EXPECT_EQ(VorbisStream(file).Read(2 * tone.Rate, false).FrameCount(), tone.Rate);
    EXPECT_THROW(VorbisStream(Bytes(file.begin() + 100, file.end())), FormatError);

    Source->SetClip(Asset::Create<AudioClip>(
        Recording{.Seconds = 1, .Stream = [file] { return std::make_shared<VorbisStream>(file); }}));
    Source->Play();
    // Ten measurements of 0.25 s run through the one-second recording more than twice, so a gap at
    // a seam would lower a level or the wave count.
    for (int part = 0; part < 10; ++part) {
        const auto heard = Listen();
        EXPECT_NEAR(heard.Left, FullLevel, 0.02f * FullLevel);
        EXPECT_NEAR(heard.Hertz, musicHertz, 10);
    }

    // Finds the largest jump between neighbouring left samples. A tone cut off in mid-wave would
    // jump further than its own slope, so Stop has to fade.
    const auto steepestOfNext = [&] {
        RunFrames();
        const auto stereo = SoundOutput::Record(FrameSeconds);
        float steepest = 0;
        for (std::size_t at = 2; at < stereo.size(); at += 2)
            steepest = std::max(steepest, std::abs(stereo[at] - stereo[at - 2]));
        return steepest;
    };
    const float usual = steepestOfNext();
    Source->Stop();
    EXPECT_LT(steepestOfNext(), 1.2f * usual) << "it clicks";
    EXPECT_EQ(Listen().Left, 0);
}

struct MeteredTone {
    float Hertz, Decibels, Seconds, SecondsOfSilence;
};

// Decibels become a peak amplitude, about 0.07 for -23, fed equally to both sides. The silence
// follows the tone, to show whether pauses pull the result down.
LoudnessMeter Hear(const MeteredTone& tone, LoudnessMeter::Speakers speakers) {
    constexpr int rate = 48000;
    LoudnessMeter meter(rate, speakers);
    const float amplitude = std::pow(10.0f, tone.Decibels / 20);
    for (int frame = 0; frame < tone.Seconds * rate; ++frame) {
        const auto value = amplitude * std::sin(2 * std::numbers::pi_v<float> * tone.Hertz * frame / rate);
        meter.Add(value, value);
    }
    for (int frame = 0; frame < tone.SecondsOfSilence * rate; ++frame) meter.Add(0, 0);
    return meter;
}

TEST(LoudnessMeterTest, HearsAsTheEarDoes) {
    using enum LoudnessMeter::Speakers;
    // A tone of 1 kHz from both sides is as loud as its peak says, and pauses do not count.
    const auto tone = Hear({1000, -23, 5, 5}, Good);
    EXPECT_NEAR(tone.Overall(), -23, 0.2f);
    EXPECT_NEAR(tone.Loudest(), -23, 0.1f);
    // A tenth of a second is too short to register in full: 3 dB less is half the power.
    EXPECT_NEAR(Hear({1000, -23, 0.1f, 1}, Good).Loudest(), -26, 0.2f);
    EXPECT_NEAR(Hear({1000, -23, 2, 0}, Phone).Loudest(), -23, 0.5f);
    EXPECT_LT(Hear({100, -23, 2, 0}, Phone).Loudest(), -65);
    EXPECT_EQ(Hear({1000, -100, 1, 0}, Good).Overall(), LoudnessMeter::Silence);
}

Bytes SmallWav() {
    return EncodeWav({.Rate = 8000, .Channels = 2, .Values = {1, -2, 300, -32768}});
}

TEST(WavTest, ReadsWhatItWritesAndOtherSampleSizes) {
    Bytes file = SmallWav();
    const Samples samples = DecodeWav(file);
    EXPECT_EQ(samples.Seconds(), 2 / 8000.0f);
    EXPECT_THAT(samples.Values, testing::ElementsAre(1, -2, 300, -32768));

    constexpr int bitsField = 34;
    // Only the header changes, so the same eight bytes are read as two 32-bit values, whose upper
    // halves are -2 and -32768. As 8-bit samples they are unsigned around 128: the last of the
    // first four bytes is 255, giving 127 * 256.
    file[bitsField] = 32;
    EXPECT_THAT(DecodeWav(file).Values, testing::ElementsAre(-2, -32768));
    file[bitsField] = 8;
    EXPECT_EQ(DecodeWav(file).Values.at(3), 127 * 256);
}

TEST(WavTest, DamageIsAnError) {
    const Bytes file = SmallWav();
    for (std::size_t size = 0; size < file.size(); ++size) {
        EXPECT_THROW(DecodeWav(std::span(file).first(size)), FormatError) << size;
    }

    // The tag, the format's size, encoding, channels, rate, bits, and the data's size.
    const std::pair<int, std::uint8_t> faults[] = {{0, 'X'}, {16, 4},  {20, 2}, {22, 0}, {22, 6},   {25, 0},
                                                   {34, 0},  {34, 64}, {40, 0}, {40, 6}, {43, 0xFF}};
    // Each row changes one byte of a fresh copy. Clearing byte 25 turns the rate 8000, 0x1F40,
    // into 64. A data size of 6 is one and a half stereo frames, and 0xFF in its top byte claims
    // far more than the file holds.
    for (const auto& [offset, value] : faults) {
        Bytes damaged = file;
        damaged[offset] = value;
        EXPECT_THROW(DecodeWav(damaged), FormatError) << offset;
    }
}

}  // namespace
}  // namespace engine
