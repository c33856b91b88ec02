#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "data/records/enums/app_enums.h"
#include "standin/account.h"

namespace SQLite {
class Database;
}

namespace standin {

/// What takes the place of a question mark in a statement.
using SqlValue = std::variant<std::int64_t, std::string, Bytes>;
using SqlRow = std::vector<std::string>;

/// How often an account had been saved with something new before a call, and after it.
struct AccountCounts {
    std::int64_t Before = 0;
    std::int64_t After = 0;
};

/// The server's state, in one SQLite file. Its own failures throw something other than `Error`.
class Database {
public:
    /// Without a file, the state lies in memory.
    explicit Database(const std::filesystem::path& file);
    ~Database();

    /// Keeps all that `work` has written or, when it throws, nothing.
    void InTransaction(const std::function<void()>& work);

    /// For a domain with a table of its own, in the schema. Bytes come back as text.
    std::vector<SqlRow> Run(const char* statement, const std::vector<SqlValue>& values = {});

    bool Has(const std::string& accountId);
    /// Absent for an unknown id. A change counts only once it is saved.
    Shared<Account> Load(const std::string& accountId);
    void Save(const Shared<Account>& account);
    /// How often the account has been saved with something new.
    std::int64_t ChangesOf(const std::string& accountId);
    void Delete(const std::string& accountId);

    /// Those whose names hold the text, whatever its case. Those that begin with it come first.
    std::vector<std::string> AccountsNamedLike(const std::string& part, int most);
    bool IsNameTaken(const std::string& name, const std::string& byOtherThan);

    /// Lets the device play the account, and makes that its present one.
    void Link(const std::string& deviceId, const std::string& accountId);
    /// The present one first.
    std::vector<std::string> AccountsOf(const std::string& deviceId);
    std::vector<std::string> DevicesOf(const std::string& accountId);

    /// Gives a platform's sign-in to the account unless it is taken, and tells whose it is.
    std::string ClaimSignIn(const std::string& signIn, const std::string& accountId);

    /// False when the account has sent this very report before.
    bool AddReceipt(const std::string& accountId, const Bytes& report);

    // The online matches that an account has joined, each until its result is reported.
    void AddMatch(const std::string& accountId, bool isRanked, int carCount, DateTime joined = DateTime::UtcNow());
    /// Strikes off the oldest one that has lasted so long and has a car in that place, and tells how many it had.
    /// Absent when there is none.
    std::optional<int> TakeMatch(const std::string& accountId, bool isRanked, int place = 1, double seconds = 0);

    /// The data that the account's call with this id was answered with; absent for a new call.
    std::optional<std::string> ReplyTo(const std::string& accountId, const std::string& requestId);
    void KeepReply(const std::string& accountId, const std::string& requestId, const std::string& data,
                   AccountCounts changes = {});
    /// What was kept with that reply; absent when nothing was.
    std::optional<AccountCounts> ChangesBy(const std::string& accountId, const std::string& requestId);
    /// Those to calls that no device repeats any more.
    void ForgetOldReplies(const std::string& accountId);

    /// Grows whenever something is written that was not so before.
    int ChangeCount() const;

    std::optional<Bytes> UploadedFile(UploadFileType type);
    void StoreUploadedFile(UploadFileType type, const Bytes& bytes);

private:
    std::unique_ptr<SQLite::Database> _sql;
};

}  // namespace standin
