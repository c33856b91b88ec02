/*
 * Owns the assets through one store, keyed by identity number, while callers get weak handles.
 * Creating an asset adds it to the store, and tearing it down takes it out again.
 */
#include "engine/core/asset.h"

#include <map>

#include "engine/core/asset_count.h"
#include "engine/core/copy.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"

namespace engine {
namespace {

struct AssetStore {
    std::map<std::uint64_t, std::shared_ptr<Asset>> ByIdentity;
};

}  // namespace

DESCRIBE(Asset);

int LiveAssetCount() {
    return static_cast<int>(Global<AssetStore>().ByIdentity.size());
}

Weak<Asset> Asset::Create(const ClassInfo& info) {
    const auto asset = info.CreateAs<Asset>();
    Adopt(asset);
    return asset.get();
}

Weak<Asset> Asset::Clone() {
    const auto clone = Create(Class());
    clone->SetName(Name());
    // A reference from the asset to itself becomes one from the clone to itself; other references
    // still lead to the same targets.
    CopyFields(Class(), InstanceOf(*clone).Address, InstanceOf(*this).Address,
               [&](Weak<Object> target) { return target == this ? Weak<Object>(clone) : target; });
    clone->WhenLoaded();
    return clone;
}

void Asset::DestroyAll() {
    // Each pass starts from the first entry again, because a teardown removes its entry and its
    // hook may destroy further assets, which would invalidate a kept iterator.
    const auto& assets = Global<AssetStore>().ByIdentity;
    while (!assets.empty()) assets.begin()->second->TearDown();
}

void Asset::Adopt(std::shared_ptr<Asset> asset) {
    const auto identity = asset->GetIdentity().Number();
    Global<AssetStore>().ByIdentity.emplace(identity, std::move(asset));
}

void Asset::TearDown() {
    // Set before the hook runs, so that a second teardown from within `WhenDestroyed` ends here.
    if (std::exchange(_dying, true)) return;

    Guarded(Name(), [this] { WhenDestroyed(); });
    EndIdentity();
    if (auto entry = Global<AssetStore>().ByIdentity.extract(GetIdentity().Number())) Bury(std::move(entry.mapped()));
}

}  // namespace engine
