#include "multiplayer/server/server_history.h"

#include <filesystem>
#include <fstream>

#include "common/console/console_extensions.h"
#include "engine/core/date_time.h"
#include "engine/platform/platform.h"
#include "engine/text/format.h"

namespace multiplayer::ServerHistory {
namespace {

std::string PathFor(int lobbyId) {
    const auto name = fmt::format("history-{}-lobbyId-{}.txt", DateTimeText(), lobbyId);
    return Platform::PersistentFolder() / name;
}

constexpr std::string_view Separator = "--------------------";

struct HistoryFile {
    std::string Path = PathFor(0);
};

}  // namespace

void Write(std::initializer_list<std::string_view> lines) {
    std::ofstream file(FilePath(), std::ios::app);
    for (const auto line : lines) file << line << '\n';
}

void RenameFile(int lobbyId) {
    const auto path = PathFor(lobbyId);
    std::error_code error;  // On a full disk there is no file.
    std::filesystem::rename(FilePath(), path, error);
    if (!error) Global<HistoryFile>().Path = path;
}

std::string FilePath() {
    return Global<HistoryFile>().Path;
}

std::string DateTimeText() {
    const auto now = DateTime::UtcNow();
    return fmt::format("{:04}-{:02}-{:02}-{:02}-{:02}-{:02}", now.Year(), now.Month(), now.Day(), now.Hour(),
                       now.Minute(), now.Second());
}

void FollowLog() {
    ConsoleExtensions::OnLogMessageReceived() +=
        [](const std::string& message, const std::string& stackTrace, ConsoleExtensions::LogType) {
            Write({message, stackTrace, Separator});
        };
}

}  // namespace multiplayer::ServerHistory
