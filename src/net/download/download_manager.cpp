/*
 * Keeps the lists of bundles in step with the saved queue and done lists, and decides from them
 * what is fetched and mounted. `InitResource` has to come first: it gives entries the addresses
 * without which `FileInfo::AddQueue` does nothing. After that an entry changes its own state and
 * reports back through `OnQueue`, `OnComplete`, `OnRemove` and `OnPause`, which between them
 * update the saved lists and raise the events. Network changes, scene loads and batches pause and
 * resume the queue as a whole. What has been mounted in this run is remembered in `_mounted`,
 * apart from the lists.
 */
#include "net/download/download_manager.h"

#include <cmath>

#include "common/console/console_extensions.h"
#include "common/loading/loading_helper.h"
#include "common/rendering/texture_lib.h"
#include "data/config/bundle_queries.h"
#include "data/config/config_store.h"
#include "data/device/config.h"
#include "data/device/config_files.h"
#include "data/records/account/meta_file.h"
#include "engine/content/known_content.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/tasks/wait.h"
#include "engine/text/checksum.h"
#include "engine/text/strings.h"
#include "net/api/session.h"
#include "net/download/download_bundle_helper.h"
#include "services/events/loading_events.h"
#include "services/user/user_data.h"

namespace net {
namespace {

using EntryState = FileInfo::StateType;

constexpr float NetworkSettleSeconds = 0.25f;
constexpr float SecondsAfterBatch = 0.5f;
constexpr int FirstPreloadingLevel = 3;

// Holds the name by reference, so use the result within the same expression: a temporary string
// made for the call is gone after it.
auto Named(const std::string& bundleName) {
    return [&bundleName](const Shared<FileInfo>& entry) { return entry->bundleName == bundleName; };
}

/// Empty unless the table gives an HTTP or HTTPS address.
std::string AddressOf(const MetaFile& meta) {
    if (meta.urls.IsEmpty() || !ConfigData::GetMetaFileCollection()->urls.HasIndex(meta.urls.First())) return {};

    std::string base = ConfigData::GetUrlByIndex(meta.urls.First());
    // A server that listens on all its addresses does not know by which one it is reached.
    constexpr std::string_view AnyHost = "http://0.0.0.0:";
    // Only the host is exchanged. What follows the prefix, the port and any path, is kept as it
    // stands.
    if (base.starts_with(AnyHost))
        base = fmt::format("http://{}:{}", ApiManager::ServerEndPoint().first, base.substr(AnyHost.size()));
    if (!base.starts_with("http://") && !base.starts_with("https://")) return {};
    return fmt::format("{}/{}/{}", base, Config::platformType, meta.name.Str());
}

Task<> LoadRimTexture() {
    TextureLib::RimTex() = co_await LoadingHelper::AssetBundleLoadDataByKeyAsync<Texture>("HexagonGridSDF");
}

}  // namespace

DESCRIBE(DownloadManager, FIELD(MapBundleDatas), FIELD(CarBundleDatas), FIELD(OtherBundleDatas),
         FIELD(DownloadBundlePrimaryDatas));

void DownloadManager::InitResource() {
    // The versions come first: when start-up runs again, the lists hold the very entries that `Locate` changes.
    auto stored = Data().queueList.Copy();
    stored.AddRange(Data().commpleteList);
    const auto storedVersions = stored.Select([](const Entry& entry) { return entry->version; });

    for (const auto& entry : AllEntries()) {
        Locate(*entry);
        // A done record without its file leaves the state alone, so that the bundle can be queued
        // again.
        if (IsInPlace(entry->bundleName)) entry->OnComplete();
    }
    // Walks the copy, because `CheckVersion` removes from and replaces in the live lists. The
    // guard is inside the loop, so one entry that throws does not keep the rest from being
    // checked.
    for (int index = 0; index < stored.Count(); ++index) {
        try {
            CheckVersion(stored[index], storedVersions[index]);
        } catch (...) {
            ConsoleExtensions::LogFullException();
        }
    }

    // Mounting comes after the version check, which can take an entry out of `Complete` and leave
    // only its older file to use.
    for (const auto& entry : AllEntries()) {
        if (entry->state != EntryState::Complete) {
            MountOutdated(*entry);
        } else if (!IsIntact(*entry, entry->localPath)) {
            Files::Delete(entry->localPath);
            entry->Remove();
        } else if (!Mount(entry->bundleName)) {
            // `Mount` has already deleted the file. This drops the record too, and makes the entry
            // fit for the queue again.
            entry->Remove();
        }
    }
    // Nothing waits for this task, so the texture may be set after the method has returned.
    LoadRimTexture();
}

void DownloadManager::DownloadAllBundles() {
    const auto self = Instance();
    if (!self || !IsNetworkReachableForDownloads()) return;

    // The primary names are queued first. Those that are now in `Queue` are passed over when the
    // lists below reach them.
    for (const auto& name : self->DownloadBundlePrimaryDatas) self->ProcessBundleDownload(name);
    for (const auto& entries : {self->CarBundleDatas, self->MapBundleDatas, self->OtherBundleDatas}) {
        for (const auto& entry : entries) self->CheckDownload(entry, true);
    }
}

Task<> DownloadManager::DownloadBundle(List<String> listBundleName, Action<Reachability> onNetworkChanged) {
    const auto wanted = DownloadBundleHelper::FilterMissingBundles(
        listBundleName.Where([](const String& name) { return !Strings::IsBlank(name); }));
    if (wanted.IsEmpty()) co_return;

    // Wanted bundles that were queued are paused here as well. `FetchInTurn` takes them up again,
    // since it also accepts paused entries.
    PauseQueueList();
    const auto entries =
        wanted.Select([this](const String& name) { return GetFileInfo(name); }).Where([](const Entry& entry) {
            return static_cast<bool>(entry);
        });
    EventManager::BundleDownloading.Raise(true);
    // Added for this batch only. It is taken off below whether or not the batch threw, so the
    // caller's handler does not stay behind.
    OnNetWorkChanged += onNetworkChanged;

    bool hasEnded = false;
    try {
        co_await FetchInTurn(entries);
        co_await WaitSeconds(SecondsAfterBatch, DestructionToken());
        hasEnded = true;
    } catch (...) {
        Log::Exception("Downloading bundles");
    }
    EventManager::BundleDownloading.Raise(false);
    OnNetWorkChanged -= onNetworkChanged;
    // After an exception the queue stays paused, until something else resumes it.
    if (hasEnded) ResumeQueueList();
}

// A name that is in `_mounted` counts as done without a look at the file. A freshly fetched
// version therefore has to go through `MountAnew`.
bool DownloadManager::Mount(const std::string& bundleName) {
    return _mounted.contains(bundleName) || MountAnew(bundleName);
}

bool DownloadManager::MountAnew(const std::string& bundleName) {
    const std::string path = ConfigHelper::GetDataPath(bundleName);
    try {
        Content::Mount(path);  // A newer version may replace the file while this one is in use.
        _mounted.insert(bundleName);
        return true;
    } catch (const std::exception& error) {
        Log::Warning("The bundle {} cannot be used: {}", bundleName, error.what());
    }
    // With the file gone `IsInPlace` is false, so the bundle can be fetched again. `_mounted` is
    // left as it was: a version mounted earlier still counts as usable.
    Files::Delete(path);
    return false;
}

bool DownloadManager::IsIntact(const FileInfo& entry, const std::string& file) {
    // With a checksum of 0 there is nothing to compare, and the file passes without being read.
    if (entry.checksum == 0 || static_cast<int>(Checksum(Files::ReadText(file))) == entry.checksum) return true;
    Log::Warning("The bundle {} is damaged", entry.bundleName);
    return false;
}

// Changes nothing on disk and mounts nothing. The two failures are kept apart because
// `FileInfo::Accepts` clears a damaged file but keeps one that holds content unknown to this game.
BundleUse DownloadManager::Judge(const std::string& file) {
    try {
        RequireKnown(Pack(file));
        return BundleUse::Good;
    } catch (const ContentError& error) {
        Log::Warning("The bundle {} is for another version of the game: {}", file, error.what());
        return BundleUse::ForNewerGame;
    } catch (const Error& error) {
        Log::Warning("The bundle {} cannot be used: {}", file, error.what());
        return BundleUse::Damaged;
    }
}

// Both are needed: a record can outlive its file, and a file without a record may be an older
// version.
bool DownloadManager::IsInPlace(const String& bundleName) {
    return IsComplete(bundleName) && ConfigHelper::Exists(bundleName, true);
}

// When `CheckVersion` drops the record of an older version, the finished file stays, as
// `FileInfo::DeleteFile` removes only the partial one. It is judged before mounting because
// `Mount` would delete a file that it cannot use.
void DownloadManager::MountOutdated(const FileInfo& entry) {
    if (_mounted.contains(entry.bundleName) || !ConfigHelper::Exists(entry.bundleName, true)) return;
    if (Judge(ConfigHelper::GetDataPath(entry.bundleName)) == BundleUse::Good) Mount(entry.bundleName);
}

bool DownloadManager::IsComplete(const String& bundleName) {
    return Data().commpleteList.Any(Named(bundleName));
}

bool DownloadManager::IsUsable(const String& bundleName) {
    return IsComplete(bundleName) || _mounted.contains(bundleName.Str());
}

bool DownloadManager::CheckDowloadDoneAll() const {
    return AllEntries().All([](const Entry& entry) { return entry->state == EntryState::Complete; });
}

List<DownloadManager::Entry> DownloadManager::GetItemDatas(BundleKind type) const {
    switch (type) {
        case BundleKind::Map: return MapBundleDatas;
        case BundleKind::Car: return CarBundleDatas;
        case BundleKind::Other: return OtherBundleDatas;
    }
    return {};
}

List<DownloadManager::Entry> DownloadManager::AllEntries() const {
    // Appending goes to a copy, so that `MapBundleDatas` keeps its own length.
    auto all = MapBundleDatas.Copy();
    all.AddRange(CarBundleDatas);
    all.AddRange(OtherBundleDatas);
    return all;
}

DownloadManager::Entry DownloadManager::GetFileInfo(const String& bundleName) const {
    return AllEntries().Find(Named(bundleName));
}

// Finished bundles count with their full size, queued ones with what has come, and those without a
// transfer as 0. With 3000 bytes in all, 900 finished and 101 loaded, 1001 / 3000 * 1000 is
// 333.67, which rounds to 334 and gives 33.4. When the total is 0 the answer is 0, not a division
// by zero.
double DownloadManager::GetDownloadPercent() {
    const auto sizeOf = [](const Entry& entry) { return static_cast<double>(entry->size); };
    const auto loadedOf = [](const Entry& entry) {
        return entry->downloadFile ? static_cast<double>(entry->downloadFile->loadedSize) : 0.0;
    };
    const double total = AllEntries().Sum(sizeOf);
    const double loaded = Data().queueList.Sum(loadedOf) + Data().commpleteList.Sum(sizeOf);
    return total == 0 ? 0 : std::nearbyint(loaded / total * 1000) / 10;
}

bool DownloadManager::IsNetworkReachableForDownloads() {
    const bool isOnLan = Device::NetworkReachability() == Reachability::Lan;
    const bool isOnCarrier = Device::NetworkReachability() == Reachability::Carrier;
    Log::Info("On a local network: {}; downloads allowed there: {}", isOnLan, Config::GetWifiDownload());
    Log::Info("On mobile data: {}; downloads allowed there: {}", isOnCarrier, Config::GetCellularDownload());
    return (isOnLan && Config::GetWifiDownload()) || (isOnCarrier && Config::GetCellularDownload());
}

// Not the opposite of `IsNetworkReachableForDownloads`: with no network, or on a local one where
// downloads are switched off, both are false.
bool DownloadManager::IsOnForbiddenMobileData() {
    return Device::NetworkReachability() == Reachability::Carrier && !Config::GetCellularDownload();
}

// `None` and `Fail` qualify whatever `checkPause` says. `Queue` and `Complete` do not, which keeps
// a running transfer from being queued twice.
void DownloadManager::CheckDownload(const Entry& fileInfo, bool checkPause) {
    const auto state = fileInfo->state;
    if (state == EntryState::None || state == EntryState::Fail || (checkPause && state == EntryState::Pause))
        OnAddQueue(fileInfo);
}

void DownloadManager::ProcessBundleDownload(const String& bundleName) {
    if (const auto entry = GetFileInfo(bundleName)) CheckDownload(entry, true);
}

void DownloadManager::OnAddQueue(const Entry& fileInfo) {
    if (!IsInPlace(fileInfo->bundleName)) fileInfo->AddQueue();
}

bool DownloadManager::RemoveQueueList() {
    return ApplyToQueued(&FileInfo::Remove, StateType::Wait);
}

bool DownloadManager::PauseQueueList() {
    return ApplyToQueued(&FileInfo::Pause);
}

bool DownloadManager::PauseDownloadingList() {
    return ApplyToQueued(&FileInfo::Pause, StateType::Loading);
}

// The answer tells whether there were paused entries, not whether they run again: `AddQueue` can
// leave one as it is, for instance without an address.
bool DownloadManager::ResumeQueueList() {
    Log::Info("{}", Data().queueList.Count());
    if (IsOnForbiddenMobileData()) return false;

    const auto paused = Data().queueList.Where([](const Entry& entry) { return entry->state == EntryState::Pause; });
    for (const auto& entry : paused) entry->AddQueue();
    return !paused.IsEmpty();
}

void DownloadManager::WhenCreated() {
    MonoSingleton::WhenCreated();
    // A second instance stops here, so it does not take over the `IsBundleComplete` callback.
    if (!IsInstance()) return;

    // Taken at the start, so that the first `CheckNetwork` does not see a change where there was
    // none.
    preNetworkReachability = Device::NetworkReachability();
    UserData::Current().IsBundleComplete = Bind(this, &DownloadManager::IsUsable);
}

void DownloadManager::WhenEnabled() {
    Scenes::OnLoaded() += Bind(this, &DownloadManager::OnSceneLoaded);
}

void DownloadManager::WhenDisabled() {
    Scenes::OnLoaded() -= Bind(this, &DownloadManager::OnSceneLoaded);
}

DownloadData& DownloadManager::Data() {
    if (!_downloadData) _downloadData = DownloadData::Load();
    return *_downloadData;
}

// An entry that the table lacks, or gives no plain name or usable address, is left as it was. If
// it never had an address, its `url` stays empty and it cannot be queued.
void DownloadManager::Locate(FileInfo& entry) {
    const auto meta = ConfigData::GetMetaFile(entry.bundleName);
    if (!meta) return;

    const std::string address = AddressOf(*meta);
    if (!meta->HasPlainName() || address.empty()) {
        Log::Warning("The bundle {} has no usable name or address", entry.bundleName);
        return;
    }
    // Start-up can run again, with another table. What was being fetched from the old one must not finish.
    const bool hasMoved = entry.url != address || entry.size != meta->size || entry.version != meta->version;
    if (entry.downloadFile && hasMoved) {
        // Pausing comes first, as it needs `downloadFile` to stop the transfer. Once that is
        // cleared, the next `AddQueue` builds a new one with the new address and size.
        if (entry.state == EntryState::Queue) entry.Pause();
        entry.downloadFile = nullptr;
    }
    entry.url = address;
    entry.dir = Platform::PersistentFolder();
    entry.localPath = Platform::PersistentFolder() / meta->name.Str();
    entry.size = meta->size;
    entry.version = meta->version;
    entry.checksum = meta->checksum;
}

void DownloadManager::CheckVersion(const Entry& stored, int storedVersion) {
    const auto known = GetFileInfo(stored->bundleName);
    if (!known) return stored->DeleteFile();
    // Without an address nothing could be fetched in its place, so the old record is kept.
    if (known->url.empty()) return;

    // If version 3 was stored and the table says 4, the partial file goes, as its bytes belong to
    // 3, and the entry is queued for 4. On forbidden mobile data it is paused right after:
    // queueing has put it on the list, where `ResumeQueueList` finds it later.
    if (known->version != storedVersion) {
        known->DeleteFile();
        known->AddQueue();
        if (IsOnForbiddenMobileData()) known->Pause();
    } else if (const int place = Data().queueList.IndexOf(stored); place >= 0) {
        // Lists read from disk hold objects of their own. The known entry takes the place of the
        // stored one, so that the queue and the bundle lists share one object and one state.
        Data().queueList[place] = known;
        if (known->state != EntryState::Queue) known->state = EntryState::Pause;
    }
}

Task<> DownloadManager::FetchInTurn(List<Entry> entries) {
    for (int index = 0; index < entries.Count(); ++index) {
        const auto entry = entries[index];
        CheckDownload(entry, true);
        // `AddQueue` returns silently when there is no address, so the error has to be raised
        // here.
        if (entry->url.empty()) DownloadError.Raise(entry);

        // Success, failure and a pause from elsewhere all end this wait, and the next entry
        // follows. Bundles of a batch thus load one after another.
        while (entry->state == EntryState::Queue) {
            co_await NextFrame(DestructionToken());
            if (const auto file = entry->downloadFile) {
                EventManager::BundleLoadingBar.CallIfSet(file->size, file->loadedSize, entries.Count(), index,
                                                         file->State());
            }
        }
    }
}

bool DownloadManager::ApplyToQueued(void (FileInfo::*operation)(), std::optional<StateType> transferState) {
    // Gathered before the operation runs, because `Remove` takes entries out of the very list that
    // is read here. An entry in `Queue` must have a `downloadFile`, or the test of its state
    // fails; `FileInfo::AddQueue` sets them in that order.
    const auto chosen = Data().queueList.Where([&](const Entry& entry) {
        return entry->state == EntryState::Queue && (!transferState || entry->downloadFile->State() == transferState);
    });
    for (const auto& entry : chosen) (*entry.*operation)();
    return !chosen.IsEmpty();
}

void DownloadManager::OnQueue(const Entry& entry) {
    if (!Data().queueList.Contains(entry)) {
        // Clears older records of the same name, also a done one, so that a bundle is not listed
        // as queued and finished at once. A resumed entry is still listed and skips this.
        Forget(entry->bundleName);
        Data().queueList.Add(entry);
        Data().Save();  // After a kill, only this says which version a half-fetched file belongs to.
    }
    OnActiveDownload();
}

// Start-up also calls this for bundles already in place. Their record exists, so none is added and
// nothing is written, but `DownloadCompleted` is raised all the same.
void DownloadManager::OnComplete(const Entry& entry) {
    Data().queueList.RemoveAll(Named(entry->bundleName));
    OnActiveDownload();
    if (!IsComplete(entry->bundleName)) {
        Data().commpleteList.Add(entry);
        Data().Save();
    }
    DownloadCompleted.Raise(entry);
}

// Does not write the lists; the removal reaches the disk with the next `Save`.
void DownloadManager::OnRemove(const Entry& entry) {
    Forget(entry->bundleName);
    OnActiveDownload();
}

void DownloadManager::OnPause(const Entry& entry) {
    OnActiveDownload();
    DownloadPause.Raise(entry);
}

void DownloadManager::Forget(const std::string& bundleName) {
    Data().queueList.RemoveAll(Named(bundleName));
    Data().commpleteList.RemoveAll(Named(bundleName));
}

// Paused entries do not count, so a queue that holds nothing else reports false. The event is
// raised on each call, also when the answer is the same as before.
void DownloadManager::OnActiveDownload() {
    ActiveDownload.Raise(Data().queueList.Any([](const Entry& entry) { return entry->state == EntryState::Queue; }));
}

void DownloadManager::CheckNetwork() {
    const auto reachability = Device::NetworkReachability();
    // A change that comes too soon is put off, not lost, because the old value is kept for the
    // next frame. After one handled at 10.0 s, a change at 10.1 s is handled once 10.25 s have
    // passed, and one that reverts before then goes unnoticed.
    if (reachability == preNetworkReachability || Time::Now() - timeUpdate <= NetworkSettleSeconds) return;

    timeUpdate = Time::Now();
    preNetworkReachability = reachability;
    if (reachability == Reachability::None) {
        // Only transfers that are loading are paused. Those waiting for their turn stay queued.
        PauseDownloadingList();
        isNetwokBroken = true;
    } else if (IsOnForbiddenMobileData()) {
        PauseQueueList();
        isNetwokBroken = true;
    } else if (std::exchange(isNetwokBroken, false)) {
        // The flag is cleared as it is read, so one break leads to one resume. A move between two
        // permitted networks resumes nothing.
        ResumeQueueList();
    }
    OnNetWorkChanged.Raise(reachability);
}

void DownloadManager::SetIsPaused(bool isPaused) {
    if (!isPaused) return;

    CheckNetwork();
    // Looks at the member because `Data()` would load the lists only to write them back.
    if (_downloadData) _downloadData->Save();
}

void DownloadManager::OnSceneLoaded(Weak<Scene> scene, LoadMode) {
    if (scene->Name() == "GamePlay") {
        isPlay = true;
        // The pause has to come before the preloading, or it would also stop the bundles that are
        // queued for the next map.
        PauseQueueList();
        PreloadNextMapBundles();
    } else if (scene->Name() == "scene_Feature" && isPlay) {
        // Before the first race `isPlay` is false, and loading this scene leaves the queue alone.
        ResumeQueueList();
    }
}

void DownloadManager::PreloadNextMapBundles() {
    if (UserData::LevelSelectedOnSection() < FirstPreloadingLevel || IsOnForbiddenMobileData()) return;

    const auto needed = DownloadBundleHelper::GetNextMapBundleNames();
    // This also takes up needed bundles that the pause has just stopped.
    for (const auto& name : DownloadBundleHelper::FilterMissingBundles(needed)) ProcessBundleDownload(name);
}

}  // namespace net
