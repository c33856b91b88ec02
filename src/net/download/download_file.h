#pragma once

#include <cstdint>
#include <string>

#include "engine/core/handler.h"
#include "engine/core/shared.h"
#include "engine/core/tracked.h"
#include "net/layer.h"

namespace net {

/// Where a transfer stands. `End` is final.
enum class StateType { None, Pause, Wait, Loading, End };

namespace DownloadUtil {

/// The file in which the bytes for `localPath` gather.
inline std::string GetTmpPath(const std::string& localPath) {
    return localPath + "_0";
}

}  // namespace DownloadUtil

/// One file to fetch. It grows beside its final place, so an interrupted transfer goes on where it stopped, also in a
/// later run. `HttpDownload` runs the transfers; make one with `New`.
class DownloadFile : public Tracked {
public:
    DownloadFile(std::string url, std::string localPath) : url(std::move(url)), localPath(std::move(localPath)) {}

    /// Queues it, also after a pause. False when it has ended, or its address is waiting already.
    bool AsyncLoad();
    // These two stop the transfer and keep what has come.
    void AsyncPause() { Stop(StateType::Pause); }
    void AsyncRemove() { Stop(StateType::None); }
    /// Stops for good, and deletes what has come.
    void Discard();

    StateType State() const { return _state; }
    /// From 0 to 1.
    float Progress() const { return size < 1 ? 0 : static_cast<float>(loadedSize) / static_cast<float>(size); }
    std::string GetTmpPath() const { return DownloadUtil::GetTmpPath(localPath); }
    void ClearTmp();

    const std::string url;
    const std::string localPath;
    /// The only length at which the file is accepted. Below 1 it is unknown, and the server's is taken.
    std::int64_t size = 0;
    std::int64_t loadedSize = 0;
    /// Asked about the whole file before it takes its place. On a no it stays where it has gathered, or goes.
    Handler<bool()> acceptCallback;
    Action<> completeCallback;  ///< The file is in its place.
    Action<> pauseCallback;     ///< The transfer has failed, and is not tried again until it is queued again.

private:
    friend class HttpDownload;

    void Stop(StateType state);

    StateType _state = StateType::None;
    bool _isDiscarded = false;
};

}  // namespace net
