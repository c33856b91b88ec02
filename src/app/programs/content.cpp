// tessaloon-content: compiles and checks the game's content. See docs/content.md.

#include "engine/content/content.h"

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <iterator>
#include <string>
#include <vector>

#include <CLI/CLI.hpp>
#include <fmt/format.h>

#include "app/programs/content_building.h"
#include "data/device/combined_file.h"
#include "data/device/config.h"
#include "engine/content/bytes_asset.h"
#include "engine/core/log.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/scene/engine.h"
#include "engine/text/encoding.h"
#include "pipeline/core/check.h"
#include "pipeline/core/code_terms.h"
#include "pipeline/core/idle_files.h"
#include "pipeline/core/spare_code.h"
#include "pipeline/core/translations.h"
#include "pipeline/core/yaml.h"
#include "pipeline/design/design_check.h"
#include "pipeline/design/record_converter.h"

namespace {

using namespace pipeline;
namespace fs = std::filesystem;

// One object serves all commands. CLI11 fills it while parsing, and the chosen command's callback
// reads it by reference, so it has to outlive the parse. The folders that main puts in stand
// unless the command line names others.
struct Options {
    FolderBuild Build;
    std::vector<fs::path> Folders;
    std::vector<fs::path> TesterFolders;
    std::vector<fs::path> Galleries;
    fs::path Code;
    fs::path Sources;
    std::string Kind;
    std::string Key;
    std::string Record;
    fs::path File;
};

// Nothing is unmounted between the calls, so the order in which Check passes its groups of folders
// decides what each run can lean on.
void CheckFolders(ContentCheck& check, const std::vector<fs::path>& folders) {
    for (const auto& folder : folders) {  // One at a time, so that none leans on a later one.
        Content::Mount(folder);
        check.Run();
    }
}

// Works in stages over one ContentCheck: the game's folders, then the testers', then the
// galleries. The steps between them depend on what is mounted at that point, so they cannot be
// moved freely.
void Check(const Options& options) {
    ContentCheck check;
    CheckFolders(check, options.Folders);
    Faults faults;
    // Has to come before the testers' folders are mounted, because their texts may be in English
    // only.
    CheckTranslations(faults);
    const SourceTree sources(options.Sources);
    CheckDesign(sources, faults);
    CheckFolders(check, options.TesterFolders);
    const SourceTree code(options.Code);
    CheckTermsInCode(code, faults);
    const auto spare = CheckSpareCode(code, check, faults);
    // The checks above gather their faults and this throws them together, so one run can report
    // several. The notes below are printed only when there are none.
    faults.ThrowIfAny();
    // Taken before the galleries are mounted. A component that is unused here and used after them
    // is one that only a gallery needs.
    const auto unusedByGame = check.UnusedComponents();

    CheckFolders(check, options.Galleries);
    const auto unused = check.UnusedComponents();
    std::vector<std::string_view> onlyInGalleries;
    // Both lists must be sorted alike, or the difference is wrong. With A, B, C unused by the game
    // and only B unused after the galleries, A and C remain.
    std::ranges::set_difference(unusedByGame, unused, std::back_inserter(onlyInGalleries));
    // What CheckSpareCode returned may live in a gallery alone, so it is not worth a note. If C is
    // among it, only A is printed.
    std::erase_if(onlyInGalleries, [&](std::string_view name) { return spare.contains(name); });
    // From here on the findings are notes: they add no fault and leave the exit code as it is.
    if (!onlyInGalleries.empty())
        fmt::print("{} components are only in a gallery, and not in src/spare: {}\n", onlyInGalleries.size(),
                   fmt::join(onlyInGalleries, ", "));
    if (!unused.empty())
        fmt::print("{} components are in no scene or template: {}\n", unused.size(), fmt::join(unused, ", "));
    if (const auto idle = FindIdleFiles(sources, code); !idle.empty())
        fmt::print("Nothing asks for these files by their keys: {}\n", fmt::join(idle, ", "));
    fmt::print("The content is in order\n");
}

// Without a key it lists the keys of the kind. With one it prints the outline of that entry and,
// if a file is given, saves its payload there.
void Show(const Options& options) {
    // The folders come before the galleries, as they do in Check.
    for (const auto* const folders : {&options.Folders, &options.Galleries}) {
        for (const auto& folder : *folders) Content::Mount(folder);
    }
    if (options.Key.empty()) {
        // A misspelt kind and a kind that has no entries give the same error, since both yield no
        // keys.
        const auto keys = Content::KeysOfKind(options.Kind);
        if (keys.empty()) throw KeyError(fmt::format("There is no kind '{}'", options.Kind));
        return fmt::print("{}\n", fmt::join(keys, "\n"));
    }

    const auto entries = Content::ReadEntries(options.Key, options.Kind);
    // A key can have more than one entry. The last one supplies both the outline and the saved
    // payload, so the two belong together.
    if (entries.empty()) Content::ThrowNotFound(options.Key, options.Kind);
    fmt::print("{}\n", OutlineText(entries.back().Data));
    if (!options.File.empty()) Files::Write(options.File, entries.back().Payload);
}

// Reads until the input is closed. Stream buffer iterators skip no white space, so binary records
// arrive byte for byte; the empty braces stand for the end of the stream.
std::string ReadStandardInput() {
    return {std::istreambuf_iterator<char>(std::cin), {}};
}

void WriteStandardOutput(std::string_view output) {
    // The flush belongs to the condition: without it, a full disk or a closed pipe could show only
    // when the buffer is emptied at exit, too late to report.
    if (!(std::cout << output << std::flush)) throw IoError("Cannot write to the standard output");
}

// Adds no line break to the output, because the wire form is binary and one more byte would become
// part of the record.
void Encode(std::string_view record) {
    const auto bytes = EncodeRecord(record, ReadStandardInput());
    WriteStandardOutput(std::string(bytes.begin(), bytes.end()));
}

// The way back from Encode. The input may hold any bytes; the result is text, so it ends with a
// line break.
void Decode(std::string_view record) {
    const auto input = ReadStandardInput();
    WriteStandardOutput(DecodeRecord(record, Bytes(input.begin(), input.end())) + '\n');
}

/// The design configuration as the testers' panel downloads it: the JSON of its three files, one after the other.
void Pack(const Options& options) {
    // The design files are loaded by key from the mounted content, so the mounting comes first.
    for (const auto& folder : options.Folders) Content::Mount(folder);
    std::vector<Bytes> parts;
    // The order of these pairs is the order of the parts in the combined file. The first pair
    // spells out its type, and the braces after it take the same one.
    for (const auto& [record, key] : {std::pair{"CarConfig", data::Config::NameFileSharedData},
                                      {"BattleConfig", data::Config::NameFileBattleData},
                                      {"MetaFileCollection", data::Config::NameFileMetaData}})
        parts.push_back(BytesOf(DecodeRecord(record, Content::Load<BytesAsset>(key)->Data)));
    Files::Write(options.File, data::CombinedFile::Combine(parts));
}

// Several commands bind the same fields: File is where show saves and where pack writes. That
// works because main asks for exactly one command in a run.
void AddCommands(CLI::App& program, Options& options) {
    app::AddBuildingCommands(program, options.Build);

    auto& check = *program.add_subcommand("check", "Load every scene, template and asset, and report the faults");
    check.add_option("BUILT", options.Folders, "Built folders or bundles, in the order of mounting");
    check.add_option("--testers", options.TesterFolders, "Those for testers, whose texts may be in English only");
    check.add_option("--galleries", options.Galleries, "Those that only tests mount, after the others");
    check.add_option("--code", options.Code, "The game's sources, whose terms are checked too");
    check.add_option("--sources", options.Sources, "The content's sources, for the references of the design files");
    check.callback([&] { Check(options); });

    auto& show = *program.add_subcommand("show", "Print an entry as it was compiled, or the keys of a kind");
    show.add_option("KIND", options.Kind, "scene, template, asset, texture, model, sound...")->required();
    show.add_option("KEY", options.Key, "The entry's key");
    show.add_option("--from", options.Folders, "Built folders or bundles, in the order of mounting");
    show.add_option("--save", options.File, "Write the entry's picture, model or sound to this file");
    show.callback([&] { Show(options); });

    auto& pack = *program.add_subcommand("pack", "Pack the design configuration for the testers' file server");
    pack.add_option("FILE", options.File, "Where to put it")->required();
    pack.add_option("--from", options.Folders, "Built folders or bundles, in the order of mounting");
    pack.callback([&] { Pack(options); });

    auto& encode = *program.add_subcommand("encode", "Turn a record's JSON on standard input into its wire form");
    encode.add_option("RECORD", options.Record, "The record's name, such as PlayerData")->required();
    encode.callback([&] { Encode(options.Record); });

    auto& decode = *program.add_subcommand("decode", "Turn a record's wire form on standard input into JSON");
    decode.add_option("RECORD", options.Record, "The record's name, such as PlayerData")->required();
    decode.callback([&] { Decode(options.Record); });
}

}  // namespace

int main(int argc, char** argv) {
    CLI::App program("Compiles and checks Tessaloon's content.", "tessaloon-content");
    try {
        const Engine engine;
        Options options{.Folders = {Platform::ReadOnlyFolder() / "content"},
                        .Galleries = {Platform::ReadOnlyFolder() / "test_content"}};
        AddCommands(program, options);
        program.require_subcommand(1);
        // The chosen command runs in here, through its callback, so what it throws reaches the
        // handlers below.
        program.parse(argc, argv);
    } catch (const CLI::ParseError& error) {
        // A request for help arrives as a ParseError too. CLI11 prints the fitting text and
        // returns 0 for help, and another code for a real mistake.
        return program.exit(error);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
    // A command can finish without throwing and still have logged errors; the exit code tells the
    // caller of those as well.
    return Log::ErrorCount() == 0 ? 0 : 1;
}
