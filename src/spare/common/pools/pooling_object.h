#pragma once

#include <string>

#include "common/components/hierarchy.h"
#include "common/pools/instance_stack.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/scene.h"

namespace common {

/// A component whose template carries its own pool, which its clones share. T is the deriving class.
template <class T>
class PoolingObject : public Component {
public:
    /// Call it on the template.
    virtual Weak<T> GetInstance() {
        ValidatePool();
        const auto kept = _pool->Take();
        return kept ? kept.template As<T>() : Create();
    }

    /// Throws `InvalidOperationError` for a second return.
    void ReleaseInstance(Weak<T> instance) { _pool->Keep(instance); }

    void ValidatePool() {
        if (_pool) return;
        _pool = New<InstanceStack>();
        Scenes::OnUnloaded() += Bind(this, &PoolingObject::Clear);
    }

protected:
    void WhenStarted() override {
        if (!_pool) Log::Warning("This instance doesn't have pool");
    }

    virtual Weak<T> Create() {
        if (!GetObject()->IsDetached()) {
            SetName(Name() + "[Pool Root]");
            Log::Info("A scene game object become pool root");
        }
        // The clone gets the pool before it comes to life, since it may return itself at once.
        const auto clone = CloneDetached(this).template As<PoolingObject>();
        clone->_pool = _pool;
        BringToLife(clone, {});
        return clone.template As<T>();
    }

private:
    void Clear(const std::string& unloadedScene) {
        if (unloadedScene == RaceSceneName) _pool->Clear();
    }

    Shared<InstanceStack> _pool;
};

}  // namespace common
