// tessaloon-drive: runs the game on a virtual clock. See docs/testing.md.

#include <fstream>
#include <iostream>

#include <fmt/core.h>

#include "app/programs/game_options.h"
#include "engine/core/log.h"
#include "tests/driver/script.h"
#include "tests/support/temporary_folder.h"

namespace {

using namespace driver;

void AddDriverOptions(CLI::App& command, DriverOptions& options) {
    AddGameOptions(command, options.Game);
    command.add_option("--seed", options.Seed, "The same seed gives the same run")->capture_default_str();
    command.add_option("--fps", options.FramesPerSecond, "Frames in a virtual second")
        ->capture_default_str()
        ->check(CLI::Range(1, 1000));
    command.add_flag_callback(
        "--verbose", [] { Log::SetLevel(LogLevel::Debug); }, "Print the whole log, not only errors");
}

void RunScriptFile(const DriverOptions& options, const std::string& path) {
    std::ifstream file;
    if (path != "-") file.open(path);
    if (path != "-" && !file) throw IoError("Cannot read " + path);

    Driver driver(options);
    RunScript(driver, path == "-" ? std::cin : file, path);
    driver.Finish();
}

}  // namespace

int main(int argc, char** argv) {
    const test::TemporaryFolder freshData;
    DriverOptions options{.Game = {.DataFolder = freshData.Path()}};
    Log::SetLevel(LogLevel::Error);

    CLI::App program("Plays Tessaloon on a virtual clock, on a fresh data folder unless one is given.",
                     "tessaloon-drive");
    program.require_subcommand(1);

    std::string script;
    auto& run = *program.add_subcommand("run", "Run a script, one command a line");
    run.add_option("SCRIPT", script, "A file, or - for standard input")->required();
    AddDriverOptions(run, options);
    run.footer("Commands:\n" + CommandHelp());
    run.callback([&] { RunScriptFile(options, script); });

    try {
        program.parse(argc, argv);
    } catch (const CLI::ParseError& error) {
        return program.exit(error);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
