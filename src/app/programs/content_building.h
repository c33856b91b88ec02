/*
 * Gives a command-line program the two commands that compile a source folder, either into a folder
 * or into one archive. Both fill the same FolderBuild, which belongs to the caller and has to live
 * until parsing is over, since the work runs from callbacks within it.
 */
#pragma once

#include <filesystem>
#include <string>

#include <CLI/CLI.hpp>
#include <fmt/format.h>

#include "engine/content/pack.h"
#include "engine/platform/files.h"
#include "pipeline/core/build.h"

namespace app {

/// Changes when the running program does.
inline std::string ProgramStamp() {
    // On Linux this is a link to the running program, and both calls follow it to the real file.
    const std::filesystem::path program = "/proc/self/exe";
    return fmt::format("{} {}", file_size(program), last_write_time(program).time_since_epoch().count());
}

/// Adds the commands `build` and `bundle`, which fill in the options.
inline void AddBuildingCommands(CLI::App& program, pipeline::FolderBuild& options) {
    const auto add = [&](const char* name, const char* help, auto run) {
        auto& command = *program.add_subcommand(name, help);
        command.add_option("SOURCE", options.Source, "The folder of sources")->required();
        command.add_option("OUTPUT", options.Output, "Where the result goes")->required();
        command.add_option("--base", options.Base, "A built folder whose templates and theme the sources may use");
        // The function is copied, as it is gone once this returns. The options go by reference,
        // because their values arrive only with the parse.
        command.callback([&options, run] { run(options); });
    };
    add("build", "Compile a source folder into a folder that the game mounts", [](pipeline::FolderBuild& build) {
        build.ProgramStamp = ProgramStamp();
        if (BuildFolder(build)) fmt::print("Built {}\n", build.Output.string());
    });
    add("bundle", "Compile a source folder into one archive for downloading", [](const pipeline::FolderBuild& build) {
        auto library = build.Base.empty() ? pipeline::Library() : pipeline::LibraryOf(build.Base);
        engine::Files::Write(build.Output, engine::Pack::Encode(Compile(pipeline::SourceTree(build.Source), library)));
    });
}

}  // namespace app
