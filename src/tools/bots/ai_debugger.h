#pragma once

#include <vector>

#include "engine/gui/canvas.h"
#include "engine/gui/text/text.h"
#include "engine/render/camera.h"
#include "race/bots/brain/utility_car_ai.h"
#include "race/vehicle/base_car_controller.h"
#include "tools/layer.h"

namespace tools {

/// Shows what a bot's brain is up to, and marks its car on the screen.
class AIDebugger : public Component {
public:
    DESCRIBED(AIDebugger);

    void SetBrain(Weak<UtilityCarAI> brain) { _brain = brain; }

private:
    void WhenStarted() override;
    void EachFrame() override;

    std::string Describe() const;
    void PlaceMarker() const;

    Weak<Text> _text;
    Weak<RectTransform> _target;  ///< The marker, anchored in the middle of the canvas.
    Weak<UtilityCarAI> _brain;
    Weak<Canvas> _canvas;
    Weak<Camera> _camera;
};

/// Steps through the bots that were there when it started. Without any it switches itself off.
class AIDebuggerManager : public Component {
public:
    DESCRIBED(AIDebuggerManager);

    void Previous() { Step(-1); }
    void Next() { Step(1); }

private:
    void WhenStarted() override;
    void Step(int by);

    std::vector<Weak<UtilityCarAI>> _brains;
    int _pointer = 0;
    Weak<AIDebugger> _debugger;
};

/// Draws a line between two rectangles with the same parent.
class LineUI : public Component {
public:
    DESCRIBED(LineUI);

private:
    void LateInFrame() override;

    Weak<RectTransform> Square;
    float LineThickness = 10;
    Weak<RectTransform> Start;
    Weak<RectTransform> End;
};

/// Drives the player's car with fixed inputs, in place of its controls.
class DemoCarAutoDrive : public Component {
public:
    DESCRIBED(DemoCarAutoDrive);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void SetControlled(bool isControlled);

    Weak<BaseCarMachine> _machine;
    float _steer = 0;
    float _accel = 0;
};

}  // namespace tools
