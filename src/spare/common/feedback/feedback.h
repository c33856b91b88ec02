#pragma once

#include <string>
#include <vector>

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

/// One step of a sequence that content describes.
class Feedback : public Component {
public:
    DESCRIBED(Feedback);

    virtual Routine Play() = 0;

    std::string Description;
};

/// Plays its feedbacks strictly one after another: when it starts, and on each `Play`.
class FeedbackController : public Component {
public:
    DESCRIBED(FeedbackController);

    /// A new pass, beside any that is still running.
    void Play() { StartRoutine(PlayAll()); }

private:
    void WhenStarted() override { Play(); }
    Routine PlayAll();

    std::vector<Weak<Feedback>> _feedbacks;
};

enum class ActivationMode { Active, Inactive, Switch };
DESCRIBED_ENUM(ActivationMode);

class FeedbackActivation : public Feedback {
public:
    DESCRIBED(FeedbackActivation);

    Routine Play() override;

private:
    Weak<SceneObject> _target;
    ActivationMode _mode = ActivationMode::Active;
};

enum class EnableMode { Enable, Disable, Switch };
DESCRIBED_ENUM(EnableMode);

class FeedbackEnable : public Feedback {
public:
    DESCRIBED(FeedbackEnable);

    Routine Play() override;

private:
    Weak<Component> _target;
    EnableMode _mode = EnableMode::Enable;
};

class FeedbackEnableGameObject : public Feedback {
public:
    DESCRIBED(FeedbackEnableGameObject);

    Routine Play() override;

private:
    Weak<SceneObject> _target;
};

enum class DelayType { Frames, Seconds };
DESCRIBED_ENUM(DelayType);

class FeedbackHold : public Feedback {
public:
    DESCRIBED(FeedbackHold);

    Routine Play() override;

private:
    DelayType _mode = DelayType::Frames;
    float _delayFrames = 0;   ///< Rounded up.
    float _delaySeconds = 0;  ///< Scaled.
};

class FeedbackEvent : public Feedback {
public:
    DESCRIBED(FeedbackEvent);

    Routine Play() override;

    Event<> OnPlay;
};

}  // namespace common
