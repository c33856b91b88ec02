/*
 * Keeps the list of compilers and gives a job the means to read its sources and hand over its
 * entries. Registration objects fill one shared list, in which a file name is matched to its
 * compiler. While a job runs, each read and listing is noted before it is carried out, and these
 * notes later tell whether the job must run again.
 */
#include "pipeline/core/compiler.h"

#include <filesystem>
#include <unordered_map>

#include <fmt/core.h>

#include "pipeline/core/source_tree.h"
#include "pipeline/objects/node_edits.h"

namespace pipeline {
namespace {

std::vector<Compiler>& RegisteredCompilers() {
    // Made at the first call, so registrations in other files may run before `main` in whatever
    // order.
    static std::vector<Compiler> compilers;
    return compilers;
}

}  // namespace

std::vector<std::reference_wrapper<const Node>> Job::Definitions() const {
    std::vector<std::reference_wrapper<const Node>> definitions;
    std::unordered_map<std::string_view, const Node*> seen;
    for (const auto& file : _files) {
        for (const Node& definition : file.Document.Members()) {
            const auto [first, isNew] = seen.try_emplace(definition.Key(), &definition);
            if (!isNew) definition.Fail(fmt::format("already defined at {}", PlaceText(*first->second)));
            definitions.emplace_back(definition);
        }
    }
    return definitions;
}

Bytes Job::Read(const std::string& name) {
    _filesRead.push_back(name);
    return _tree.Read(name);
}

Bytes Job::Read(const Node& name) {
    for (const auto& file : _files) {
        if (!name.Where().File || *name.Where().File != _tree.Shown(file.Name)) continue;

        // In the source "ui/icons.atlas.yaml", the name "../art/a.png" becomes "art/a.png", the
        // form in which the tree lists its names.
        const auto beside = (std::filesystem::path(file.Name).parent_path() / name.Text()).lexically_normal();
        if (_tree.Has(beside.generic_string())) return Read(beside.generic_string());
    }
    if (!_tree.Has(name.Text())) name.Fail(fmt::format("there is no file '{}'", name.Text()));
    return Read(name.Text());
}

std::vector<std::string> Job::List(const std::string& folder) {
    _foldersListed.push_back(folder);
    return _tree.Under(folder);
}

void Job::Emit(ContentEntry entry) {
    if (const Node* const labels = entry.Data.IsMap() ? entry.Data.Find("labels") : nullptr) {
        // The texts are copied before `Remove`, since `labels` points into `Data`.
        for (const Node& label : OneOrMany(*labels)) entry.Labels.push_back(label.Text());
        entry.Data.Remove("labels");
    }
    _entries.push_back(std::move(entry));
}

CompilerRegistration::CompilerRegistration(Compiler compiler, std::source_location code) {
    compiler.Code = code;
    RegisteredCompilers().push_back(compiler);
}

const Compiler* CompilerRegistration::For(std::string_view fileName) {
    const Compiler* best = nullptr;
    for (const auto& compiler : All()) {
        if (!fileName.ends_with(compiler.Suffix)) continue;
        // For "ui/icons.atlas.yaml", the suffix ".atlas.yaml" wins over ".yaml". The pointer holds
        // only until the next registration, which may move the list.
        if (!best || compiler.Suffix.size() > best->Suffix.size()) best = &compiler;
    }
    return best;
}

std::span<const Compiler> CompilerRegistration::All() {
    return RegisteredCompilers();
}

}  // namespace pipeline
