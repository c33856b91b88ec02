#pragma once

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

/// Keeps the display awake from its start until it is destroyed.
class DontSleepScreen : public Component {
public:
    DESCRIBED(DontSleepScreen);

private:
    void WhenStarted() override;
    void WhenDestroyed() override;
};

}  // namespace common
