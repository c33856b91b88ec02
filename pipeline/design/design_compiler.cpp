// Compiles the design files, all together, into the three configuration files that the game starts from,
// and the one that only the server has.

#include "data/wire/protobuf_serializer.h"
#include "engine/content/load_value.h"
#include "pipeline/design/design_files.h"

namespace pipeline {
namespace {

void CompileDesign(Job& job) {
    for (const auto& section : WriteOutDesign(job.Files())) {
        const auto root = section.Record.Create();
        LoadValue(section.Written, section.Record, root.get());
        job.Emit({.Key = section.ContentKey,
                  .Kind = EntryKind::Raw,
                  .Payload = data::ProtobufSerializer::Serialize(section.Record, root.get())});
    }
}

const CompilerRegistration designCompiler(
    {.Suffix = ".design.yaml", .Compile = CompileDesign, .Together = true, .KeepsDollars = true});

}  // namespace
}  // namespace pipeline
