// content-builder: tessaloon-content without the game's classes, which compiling does not need and the check does.

#include "app/programs/content_building.h"
#include "engine/core/log.h"
#include "engine/scene/engine.h"

int main(int argc, char** argv) {
    CLI::App program("Compiles Tessaloon's content.", "content-builder");
    program.require_subcommand(1);
    pipeline::FolderBuild build;
    app::AddBuildingCommands(program, build);
    try {
        const engine::Engine engine;
        CLI11_PARSE(program, argc, argv);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
    return engine::Log::ErrorCount() == 0 ? 0 : 1;
}
