#pragma once

#include <string>

#include "engine/content/content.h"

namespace engine {

/// A field that names an asset, template or scene without loading it. The content check fails on a key that names
/// nothing; an empty one is no reference.
struct AssetReference {
    explicit operator bool() const { return !Key.empty(); }
    bool operator==(const AssetReference&) const = default;

    template <class T>
    Weak<T> Load() const {
        return Content::Load<T>(Key);
    }
    template <class T>
    Task<Weak<T>> LoadAsync() const {
        return Content::LoadAsync<T>(Key);
    }

    std::string Key;
};

void ReadContent(const Node& node, AssetReference& reference);

}  // namespace engine
