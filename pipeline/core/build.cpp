/*
 * Compiles a source tree into content entries and, for a folder build, writes them out with a
 * library, a list of packs and a stamp. Compilation does its work in its constructor, as a chain
 * of stages that hand data on through its fields: files become jobs, jobs give outputs, and these
 * fill the library and the entries that are expanded last. Faults gather during a stage and are
 * thrown together at its end, so a later stage can count on the earlier ones. BuildFolder skips
 * the work when the stamp matches, and writes a new one last.
 */
#include "pipeline/core/build.h"

#include <algorithm>
#include <atomic>
#include <set>
#include <thread>

#include <fmt/format.h>

#include "engine/content/spelling.h"
#include "engine/platform/files.h"
#include "pipeline/core/faults.h"
#include "pipeline/core/fingerprint.h"
#include "pipeline/core/job_cache.h"
#include "pipeline/core/table_expander.h"
#include "pipeline/core/yaml.h"
#include "pipeline/drawing/model_template.h"
#include "pipeline/objects/expander.h"
#include "pipeline/objects/node_edits.h"

namespace pipeline {
namespace {

constexpr std::string_view ThemeSuffix = ".theme.yaml";
/// Such a folder is compiled by itself. Compilers may still read its files.
constexpr std::string_view BundleFolderEnd = ".bundle/";
constexpr const char* MainPackName = "main.pack";
constexpr const char* LibraryFileName = "library";
constexpr const char* StampFileName = "stamp";

/// Calls `work` with every index below `count`, on all cores, and gives what each call threw.
std::vector<std::exception_ptr> InParallel(std::size_t count, const std::function<void(std::size_t)>& work) {
    // Each index has its own slot, so the threads need no lock, and the errors come out in the
    // order of the indices whatever the timing.
    std::vector<std::exception_ptr> errors(count);
    std::atomic<std::size_t> next = 0;
    const auto drain = [&] {
        for (auto index = next++; index < count; index = next++) {
            try {
                work(index);
            } catch (...) {
                errors[index] = std::current_exception();
            }
        }
    };
    std::vector<std::jthread> helpers;
    // The calling thread works too, so 20 items on 8 cores start 7 helpers. Where the number of
    // cores is unknown and given as 0, the caller does everything.
    while (helpers.size() + 1 < std::min<std::size_t>(count, std::thread::hardware_concurrency())) {
        helpers.emplace_back(drain);
    }
    drain();
    // Destroying a jthread joins it. This has to happen before the return, as helpers may still be
    // writing to `errors`.
    helpers.clear();
    return errors;
}

/// One pass from sources to entries. It stops after the first stage that finds faults, as later ones would echo them.
class Compilation {
public:
    /// With a `cacheFolder`, slow jobs keep their output in packs there.
    Compilation(const SourceTree& tree, Library& library, std::filesystem::path cacheFolder)
        : _tree(tree), _library(library), _cacheFolder(std::move(cacheFolder)) {
        // The order matters, as each stage reads what earlier ones left in the fields: PlanJobs,
        // for one, needs the constants from ReadTheme.
        for (const auto stage :
             {&Compilation::ReadSources, &Compilation::ReadTheme, &Compilation::PlanJobs, &Compilation::RunJobs,
              &Compilation::FindUnusedFiles, &Compilation::GatherOutputs, &Compilation::Expand}) {
            (this->*stage)();
            _faults.ThrowIfAny();
        }
    }

    std::vector<ContentEntry> Entries;
    std::vector<std::string> PackNames;  ///< In the order of mounting.

private:
    // RunJob moves the files out, so later stages have just the output to go by. The subject names
    // the job in faults: the shown path of its file, or for a joint job something like
    // "*.terms.yaml".
    struct PlannedJob {
        const Compiler* By = nullptr;
        std::vector<SourceFile> Files;
        std::string Subject;
        JobOutput Output;
    };

    void ReadSources() {
        for (const auto& name : _tree.Names()) {
            if (name.find(BundleFolderEnd) != name.npos) continue;
            // YAML files that no compiler takes are kept as well, so that ReadSource can report
            // them.
            if (name.ends_with(".yaml") || CompilerRegistration::For(name)) _files.push_back({name});
        }
        const auto errors = InParallel(_files.size(), [&](std::size_t index) { ReadSource(_files[index]); });
        for (std::size_t index = 0; index < errors.size(); ++index) {
            if (errors[index]) _faults.Add(_tree.Shown(_files[index].Name), errors[index]);
        }
    }

