/*
 * Reads voices from recipe maps and checks them on the way. `Voice::Read` first refuses unknown
 * keys, then fills the fields through helpers that fail at the faulty node or keep the default
 * where a key is missing. Rendering relies on these limits, since it divides by some of the values
 * without a check of its own. The helpers for keys, numbers and pitches also serve the
 * synthesiser.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include <fmt/format.h>

#include "pipeline/sounds/voice.h"

namespace pipeline {

namespace {

// Stays below half of `SoundRate`, which the tuning of the filters needs.
constexpr float HighestPitch = 20'000;
constexpr float LongestVoice = 60;

Voice::Wave ReadWave(const Node& node) {
    // In the order of `Voice::Wave`, because the index found is cast to it.
    constexpr std::array<std::string_view, 6> names{"sine", "triangle", "saw", "square", "noise", "rumble"};
    const auto found = std::ranges::find(names, node.Text());
    if (found == names.end()) node.Fail(fmt::format("a wave is one of {}", fmt::join(names, ", ")));
    return static_cast<Voice::Wave>(found - names.begin());
}

template <class ReadPoint>
Sweep ReadSweep(const Node* node, ReadPoint read) {
    if (!node) return {};
    // A single value becomes a sweep of one point, which never moves. A missing key or an empty
    // list leaves the sweep unset.
    if (!node->IsList()) return {{read(*node)}};

    Sweep sweep;
    for (const Node& point : node->Items()) sweep.Points.push_back(read(point));
    return sweep;
}

Sweep ReadHertz(const Node& map, std::string_view key) {
    return ReadSweep(map.Find(key), [](const Node& point) { return ReadPitch(point.Text(), point); });
}

Wobble ReadWobble(const Node* node) {
    if (!node) return {};
    ExpectKeys(*node, {"rate", "depth"});
    // A vibrato of depth 12 swings by the whole pitch; beyond that the phase would run backwards.
    return {.Rate = NumberIn(node->At("rate"), 0.01f, 2000), .Depth = NumberIn(node->At("depth"), 0, 12)};
}

}  // namespace

void ExpectKeys(const Node& map, std::initializer_list<std::string_view> keys,
                std::initializer_list<std::string_view> otherKeys) {
    for (const Node& member : map.Members()) {
        if (std::ranges::count(keys, member.Key()) + std::ranges::count(otherKeys, member.Key()) == 0) {
            member.Fail(fmt::format("unknown key '{}'", member.Key()));
        }
    }
}

float NumberIn(const Node& node, float lowest, float highest) {
    const float number = node.Float();
    // Written so that a NaN, which fails every comparison, is refused too.
    if (number >= lowest && number <= highest) return number;
    node.Fail(fmt::format("expected a number from {} to {}", lowest, highest));
}

float NumberOr(const Node& map, std::string_view key, float fallback, float lowest, float highest) {
    const Node* const node = map.Find(key);
    // The fallback is not checked, so a caller may pass one outside the limits to mark a missing
    // key.
    return node ? NumberIn(*node, lowest, highest) : fallback;
}

float ReadPitch(std::string_view text, const Node& where) {
    // A letter's place is its semitones above C, with spaces for the black keys. A text that
    // starts with a space must therefore be kept out of the search.
    constexpr std::string_view scale = "C D EF G A B";
    const auto letter = text.empty() || text[0] == ' ' ? std::string_view::npos : scale.find(text[0]);
    if (letter == std::string_view::npos) {
        // What does not start with a note's letter, empty text included, is read as hertz.
        return NumberIn(Node::Scalar(std::string(text), where.Where()), 1, HighestPitch);
    }

    // Only a three-character name can have an accidental. `A44` has none but is three long, so the
    // length check below refuses it.
    const int accidental = text.size() != 3 ? 0 : text[1] == '#' ? 1 : text[1] == 'b' ? -1 : 0;
    const int octave = text.back() - '0';
    if (text.size() != (accidental == 0 ? 2U : 3U) || octave < 0 || octave > 9) {
        where.Fail(fmt::format("'{}' is not a note", text));
    }
    // `Bb3` gives 11 - 1 - 9 - 12 = -11 semitones from A4, or about 233 Hz.
    const int aboveA4 = static_cast<int>(letter) + accidental - 9 + 12 * (octave - 4);
    return 440 * std::exp2(static_cast<float>(aboveA4) / 12);
}

Voice Voice::Read(const Node& node, std::initializer_list<std::string_view> otherKeys) {
    ExpectKeys(node, {"wave",    "harmonics", "pitch",   "sweep",    "unison",   "detune",    "fm",    "fmRatio",
                      "vibrato", "tremolo",   "lowpass", "highpass", "bandpass", "resonance", "drive", "attack",
                      "decay",   "sustain",   "release", "length",   "gain",     "pan",       "seed"},
               otherKeys);

    Voice voice;
    const auto read = [&](std::string_view key, float& field, float lowest, float highest) {
        // The field's present value is the fallback, so the defaults stand only in the declaration
        // of `Voice`.
        field = NumberOr(node, key, field, lowest, highest);
    };
    const auto readAmount = [](const Node& point) { return NumberIn(point, 0, 100); };
    if (const Node* wave = node.Find("wave")) voice.Shape = ReadWave(*wave);
    voice.Harmonics = ReadSweep(node.Find("harmonics"), readAmount).Points;
    voice.Pitch = ReadHertz(node, "pitch");
    voice.Unison = static_cast<int>(NumberOr(node, "unison", 1, 1, 9));
    voice.FmDepth = ReadSweep(node.Find("fm"), readAmount);
    voice.Vibrato = ReadWobble(node.Find("vibrato"));
    voice.Tremolo = ReadWobble(node.Find("tremolo"));
    voice.LowPass = ReadHertz(node, "lowpass");
    voice.HighPass = ReadHertz(node, "highpass");
    voice.BandPass = ReadHertz(node, "bandpass");
    // Up to a million a float holds each whole number exactly, so different whole seeds stay
    // different.
    voice.Seed = static_cast<unsigned>(NumberOr(node, "seed", 1, 0, 1e6f));
    read("sweep", voice.SweepSeconds, 0, LongestVoice);
    read("detune", voice.Detune, 0, 1200);
    read("fmRatio", voice.FmRatio, 0.01f, 50);
    read("resonance", voice.Resonance, 0.1f, 30);
    read("drive", voice.Drive, 0, 50);
    // Attack and release, like the resonance, have a lowest value above 0 because rendering
    // divides by them.
    read("attack", voice.Attack, 0.0001f, LongestVoice);
    read("decay", voice.Decay, 0, LongestVoice);
    read("sustain", voice.Sustain, 0, 1);
    read("release", voice.Release, 0.001f, LongestVoice);
    read("length", voice.Length, 0, LongestVoice);
    read("gain", voice.Gain, 0, 10);
    read("pan", voice.Pan, -1, 1);
    return voice;
}

}  // namespace pipeline
