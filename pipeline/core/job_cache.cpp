/*
 * Runs a compiler's job, or gives back its saved output when the input is unchanged. Each job has
 * two files: a ".pack" with finished entries, and a ".job" whose first entry is a record of the
 * files read, the folders listed and a fingerprint. To test freshness, the fingerprint is worked
 * out again from the present state of what the record names. Both paths return the same
 * `JobOutput`, so a caller cannot tell them apart.
 */
#include "pipeline/core/job_cache.h"

#include <algorithm>
#include <optional>

#include "engine/content/node_codec.h"
#include "engine/platform/files.h"
#include "pipeline/core/fingerprint.h"
#include "pipeline/core/source_tree.h"

namespace pipeline {
namespace {

std::string JobName(const Compiler& compiler, const Job& job) {
    std::string name = compiler.Together ? "all" + std::string(compiler.Suffix) : job.Files().front().Name;
    // Without slashes the name is a single file in the output folder: "ui/icons.atlas.yaml" gives
    // "ui+icons.atlas.yaml".
    std::ranges::replace(name, '/', '+');
    return name;
}

/// Builds run in the repository's root, where the compiler's code can be seen.
void AddCompilerCode(Fingerprint& fingerprint, const Compiler& compiler) {
    const std::string_view file = compiler.Code.file_name();
    const auto start = file.rfind("pipeline/");
    // With no such folder in the path, only `Version` can tell that the compiler has changed.
    if (start == file.npos) return;

    const SourceTree code(std::filesystem::path(file.substr(start)).parent_path());
    for (const auto& name : code.Names()) fingerprint.Add(code.Read(name));
}

std::string InputFingerprint(const Compiler& compiler, const Job& job, const SourceTree& tree, const Node& record) {
    Fingerprint fingerprint;
    fingerprint.Add(std::to_string(compiler.Version));
    AddCompilerCode(fingerprint, compiler);
    // The order of these steps matters, as the hash depends on it. For a file that is not YAML the
    // document holds no content, so its changes show only if the job has read it.
    for (const auto& file : job.Files()) fingerprint.Add(EncodeNode(file.Document));
    for (const Node& file : record.At("files").Items()) {
        // A file that has gone counts as empty, so that its removal changes the hash instead of
        // throwing.
        fingerprint.Add(tree.Has(file.Text()) ? tree.Read(file.Text()) : Bytes());
    }
    for (const Node& folder : record.At("folders").Items()) {
        // Only the names count here; contents come in through "files" if the job read them.
        for (const auto& name : tree.Under(folder.Text())) fingerprint.Add(name);
    }
    return fingerprint.Text();
}

Node TextList(const std::vector<std::string>& texts) {
    Node list;
    for (const auto& text : texts) list.Append(Node::Scalar(text, {}));
    return list;
}

std::optional<JobOutput> ReadFreshOutput(const Compiler& compiler, const Job& job, const SourceTree& tree,
                                         const std::filesystem::path& folder) {
    const std::string name = JobName(compiler, job);
    try {
        const Pack saved(folder / (name + ".job"));
        const Node record = saved.Read(saved.Items().at(0)).Data;
        if (record.At("fingerprint").Text() != InputFingerprint(compiler, job, tree, record)) return std::nullopt;

        JobOutput output{.PackName = name + ".pack", .Packed = Pack(folder / (name + ".pack")).Items()};
        for (const Node& file : record.At("files").Items()) output.FilesRead.push_back(file.Text());
        // The first item is the record, not an entry of the job.
        for (const auto& item : std::span(saved.Items()).subspan(1)) output.Entries.push_back(saved.Read(item));
        return output;
    } catch (const Error&) {
        return std::nullopt;  // Missing or damaged, so the job runs again.
    }
}

}  // namespace

bool IsExpandedLater(std::string_view kind) {
    return kind == EntryKind::Scene || kind == EntryKind::Template || kind == EntryKind::Asset;
}

JobOutput RunCached(const Compiler& compiler, Job& job, const SourceTree& tree, const std::filesystem::path& folder) {
    if (auto fresh = ReadFreshOutput(compiler, job, tree, folder)) return std::move(*fresh);

    // What this throws leaves before anything is written, so a failed job is not kept.
    compiler.Compile(job);
    Node record;
    record.Set("files", TextList(job.FilesRead()));
    record.Set("folders", TextList(job.FoldersListed()));
    // This comes after the job and after the two lists, because the fingerprint takes the files
    // and folders from the record.
    record.Set("fingerprint", Node::Scalar(InputFingerprint(compiler, job, tree, record), {}));

    std::vector<ContentEntry> finished;
    std::vector<ContentEntry> saved{{.Kind = "record", .Data = record}};
    for (auto& entry : job.TakeEntries()) (IsExpandedLater(entry.Kind) ? saved : finished).push_back(std::move(entry));

    const std::string name = JobName(compiler, job);
    Files::Write(folder / (name + ".pack"), Pack::Encode(finished));
    // The record is written last. If the run stops before this, the old record still does not
    // match the present input, and the job runs again.
    Files::Write(folder / (name + ".job"), Pack::Encode(saved));
    // Callers get the job's entries alone, as from `ReadFreshOutput`.
    saved.erase(saved.begin());
    return {std::move(saved), name + ".pack", Pack(folder / (name + ".pack")).Items(), job.FilesRead()};
}

}  // namespace pipeline
