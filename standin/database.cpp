#include "standin/database.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <fmt/core.h>

#include "data/wire/protobuf_serializer.h"
#include "engine/text/encoding.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"

namespace standin {
namespace {

constexpr const char* Schema = R"(
    PRAGMA journal_mode = WAL;
    PRAGMA synchronous = NORMAL;
    PRAGMA foreign_keys = ON;
    CREATE TABLE IF NOT EXISTS accounts (id TEXT PRIMARY KEY, record BLOB NOT NULL);
    CREATE TABLE IF NOT EXISTS account_changes (
        account TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, count INTEGER NOT NULL) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS residents (account TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE);
    CREATE TABLE IF NOT EXISTS names (
        account TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, name TEXT NOT NULL);
    CREATE INDEX IF NOT EXISTS names_by_name ON names (name);
    CREATE TABLE IF NOT EXISTS relations (
        account TEXT REFERENCES accounts ON DELETE CASCADE, other TEXT REFERENCES accounts ON DELETE CASCADE,
        stance INTEGER NOT NULL, since INTEGER NOT NULL, PRIMARY KEY (account, other));
    CREATE INDEX IF NOT EXISTS relations_by_other ON relations (other);
    CREATE INDEX IF NOT EXISTS relations_by_time ON relations (since);
    CREATE TABLE IF NOT EXISTS relation_news (account TEXT NOT NULL, other TEXT NOT NULL);
    CREATE TABLE IF NOT EXISTS mails (
        id TEXT PRIMARY KEY, account TEXT REFERENCES accounts ON DELETE CASCADE, mail BLOB NOT NULL);
    CREATE INDEX IF NOT EXISTS mails_by_account ON mails (account);
    CREATE TABLE IF NOT EXISTS market_offers (
        number INTEGER PRIMARY KEY AUTOINCREMENT, seller TEXT REFERENCES accounts ON DELETE CASCADE, slot INTEGER,
        type INTEGER NOT NULL, ends INTEGER NOT NULL, hasEnded INTEGER NOT NULL DEFAULT 0, offer BLOB NOT NULL,
        UNIQUE (seller, slot));
    CREATE TABLE IF NOT EXISTS market_looks (
        buyer TEXT REFERENCES accounts ON DELETE CASCADE, type INTEGER, number INTEGER NOT NULL,
        PRIMARY KEY (buyer, type));
    CREATE TABLE IF NOT EXISTS market_bills (
        number INTEGER PRIMARY KEY, seller TEXT NOT NULL, slot INTEGER NOT NULL, buyer TEXT NOT NULL,
        isCollected INTEGER NOT NULL, bill BLOB NOT NULL);
    CREATE INDEX IF NOT EXISTS market_bills_by_seller ON market_bills (seller);
    CREATE INDEX IF NOT EXISTS market_bills_by_buyer ON market_bills (buyer);
    CREATE TABLE IF NOT EXISTS market_announcements (seller TEXT, buyer TEXT, type INTEGER, slot INTEGER);
    CREATE TABLE IF NOT EXISTS market_news (number INTEGER PRIMARY KEY, line BLOB NOT NULL);
    CREATE TABLE IF NOT EXISTS market_notes (name TEXT PRIMARY KEY, value INTEGER NOT NULL);
    CREATE TABLE IF NOT EXISTS messages (
        id INTEGER PRIMARY KEY, hub TEXT NOT NULL, sender TEXT REFERENCES accounts ON DELETE CASCADE,
        receiver TEXT REFERENCES accounts ON DELETE CASCADE, message BLOB NOT NULL);
    CREATE INDEX IF NOT EXISTS messages_by_hub ON messages (hub);
    CREATE INDEX IF NOT EXISTS messages_by_sender ON messages (sender);
    CREATE INDEX IF NOT EXISTS messages_by_receiver ON messages (receiver);
    CREATE TABLE IF NOT EXISTS links (
        device TEXT, account TEXT REFERENCES accounts ON DELETE CASCADE, UNIQUE (device, account));
    CREATE TABLE IF NOT EXISTS sign_ins (id TEXT PRIMARY KEY, account TEXT REFERENCES accounts ON DELETE CASCADE);
    CREATE TABLE IF NOT EXISTS receipts (
        account TEXT REFERENCES accounts ON DELETE CASCADE, report BLOB, UNIQUE (account, report));
    CREATE TABLE IF NOT EXISTS matches (
        id INTEGER PRIMARY KEY, account TEXT REFERENCES accounts ON DELETE CASCADE, ranked INTEGER, cars INTEGER,
        joined INTEGER NOT NULL DEFAULT 0);
    CREATE TABLE IF NOT EXISTS rank_seasons (id INTEGER PRIMARY KEY, start INTEGER NOT NULL, ends INTEGER NOT NULL);
    CREATE TABLE IF NOT EXISTS rank_scores (
        season INTEGER, account TEXT REFERENCES accounts ON DELETE CASCADE, region INTEGER NOT NULL,
        score INTEGER NOT NULL, since INTEGER NOT NULL, PRIMARY KEY (season, account));
    CREATE INDEX IF NOT EXISTS rank_scores_by_place ON rank_scores (season, score, since, region, account);
    CREATE TABLE IF NOT EXISTS showroom_ranks (
        account TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, region INTEGER NOT NULL,
        points INTEGER NOT NULL, since INTEGER NOT NULL);
    CREATE INDEX IF NOT EXISTS showroom_ranks_by_place ON showroom_ranks (points, since, region, account);
    CREATE TABLE IF NOT EXISTS showroom_visits (
        id INTEGER PRIMARY KEY, owner TEXT REFERENCES accounts ON DELETE CASCADE,
        visitor TEXT REFERENCES accounts ON DELETE CASCADE, time INTEGER NOT NULL);
    CREATE INDEX IF NOT EXISTS showroom_visits_by_owner ON showroom_visits (owner);
    CREATE INDEX IF NOT EXISTS showroom_visits_by_visitor ON showroom_visits (visitor);
    CREATE TABLE IF NOT EXISTS replies (
        account TEXT, request TEXT, data TEXT NOT NULL, time INTEGER NOT NULL DEFAULT 0,
        changesBefore INTEGER NOT NULL DEFAULT 0, changesAfter INTEGER NOT NULL DEFAULT 0,
        PRIMARY KEY (account, request)) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS files (type INTEGER PRIMARY KEY, bytes BLOB NOT NULL);
)";

std::vector<SqlRow> RowsOf(SQLite::Database& sql, const char* text, const std::vector<SqlValue>& values) {
    SQLite::Statement statement(sql, text);
    int index = 0;
    const auto bind = [&]<class Value>(const Value& value) {
        if constexpr (std::is_same_v<Value, Bytes>) {
            statement.bind(++index, value.data(), static_cast<int>(value.size()));
        } else {
            statement.bind(++index, value);
        }
    };
    for (const auto& value : values) std::visit(bind, value);

    std::vector<SqlRow> rows;
    while (statement.executeStep()) {
        auto& row = rows.emplace_back();
        for (int column = 0; column < statement.getColumnCount(); ++column)
            row.push_back(statement.getColumn(column).getString());
    }
    return rows;
}

/// Runs a statement, and gives the first column of its result.
template <class... Values>
std::vector<std::string> RunSql(SQLite::Database& sql, const char* text, const Values&... values) {
    std::vector<std::string> column;
    for (auto& row : RowsOf(sql, text, {SqlValue(values)...})) column.push_back(std::move(row.front()));
    return column;
}

/// Adds a column to a table that was made before it had that one. Its rows get the value.
void AddColumn(SQLite::Database& sql, const std::string& table, const std::string& column, std::int64_t value) {
    if (!RunSql(sql, "SELECT name FROM pragma_table_info(?) WHERE name = ?", table, column).empty()) return;
    sql.exec(fmt::format("ALTER TABLE {} ADD COLUMN {} INTEGER NOT NULL DEFAULT {}", table, column, value));
}

}  // namespace

