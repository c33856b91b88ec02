#pragma once

#include "engine/scene/component.h"
#include "ui/layer.h"

namespace ui {

/// Sets the frame rate when its scene starts.
class TargetFramerate : public Component {
public:
    DESCRIBED(TargetFramerate);

private:
    void WhenStarted() override;

    int targetFrameRate = 30;
};

}  // namespace ui
