// Scenes, templates and assets leave their compilers as they were written; the build expands them once it has them all.

#include "pipeline/core/compiler.h"
#include "pipeline/objects/node_edits.h"

namespace pipeline {
namespace {

// Emits one entry for each top-level key and leaves its definition unexpanded. The key `labels` is
// no definition: its one text or list of texts goes onto each entry of the file. Reading just the
// front file is enough, as none of the compilers below sets Together.
void EmitDefinitions(Job& job, const char* kind) {
    const Node& document = job.Files().front().Document;
    std::vector<std::string> labels;
    if (const Node* const forAll = document.Find("labels")) {
        for (const Node& label : OneOrMany(*forAll)) labels.push_back(label.Text());
    }
    for (const Node& definition : document.Members()) {
        if (definition.Key() == "labels") continue;
        job.Emit({.Key = definition.Key(), .Kind = kind, .Data = definition, .Labels = labels});
    }
}

// KeepsDollars matters here: without it, PlanJobs would resolve the document against the theme's
// constants, and expand a `let`, before this compiler saw it.
const CompilerRegistration sceneCompiler({.Suffix = ".scenes.yaml",
                                          .Compile = [](Job& job) { EmitDefinitions(job, EntryKind::Scene); },
                                          .KeepsDollars = true});
const CompilerRegistration templateCompiler({.Suffix = ".templates.yaml",
                                             .Compile = [](Job& job) { EmitDefinitions(job, EntryKind::Template); },
                                             .KeepsDollars = true});
const CompilerRegistration assetCompiler({.Suffix = ".assets.yaml",
                                          .Compile = [](Job& job) { EmitDefinitions(job, EntryKind::Asset); },
                                          .KeepsDollars = true});

}  // namespace
}  // namespace pipeline
