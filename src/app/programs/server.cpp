// tessaloon-server: a local stand-in for the game server.

#include <csignal>
#include <cstdio>

#include <CLI/CLI.hpp>
#include <fmt/core.h>

#include "app/programs/server_content.h"
#include "engine/platform/file_lock.h"
#include "engine/platform/files.h"
#include "engine/scene/engine.h"
#include "standin/game_server.h"
#include "standin/residents.h"

namespace {

using namespace standin;

// Set by the signal handler and polled by the loop in main. A volatile sig_atomic_t is a type that
// a handler may write without undefined behaviour.
volatile std::sig_atomic_t signalled = 0;

}  // namespace

int main(int argc, char** argv) {
    ServerOptions options{.Port = 8080};
    CLI::App program("A stand-in for Tessaloon's game server. The first line that it prints is its address.",
                     "tessaloon-server");
    program.add_option("--host", options.Host, "The address to listen on, in digits")
        ->check(CLI::ValidIPV4)
        ->capture_default_str();
    program.add_option("--port", options.Port, "The port, or 0 for any free one")
        ->check(CLI::Range(0, 65535))
        ->capture_default_str();
    program.add_option("--data-dir", options.DataFolder, "Where the accounts are; by default beside the game's files")
        ->type_name("DIR");
    program.add_option("--bundles", options.BundleFolder, "Holds PLATFORM/NAME.bundle; by default those of the build")
        ->type_name("DIR");
    program.add_option("--matches", options.MostMatches, "How many online races can run at once")
        ->check(CLI::Range(1, 1000))
        ->capture_default_str();
    bool isEmpty = false;
    program.add_flag("--no-residents", isEmpty, "Leave out the other players that a new server is given");
    program.add_flag("--developer", options.IsForDevelopers, "Allow the calls that grant things for nothing");
    std::filesystem::path useFile;
    program.add_option("--while-used", useFile, "End once no program holds a lock on this file any more")
        ->type_name("FILE");
    CLI11_PARSE(program, argc, argv);

    std::signal(SIGXFSZ, SIG_IGN);  // A write beyond a limit on the size of files fails like any other.
    Files::KeepToUser();
    try {
        std::optional<FileLock> last;  // A newcomer waits for it, so it goes after all else.
        const Engine engine;
        // The default lies within the usual persistent folder, so it has to be worked out before
        // Configure makes DataFolder the persistent one.
        if (options.DataFolder.empty()) options.DataFolder = Platform::PersistentFolder() / "server";
        Platform::Configure({.DataFolder = options.DataFolder});
        Platform::ClaimPersistentFolder();
        // The games of this machine find the server by it, so it is there only while the server listens.
        const auto address = options.DataFolder / "address";
        // A server that was killed can have left its address behind, so the old one goes before
        // the loading starts.
        Files::Delete(address);
        Content::Mount(Platform::ReadOnlyFolder() / "content");
        // Needs the mounted content, and has to fill the options before the server is made from
        // them.
        app::ReadServerContent(options);

        GameServer server(options);
        server.InstallDesign();
        if (!isEmpty) Residents::MoveIn(server.Store());
        // Until here a signal ends the process at once, which leaves no address behind because
        // none is written yet. From now on it only sets the flag, so that the loop ends and the
        // address is deleted.
        for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { signalled = 1; });
        Guarded("The server's address", [&] { Files::Write(address, server.Url()); });
        fmt::print("{}\n", server.Url());
        // Output into a pipe is not flushed at each line, so a program waiting for the address
        // might otherwise not get it.
        std::fflush(stdout);
        while (!signalled && !last) {
            server.Serve(std::chrono::milliseconds(100));
            // The exclusive lock is to be had only when no user of the server holds one. Whoever
            // starts the server with this option must therefore hold a lock by the first try, or
            // the loop ends after one round. Once gained, the lock stays in "last" beyond the
            // loop, while the server and the engine are taken down.
            if (!useFile.empty()) last = FileLock::Try(useFile, FileLock::Kind::Exclusive);
        }
        Files::Delete(address);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
