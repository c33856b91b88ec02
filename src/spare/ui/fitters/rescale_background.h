#pragma once

#include "ui/layer.h"

namespace ui {

/// Enlarges a background on a screen that is wider than it is high.
class RescaleBackground : public Component {
public:
    DESCRIBED(RescaleBackground);

    void Rescale();

private:
    void WhenCreated() override { Rescale(); }
};

}  // namespace ui
