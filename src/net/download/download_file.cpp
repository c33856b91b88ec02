/*
 * Moves one file between waiting, paused and ended, and hands it to or withdraws it from
 * `HttpDownload`.
 */
#include "net/download/download_file.h"

#include "engine/platform/files.h"
#include "net/download/http_download.h"

namespace net {

bool DownloadFile::AsyncLoad() {
    if (_state == StateType::End) return false;
    if (!HttpDownload::Install()->Add(SharedFrom(this))) return false;

    _state = StateType::Wait;
    return true;
}

void DownloadFile::Discard() {
    AsyncRemove();
    _isDiscarded = true;
    ClearTmp();
}

void DownloadFile::ClearTmp() {
    Files::Delete(GetTmpPath());
    loadedSize = 0;
}

void DownloadFile::Stop(StateType state) {
    if (_state == StateType::End) return;

    // Set before the withdrawal, so that `Remove` already sees the new state.
    _state = state;
    HttpDownload::Install()->Remove(*this);
}

}  // namespace net
