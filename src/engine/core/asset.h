#pragma once

#include <concepts>
#include <memory>
#include <utility>

#include "engine/core/object.h"

namespace engine {

/// Something that scenes share and that outlives them: a data asset, a mesh, a material, a sound. Everyone who holds
/// it sees its changes. It lives until it is destroyed or the engine shuts down.
class Asset : public Object {
public:
    DESCRIBED(Asset);

    /// Makes an asset at run time. Whoever does also destroys it, when it is not meant to last for the whole run.
    template <std::derived_from<Asset> T, class... Args>
    static Weak<T> Create(Args&&... args) {
        const auto asset = std::make_shared<T>(std::forward<Args>(args)...);
        Adopt(asset);
        return asset.get();
    }
    static Weak<Asset> Create(const ClassInfo& info);

    /// A new asset with a copy of this one's described fields.
    Weak<Asset> Clone();

    /// For the engine's shut-down.
    static void DestroyAll();

    /// Runs once the fields have been filled, from content or by cloning.
    virtual void WhenLoaded() {}

protected:
    virtual void WhenDestroyed() {}

private:
    static void Adopt(std::shared_ptr<Asset> asset);
    void TearDown() final;

    bool _dying = false;
};

template <std::derived_from<Asset> T>
Weak<T> Instantiate(Weak<T> original) {
    return original->Asset::Clone().template As<T>();
}

}  // namespace engine
