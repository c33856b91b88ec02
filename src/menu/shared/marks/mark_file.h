#pragma once

#include <string>

#include "common/files/object_file.h"
#include "engine/core/log.h"
#include "menu/layer.h"
#include "net/store/player.h"

namespace menu {

/// What the player of one account has not looked at yet, in a file of the device. The record has an `AccountID`, and is
/// loaded at its first use. Another account's, or one that cannot be read, gives way to an empty one.
template <class Record>
class MarkFile {
public:
    explicit MarkFile(std::string fileName) : _fileName(std::move(fileName)) {}

    /// Absent until an account has been loaded.
    Shared<Record> Get() {
        const auto player = DataManagerStatic::PlayerData();
        if (!player) return nullptr;
        if (_record && _record->AccountID == player->AccountId) return _record;

        _record = Load();
        if (!_record || _record->AccountID != player->AccountId) {
            _record = New<Record>({.AccountID = player->AccountId});
            Save();
        }
        return _record;
    }

    void MarkDirty() { _isDirty = true; }
    void Clear() {
        _record = New<Record>({.AccountID = DataManagerStatic::AccountID()});
        Save();
    }
    /// Writes what has changed, at most once in `interval` seconds.
    void SaveNowAndThen(float secondsPassed, float interval) {
        _cooldown -= secondsPassed;
        if (_cooldown >= 0 || !_isDirty) return;

        _cooldown = interval;
        Save();
    }

private:
    Shared<Record> Load() const {
        Shared<Record> stored;
        if (DeviceFileHelper::Exists(_fileName))
            Guarded(_fileName, [&] { stored = DeviceFileHelper::ReadBinaryObject<Record>(_fileName, true); });
        return stored;
    }
    void Save() {
        _isDirty = !Guarded(_fileName, [this] { DeviceFileHelper::SaveAsByte(_record, _fileName, true); });
    }

    std::string _fileName;
    Shared<Record> _record;
    bool _isDirty = false;
    float _cooldown = 0;
};

}  // namespace menu
