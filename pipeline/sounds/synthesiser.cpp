/*
 * Turns one recipe into finished samples. A recipe with `tracks` goes to the sequencer, while one
 * with `layers` is rendered here, voice by voice; both play onto one `Mixdown`, which then takes
 * echo, reverb, drive and mastering. The loop length in frames is carried from the playing to the
 * end, where 0 means that the sound does not loop.
 */
#include "pipeline/sounds/synthesiser.h"

#include <algorithm>
#include <vector>

#include "pipeline/sounds/mixdown.h"
#include "pipeline/sounds/sequencer.h"
#include "pipeline/sounds/voice.h"

namespace pipeline {

namespace {

constexpr float DefaultLoudness = -18;
constexpr float LongestSound = 60;

/// The pitch of each time that a layer sounds; 0 stands for its own.
std::vector<float> PitchesOfLayer(const Node& layer) {
    const Node* const notes = layer.Find("notes");
    // Without `notes` the layer sounds `repeat` times, all at pitch 0; with them, `repeat` is not
    // read.
    if (!notes) return std::vector<float>(static_cast<std::size_t>(NumberOr(layer, "repeat", 1, 1, 256)));

    std::vector<float> pitches;
    for (const Node& note : notes->Items()) pitches.push_back(ReadPitch(note.Text(), note));
    return pitches;
}

void PlayDrone(const Node& layer, const Voice& voice, float loopSeconds, Mixdown& mix) {
    if (loopSeconds == 0) layer.Fail("a layer needs a length or a decay, unless the sound loops");
    // `Drone` keeps only its second time round, when a sweep would already rest at its last point,
    // so the glide would never be heard.
    for (const Sweep& sweep : {voice.Pitch, voice.FmDepth, voice.LowPass, voice.HighPass, voice.BandPass}) {
        if (sweep.Points.size() > 1) layer.Fail("a layer that lasts for the whole loop cannot sweep");
    }
    mix.Add(voice.Drone(loopSeconds), 0, voice.Pan);
}

void PlayLayer(const Node& layer, float loopSeconds, Mixdown& mix) {
    const Voice voice = Voice::Read(layer, {"at", "notes", "repeat", "every"});
    const bool isNoise = voice.Shape == Voice::Wave::Noise || voice.Shape == Voice::Wave::Rumble;
    if (!isNoise && !voice.Pitch.IsSet() && !layer.Find("notes")) layer.Fail("a tone needs a pitch or notes");
    if (voice.Length == 0 && voice.Decay == 0) return PlayDrone(layer, voice, loopSeconds, mix);

    // Without a length, a note is held until its decay has run out. With an attack of 0.002 and a
    // decay of 0.5 that is 0.502 seconds, so by default repeats start at 0, 0.502 and 1.004.
    const float held = voice.Length > 0 ? voice.Length : voice.Attack + voice.Decay;
    const float interval = NumberOr(layer, "every", held, 0, LongestSound);
    float start = NumberOr(layer, "at", 0, 0, LongestSound);
    for (const float pitch : PitchesOfLayer(layer)) {
        mix.Add(voice.Note(held, pitch), FramesIn(start), voice.Pan);
        start += interval;
    }
}

/// Returns the frames of the loop, or 0.
int PlayLayers(const Node& recipe, Mixdown& mix) {
    // The limits apply only to a written value, so 0 can stand for a missing `loop`.
    const float loopSeconds = NumberOr(recipe, "loop", 0, 0.05f, LongestSound);
    const auto& layers = recipe.At("layers").Items();
    if (layers.empty()) recipe.Fail("the sound has no layers");

    for (const Node& layer : layers) PlayLayer(layer, loopSeconds, mix);
    return FramesIn(loopSeconds);
}

bool FlagOr(const Node& map, std::string_view key, bool fallback) {
    const Node* const flag = map.Find(key);
    return flag ? flag->Bool() : fallback;
}

}  // namespace

Samples Synthesise(const Node& recipe) {
    const std::initializer_list<std::string_view> commonKeys{"loop", "echo", "reverb", "drive", "loudness", "stereo"};
    const bool isMusic = recipe.Find("tracks") != nullptr;

    Mixdown mix;
    int loopFrames = 0;
    if (isMusic) {
        ExpectKeys(recipe, {"tempo", "tracks"}, commonKeys);
        const int frames = PlayTracks(recipe, mix);
        // For tracks `loop` is a yes or no, where layers take seconds, since the length follows
        // from the music.
        if (FlagOr(recipe, "loop", true)) loopFrames = frames;
    } else {
        ExpectKeys(recipe, {"layers"}, commonKeys);
        loopFrames = PlayLayers(recipe, mix);
    }

    mix.ApplyEcho(recipe);
    // The reverb is made from a separate, scaled copy, so the dry mix keeps its level. It follows
    // the echo, so that the echoes reverberate too.
    if (const Node* reverb = recipe.Find("reverb")) {
        Mixdown sent;
        sent.Add(mix, NumberIn(*reverb, 0, 1));
        mix.AddRoomOf(sent);
    }
    if (loopFrames > 0) mix.Wrap(loopFrames);
    if (const Node* drive = recipe.Find("drive")) mix.Drive(NumberIn(*drive, 0.1f, 50));
    // A loop has to keep its exact length, so only a sound without one is trimmed.
    if (loopFrames == 0) mix.Trim();
    return mix.Master(NumberOr(recipe, "loudness", DefaultLoudness, -60, 0), FlagOr(recipe, "stereo", isMusic));
}

}  // namespace pipeline
