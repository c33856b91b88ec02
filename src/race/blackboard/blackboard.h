#pragma once

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include <fmt/core.h>

#include "engine/core/handler.h"
#include "engine/core/list.h"
#include "race/blackboard/blackboard_key.h"

namespace race {

class BlackboardEntryBase {
public:
    explicit BlackboardEntryBase(BlackboardKey key) : Key(key) {}
    virtual ~BlackboardEntryBase() = default;

    virtual std::string ValueText() const = 0;

    const BlackboardKey Key;
};

template <class T>
class BlackboardEntry final : public BlackboardEntryBase {
public:
    BlackboardEntry(BlackboardKey key, T value) : BlackboardEntryBase(key), Value(std::move(value)) {}

    void UpdateValue(T newValue) { Value = std::move(newValue); }
    std::string ValueText() const override {
        if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string>) {
            return fmt::format("{}", Value);
        } else {
            return std::string(TypeName<T>());
        }
    }

    T Value;
};

/// Values of any type by key: how the parts of a race find what they share. Each car has one, and so has the world.
/// Writing notifies nobody, and allocates only the first time. The keys are in "race/blackboard/blackboard_keys.h".
class Blackboard {
public:
    using ListenerKey = TypedKey<List<Action<>>>;

    /// Replaces an entry of another type.
    template <class T>
    void SetValue(TypedKey<T> key, std::type_identity_t<T> value) {
        if (auto* const entry = dynamic_cast<BlackboardEntry<T>*>(Locate(key)))
            return entry->UpdateValue(std::move(value));
        Put(std::make_unique<BlackboardEntry<T>>(key, std::move(value)));
    }

    /// An entry of another type logs an error and gives nothing.
    template <class T>
    std::optional<T> TryGetValue(TypedKey<T> key) const {
        const auto* const entry = Locate(key);
        if (const auto* const typed = dynamic_cast<const BlackboardEntry<T>*>(entry)) return typed->Value;
        if (entry) ReportMismatch(QualifiedTypeName<T>());
        return std::nullopt;
    }
    /// Zero, empty or absent when the key holds nothing.
    template <class T>
    T GetValue(TypedKey<T> key) const {
        return TryGetValue(key).value_or(T());
    }

    bool ContainsKey(BlackboardKey key) const { return Locate(key) != nullptr; }
    void Remove(BlackboardKey key);
    /// Keys that have been registered stay valid.
    void Clear();
    BlackboardKey GetOrRegisterKey(std::string keyName);
    void Log() const;

    /// The stored list itself, which is made if need be.
    template <class T>
    List<T> GetNotNullList(TypedKey<List<T>> key) {
        auto list = GetValue(key);
        if (list.IsNull()) SetValue(key, list = List<T>::New());
        return list;
    }
    template <class T>
    void SafeAddToList(TypedKey<List<T>> key, std::type_identity_t<T> item) {
        GetNotNullList(key).Add(std::move(item));
    }

    void AddListener(ListenerKey key, Action<> listener) { SafeAddToList(key, std::move(listener)); }
    void RemoveListener(ListenerKey key, const Action<>& listener) { GetValue(key).Remove(listener); }
    /// Also calls those that are added meanwhile.
    void InvokeAction(ListenerKey key) const;

private:
    static void ReportMismatch(std::string_view typeName);
    BlackboardEntryBase* Locate(BlackboardKey key) const;
    void Put(std::unique_ptr<BlackboardEntryBase> entry);

    std::set<std::string> _keyRegistry;
    std::vector<std::int32_t> _hashes;  ///< Of each entry's key: a few dozen, which are quickest searched in a row.
    std::vector<std::unique_ptr<BlackboardEntryBase>> _entries;
};

class IBlackboardHolder {
public:
    virtual Blackboard& Data() = 0;

protected:
    ~IBlackboardHolder() = default;
};

}  // namespace race