    // Runs on several threads at once, so it may write to nothing but its own file.
    void ReadSource(SourceFile& file) const {
        const std::string shown = _tree.Shown(file.Name);
        // Gives faults a place to point at before anything is parsed. Files other than YAML keep
        // this null document.
        file.Document = Node(Node::Kind::Null, {std::make_shared<std::string>(shown), 1});
        if (!file.Name.ends_with(".yaml")) return;

        if (!file.Name.ends_with(ThemeSuffix) && !CompilerRegistration::For(file.Name)) {
            std::vector<std::string_view> suffixes{ThemeSuffix};
            for (const auto& compiler : CompilerRegistration::All()) suffixes.push_back(compiler.Suffix);
            // The hint compares what follows from the first dot: "levels/one.scene.yaml" is looked
            // up as ".scene.yaml".
            file.Document.Fail("no compiler takes this suffix" +
                               SpellingHint(file.Name.substr(file.Name.find('.')), suffixes));
        }
        const Bytes text = _tree.Read(file.Name);
        file.Document = ParseYaml({reinterpret_cast<const char*>(text.data()), text.size()}, shown);
    }

    void ReadTheme() {
        std::vector<SourceFile> themes;
        // Copies the files, since PlanJobs still goes through the whole of `_files`.
        std::ranges::copy_if(_files, std::back_inserter(themes),
                             [](const SourceFile& file) { return file.Name.ends_with(ThemeSuffix); });
        const Job job(_tree, std::move(themes));
        for (const Node& definition : job.Definitions()) {
            const std::string& key = definition.Key();
            if (!key.starts_with('$')) {
                _library.Styles[key] = definition;
                continue;
            }
            // YAML takes an unquoted `#ff0000` for a comment, which leaves the value null.
            if (definition.IsNull()) definition.Fail("the constant has no value (a colour needs quotes)");
            // The value is resolved before its key is added, so a constant can build on those
            // defined before it, or already in the library, but not on later ones.
            _library.Constants[key.substr(1)] = Scope(_library.Constants).Resolve(definition);
        }
    }

    void PlanJobs() {
        for (auto& file : _files) {
            const Compiler* const compiler = CompilerRegistration::For(file.Name);
            if (!compiler) continue;

            const std::string shown = _tree.Shown(file.Name);
            if (!compiler->KeepsDollars) {
                // After a fault the file keeps its old document and planning goes on, which lets
                // one pass report the faults of several files. No job runs on it, as the stage
                // ends by throwing.
                _faults.Catch(shown, [&] { file.Document = Scope(_library.Constants).Resolve(WrittenOut(file)); });
            }
            // A compiler with Together gets one job, which its later files join. Any other gets a
            // new job for each file.
            auto job = compiler->Together ? std::ranges::find(_jobs, compiler, &PlannedJob::By) : _jobs.end();
            if (job == _jobs.end()) {
                const std::string subject = compiler->Together ? fmt::format("*{}", compiler->Suffix) : shown;
                job = _jobs.insert(_jobs.end(), {.By = compiler, .Subject = subject});
            }
            job->Files.push_back(std::move(file));
        }
        // Moves the overriding jobs to the end, keeping the order within both groups.
        // GatherOutputs then meets the generated entries first, which is what lets Claim and
        // AddModel treat later ones as replacements.
        std::ranges::stable_partition(_jobs, [](const PlannedJob& job) { return !job.By->Overrides; });
    }

    /// A file with a `let` is in the notation of the design files.
    Node WrittenOut(const SourceFile& file) const {
        const Node* const definitions = file.Document.Find("let");
        if (!definitions) return file.Document;

        Job job(_tree, {file});
        TableExpander expander;
        expander.DefineAll(job, *definitions);
        Node rest = file.Document;
        rest.Remove("let");
        return expander.Expand(rest);
    }

