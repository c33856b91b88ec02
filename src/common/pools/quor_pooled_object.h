#pragma once

#include <string>

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

/// A component that is pooled by name, and deactivated when it goes back. The taker activates it.
class QuorPooledObject : public Component {
public:
    DESCRIBED(QuorPooledObject);

    /// Call it on the template. Absent after a failure.
    Weak<QuorPooledObject> GetInstance();
    /// Does nothing for an inactive object. A failure is only logged.
    void ReleaseInstance();

    void SetPool(std::string poolName) { _poolName = std::move(poolName); }
    /// Forgets every pool.
    static void ResetPool();

    bool IsTimedObject = false;  ///< Whether it goes back by itself after each activation.
    float TimeSpan = 1;          ///< After so many scaled seconds.

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    void Release();
    Routine ReturnToPool();

    std::string _poolName;  ///< Empty on a template: its object's name.
};

}  // namespace common
