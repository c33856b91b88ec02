// tessaloon-drive: runs the game on a virtual clock. See docs/testing.md.

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <optional>
#include <thread>

#include <fmt/format.h>

#include "app/match_server.h"
#include "app/programs/game_options.h"
#include "engine/core/log.h"
#include "engine/text/parse.h"
#include "tests/driver/conducted.h"
#include "tests/driver/conductor.h"
#include "tests/driver/race_run.h"
#include "tests/driver/screens.h"
#include "tests/driver/script.h"
#include "tests/driver/walk/walk.h"
#include "tests/support/temporary_folder.h"

namespace {

using namespace driver;

// Binds the option to start by reference, so that has to outlive the parsing. It stays empty
// unless the option is given.
void AddStartOption(CLI::App& command, std::optional<DateTime>& start) {
    command
        .add_option_function<std::string>(
            "--start",
            [&start](const std::string& text) {
                start = ParseDateTime(text);
                // Thrown as CLI11's own error, this ends in main's ParseError branch like other
                // wrong arguments.
                if (!start) throw CLI::ValidationError("--start", "No date and time: " + text);
            },
            "When the virtual clock begins, such as 2028-02-29T23:58, in place of noon on a weekday")
        ->type_name("TIME");
}

// Several subcommands bind the same options object. They cannot get in each other's way, since the
// program demands exactly one subcommand.
void AddDriverOptions(CLI::App& command, DriverOptions& options) {
    AddGameOptions(command, options.Game);
    command.add_option("--seed", options.Seed, "The same seed gives the same run")->capture_default_str();
    // PaceOf divides by this number, so the lower bound of 1 matters.
    command.add_option("--fps", options.FramesPerSecond, "Frames in a virtual second")
        ->capture_default_str()
        ->check(CLI::Range(1, 1000));
    AddStartOption(command, options.Start);
    command.add_flag_callback(
        "--verbose", [] { Log::SetLevel(LogLevel::Debug); }, "Print the whole log, not only errors");
}

/// Holds back every frame until its time has come. Late ones follow at once.
std::function<void()> PaceOf(int framesPerSecond) {
    using Clock = std::chrono::steady_clock;
    // The clock starts when the pace is made, before the Driver is built; frames that fell due
    // meanwhile are caught up without waiting.
    return [start = Clock::now(), frames = 0, framesPerSecond]() mutable {
        // Each due time is counted from the start, not from the last frame, so roundings do not
        // add up: at 60 frames a second, frame 1 is due after 16666 microseconds and frame 3 after
        // exactly 50000. The long long factor is needed, as an int would overflow at frame 2148.
        std::this_thread::sleep_until(start + std::chrono::microseconds(1000000LL * frames++ / framesPerSecond));
    };
}

/// "-" stands for the standard input.
std::istream& OpenScript(std::ifstream& file, const std::string& path) {
    // The result refers either to this stream or to the caller's file, so file must live as long
    // as the script is read.
    if (path == "-") return std::cin;
    file.open(path);
    // On Linux a directory can be opened like a file, and only reading it fails, so it gets a
    // check of its own.
    if (!file || std::filesystem::is_directory(path)) throw IoError("Cannot read " + path);
    return file;
}

void RunScriptFile(const DriverOptions& options, const std::string& path) {
    std::ifstream file;
    // Opened before the Driver exists, so a wrong path fails before the game is set up.
    auto& script = OpenScript(file, path);
    Driver driver(options);
    RunScript(driver, script, path);
    driver.Finish();
}

void ConductScriptFile(const Conductor::Options& options, const std::string& path) {
    std::ifstream file;
    auto& script = OpenScript(file, path);
    Conductor conductor(options);
    RunConductorScript(conductor, script, path);
}

void RunRace(const DriverOptions& options, const RaceOptions& race) {
    Driver driver(options);
    const auto report = PlayRace(driver, race);
    // Printed before the check, so an unfinished race still leaves its report along with the
    // failing exit code.
    fmt::print("{}\n", report.ToJson());
    driver.Finish();
    if (!report.Finished) throw Failure("The race did not finish");
}

void RunWalk(const std::vector<Walker>& walkers, const WalkOptions& options, const std::string& from,
             bool printsListed) {
    // A misspelt name would otherwise skip every walker, and the run would end well with no faults
    // at all.
    if (!from.empty() && std::ranges::find(walkers, from, &Walker::Name) == walkers.end())
        throw KeyError(fmt::format("No walk begins at '{}'", from));
    std::size_t faults = 0;
    for (const auto& walker : walkers) {
        if (!from.empty() && walker.Name != from) continue;
        const auto report = Walk(walker, options);
        if (printsListed) fmt::print("{}\n", fmt::join(report.Listed, "\n"));
        fmt::print("From the start '{}':\n{}\n", walker.Name, report.ToText());
        // Shows each report as soon as its walk is done, even into a pipe, where output is held
        // back until a buffer is full.
        std::fflush(stdout);
        faults += report.Faults.size();
    }
    // Thrown only after the last walk, so one with faults does not keep the others from running.
    if (faults > 0) throw Failure(fmt::format("{} faults", faults));
}

void RunScreens(const DriverOptions& options, const ScreensOptions& screens) {
    Driver driver(options);
    const auto report = ShowScreens(driver, screens);
    fmt::print("{}\n", report.ToJson());
    driver.Finish();
    if (!report.Errors.empty()) throw Failure(fmt::format("{} errors", report.Errors.size()));
}

}  // namespace

