#pragma once

#include <deque>
#include <limits>

#include "engine/core/frame_times.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "tools/layer.h"

namespace tools {

/// The frame rate, in the top left corner: now, that is over ten frames, and since it was first switched on.
class FrameRateMeter : public Component {
public:
    DESCRIBED(FrameRateMeter);

private:
    void EachFrame() override;
    void Measure(float rate);

    Weak<Text> label;
    std::deque<float> lastTenFrames;
    float _sumLast10FPS = 0;
    float _sumFPS = 0;
    float _countFPS = 0;
    float _minFPS = std::numeric_limits<float>::max();
    float _maxFPS = std::numeric_limits<float>::lowest();
};

/// Where the time of a frame goes: its phases, and the dearest types of component.
class FrameTimesOverlay : public Component {
public:
    DESCRIBED(FrameTimesOverlay);

private:
    void WhenEnabled() override { FrameTimes::Watch(true); }
    void WhenDisabled() override { FrameTimes::Watch(false); }
    void EachFrame() override;

    Weak<Text> phases;
    Weak<Text> components;
    int _dearest = 12;
    float _secondsShown = 1;  ///< How long each report stands.
    float _age = 0;
};

/// Names the object of the GUI that was selected last.
class SelectedObjectOverlay : public Component {
public:
    DESCRIBED(SelectedObjectOverlay);

private:
    void EachFrame() override;

    Weak<SceneObject> _board;  ///< Goes while nothing is selected.
    Weak<Text> label;
    Weak<SceneObject> _selectObject;
};

}  // namespace tools
