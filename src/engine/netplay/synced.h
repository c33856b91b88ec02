#pragma once

#include <algorithm>
#include <functional>
#include <optional>
#include <utility>
#include <vector>

#include "engine/core/dictionary.h"
#include "engine/netplay/net_value.h"
#include "engine/netplay/network_behaviour.h"

namespace engine {

/// How the changes of a variable travel.
enum class Changes {
    Rare,      ///< Each arrives, in order.
    Constant,  ///< The next makes up for a lost one, and only the last is sure to arrive.
};

/// Something that the server keeps alike on every client. It sends what has changed 30 times a second.
class SyncedMember {
public:
    SyncedMember(NetworkBehaviour* host, Changes changes) : _changes(changes) { host->_members.push_back(this); }
    SyncedMember(const SyncedMember&) = delete;
    virtual ~SyncedMember() = default;

protected:
    bool _hasChanged = false;

private:
    friend class NetworkClient;
    friend class NetworkServer;

    virtual void WriteAll(NetDataWriter& writer) const = 0;
    virtual void ReadAll(NetDataReader& reader) = 0;
    /// What has changed since the last time.
    virtual void WriteChanges(NetDataWriter& writer) { WriteAll(writer); }
    virtual void ReadChanges(NetDataReader& reader) { ReadAll(reader); }
    /// Tells the host of a value that has been read.
    virtual void Announce() {}

    const Changes _changes;
};

/// A value that the server sets. Setting it on a client changes it only there.
template <class T>
class SyncedVariable : public SyncedMember {
public:
    /// `hook` runs on a client with the old and the new value when they differ, also when the object is spawned there.
    template <class Host>
    SyncedVariable(Host* host, T initial, void (Host::*hook)(T, T), Changes changes = Changes::Rare)
        : SyncedMember(host, changes),
          _value(std::move(initial)),
          _hook([host, hook](const T& old, const T& now) { (host->*hook)(old, now); }) {}
    SyncedVariable(NetworkBehaviour* host, T initial, Changes changes = Changes::Rare)
        : SyncedMember(host, changes), _value(std::move(initial)) {}

    const T& Get() const { return _value; }
    operator const T&() const { return _value; }
    SyncedVariable& operator=(T value) {
        if (value == _value) return *this;
        _value = std::move(value);
        _hasChanged = true;
        return *this;
    }

private:
    void WriteAll(NetDataWriter& writer) const override { NetValue::Put(writer, _value); }
    void ReadAll(NetDataReader& reader) override {
        T value{};
        NetValue::Read(reader, value);
        if (!(value == _value)) _replaced = std::exchange(_value, std::move(value));
    }
    void Announce() override {
        if (const auto replaced = std::exchange(_replaced, std::nullopt); replaced && _hook) _hook(*replaced, _value);
    }

    T _value;
    std::optional<T> _replaced;
    std::function<void(const T&, const T&)> _hook;
};

/// A dictionary that the server fills. A client gets all of it when the object is spawned there, and then the changes.
template <class K, class V>
class SyncedDictionary : public SyncedMember {
public:
    explicit SyncedDictionary(NetworkBehaviour* host) : SyncedMember(host, Changes::Rare) {}

    const Dictionary<K, V>& Items() const { return _items; }  ///< Only for reading.

    void Set(K key, V value) {
        Touch(key);
        _items.Set(std::move(key), std::move(value));
    }
    void Remove(const K& key) {
        if (_items.Remove(key)) Touch(key);
    }

private:
    void Touch(const K& key) {
        if (std::ranges::find(_touched, key) == _touched.end()) _touched.push_back(key);
        _hasChanged = true;
    }

    void WriteAll(NetDataWriter& writer) const override { Write(writer, _items.Keys()); }
    void WriteChanges(NetDataWriter& writer) override { Write(writer, std::exchange(_touched, {})); }
    void ReadAll(NetDataReader& reader) override {
        _items = Dictionary<K, V>::New();
        ReadChanges(reader);
    }

    template <class Keys>
    void Write(NetDataWriter& writer, const Keys& keys) const {
        NetValue::PutCompact(writer, static_cast<std::uint32_t>(std::size(keys)));
        for (const K& key : keys) {
            const auto value = _items.TryGet(key);
            NetValue::Put(writer, key);
            writer.Put(value.has_value());
            if (value) NetValue::Put(writer, *value);
        }
    }
    void ReadChanges(NetDataReader& reader) override {
        for (auto left = NetValue::GetCompact(reader); left > 0; --left) {
            K key{};
            NetValue::Read(reader, key);
            if (reader.Get<bool>()) {
                V value{};
                NetValue::Read(reader, value);
                _items.Set(std::move(key), std::move(value));
            } else {
                _items.Remove(key);
            }
        }
    }

    Dictionary<K, V> _items = Dictionary<K, V>::New();
    std::vector<K> _touched;
};

}  // namespace engine
