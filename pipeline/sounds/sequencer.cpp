/*
 * Reads the tracks of a music recipe as scores written in text and plays them into a mixdown.
 * `ReadArrangement` strings the patterns that a track's `play` names into one score, and
 * `PlayScore` renders it with each voice, repeated to the length of the longest track. Each track
 * is first mixed alone, so that its echo and pump touch nothing else, and then joins the shared
 * mix and, if it asks for reverb, the shared room.
 */
#include "pipeline/sounds/sequencer.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <map>
#include <sstream>
#include <string>
#include <vector>

#include <fmt/format.h>

namespace pipeline {

namespace {

constexpr int StepsPerBeat = 4;
constexpr int StepsPerBar = 16;
constexpr float SoftHitGain = 0.45f;

struct ScoreNote {
    int Step = 0;
    int Steps = 1;
    float Pitch = 0;  ///< 0 for the instrument's own.
    float Gain = 1;
};

struct Score {
    std::vector<ScoreNote> Notes;
    int Steps = 0;
};

std::vector<std::string> WordsOf(const std::string& text) {
    std::istringstream stream(text);
    return {std::istream_iterator<std::string>(stream), {}};
}

/// Takes a number such as the 4 of `a*4` off the end of a word.
int TakeSuffix(std::string& word, const char* marks, int fallback, const Node& where) {
    // A mark at the very start is no suffix, since nothing would be left of the word.
    const auto mark = word.find_last_of(marks);
    if (mark == std::string::npos || mark == 0) return fallback;

    // Only a minus turns the number round: `a-3` leaves `a` and gives -3, while `a*4` gives 4.
    const int sign = word[mark] == '-' ? -1 : 1;
    const float number = NumberIn(Node::Scalar(word.substr(mark + 1), where.Where()), 1, 256);
    word.resize(mark);
    return sign * static_cast<int>(number);
}

void AppendDrumSteps(const std::string& word, Score& score) {
    for (const char hit : word) {
        // `x.o.` takes four steps, with a full hit at step 0 and a soft one at step 2.
        if (hit != '.') score.Notes.push_back({.Step = score.Steps, .Gain = hit == 'o' ? SoftHitGain : 1});
        ++score.Steps;
    }
}

Score ReadPattern(const Node& node) {
    Score score;
    for (std::string word : WordsOf(node.Text())) {
        if (word == "|") continue;
        // A word of drum marks alone is read one step per letter, so `.` rests for one step. `.:4`
        // is not such a word and goes on below, as a rest of four steps.
        if (word.find_first_not_of("xo.") == std::string::npos) {
            AppendDrumSteps(word, score);
            continue;
        }

        const int steps = TakeSuffix(word, ":", 1, node);
        // The notes of a chord share one start and one length: `a+b:4` adds two notes but moves on
        // by only 4 steps.
        std::ranges::replace(word, '+', ' ');
        for (const auto& name : WordsOf(word)) {
            if (name != ".")
                score.Notes.push_back({.Step = score.Steps, .Steps = steps, .Pitch = ReadPitch(name, node)});
        }
        score.Steps += steps;
    }
    if (score.Steps == 0 || score.Steps % StepsPerBar != 0) {
        node.Fail(fmt::format("the pattern has {} steps, which is not whole bars of {}", score.Steps, StepsPerBar));
    }
    return score;
}

Score ReadArrangement(const Node& track) {
    const Node& play = track.At("play");
    Score score;
    for (std::string word : WordsOf(play.Text())) {
        // The repeat count is taken first, so it must come last in the word: `a+5*2` plays `a`
        // twice, five semitones up, at 1.335 times the pitch.
        const int times = TakeSuffix(word, "*", 1, play);
        const float transposition = std::exp2(static_cast<float>(TakeSuffix(word, "+-", 0, play)) / 12);
        // `_` is a bar of rest, and `_*4` is four of them.
        const Score pattern = word == "_" ? Score{.Steps = StepsPerBar} : ReadPattern(track.At("patterns").At(word));
        for (int time = 0; time < times; ++time) {
            for (ScoreNote note : pattern.Notes) {
                note.Step += score.Steps;
                // A pitch of 0 stays 0, so notes at the instrument's own pitch are not transposed.
                note.Pitch *= transposition;
                score.Notes.push_back(note);
            }
            score.Steps += pattern.Steps;
        }
    }
    if (score.Steps == 0) play.Fail("the track plays nothing");
    return score;
}

/// A track is one voice, or has several as its `layers`.
std::vector<Voice> ReadInstrument(const Node& track) {
    // These keys are read by `ReadArrangement` and `PlayTracks`, not by the voice. They apply to
    // the track as a whole, so the layers are given none of them.
    const std::initializer_list<std::string_view> trackKeys{"patterns", "play", "echo", "reverb", "pump"};
    const Node* const layers = track.Find("layers");
    if (!layers) return {Voice::Read(track, trackKeys)};

    ExpectKeys(track, {"layers"}, trackKeys);
    std::vector<Voice> voices;
    for (const Node& layer : layers->Items()) voices.push_back(Voice::Read(layer, {}));
    return voices;
}

void PlayScore(const Score& score, const Voice& voice, int totalSteps, double stepSeconds, Mixdown& mix) {
    std::map<std::pair<float, int>, Signal> rendered;  // A tune has few different notes.
    // Needs a score of at least one step, or it would never end; `ReadArrangement` fails on an
    // empty one.
    for (int start = 0; start < totalSteps; start += score.Steps) {
        for (const ScoreNote& note : score.Notes) {
            // Pitch and steps are enough as a key, because the voice and the step time are fixed
            // here and the gain is applied only in the mix.
            Signal& signal = rendered[{note.Pitch, note.Steps}];
            if (signal.empty()) {
                // A voice with a length of its own ignores how long the note is written.
                const auto held = voice.Length > 0 ? voice.Length : static_cast<float>(note.Steps * stepSeconds);
                signal = voice.Note(held, note.Pitch);
            }
            // The frame is worked out from the start of the music each time, so rounding does not
            // add up.
            mix.Add(signal, FramesIn((start + note.Step) * stepSeconds), voice.Pan, note.Gain);
        }
    }
}

}  // namespace

int PlayTracks(const Node& recipe, Mixdown& mix) {
    // At a tempo of 120 a beat lasts 0.5 s and a step 0.125 s.
    const double stepSeconds = 60.0 / NumberIn(recipe.At("tempo"), 30, 300) / StepsPerBeat;
    const auto& tracks = recipe.At("tracks").Members();
    if (tracks.empty()) recipe.Fail("the music has no tracks");

    int totalSteps = 0;
    // The longest track must be known before any is played, because the shorter ones repeat to
    // fill it.
    for (const Node& track : tracks) totalSteps = std::max(totalSteps, ReadArrangement(track).Steps);

    Mixdown room;  // One for all tracks, which sounds the same and is much less work.
    for (const Node& track : tracks) {
        const Score score = ReadArrangement(track);
        // In 8 bars a track of 4 plays twice, while one of 3 would be cut off in the middle and
        // fails.
        if (totalSteps % score.Steps != 0) {
            track.At("play").Fail(fmt::format("{} bars do not fit into the longest track's {}",
                                              score.Steps / StepsPerBar, totalSteps / StepsPerBar));
        }

        Mixdown played;
        for (const Voice& voice : ReadInstrument(track)) PlayScore(score, voice, totalSteps, stepSeconds, played);
        // The echo comes before the pump, so its repeats dip with the beat too. Its time counts in
        // steps.
        played.ApplyEcho(track, static_cast<float>(stepSeconds));
        if (const Node* pump = track.Find("pump")) {
            played.Pump(NumberIn(*pump, 0, 1), stepSeconds * StepsPerBeat * SoundRate);
        }
        mix.Add(played);
        if (const Node* reverb = track.Find("reverb")) room.Add(played, NumberIn(*reverb, 0, 1));
    }
    mix.AddRoomOf(room);
    // Counts the steps alone; echo, reverb and the last notes may ring on past this in `mix`.
    return FramesIn(totalSteps * stepSeconds);
}

}  // namespace pipeline