Database::Database(const std::filesystem::path& file) {
    if (!file.empty()) std::filesystem::create_directories(file.parent_path());
    _sql = std::make_unique<SQLite::Database>(file.empty() ? ":memory:" : file.string(),
                                              SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
    _sql->exec(Schema);
    AddColumn(*_sql, "matches", "joined", 0);
    AddColumn(*_sql, "replies", "time", DateTime::UtcNow().Ticks());
    AddColumn(*_sql, "replies", "changesBefore", 0);
    AddColumn(*_sql, "replies", "changesAfter", 0);
}

Database::~Database() = default;

void Database::InTransaction(const std::function<void()>& work) {
    SQLite::Transaction transaction(*_sql);
    work();
    transaction.commit();
}

std::vector<SqlRow> Database::Run(const char* statement, const std::vector<SqlValue>& values) {
    return RowsOf(*_sql, statement, values);
}

bool Database::Has(const std::string& accountId) {
    return !RunSql(*_sql, "SELECT id FROM accounts WHERE id = ?", accountId).empty();
}

Shared<Account> Database::Load(const std::string& accountId) {
    const auto rows = RunSql(*_sql, "SELECT record FROM accounts WHERE id = ?", accountId);
    try {
        return rows.empty() ? nullptr : ProtobufSerializer::Deserialize<Shared<Account>>(BytesOf(rows.front()));
    } catch (const FormatError& error) {
        throw SQLite::Exception("The record of account " + accountId + " is damaged: " + error.what());
    }
}

void Database::Save(const Shared<Account>& account) {
    RunSql(*_sql, R"(INSERT INTO accounts (id, record) VALUES (?, ?)
        ON CONFLICT (id) DO UPDATE SET record = excluded.record WHERE record <> excluded.record)",
           account->Id().Str(), ProtobufSerializer::Serialize(account));
    if (_sql->getChanges() > 0)
        RunSql(*_sql, R"(INSERT INTO account_changes (account, count) VALUES (?, 1)
            ON CONFLICT (account) DO UPDATE SET count = count + 1)",
               account->Id().Str());
    RunSql(*_sql, R"(INSERT INTO names (account, name) VALUES (?, ?)
        ON CONFLICT (account) DO UPDATE SET name = excluded.name WHERE name <> excluded.name)",
           account->Id().Str(), Strings::ToLower(account->Player->NickName));
}

