#pragma once

#include <functional>
#include <span>
#include <string_view>

#include "engine/content/pack.h"
#include "engine/core/object.h"
#include "engine/tasks/task.h"

namespace engine {

struct LoadedContent {
    Weak<Object> Result;  ///< Made with `Asset::Create`; empty when the entry has no such part.
    /// Optional. Runs once `Result` can be found by its key, which lets entries refer to each other. The entry is
    /// still there. If it throws, `Result` is destroyed.
    std::function<void()> Finish;
};

/// Turns the entries of one kind into objects of one class. A kind may have several loaders (a picture is a texture
/// and a sprite); the class that the caller asks for picks one. Loaders also run headless and in the content check, so
/// they leave work for the graphics or sound device until first use.
///
///     const LoaderRegistration clipLoader({.Kind = EntryKind::Sound, .Class = &Clip::DescribedClass, .Load =
///     LoadClip});
struct ContentLoader {
    std::string_view Kind;
    const ClassInfo& (*Class)() = nullptr;
    /// `entry` is the loader's to move from. `part` is the name in `key[name]`, or empty.
    LoadedContent (*Load)(ContentEntry& entry, std::string_view part) = nullptr;
    /// Whether `key[name]` is looked for in the entry `key`. An entry whose own key is `key[name]` is found without
    /// this.
    bool HasParts = false;
    /// Whether a part is taken out of the whole, which the loader loads by its key. The part's `entry` then has nothing
    /// but that key.
    bool TakesPartsFromWhole = false;
};

/// A step at the end of every asynchronous load, for what another thread can do before anything is shown.
class SettlingRegistration {
public:
    explicit SettlingRegistration(Task<> (*step)());

    static std::span<Task<> (*const)()> All();
};

class LoaderRegistration {
public:
    explicit LoaderRegistration(const ContentLoader& loader);

    static std::span<const ContentLoader> All();
};

}  // namespace engine
