#pragma once

#include "common/variables/variable_object.h"
#include "spare/common/feedback/feedback.h"

namespace common {

enum class SceneLoadMode { Single, Additive };
DESCRIBED_ENUM(SceneLoadMode);

/// Loads a scene and waits until it is alive. A failure holds up the rest of the list for good, unless it may pass.
class FeedbackLoadScene : public Feedback {
public:
    DESCRIBED(FeedbackLoadScene);

    Routine Play() override;

private:
    Weak<StringVariable> _sceneName;
    bool _passWhenError = false;
    SceneLoadMode _loadMode = SceneLoadMode::Additive;
};

/// Makes a loaded scene the active one, a frame later.
class FeedbackSetActiveScene : public Feedback {
public:
    DESCRIBED(FeedbackSetActiveScene);

    Routine Play() override;

private:
    Weak<StringVariable> _sceneName;
};

}  // namespace common
