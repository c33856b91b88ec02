#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/list.h"
#include "engine/core/node.h"
#include "engine/scene/scene_object.h"
#include "engine/tasks/task.h"

namespace engine {

class Pack;
struct ContentEntry;

/// The type that a caller wants an entry as.
struct WantedType {
    template <class T>
    static WantedType Of() {
        WantedType wanted{TypeName<T>(), nullptr, [](Weak<Object> object) { return object.Is<T>(); }};
        if constexpr (Described<T>) wanted.Class = &T::DescribedClass();
        return wanted;
    }

    std::string_view Name;
    const ClassInfo* Class = nullptr;  ///< Null for an interface.
    std::function<bool(Weak<Object>)> Fits;
    std::string_view Kind;  ///< When set, entries of other kinds are passed over.
};

/// The mounted content, by key. An entry is loaded once, shared by all who ask, and kept until it is destroyed.
/// T is an asset class, `SceneObject` for a template, or a component of a template's root. `key[name]` picks a part:
/// a sprite of a picture, or an inner object of a template. Faulty content throws `ContentError`.
namespace Content {

/// Adds a built folder or one archive. Its entries hide earlier ones of the same key and kind.
void Mount(const std::filesystem::path& folderOrArchive);
void Mount(Pack pack);

/// Whether any entry has the key, or the part of it before `[`. Loads nothing.
bool Has(std::string_view key);
bool Has(std::string_view key, std::string_view kind);
/// In the order of their first mounting.
std::vector<std::string> KeysOfKind(std::string_view kind);
std::vector<std::string> KeysWithLabel(std::string_view label);
/// The stored form of every entry with this key and kind, hidden ones first.
std::vector<ContentEntry> ReadEntries(std::string_view key, std::string_view kind);
/// Changes whenever something is mounted.
int MountCount();

/// With checks on, the terms and lazy references of what is loaded must exist. For the content check and for tests.
void SetChecksOn(bool on);
bool AreChecksOn();

Weak<Object> FindAs(std::string_view key, const WantedType& wanted);
[[noreturn]] void ThrowNotFound(std::string_view key, std::string_view typeName);
/// Says that a key gives no such type, with a hint at what may have been meant.
std::string NotFoundMessage(std::string_view key, std::string_view typeName);

/// Lets something that was made at run time be found by a key, ahead of any entry.
void Add(std::string key, Weak<Object> object);

/// Empty when the key gives no T.
template <class T>
Weak<T> Find(std::string_view key) {
    return FindAs(key, WantedType::Of<T>()).template As<T>();
}

/// Throws `KeyError` when the key gives no T.
template <class T>
Weak<T> Load(std::string_view key) {
    const auto found = Find<T>(key);
    if (!found) ThrowNotFound(key, TypeName<T>());
    return found;
}

template <class T>
List<Weak<T>> LoadByLabel(std::string_view label) {
    auto loaded = List<Weak<T>>::New();
    for (const auto& key : KeysWithLabel(label)) {
        if (const auto found = Find<T>(key)) loaded.Add(found);
    }
    return loaded;
}

// Every asynchronous load lies between these two, and so finishes on a later frame, also for what is loaded already.

/// Lets workers read the entries of those keys.
Task<> ReadAhead(std::vector<std::string> keys);
/// Waits for what workers can do with whatever has been loaded, such as decoding its pictures.
Task<> Settle();

template <class T>
Task<Weak<T>> LoadAsync(std::string key) {
    co_await ReadAhead({key});
    const auto loaded = Load<T>(key);
    co_await Settle();
    co_return loaded;
}

template <class T>
Task<List<Weak<T>>> LoadByLabelAsync(std::string label) {
    co_await ReadAhead(KeysWithLabel(label));
    const auto loaded = LoadByLabel<T>(label);
    co_await Settle();
    co_return loaded;
}

/// A copy of a template, with the template's local pose. Fails if `parent` is destroyed meanwhile.
Task<Weak<SceneObject>> InstantiateAsync(std::string key, Weak<SceneMember> parent = {});

}  // namespace Content
}  // namespace engine