std::int64_t Database::ChangesOf(const std::string& accountId) {
    const auto rows = RunSql(*_sql, "SELECT count FROM account_changes WHERE account = ?", accountId);
    return rows.empty() ? 0 : ToNumber<std::int64_t>(rows.front());
}

void Database::Delete(const std::string& accountId) {
    RunSql(*_sql, "DELETE FROM accounts WHERE id = ?", accountId);
    RunSql(*_sql, "DELETE FROM replies WHERE account = ?", accountId);
}

std::vector<std::string> Database::AccountsNamedLike(const std::string& part, int most) {
    return RunSql(*_sql, "SELECT account FROM names WHERE instr(name, ?1) ORDER BY instr(name, ?1), name LIMIT ?2",
                  Strings::ToLower(part), most);
}

bool Database::IsNameTaken(const std::string& name, const std::string& byOtherThan) {
    return !RunSql(*_sql, "SELECT account FROM names WHERE name = ? AND account <> ? LIMIT 1", Strings::ToLower(name),
                   byOtherThan)
                .empty();
}

void Database::Link(const std::string& deviceId, const std::string& accountId) {
    const auto known = AccountsOf(deviceId);
    if (!known.empty() && known.front() == accountId) return;  // So that players can sign in though the disk is full.
    RunSql(*_sql, "REPLACE INTO links (device, account) VALUES (?, ?)", deviceId, accountId);
}

std::vector<std::string> Database::AccountsOf(const std::string& deviceId) {
    return RunSql(*_sql, "SELECT account FROM links WHERE device = ? ORDER BY rowid DESC", deviceId);
}

