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

/// The account of the player who is stored there; empty while the server has not named it.
String OwnerByStoredPlayer(int number) {
    const auto player = New<DataFiles>(AccountFolders::PathOf(number))->LoadTData<Shared<PlayerData>>(DataFile::User);
    return player && HasServerAccountId(*player) ? player->AccountId : "";
}

}  // namespace

AccountFolders::AccountFolders() {
    const bool isIntact = !Files::Exists(AccountTablePath()) || Guarded("The table of accounts is rebuilt", [this] {
        const auto table = ProtobufSerializer::Deserialize<List<String>>(Files::ReadBytes(AccountTablePath()));
        const auto current = std::stoi(table.First().Str());
        _owners = table.Slice(1, table.Count());
        _current = _owners.HasIndex(current) ? current : 0;
    });
    // The stored players know better than the table: with a damaged one, the next account would take over another's
    // player and queued calls.
    for (int number = 0; number == 0 || std::filesystem::is_directory(PathOf(number)); ++number) {
        if (!_owners.HasIndex(number)) _owners.Add("");
        if (_owners[number] == UnknownAccountId) _owners[number] = "";
        if (const auto owner = OwnerByStoredPlayer(number); !owner.IsNullOrEmpty()) _owners[number] = owner;
    }
    if (!isIntact) Store();
}

Files::Path AccountFolders::PathOf(int number) {
    if (number == 0) return Platform::PersistentFolder();
    return Platform::PersistentFolder() / fmt::format("Account{}", number);
}

int AccountFolders::NumberOf(const String& accountId) {
    if (!_owners.Contains(accountId)) {
        if (_owners[_current].IsNullOrEmpty()) {
            _owners[_current] = accountId;
        } else {
            _owners.Add(accountId);
        }
        Store();
    }
    return _owners.IndexOf(accountId);
}

void AccountFolders::Choose(const String& accountId) {
    if (_owners[_current] == accountId) return;
    _current = NumberOf(accountId);
    Store();
}

void AccountFolders::BeginNew() {
    _current = _owners.Count();
    _owners.Add("");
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
