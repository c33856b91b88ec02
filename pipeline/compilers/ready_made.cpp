// Files that the game loads as they are. They take the place of generated entries, so an artist can replace anything.

#include <filesystem>

#include "pipeline/core/compiler.h"

namespace pipeline {
namespace {

constexpr std::pair<std::string_view, const char*> ReadyMadeKinds[] = {
    {".png", EntryKind::Texture}, {".glb", EntryKind::Model}, {".gltf", EntryKind::Model},
    {".wav", EntryKind::Sound},   {".ogg", EntryKind::Sound}, {".ttf", EntryKind::Font},
    {".otf", EntryKind::Font},    {".ttc", EntryKind::Font},  {".bytes", EntryKind::Raw},
};

// The match is by exact case, so "car.PNG" counts as raw. The fallback serves file lists, which
// may name a file with any suffix.
const char* KindOfFile(std::string_view name) {
    for (const auto& [suffix, kind] : ReadyMadeKinds) {
        if (name.ends_with(suffix)) return kind;
    }
    return EntryKind::Raw;
}

void PassThrough(Job& job) {
    const std::string& name = job.Files().front().Name;
    // The key is the name without its last extension: "cars/red.png" becomes "cars/red".
    job.Emit({.Key = std::filesystem::path(name).replace_extension().generic_string(),
              .Kind = KindOfFile(name),
              .Payload = job.Read(name)});
}

void CompileFileList(Job& job) {
    for (const Node& definition : job.Definitions()) {
        // A definition is either the file's name alone or a map that holds `file` beside its
        // settings. The first form gets an empty map, which still carries the place of the
        // definition.
        const Node& file = definition.IsMap() ? definition.At("file") : definition;
        Node settings = definition.IsMap() ? definition : Node(Node::Kind::Map, definition.Where());
        settings.Remove("file");
        job.Emit({definition.Key(), KindOfFile(file.Text()), std::move(settings), job.Read(file)});
    }
}

const CompilerRegistration fileListCompiler(
    {.Suffix = ".files.yaml", .Compile = CompileFileList, .Slow = true, .Overrides = true});

// The variable exists to run this loop during static initialisation, as each suffix needs a
// registration of its own.
[[maybe_unused]] const bool passThroughRegistered = [] {
    for (const auto& kind : ReadyMadeKinds) {
        CompilerRegistration({.Suffix = kind.first, .Compile = PassThrough, .Slow = true, .Overrides = true});
    }
    return true;
}();

}  // namespace
}  // namespace pipeline
