// tessaloon-content: compiles and checks the game's content. See docs/content.md.

#include "engine/content/content.h"

#include <filesystem>
#include <iostream>
#include <iterator>
#include <string>
#include <vector>

#include <CLI/CLI.hpp>
#include <fmt/format.h>

#include "engine/core/log.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/scene/engine.h"
#include "pipeline/core/build.h"
#include "pipeline/core/check.h"
#include "pipeline/core/yaml.h"
#include "pipeline/design/record_converter.h"

namespace {

using namespace pipeline;
namespace fs = std::filesystem;

struct Options {
    FolderBuild Build;
    std::vector<fs::path> Folders;
    std::string Kind;
    std::string Key;
    std::string Record;
    fs::path File;
};

std::string ProgramStamp() {
    const fs::path program = "/proc/self/exe";
    return fmt::format("{} {}", fs::file_size(program), fs::last_write_time(program).time_since_epoch().count());
}

void Build(FolderBuild build) {
    build.ProgramStamp = ProgramStamp();
    if (BuildFolder(build)) fmt::print("Built {}\n", build.Output.string());
}

void BuildBundle(const FolderBuild& build) {
    Library library = build.Base.empty() ? Library() : LibraryOf(build.Base);
    Files::Write(build.Output, Pack::Encode(Compile(SourceTree(build.Source), library)));
}

void Check(const Options& options) {
    ContentCheck check;
    for (const auto& folder : options.Folders) {  // One at a time, so that none leans on a later one.
        Content::Mount(folder);
        check.Run();
    }
    const auto unused = check.UnusedComponents();
    if (!unused.empty())
        fmt::print("{} components are in no scene or template: {}\n", unused.size(), fmt::join(unused, ", "));
    fmt::print("The content is in order\n");
}

void Show(const Options& options) {
    for (const auto& folder : options.Folders) Content::Mount(folder);
    if (options.Key.empty()) return fmt::print("{}\n", fmt::join(Content::KeysOfKind(options.Kind), "\n"));

    const auto entries = Content::ReadEntries(options.Key, options.Kind);
    if (entries.empty()) Content::ThrowNotFound(options.Key, options.Kind);
    fmt::print("{}\n", OutlineText(entries.back().Data));
    if (!options.File.empty()) Files::Write(options.File, entries.back().Payload);
}

std::string ReadStandardInput() {
    return {std::istreambuf_iterator<char>(std::cin), {}};
}

void WriteStandardOutput(std::string_view output) {
    if (!(std::cout << output << std::flush)) throw IoError("Cannot write to the standard output");
}

void Encode(std::string_view record) {
    const auto bytes = EncodeRecord(record, ReadStandardInput());
    WriteStandardOutput(std::string(bytes.begin(), bytes.end()));
}

void Decode(std::string_view record) {
    const auto input = ReadStandardInput();
    WriteStandardOutput(DecodeRecord(record, Bytes(input.begin(), input.end())) + '\n');
}

void AddBuildOptions(CLI::App& command, Options& options) {
    command.add_option("SOURCE", options.Build.Source, "The folder of sources")->required();
    command.add_option("OUTPUT", options.Build.Output, "Where the result goes")->required();
    command.add_option("--base", options.Build.Base, "A built folder whose templates and theme the sources may use");
}

void AddCommands(CLI::App& program, Options& options) {
    auto& build = *program.add_subcommand("build", "Compile a source folder into a folder that the game mounts");
    AddBuildOptions(build, options);
    build.callback([&] { Build(options.Build); });

    auto& bundle = *program.add_subcommand("bundle", "Compile a source folder into one archive for downloading");
    AddBuildOptions(bundle, options);
    bundle.callback([&] { BuildBundle(options.Build); });

    auto& check = *program.add_subcommand("check", "Load every scene, template and asset, and report the faults");
    check.add_option("BUILT", options.Folders, "Built folders or bundles, in the order of mounting");
    check.callback([&] { Check(options); });

    auto& show = *program.add_subcommand("show", "Print an entry as it was compiled, or the keys of a kind");
    show.add_option("KIND", options.Kind, "scene, template, asset, texture, model, sound...")->required();
    show.add_option("KEY", options.Key, "The entry's key");
    show.add_option("--from", options.Folders, "Built folders or bundles, in the order of mounting");
    show.add_option("--save", options.File, "Write the entry's picture, model or sound to this file");
    show.callback([&] { Show(options); });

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
        Options options{
            .Folders = {Platform::ReadOnlyFolder() / "content", Platform::ReadOnlyFolder() / "test_content"}};
        AddCommands(program, options);
        program.require_subcommand(1);
        program.parse(argc, argv);
    } catch (const CLI::ParseError& error) {
        return program.exit(error);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
    return Log::ErrorCount() == 0 ? 0 : 1;
}
