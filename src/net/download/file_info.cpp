/*
 * Moves a bundle's entry through its states, and stores the queue and done lists between runs.
 * `AddQueue` makes a transfer whose callbacks lead back here: `Accepts` judges the gathered file,
 * `OnTransferEnded` mounts it once it is in place, and `OnPause` takes a failure. Changes of state
 * are reported to `DownloadManager`, so its instance must exist by then.
 */
#include "net/download/file_info.h"

#include <cmath>

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/json/json_convert.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/text/format.h"
#include "net/download/download_manager.h"

namespace net {
namespace {

Files::Path QueueFilePath() {
    return Platform::PersistentFolder() / "data_list.json";
}

// Address and paths are emptied because `DownloadManager::Locate` sets them anew. The stored state
// is replaced too, as no transfer runs yet after a load.
List<Shared<FileInfo>> BelievedEntries(const List<Shared<FileInfo>>& stored, FileInfo::StateType state) {
    const auto entries =
        stored.Where([](const Shared<FileInfo>& entry) { return entry && Files::IsPlainFileName(entry->bundleName); });
    for (const auto& entry : entries) {
        entry->url = entry->dir = entry->localPath = {};
        entry->state = state;
    }
    return entries;
}

}  // namespace

DESCRIBE_ENUM(FileInfo::StateType, None, Queue, Pause, Complete, Fail);
DESCRIBE(FileInfo, FIELD(url), FIELD(dir), FIELD(localPath), FIELD(size), FIELD(state), FIELD(bundleName),
         FIELD(version), FIELD(autoDownload), FIELD(downloadManagerSprite), FIELD(cellName));
DESCRIBE(DownloadData, FIELD(dir), FIELD(queueList), FIELD(commpleteList));

void FileInfo::AddQueue() {
    if (url.empty()) return;
    // The whole file has come but needs a newer game, and fetching it again would change nothing.
    // `DeleteFile` lifts this when another version is due.
    if (needsNewerGame) return OnPause();  // It waits already.
    // A paused transfer is used again and goes on from what it has.
    if (!downloadFile || downloadFile->State() == net::StateType::End) {
        downloadFile = New<DownloadFile>(url, localPath);
        downloadFile->size = size;
        downloadFile->acceptCallback = Bind(this, &FileInfo::Accepts);
        downloadFile->completeCallback = Bind(this, &FileInfo::OnTransferEnded);
        downloadFile->pauseCallback = Bind(this, &FileInfo::OnPause);
    }
    if (!downloadFile->AsyncLoad()) return;

    state = StateType::Queue;
    DownloadManager::Instance()->OnQueue(SharedFrom(this));
}

void FileInfo::Pause() {
    if (downloadFile) downloadFile->AsyncPause();
    state = StateType::Pause;
    DownloadManager::Instance()->OnPause(SharedFrom(this));
}

void FileInfo::Remove() {
    if (downloadFile) downloadFile->AsyncRemove();
    state = StateType::None;
    DownloadManager::Instance()->OnRemove(SharedFrom(this));
}

void FileInfo::DeleteFile() {
    needsNewerGame = false;
    if (downloadFile) std::exchange(downloadFile, nullptr)->Discard();
    // Needed even without a `downloadFile`, as an earlier run may have left a partial file. The
    // name must be plain because it becomes part of a path.
    if (Files::IsPlainFileName(bundleName))
        Files::Delete(DownloadUtil::GetTmpPath(Platform::PersistentFolder() / bundleName));
    Remove();
}

void FileInfo::OnComplete() {
    state = StateType::Complete;
    DownloadManager::Instance()->OnComplete(SharedFrom(this));
}

void FileInfo::OnPause() {
    Pause();
    DownloadManager::Instance()->DownloadError.Raise(SharedFrom(this));
}

// Rounds down to two decimals in the largest unit that fits: 1600000 / 1048576 is 1.5258, shown as
// 1.52 with MB. Below 1024 the bytes are shown whole.
std::string FileInfo::ToSizeStr(std::int64_t size) {
    if (size == 0) return "00";

    constexpr std::pair<std::int64_t, const char*> units[]{{1 << 30, "GB"}, {1 << 20, "MB"}, {1 << 10, "KB"}};
    for (const auto& [bytes, unit] : units) {
        if (size < bytes) continue;
        return ToText(std::floor(static_cast<float>(size) / static_cast<float>(bytes) * 100) / 100) + unit;
    }
    return ToText(size) + "B";
}

bool FileInfo::Accepts() {
    const auto file = downloadFile->GetTmpPath();
    const auto answer = DownloadManager::IsIntact(*this, file) ? DownloadManager::Judge(file) : BundleUse::Damaged;
    needsNewerGame = answer == BundleUse::ForNewerGame;
    if (answer == BundleUse::Damaged) downloadFile->ClearTmp();
    return answer == BundleUse::Good;
}

void FileInfo::OnTransferEnded() {
    // Not `Mount`, which would do nothing if an older version is already mounted under this name.
    if (DownloadManager::Instance()->MountAnew(bundleName)) return OnComplete();

    downloadFile = nullptr;
    OnPause();
}

// A file that is missing or cannot be parsed gives empty lists, and the game starts as if nothing
// had been fetched.
DownloadData DownloadData::Load() {
    DownloadData data;
    try {
        if (!Files::Exists(QueueFilePath())) return data;
        if (const auto stored = FromJson<Shared<DownloadData>>(Files::ReadText(QueueFilePath()))) {
            data.queueList = BelievedEntries(stored->queueList, FileInfo::StateType::Pause);
            data.commpleteList = BelievedEntries(stored->commpleteList, FileInfo::StateType::Complete);
        }
    } catch (const std::exception& error) {
        Log::Error("TorvicFW.HttpDownloadFile.DownloadData.Load error {}", error.what());
    }
    return data;
}

void DownloadData::Save() const {
    Guarded("Saving the download queue", [&] { Files::Write(QueueFilePath(), ToJson(*this, {.Indented = true})); });
}

}  // namespace net