int main(int argc, char** argv) {
    // Declared first and thus destroyed last, so the folder outlives everything that main sets up
    // after it. It is made only if no data folder was given.
    std::optional<test::TemporaryFolder> freshData;
    DriverOptions options;
    // The --verbose of AddDriverOptions lowers this again while the arguments are parsed.
    Log::SetLevel(LogLevel::Error);

    CLI::App program("Plays Tessaloon on a virtual clock, on a fresh data folder unless one is given.",
                     "tessaloon-drive");
    program.require_subcommand(1);
    // CLI11 calls this after the options are read but before the chosen subcommand's callback, so
    // that callback finds the folder already filled in.
    program.parse_complete_callback([&] {
        if (options.Game.DataFolder.empty()) options.Game.DataFolder = freshData.emplace().Path();
    });

    std::string script;
    auto& run = *program.add_subcommand("run", "Run a script, one command a line");
    run.add_option("SCRIPT", script, "A file, or - for standard input")->required();
    AddDriverOptions(run, options);
    bool isRealTime = false;
    run.add_flag("--real-time", isRealTime, "Keep pace with the real clock, for a server that goes by it");
    bool isInWindow = false;
    run.add_flag("--window", isInWindow, "Play in a window, with sound and at the usual pace, for somebody to watch");
    run.footer("Commands:\n" + CommandHelp());
    run.callback([&] {
        options.Game.Headless = !isInWindow;
        // Made here and not earlier, because --fps is known only now. Without either flag no pace
        // is set, and the virtual clock runs ahead of the real one or behind it.
        if (isRealTime || isInWindow) options.BeforeFrame = PaceOf(options.FramesPerSecond);
        RunScriptFile(options, script);
    });

    auto& conducted = *program.add_subcommand("conducted", "Take frames and commands from a conductor");
    AddDriverOptions(conducted, options);
    conducted.add_option("RECORDS", options.Game.Arguments, "The start-up records of a match server");
    conducted.callback([&] {
        app::ReadRecords(options.Game.Arguments);
        PlayConducted(options);
    });

    // Has its own seed, frame rate and start, since conduct does not go through AddDriverOptions;
    // what is set in options does not reach it.
    Conductor::Options together;
    auto& conduct = *program.add_subcommand("conduct", "Play several games together by a script");
    conduct.add_option("SCRIPT", script, "A file, or - for standard input")->required();
    conduct.add_option("--seed", together.Seed, "The same seed gives the same run")->capture_default_str();
    conduct.add_option("--fps", together.FramesPerSecond, "Frames in a virtual second")
        ->capture_default_str()
        ->check(CLI::IsMember({30, 60, 120}));
    AddStartOption(conduct, together.Start);
    conduct.add_flag("--verbose", together.IsVerbose, "Print the whole log of every game");
    conduct.footer("Commands:\n" + ConductorHelp());
    conduct.callback([&] { ConductScriptFile(together, script); });

    RaceOptions stage;
    auto& race = *program.add_subcommand("race", "Play a campaign stage with a new account, and report in JSON");
    race.add_option("--map", stage.Map, "From 0")->required();
    // Exactly one of --level and --mode has to be given. PlayRace turns a mode into its level.
    auto& which = *race.add_option_group("Stage")->require_option(1);
    which.add_option("--level", stage.Level, "From 0");
    which.add_option_function<std::string>(
        "--mode",
        [&stage](const std::string& name) {
            stage.Mode = ParseEnum<ModePlay>(name);
            if (!stage.Mode) throw CLI::ValidationError("--mode", "No such mode: " + name);
        },
        "The map's stage of this mode, such as TimeTrial");
    race.add_flag("--play", stage.Play, "Steer, and use nitro and items; otherwise the car is left alone");
    race.add_flag("--expert", stage.Expert, "With --play: drive well, not as a beginner does");
    race.add_flag("--prepared", stage.Prepared, "Drive a car with the power that the stage asks for");
    race.add_flag("--draw", stage.Draw, "Draw every frame");
    race.add_option("--shots", stage.ShotFolder, "A folder for a screenshot every few seconds");
    AddDriverOptions(race, options);
    race.callback([&] { RunRace(options, stage); });

    ScreensOptions screens;
    auto& pictures =
        *program.add_subcommand("screens", "Save a picture of every screen of the menus, and report in JSON");
    pictures.add_option("DIR", screens.Folder, "Gets NAME.png for each")->required();
    pictures.add_option("NAME", screens.Names, "Only these screens, such as EnergyLayer");
    pictures.add_option("--language", screens.Language, "Its number in the list of languages")->capture_default_str();
    AddDriverOptions(pictures, options);
    pictures.callback([&] { RunScreens(options, screens); });

    WalkOptions ways{.Helpers = static_cast<int>(std::thread::hardware_concurrency())};
    std::string from;
    bool isShort = false;
    bool isOnline = false;
    bool printsListed = false;
    auto& walk = *program.add_subcommand("walk", "Tap every control of every screen, and compare the ways to each");
    walk.add_option("DEPTH", ways.Depth, "So many taps from the start")->capture_default_str();
    walk.add_flag("--online", isOnline, "Begin in rooms, a search and results, and make each tap in trouble, too");
    walk.add_option(
        "--from", from,
        "Only from the home of this player: new, level 5 or developed; online: owner, guest, rooms, search, "
        "room results or ranked results");
    walk.add_option("--only", ways.Only, "Tap only controls with such a part in their names")->delimiter(',');
    walk.add_option("--helpers", ways.Helpers, "Processes that share the work")->capture_default_str();
    walk.add_flag("--offline", ways.IsOffline, "Without a network");
    walk.add_option("--latency", ways.SecondsForCall, "What a call to the server takes, in seconds");
    walk.add_flag("--short", isShort, "Only between the sections, from the home of a developed player");
    walk.add_flag("--listed", printsListed, "Print also what is listed as meant or known");
    walk.callback([&] {
        // Takes the place of whatever --only gave, as the start 'developed' below does with
        // --from.
        if (isShort) ways.Only = ControlsBetweenSections();
        ways.IsTroubled = isOnline;
        RunWalk(isOnline ? WalkersOnline() : WalkersAtHome(), ways, isShort ? "developed" : from, printsListed);
    });

    // The subcommands' callbacks run inside parse, so a Failure from a game arrives here as well
    // as a wrong argument.
    try {
        program.parse(argc, argv);
    } catch (const CLI::ParseError& error) {
        // CLI11 also reports --help by such an error, for which exit prints the help and returns
        // 0. This branch has to come first, because ParseError is a std::exception too.
        return program.exit(error);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
