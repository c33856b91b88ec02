#pragma once

#include <optional>
#include <set>
#include <string>

#include "common/components/singleton.h"
#include "engine/core/event.h"
#include "engine/core/string.h"
#include "engine/platform/device.h"
#include "engine/scene/scene.h"
#include "engine/tasks/task.h"
#include "net/download/file_info.h"

namespace net {

enum class BundleUse { Good, ForNewerGame, Damaged };
enum class BundleKind { Map = 1, Car = 2, Other = 3 };

/// Knows every downloadable bundle, decides when each is fetched, and mounts those that are on the device. It lives on
/// the persistent root. The queue stands still during a race and while there is no network to use.
class DownloadManager : public MonoSingleton<DownloadManager> {
public:
    DESCRIBED(DownloadManager);

    using Entry = Shared<FileInfo>;

    /// Once the table of bundles is installed: gives each bundle its address, and fetches anew those whose version has
    /// changed.
    void InitResource();
    /// Queues all that is missing, if the player allows downloads on this network.
    static void DownloadAllBundles();
    /// Fetches these ahead of everything else, on any network. Each failure raises `DownloadError`.
    Task<> DownloadBundle(List<String> listBundleName, Action<Reachability> onNetworkChanged = {});
    /// Makes a downloaded bundle's content loadable. A file that is no bundle is deleted, and gives false.
    bool Mount(const std::string& bundleName);

    bool IsComplete(const String& bundleName);
    /// Also with an earlier version of it.
    bool IsUsable(const String& bundleName);
    bool CheckDowloadDoneAll() const;
    List<Entry> GetItemDatas(BundleKind type) const;
    /// Maps, then cars, then the others.
    List<Entry> AllEntries() const;
    Entry GetFileInfo(const String& bundleName) const;
    /// From 0 to 100, to one decimal.
    double GetDownloadPercent();
    static bool IsNetworkReachableForDownloads();
    /// Then nothing is fetched that the player has not asked for.
    static bool IsOnForbiddenMobileData();

    /// Queues an entry that is not in the queue, and with `checkPause` also a paused one.
    void CheckDownload(const Entry& fileInfo, bool checkPause);
    /// Raises `ActiveDownload`.
    void CheckDownload() { OnActiveDownload(); }
    void ProcessBundleDownload(const String& bundleName);
    /// Unless it is on the device.
    void OnAddQueue(const Entry& fileInfo);

    // Each answers whether it touched an entry.
    /// Drops those that are still waiting for their turn.
    bool RemoveQueueList();
    bool PauseQueueList();
    bool PauseDownloadingList();
    /// Does nothing on mobile data that the player has forbidden.
    bool ResumeQueueList();

    Event<Entry> DownloadCompleted;
    Event<Entry> DownloadPause;
    Event<Entry> DownloadError;
    Event<bool> ActiveDownload;  ///< Whether anything is queued.
    Event<Reachability> OnNetWorkChanged;

private:
    friend class FileInfo;

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override { CheckNetwork(); }
    void WhenPaused(bool paused) override { SetIsPaused(paused); }
    void WhenFocused(bool focused) override { SetIsPaused(!focused); }
    void WhenQuit() override { SetIsPaused(true); }

    DownloadData& Data();
    static void Locate(FileInfo& entry);
    void CheckVersion(const Entry& stored, int storedVersion);
    Task<> FetchInTurn(List<Entry> entries);
    bool ApplyToQueued(void (FileInfo::*operation)(), std::optional<StateType> transferState = {});

    /// Whether the file is what the table of bundles describes.
    static bool IsIntact(const FileInfo& entry, const std::string& file);
    /// Whether this game can read all of it.
    static BundleUse Judge(const std::string& file);
    /// Whether the bundle is on the device as the table describes it.
    bool IsInPlace(const String& bundleName);
    /// Lets the game go on with the version that it has, until the new one has come and been read.
    void MountOutdated(const FileInfo& entry);
    bool MountAnew(const std::string& bundleName);
    void OnQueue(const Entry& entry);
    void OnComplete(const Entry& entry);
    void OnRemove(const Entry& entry);
    void OnPause(const Entry& entry);
    void Forget(const std::string& bundleName);
    void OnActiveDownload();

    void CheckNetwork();
    void SetIsPaused(bool isPaused);
    void OnSceneLoaded(Weak<Scene> scene, LoadMode mode);
    void PreloadNextMapBundles();

    List<Entry> MapBundleDatas;
    List<Entry> CarBundleDatas;
    List<Entry> OtherBundleDatas;
    List<String> DownloadBundlePrimaryDatas;  ///< Fetched first.

    std::optional<DownloadData> _downloadData;
    std::set<std::string> _mounted;
    Reachability preNetworkReachability = Reachability::Lan;
    float timeUpdate = 0;  ///< When the last change of network was handled.
    bool isNetwokBroken = false;
    bool isPlay = false;  ///< A race has been loaded in this run.
};

}  // namespace net
