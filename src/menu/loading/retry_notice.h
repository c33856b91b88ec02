#pragma once

#include "common/components/singleton.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Tells the player that a loading screen can get no further, and offers another attempt. It lives on the persistent
/// root, above everything else.
class RetryNotice : public MonoSingleton<RetryNotice> {
public:
    DESCRIBED(RetryNotice);

    /// Finishes when the player asks to try again.
    Task<> Show();
    void Retry();

private:
    Weak<SceneObject> _panel;
    TaskCompletion<> _answer;
};

}  // namespace menu
