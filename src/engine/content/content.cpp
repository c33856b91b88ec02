/*
 * Keeps the mounted packs in one global store and turns their entries into shared objects.
 * Mounting indexes each item by key and hides an earlier one of the same kind. A lookup tries
 * objects added at run time, then entries under the full key, then a part of the entry named
 * before the bracket. The first loader whose result fits wins, and results are cached by item,
 * loader and part. Asynchronous loads let workers read entries into a side map, from which the
 * load takes them. Index and cache point into the packs, so a mounted pack must stay in place.
 */
#include "engine/content/content.h"

#include <algorithm>
#include <deque>
#include <fstream>
#include <map>
#include <memory>
#include <set>
#include <tuple>

#include <fmt/core.h>

#include "engine/content/content_loader.h"
#include "engine/content/object_paths.h"
#include "engine/content/spelling.h"
#include "engine/core/class_info.h"
#include "engine/core/global.h"
#include "engine/platform/held_file.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/workers.h"

namespace engine {
namespace {

/// How long a chain of entries that each need the next may be. A hostile bundle could otherwise exhaust the stack.
constexpr int MaxLoadDepth = 100;

struct MountedItem {
    /// A ready-made file comes without settings, and takes those of the entry that it replaces.
    ContentEntry Read() const {
        ContentEntry entry = Source->Read(*Item);
        // Calls itself on the replaced item, so settings pass through a chain: if packs 2 and 3
        // both bring the file without settings, they come from pack 1.
        if (entry.Data.IsNull() && Replaced) entry.Data = Replaced->Read().Data;
        return entry;
    }

    const Pack* Source;
    const Pack::Item* Item;
    std::shared_ptr<const MountedItem> Replaced;
    bool IsHidden = false;
};

// Splits 'hero[idle]' into 'hero' and 'idle': the bracket is at 4 of 10 characters, so the part
// has 10 - 4 - 2 = 4. A key without '[' or a final ']' stays whole, with an empty Part. Both views
// point into the caller's text, which must outlive them.
struct SplitKey {
    explicit SplitKey(std::string_view key) : Whole(key) {
        const auto bracket = key.find('[');
        if (bracket == key.npos || !key.ends_with(']')) return;
        Whole = key.substr(0, bracket);
        Part = key.substr(bracket + 1, key.size() - bracket - 2);
    }

    std::string_view Whole;
    std::string_view Part;
};

// Rules out loaders before anything is loaded; AsWanted still decides on the object itself. IsA
// counts in both directions, as a loader registered for a base class can make the derived one
// asked for. A template can also give a component of its root, so a class under SceneMember
// passes. An interface has no class to compare, so only the kind can rule a loader out.
bool MayGive(const ContentLoader& loader, const WantedType& wanted) {
    if (!wanted.Kind.empty() && wanted.Kind != loader.Kind) return false;
    if (!wanted.Class) return true;

    const ClassInfo& made = loader.Class();
    const bool isTemplate = &made == &SceneObject::DescribedClass();
    return made.IsA(*wanted.Class) || wanted.Class->IsA(isTemplate ? SceneMember::DescribedClass() : made);
}

class ContentStore {
public:
    /// Holds the file, so that a game goes on undisturbed while its content is built anew.
    void Mount(const std::filesystem::path& file) { Mount(Pack(_files.emplace_back(file).Path())); }
    void Mount(Pack pack) {
        // A deque leaves its elements in place as it grows, so pointers and key views taken from
        // earlier packs hold.
        const Pack& mounted = Packs.emplace_back(std::move(pack));
        for (const auto& item : mounted.Items()) {
            auto& sameKey = ByKey[item.Key];
            MountedItem added{&mounted, &item};
            for (auto& earlier : sameKey) {
                if (earlier.IsHidden || earlier.Item->Kind != item.Kind) continue;
                // Copied rather than pointed to, since the push_back below may move the vector's
                // elements. At most one item of a kind is visible per key, so at most one is
                // replaced here.
                added.Replaced = std::make_shared<MountedItem>(earlier);
                earlier.IsHidden = true;
            }
            sameKey.push_back(std::move(added));
        }
    }

    std::span<const MountedItem> WithKey(std::string_view key) const {
        const auto found = ByKey.find(key);
        return found == ByKey.end() ? std::span<const MountedItem>() : found->second;
    }

    template <class Predicate>
    std::vector<std::string> KeysWhere(Predicate matches) const {
        std::vector<std::string> keys;
        std::set<std::string_view> seen;
        for (const auto& pack : Packs) {
            for (const auto& item : pack.Items()) {
                if (matches(item) && seen.insert(item.Key).second) keys.push_back(item.Key);
            }
        }
        return keys;
    }

