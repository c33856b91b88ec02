// Runs of templates and assets that differ only by a pattern, written in the notation of the design files.

#include "pipeline/core/compiler.h"
#include "pipeline/core/table_expander.h"
#include "pipeline/objects/node_edits.h"

namespace pipeline {
namespace {

void EmitSeries(Job& job, TableExpander& expander, const Node* series, const char* kind) {
    if (!series) return;
    for (const Node& run : series->Items()) {
        const Node definitions = expander.Expand(run);
        for (const Node& definition : definitions.Members()) {
            job.Emit({.Key = definition.Key(), .Kind = kind, .Data = definition});
        }
    }
}

void CompileSeries(Job& job) {
    const Node& document = job.Files().front().Document;
    ExpectKeys(document, {"let", "templates", "assets"});
    TableExpander expander;
    if (const Node* const definitions = document.Find("let")) expander.DefineAll(job, *definitions);
    EmitSeries(job, expander, document.Find("templates"), EntryKind::Template);
    EmitSeries(job, expander, document.Find("assets"), EntryKind::Asset);
}

const CompilerRegistration seriesCompiler({.Suffix = ".series.yaml", .Compile = CompileSeries, .KeepsDollars = true});

}  // namespace
}  // namespace pipeline
