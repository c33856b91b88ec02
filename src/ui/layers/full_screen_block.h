#pragma once

#include "common/components/singleton.h"
#include "ui/layer.h"

namespace ui {

/// Keeps the player's touches off the menu while a screen is being built.
class FullScreenBlock : public MonoSingleton<FullScreenBlock> {
public:
    DESCRIBED(FullScreenBlock);

    /// Ends by itself three seconds after the last lock. Locks are not counted.
    void Lock();
    void Unlock();

private:
    Weak<SceneObject> _lockObj;
};

}  // namespace ui
