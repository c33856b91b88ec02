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
};

/// The data files in one folder. A file is a record's wire form, either plain or in a frame, and is always replaced
/// whole. Nothing here throws: failures are logged, and a file that cannot be read is renamed to end in ".unreadable"
/// and a number, so that no later save destroys it. T is the whole type, such as `Shared<PlayerData>`.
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
        const auto bytes = LoadByteArrayData(file);
        try {
            return bytes ? ConfigHelper::ProtobufDeserialize<T>(bytes) : T{};
        } catch (const std::exception& error) {
            SetAside(file, Step::Decoding, error);
            return {};
        }
    }

    /// Also forgets the saves that wait.
    void DeleteAll();

private:
    using Encoder = std::function<Shared<Bytes>()>;
    enum class Step { Reading, Decoding };

    template <class T>
    static Encoder EncoderOf(const T& record) {
        return [record] { return ConfigHelper::ProtobufSerialize(record); };
    }

    bool Write(DataFile file, const Encoder& encode, std::string_view errorPrefix = {}) const;
    void Flush(DataFile file);
    Task<> FlushNextFrame();
    void SetAside(DataFile file, Step failed, const std::exception& reason) const;

    Files::Path _folder;
    std::map<DataFile, Encoder> _waiting;
};

}  // namespace net::LocalDatabaseManager
