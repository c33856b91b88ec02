#pragma once

#include <string>

#include "engine/core/list.h"
#include "engine/platform/files.h"
#include "net/layer.h"

namespace net::LocalDatabaseManager {

/// Which folder holds which account's data files. The device's first account has the persistent folder itself, and
/// each further one a folder in it. A folder has no owner until the device learns its account's id.
class AccountFolders {
public:
    /// Reads the stored table. Where a folder's player knows whose it is, that counts.
    AccountFolders();

    static Files::Path PathOf(int number);
    int CurrentNumber() const { return _current; }
    /// Empty while the current folder has none.
    const String& CurrentOwner() const { return _owners[_current]; }

    /// An unknown account takes over the current folder if that has no owner, and otherwise gets a new one.
    int NumberOf(const String& accountId);

    /// Makes that account's folder the current one.
    void Choose(const String& accountId);

    /// Makes a new folder the current one, for an account that has no id yet.
    void BeginNew();

    /// Leaves the current folder without an owner.
    void Disown();

private:
    void Store() const;

    List<String> _owners{""};  ///< By folder number.
    int _current = 0;
};

}  // namespace net::LocalDatabaseManager
