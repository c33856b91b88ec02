/*
 * Compiles each recipe of a `.sounds.yaml` job into one sound entry: the recipe is synthesised to
 * samples, which are stored as Vorbis if they last longer than `LongestSoundEffect` and as WAV if
 * they do not.
 */
#include "pipeline/core/compiler.h"
#include "pipeline/sounds/synthesiser.h"
#include "pipeline/sounds/vorbis_encoder.h"

namespace pipeline {
namespace {

/// In seconds. What is longer is decoded while it plays.
constexpr float LongestSoundEffect = 10;

void CompileSounds(Job& job) {
    for (const Node& recipe : job.Definitions()) {
        const Samples samples = Synthesise(recipe);
        const bool isMusic = samples.Seconds() > LongestSoundEffect;
        job.Emit({.Key = recipe.Key(),
                  .Kind = EntryKind::Sound,
                  .Payload = isMusic ? EncodeVorbis(samples) : EncodeWav(samples)});
    }
}

const CompilerRegistration soundCompiler({.Suffix = ".sounds.yaml", .Compile = CompileSounds, .Slow = true});

}  // namespace
}  // namespace pipeline
