#include "common/console/console_extensions.h"
#include "engine/core/dictionary.h"
#include "engine/core/global.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "engine/tasks/wait.h"
#include "engine/text/strings.h"

namespace common::ConsoleExtensions {
namespace {

struct ConsoleCommands {
    struct Command {
        std::string Description;
        CommandHandler Run;
    };

    Dictionary<std::string, Command> ByName;
    CancellationSource Reading;
    Task<> Reader;
};

void RunLine(std::string_view line) {
    constexpr std::string_view argumentPrefix = "param=";
    const auto pieces = Strings::Split(Strings::Trim(line), " ", Strings::EmptyPieces::Drop);
    if (pieces.empty()) return;
    if (pieces.front() == "help") return LogHelpCommand();

    std::vector<std::string> arguments;
    for (const auto& piece : std::span(pieces).subspan(1)) {
        if (piece.starts_with(argumentPrefix)) arguments.push_back(piece.substr(argumentPrefix.size()));
    }
    ExecuteCommand(pieces.front(), std::move(arguments));
}

Task<> ReadLineLoop(LineReader* input, CancellationToken token) {
    while (!input->HasEnded()) {
        co_await NextFrame(token);
        while (!token.IsCancelled()) {
            const auto line = input->ReadLine();
            if (!line) break;
            Guarded("Console command", [&] { RunLine(*line); });
        }
    }
}

}  // namespace

void RegisterCommand(const std::string& command, CommandHandler handler, std::string param) {
    auto& commands = Global<ConsoleCommands>().ByName;
    if (commands.ContainsKey(command)) {
        LogWarning(fmt::format("Command '{}' is already registered. Overwriting the existing handler.", command));
    }
    commands.Set(command, {std::move(param), std::move(handler)});
}

void ExecuteCommand(const std::string& command, std::vector<std::string> args) {
    const auto found = Global<ConsoleCommands>().ByName.TryGet(command);
    if (!found) return LogError(fmt::format("Command '{}' not found!", command));
    found->Run(std::move(args));
}

void LogHelpCommand() {
    std::string help = "SYNTAX: commandName param=value param=value ...\nAvailable Commands:\n";
    for (const auto& [name, command] : Global<ConsoleCommands>().ByName) {
        help += fmt::format("Command: {} -param: {}\n", name, command.Description);
    }
    Log(help);
}

void StartReadCommand(LineReader& input) {
    auto& commands = Global<ConsoleCommands>();
    if (commands.Reader.IsDone()) commands.Reader = ReadLineLoop(&input, commands.Reading.Restart());
}

void Dispose() {
    auto& commands = Global<ConsoleCommands>();
    commands.ByName.Clear();
    commands.Reading.Cancel();
    commands.Reader = {};
    OnLogMessageReceived().RemoveAll();
}

}  // namespace common::ConsoleExtensions
