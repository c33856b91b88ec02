#include "menu/startup/config_update.h"

#include "common/loading/loading_helper.h"
#include "data/config/config_store.h"
#include "data/config/game_flags.h"
#include "data/device/config.h"
#include "data/device/config_files.h"
#include "data/device/config_helper.h"
#include "data/records/account/meta_file.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "engine/core/global.h"
#include "engine/tasks/wait.h"
#include "engine/tasks/workers.h"
#include "menu/startup/events.h"
#include "net/store/account/account.h"
#include "services/ads/admob_manager.h"

namespace menu {
namespace {

constexpr int DefaultStartAdInterLevel = 4;

/// For when the server sends none.
Shared<VersionData> LocalVersionData() {
    return New<VersionData>({"0.0.3.4", "0.0.3.4", "0.0.3.4.0", "0.0.3.4.0", "0.0.3.4.0"});
}

String GetFileVersion(const MetaFileCollection& file) {
    return file.version;
}
String GetFileVersion(const CarConfig& file) {
    return file.VersionConfig ? file.VersionConfig->dataVersion : String();
}
String GetFileVersion(const BattleConfig& file) {
    return file.Version;
}

template <class Root>
bool IsFileVersionUpToDate(const Shared<Root>& file, const std::string& targetVersion) {
    return file && !targetVersion.empty() && GetFileVersion(*file) == targetVersion;
}

template <class Root>
Task<Shared<Root>> DeserializeFile(Shared<Bytes> fileData) {
    if (!fileData) {
        Log::Error("DeserializeFile: fileData is null");
        co_return nullptr;
    }
    try {
        co_return co_await RunOnWorker(
            [fileData] { return ConfigHelper::ProtobufDeserialize<Shared<Root>>(fileData); });
    } catch (const Error& error) {
        Log::Error("DeserializeFile failed: {}", error.what());
    }
    co_return nullptr;
}

struct InstalledDesign {
    bool IsUpdated = false;  ///< Not all of it is built in.
};

/// One run of the check, which the three files share.
class ConfigUpdate : public Tracked {
public:
    using DownloadMethod = Task<Shared<Bytes>> (*)(Shared<GetVersionRequestData>, Action<float>);

    explicit ConfigUpdate(Shared<GetVersionRequestData> request) : _request(std::move(request)) {}

    template <class Root>
    Task<> CheckAndUpdateFileConfig(std::string_view fileName, std::string targetVersion, DownloadMethod download,
                                    void (*install)(Shared<Root>)) {
        const auto builtIn =
            co_await DeserializeFile<Root>(co_await LoadingHelper::LoadConfigAsync(std::string(fileName)));
        if (ConfigData::Flags().LocalConfig || IsFileVersionUpToDate(builtIn, targetVersion))
            co_return install(builtIn);

        co_await WaitFrames(DelayFrame);
        if (ConfigHelper::Exists(fileName, true)) {
            const auto stored = co_await DeserializeFile<Root>(ConfigHelper::LoadBinaryFromFile(fileName, true));
            if (IsFileVersionUpToDate(stored, targetVersion)) {
                Global<InstalledDesign>().IsUpdated = true;
                co_return install(stored);
            }
            if (!stored) ConfigHelper::DeleteFile(fileName);  // Or every start would stumble over it.
        }

        co_await WaitFrames(DelayFrame);
        const auto downloaded = co_await TryDownload<Root>(fileName, download);
        if (downloaded) Global<InstalledDesign>().IsUpdated = true;
        install(downloaded ? downloaded : builtIn);
    }

private:
    template <class Root>
    Task<Shared<Root>> TryDownload(std::string_view fileName, DownloadMethod download) {
        ++fileDownloadCount;
        EventManager::ConfigDownloading.Raise(true);
        const Action<float> progress = Bind(this, [this, fileName](float share) { ShowProgress(fileName, share); });

        try {
            const auto bytes = co_await download(_request, progress);
            if (!bytes || bytes->empty()) co_return nullptr;  // No bytes at all would decode, as a blank record.

            const auto file = co_await DeserializeFile<Root>(bytes);
            if (file) ConfigHelper::WriteBinaryToFile(fileName, *bytes);
            co_return file;
        } catch (const Error& error) {
            Log::Error("Download failed for {}: {}", fileName, error.what());
        }
        co_return nullptr;
    }

    void ShowProgress(std::string_view fileName, float share) const {
        Log::Info("Download progress for {}: {}-{}%", fileName, fileDownloadCount, static_cast<int>(share * 100));
        EventManager::ConfigLoadingBar.CallIfSet(fileDownloadCount, share);
    }

    Shared<GetVersionRequestData> _request;
    int fileDownloadCount = 0;
};

}  // namespace

Task<> GetServerVersion(Shared<GetVersionRequestData> request) {
    Log::Info("Start: get server version");
    const auto reply = co_await DataManagerStatic::GetVersion(request);
    Log::Info("End: get server version");

    const auto answer = reply && reply->data ? reply->data : New<GetVersionResponseData>();
    const auto versions = answer->versionData ? answer->versionData : LocalVersionData();
    auto& config = Config::Current();
    if (versions->androidVersion == Config::GameVersion) {
        config.MetaVersion = versions->metaVersion;
        config.DataVersion = versions->dataVersion;
        config.BattleVersion = versions->battleVersion;
    }

    const auto features = answer->featureApiConfig;
    config.StartAdInterLevel = features ? features->StartAdInterLevel : DefaultStartAdInterLevel;
    if (config.StartAdInterLevel >= 0) AdmobManager::Instance()->Prewarm();
}

Task<> CheckFileConfig(Shared<GetVersionRequestData> request) {
    Log::Info("Start: Check file config");
    Global<InstalledDesign>() = {};
    const auto update = New<ConfigUpdate>(request);
    const auto& config = Config::Current();
    const std::vector<Task<>> checks{
        update->CheckAndUpdateFileConfig(Config::NameFileMetaData, config.MetaVersion,
                                         &DataManagerStatic::GetMetaFileCollection, &ConfigData::SetMetaFileCollection),
        update->CheckAndUpdateFileConfig(Config::NameFileSharedData, config.DataVersion,
                                         &DataManagerStatic::GetShareDataByte, &ConfigData::SetCarConfig),
        update->CheckAndUpdateFileConfig(Config::NameFileBattleData, config.BattleVersion,
                                         &DataManagerStatic::GetBattleDataByte, &ConfigData::SetBattleConfig)};
    co_await WhenAll(checks);

    Log::Info("End: Check file config");
    EventManager::ConfigDownloading.Raise(false);
    ConfigData::MergeDataFile();
}

bool HasUpdatedDesign() {
    return Global<InstalledDesign>().IsUpdated;
}

}  // namespace menu