std::vector<std::string> Database::DevicesOf(const std::string& accountId) {
    return RunSql(*_sql, "SELECT device FROM links WHERE account = ? ORDER BY rowid", accountId);
}

std::string Database::ClaimSignIn(const std::string& signIn, const std::string& accountId) {
    RunSql(*_sql, "INSERT OR IGNORE INTO sign_ins (id, account) VALUES (?, ?)", signIn, accountId);
    return RunSql(*_sql, "SELECT account FROM sign_ins WHERE id = ?", signIn).at(0);
}

bool Database::AddReceipt(const std::string& accountId, const Bytes& report) {
    return !RunSql(*_sql, "INSERT OR IGNORE INTO receipts (account, report) VALUES (?, ?) RETURNING account", accountId,
                   report)
                .empty();
}

void Database::AddMatch(const std::string& accountId, bool isRanked, int carCount, DateTime joined) {
    RunSql(*_sql, "INSERT INTO matches (account, ranked, cars, joined) VALUES (?, ?, ?, ?)", accountId, int{isRanked},
           carCount, joined.Ticks());
}

std::optional<int> Database::TakeMatch(const std::string& accountId, bool isRanked, int place, double seconds) {
    const auto rows = RunSql(*_sql, R"(DELETE FROM matches WHERE id =
        (SELECT min(id) FROM matches WHERE account = ? AND ranked = ? AND cars >= ? AND joined <= ?) RETURNING cars)",
                             accountId, int{isRanked}, place, DateTime::UtcNow().AddSeconds(-seconds).Ticks());
    return rows.empty() ? std::nullopt : std::optional(ToNumber<int>(rows.front()));
}

std::optional<std::string> Database::ReplyTo(const std::string& accountId, const std::string& requestId) {
    const auto rows = RunSql(*_sql, "SELECT data FROM replies WHERE account = ? AND request = ?", accountId, requestId);
    return rows.empty() ? std::nullopt : std::optional(rows.front());
}

void Database::KeepReply(const std::string& accountId, const std::string& requestId, const std::string& data,
                         AccountCounts changes) {
    RunSql(*_sql,
           "INSERT INTO replies (account, request, data, time, changesBefore, changesAfter) VALUES (?, ?, ?, ?, ?, ?)",
           accountId, requestId, data, DateTime::UtcNow().Ticks(), changes.Before, changes.After);
}

std::optional<AccountCounts> Database::ChangesBy(const std::string& accountId, const std::string& requestId) {
    const auto rows = RowsOf(
        *_sql, "SELECT changesBefore, changesAfter FROM replies WHERE account = ? AND request = ? AND changesAfter > 0",
        {accountId, requestId});
    if (rows.empty()) return std::nullopt;
    return AccountCounts{ToNumber<std::int64_t>(rows.front().at(0)), ToNumber<std::int64_t>(rows.front().at(1))};
}

void Database::ForgetOldReplies(const std::string& accountId) {
    // A device may repeat a call when it is next used, however late that is. So the days count until the account's last
    // call, and not until today. That one may have been made by a clock that was ahead.
    constexpr int DaysUntilRepeat = 60;
    RunSql(*_sql, R"(DELETE FROM replies WHERE account = ?1
        AND time < (SELECT min(max(time), ?2) FROM replies WHERE account = ?1) - ?3)",
           accountId, DateTime::UtcNow().Ticks(), TimeSpan::FromDays(DaysUntilRepeat).Ticks());
}

int Database::ChangeCount() const {
    return _sql->getTotalChanges();
}

std::optional<Bytes> Database::UploadedFile(UploadFileType type) {
    const auto rows = RunSql(*_sql, "SELECT bytes FROM files WHERE type = ?", static_cast<int>(type));
    return rows.empty() ? std::nullopt : std::optional(BytesOf(rows.front()));
}

void Database::StoreUploadedFile(UploadFileType type, const Bytes& bytes) {
    RunSql(*_sql, "REPLACE INTO files (type, bytes) VALUES (?, ?)", static_cast<int>(type), bytes);
}

}  // namespace standin