    Weak<Object> Find(std::string_view key, std::string_view part, const WantedType& wanted) {
        // Later mounts win. The item is fetched by index and copied on each pass, because a load
        // runs other code, and a mount from there could move the list.
        for (auto index = WithKey(key).size(); index-- > 0;) {
            const MountedItem mounted = WithKey(key)[index];
            if (mounted.IsHidden) continue;
            for (const auto& loader : LoaderRegistration::All()) {
                if (loader.Kind != mounted.Item->Kind || !MayGive(loader, wanted)) continue;
                if (!part.empty() && !loader.HasParts) continue;
                // A result of the wrong type is no failure; the search goes on to the next loader,
                // then to earlier visible entries.
                if (const auto found = AsWanted(Load(mounted, loader, part), wanted)) return found;
            }
        }
        return {};
    }

    std::vector<Task<>> StartReading(const std::vector<std::string>& keys) {
        std::vector<Task<>> reading;
        for (const std::string_view key : keys) {
            for (const auto& mounted : WithKey(SplitKey(key).Whole)) {
                if (!mounted.IsHidden && !IsLoaded(*mounted.Item)) reading.push_back(ReadOnWorker(mounted));
            }
        }
        return reading;
    }
    /// Whoever wanted an entry has taken it by now.
    void ForgetReadAhead() { _readAhead.clear(); }

    std::deque<Pack> Packs;
    std::map<std::string_view, std::vector<MountedItem>> ByKey;
    std::map<std::string, Weak<Object>, std::less<>> Added;
    bool AreChecksOn = false;

private:
    Weak<Object> Load(const MountedItem& mounted, const ContentLoader& loader, std::string_view part) {
        // References into a std::map survive the insertions of nested loads, so this slot can
        // still be filled after them.
        Weak<Object>& cached = _loaded[{mounted.Item, &loader, std::string(part)}];
        if (cached) return cached;
        if (_depth >= MaxLoadDepth) {
            throw ContentError(fmt::format("'{}' ends too long a chain of references", mounted.Item->Key));
        }

        // Marks where this load's objects begin, so that a failure destroys them and those of
        // nested loads, but not what outer loads have made.
        const std::size_t firstOfThisLoad = _unsettled.size();
        ++_depth;
        try {
            const bool isInWhole = loader.TakesPartsFromWhole && !part.empty();
            // A part taken from the whole gets only the key, which leaves an entry that was read
            // ahead for the load of the whole.
            ContentEntry entry = isInWhole ? ContentEntry{.Key = mounted.Item->Key} : TakeEntry(mounted);
            const LoadedContent loaded = loader.Load(entry, part);
            // Stored before Finish runs: if A refers to B and B back to A, the load of B finds A
            // here instead of starting it again.
            cached = loaded.Result;
            if (cached && cached->Name().empty()) cached->SetName(std::string(part.empty() ? mounted.Item->Key : part));
            if (loaded.Finish) {
                _unsettled.push_back(loaded.Result);
                loaded.Finish();
            }
        } catch (...) {
            --_depth;
            DiscardFrom(firstOfThisLoad);
            throw;
        }
        // Nested results stay listed until the outermost load succeeds. If A fails after B was
        // finished for it, both are destroyed, and their empty weak references make the next
        // request load them anew.
        if (--_depth == 0) _unsettled.clear();
        return cached;
    }

    static Task<> ReadOnWorker(MountedItem mounted);
    ContentEntry TakeEntry(const MountedItem& mounted) {
        auto read = _readAhead.extract(mounted.Item);
        return read ? std::move(read.mapped()) : mounted.Read();
    }
    bool IsLoaded(const Pack::Item& item) const {
        // The map sorts by item first, so a null loader and an empty part aim at the item's first
        // slot. The item is compared afterwards because the search may land on the next one.
        const auto first = _loaded.lower_bound({&item, nullptr, {}});
        return first != _loaded.end() && std::get<0>(first->first) == &item && first->second;
    }

    /// What was loaded on behalf of a faulty entry may refer back to it, so it goes as well.
    void DiscardFrom(std::size_t first) {
        for (; _unsettled.size() > first; _unsettled.pop_back()) DestroyNow(_unsettled.back());
    }

