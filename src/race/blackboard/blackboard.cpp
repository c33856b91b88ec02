/*
 * Keeps the entries in two parallel vectors, where one index means the same entry in both.
 * `Locate` searches the hashes and uses the position to read the entries, so `Put`, `Remove` and
 * `Clear` have to change both together.
 */
#include "race/blackboard/blackboard.h"

#include <algorithm>

#include "engine/core/log.h"

namespace race {

void Blackboard::Remove(BlackboardKey key) {
    std::erase(_hashes, key.Hash());
    std::erase_if(_entries, [key](const auto& entry) { return entry->Key == key; });
}

void Blackboard::Clear() {
    _hashes.clear();
    _entries.clear();
}

BlackboardKey Blackboard::GetOrRegisterKey(std::string keyName) {
    // The elements of a set never move, so the key's view of its name holds as long as this
    // blackboard. A repeated name gives the stored one.
    return BlackboardKey(*_keyRegistry.insert(std::move(keyName)).first);
}

void Blackboard::Log() const {
    for (const auto& entry : _entries) Log::Info("Key: {}, Value: {}", entry->Key.Name(), entry->ValueText());
}

void Blackboard::InvokeAction(ListenerKey key) const {
    const auto listeners = GetValue(key);
    for (int index = 0; index < listeners.Count(); ++index) {
        const auto listener = listeners[index];  // The call may grow the list.
        listener();
    }
}

void Blackboard::ReportMismatch(std::string_view typeName) {
    Log::Error("Type miss match. Type of stored value is not {}", typeName);
}

BlackboardEntryBase* Blackboard::Locate(BlackboardKey key) const {
    const auto found = std::ranges::find(_hashes, key.Hash());
    return found == _hashes.end() ? nullptr : _entries[found - _hashes.begin()].get();
}

void Blackboard::Put(std::unique_ptr<BlackboardEntryBase> entry) {
    // Drops an entry of another type first, so that a hash occurs once.
    Remove(entry->Key);
    _hashes.push_back(entry->Key.Hash());
    _entries.push_back(std::move(entry));
}

}  // namespace race
