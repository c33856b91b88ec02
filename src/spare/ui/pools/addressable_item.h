#pragma once

#include <string>

#include "engine/content/asset_reference.h"
#include "engine/content/content.h"
#include "engine/scene/scene_object.h"
#include "engine/tasks/cancellation.h"
#include "ui/layer.h"
#include "ui/pools/load_prefab_type.h"

namespace ui {

/// Names a template in content.
struct AddressableSource {
    DESCRIBED(AddressableSource);

    const std::string& Key() const;

    LoadPrefabType PrefabLoadType = LoadPrefabType::LoadByName;
    std::string PrefabName;
    AssetReference Prefab;
    std::string PrefabPath;
};

/// One copy of a template, made when it is first asked for. Its tasks end with it.
template <class T>
class AddressableItem {
public:
    explicit AddressableItem(AddressableSource source = {}) : _source(std::move(source)) {}

    /// Absent when the template has no T. A failed load fails the task.
    Task<Weak<T>> GetItem(Weak<SceneMember> parent) {
        if (_addressableItem) co_return _addressableItem;

        const auto life = CancellationToken::OnDestructionOf(_life);
        const auto object = co_await Content::InstantiateAsync(_source.Key(), parent);
        life.ThrowIfCancelled();
        co_return _addressableItem = object->template Find<T>();
    }

private:
    AddressableSource _source;
    Weak<T> _addressableItem;
    Tracked _life;
};

template <class T>
class IAddressableItem {
public:
    virtual AddressableItem<T>& GetAddressableItem() = 0;

protected:
    ~IAddressableItem() = default;
};

}  // namespace ui
