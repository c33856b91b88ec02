#pragma once

#include <unordered_map>

#include "engine/core/global.h"
#include "engine/core/list.h"
#include "ui/layer.h"

namespace ui {

/// Lists of children, filed under a number that stands for their owner. There is one registry for each T.
template <class T>
class ChildrenDictionary {
public:
    /// A null list for an unknown key.
    static List<T> GetListChildren(int key) { return Lists().contains(key) ? Lists().at(key) : nullptr; }
    /// A new key shares the given list.
    static void AddListChildren(int instanceID, List<T> children) {
        const auto [entry, isNew] = Lists().try_emplace(instanceID, children);
        if (!isNew) entry->second.AddRange(children);
    }
    static void AddChildren(int instanceID, T child) { Lists()[instanceID].Add(std::move(child)); }
    static void ManualReload() { Lists().clear(); }

private:
    static auto& Lists() { return Global<ChildrenDictionary>()._dictionary; }

    std::unordered_map<int, List<T>> _dictionary;
};

}  // namespace ui
