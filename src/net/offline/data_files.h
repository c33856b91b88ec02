#pragma once

#include <map>

#include "data/device/config_helper.h"
#include "engine/core/handler.h"
#include "engine/platform/files.h"
#include "engine/tasks/task.h"
#include "net/layer.h"

namespace net::LocalDatabaseManager {

/// The number is the one in the file's name: "Data1.dat" and so on.
enum class DataFile {
    Mail = 1,
    DailyGift,
    Friend,
    Profile,
    LocalAPI,
    Version,
    User,
    BattleChest,
    Leaderboard,
    Quest,
    OldLeaderBoard,
    Collection,
    RoutineTrigger,
    OwedChests,
};

/// The data files in one folder. A file is a record's wire form, either plain or in a frame with a checksum, and is
/// always replaced whole. Nothing here throws: failures are logged, and a file that cannot be read is renamed to end in
/// ".unreadable" and a number, so that no later save destroys it. The version before it then takes its place. T is the
/// whole type, such as `Shared<PlayerData>`.
class DataFiles : public Tracked {
public:
    explicit DataFiles(Files::Path folder) : _folder(std::move(folder)) {}

    Files::Path PathOf(DataFile file) const;

    /// Writes now; false when that failed. A null record is a failure. Without a prefix, the log has the file's own.
    template <class T>
    bool SaveTData(DataFile file, const T& record, std::string_view errorPrefix = {}) {
        _waiting.erase(file);
        return Write(file, EncoderOf(record), errorPrefix);
    }

    /// Writes the record as it is in the next frame. Of several saves of one file, only the latest is written.
    template <class T>
    void SaveTDataAsync(DataFile file, const T& record) {
        _waiting.insert_or_assign(file, EncoderOf(record));
        FlushNextFrame();
    }

    /// Writes whatever waits for the next frame.
    void Flush();

    /// The wire form, undecoded. Like the other loads it gives null for a missing or unreadable file.
    Shared<Bytes> LoadByteArrayData(DataFile file);

    template <class T>
    T LoadTData(DataFile file) {
        T record{};
        Load(file, [&](const Shared<Bytes>& bytes) { record = ConfigHelper::ProtobufDeserialize<T>(bytes); });
        return record;
    }

    /// Also forgets the saves that wait.
    void DeleteAll();

private:
    using Encoder = std::function<Shared<Bytes>()>;
    /// Takes a file's wire form, or throws.
    using Decoder = std::function<void(const Shared<Bytes>&)>;

    template <class T>
    static Encoder EncoderOf(const T& record) {
        return [record] { return ConfigHelper::ProtobufSerialize(record); };
    }

    bool Write(DataFile file, const Encoder& encode, std::string_view errorPrefix = {}) const;
    void Flush(DataFile file);
    Task<> FlushNextFrame();
    void Load(DataFile file, const Decoder& decode);
    bool LoadFrom(const Files::Path& path, DataFile file, const Decoder& decode) const;

    Files::Path _folder;
    std::map<DataFile, Encoder> _waiting;
};

}  // namespace net::LocalDatabaseManager
