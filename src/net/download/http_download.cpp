/*
 * Drives the transfers from the frame loop: EachFrame moves the front of _waiting into _current
 * and starts Load, which clears _current once TransferFile has ended. While that pointer is set,
 * no second transfer starts. A stop travels through the cancellation token and ends without a
 * callback.
 */
#include "net/download/http_download.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "net/download/file_transfer.h"

namespace net {

DESCRIBE(HttpDownload);

bool HttpDownload::Add(Shared<DownloadFile> file) {
    if (std::ranges::any_of(_waiting, [&](const auto& other) { return other->url == file->url; })) return false;

    _waiting.push_back(std::move(file));
    return true;
}

void HttpDownload::Remove(const DownloadFile& file) {
    // Files are matched by their target path here, while Add compares addresses.
    const auto isSame = [&](const Shared<DownloadFile>& other) { return other->localPath == file.localPath; };
    std::erase_if(_waiting, isSame);
    if (_current && isSame(_current)) _stop.Cancel();
}

void HttpDownload::EachFrame() {
    if (_current || _waiting.empty()) return;

    _current = _waiting.front();
    _waiting.pop_front();
    Load(_current, _stop.Restart().Or(DestructionToken()));
}

Task<> HttpDownload::Load(Shared<DownloadFile> file, CancellationToken token) {
    file->_state = StateType::Loading;
    std::exception_ptr failure;
    try {
        co_await TransferFile(file, token);
    } catch (...) {
        failure = std::current_exception();
    }
    // Cleared before the callbacks, so a Remove called from one of them does not cancel a transfer
    // that has already ended.
    _current = nullptr;

    if (token.IsCancelled()) {
        if (file->_isDiscarded) file->ClearTmp();  // The worker thread may have written once more.
    } else if (failure) {
        Log::Warning("Cannot download {}: {}", file->url, MessageOf(failure));
        file->_state = StateType::Pause;
        file->pauseCallback();
    } else {
        file->_state = StateType::End;
        file->completeCallback();
    }
}

}  // namespace net