    std::deque<HeldFile> _files;
    std::map<std::tuple<const Pack::Item*, const ContentLoader*, std::string>, Weak<Object>> _loaded;
    std::map<const Pack::Item*, ContentEntry> _readAhead;
    std::vector<Weak<Object>> _unsettled;  ///< Made by the loads that are still under way.
    int _depth = 0;
};

ContentStore& TheContent() {
    return Global<ContentStore>();
}

Task<> ContentStore::ReadOnWorker(MountedItem mounted) {
    try {
        // A task keeps its result, and an entry can take megabytes.
        const auto entry = co_await RunOnWorker([mounted] { return std::make_shared<ContentEntry>(mounted.Read()); });
        TheContent()._readAhead.insert_or_assign(mounted.Item, std::move(*entry));
    } catch (const Error&) {
        // The load itself reads it again, and says what is wrong.
    }
}

}  // namespace

void Content::Mount(const std::filesystem::path& folderOrArchive) {
    if (!std::filesystem::is_directory(folderOrArchive)) return TheContent().Mount(folderOrArchive);

    std::ifstream list(folderOrArchive / Pack::ListFileName);
    if (!list) throw IoError(fmt::format("{} holds no built content", folderOrArchive.string()));
    // Archives are mounted in the order of the list, so later lines hide earlier ones. Only the
    // file name of a line counts: 'out/base.pack' is looked for directly in the folder.
    for (std::string name; std::getline(list, name);) {
        TheContent().Mount(folderOrArchive / std::filesystem::path(name).filename());
    }
}

void Content::Mount(Pack pack) {
    TheContent().Mount(std::move(pack));
}

bool Content::Has(std::string_view key) {
    const auto& store = TheContent();
    return store.Added.contains(key) || store.ByKey.contains(key) || store.ByKey.contains(SplitKey(key).Whole);
}

bool Content::Has(std::string_view key, std::string_view kind) {
    return std::ranges::any_of(TheContent().WithKey(key), [&](const auto& each) { return each.Item->Kind == kind; });
}

std::vector<std::string> Content::KeysOfKind(std::string_view kind) {
    return TheContent().KeysWhere([&](const Pack::Item& item) { return item.Kind == kind; });
}

std::vector<std::string> Content::KeysWithLabel(std::string_view label) {
    return TheContent().KeysWhere([&](const Pack::Item& item) { return std::ranges::count(item.Labels, label) > 0; });
}

std::vector<ContentEntry> Content::ReadEntries(std::string_view key, std::string_view kind) {
    std::vector<ContentEntry> entries;
    for (const auto& mounted : TheContent().WithKey(key)) {
        if (mounted.Item->Kind == kind) entries.push_back(mounted.Source->Read(*mounted.Item));
    }
    return entries;
}

int Content::MountCount() {
    return static_cast<int>(TheContent().Packs.size());
}

void Content::SetChecksOn(bool on) {
    TheContent().AreChecksOn = on;
}

bool Content::AreChecksOn() {
    return TheContent().AreChecksOn;
}

Weak<Object> Content::FindAs(std::string_view key, const WantedType& wanted) {
    auto& store = TheContent();
    if (const auto added = store.Added.find(key); added != store.Added.end()) {
        if (const auto found = AsWanted(added->second, wanted)) return found;
    }
    if (const auto found = store.Find(key, {}, wanted)) return found;

    // The full key went first, so an entry that is itself named 'tiles[3]' wins over part '3' of
    // 'tiles'.
    const SplitKey split(key);
    return split.Part.empty() ? nullptr : store.Find(split.Whole, split.Part, wanted);
}

void Content::ThrowNotFound(std::string_view key, std::string_view typeName) {
    throw KeyError(NotFoundMessage(key, typeName));
}

std::string Content::NotFoundMessage(std::string_view key, std::string_view typeName) {
    const auto& store = TheContent();
    const std::string message = fmt::format("no {} has the key '{}'", typeName, key);
    if (const auto others = store.WithKey(key); !others.empty()) {
        return fmt::format("{} (the {} with that key is not one)", message, others.back().Item->Kind);
    }
    if (!store.AreChecksOn) return message;  // The game falls back on many a missing key, and should do so quickly.

    std::vector<std::string_view> known;
    for (const auto& entry : store.ByKey) known.push_back(entry.first);
    return message + SpellingHint(key, known);
}

void Content::Add(std::string key, Weak<Object> object) {
    TheContent().Added[std::move(key)] = object;
}

Task<> Content::ReadAhead(std::vector<std::string> keys) {
    const auto reading = TheContent().StartReading(keys);
    co_await NextFrame();
    for (const auto& entry : reading) co_await entry;
}

Task<> Content::Settle() {
    // An entry dropped here before its load comes is read again by TakeEntry.
    TheContent().ForgetReadAhead();
    for (const auto step : SettlingRegistration::All()) co_await step();
}

Task<Weak<SceneObject>> Content::InstantiateAsync(std::string key, Weak<SceneMember> parent) {
    const auto original = co_await LoadAsync<SceneObject>(std::move(key));
    // An empty parent with an identity was given and then destroyed during the load. One without
    // an identity was never given, and the copy is made without a parent.
    if (!parent && !parent.GetIdentity().IsNone()) ThrowMissing("parent");
    co_return Instantiate(original, parent);
}

}  // namespace engine