    void RunJobs() {
        // The pointers stay valid because `_jobs` no longer grows or moves once it is planned.
        std::vector<PlannedJob*> slow;
        for (auto& job : _jobs) {
            if (job.By->Slow) {
                slow.push_back(&job);
            } else {
                _faults.Catch(job.Subject, [&] { RunJob(job); });
            }
        }
        // Errors are added after the threads have finished, so `_faults` is touched by one thread
        // at a time.
        const auto errors = InParallel(slow.size(), [&](std::size_t index) { RunJob(*slow[index]); });
        for (std::size_t index = 0; index < errors.size(); ++index) {
            if (errors[index]) _faults.Add(slow[index]->Subject, errors[index]);
        }
    }

    // Slow jobs run this on several threads, so it writes to nothing but its own job. Without a
    // cache folder they compile in memory like the others.
    void RunJob(PlannedJob& planned) const {
        Job job(_tree, std::move(planned.Files));
        if (planned.By->Slow && !_cacheFolder.empty()) {
            planned.Output = RunCached(*planned.By, job, _tree, _cacheFolder);
        } else {
            planned.By->Compile(job);
            planned.Output.Entries = job.TakeEntries();
            planned.Output.FilesRead = job.FilesRead();
        }
    }

    /// A picture or sound in a format that the game does not know would otherwise be left out in silence.
    void FindUnusedFiles() {
        std::set<std::string, std::less<>> used;
        // Files that a job read count as used, even when no compiler takes their suffix.
        for (const auto& job : _jobs) used.insert(job.Output.FilesRead.begin(), job.Output.FilesRead.end());
        for (const auto& name : _tree.Names()) {
            if (name.ends_with(".yaml") || CompilerRegistration::For(name) || used.contains(name)) continue;
            if (name.find(BundleFolderEnd) != name.npos) continue;

            const auto shown = _tree.Shown(name);
            _faults.Catch(shown, [&] {
                throw ContentError(shown +
                                   ": no source uses this file, and the game reads none of its kind by itself; "
                                   "see docs/content.md for those that it reads");
            });
        }
    }

    void GatherOutputs() {
        // The main pack is mounted first, then the packs of the jobs in their order, with
        // overriding jobs last.
        PackNames.emplace_back(MainPackName);
        for (auto& job : _jobs) {
            if (!job.Output.PackName.empty()) PackNames.push_back(job.Output.PackName);
            for (const auto& item : job.Output.Packed) {
                Claim(job, item.Kind, item.Key, job.Subject);
                // Packed entries stay in their pack and skip expansion. A model is read back,
                // because the templates and clips made from it still have to be expanded.
                if (item.Kind == EntryKind::Model) AddModel(job, Pack(_cacheFolder / job.Output.PackName).Read(item));
            }
            for (auto& entry : job.Output.Entries) {
                // The place of the definition itself is more precise than the job. Entries without
                // one, such as a file passed through, fall back on the subject.
                Claim(job, entry.Kind, entry.Key, entry.Data.Where().File ? PlaceText(entry.Data) : job.Subject);
                // The library gets its copy before the entry is moved away below. Expansion looks
                // templates and assets up there by key.
                if (entry.Kind == EntryKind::Template) _library.Templates[entry.Key] = entry.Data;
                if (entry.Kind == EntryKind::Asset) _library.Assets[entry.Key] = entry.Data;
                if (entry.Kind == EntryKind::Model) AddModel(job, entry);
                _unexpanded.push_back(std::move(entry));
            }
        }
    }

    /// Gives the model its template and clips, in place of those of a model which it overrides.
    void AddModel(const PlannedJob& job, const ContentEntry& model) {
        _faults.Catch(job.Subject, [&] {
            for (ContentEntry& entry : EntriesOfModel(model, job.Subject)) {
                // An older entry of the same kind and key has to go: expansion reads the library
                // by key, so both would expand to the new definition and the entry would come out
                // twice.
                std::erase_if(_unexpanded, [&](const ContentEntry& other) {
                    return other.Key == entry.Key && other.Kind == entry.Kind;
                });
                (entry.Kind == EntryKind::Asset ? _library.Assets : _library.Templates)[entry.Key] = entry.Data;
                _unexpanded.push_back(std::move(entry));
            }
        });
    }

