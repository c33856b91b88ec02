#include "net/offline/account_folders.h"

#include "data/wire/protobuf_serializer.h"
#include "engine/core/log.h"
#include "engine/platform/platform.h"
#include "net/offline/data_files.h"
#include "net/offline/local_account.h"

namespace net::LocalDatabaseManager {
namespace {

/// The table is the wire form of a list of texts: the current folder's number, then the owners. It is no preference,
/// because those are wiped at a change of account.
Files::Path AccountTablePath() {
    return Platform::PersistentFolder() / "Accounts.dat";
}

Files::Path FolderOfNumber(int number) {
    if (number == 0) return Platform::PersistentFolder();
    return Platform::PersistentFolder() / fmt::format("Account{}", number);
}

/// Each folder's player says whose it is, unless the server has not named that player yet.
List<String> OwnersByStoredPlayers() {
    auto owners = List<String>::New();
    for (int number = 0; number == 0 || std::filesystem::is_directory(FolderOfNumber(number)); ++number) {
        const auto player = New<DataFiles>(FolderOfNumber(number))->LoadTData<Shared<PlayerData>>(DataFile::User);
        owners.Add(player && HasServerAccountId(*player) ? player->AccountId : "");
    }
    return owners;
}

}  // namespace

AccountFolders::AccountFolders() {
    if (!Files::Exists(AccountTablePath())) return;
    try {
        const auto table = ProtobufSerializer::Deserialize<List<String>>(Files::ReadBytes(AccountTablePath()));
        const auto owners = table.Slice(1, table.Count());
        const int current = std::stoi(table.First().Str());
        if (!owners.HasIndex(current)) throw FormatError("It names a folder that it does not list");
        _owners = owners;
        _current = current;
    } catch (const std::exception& error) {
        // Otherwise the next account would take over the first one's player and queued calls.
        Log::Error("The table of accounts is rebuilt: {}", error.what());
        _owners = OwnersByStoredPlayers();
        Store();
    }
}

Files::Path AccountFolders::Current() const {
    return FolderOfNumber(_current);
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
