#include "pipeline/core/compiler.h"
#include "pipeline/sounds/synthesiser.h"

namespace pipeline {
namespace {

void CompileSounds(Job& job) {
    for (const Node& recipe : job.Definitions()) {
        job.Emit({.Key = recipe.Key(), .Kind = EntryKind::Sound, .Payload = EncodeWav(Synthesise(recipe))});
    }
}

const CompilerRegistration soundCompiler({.Suffix = ".sounds.yaml", .Compile = CompileSounds, .Slow = true});

}  // namespace
}  // namespace pipeline
