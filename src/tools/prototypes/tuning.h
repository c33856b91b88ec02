#pragma once

#include "engine/gui/text/text.h"
#include "tools/layer.h"

namespace tools {

/// Keeps what a slider says about the steering in the preferences, and shows it.
class SliderDisplay : public Component {
public:
    DESCRIBED(SliderDisplay);

    void SetMaxSteeringAngle(float value);
    void SetSteeringSpeed(float value);
    /// Only the whole number counts.
    void SetMaxDelaySnap(float value);

private:
    void SetValueInternal(float value);

    Weak<Text> _text;
};

/// A button that shows the frame counter, and a word in the log on the kind of build.
class RuntimeDebugToggle : public Component {
public:
    DESCRIBED(RuntimeDebugToggle);

private:
    void WhenStarted() override;
    void Flip();

    bool showInfo = false;
    Weak<SceneObject> fpsCounter;
};

}  // namespace tools
