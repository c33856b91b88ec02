#pragma once

#include <deque>

#include "common/components/singleton.h"
#include "engine/tasks/task.h"
#include "net/download/download_file.h"

namespace net {

/// Runs the application's file transfers, one at a time and in the order of their coming. It lives on the persistent
/// root.
class HttpDownload : public MonoSingleton<HttpDownload> {
public:
    DESCRIBED(HttpDownload);

    static Weak<HttpDownload> Install() { return Instance(); }

    /// False when a file with that address is waiting.
    bool Add(Shared<DownloadFile> file);
    /// Takes it out of the queue, or stops its transfer.
    void Remove(const DownloadFile& file);

private:
    void EachFrame() override;

    Task<> Load(Shared<DownloadFile> file, CancellationToken token);

    std::deque<Shared<DownloadFile>> _waiting;
    Shared<DownloadFile> _current;  ///< Stays until its transfer has let go of the file, also after a stop.
    CancellationSource _stop;
};

}  // namespace net
