#pragma once

#include <deque>
#include <string>

#include "engine/core/list.h"
#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "ui/layer.h"
#include "ui/pools/load_prefab_type.h"

namespace ui {

/// All of an `ItemPool` that does not depend on its items' class. Content describes a pool through this.
class ItemPoolBase {
public:
    DESCRIBED(ItemPoolBase);

    /// Fills the pool from the template that the fields name, if they name one. The task ends with the pool.
    Task<> CreatePool(Weak<SceneMember> parent);
    /// The loaded copy is both the template and one more free item. An empty name or a size of 0 keeps the field.
    Task<> CreatePool(std::string prefabName, int poolSize, Weak<SceneMember> parent);
    void CreatePool(Weak<SceneMember> prefab, int poolSize, Weak<SceneMember> parent);

    /// Absent without a template.
    Weak<SceneObject> GetObject(Weak<SceneMember> parent, bool isLastSibling);
    /// Hides what was handed out, and queues it behind the free items.
    void ResetPool();

    LoadPrefabType PrefabLoadType = LoadPrefabType::LoadByName;
    std::string PrefabName;
    Weak<SceneObject> Prefab;
    int PoolSize = 0;

    std::vector<Weak<SceneObject>> Items;  ///< Handed out.
    std::deque<Weak<SceneObject>> Pool;    ///< Free.

private:
    void AddCopy(Weak<SceneMember> parent);

    Tracked _life;
};

/// A queue of copies of a template that is loaded by key or given directly. T is a component of the template.
template <class T>
class ItemPool : public ItemPoolBase {
public:
    ItemPool() = default;
    ItemPool(Weak<T> prefab, int poolSize) { CreatePool(prefab, poolSize, nullptr); }
    /// From a field that content has filled.
    explicit ItemPool(ItemPoolBase settings) : ItemPoolBase(std::move(settings)) {}

    Weak<T> GetItem(Weak<SceneMember> parent = {}, bool isLastSibling = true) {
        const auto object = GetObject(parent, isLastSibling);
        return object ? object->template Find<T>() : nullptr;
    }
};

}  // namespace ui
