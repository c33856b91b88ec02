#pragma once

#include <functional>
#include <source_location>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/pack.h"
#include "pipeline/layer.h"

namespace pipeline {

class SourceTree;

struct SourceFile {
    std::string Name;  ///< From the root of the source folder: "ui/icons.atlas.yaml".
    Node Document;  ///< A YAML file's map from key to definition. For any other file, nothing but a place for errors.
};

/// One run of a compiler: the files that it is given and the entries that it makes of them. Faults are thrown, best by
/// `Node::Fail`.
class Job {
public:
    Job(const SourceTree& tree, std::vector<SourceFile> files) : _tree(tree), _files(std::move(files)) {}

    /// One file, or with `Compiler::Together` all that have the suffix, by name.
    const std::vector<SourceFile>& Files() const { return _files; }
    /// The top-level members of all the files; `Key()` gives each one's key. A key that comes twice is a fault.
    std::vector<std::reference_wrapper<const Node>> Definitions() const;

    // A name counts from the root of the source folder, unless it is absolute. The job runs again when what these gave
    // it has changed.

    Bytes Read(const std::string& name);
    /// Reads the file that `name` gives, looking first beside the source in which it is written.
    Bytes Read(const Node& name);
    /// The names of the files under a folder, sorted.
    std::vector<std::string> List(const std::string& folder);

    /// The `Data` of a scene or template is in the source form, and is expanded later: it may use templates, styles and
    /// shorthands, and others may use it. A `labels` member of `Data` is moved to `Labels`.
    void Emit(ContentEntry entry);

    std::vector<ContentEntry> TakeEntries() { return std::move(_entries); }
    const std::vector<std::string>& FilesRead() const { return _filesRead; }
    const std::vector<std::string>& FoldersListed() const { return _foldersListed; }

private:
    const SourceTree& _tree;
    std::vector<SourceFile> _files;
    std::vector<ContentEntry> _entries;
    std::vector<std::string> _filesRead;
    std::vector<std::string> _foldersListed;
};

/// Compiles the source files that end in a suffix.
///
///     const CompilerRegistration sounds({.Suffix = ".sounds.yaml", .Compile = CompileSounds, .Slow = true});
struct Compiler {
    std::string_view Suffix;
    void (*Compile)(Job& job) = nullptr;
    /// One job for all the files, not one for each.
    bool Together = false;
    /// A slow compiler's jobs run on worker threads, so they make no `Object` and touch no `Global`. Their output is
    /// kept until their input, `Version` or the code in the compiler's own folder changes. Others run in every build.
    bool Slow = false;
    int Version = 1;
    /// Leaves `let` and `$name` in the files as they are written. Otherwise the compiler finds the first written out,
    /// and the theme's constants in place of the second.
    bool KeepsDollars = false;
    /// Its entries take the place of others with their key and kind, where otherwise that would be a fault.
    bool Overrides = false;
    std::source_location Code;  ///< Set by the registration.
};

class CompilerRegistration {
public:
    explicit CompilerRegistration(Compiler compiler, std::source_location code = std::source_location::current());

    /// The compiler with the longest suffix that fits; null when there is none.
    static const Compiler* For(std::string_view fileName);
    static std::span<const Compiler> All();
};

}  // namespace pipeline
