#pragma once

#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "net/download/download_file.h"

namespace net {

/// Fetches what the file's temporary copy lacks, and moves that into place. Every failure is thrown. Bytes that may
/// belong to the file stay for the next attempt, and no others do.
Task<> TransferFile(Shared<DownloadFile> file, CancellationToken token);

}  // namespace net
