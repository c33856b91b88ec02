#include "net/offline/account_folders.h"

#include "data/wire/protobuf_serializer.h"
#include "engine/core/log.h"
#include "engine/platform/platform.h"

namespace net::LocalDatabaseManager {
namespace {

/// The table is the wire form of a list of texts: the current folder's number, then the owners. It is no preference,
/// because those are wiped at a change of account.
Files::Path AccountTablePath() {
    return Platform::PersistentFolder() / "Accounts.dat";
}

}  // namespace

AccountFolders::AccountFolders() {
    if (!Files::Exists(AccountTablePath())) return;
    Guarded("Reading the table of accounts", [this] {
        const auto table = ProtobufSerializer::Deserialize<List<String>>(Files::ReadBytes(AccountTablePath()));
        const auto owners = table.Slice(1, table.Count());
        const int current = std::stoi(table.First().Str());
        if (!owners.HasIndex(current)) throw FormatError("It names a folder that it does not list");
        _owners = owners;
        _current = current;
    });
}

Files::Path AccountFolders::Current() const {
    if (_current == 0) return Platform::PersistentFolder();
    return Platform::PersistentFolder() / fmt::format("Account{}", _current);
}

void AccountFolders::Choose(const String& accountId) {
    if (_owners[_current] == accountId) return;
    if (!_owners.Contains(accountId)) {
        if (_owners[_current].IsNullOrEmpty()) {
            _owners[_current] = accountId;
        } else {
            _owners.Add(accountId);
        }
    }
    _current = _owners.IndexOf(accountId);
    Store();
}

void AccountFolders::Disown() {
    _owners[_current] = "";
    Store();
}

void AccountFolders::Store() const {
    auto table = _owners.Copy();
    table.Insert(0, std::to_string(_current));
    Guarded("Saving the table of accounts",
            [&] { Files::Write(AccountTablePath(), ProtobufSerializer::Serialize(table)); });
}

}  // namespace net::LocalDatabaseManager
