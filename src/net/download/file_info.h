#pragma once

#include <string>

#include "engine/core/described.h"
#include "engine/core/list.h"
#include "net/download/download_file.h"

namespace net {

/// One content bundle, as the download manager and the screens see it. Its operations report to the manager.
class FileInfo : public Tracked {
public:
    DESCRIBED(FileInfo);

    enum class StateType { None, Queue, Pause, Complete, Fail };

    void AddQueue();
    void Pause();
    /// Takes it out of the queue, and keeps what has come.
    void Remove();
    /// The same, but deletes what has come. A finished file stays.
    void DeleteFile();
    void OnComplete();
    /// Pauses it, and tells of the failure.
    void OnPause();

    /// "1.5KB", cut to two decimals; "00" for nothing.
    static std::string ToSizeStr(std::int64_t size);

    Shared<DownloadFile> downloadFile;  ///< Absent until it is first queued.

    // The manager fills these in from the table of bundles. They stay empty for a bundle that cannot be fetched.
    std::string url;
    std::string dir;
    std::string localPath;
    int size = 0;
    int version = 0;
    int checksum = 0;

    StateType state = StateType::None;
    /// What has come is for a later version of the game. It waits until this game has been updated.
    bool needsNewerGame = false;
    std::string bundleName;

    // For the screens.
    bool autoDownload = false;
    std::string downloadManagerSprite;  ///< A sprite's key.
    std::string cellName;               ///< A term.

private:
    bool Accepts();
    void OnTransferEnded();
};
DESCRIBED_ENUM(FileInfo::StateType);

/// The queue as it is kept between runs, in "data_list.json".
struct DownloadData {
    DESCRIBED(DownloadData);

    /// Empty when there is no readable file. Of an entry only the name and the version are believed: its address and
    /// paths are dropped, and so is an entry whose name is not a plain file name.
    static DownloadData Load();
    /// A failure is logged.
    void Save() const;

    std::string dir;
    List<Shared<FileInfo>> queueList = List<Shared<FileInfo>>::New();  ///< Queued or paused.
    List<Shared<FileInfo>> commpleteList = List<Shared<FileInfo>>::New();
};

}  // namespace net
