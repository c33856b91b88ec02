#pragma once

#include "net/offline/cached_records.h"
#include "net/offline/data_files.h"
#include "net/offline/pending_queue.h"

// The local database's own state. Only this folder and its tests include this.
namespace net::LocalDatabaseManager {

/// All that the device keeps of one account.
struct AccountDatabase {
    explicit AccountDatabase(const Files::Path& folder);

    Shared<DataFiles> Disk;
    Shared<PendingQueue> Queue;
    CachedRecords Records;
};

/// The database of `Config`'s account or, while there is none, of the account used last.
AccountDatabase& Database();
/// That of any account, which is made if the device has none of it yet.
AccountDatabase& DatabaseOf(const String& accountId);

/// When the stored id of the device's account is lost, the account used last is taken for it.
void RecoverAccountId();

/// The server has said whose state it has sent. This only counts while `Config` names no account.
void LearnAccountId(const String& accountId);

}  // namespace net::LocalDatabaseManager
