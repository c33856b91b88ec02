#pragma once

#include <string>
#include <vector>

#include "engine/net/ftp.h"
#include "engine/platform/files.h"
#include "tools/layer.h"

namespace tools {

struct FTPRepons {
    bool State = false;
    std::string Message;  ///< What has been done, or why not.
};

/// The in-house file server. Paths there begin below the game's folder, without a slash. Nothing blocks the frame.
namespace FTPUtilities {

// These report a failure in their result.

Task<FTPRepons> RemoveFileFromFtp(std::string filePathOnServer);
/// The local file is replaced once all of the new one has come.
Task<FTPRepons> DownloadFileFromFtp(std::string downloadFilePath, Files::Path saveFilePath);
Task<FTPRepons> UploadFileToFtp(Files::Path uploadFilePath, std::string saveFilePath);

// These throw `IoError` when the server cannot be asked, or refuses the login.

/// False when the folder is there already.
Task<bool> CreateDirectoryOnFtp(std::string directoryPath);
Task<bool> CheckFileExists(std::string filePath);
Task<bool> CheckDirectoryExists(std::string directoryPath);
/// An entry without a "." in its name counts as a folder.
Task<std::vector<std::string>> GetFoldersInDirectory(std::string directoryPath);
/// Empty for an empty folder.
Task<std::string> GetLatestFileInDirectory(std::string directoryPath);

// These are empty after any failure.

/// The newest first, folders included.
Task<std::vector<std::string>> GetFilesAndSortByDate(std::string directoryPath);
/// The newest configuration of the builds.
Task<std::string> GetCICDName();

std::string GetGameAcronymName();

/// Packs files into one. Throws `IoError`.
void CombineFiles(const std::vector<Files::Path>& filePaths, const Files::Path& outputFilePath);
/// Writes all of the files or, when the combined one does not hold them, none.
FTPRepons SplitFile(const Files::Path& combinedFilePath, const std::vector<Files::Path>& outputFilePaths);

}  // namespace FTPUtilities
}  // namespace tools
