#include "net/offline/local_database.h"

#include "data/device/config.h"
#include "engine/core/application.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/component.h"
#include "net/offline/account_folders.h"
#include "net/offline/local_account.h"

namespace net {
namespace LocalDatabaseManager {
namespace {

/// The databases of the accounts that this run has used.
class DatabaseKeeper : public Tracked {
public:
    DatabaseKeeper() {
        Application::OnPause() += Bind(this, [this](bool paused) {
            if (paused) Flush();
        });
        Application::OnQuit() += Bind(this, &DatabaseKeeper::Flush);
    }

    AccountDatabase& Current() {
        if (const auto& accountId = Config::Current().AccountID; accountId != _configuredId) {
            _configuredId = accountId;
            if (!accountId.empty()) SwitchTo(accountId);
        }
        return At(_folders.CurrentNumber());
    }
    AccountDatabase& Of(const String& accountId) { return At(_folders.NumberOf(accountId)); }

    void SwitchTo(const String& accountId) { _folders.Choose(accountId); }
    const String& CurrentOwner() const { return _folders.CurrentOwner(); }

    void BeginNew() {
        Flush();
        _folders.BeginNew();
        _configuredId.clear();
        _databases.erase(_folders.CurrentNumber());
    }

    void DeleteCurrent() {
        auto& database = Current();
        database.Queue->Discard();
        database.Disk->DeleteAll();
        database.Records = {};
        _folders.Disown();
    }

private:
    AccountDatabase& At(int folder) {
        // This is asked in every frame, and a path would allocate.
        const auto known = _databases.find(folder);
        if (known != _databases.end()) return known->second;
        return _databases.try_emplace(folder, AccountFolders::PathOf(folder)).first->second;
    }

    void Flush() {
        for (const auto& [number, database] : _databases) {
            database.Queue->Flush();
            database.Disk->Flush();
        }
    }

    AccountFolders _folders;
    std::string _configuredId;
    std::map<int, AccountDatabase> _databases;  ///< By their folders' numbers.
};

}  // namespace

AccountDatabase::AccountDatabase(const Files::Path& folder)
    : Disk(New<DataFiles>(folder)), Queue(New<PendingQueue>(Disk, [disk = Disk] { return Database().Disk == disk; })) {}

AccountDatabase& Database() {
    return Global<DatabaseKeeper>().Current();
}

AccountDatabase& DatabaseOf(const String& accountId) {
    return Global<DatabaseKeeper>().Of(accountId);
}

void LearnAccountId(const String& accountId) {
    if (Config::Current().AccountID.empty()) Global<DatabaseKeeper>().SwitchTo(accountId);
}

void RecoverAccountId() {
    const auto& device = Config::Current();
    if (device.AccountID == UnknownAccountId) Config::SetAccountID("");  // Earlier versions stored it.
    const auto& owner = Global<DatabaseKeeper>().CurrentOwner();
    if (device.AccountID.empty() && device.DeviceIdCurrent == device.DeviceId && !owner.IsNullOrEmpty())
        Config::SetAccountID(owner);
}

void BeginNewAccount() {
    Config::SetAccountID("");
    Global<DatabaseKeeper>().BeginNew();
    LoadUserData();
}

void DeleteAccountFiles() {
    Global<DatabaseKeeper>().DeleteCurrent();
}

}  // namespace LocalDatabaseManager

/// Reads the queue and the player's state before the first call, on the persistent root.
class LocalDatabaseStarter : public Component {
public:
    DESCRIBED(LocalDatabaseStarter);

private:
    void WhenStarted() override {
        LocalDatabaseManager::RecoverAccountId();
        LocalDatabaseManager::StoredUserData();
    }
};

DESCRIBE(LocalDatabaseStarter);

}  // namespace net
