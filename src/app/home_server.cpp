#include "app/home_server.h"

#include <optional>

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/json/json.h"
#include "engine/platform/child_process.h"
#include "engine/platform/file_lock.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/text/format.h"
#include "services/root/content_packs.h"
#include "services/settings/deployment.h"

namespace app::HomeServer {
namespace {

/// The server ends once it can have this lock for itself, and keeps it until it has gone.
struct Use {
    std::optional<FileLock> Lock;
};

std::string Start(const std::filesystem::path& folder, const std::filesystem::path& useFile) {
    std::vector<std::string> words{
        ProgramBesideThis("tessaloon-server"), "--port", "0", "--data-dir", folder, "--while-used", useFile};
    if (!ContentPacks().empty()) words.emplace_back("--developer");  // The testers' panel asks for gifts.
    return ChildProcess(std::move(words), ChildProcess::Output::Read, ChildProcess::Life::Own).ReadLine();
}

std::string FindOrStart(const std::filesystem::path& folder, const std::filesystem::path& useFile) {
    const FileLock starting(folder / "starting", FileLock::Kind::Exclusive);
    const auto address = folder / "address";
    if (FolderClaim::IsHeld(folder)) return Files::ReadText(address);

    auto url = Start(folder, useFile);
    Files::Write(address, url);
    return url;
}

/// For the testers' panel.
void TellWayToFileServer(const std::filesystem::path& serverFolder) {
    constexpr std::string_view way = "file_server.json";
    if (Files::Exists(serverFolder / way))
        Files::Write(Platform::PersistentFolder() / way, Files::ReadText(serverFolder / way));
}

}  // namespace

void OpenBanner() {
    const auto file = Platform::PersistentFolder() / "remote_config.json";
    if (Files::Exists(file)) return;
    const auto today = DateTime::UtcNow();
    const Json window = Json::Members{{"ChestId", "4004"},
                                      {"Start", ToText(today.AddDays(-1), "yyyy-MM-dd")},
                                      {"End", ToText(today.AddMonths(12), "yyyy-MM-dd")}};
    Files::Write(file, Json(Json::Members{{"BannerChestData", Json::Items{window}}}).ToString());
}

void Join() {
    try {
        const auto folder = Platform::UsualFolder() / "server";
        std::filesystem::create_directories(folder);
        const auto useFile = folder / "games";
        Global<Use>().Lock.emplace(useFile, FileLock::Kind::Shared);
        Deployment::Override(Deployment::ServerUrl, FindOrStart(folder, useFile));
        OpenBanner();
        TellWayToFileServer(folder);
    } catch (const std::exception& error) {
        Log::Warning("There is no server on this machine: {}", error.what());
    }
}

}  // namespace app::HomeServer
