#include "app/home_server.h"

#include <chrono>
#include <optional>
#include <thread>

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/json/json.h"
#include "engine/platform/child_process.h"
#include "engine/platform/file_lock.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/tasks/wait.h"
#include "engine/tasks/workers.h"
#include "engine/text/format.h"
#include "net/api/session.h"
#include "services/root/content_packs.h"
#include "services/settings/deployment.h"

namespace app::HomeServer {
namespace {

constexpr int DaysOfBanner = 7;  ///< Then the next start of the game opens it anew.

/// The server ends once it can have this lock for itself, and keeps it until it has gone.
struct Use {
    std::optional<FileLock> Lock;
};

struct Place {
    std::filesystem::path Folder;
    std::filesystem::path UseFile = Folder / "games";
};

/// All games of a user share one server. Only an earlier game that was given a data folder of its own kept the accounts
/// in there, and they stay.
Place FindPlace() {
    const auto own = Platform::PersistentFolder() / "server";
    return {Files::Exists(own / "server.sqlite") ? own : Platform::UsualFolder() / "server"};
}

std::string Start(const Place& place, const std::string& port) {
    std::vector<std::string> words{ProgramBesideThis("tessaloon-server"),
                                   "--port",
                                   port,
                                   "--data-dir",
                                   place.Folder,
                                   "--while-used",
                                   place.UseFile};
    if (!ContentPacks().empty()) words.emplace_back("--developer");  // The testers' panel asks for gifts.
    return ChildProcess(std::move(words), ChildProcess::Output::Read, ChildProcess::Life::Own).ReadLine();
}

/// The address of the server that has this folder, whoever has started it.
std::string FindOrStart(const Place& place, const std::string& port = "0") {
    constexpr std::chrono::seconds Patience(20);
    const auto deadline = std::chrono::steady_clock::now() + Patience;
    const FileLock starting(place.Folder / "starting", FileLock::Kind::Exclusive);
    while (FolderClaim::IsHeld(place.Folder)) {
        // It tells its address for as long as it listens there.
        if (Files::Exists(place.Folder / "address")) return Files::ReadText(place.Folder / "address");
        if (std::chrono::steady_clock::now() > deadline || Workers::IsDraining())
            throw IoError("The server does not tell its address");
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
    return Start(place, port);
}

/// The same address as before, if it can be had: other games may use it too.
std::string FindOrRestart(const Place& place, const std::string& lastUrl) try {
    return FindOrStart(place, lastUrl.empty() ? "0" : lastUrl.substr(lastUrl.rfind(':') + 1));
} catch (const IoError&) {
    return FindOrStart(place);
}

/// Sees that there is always a server.
Task<> KeepServer(Place place) {
    constexpr float SecondsBetweenLooks = 3;
    while (true) {
        co_await WaitRealSeconds(SecondsBetweenLooks);
        const auto lastUrl = Deployment::Get(Deployment::ServerUrl);
        try {
            const auto url = co_await RunOnWorker([place, lastUrl] { return FindOrRestart(place, lastUrl); });
            if (url == lastUrl) continue;
            Deployment::Override(Deployment::ServerUrl, url);
            ApiManager::ChooseServer();
        } catch (const IoError& error) {
            Log::Warning("There is still no server on this machine: {}", error.what());
        }
    }
}

std::string BannerOpen(const std::string& from, const std::string& until) {
    const Json window = Json::Members{{"ChestId", "4004"}, {"Start", from}, {"End", until}};
    return Json(Json::Members{{"BannerChestData", Json::Items{window}}}).ToString();
}

/// Whether the file is the work of `OpenBanner`, and has had its time.
bool IsOutdatedBanner(const std::string& text) try {
    const auto window = Json::Parse(text)["BannerChestData"].AsArray().at(0);
    const auto until = window["End"].AsText();
    return text == BannerOpen(window["Start"].AsText(), until) && until <= ToText(DateTime::UtcNow(), "yyyy-MM-dd");
} catch (const std::exception&) {
    return false;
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
    if (Files::Exists(file) && !IsOutdatedBanner(Files::ReadText(file))) return;
    const auto day = [](DateTime time) { return ToText(time, "yyyy-MM-dd"); };
    const auto today = DateTime::UtcNow();
    Files::Write(file, BannerOpen(day(today.AddDays(-1)), day(today.AddDays(DaysOfBanner))));
}

void Join() {
    try {
        const auto place = FindPlace();
        std::filesystem::create_directories(place.Folder);
        Global<Use>().Lock.emplace(place.UseFile, FileLock::Kind::Shared);
        KeepServer(place);
        Deployment::Override(Deployment::ServerUrl, FindOrStart(place));
        OpenBanner();
        TellWayToFileServer(place.Folder);
    } catch (const std::exception& error) {
        Log::Warning("There is no server on this machine: {}", error.what());
    }
}

}  // namespace app::HomeServer
