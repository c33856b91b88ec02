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
    static Task<> Show();
    /// Runs `attempt` until it ends without an error. Each error is logged, and shown in between.
    static Task<> KeepTrying(std::string what, Handler<Task<>()> attempt);

    void Retry();

private:
    Weak<SceneObject> _panel;
    TaskCompletion<> _answer;
};

}  // namespace menu
