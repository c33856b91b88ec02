/*
 * Objects circulate between two lists: they leave the front of Pool for Items when handed out, and
 * ResetPool sends them to the back of Pool again. Both need Prefab, which filling the pool sets.
 * Filling by name waits for a load, while filling from a given template is finished when the call
 * returns.
 */
#include "spare/ui/pools/item_pool.h"

#include <utility>

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"

namespace ui {

DESCRIBE_ENUM(LoadPrefabType, LoadByName, LoadByPath, LoadByReference);
DESCRIBE(ItemPoolBase, FIELD(PrefabLoadType), FIELD(PrefabName), FIELD(Prefab).Optional(), FIELD(PoolSize));

namespace {

// Without a parent the item keeps its pose.
void PutAtOriginOf(Weak<SceneObject> item, Weak<SceneMember> parent) {
    if (!parent) return;
    if (item->Parent() != parent->GetObject()) item->SetParent(parent, Keep::LocalPose);
    item->GetTransform()->SetLocalPosition({});
    item->GetTransform()->SetLocalScale(Vectors::One);
}

}  // namespace

Task<> ItemPoolBase::CreatePool(Weak<SceneMember> parent) {
    if (PrefabLoadType == LoadPrefabType::LoadByName && !PrefabName.empty())
        return CreatePool(PrefabName, PoolSize, parent);
    if (PrefabLoadType == LoadPrefabType::LoadByReference && Prefab) CreatePool(Prefab, PoolSize, parent);
    return {};
}

Task<> ItemPoolBase::CreatePool(std::string prefabName, int poolSize, Weak<SceneMember> parent) {
    if (!prefabName.empty()) PrefabName = std::move(prefabName);
    if (poolSize != 0) PoolSize = poolSize;
    const bool wasFilled = !Pool.empty() || !Items.empty();
    // Only free items are measured against the requested size; handed out ones merely mark the
    // pool as filled. With 3 free and 2 in use, a request for 3 returns here. A first fill with
    // size 5 ends with 6 free items, the loaded one and five copies.
    if (wasFilled && std::ssize(Pool) >= poolSize) co_return;

    const auto life = CancellationToken::OnDestructionOf(_life);
    const auto loaded = co_await LoadingHelper::InstantiateAsync(PrefabName, parent, true);
    // The pool may have been destroyed during the load, so no member is touched before this check.
    life.ThrowIfCancelled();
    if (!loaded) co_return;
    Pool.push_back(loaded);
    CreatePool(loaded, PoolSize, parent);
}

void ItemPoolBase::CreatePool(Weak<SceneMember> prefab, int poolSize, Weak<SceneMember> parent) {
    Prefab = prefab->GetObject();
    for (int made = 0; made < poolSize; ++made) AddCopy(parent);
}

Weak<SceneObject> ItemPoolBase::GetObject(Weak<SceneMember> parent, bool isLastSibling) {
    if (!Prefab) return nullptr;
    // An empty pool grows by one copy, so PoolSize is a starting stock and no limit.
    if (Pool.empty()) AddCopy(parent);

    const auto item = Pool.front();
    Pool.pop_front();
    PutAtOriginOf(item, parent);
    if (isLastSibling) item->SetAsLastSibling();
    item->SetActive(true);
    Items.push_back(item);
    return item;
}

void ItemPoolBase::ResetPool() {
    // Items is emptied before the loop, so a change to it while objects are being hidden can't
    // disturb the iteration.
    for (const auto& item : std::exchange(Items, {})) {
        item->SetActive(false);
        Pool.push_back(item);
    }
}

void ItemPoolBase::AddCopy(Weak<SceneMember> parent) {
    const auto copy = Instantiate(Prefab, parent);
    PutAtOriginOf(copy, parent);
    copy->SetActive(false);
    Pool.push_back(copy);
}

}  // namespace ui