    void Claim(const PlannedJob& job, const std::string& kind, const std::string& key, const std::string& place) {
        // The first claim keeps its place, which the fault names when another job brings the same
        // kind and key. An overriding job may repeat a claim without a fault.
        const auto [first, isNew] = _claims.try_emplace({kind, key}, place);
        if (isNew || job.By->Overrides) return;

        const ContentError error(
            fmt::format("{}: the {} '{}' is already defined at {}", place, kind, key, first->second));
        _faults.Add(place, std::make_exception_ptr(error));
    }

    // Comes after the outputs of all jobs are gathered, so a definition can build on one from
    // another file whatever their order. Entries that fail are noted and left out while the rest
    // go on.
    void Expand() {
        for (auto& entry : _unexpanded) {
            _faults.Catch(entry.Kind + " " + entry.Key, [&] {
                if (ExpandEntry(entry)) Entries.push_back(std::move(entry));
            });
        }
    }

    /// False for an entry that the game has no use for.
    bool ExpandEntry(ContentEntry& entry) const {
        Expander expander(_library);
        // A scene expands from its own data, as the library does not hold it. Assets and templates
        // expand from the library by key.
        if (entry.Kind == EntryKind::Scene) entry.Data = expander.ExpandScene(entry.Data);
        if (entry.Kind == EntryKind::Asset) entry.Data = expander.ExpandAsset(entry.Key);
        if (entry.Kind == EntryKind::Template) {
            auto object = expander.ExpandTemplate(entry.Key);
            if (!object) return false;
            entry.Data = std::move(*object);
        }
        return true;
    }

    const SourceTree& _tree;
    // Belongs to the caller and is filled during the stages, so it can be partly changed when a
    // stage throws.
    Library& _library;
    std::filesystem::path _cacheFolder;
    Faults _faults;
    std::vector<SourceFile> _files;
    std::vector<PlannedJob> _jobs;
    // From kind and key to the place of the first definition.
    std::map<std::pair<std::string, std::string>, std::string> _claims;
    std::vector<ContentEntry> _unexpanded;
};

// Covers names as well as contents, so renaming a file counts as a change. Of the base, the
// library alone counts, as that is the part a build loads.
std::string StampOf(const FolderBuild& build, const SourceTree& tree) {
    Fingerprint fingerprint;
    fingerprint.Add(build.ProgramStamp);
    if (!build.Base.empty()) fingerprint.Add(Files::ReadBytes(build.Base / LibraryFileName));
    for (const auto& name : tree.Names()) {
        fingerprint.Add(name);
        fingerprint.Add(tree.Read(name));
    }
    return fingerprint.Text();
}

}  // namespace

std::vector<ContentEntry> Compile(const SourceTree& sources, Library& library) {
    // The empty cache folder keeps the output of slow jobs in memory too, so that the caller gets
    // it with the other entries.
    return Compilation(sources, library, {}).Entries;
}

bool BuildFolder(const FolderBuild& build) {
    const SourceTree tree(build.Source);
    const std::string stamp = StampOf(build, tree);
    const auto stampFile = build.Output / StampFileName;
    if (std::filesystem::exists(stampFile) && Files::ReadText(stampFile) == stamp) return false;

    std::filesystem::create_directories(build.Output);
    std::filesystem::remove(stampFile);  // A build that fails part of the way leaves a mix of old and new.
    Library library = build.Base.empty() ? Library() : LibraryOf(build.Base);
    // The output folder is also the cache, so packs of slow jobs lie beside the main one. Faults
    // throw here, with the old stamp already gone, so the next build tries again.
    const Compilation compilation(tree, library, build.Output);

    Files::Write(build.Output / MainPackName, Pack::Encode(compilation.Entries));
    Files::Write(build.Output / LibraryFileName, Pack::Encode(library.ToEntries()));
    Files::Write(build.Output / Pack::ListFileName, fmt::format("{}\n", fmt::join(compilation.PackNames, "\n")));
    // Has to be the last write: its presence tells the next build that everything before it was
    // completed.
    Files::Write(stampFile, stamp);
    return true;
}

Library LibraryOf(const std::filesystem::path& builtFolder) {
    return Library::From(Pack(builtFolder / LibraryFileName));
}

}  // namespace pipeline
