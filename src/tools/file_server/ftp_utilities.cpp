#include "tools/file_server/ftp_utilities.h"

#include <algorithm>

#include "data/device/combined_file.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "tools/file_server/file_server_settings.h"

namespace tools::FTPUtilities {
namespace {

constexpr int FileUnavailable = 550;

Ftp::Request CreateFtpRequest(const std::string& filePathOnServer, Ftp::Command method, Files::Path localFile = {}) {
    const auto settings = FileServerSettings::Read();
    return {.Host = settings.FtpIP,
            .Port = settings.Port,
            .User = settings.User,
            .Password = settings.Password,
            .Verb = method,
            .Path = settings.GameAcronymName + "/" + filePathOnServer,
            .LocalFile = std::move(localFile),
            .TimeoutSeconds = settings.TimeoutSeconds};
}

FTPRepons ReponsOf(const Ftp::Reply& reply, const std::string& success) {
    return {reply.IsSuccess(), reply.IsSuccess() ? success : reply.Error};
}

/// Whether the server has done it, or else says that there is no such file.
Task<bool> Ask(std::string path, Ftp::Command method) {
    const auto reply = co_await Ftp::Send(CreateFtpRequest(path, method));
    if (!reply.IsSuccess() && reply.Status != FileUnavailable) throw IoError(reply.Error);
    co_return reply.IsSuccess();
}

struct ListedEntry {
    std::string Name;
    DateTime Changed;
};

/// "12-27-26" and "02:57PM"
DateTime ReadTimeStamp(const std::string& date, const std::string& time) {
    constexpr std::size_t DateLength = 8, ClockLength = 5;
    const auto clock = time.substr(0, ClockLength), half = time.substr(std::min(time.size(), ClockLength));
    if (date.size() != DateLength || (half != "AM" && half != "PM"))
        throw FormatError("The server lists its files in another form");
    const auto stamp = ParseDateTime("20" + date.substr(6) + "-" + date.substr(0, 5) + " " + clock, "yyyy-MM-dd HH:mm");
    if (!stamp || stamp->Hour() < 1 || stamp->Hour() > 12) throw FormatError("The server lists a file with no time");
    const int hour = stamp->Hour() % 12 + (half == "PM" ? 12 : 0);
    return stamp->AddHours(hour - stamp->Hour());
}

Task<std::vector<std::string>> List(std::string directoryPath) {
    const auto reply = co_await Ftp::Send(CreateFtpRequest(directoryPath, Ftp::Command::List));
    if (!reply.IsSuccess()) throw IoError(reply.Error);
    // The transfer may have turned the line ends into this system's.
    co_return Strings::Split(Strings::Replace(reply.Listing, "\r", ""), "\n", Strings::EmptyPieces::Drop);
}

std::vector<std::string> PiecesOf(const std::string& line) {
    auto pieces = Strings::Split(line, " ", Strings::EmptyPieces::Drop);
    if (pieces.empty()) throw FormatError("The server lists a file without a name");
    return pieces;
}

Task<std::vector<ListedEntry>> ListWithTimes(std::string directoryPath) {
    std::vector<ListedEntry> entries;
    for (const auto& line : co_await List(std::move(directoryPath))) {
        const auto pieces = PiecesOf(line);
        entries.push_back({pieces.back(), ReadTimeStamp(pieces.front(), pieces.size() > 1 ? pieces[1] : "")});
    }
    co_return entries;
}

}  // namespace

Task<FTPRepons> RemoveFileFromFtp(std::string filePathOnServer) {
    const auto reply = co_await Ftp::Send(CreateFtpRequest(filePathOnServer, Ftp::Command::Delete));
    co_return ReponsOf(reply, "File '" + filePathOnServer + "' deleted successfully");
}

Task<FTPRepons> DownloadFileFromFtp(std::string downloadFilePath, Files::Path saveFilePath) {
    const auto reply = co_await Ftp::Send(CreateFtpRequest(downloadFilePath, Ftp::Command::Download, saveFilePath));
    co_return ReponsOf(reply, "Download File " + downloadFilePath + " thành công");
}

Task<FTPRepons> UploadFileToFtp(Files::Path uploadFilePath, std::string saveFilePath) {
    const auto reply = co_await Ftp::Send(CreateFtpRequest(saveFilePath, Ftp::Command::Upload, uploadFilePath));
    co_return ReponsOf(reply, "Upload File Complete");
}

Task<bool> CreateDirectoryOnFtp(std::string directoryPath) {
    return Ask(std::move(directoryPath), Ftp::Command::MakeFolder);
}

Task<bool> CheckFileExists(std::string filePath) {
    return Ask(std::move(filePath), Ftp::Command::Size);
}

Task<bool> CheckDirectoryExists(std::string directoryPath) {
    return Ask(std::move(directoryPath), Ftp::Command::ListNames);
}

Task<std::vector<std::string>> GetFoldersInDirectory(std::string directoryPath) {
    std::vector<std::string> folders;
    for (const auto& line : co_await List(std::move(directoryPath))) {
        if (!Strings::Contains(line, ".")) folders.push_back(PiecesOf(line).back());
    }
    co_return folders;
}

Task<std::string> GetLatestFileInDirectory(std::string directoryPath) {
    ListedEntry latest;
    for (const auto& entry : co_await ListWithTimes(std::move(directoryPath))) {
        if (entry.Changed > latest.Changed) latest = entry;
    }
    co_return latest.Name;
}

Task<std::vector<std::string>> GetFilesAndSortByDate(std::string directoryPath) {
    std::vector<std::string> names;
    try {
        auto entries = co_await ListWithTimes(std::move(directoryPath));
        std::ranges::stable_sort(entries, std::ranges::greater(), &ListedEntry::Changed);
        for (const auto& entry : entries) names.push_back(entry.Name);
    } catch (const Error&) {
        names.clear();
    }
    co_return names;
}

Task<std::string> GetCICDName() {
    const auto names = co_await GetFilesAndSortByDate("Config/" + FileServerSettings::Read().ConfigFolder);
    co_return names.empty() ? "" : names.front();
}

std::string GetGameAcronymName() {
    return FileServerSettings::Read().GameAcronymName;
}

void CombineFiles(const std::vector<Files::Path>& filePaths, const Files::Path& outputFilePath) {
    std::vector<Bytes> contents;
    for (const auto& path : filePaths) contents.push_back(Files::ReadBytes(path));
    Files::Write(outputFilePath, CombinedFile::Combine(contents));
}

FTPRepons SplitFile(const Files::Path& combinedFilePath, const std::vector<Files::Path>& outputFilePaths) try {
    const int count = static_cast<int>(outputFilePaths.size());
    const auto contents = CombinedFile::Split(Files::ReadBytes(combinedFilePath), count);
    for (int index = 0; index < count; ++index) Files::Write(outputFilePaths[index], contents[index]);
    return {.State = true};
} catch (const Error& error) {
    return {false, error.what()};
}

}  // namespace tools::FTPUtilities
