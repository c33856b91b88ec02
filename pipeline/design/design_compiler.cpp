// Compiles the design files, all together, into the three configuration files that the game starts from,
// and the one that only the server has.

#include <algorithm>

#include "data/wire/protobuf_serializer.h"
#include "engine/content/load_value.h"
#include "pipeline/core/fingerprint.h"
#include "pipeline/design/design_files.h"

namespace pipeline {
namespace {

std::vector<ContentEntry> Compile(const Job& job, const std::string& version) {
    std::vector<ContentEntry> files;
    for (const auto& section : WriteOutDesign(job.Files(), version)) {
        const auto root = section.Record.Create();
        LoadValue(section.Written, section.Record, root.get());
        files.push_back({.Key = section.ContentKey,
                         .Kind = EntryKind::Raw,
                         .Payload = data::ProtobufSerializer::Serialize(section.Record, root.get())});
    }
    return files;
}

/// The design's version follows from all else that is in it. It is short enough to be read out to the support.
void CompileDesign(Job& job) {
    constexpr std::size_t digits = 8;
    Fingerprint content;
    for (const auto& file : Compile(job, "")) content.Add(file.Payload);
    const auto text = content.Text();
    for (auto& file : Compile(job, text.substr(text.size() - std::min(text.size(), digits)))) job.Emit(std::move(file));
}

const CompilerRegistration designCompiler(
    {.Suffix = ".design.yaml", .Compile = CompileDesign, .Together = true, .KeepsDollars = true});

}  // namespace
}  // namespace pipeline
