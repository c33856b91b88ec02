#include "tools/file_server/download_config.h"

#include "data/device/config.h"
#include "data/device/config_helper.h"
#include "data/records/account/meta_file.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "engine/core/describe.h"
#include "engine/platform/platform.h"
#include "engine/tasks/workers.h"
#include "tools/file_server/file_server_settings.h"
#include "tools/file_server/ftp_utilities.h"
#include "tools/panel/device_account_tool.h"

namespace tools {

DESCRIBE(DeviceAccountTool_DownloadConfig, FIELD(downloadFolder), FIELD(downloadFile), FIELD(downloadButton));

namespace {

/// One of the files in a packed configuration, in their order.
struct ConfigPart {
    std::string_view JsonPrefix;
    std::string_view FileName;
    void (*Convert)(std::string_view jsonPath, std::string_view bytesPath);
};
constexpr std::array ConfigParts{
    ConfigPart{"sharedData_", Config::NameFileSharedData, &ConfigHelper::JsonFileToByteFile<Shared<CarConfig>>},
    ConfigPart{"battleData_", Config::NameFileBattleData, &ConfigHelper::JsonFileToByteFile<Shared<BattleConfig>>},
    ConfigPart{"metaData_", Config::NameFileMetaData, &ConfigHelper::JsonFileToByteFile<Shared<MetaFileCollection>>}};

/// Where everything lies until all of it is known to be sound.
class DownloadFolder {
public:
    DownloadFolder() { Files::DeleteFolder(Path); }
    DownloadFolder(const DownloadFolder&) = delete;
    ~DownloadFolder() { Files::DeleteFolder(Path); }

    const Files::Path Path = Platform::PersistentFolder() / "config_download";
};

std::string OptionOf(const Weak<Dropdown>& dropdown) {
    return dropdown->Options().empty() ? "" : dropdown->Options().at(dropdown->Value());
}

void ShowOptions(const Weak<Dropdown>& dropdown, std::vector<std::string> options) {
    dropdown->GetObject()->SetActive(!options.empty());
    dropdown->SetOptions(std::move(options));
    dropdown->SetValueWithoutNotify(0);
}

}  // namespace

void InstallConfiguration(const Files::Path& packed, const Files::Path& dataFolder, const Files::Path& target) {
    const auto folder = packed.parent_path();
    const auto jsonName = [&](const ConfigPart& part) {
        return std::string(part.JsonPrefix) + packed.stem().string() + ".json";
    };

    std::vector<Files::Path> jsonPaths;
    for (const auto& part : ConfigParts) jsonPaths.push_back(folder / jsonName(part));
    if (const auto split = FTPUtilities::SplitFile(packed, jsonPaths); !split.State) throw FormatError(split.Message);

    for (const auto& part : ConfigParts) {
        const auto converted = folder / part.FileName;
        part.Convert((folder / jsonName(part)).string(), converted.string());
        // A blank record is as good as none.
        if (!Files::Exists(converted) || Files::Size(converted) == 0)
            throw FormatError(jsonName(part) + " is no configuration");
    }
    constexpr std::string_view Unfinished = ".new";
    for (const auto& part : ConfigParts)
        Files::Write(target / (std::string(part.FileName) += Unfinished), Files::ReadBytes(folder / part.FileName));
    for (const auto& part : ConfigParts) {
        Files::Move(target / (std::string(part.FileName) += Unfinished), target / part.FileName);
        Files::Move(folder / jsonName(part), dataFolder / jsonName(part));
    }
}

void DeviceAccountTool_DownloadConfig::WhenCreated() {
    downloadFolder->OnValueChanged += Bind(this, [this](int) { UpdateFile(); });
    downloadButton->OnClick += Bind(this, [this] { OnDownloadButtonClicked(); });
    ShowOptions(downloadFolder, {});
    ShowOptions(downloadFile, {});
    if (!FileServerSettings::Read().Password.empty()) UpdateFolder();
}

Task<> DeviceAccountTool_DownloadConfig::UpdateFolder() {
    try {
        ShowOptions(downloadFolder, co_await FTPUtilities::GetFoldersInDirectory("Config"));
    } catch (const IoError&) {
        co_return;  // The button says so when it is pressed.
    }
    co_await UpdateFile();
}

Task<> DeviceAccountTool_DownloadConfig::UpdateFile() {
    const auto folder = CurrentFolder();
    ShowOptions(downloadFile, {});
    if (folder.empty()) co_return;
    const auto files = co_await FTPUtilities::GetFilesAndSortByDate("Config/" + folder);
    if (folder == CurrentFolder()) ShowOptions(downloadFile, files);
}

Task<> DeviceAccountTool_DownloadConfig::OnDownloadButtonClicked() {
    downloadButton->SetInteractable(false);
    std::string notice;
    try {
        notice = co_await Download();
    } catch (const Error& error) {
        notice = fmt::format("The configuration stays as it was: {}", error.what());
    }
    DeviceAccountTool::Instance()->ShowNotification(notice);
    downloadButton->SetInteractable(true);
}

Task<std::string> DeviceAccountTool_DownloadConfig::Download() {
    if (CurrentFile().empty()) {
        // The server may have come up, or have got its first file, since the panel was opened.
        const auto folders = co_await FTPUtilities::GetFoldersInDirectory("Config");
        if (folders != downloadFolder->Options()) ShowOptions(downloadFolder, folders);
        co_await UpdateFile();
        co_return CurrentFile().empty() ? "The file server has no configuration here" : "Choose a configuration";
    }
    const auto folder = CurrentFolder(), file = CurrentFile();
    // The server's names become local paths.
    if (!Files::IsPlainFileName(file) || !Files::IsPlainFileName(folder))
        throw ArgumentError("the server gives a file a name that may not be used");

    const auto remote = "Config/" + folder + "/" + file;
    if (!co_await FTPUtilities::CheckFileExists(remote)) co_return "File Path : " + remote + " không tồn tại";

    const DownloadFolder download;
    const auto packed = download.Path / file;
    const auto downloaded = co_await FTPUtilities::DownloadFileFromFtp(remote, packed);
    if (!downloaded.State) throw IoError(downloaded.Message);

    const auto data = Platform::PersistentFolder();
    const auto wanted = FileServerSettings::Read().ConfigTarget;
    co_await RunOnWorker([packed, data, target = wanted.empty() ? data : Files::Path(wanted)] {
        InstallConfiguration(packed, data, target);
    });
    co_return "Dowload Config thành công\nKhởi động lại game để áp dụng thay đổi";
}

std::string DeviceAccountTool_DownloadConfig::CurrentFolder() const {
    return OptionOf(downloadFolder);
}

std::string DeviceAccountTool_DownloadConfig::CurrentFile() const {
    return OptionOf(downloadFile);
}

}  // namespace tools
