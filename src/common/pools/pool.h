#pragma once

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

/// A pool for each template. A template is a scene object, one of its components or an asset, and an instance goes back
/// as the same part that was taken. The pool neither activates nor deactivates: that is up to the taker.
namespace Pool {

Weak<Object> Take(Weak<Object> original);

/// The instance that was returned last, or a new clone.
template <class T>
Weak<T> GetFromPool(Weak<T> original) {
    return Take(original).template As<T>();
}
template <class T>
Weak<T> Instantiate(Weak<T> original) {
    return GetFromPool(original);
}

/// Clones until the template's pool keeps that many.
void PrespawnObjectToPool(Weak<Object> original, int count);

/// Warns of an object that did not come from here, and throws `InvalidOperationError` for a second return.
void ReturnToPool(Weak<Object> instance);

/// A clone that can be returned.
Weak<Object> CreateInstance(Weak<Object> original);
/// Whether the instance has a pool to go back to.
bool IsReleasedPool(Weak<Object> instance);

/// Forgets every pool and instance, and destroys nothing.
void Clear();
inline void ManualReloadDomain() {
    Clear();
}

}  // namespace Pool

/// Deactivates its object after a while, and returns it to `Pool` whenever it is disabled.
class PoolObjectNew : public Component {
public:
    DESCRIBED(PoolObjectNew);

private:
    void WhenEnabled() override { _timer = _timeDelayToReturnPool; }
    void EachFrame() override;
    void WhenDisabled() override;

    float _timeDelayToReturnPool = 5;  ///< Scaled seconds.
    float _timer = 0;
};

}  // namespace common
