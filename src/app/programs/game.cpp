// tessaloon: the game.

#include <csignal>

#include <fmt/core.h>
#include <unistd.h>

#include "app/match_server.h"
#include "app/programs/game_options.h"
#include "engine/core/application.h"
#include "engine/core/log.h"
#include "engine/core/log_file.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/platform/window/window.h"
#include "engine/scene/engine.h"

namespace {

using namespace app;

// Main uses this twice: first to end the game in order, and after a failure to give the signals
// back their default effect.
void HandleSignals(void (*handler)(int)) {
    for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, handler);
}

/// For who starts the game from the desktop's menu, and reads no terminal.
std::string WordsFor(const std::exception& error) {
    // Stands unless the error is of one of the two kinds below. Casting a pointer gives null for
    // any other kind, and does not throw.
    std::string_view advice = "Please install the game again.";
    if (dynamic_cast<const GraphicsUnavailableError*>(&error)) {
        advice = "Please install or update the driver of your graphics card.";
    } else if (dynamic_cast<const IoError*>(&error)) {
        advice =
            "Please close any other copy of the game, and make sure that your disk has room and that the game's files "
            "belong to you.";
    }
    return fmt::format("The game can't start.\n\n{}\n\n{}", error.what(), advice);
}

}  // namespace

int main(int argc, char** argv) {
    GameOptions options{.Headless = false, .HasHomeServer = true};
    CLI::App program("Tessaloon, a car combat-racing game.", "tessaloon");
    AddGameOptions(program, options);
    program.add_flag("--headless", options.Headless, "Run without a window or sound");
    bool isVerbose = false;
    program.add_flag("--verbose", isVerbose, "Print the whole log, and not only warnings and errors");
    program.add_option(
        "RECORDS", options.Arguments,
        "The start-up records of a match server, each NAME=BASE64, or - for those on the standard input, one a "
        "line up to an empty one");
    // Leaves main at once on a mistake or a request for help, before any engine exists.
    CLI11_PARSE(program, argc, argv);
    // Comes before IsMatchServer, which looks at what is left: a lone "-" with nothing on the
    // input leaves no arguments, and the game itself starts.
    ReadRecords(options.Arguments);

    try {
        Files::KeepToUser();
        Engine engine;
        HandleSignals([](int) { Application::Quit(); });  // Being told to stop still lets the game save.
        std::signal(SIGXFSZ, SIG_IGN);  // A write beyond a limit on the size of files fails like any other.
        if (IsMatchServer(options)) {
            StartMatchServer(options);
        } else {
            // Set before PrepareGame, so that its messages are filtered too. A match server keeps
            // the level it has.
            if (!isVerbose) Log::SetLevel(LogLevel::Warning);
            PrepareGame(options);
            // Only PrepareGame is given the chosen data folder, so the place of the log is asked
            // for after it.
            Log::KeepIn(Platform::PersistentFolder() / "log.txt");
            StartGame();
        }
        engine.Run();
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        // Unwinding has already destroyed the engine, so a call to Quit would have nothing left to
        // end.
        HandleSignals(SIG_DFL);
        // On a terminal the line printed above is enough, and a headless run must open no window.
        if (!options.Headless && isatty(STDERR_FILENO) == 0) Window::TellOfFailure("Tessaloon", WordsFor(error));
        return 1;
    }
}
